using Zorvik.Engine;

namespace Zorvik;

/// <summary>Where the scouts of a search box look, and how far.</summary>
public sealed class AirOperationSearchWindow : SubWindowViewController
{
    const string Engines = "SND_Aircraft_Reconnaissance";

    const float EngineSeconds = 20;

    /// <summary>How pale the direction is when scouts look everywhere.</summary>
    const float WithoutMeaning = 0.4f;

    SearchBox? _SearchBoxOriginal;
    AirOperationSearchWindowDirectionList _Direction = null!;
    AirOperationSearchWindowArcList _Arc = null!;
    AirOperationSearchWindowHexRadius _HexRadius = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("AirOperationSearchButton", 700);
        _Direction = new Node("Direction", column) { Size = new(0, AirOperationSearchWindowDirectionList.Height) }.Add(new AirOperationSearchWindowDirectionList { onChanged = UpdatePreview });
        _Arc = new Node("Arc", column) { Fit = Fit.Height }.Add(new AirOperationSearchWindowArcList { onChanged = UpdatePreview });
        _HexRadius = new Node("Range", column) { Fit = Fit.Height }.Add(new AirOperationSearchWindowHexRadius { onChanged = UpdatePreview });
        this.Answers("MessageBox_Ok", "MessageBox_Cancel");
    }

    public void Set(SearchBox box) => _SearchBoxOriginal = box;

    protected override void OnEnableView()
    {
        if (_SearchBoxOriginal is not { } box) return;

        _Direction.Set(box.startDirection);
        _Arc.Set(box.ArcInDegrees());
        _HexRadius.Set(box);
        UpdatePreview();
        UpdateView();
        SoundManager.Instance.PlayAudioClip(Engines, EngineSeconds);
    }

    public override void UpdateView() => _HexRadius.TellOfFuel();

    public DirectionType Direction() => _Direction.Direction();

    public int Arc() => _Arc.Arc();

    public int HexRadius() => _HexRadius.Value();

    public void UpdatePreview()
    {
        _Direction.Preview.Show(Direction(), Arc(), _HexRadius.Shown);
        _Direction.Node.Alpha = Arc() == 360 ? WithoutMeaning : 1;
    }

    public override void OnConfirm()
    {
        _SearchBoxOriginal!.Sweep(SearchBox.ArcFromDegrees(Arc()), Direction(), HexRadius());
        base.OnConfirm();
    }

    public override void Hide()
    {
        if (isVisible && hasBeenInitialized) SoundManager.Instance.StopAudioClip(Engines);
        base.Hide();
    }
}

/// <summary>The six directions, around the sector that begins there.</summary>
public sealed class AirOperationSearchWindowDirectionList : Component
{
    internal const float Height = 236;

    const float Dial = 150, ButtonWidth = 70, ButtonHeight = 44, Around = 108;

    readonly Dictionary<DirectionType, ToggleButton> toggles = [];

    public Action? onChanged { get; init; }

    internal SearchSector Preview { get; private set; } = null!;

    protected override void OnCreate()
    {
        var group = Node.Add<ToggleGroup>();
        new Node("Label", Node).Dock(new(0, 0.5f), new(150, 60)).Add(new TextLabel { Text = L.Str(nameof(AirOperationSearchWindowDirectionList)), Align = new(0, 0.5f) });
        Preview = new Node("Preview", Node).Dock(new(0.5f), new(Dial)).Add(new SearchSector { HasRings = true });
        for (var direction = DirectionType.E; direction <= DirectionType.NE; direction++)
        {
            var (sin, cos) = MathF.SinCos(-MathF.PI / 3 * (int)direction);
            var place = new Node($"{direction}", Node).Dock(new(0.5f), new(ButtonWidth, ButtonHeight), new(cos * (Around + 16), sin * Around));
            var toggle = place.Add(new ToggleButton { IsPlate = true, Group = group, Text = $"Direction_{direction}" });
            toggle.Changed += Tell;
            toggles[direction] = toggle;
        }
    }

    void Tell(bool isOn)
    {
        if (!isOn) return;

        UISounds.Click();
        onChanged?.Invoke();
    }

    /// <summary>Without a direction, scouts begin in the east.</summary>
    public void Set(DirectionType direction) => toggles[toggles.ContainsKey(direction) ? direction : DirectionType.E].SetSilently(true);

    public DirectionType Direction() => toggles.First(static toggle => toggle.Value.Value).Key;
}

/// <summary>How wide the sector is.</summary>
public sealed class AirOperationSearchWindowArcList : Component
{
    static readonly int[] arcs = [60, 120, 180, 240, 360];

    readonly Dictionary<int, ToggleButton> toggles = [];

    public Action? onChanged { get; init; }

    protected override void OnCreate()
    {
        var group = Node.Add<ToggleGroup>();
        Node.Add(new Column { Stretch = true });
        var line = Node.Entry("AirOperationSearchWindowArcList", 190);
        foreach (int arc in arcs)
        {
            toggles[arc] = line.Put(new ToggleButton { IsPlate = true, Group = group, Text = $"{arc}°" });
            toggles[arc].Changed += Tell;
        }
    }

    void Tell(bool isOn)
    {
        if (!isOn) return;

        UISounds.Click();
        onChanged?.Invoke();
    }

    public void Set(int degrees) => toggles[degrees].SetSilently(true);

    public int Arc() => toggles.First(static toggle => toggle.Value.Value).Key;
}

/// <summary>How far the scouts fly: no farther than their fuel takes them.</summary>
public sealed class AirOperationSearchWindowHexRadius : Component
{
    const int Least = 4;

    ValueSlider _Slider = null!;
    TextLabel _TextValue = null!, reach = null!;
    List<(string Name, int Hexes)> kinds = [];
    int rangeBefore;

    public Action? onChanged { get; init; }

    protected override void OnCreate()
    {
        Node.Add(new Column { Stretch = true });
        var line = Node.Entry("AirOperationSearchWindowHexRadius", 190);
        _Slider = line.Put(new ValueSlider { Least = Least, Most = SearchSector.LongestRange, Step = 1 });
        _TextValue = line.Put(new TextLabel { Align = new(1, 0.5f), Plain = true }, 48);
        reach = Node.Write("", 17);
        reach.Colour = Scene.Theme.FaintInk;
        _Slider.Changed += _ =>
        {
            Write();
            onChanged?.Invoke();
        };
    }

    void Write() => _TextValue.Text = $"{Shown}";

    public void Set(SearchBox box)
    {
        kinds = [.. box.Scouts().Select(static unit => (unit.FullName(), unit.LongestSearch())).Distinct().OrderByDescending(static kind => kind.Item2)];
        rangeBefore = box.maxRange;
        _Slider.Most = kinds.Count > 0 ? Math.Clamp(kinds[0].Hexes, Least + 1, SearchSector.LongestRange) : SearchSector.LongestRange;
        _Slider.SetSilently(Math.Min(rangeBefore, _Slider.Most));
        Write();
    }

    internal void TellOfFuel()
    {
        reach.Show(kinds.Count > 0);
        reach.Text = L.Str("AirOperationSearchWindowReach", L.List(kinds.Select(static kind => $"{kind.Name} {kind.Hexes}")));
    }

    internal int Shown => (int)_Slider.Value;

    /// <summary>As far as these can fly limits nobody who comes later and can fly farther.</summary>
    public int Value() => _Slider.Value == _Slider.Most ? Math.Max(rangeBefore, Shown) : Shown;
}
