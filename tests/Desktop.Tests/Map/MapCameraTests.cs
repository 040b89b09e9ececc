using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class MapCameraTests
{
    [TearDown]
    public void CloseTheatre() => Theatre.Close();

    [Test]
    public void ADragTakesTheMapAlongHoweverSlowItIs()
    {
        Assert.That(Dragged(steps: 400), Is.EqualTo(Dragged(steps: 4)).Within(0.01));

        // From where the button went down to where it came up.
        static float Dragged(int steps)
        {
            var theatre = new Theatre(MapType.Midway);
            theatre.Camera.SetHeight(50);
            theatre.Camera.CenterOn(GD.map.HexWithNumber(2250)!.view!);
            Vector2 from = new(700, 450), to = new(1100, 450);
            theatre.Host.PointerMoved(from);
            theatre.Host.PointerDown();
            theatre.Host.Run();

            float before = theatre.Camera.Node.Position.X;
            var held = theatre.Map.HitPointFromScreenHit(from);
            for (int step = 1; step <= steps; step++)
            {
                theatre.Host.PointerMoved(Vector2.Lerp(from, to, step / (float)steps));
                theatre.Host.Run();
            }

            Assert.That(Vector3.Distance(theatre.Map.HitPointFromScreenHit(to), held), Is.LessThan(0.1), "what was taken hold of is still under the pointer");
            return before - theatre.Camera.Node.Position.X;
        }
    }

    /// <summary>Whoever sends a strike sees his base and the enemy, or at least the enemy.</summary>
    [TestCase(MapType.Midway, 2044, 2050, true)]
    [TestCase(MapType.Midway, 1244, 2250, true)]
    [TestCase(MapType.SwPacific, 3945, 3972, true)]
    [TestCase(MapType.SwPacific, 3935, 3978, false)]
    public void TheCameraRisesToShowTwoPlaces(MapType type, int near, int far, bool showsBoth)
    {
        var theatre = new Theatre(type);
        theatre.Camera.SetHeight(60);
        theatre.Camera.CenterOnBoth(PlaceOf(near), PlaceOf(far));
        theatre.Host.Run();
        Assert.That((IsSeen(near), IsSeen(far)), Is.EqualTo((showsBoth, true)));

        static Vector3 PlaceOf(int hex) => GD.map.HexWithNumber(hex)!.view!.position;

        bool IsSeen(int hex)
        {
            var point = theatre.Camera.camera.ToScreen(PlaceOf(hex));
            return new Rect(default, theatre.Host.Size).Contains(new(point.X, point.Y));
        }
    }

    [Test]
    public void AClickThatTremblesMovesNothing()
    {
        var theatre = new Theatre(MapType.Midway);
        theatre.Host.PointerMoved(new(700, 450));
        theatre.Host.PointerDown();
        theatre.Host.Run();
        var before = theatre.Camera.Node.Position;
        theatre.Host.PointerMoved(new(703, 451));
        theatre.Host.Run();
        Assert.That((theatre.Camera.Node.Position, theatre.Camera.isPanning), Is.EqualTo((before, false)));
    }

    [TestCase(30)]
    [TestCase(144)]
    public void TenNotchesOfTheWheelAreSixTenthsOfTheWayDown(float frameRate)
    {
        var theatre = new Theatre(MapType.Midway, frameRate);
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Camera.SetHeight(320);
        for (int notch = 0; notch < 10; notch++)
        {
            theatre.Host.Wheel(1);
            theatre.Host.Run();
        }

        theatre.Host.Run(TimeSpan.FromSeconds(10));
        Assert.That(theatre.Camera.Node.Position.Y, Is.EqualTo(158).Within(0.01));
    }

    [Test]
    public void KeysFlyTheCameraButNeverOffTheMap([Values(0, 1, 2, 3, 4)] MapType type)
    {
        var theatre = new Theatre(type);
        theatre.Host.PointerMoved(new(800, 450));
        var edges = new Vector2(GD.map.numberOfHexesInWidth + 1, GD.map.numberOfHexesInHeight + 1) * new Vector2(HexCoordinates.CellWidth, HexCoordinates.RowSpacing) / 2;
        Rect near = Range(50), far = Range(320);
        Assert.That(Vector2.Abs(near.Corner).X, Is.LessThanOrEqualTo(edges.X));
        Assert.That((near.Right <= edges.X, near.Top <= edges.Y, near.Y >= -edges.Y), Is.EqualTo((true, true, true)));
        Assert.That(near.Width, Is.GreaterThan(edges.X * 1.5f), "the whole map can be seen from near");
        Assert.That(far.Common(near), Is.EqualTo(far), "from high above, less of a way shows as much");

        // How far the keys lead to each side.
        Rect Range(float height)
        {
            theatre.Camera.SetHeight(height);
            var southWest = FlyTo(Key.A, Key.Down);
            var northEast = FlyTo(Key.Right, Key.W);
            return new(southWest, northEast - southWest);
        }

        Vector2 FlyTo(params Key[] keys)
        {
            foreach (var key in keys) theatre.Host.KeyDown(key);
            theatre.Host.Run(TimeSpan.FromSeconds(25));
            foreach (var key in keys) theatre.Host.KeyUp(key);
            theatre.Host.Run();
            return new(theatre.Camera.Node.Position.X, theatre.Camera.Node.Position.Z);
        }
    }

    [Test]
    public void EveryHexCanBeSeenFromEveryHeight([Values(0, 1, 2, 3, 4)] MapType type)
    {
        var theatre = new Theatre(type);
        var hud = new Node("Frame", theatre.Host.Scene.Interface).Fill().Add<HUDManager>();
        var hidden = new List<string>();
        foreach (var (width, height) in ((int, int)[])[(1024, 768), (1600, 900), (3840, 1080)])
        {
            theatre.Host.Resize(width, height);
            theatre.Host.Run();
            foreach (float altitude in (float[])[50, 80, 110, 200, 320])
            {
                theatre.Camera.SetHeight(altitude);
                for (int i = 0; i < GD.map.hexCount; i++)
                    if (!IsSeen(GD.map[i]!.view!)) hidden.Add($"{GD.map[i]!.hexNumber} from {altitude} on {width} × {height}");
            }
        }

        Assert.That(hidden, Is.Empty);

        bool IsSeen(HexCellView view)
        {
            theatre.Camera.CenterOn(view);
            return HexMetrics.corners.All(corner =>
            {
                var point = theatre.Camera.camera.ToScreen(view.position + corner);
                return point.X > hud.CommandPanelWidth - 0.5f && point.X < theatre.Host.Size.X + 0.5f && point.Y > -0.5f && point.Y < theatre.Host.Size.Y + 0.5f;
            });
        }
    }

    [Test]
    public void ZoomingOutAndInComesBack([Values(0, 1, 2, 3, 4)] MapType type)
    {
        var theatre = new Theatre(type);
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Camera.SetHeight(50);
        foreach (var airBase in GD.map.GetLandAirBases().Concat<FixedAirBase>(GD.map.GetSeaPlaneBases()))
        {
            if (GD.map.HexWithNumber(airBase.hexNumber)?.view is not { } view) continue;

            theatre.Camera.CenterOn(view);
            var before = theatre.Camera.Node.Position;
            foreach (int notches in (int[])[-12, 12])
            {
                theatre.Host.Wheel(notches);
                theatre.Host.Run(TimeSpan.FromSeconds(6));
            }

            Assert.That(Vector3.Distance(theatre.Camera.Node.Position, before), Is.LessThan(0.1), airBase.name);
        }
    }

    [Test]
    public void AnEdgeOfTheScreenScrollsOnceThePointerHasBeenInside()
    {
        var theatre = new Theatre(MapType.Midway);
        theatre.Camera.SetHeight(50);
        Assert.That(ScrolledAt(new(1598, 450)), Is.Zero, "the pointer may lie there by accident");

        theatre.Host.PointerMoved(new(800, 450));
        theatre.Host.Run();
        Assert.That(ScrolledAt(new(1598, 450)), Is.EqualTo(70).Within(1.5));

        theatre.Host.PointerLeft();
        Assert.That(ScrolledAt(null), Is.Zero, "outside of the window it belongs to others");

        float ScrolledAt(Vector2? pointer)
        {
            if (pointer is { } place) theatre.Host.PointerMoved(place);
            theatre.Host.Run();
            float before = theatre.Camera.Node.Position.X;
            theatre.Host.Run(TimeSpan.FromSeconds(1));
            return theatre.Camera.Node.Position.X - before;
        }
    }

    [Test]
    public void ADragToTheEdgeOfTheScreenHoldsTheMapThere()
    {
        var theatre = new Theatre(MapType.Midway);
        theatre.Camera.SetHeight(50);
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Host.Run();
        theatre.Host.PointerDown();
        theatre.Host.Run();
        var held = theatre.Map.HitPointFromScreenHit(new(800, 450));
        theatre.Host.PointerMoved(new(1598, 450));
        theatre.Host.Run(TimeSpan.FromSeconds(1));
        Assert.That(Vector3.Distance(theatre.Map.HitPointFromScreenHit(new(1598, 450)), held), Is.LessThan(0.1));
        Assert.That(theatre.Camera.isPanning, Is.True, "or the release would count as a click on the hex under the pointer");

        theatre.Host.PointerUp();
        theatre.Host.Run(TimeSpan.FromSeconds(1));
        Assert.That(Vector3.Distance(theatre.Map.HitPointFromScreenHit(new(1598, 450)), held), Is.LessThan(0.1));
        Assert.That(theatre.Camera.isPanning, Is.False);
    }

    [Test]
    public void WhatIsDraggedOffTheInterfaceLeavesTheMapAlone()
    {
        var theatre = new Theatre(MapType.Midway);
        new Node("Panel", theatre.Host.Scene.Interface) { Size = new(200) }.Add(new Backdrop());
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Host.PointerDown();
        theatre.Host.Run();
        var before = theatre.Camera.Node.Position;
        theatre.Host.PointerMoved(new(1100, 450));
        theatre.Host.Run(3);
        Assert.That(theatre.Camera.Node.Position, Is.EqualTo(before));
    }

    [Test]
    public void OverTheInterfaceTheWheelIsNotForTheMapButAClimbGoesOn()
    {
        var theatre = new Theatre(MapType.Midway);
        new Node("Panel", theatre.Host.Scene.Interface) { Size = new(200) }.Add(new Backdrop());
        theatre.Camera.SetHeight(50);
        theatre.Host.PointerMoved(new(1100, 450));
        theatre.Host.Wheel(-6);
        theatre.Host.Run();
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Host.Run();
        theatre.Host.Wheel(-6);
        theatre.Host.Run(TimeSpan.FromSeconds(10));
        Assert.That(theatre.Camera.Node.Position.Y, Is.EqualTo(147.2).Within(0.01));
    }

    /// <summary>After a click in the command panel, the pointer is still there.</summary>
    [Test]
    public void OverTheInterfaceKeysAreStillForTheMap()
    {
        var theatre = new Theatre(MapType.Midway);
        new Node("Panel", theatre.Host.Scene.Interface) { Size = new(200) }.Add(new Backdrop());
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Host.Run();
        float before = theatre.Camera.Node.Position.X;
        theatre.Host.KeyDown(Key.D);
        theatre.Host.Run(10);
        theatre.Host.KeyUp(Key.D);
        Assert.That(theatre.Camera.Node.Position.X, Is.GreaterThan(before));
    }

    [Test]
    public void NearAnEdgeOfTheMapTheCameraGlidesInwardsAsItRises()
    {
        var theatre = new Theatre(MapType.Midway);
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Camera.SetHeight(50);
        theatre.Camera.CenterOn(GD.map[0]!.view!);
        var steps = new List<float>();
        for (int frame = 0; frame < 120; frame++)
        {
            if (frame < 12) theatre.Host.Wheel(-1);
            var before = theatre.Camera.Node.Position;
            theatre.Host.Run();
            steps.Add(Vector3.Distance(theatre.Camera.Node.Position, before));
        }

        Assert.That(steps.Sum(), Is.GreaterThan(200));
        Assert.That(steps.Max(), Is.LessThan(10));
    }

    [Test]
    public void TwoFingersZoomAboutThePointBetweenThem()
    {
        var theatre = new Theatre(MapType.Midway);
        Vector2 middle = new(900, 500);
        theatre.Camera.CenterOn(GD.map.HexWithNumber(2250)!.view!);
        Spread(20);
        for (int finger = 0; finger < 2; finger++) theatre.Host.PointerDown(touch: finger);
        theatre.Host.Run(3);

        var pinched = theatre.Map.HitPointFromScreenHit(middle);
        float height = theatre.Camera.Node.Position.Y;
        for (int half = 30; half <= 130; half += 10)
        {
            Spread(half);
            theatre.Host.Run();
        }

        Assert.That(theatre.Camera.Node.Position.Y, Is.LessThan(height - 5));
        Assert.That(Vector3.Distance(theatre.Map.HitPointFromScreenHit(middle), pinched), Is.LessThan(1));

        var looked = theatre.Camera.Node.Position;
        theatre.Host.PointerUp(touch: 1);
        theatre.Host.Run(2);
        Assert.That(theatre.Camera.Node.Position.X, Is.EqualTo(looked.X), "the finger that stays takes hold anew");

        void Spread(float half)
        {
            theatre.Host.PointerMoved(middle - new Vector2(half, 0), touch: 0);
            theatre.Host.PointerMoved(middle + new Vector2(half, 0), touch: 1);
        }
    }

    [Test]
    public void ATargetIsFollowedUntilItStandsInTheMiddle()
    {
        var theatre = new Theatre(MapType.Midway);
        theatre.Host.PointerMoved(new(800, 450));
        theatre.Camera.CenterOn(GD.map.HexWithNumber(2250)!.view!);
        CM.SetTarget(GD.map.HexWithNumber(2251)!.view!.Node);
        theatre.Host.Run(TimeSpan.FromSeconds(5));
        Assert.That(GD.map.HexNumberAtTheScreenCenter(), Is.EqualTo(2251));
    }

    [Test]
    public void AGestureDragsTheMapAsFarAsItsBounds()
    {
        var theatre = new Theatre(MapType.Midway);
        var camera = theatre.Camera;
        camera.SetHeight(60);
        camera.CenterOn(Vector3.Zero);
        var held = theatre.Map.HitPointFromScreenHit(new(700, 400));
        camera.OnDragMap(new(100, 50), new(800, 450), new(-300, -300, 900, 900));
        Assert.That(Vector3.Distance(theatre.Map.HitPointFromScreenHit(new(800, 450)), held), Is.LessThan(0.01));

        camera.OnDragMap(new(1500, 0), new(1550, 450), new(-100, -300, 300, 900));
        Assert.That(theatre.Map.HitPointFromScreenHit(Vector2.Zero).X, Is.EqualTo(-100).Within(0.01), "the view's left edge lies on that of the bounds");

        camera.OnZoom(1000);
        Assert.That(camera.Node.Position.Y, Is.EqualTo(60), "too low");
        camera.OnZoom(-100);
        Assert.That(camera.Node.Position.Y, Is.InRange(79, 80));
    }
}
