/*
 * Drives list rows, drop-down lists, tooltips and drag ghosts through a headless host, with
 * pointer and keys as a player would use them. Put docks a control at the lower left and runs
 * frames, so that it is laid out before a test goes on. Click and Press send input and then run
 * frames to let it take effect. Coordinates grow upwards from the lower left corner, which the
 * expected rows and rectangles rely on. Each test gets a new host, so focus and nodes don't carry
 * over.
 */
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Long lists, drop-down lists and what floats in front of the windows.</summary>
public class ListTests
{
    HeadlessHost host = null!;

    [SetUp]
    public void OpenWindow() => host = new();

    [Test]
    public void TenThousandEntriesNeedAScreenfulOfRows()
    {
        int made = 0, filled = 0;
        var list = Put(new RowList
        {
            RowHeight = 50,
            Make = rows => { made++; return new Node("row", rows).Add(new TextLabel()).Node; },
            Fill = (row, index) => { filled++; row.Get<TextLabel>()!.Text = $"{index}"; },
            Count = 10_000,
        }, 420);
        // 420 / 50 = 8.4, so nine rows show at least in part: entries 0 to 8.
        Assert.That(Seen(), Is.EqualTo(Enumerable.Range(0, 9)));

        filled = 0;
        // Zero is the end of the list, not its beginning, as the content then sits on the lower
        // edge.
        list.View.Position = Vector2.Zero;
        host.Run();
        Assert.That(Seen(), Is.EqualTo(Enumerable.Range(9991, 9)));
        // Ten rows were made in all, one more than can be seen here; the jump fills these again
        // and makes none.
        Assert.That((made, filled), Is.EqualTo((10, 10)));

        host.PointerMoved(list.Node.Rect.Centre);
        host.Wheel(2);
        host.Run(2);
        // 160 units up from the end, the window covers entries 9988 to 9996. Rows that still fit
        // keep their content, so Fill runs only for the newly needed ones.
        Assert.That((made, filled), Is.EqualTo((10, 12)), "two notches of 80 units bring two rows");

        list.Reveal(5000);
        host.Run();
        Assert.That(Seen(), Does.Contain(5000));

        // The counter belongs to the current thread, so work on other threads doesn't disturb the
        // measurement.
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        host.Run(10);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - allocated, Is.Zero, "a still list costs nothing");

        list.Count = 3;
        host.Run();
        Assert.That(Seen(), Is.EqualTo(new[] { 0, 1, 2 }));

        list.Count = 40;
        // Called before a frame has run with the new count, so Reveal can't rely on the layout of
        // the three old entries.
        list.Reveal(39);
        host.Run();
        Assert.That(Seen(), Does.Contain(39), "a new entry can be revealed at once");

        // Gives the indexes from top to bottom. Spare rows outside the list are left out by the
        // overlap, and the order comes from the position, since reused rows need not be in order
        // among the children.
        IEnumerable<int> Seen() => list.Node.All<TextLabel>().Where(label => label.Node.Rect.Overlaps(list.Node.Rect))
            .OrderByDescending(label => label.Node.Rect.Y).Select(label => int.Parse(label.Text));
    }

    [Test]
    public void AnEnlargedListShowsFewerRowsAndStillReachesItsEnd()
    {
        int clicked = -1;
        var list = Put(new RowList
        {
            RowHeight = 50,
            Make = rows => new Node("row", rows).Add(new PushButton()).Node,
            Fill = (row, index) => row.Get<PushButton>()!.Text = $"{index}",
            Count = 100,
        }, 400);
        // Doubled, a row is 100 high, so four fill the 400 units, and five nodes are kept.
        list.View.Content.Scale = new(2, 2, 1);
        list.Reveal(99);
        host.Run();

        // The text is read at the click and not here, so a row that is filled anew still tells its
        // present entry.
        foreach (var button in list.Node.All<PushButton>()) button.Clicked += () => clicked = int.Parse(button.Text);
        Click(new(10, 10));
        Assert.That((clicked, list.View.Position.Y), Is.EqualTo((99, 0f)));
        // 390 / 100 puts the click in the fourth row from below, which is 99 - 3 = 96.
        Click(new(10, 390));
        Assert.That((clicked, list.View.Content.Children.Count), Is.EqualTo((96, 5)));
    }

    // The list opens below the control when there is room, else above it. Each row is 40 high.
    [TestCase("click 0, click -100", 500, ExpectedResult = "1 closed 1")]
    [TestCase("click 0, click 40", 0, ExpectedResult = "2 closed 1")]
    [TestCase("click 0, click 0", 500, ExpectedResult = "0 closed 0")]
    [TestCase("click 0, Down, Down, Up, Enter", 500, ExpectedResult = "1 closed 1")]
    [TestCase("click 0, Down, Escape", 500, ExpectedResult = "0 closed 0")]
    [TestCase("click 0, Down, Down", 500, ExpectedResult = "0 open 0")]
    [TestCase("focus, Down, Down", 500, ExpectedResult = "2 closed 2")]
    [TestCase("focus, to 1, Down", 500, ExpectedResult = "2 closed 1")]
    [TestCase("focus, Up, Space", 500, ExpectedResult = "0 open 0")]
    public string Chooses(string gestures, float bottom)
    {
        int changes = 0;
        var drop = Put(new DropList { Options = ["1024 x 768", "1600 x 900", "1920 x 1080"] }, 40, bottom);
        drop.Changed += _ => changes++;
        // With the list open, arrows only move the mark and Enter takes it: Down, Down, Up goes 0,
        // 1, 2, 1 and counts as one change. With the list closed, each Down changes the value at
        // once. Setting it silently counts as none.
        foreach (string gesture in gestures.Split(", "))
        {
            if (gesture == "focus") host.Scene.Input.Focus = drop;
            else if (gesture.StartsWith("to ")) drop.SetSilently(int.Parse(gesture[3..]));
            else if (gesture.StartsWith("click ")) Click(drop.Node.Rect.Centre + new Vector2(0, float.Parse(gesture[6..])));
            else Press(Enum.Parse<Key>(gesture));
        }

        return $"{drop.Value} {(drop.IsOpen ? "open" : "closed")} {changes}";
    }

    [Test]
    public void NewOptionsKeepTheChoiceWhereTheyReach()
    {
        var drop = Put(new DropList { Options = ["a", "b", "c"], Value = 2 }, 40);
        drop.Changed += _ => Assert.Fail("Only the player's choice is told.");
        drop.Options = ["d", "e"];
        // Choice 2 no longer exists among two options, so the last one, 1, takes its place.
        Assert.That(drop.Value, Is.EqualTo(1));
        drop.Options = [];
        Assert.That(drop.Value, Is.Zero);
    }

    [Test]
    public void ATooltipStaysOnTheWindowAndLetsThePointerThrough()
    {
        var below = Put(new PushButton(), 40);
        var tooltip = new Node("tooltip", host.Scene.Interface) { Pivot = new(0.5f, 0) }.Add(new TooltipLayer());
        tooltip.Node.Add(new Row { Padding = 10 });
        new Node("text", tooltip.Node) { Size = new(200, 60) }.Add(new Backdrop());
        tooltip.Show(new(20, 10));
        host.Run(TimeSpan.FromSeconds(1));
        // The text of 200 × 60 and a padding of 10 on each side give 220 × 80. Centred on x = 20
        // it would begin at -90, so it is pushed to 0.
        Assert.That((tooltip.Node.Rect, tooltip.Node.Alpha), Is.EqualTo((new Rect(0, 10, 220, 80), 1f)));
        // The point lies within both the tooltip and the button.
        Assert.That(host.Scene.Input.At(new(20, 20)), Is.EqualTo(below.Node));

        tooltip.Hide();
        host.Run(TimeSpan.FromSeconds(1));
        Assert.That(tooltip.IsShown, Is.False);
    }

    [Test]
    public void AGhostFollowsThePointerThatLooksThroughIt()
    {
        var below = Put(new PushButton(), 40);
        var ghost = new Node("ghost", host.Scene.Interface).Add<DragGhost>();
        var counter = Put(new Counter(ghost), 40, bottom: 40);
        host.PointerMoved(new(5, 50));
        host.PointerDown();
        host.Run();
        // The press was on the counter at (5, 50), so this move starts its drag. The grip of (3,
        // 3) puts the ghost at 15 - 3 = 12.
        host.PointerMoved(new(15, 15));
        host.Run();
        Assert.That((ghost.Node.Position, host.Scene.Input.Over), Is.EqualTo((new Vector3(12, 12, 0), below.Node)));

        // The source of the drag goes while the button is still down.
        counter.Node.Destroy();
        host.Run();
        Assert.That(ghost.IsShown, Is.False, "nobody is left to hide it");
    }

    sealed class Counter(DragGhost ghost) : Component, IDragStart
    {
        public void OnDragStart(PointerEvent e) => ghost.Show(grip: new(3, 3));
    }

    T Put<T>(T control, float height, float bottom = 0) where T : Component
    {
        new Node("control", host.Scene.Interface).Dock(Vector2.Zero, new(300, height), new(0, bottom)).Add(control);
        host.Run(2);
        return control;
    }

    void Click(Vector2 point)
    {
        // Press and release come without a frame between them, so controls must not depend on
        // seeing the held button in a frame.
        host.PointerMoved(point);
        host.PointerDown();
        host.PointerUp();
        host.Run(3);
    }

    void Press(Key key)
    {
        host.KeyDown(key);
        host.KeyUp(key);
        host.Run(2);
    }
}
