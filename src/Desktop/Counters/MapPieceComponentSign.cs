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

    internal override void Paint(Painter painter, Rect area, float unit) => painter.Sign(Picture, area, Ink);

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

    /// <summary>Sets two texts at the ends of a line, with a sign between them. Long letters shrink until it finds room.</summary>
    /// <param name="line">As high as capitals.</param>
    /// <param name="left">Begins the line.</param>
    /// <param name="right">Ends it.</param>
    /// <param name="usual">The sign's place, from which only long texts push it.</param>
    /// <param name="signs">Of which one is shown at most.</param>
    public static void Arrange(Rect line, MapPieceComponentText left, MapPieceComponentText right, Rect usual, params MapPieceComponentSign[] signs)
    {
        const float LeastGap = 0.015f, Gap = 0.055f;
        float room = line.Width - LeastGap - (Array.Exists(signs, static sign => sign.isVisible) ? usual.Width + LeastGap : 0);
        float leftWidth = left.WidthOfText(line.Height), rightWidth = right.WidthOfText(line.Height), share = room / MathF.Max(LeastGap, leftWidth + rightWidth);
        left.Move(line with { Width = leftWidth * share });
        right.Move(line with { X = line.Right - rightWidth * share, Width = rightWidth * share });

        float free = right.Printed.X - left.Printed.Right - usual.Width, gap = MathF.Max(0, MathF.Min(Gap, free / 2));
        float first = left.Printed.Right + gap, last = first + MathF.Max(0, free - 2 * gap);
        foreach (var sign in signs) sign.Move(usual with { X = Math.Clamp(usual.X, first, last) });
    }
}
