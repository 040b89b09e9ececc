using System.Numerics;

namespace Zorvik.Engine;

/// <summary>The eye through which the world is seen: at its node's place, looking along the node's z axis with y up. A turn
/// about x tilts it down. The scene is drawn through the first visible one.</summary>
public sealed class WorldCamera : Component
{
    /// <summary>From the bottom to the top of the window, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>What is nearer than this or farther than <see cref="Far"/> is not drawn; in world units.</summary>
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 2000;

    /// <summary>From the world to the cube that the graphics card shows.</summary>
    internal Matrix4x4 Projection
    {
        get
        {
            // The world is left-handed, the graphics library right-handed: here z changes its sign, and nowhere else.
            Matrix4x4.Invert(Node.Matrix, out var view);
            return view * Matrix4x4.CreateScale(1, 1, -1)
                * Matrix4x4.CreatePerspectiveFieldOfView(float.DegreesToRadians(FieldOfView), Window.X / Window.Y, Near, Far);
        }
    }

    Vector2 Window => Scene.Window;

    /// <summary>Where a point of the world is seen: X and Y in pixels of the window, Z how far it lies in front of the camera.
    /// Behind the camera, where Z is negative, X and Y mean nothing.</summary>
    public Vector3 ToScreen(Vector3 point)
    {
        var seen = Vector4.Transform(new Vector4(point, 1), Projection);
        var fraction = new Vector2(seen.X, seen.Y) / seen.W / 2 + new Vector2(0.5f);
        return new(fraction * Window, seen.W);
    }

    /// <summary>The ray that leaves the camera through a point of the window, with a direction of length 1.</summary>
    public (Vector3 Origin, Vector3 Direction) RayThrough(Vector2 point)
    {
        var offset = (point / Window * 2 - Vector2.One) * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
        var direction = new Vector3(offset.X * Window.X / Window.Y, offset.Y, 1);
        return (Node.Matrix.Translation, Vector3.Normalize(Vector3.TransformNormal(direction, Node.Matrix)));
    }

    /// <summary>The point of a level plane that is seen at a point of the window; null where only sky is seen.</summary>
    /// <param name="height">The plane's y.</param>
    public Vector3? OnPlane(Vector2 point, float height = 0)
    {
        var (origin, direction) = RayThrough(point);
        float distance = (height - origin.Y) / direction.Y;
        return distance > 0 && float.IsFinite(distance) ? origin + direction * distance : null;
    }

    /// <summary>The smallest rectangle around all that the window shows of the plane y = 0, as x and z. It ends at
    /// <see cref="Far"/> where the horizon is in sight.</summary>
    public Rect VisiblePlane
    {
        get
        {
            Vector2 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (var corner in (ReadOnlySpan<Vector2>)[Vector2.Zero, new(1, 0), new(0, 1), Vector2.One])
            {
                var (origin, direction) = RayThrough(corner * Window);
                var point = OnPlane(corner * Window) ?? origin + direction * Far;
                low = Vector2.Min(low, new(point.X, point.Z));
                high = Vector2.Max(high, new(point.X, point.Z));
            }

            return new(low, high - low);
        }
    }
}
