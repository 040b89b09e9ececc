using System.Globalization;
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The points of both sides, item by item. The first side stands on the left, the second on the right.</summary>
public sealed class VictoryViewScorePanel : Component
{
    internal const float RowHeight = 54; // So that eleven rows find room.

    Node _ListRoot = null!;
    VictoryViewScoreTotal _Total = null!;

    protected override void OnCreate()
    {
        Node.Add(new Backdrop { Radius = 0 });
        Node.Add(new Column { Padding = 2, Stretch = true });
        _Total = new Node("Total", Node) { Size = new(0, 132) }.Add<VictoryViewScoreTotal>();
        var view = new Node("Items", Node) { Grow = 1 }.Add(new ScrollView { HasBar = true });
        _ListRoot = view.Content;
        _ListRoot.Add(new Column { Padding = new(32, 12, 32, 12), Stretch = true });
    }

    public void UpdateView()
    {
        GE.GetOrCreate<VictoryScoreGameEvent>().Reset();
        var items = GD.scenario.VictoryItems();
        for (int i = _ListRoot.Children.Count; i < items.Count; i++) PM.Get<VictoryViewScoreDataEntry>(_ListRoot);
        double most = items.SelectMany(static item => GD.scenario.Sides().Where(item.IsApplicable).Select(item.Score)).DefaultIfEmpty().Max();
        for (int i = 0; i < _ListRoot.Children.Count; i++)
        {
            var entry = _ListRoot.Children[i].Get<VictoryViewScoreDataEntry>()!;
            entry.Show(i < items.Count);
            if (i < items.Count) entry.Set(items[i], most);
        }

        _Total.UpdateView();
    }

    /// <summary>As short as it is exact.</summary>
    internal static string Written(double score) => score.ToString(CultureInfo.InvariantCulture);
}

/// <summary>What both sides score for one thing.</summary>
public sealed class VictoryViewScoreDataEntry : Component
{
    /// <summary>Of the title between the scores, and of each score.</summary>
    internal const float Middle = 520, Column = 76;

    TextLabel _Label = null!, _ScoreFirstSide = null!, _ScoreSecondSide = null!;
    PictureView _Objective = null!;
    UITooltipComponent tooltip = null!;
    ScoreBar first = null!, second = null!;

    internal static void Furnish(VictoryViewScoreDataEntry entry)
    {
        entry.Node.Size = new(0, VictoryViewScorePanel.RowHeight);
        entry.Node.Add(new Row { Align = new(0, 0.5f) });
        entry.Node.Add<RowLine>();
        entry.tooltip = entry.Node.Add(new UITooltipComponent { position = TooltipManagerEntity.PositionType.Down });
        entry.first = entry.Node.Put(new ScoreBar { GrowsLeft = true }, height: ScoreBar.Height);
        entry._ScoreFirstSide = Score();
        var middle = new Node("Middle", entry.Node) { Size = new(Middle, VictoryViewScorePanel.RowHeight) };
        middle.Add(new Row { Align = new(0.5f), Spacing = 12 });
        entry._Objective = middle.Put(new PictureView(), 32, 32);
        entry._Label = new Node("Title", middle) { Fit = Fit.Both }.Add(new TextLabel { Align = new(0.5f), MaxLines = 2 });
        entry._ScoreSecondSide = Score();
        entry.second = entry.Node.Put(new ScoreBar(), height: ScoreBar.Height);

        TextLabel Score() => entry.Node.Put(new TextLabel { Size = 24, Align = new(0.5f), Plain = true }, Column, 34);
    }

    /// <param name="most">The highest score for anything.</param>
    public void Set(VictoryItem item, double most)
    {
        var place = (item as VictoryItem_Objective)?.Objective();
        _Objective.Picture = HexCellComponentObjective.Sprite(place);
        _Objective.Show(place != null);
        _Label.Text = item.Title() + TroopsAshore(item);
        tooltip.entries?.Clear();
        tooltip.Add(item.Description());

        double left = Write(_ScoreFirstSide, item, GD.Side(0)), right = Write(_ScoreSecondSide, item, GD.Side(1));
        _Label.Colour = left == 0 && right == 0 ? Scene.Theme.FaintInk : null;
        (first.Share, second.Share) = most > 0 ? ((float)(left / most), (float)(right / most)) : default;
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

/// <summary>As long as a score weighs, so that one sees at a glance what has decided the battle.</summary>
sealed class ScoreBar : Component, IDraw
{
    internal const float Height = 14;

    /// <summary>Towards the edge, from the score.</summary>
    public bool GrowsLeft { get; init; }

    public float Share { get; set; }

    public void Draw(Painter painter)
    {
        var area = Node.Rect;
        float width = area.Width * Share;
        painter.Fill((area with { X = GrowsLeft ? area.Right - width : area.X, Width = width }).Sharp, Scene.Theme.Accent with { W = 0.8f });
    }
}

/// <summary>The sum of the points below. Who leads stands out.</summary>
public sealed class VictoryViewScoreTotal : Component, IDraw
{
    const float Column = 130;

    readonly PictureView[] flags = new PictureView[2];
    readonly TextLabel[] scores = new TextLabel[2];

    protected override void OnCreate()
    {
        Node.Add(new Row { Align = new(0.5f), Spacing = 12 });
        flags[0] = Flag();
        scores[0] = Score();
        Node.Put(new TextLabel { Text = "Victory_TotalVP", Size = 28, IsHeading = true, Colour = Scene.Theme.Ink, Align = new(0.5f) }, 300, 90);
        scores[1] = Score();
        flags[1] = Flag();

        PictureView Flag() => Node.Put(new PictureView(), 108, 72);

        TextLabel Score() => Node.Put(new TextLabel { Size = 60, IsHeading = true, Align = new(0.5f), Plain = true }, Column, 90);
    }

    public void UpdateView()
    {
        double[] totals = [.. GD.scenario.Sides().Select(static side => GE.GetOrCreate<VictoryScoreGameEvent>().totalPerSide.GetValueOrDefault(side))];
        for (int side = 0; side < 2; side++)
        {
            flags[side].Picture = AM.LoadEmblem(Side.FlagImageName(GD.Side(side)));
            scores[side].Text = VictoryViewScorePanel.Written(totals[side]);
            scores[side].Colour = totals[side] > totals[1 - side] ? Scene.Theme.Accent : Scene.Theme.Ink;
        }
    }

    public void Draw(Painter painter)
    {
        painter.Fill(Node.Rect.Sharp, Scene.Theme.Well);
        Hairline.Draw(painter, Node, Scene.Theme.Accent);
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
        if (GD.scenario.VictoryItems().Exists(ScoresByShip)) WriteHead();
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

    static bool ScoresByShip(VictoryItem item) => item is VictoryItem_Carrier or { PointsForEachShip: not null };

    void WriteHead()
    {
        foreach (var head in WriteRow(L.Str("Victory_ForEachShip"), L.Str("VictoryViewLossesPanel_Sunk"), L.Str("VictoryViewLossesPanel_Damaged")))
            (head.Size, head.Colour) = (18, Scene.Theme.FaintInk);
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
