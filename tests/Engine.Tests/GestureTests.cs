using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What the components hear of what a pointer does. On a tray lies a card, both hear everything; beside the tray is a
/// bin, and in front of it all a pane of glass that lets the pointer through.</summary>
public class GestureTests
{
    readonly List<string> heard = [];
    HeadlessHost host = null!;
    Node tray = null!, card = null!, bin = null!;

    [SetUp]
    public void LayTheTable()
    {
        heard.Clear();
        host = new();
        tray = Place("tray", 0, 400, host.Scene.Interface);
        card = Place("card", 100, 50, tray);
        bin = Place("bin", 600, 100, host.Scene.Interface);
        Place("glass", 0, 1900, host.Scene.Interface).PassPointer = true;
    }

    // Commands up to a bar happen within one frame. What was heard in one frame stands between bars, too.
    [TestCase("to card", "tray Enter, card Enter", TestName = "Coming tells the ancestors, too")]
    [TestCase("to card | to tray | to bin", "tray Enter, card Enter | card Leave | tray Leave, bin Enter", TestName = "Moving on within the tray doesn't leave it")]
    [TestCase("on card | down | up", "card Press | card Release, card Click", TestName = "A click")]
    [TestCase("on card | down, up", "card Press | card Release, card Click", TestName = "A click within one frame still takes two")]
    [TestCase("on card | down, up, down, up", "card Press | card Release, card Click | card Press 2 | card Release, card Click", TestName = "A double click")]
    [TestCase("on card | down | up | wait 0.4 | down", "card Press | card Release, card Click | card Press", TestName = "Two slow clicks")]
    [TestCase("on card | down 1 | up 1", "card Press b1 | card Release b1, card Click b1", TestName = "The secondary button")]
    [TestCase("on card | down | wait 0.7 | up", "card Press | card LongPress | card Release long, card Click long", TestName = "A long press doesn't prevent the click, but tells")]
    [TestCase("on card | down | by 5 0 | up", "card Press | card Release, card Click", TestName = "A hand that trembles drags nothing")]
    [TestCase("on card | down | by 10 0 | by 0 3 | up", "card Press | card DragStart, card Drag 10 0 | card Drag 0 3 | card Release, tray Drop, card DragEnd", TestName = "A drag isn't a click, and what is dragged doesn't catch itself")]
    [TestCase("on card | down | to bin | up", "card Press | card Leave, tray Leave, bin Enter, card DragStart, card Drag 500 0 | card Release, bin Drop, card DragEnd", TestName = "The bin hears of the drop before the card of the end")]
    [TestCase("on card | down, to bin, up", "card Press, card Leave, tray Leave, bin Enter, card DragStart, card Drag 500 0 | card Release, bin Drop, card DragEnd", TestName = "A drag within one frame")]
    [TestCase("on card | down | to bin | wait 0.7 | up", "card Press | card Leave, tray Leave, bin Enter, card DragStart, card Drag 500 0 | card Release, bin Drop, card DragEnd", TestName = "A long drag is no long press")]
    [TestCase("on card | down | by 20 0 | down | up | by 5 0", "card Press | card DragStart, card Drag 20 0 | card Release, tray Drop, card DragEnd, card Press | card Release, card Click", TestName = "A second press ends the drag whose release was lost")]
    [TestCase("on card | wheel -2", "card Wheel -2", TestName = "The wheel")]
    [TestCase("on card | hide | show", "card Leave | card Enter", TestName = "A still pointer notices what vanishes and comes back")]
    [TestCase("on card | pass | catch", "card Leave | card Enter", TestName = "A still pointer goes through what lets it through now")]
    [TestCase("on card | down | hide | up", "card Press | card Leave | card Release", TestName = "A hidden card still gets its release")]
    [TestCase("on card | down | destroy | up", "card Press", TestName = "A destroyed card hears nothing")]
    [TestCase("on card | down 1 | by 20 0 | up 1", "card Press b1 | card Release b1, card Click b1", TestName = "The secondary button drags nothing")]
    [TestCase("on card | down | to bin | hide | up", "card Press | card Leave, tray Leave, bin Enter, card DragStart, card Drag 500 0 | card DragEnd cancelled | card Release", TestName = "A hidden card's drag ends without a drop")]
    [TestCase("on card | down | to bin | destroy | up", "card Press | card Leave, tray Leave, bin Enter, card DragStart, card Drag 500 0", TestName = "A destroyed card isn't dropped")]
    [TestCase("on card | down | to bin | cancel | by 20 0 | up", "card Press | card Leave, tray Leave, bin Enter, card DragStart, card Drag 500 0 | card DragEnd cancelled | card Release", TestName = "A drag that is broken off drops nothing")]
    [TestCase("on card | down | to bin | lose window | up", "card Press | card Leave, tray Leave, bin Enter, card DragStart, card Drag 500 0 | card Release, card DragEnd cancelled", TestName = "A drag ends without a drop when the window loses the player")]
    [TestCase("on card | down | lose window | up", "card Press | card Release", TestName = "A press is no click when the window loses the player")]
    public void Hears(string commands, string expected)
    {
        Listen(tray);
        Listen(card);
        Listen(bin);
        foreach (string frame in (commands + " | rest | rest | rest").Split(" | "))
        {
            foreach (string command in frame.Split(", ")) Do(command.Split(' '));
            host.Run();
            heard.Add("|");
        }

        Assert.That(Frames(), Is.EqualTo(expected));
    }

    [Test]
    public void TheNearestNodeWithAHandlerGetsTheEvent()
    {
        tray.Add(new Ear(heard.Add, "tray"));
        bin.Add<Column>();
        var pointers = new[] { card, tray, bin }.Select(node => host.Scene.Input.At(node.Rect.Centre));
        Assert.That(pointers, Is.EqualTo(new[] { tray, tray, null }), "a node without anything to show or do lets the pointer through");
    }

    [Test]
    public void WhatHidesFromThePointerUncoversWhatLiesBelow()
    {
        Listen(card);
        card.Add(new Shy());
        Listen(tray);
        Do(["to", "card"]);
        host.Run(2);
        Assert.That(string.Join(", ", heard), Is.EqualTo("tray Enter, card Enter, card Leave"));
        Assert.That(host.Scene.Input.Over, Is.EqualTo(tray));
    }

    [Test]
    public void AHandlerMayHandTheDragToAnotherNode()
    {
        Listen(tray);
        card.Add(new Handover(tray));
        foreach (string command in (string[])["to card", "down", "by 20 0", "by 30 0", "up"])
        {
            Do(command.Split(' '));
            host.Run();
        }

        Assert.That(heard.Where(e => e.Contains("Drag")), Is.EqualTo(new[] { "tray Drag 20 0", "tray Drag 30 0", "tray DragEnd" }));
    }

    [Test]
    public void ClippedAwayPartsTakeNoPointerUnlessTheyAreSortedOut()
    {
        Listen(card);
        card.LocalPosition = new(290, 0, 0);
        var sticksOut = new Vector2(420, 20);
        Assert.That(host.Scene.Input.At(sticksOut), Is.EqualTo(card));

        tray.Clips = true;
        Assert.That(host.Scene.Input.At(sticksOut), Is.Null);

        card.Order = 5;
        Assert.That(host.Scene.Input.At(sticksOut), Is.EqualTo(card));
    }

    [Test]
    public void ATurnedAndScaledNodeIsHitWhereItIsSeen()
    {
        Listen(card);
        card.Pivot = new(0.5f);
        card.Angle = 90;
        card.Scale = new(2, 0.5f, 1);
        Vector2 centre = card.Rect.Centre;
        Assert.That(new[] { new Vector2(0, 45), new(45, 0), new(10, -45), new(-10, -45) }.Select(away => host.Scene.Input.At(centre + away)),
            Is.EqualTo(new[] { card, null, card, card }));
        Assert.That(card.Bounds.Size, Is.EqualTo(new Vector2(25, 100)).Using<Vector2>((a, b) => Vector2.Distance(a, b) < 0.01f));
    }

    [Test]
    public void TwoFingersAreTwoTouches()
    {
        host.PointerMoved(new(100, 100), touch: 4);
        host.PointerDown(touch: 4);
        host.PointerMoved(new(200, 100), touch: 7);
        host.PointerDown(touch: 7);
        host.Run(2);
        host.PointerMoved(new(230, 100), touch: 7);
        host.Run();
        Assert.That(host.Scene.Input.Touches, Is.EqualTo(new Touch[] { new(4, new(100, 100), default), new(7, new(230, 100), new(30, 0)) }));

        host.PointerUp(touch: 7);
        host.Run();
        Assert.That((host.Scene.Input.Touches.Count, host.Scene.Input.Held()), Is.EqualTo((1, true)));
    }

    static Node Place(string name, float x, float size, Node parent) =>
        new Node(name, parent).Dock(Vector2.Zero, new(size), new(x, 0));

    void Listen(Node node) => node.Add(new Ear(heard.Add, node.Name));

    void Do(string[] command)
    {
        switch (command[0])
        {
            case "to":
            case "on":
                host.PointerMoved(Named(command[1]).Rect.Corner + new Vector2(20, 20));
                if (command[0] == "to") break;
                host.Run();
                heard.Clear();
                break;
            case "by": host.PointerMoved(host.Scene.Input.Position + new Vector2(float.Parse(command[1]), float.Parse(command[2]))); break;
            case "down": host.PointerDown(Button(command)); break;
            case "up": host.PointerUp(Button(command)); break;
            case "wheel": host.Wheel(float.Parse(command[1])); break;
            case "rest": break;
            case "wait": host.Run(TimeSpan.FromSeconds(double.Parse(command[1]))); break;
            case "hide": card.Active = false; break;
            case "show": card.Active = true; break;
            case "pass": card.PassPointer = true; break;
            case "catch": card.PassPointer = false; break;
            case "destroy": card.Destroy(); break;
            case "lose": host.Deactivated(); break;
            case "cancel": host.Scene.Input.CancelDrags(); break;
            default: throw new ArgumentException(command[0]);
        }
    }

    Node Named(string name) => host.Scene.Interface.Child(name) ?? tray.Child(name)!;

    static int Button(string[] command) => command.Length > 1 ? int.Parse(command[1]) : 0;

    string Frames() => string.Join(" | ",
        string.Join(", ", heard).Split('|').Select(frame => frame.Trim(',', ' ')).Where(frame => frame != ""));
}

/// <summary>Hears every pointer event and tells what is special about it.</summary>
sealed class Ear(Action<string> tell, string name) : Component,
    IPress, IRelease, IClick, ILongPress, IEnter, ILeave, IDragStart, IDrag, IDragEnd, IDrop, IWheel
{
    public void OnPress(PointerEvent e) => Tell("Press", e, e.Clicks > 1 ? $" {e.Clicks}" : "");
    public void OnRelease(PointerEvent e) => Tell("Release", e, e.LongPressed ? " long" : "");
    public void OnClick(PointerEvent e) => Tell("Click", e, e.LongPressed ? " long" : "");
    public void OnLongPress(PointerEvent e) => Tell("LongPress", e);
    public void OnEnter(PointerEvent e) => Tell("Enter", e);
    public void OnLeave(PointerEvent e) => Tell("Leave", e);
    public void OnDragStart(PointerEvent e) => Tell("DragStart", e);
    public void OnDrag(PointerEvent e) => Tell("Drag", e, $" {e.Delta.X} {e.Delta.Y}");
    public void OnDragEnd(PointerEvent e) => Tell("DragEnd", e, e.Cancelled ? " cancelled" : "");
    public void OnDrop(PointerEvent e) => Tell("Drop", e);
    public void OnWheel(PointerEvent e) => Tell("Wheel", e, $" {e.Wheel}");

    void Tell(string what, PointerEvent e, string more = "") => tell($"{name} {what}{(e.Button > 0 ? $" b{e.Button}" : "")}{more}");
}

/// <summary>Vanishes as soon as the pointer comes.</summary>
sealed class Shy : Component, IEnter
{
    public void OnEnter(PointerEvent e) => Node.Active = false;
}

/// <summary>Lets another node have the drags that start here.</summary>
sealed class Handover(Node other) : Component, IDragStart
{
    public void OnDragStart(PointerEvent e) => e.Dragged = other;
}
