using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A field that is a sign: either it is there or not. The sign has the name of its class.</summary>
public abstract class MapPieceComponentSign : MapPieceComponent
{
    /// <summary>Light on dark cards, blue on pale ones.</summary>
    public Vector4 Ink { get; set; } = CounterInk.Light;

    protected override bool IsShownAtFirst => false;

    /// <summary>Shows the sign on the front of ships of which something is true.</summary>
    protected void Mark(Ship ship, Predicate<Ship> wanted) => Show(!backSide && DisplayedShip(ship) is { } seen && !seen.IsObservedAsSunk() && wanted(seen));

    internal override void Paint(Painter painter, Rect area, float unit) => painter.Sign(GetType().Name, area, Ink);
}

static class SignExtensions
{
    /// <summary>Adds a square sign to a pale card.</summary>
    public static void Sign<T>(this CounterFace face, float x, float y, float size) where T : MapPieceComponentSign, new() =>
        face.Field<T>(new(x, y, size, size)).Ink = CounterInk.Blue;
}
