using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The strip along the left edge of the map, for the commands of the game.</summary>
public sealed class HUDCommandPanel : Component
{
    /// <summary>In design units.</summary>
    public const float baseWidth = 111.3f;

    const float ScreenWidth = 1920, Spacing = 5, Margin = 14, HighestCommand = 76, LowestCommand = 68, WordSize = 17, FilterName = 34, ClockHeight = 106;

    Node _Background = null!, column = null!, filters = null!;
    TextLabel filterName = null!;
    HUDSideFlag _Flag = null!;
    CommandPanelButton[] _Commands = [];
    CommandPanelFilters allFilters = null!;
    (Vector2 Window, int Commands, string Language) arranged;

    public bool isVisible => Node.Active;

    /// <summary>In pixels: the same part of the window, but no wider than its words need.</summary>
    public float Width => baseWidth * MathF.Min(Scene.Host.Size.X / ScreenWidth, Scene.Scale);

    protected override void OnCreate()
    {
        // A little larger than the window, so that only its right edge is seen.
        _Background = new Node("Background", Node) { AnchorMin = new(0), AnchorMax = new(0, 1), Pivot = new(0, 0.5f), Offset = new(-8, 0) };
        _Background.Add(new Backdrop { Radius = 0 });
        column = new Node("Commands", _Background).Fill(8, 4, 0, 4);
        column.Add(new Column { Padding = new(7, Margin, 7, Margin), Spacing = Spacing, Stretch = true });

        _Flag = new Node("Flag", column) { Size = new(0, 54) }.Add<HUDSideFlag>();
        Add<CommandPanelScenarioInfos>(ClockHeight);
        AddLine();
        Add<CommandPanelMap>();
        Add<CommandPanelAirOp>();
        Add<CommandPanelEvents>();
        Add<CommandPanelObjectives>();
        Add<CommandPanelRules>();
        Add<CommandPanelOptions>();
        AddLine();
        allFilters = Add<CommandPanelFilters>();
        AddFilters();
        new Node("Room", column) { Grow = 1 };
        Add<CommandPanelNextGame>();
        Add<CommandPanelNextPhase>(106);
        Add<CommandPanelWaiting>(106);
        FillCommands();
        GE.GetOrCreate<AirOperationGameEvent>().onHints += PointOut;
    }

    protected override void OnDestroy() => GE.GetOrCreate<AirOperationGameEvent>().onHints -= PointOut;

    T Add<T>(float height = HighestCommand) where T : CommandPanelButton, new() => new Node(typeof(T).Name, column) { Size = new(0, height) }.Add<T>();

    void AddLine()
    {
        var line = new Node("Line", column) { Size = new(0, 9) };
        new Node("Ink", line) { AnchorMin = new(0.15f, 0.5f), AnchorMax = new(0.85f, 0.5f), Size = new(0, 1) }.Add<Hairline>();
    }

    void AddFilters()
    {
        filters = new Node("Filters", column) { Fit = Fit.Height };
        filters.Add(new Grid { Cell = new(38, 39), Spacing = new(5), Columns = 2, Align = new(0.5f, 1) });
        Add<CommandPanelFilterForce>();
        Add<CommandPanelFilterAirStrike>();
        Add<CommandPanelFilterWeather>();
        Add<CommandPanelFilterHex>();
        Add<CommandPanelFilterSearch>();
        Add<CommandPanelFilterDistance>();

        filterName = new Node("Name", column) { Size = new(0, FilterName) }.Add(new TextLabel { Size = 14, Colour = Scene.Theme.FaintInk, Align = new(0.5f, 1), MaxLines = 2, Plain = true });

        void Add<T>() where T : CommandPanelFilter, new() => new Node(typeof(T).Name, filters).Add(new T { Pointed = name => filterName.Text = name });
    }

    /// <summary>The map looks at what is left of the window.</summary>
    protected override void OnShow()
    {
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        if (runtime.gameBegan || runtime.gameEnded) GE.GetOrCreate<HUDGameEvent>().SendHUDCommandPanelEnbled();
    }

    protected override void OnFrame()
    {
        var needed = (Scene.Host.Size, Shown.Count(), UD.GetLanguage());
        if (needed == arranged) return;

        arranged = needed;
        _Background.Size = new(Width / Scene.Scale + 8, 8);
        GD.hud?.CurrentWindow()?.AdjustAnchorsToLeftMenu();
        ShareHeight();
        ChooseWords();
    }

    /// <summary>The commands with a sign and a word.</summary>
    IEnumerable<CommandPanelButton> Shown => _Commands.Where(command => command.Word != null && command.Node.Active);

    float FiltersHeight => filters.Children.Count / 2 * 45 + FilterName + 2 * Spacing;

    /// <summary>On a low window the commands move closer, and one button opens all filters.</summary>
    void ShareHeight()
    {
        var commands = Shown.Where(command => command is not (CommandPanelNextPhase or CommandPanelFilters)).ToArray();
        float height = Scene.Host.Size.Y / Scene.Scale;
        bool hasRoom = HeightFor(commands.Length, FiltersHeight) >= LowestCommand;
        filters.Active = filterName.Node.Active = hasRoom;
        allFilters.Show(!hasRoom);
        float each = MathF.Min(HighestCommand, hasRoom ? HeightFor(commands.Length, FiltersHeight) : HeightFor(commands.Length + 1, 0));
        foreach (var command in commands.Append(allFilters)) command.Node.Size = new(0, each);

        // What flag, clock, lines and the next phase leave to each of so many.
        float HeightFor(int count, float others) => (height - 2 * Margin - 54 - ClockHeight - 2 * 9 - 106 - others - (count + 7) * Spacing) / count;
    }

    /// <summary>All words have one size, or there are none: where one can't be read in its line, tooltips tell the names.</summary>
    void ChooseWords()
    {
        var words = _Commands.Select(command => command.Word).OfType<TextLabel>().ToArray();
        var style = new TextStyle(Scene.Theme.Face, WordSize, Scene.Scale) { Bold = true, LeastPixels = Theme.LeastText };
        float pixels = MathF.Max(Theme.LeastText, WordSize * Scene.Scale), room = Width - 2 * Scene.Scale;
        pixels *= MathF.Min(1, room / words.Max(word => TextBlock.Measure(word.Text, style).X));
        foreach (var word in words)
        {
            word.Size = pixels / Scene.Scale;
            word.Show(pixels >= Theme.LeastText);
        }
    }

    /// <summary>Looks for buttons that have come since.</summary>
    public void FillCommands() => _Commands = [.. Node.All<CommandPanelButton>()];

    /// <summary>Brings the flag and all buttons up to date.</summary>
    public void UpdateView2()
    {
        UpdateFlag();
        foreach (var command in _Commands) command.UpdateView();
    }

    public void UpdateFlag() => _Flag.UpdateFlag();

    public void EnableInteractions(bool state) => ForEach(command => command.Enable(state));

    public void EnableInteractions<T>(bool state) where T : CommandPanelButton => GetCommandPanelButton<T>()?.Enable(state);

    public void ReactToNextPhase() => ForEach(static command => command.ReactToNextPhase());

    /// <summary>One that fails leaves the others what they need.</summary>
    void ForEach(Action<CommandPanelButton> action)
    {
        foreach (var command in _Commands) Callback.Run(() => action(command));
    }

    /// <summary>The one of exactly this class.</summary>
    public T? GetCommandPanelButton<T>() where T : CommandPanelButton => Array.Find(_Commands, static command => command.GetType() == typeof(T)) as T;

    // What the player's eye is led to

    public void Emphasize<T>() where T : CommandPanelButton => GetCommandPanelButton<T>()?.SetEmphasize(true);

    public void EmphasizeAll(bool state) => ForEach(command => command.SetEmphasize(state));

    public void CancelEmphasize() => EmphasizeAll(false);

    void PointOut()
    {
        if (!GE.GetOrCreate<AirOperationGameEvent>().hintsVisible)
        {
            CancelEmphasize();
            return;
        }

        Emphasize<CommandPanelMap>();
        Emphasize<CommandPanelNextPhase>();
        Emphasize<CommandPanelScenarioInfos>();
    }

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;
}
