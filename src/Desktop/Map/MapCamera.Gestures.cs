using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// For a caller that follows the player's gestures itself and says how far they went.
public sealed partial class MapCamera
{
    /// <summary>Drags the map by a way on the screen, but not so far that the view leaves the bounds.</summary>
    /// <param name="deltaScreenPoint">From where the pointer was to where it is, in pixels.</param>
    /// <param name="bounds">Their far corner is taken from the map's middle: half of it lies on each side.</param>
    public void OnDragMap(Vector2 deltaScreenPoint, Vector2 mousePosition, Rect bounds)
    {
        var way = OnMap(mousePosition) - OnMap(mousePosition - deltaScreenPoint);
        int halfWidth = (int)bounds.Right >> 1, halfHeight = (int)bounds.Top >> 1;
        float left = OnMap(Vector2.Zero).X, right = OnMap(new(screen.X, 0)).X;
        float bottom = OnMap(Vector2.Zero).Z, middle = OnMap(screen / 2).Z;
        Fly(-new Vector3(
            MathF.Max(MathF.Min(way.X, left + halfWidth), right - halfWidth), 0,
            MathF.Max(MathF.Min(way.Z, bottom + halfHeight), middle - halfHeight)));
    }

    /// <summary>Flies towards what the camera looks at, or back below 0, unless it would come too low or too high.</summary>
    public void OnZoom(float delta)
    {
        const float UnitsPerStep = 0.2f;
        var place = Position + Vector3.TransformNormal(Vector3.UnitZ, Node.Matrix) * delta * UnitsPerStep;
        if (place.Y >= profil.zoomPerspMin && place.Y <= profil.zoomPerspMax) Position = place;
    }
}
