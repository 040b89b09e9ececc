using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class TooltipTests
{
    const string Long = "Search aircraft sight two carriers and their escort, course 135°, speed 25 knots. Fighters rise from the island.";

    Frame frame = null!;

    [TearDown]
    public void CloseFrame() => frame.Dispose();

    static TooltipManagerEntity Panel => TooltipManager.Instance!.tooltip;

    /// <summary>At the edges the panel has no room beside what it belongs to; after a long text, a short one must not stand where that
    /// one did.</summary>
    [Test]
    public void TooltipsStayWithinTheirLimits([Values("1024 768", "1600 900")] string window, [Values(0, 1, 2, 3)] TooltipManagerEntity.PositionType side)
    {
        float[] sides = [.. window.Split(' ').Select(float.Parse)];
        frame = new(sides[0], sides[1]);
        Vector2 screen = frame.Host.Size, least = new(1.1f * frame.Hud.CommandPanelWidth, 0.1f * screen.Y);
        var limits = new Rect(least, 0.9f * screen - least).Inset(-0.1f);
        foreach (var place in (Vector2[])[new(0), new(1, 0), new(0, 1), new(1), new(0.5f, 0), new(0.5f, 1), new(0, 0.5f), new(1, 0.5f), new(0.5f)])
            foreach (string text in (string[])[Long, "Fog"])
            {
                var source = new Node(text, frame.Host.Scene.Interface).Dock(place, new(60)).Add(new PushButton()).Node;
                source.Add(new UITooltipComponent { position = side }).Add(text);
                Hover(source);
                Assert.That(limits.Contains(Panel.rect.Corner) && limits.Contains(Panel.rect.At(new(1))), Is.True, $"{text} at {place}: {Panel.rect}");
                if (place == new Vector2(0.5f)) Assert.That(Side(source.Rect, Panel.rect), Is.EqualTo(side));
                source.Destroy();
                frame.Host.Run(10);
            }
    }

    void Hover(Node source)
    {
        frame.Host.PointerMoved(source.Bounds.Centre);
        frame.Host.Run(10);
    }

    /// <summary>Where a panel adjoins its source, with its middle beside that one's.</summary>
    static TooltipManagerEntity.PositionType? Side(Rect source, Rect panel)
    {
        var way = panel.Centre - source.Centre;
        var apart = Vector2.Abs(way) - (panel.Size + source.Size) / 2;
        if (MathF.Abs(way.X) < 1 && MathF.Abs(apart.Y) < 1) return way.Y > 0 ? TooltipManagerEntity.PositionType.Up : TooltipManagerEntity.PositionType.Down;
        if (MathF.Abs(way.Y) < 1 && MathF.Abs(apart.X) < 1) return way.X < 0 ? TooltipManagerEntity.PositionType.Left : TooltipManagerEntity.PositionType.Right;
        return null;
    }

    [TestCase("", ExpectedResult = true)]
    [TestCase("no tooltips wanted", ExpectedResult = false)]
    [TestCase("nothing to tell", ExpectedResult = false)]
    [TestCase("a window before it", ExpectedResult = false)]
    [TestCase("a sub-window before it", ExpectedResult = false)]
    public bool TheMapTellsWhatCanBeSeen(string hindrance)
    {
        frame = new();
        UD.shared.toolTips = hindrance != "no tooltips wanted";
        if (hindrance == "a window before it") frame.Hud.ShowWindow<Report>();
        if (hindrance == "a sub-window before it") frame.Hud.ShowSubWindow<Notice>();

        // Looking around mustn't change what becomes of the game.
        DiceUtil.Seed(1942);
        int next = DiceUtil.D100();
        DiceUtil.Seed(1942);
        var island = new Node("Island", frame.Host.Scene.World).Add<MapTooltipComponent>();
        island.Add("Surf", identifier: hindrance == "nothing to tell" ? -1 : 1, soundName: "AMB_Map_Sea", chanceToPlaySound: 50);
        island.OnPointerEnter();
        UD.shared.toolTips = true;
        Assert.That(DiceUtil.D100(), Is.EqualTo(next));
        return Panel.isShown;
    }

    [TestCase(true, ExpectedResult = "-1 hidden, clear, 3 island, 9 storm")]
    [TestCase(false, ExpectedResult = "9 storm, 3 island, -1 hidden, clear")]
    public string EachEntryHasItsOwnNumber(bool isOfInterface)
    {
        frame = new();
        TooltipComponent tooltip = isOfInterface ? new UITooltipComponent() : new MapTooltipComponent();
        new Node("source", frame.Host.Scene.Interface).Add(tooltip);
        tooltip.Add("storm", identifier: 9);
        tooltip.Add("island", identifier: 3);
        tooltip.Add("fog", identifier: 3);
        tooltip.Add("hidden", identifier: -1);
        tooltip.Add("clear");
        return string.Join(", ", tooltip.entries!.Select(entry => entry.identifier == 0 ? entry.text : $"{entry.identifier} {entry.text}"));
    }
}
