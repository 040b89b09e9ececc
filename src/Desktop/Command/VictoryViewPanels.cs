using System.Globalization;
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The points of both sides, item by item.</summary>
public sealed class VictoryViewScorePanel : Component
{
    internal const float Column = 150, RowHeight = 54; // So that eleven rows find room.

    readonly PictureView[] _Flags = new PictureView[2];
    Node _ListRoot = null!;
    VictoryViewScoreTotal _Total = null!;

    protected override void OnCreate()
    {
        Node.Add(new Backdrop { Radius = 0 });
        Node.Add(new Column { Padding = 2, Stretch = true });
        var head = new Node("Flags", Node) { Size = new(0, 96) };
        head.Add(new Row { Padding = new(32, 0, 50, 0), Align = new(0, 0.5f), Spacing = 12 });
        new Node("Room", head) { Grow = 1 };
        for (int side = 0; side < 2; side++)
        {
            var place = new Node("Side", head) { Size = new(Column, 54) };
            _Flags[side] = new Node("Flag", place) { Size = new(81, 54) }.Add<PictureView>();
        }

        var view = new Node("Items", Node) { Grow = 1 }.Add(new ScrollView { HasBar = true });
        _ListRoot = view.Content;
        _ListRoot.Add(new Column { Padding = new(32, 0, 50, 0), Stretch = true });
        _Total = new Node("Total", Node) { Size = new(0, 120) }.Add<VictoryViewScoreTotal>();
    }

    public void UpdateView()
    {
        for (int side = 0; side < 2; side++) _Flags[side].Picture = AM.LoadEmblem(Side.FlagImageName(GD.Side(side)));

        GE.GetOrCreate<VictoryScoreGameEvent>().Reset();
        var items = GD.scenario.VictoryItems();
        for (int i = _ListRoot.Children.Count; i < items.Count; i++) PM.Get<VictoryViewScoreDataEntry>(_ListRoot);
        for (int i = 0; i < _ListRoot.Children.Count; i++)
        {
            var entry = _ListRoot.Children[i].Get<VictoryViewScoreDataEntry>()!;
            entry.Show(i < items.Count);
            if (i < items.Count) entry.Set(items[i]);
        }

        _Total.UpdateView();
    }

    /// <summary>As short as it is exact.</summary>
    internal static string Written(double score) => score.ToString(CultureInfo.InvariantCulture);
}

/// <summary>What both sides score for one thing.</summary>
public sealed class VictoryViewScoreDataEntry : Component
{
    TextLabel _Label = null!, _ScoreFirstSide = null!, _ScoreSecondSide = null!;
    PictureView _Objective = null!;

    internal static void Furnish(VictoryViewScoreDataEntry entry)
    {
        entry.Node.Size = new(0, VictoryViewScorePanel.RowHeight);
        entry.Node.Add(new Row { Align = new(0, 0.5f), Spacing = 12 });
        entry.Node.Add<RowLine>();
        entry._Objective = entry.Node.Put(new PictureView(), 32, 32);
        entry._Label = entry.Node.Put(new TextLabel { Size = 22, MaxLines = 1, Align = new(0, 0.5f) }, height: VictoryViewScorePanel.RowHeight);
        entry._ScoreFirstSide = Column();
        entry._ScoreSecondSide = Column();

        TextLabel Column() => entry.Node.Put(new TextLabel { Size = 22, Align = new(0.5f), Plain = true }, VictoryViewScorePanel.Column, 34);
    }

    public void Set(VictoryItem item)
    {
        var place = (item as VictoryItem_Objective)?.Objective();
        _Objective.Picture = HexCellComponentObjective.Sprite(place);
        _Objective.Show(place != null);
        _Label.Text = item.Title() + TroopsAshore(item);

        double first = Write(_ScoreFirstSide, item, GD.Side(0)), second = Write(_ScoreSecondSide, item, GD.Side(1));
        _Label.Colour = first == 0 && second == 0 ? Scene.Theme.FaintInk : null;
    }

    static string TroopsAshore(VictoryItem item) =>
        item is VictoryItem_Objective objective && objective.IsInvasion() && objective.Objective() is { } place
            ? $"  ({place.UnloadedTroopByside(Side.Opposite(place.controlledBy))}/{objective.CaptureThreshold()})"
            : "";

    double Write(TextLabel label, VictoryItem item, SideType side)
    {
        bool applies = item.IsApplicable(side);
        double score = applies ? item.Score(side) : 0;
        label.Text = applies ? VictoryViewScorePanel.Written(score) : "";
        label.Colour = score == 0 ? Scene.Theme.FaintInk : null;
        GE.GetOrCreate<VictoryScoreGameEvent>().AddScore(score, side);
        return score;
    }
}

/// <summary>The sum of the points above. Who leads stands out.</summary>
public sealed class VictoryViewScoreTotal : Component, IDraw
{
    TextLabel _ScoreFirstSide = null!, _ScoreSecondSide = null!;

    protected override void OnCreate()
    {
        Node.Add(new Row { Padding = new(32, 0, 50, 0), Align = new(0, 0.5f), Spacing = 12 });
        Node.Put(new TextLabel { Text = "Victory_TotalVP", Size = 30, IsHeading = true, Colour = Scene.Theme.Ink, Align = new(0, 0.5f) }, height: 60);
        _ScoreFirstSide = Column();
        _ScoreSecondSide = Column();

        TextLabel Column() => Node.Put(new TextLabel { Size = 44, IsHeading = true, Align = new(0.5f), Plain = true }, VictoryViewScorePanel.Column, 64);
    }

    public void UpdateView()
    {
        var totals = GE.GetOrCreate<VictoryScoreGameEvent>().totalPerSide;
        double first = totals.GetValueOrDefault(GD.Side(0)), second = totals.GetValueOrDefault(GD.Side(1));
        Write(_ScoreFirstSide, first, first > second);
        Write(_ScoreSecondSide, second, second > first);
    }

    void Write(TextLabel label, double score, bool leads)
    {
        label.Text = VictoryViewScorePanel.Written(score);
        label.Colour = leads ? Scene.Theme.Accent : Scene.Theme.Ink;
    }

    public void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        painter.Fill(area, Scene.Theme.Well);
        float line = MathF.Max(1, MathF.Round(Scene.Scale));
        painter.Fill(area with { Y = area.Top - line, Height = line }, Scene.Theme.Accent);
    }
}

/// <summary>What victory takes, and what scores: on the left in words, on the right the points for ships.</summary>
public sealed class VictoryViewInfoPanel : Component
{
    const float Column = 170, RowHeight = 54;

    Node words = null!, ships = null!;

    protected override void OnCreate()
    {
        var columns = Node.ScrollingPanel().Columns(2);
        words = columns[0];
        words.Get<Column>()!.Spacing = 18;
        ships = columns[1];
        ships.Get<Column>()!.Spacing = 0;
    }

    public void UpdateView()
    {
        words.DestroyChildren();
        words.Write(GD.scenario.VictoryConditions(), 22);
        ships.DestroyChildren();
        foreach (var head in WriteRow(L.Str("Victory_ForEachShip"), L.Str("VictoryViewLossesPanel_Sunk"), L.Str("VictoryViewLossesPanel_Damaged")))
            (head.Size, head.Colour) = (18, Scene.Theme.FaintInk);
        foreach (var item in GD.scenario.VictoryItems())
        {
            if (item.PointsForEachShip is { } points) WriteRow(item.Title(), Written(points.Sunk), Written(points.HeavilyDamaged));
            else if (item is VictoryItem_Carrier) WriteRow(item.Title(), L.Str("Victory_CV_Sunk"), L.Str("Victory_CV_Damaged"));
            else words.Write($"{FontAdapter.Bold(item.Title())}\n{item.Description()}");
        }

        if (GD.scenario.VictoryItems().Find(static item => item is VictoryItem_Carrier) is { } carriers)
        {
            new Node("Gap", ships) { Size = new(0, 18) };
            ships.Write(carriers.Description(), 18).Colour = Scene.Theme.FaintInk;
        }
    }

    static string Written(int points) => points > 0 ? $"{points}" : "–";

    TextLabel[] WriteRow(string ship, string sunk, string damaged)
    {
        var row = ships.Line(RowHeight);
        row.Add<RowLine>();
        return
        [
            row.Put(new TextLabel { Text = ship, Size = 22, MaxLines = 1, Align = new(0, 0.5f) }, height: RowHeight),
            row.Put(new TextLabel { Text = sunk, Size = 22, Align = new(0.5f) }, Column, RowHeight),
            row.Put(new TextLabel { Text = damaged, Size = 22, Align = new(0.5f) }, Column, RowHeight),
        ];
    }
}
