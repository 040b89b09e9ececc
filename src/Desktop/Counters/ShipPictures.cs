using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Ships under way on a counter, one or several in rows.</summary>
static class ShipPictures
{
    /// <summary>Ships are drawn higher than their pictures, or masts and funnels would be too small to tell one from another.</summary>
    const float Stretch = 1.35f;

    /// <summary>The light behind a ship lifts it off every colour.</summary>
    static readonly Vector4 cream = new(1, 0.97f, 0.9f, 1);

    /// <summary>Draws a ship with its waterline at this height, and the light behind it across the whole area.</summary>
    /// <param name="painter">Paints on the counter's picture.</param>
    /// <param name="ship">Which picture.</param>
    /// <param name="area">Up to its top, the light fades.</param>
    /// <param name="left">Where the ship's picture begins.</param>
    /// <param name="width">How wide that is.</param>
    /// <param name="light">How bright it is behind the waterline.</param>
    public static void DrawShip(this Painter painter, CounterPicture ship, Rect area, float left, float width, float light = 0.6f)
    {
        painter.Gradient(area, cream with { W = light }, cream with { W = 0 });
        painter.Draw(ship.Find(width), new Rect(left, area.Y, width, width / 4 * Stretch).Sharp);
    }
}
