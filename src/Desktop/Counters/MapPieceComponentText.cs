using Zorvik.Engine;

namespace Zorvik;

/// <summary>A field that prints a text. It shrinks where there is no room for it.</summary>
public abstract class MapPieceComponentText : MapPieceComponent
{
    string text = "";
    Color colour = Colors.Black;

    public string Text => text;

    public Color Colour => colour;

    public void SetText(string text) => Print(ref this.text, text);

    public void SetColor(Color colour) => Print(ref this.colour, colour);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        if (text == "") return;

        // Players write names, so tags in them are plain text.
        var print = new TextBlock(text, new(Typefaces.Text, 24 * unit) { Bold = true, Rich = false });
        float scale = MathF.Min(1, area.Width / print.Size.X);
        painter.Write(print, area.Centre - print.Size * scale / 2, colour.ToVector(), scale);
    }
}
