using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Ships under way on a counter, one or several in rows.</summary>
static class ShipPictures
{
    /// <summary>Ships are drawn higher than their pictures, or masts and funnels would be too small to tell one from another.</summary>
    const float Stretch = 1.35f;

    /// <summary>The light behind a ship lifts it off every colour.</summary>
    static readonly Vector4 cream = new(1, 0.97f, 0.9f, 0.6f);

    /// <summary>Draws a ship with its waterline at this height, and the light behind it across the whole area.</summary>
    /// <param name="painter">Paints on the counter's picture.</param>
    /// <param name="ship">Which picture.</param>
    /// <param name="area">Up to its top, the light fades.</param>
    /// <param name="left">Where the ship's picture begins.</param>
    /// <param name="width">How wide that is.</param>
    public static void DrawShip(this Painter painter, ShipPicture ship, Rect area, float left, float width)
    {
        painter.Gradient(area, cream, cream with { W = 0 });
        painter.Draw(ship.Find(width), new Rect(left, area.Y, width, width / 4 * Stretch).Sharp);
    }
}

/// <summary>Which picture a ship has. The picture itself depends on how large it is shown.</summary>
/// <param name="Name">What the ship's class is drawn as, or with "Sunk".</param>
/// <param name="ClassName">A class may have a picture of its own under that name.</param>
readonly record struct ShipPicture(string Name, string ClassName)
{
    public static ShipPicture Of(Ship ship) => new(ship.Silouhette(), ship.className);

    public Picture? Find(float width) => UnitPictures.OfShip(Name, ClassName, width);
}
