using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A field that prints a text. Its capitals are as high as its place.</summary>
public abstract class MapPieceComponentText : MapPieceComponent
{
    string text = "";
    Color colour = Colors.Black;

    public string Text => text;

    public Color Colour => colour;

    /// <summary>Where the text stands in room that it doesn't fill.</summary>
    public TextAlign Align { get; set; } = TextAlign.Centre;

    public void SetText(string text) => Print(ref this.text, text);

    public void SetColor(Color colour) => Print(ref this.colour, colour);

    /// <summary>In light letters, for a dark card.</summary>
    protected void SetLight(string text)
    {
        SetText(text);
        SetColor(Colors.White);
    }

    /// <summary>Prints a value of a ship on one side of its counter. A sunk ship has none.</summary>
    /// <param name="ship">The ship.</param>
    /// <param name="valueOf">Null where there is nothing to tell.</param>
    /// <param name="isOnBack">The side.</param>
    protected void PrintValue(Ship ship, Func<Ship, string?> valueOf, bool isOnBack = false)
    {
        var seen = backSide == isOnBack ? DisplayedShip(ship) : null;
        string? value = seen == null || seen.IsObservedAsSunk() ? null : valueOf(seen);
        if (value != null) SetText(value);
        Show(value != null);
    }

    /// <summary>Texts that stand at one side leave the rest of their place to others.</summary>
    public override Rect Printed
    {
        get
        {
            if (Align == TextAlign.Centre) return place;

            float width = MathF.Min(place.Width, WidthOfText(place.Height));
            return place with { X = Align == TextAlign.Left ? place.X : place.Right - width, Width = width };
        }
    }

    /// <summary>How wide it is where it finds all the room that it needs, in shares of the counter as its capitals' height.</summary>
    internal float WidthOfText(float capitals) => CounterInk.WidthOf(text, 100) / 100 * capitals;

    internal override void Paint(Painter painter, Rect area, float unit) =>
        painter.Letters(text, area, area.Height, Ink, Align, edge: colour == Colors.White ? Edge : CounterInk.Clear);

    protected virtual Vector4 Ink => colour == Colors.Black ? CounterInk.Dark : colour == Colors.White ? CounterInk.Light : colour.ToVector();

    /// <summary>Around white letters, where they would be lost on their ground.</summary>
    protected virtual Vector4 Edge => CounterInk.Clear;
}
