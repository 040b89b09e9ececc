/*
 * Checks that a canvas standing in the world is laid out, drawn and clicked where the camera shows
 * its place. PutCounterOnMap builds the camera, a place with a WorldCanvas and a button on it, and
 * runs a frame so that bounds exist. The tests then move the camera, the window or the nodes and
 * compare pixel bounds through Seen, or send a pointer through Click.
 */
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>A counter that stands on a map. The camera looks straight down, so that 108 pixels are 10 units of the world.</summary>
public class WorldCanvasTests
{
    HeadlessHost host = null!;
    Node camera = null!, place = null!, counter = null!;

    [SetUp]
    public void PutCounterOnMap()
    {
        host = new();
        camera = new Node("camera", host.Scene.World) { LocalPosition = new(0, 100, 0), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2) };
        // Half the height seen is distance × 0.5, so from 100 units up the window shows 100 units
        // from bottom to top, which are 1080 pixels.
        camera.Add(new WorldCamera { FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(0.5f)) });
        place = new Node("place", host.Scene.World) { LocalPosition = new(20, 0, 10) };
        place.Add(new WorldCanvas { UnitLength = 0.1f });
        counter = new Node("counter", place) { Size = new(80) };
        counter.Add<PushButton>();
        host.Run();
    }

    [Test]
    public void ItIsSeenAndPressedWhereItsPlaceIs()
    {
        // The place lies at 960 + 20 × 10.8 = 1176 and 540 + 10 × 10.8 = 648. The counter measures
        // 80 × 0.1 = 8 units or 86.4 pixels, so it begins 43.2 before that point, at 1133 and 605.
        Assert.That(Seen(counter), Is.EqualTo("1133 605 86 86"));

        camera.LocalPosition = new(20, 200, 10);
        host.Run();
        Assert.That(Seen(counter), Is.EqualTo("938 518 43 43"), "in the middle, from twice as high");

        host.Resize(3840, 2160);
        host.Run();
        Assert.That(Seen(counter), Is.EqualTo("1877 1037 86 86"));
    }

    /// <summary>Counters are made outside of the scene and join it one at a time, when nothing else changes.</summary>
    [Test]
    public void WhatWasBuiltBeforehandIsLaidOut()
    {
        // A node without a parent is outside of the scene, so none of this is laid out until
        // SetParent brings it in. The counter that was there from the start serves as the measure.
        var force = new Node("force");
        var standing = new Node("place", force) { LocalPosition = place.LocalPosition };
        var built = new Node("counter", standing) { Size = new(80) };
        var name = new Node("name", built).Fill();
        standing.Add(new WorldCanvas { UnitLength = 0.1f });

        force.SetParent(host.Scene.World);
        host.Run();
        Assert.That((Seen(built), Seen(name)), Is.EqualTo((Seen(counter), Seen(counter))));

        force.SetParent(null);
        // The window changes while the branch is away, so its old bounds are out of date and must
        // be worked out again on its return.
        host.Resize(3840, 2160);
        host.Run();
        force.SetParent(host.Scene.World);
        host.Run();
        Assert.That((Seen(built), Seen(name)), Is.EqualTo((Seen(counter), Seen(counter))), "back from a larger window");
    }

    [Test]
    public void ItTakesThePointerWithoutBeingInterface()
    {
        int clicks = 0;
        counter.Get<PushButton>()!.Clicked += () => clicks++;
        Click();
        Assert.That((clicks, host.Scene.Input.Over, host.Scene.Input.OverInterface), Is.EqualTo((1, counter, false)));

        new Node("window", host.Scene.Interface).Fill().Add<Backdrop>();
        Click();
        Assert.That((clicks, host.Scene.Input.OverInterface), Is.EqualTo((1, true)), "windows lie above");
    }

    [Test]
    public void TheHigherOrderLiesOnTop()
    {
        // Both canvases have the same place and order, and the one added later wins. The point
        // asked for is their common middle.
        var other = new Node("other", host.Scene.World) { LocalPosition = place.LocalPosition };
        other.Add<WorldCanvas>();
        var above = new Node("counter", other) { Size = new(80) };
        above.Add<PushButton>();
        host.Run();
        Assert.That(host.Scene.Input.At(new(1176, 648)), Is.EqualTo(above));

        // No frame runs before the next question, so a new order must count at once.
        place.Order = 1;
        Assert.That(host.Scene.Input.At(new(1176, 648)), Is.EqualTo(counter));
    }

    /// <summary>World and interface are put in order apart, so both have to hear of it.</summary>
    [Test]
    public void ItMovesToAWindowAndBack()
    {
        var window = new Node("window", host.Scene.Interface).Fill();
        Assert.That(Shown(), Is.EqualTo((true, false)));

        counter.SetParent(window);
        Assert.That(Shown(), Is.EqualTo((false, true)));

        counter.SetParent(place);
        Assert.That(Shown(), Is.EqualTo((true, false)));

        (bool InWorld, bool InInterface) Shown() => (IsIn(host.Scene.WorldOrder), IsIn(host.Scene.InterfaceOrder));
        // Looks into the list of what is drawn, straight after SetParent and without a frame
        // between, so a node left behind in the old list would show.
        bool IsIn(DrawOrder order) => order.Nodes.Exists(drawn => drawn.Node == counter);
    }

    [Test]
    public void ACoveredWorldLivesOnButIsNotDrawn()
    {
        var painter = new Painter();
        Assert.That(painter.Draw(host.Scene, host.Size).VertexCount, Is.Positive);
        host.Scene.IsWorldCovered = true;
        Assert.That(painter.Draw(host.Scene, host.Size).VertexCount, Is.Zero);

        // Layout must go on under cover: 10 units to the west are 108 pixels, which takes the left
        // edge from 1133 to 1025.
        place.LocalPosition = new(10, 0, 10);
        host.Run();
        Assert.That(Seen(counter), Is.EqualTo("1025 605 86 86"));
    }

    void Click()
    {
        host.PointerMoved(counter.Bounds.Centre);
        host.PointerDown();
        host.PointerUp();
        // The frames come after press and release, so that the scene can deal with the click
        // before the test looks at the result.
        host.Run(3);
    }

    static string Seen(Node node) => $"{node.Bounds.X:0} {node.Bounds.Y:0} {node.Bounds.Width:0} {node.Bounds.Height:0}";
}
