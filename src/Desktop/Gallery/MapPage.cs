using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A small sea without a game: a camera that flies freely, an arrow, and a unit that goes where it is sent.</summary>
public sealed class MapPage : GalleryPage
{
    const float Low = 60, High = 160;

    Node world = null!;

    public override bool ShowsWorld => true;

    protected override void Build()
    {
        world = new Node("Demo", Scene.World);
        new Node("Sea", world).Add<Sea>();
        var camera = AddCamera();
        var unit = AddUnit();
        AddArrow();

        var line = Left.Section("Map").Line();
        Tilt("45°", 45);
        Tilt("90°", 90);
        line.Put(new PushButton { Text = "Select" }, 120).Clicked += () => world.Find<SelectUnit>()!.Select(true, unit);
        line.Put(new PushButton { Text = "Unselect" }, 120).Clicked += () => world.Find<SelectUnit>()!.Unselect();

        void Tilt(string text, float angle) => line.Put(new PushButton { Text = text }, 80).Clicked += () => SetXRotation(camera.Node, angle);
    }

    /// <summary>Looks down by so many degrees.</summary>
    static void SetXRotation(Node t, float angle) => t.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(angle));

    protected override void OnDestroy() => world.Destroy();

    MainCamera AddCamera()
    {
        var pivot = new Node("Pivot", world);
        var eye = new Node("Camera", pivot) { LocalPosition = new(0, High, 0) };
        SetXRotation(eye, 90);
        return eye.Add(new MainCamera
        {
            cameraPivot = pivot,
            cameraZoomLow = new Node("Low", pivot) { LocalPosition = new(0, Low, 0) },
            cameraZoomHigh = new Node("High", pivot) { LocalPosition = new(0, High, 0) },
        });
    }

    UnitMapInteraction AddUnit()
    {
        var hexes = new Node("Selection", world).Add<SelectUnit>();
        for (var side = HexDirection.NE; side < HexDirection.None; side++)
        {
            Vector3 way = HexMetrics.GetFirstCorner(side) + HexMetrics.GetSecondCorner(side);
            new Node($"{side}", hexes.Node) { LocalPosition = way }.Add<SelectedHexa>();
        }

        var unit = new Node("Unit", new Node("Place", world)).Add<UnitMapInteraction>();
        unit.Node.Add<Disc>();
        return unit;
    }

    void AddArrow()
    {
        var places = new List<Node>();
        foreach (var place in (ReadOnlySpan<Vector3>)[new(-70, 0, -20), new(-40, 0, 30), new(0, 0, 40)]) places.Add(new Node("Point", world) { LocalPosition = place });
        new Node("Arrow", world).Add(new ArrowTest { transforms = places, useAnimation = false });
    }

    sealed class Sea : Component, IDraw
    {
        public void Draw(Painter painter) => painter.Fill(new(-2000, -2000, 4000, 4000), Scene.Theme.Panel);
    }

    sealed class Disc : Component, IDraw
    {
        public void Draw(Painter painter) => painter.Fill(new(-5, -5, 10, 10), Scene.Theme.Ink, 5);
    }
}
