using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A field that is a sign: either it is there or not. The sign has the name of its class.</summary>
public abstract class MapPieceComponentSign : MapPieceComponent
{
    /// <summary>Light on dark cards, blue on pale ones.</summary>
    public Vector4 Ink { get; set; } = CounterInk.Light;

    /// <summary>Left of it. A long one pushes it aside.</summary>
    public MapPieceComponentText? Neighbour { get; set; }

    protected override bool IsShownAtFirst => false;

    public override Rect Printed => place.Moved(new(PushedAside, 0));

    /// <summary>In shares of the counter.</summary>
    float PushedAside => Neighbour is { isVisible: true } text ? MathF.Max(0, text.Printed.Right + 0.015f - place.X) : 0;

    /// <summary>Shows the sign on the front of ships of which something is true.</summary>
    protected void Mark(Ship ship, Predicate<Ship> wanted) => Show(!backSide && DisplayedShip(ship) is { } seen && !seen.IsObservedAsSunk() && wanted(seen));

    internal override void Paint(Painter painter, Rect area, float unit) => painter.Sign(Picture, area.Moved(new(PushedAside * 100 * unit, 0)), Ink);

    private protected virtual string Picture => GetType().Name;
}

static class SignExtensions
{
    /// <summary>Adds a square sign to a pale card. Without a place, it has to be moved to one.</summary>
    public static T Sign<T>(this CounterFace face, float x = 0, float y = 0, float size = 0) where T : MapPieceComponentSign, new()
    {
        var sign = face.Field<T>(new(x, y, size, size));
        sign.Ink = CounterInk.Blue;
        return sign;
    }
}
