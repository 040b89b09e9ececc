using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Makes its node a place in the world where rectangles stand, as counters do on a map. What lies below the node is laid out
/// as in the interface, around that place, faces the player and covers the world. It takes pointer events without being interface.</summary>
public sealed class WorldCanvas : Component
{
    /// <summary>How many world units a design unit is long. On the window it grows and shrinks with what stands around it.</summary>
    public float UnitLength { get; set; } = 0.1f;

    /// <summary>From where the layout put things, with the node's place as the origin, to where they are seen on the window.</summary>
    internal Matrix3x2 Placement { get; private set; }

    protected internal override void OnShow() => Scene.Canvases.Add(this);

    protected internal override void OnHide() => Scene.Canvases.Remove(this);

    /// <summary>Goes where the camera now sees its place. Returns whether it moved.</summary>
    internal bool Follow(WorldCamera camera)
    {
        var now = PlacementIn(camera);
        if (now == Placement) return false;

        Placement = now;
        return true;
    }

    Matrix3x2 PlacementIn(WorldCamera camera)
    {
        Matrix4x4 place = Node.Matrix, eye = camera.Node.Matrix;
        var point = camera.ToScreen(place.Translation);
        var aUnitAside = camera.ToScreen(place.Translation + new Vector3(eye.M11, eye.M12, eye.M13));
        float scale = (aUnitAside.X - point.X) * new Vector3(place.M11, place.M12, place.M13).Length() * UnitLength / Scene.Scale;
        // On whole pixels, so that texts don't tremble while the camera stands still. Behind the camera, nothing is seen.
        return point.Z > camera.Near
            ? Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(MathF.Round(point.X), MathF.Round(point.Y))
            : default;
    }
}
