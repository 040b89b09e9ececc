using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The number of the hex under the pointer: so large that it can be read from any height.</summary>
public sealed class PointedNumber(HexGridView map) : Component, IDraw
{
    /// <summary>Of the letters, in world units, and as a part of the camera's height.</summary>
    const float Size = 3.4f, SizeFromAbove = 0.028f;

    static readonly TextStyle style = new(Typefaces.Text, 48) { Bold = true };
    static readonly Vector4 plate = new(0.05f, 0.1f, 0.15f, 0.85f);

    int written;
    TextBlock? text;

    public void Draw(Painter painter)
    {
        if (map.PointedHex is not { } hex) return;

        if (hex.hexNumber != written) text = new($"{written = hex.hexNumber}", style);
        float size = MathF.Max(Size, SizeFromAbove * (CM.main?.Node.Position.Y ?? 0)), scale = size / style.Size;

        // It grows away from the counters on the hex.
        var letters = text!.Size * scale;
        var middle = hex.Centre + new Vector2(0, HexCellView.LabelPlace + (size - HexCellView.LabelSize) / 2);
        var area = new Rect(middle - letters / 2, letters).Inset(-0.3f * size, 0, -0.3f * size, 0);
        painter.Fill(area, plate, 0.3f * size);
        painter.Write(text, middle - letters / 2, Vector4.One, scale);
    }
}
