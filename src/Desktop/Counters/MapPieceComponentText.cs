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

    internal override void Paint(Painter painter, Rect area, float unit) => painter.Letters(text, area, area.Height, Ink, Align, edge: Edge);

    protected Vector4 Ink => colour == Colors.Black ? CounterInk.Dark : colour == Colors.White ? CounterInk.Light : colour.ToVector();

    /// <summary>Around letters that would be lost on their ground.</summary>
    protected virtual Vector4 Edge => CounterInk.Clear;
}
