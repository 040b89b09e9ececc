using System.Numerics;

namespace Zorvik.Engine;

/// <summary>The colours and measures that all controls share: a plotting room at night, dark steel and paper, with brass for what
/// matters. What draws by itself takes them from here, too.</summary>
public sealed record Theme
{
    public FontFace Face { get; init; } = Typefaces.Text;

    /// <summary>For headings.</summary>
    public FontFace TitleFace { get; init; } = Typefaces.Title;

    /// <summary>The size of a text that asks for no other, in design units.</summary>
    public float TextSize { get; init; } = 20;

    /// <summary>No text of the interface gets smaller than this on a small window, in pixels: all scripts can be read in this size.</summary>
    public const float LeastText = 11;

    /// <summary>How far corners are rounded, in design units.</summary>
    public float Radius { get; init; } = 4;

    /// <summary>The wall behind all windows.</summary>
    public Vector4 Room { get; init; } = Rgb(0x0d1720);

    /// <summary>A window or another part that stands out from the wall.</summary>
    public Vector4 Panel { get; init; } = Rgb(0x182733);

    /// <summary>What can be pressed, at rest and under the pointer.</summary>
    public Vector4 Plate { get; init; } = Rgb(0x2a3d4b);
    public Vector4 PlateLit { get; init; } = Rgb(0x375062);

    /// <summary>What is sunk into its surroundings: fields to fill in, tracks, what is pressed right now.</summary>
    public Vector4 Well { get; init; } = Rgb(0x0b131a);

    /// <summary>Thin lines around plates, wells and panels.</summary>
    public Vector4 Edge { get; init; } = Rgb(0x4b6476);

    /// <summary>What is written, and what is written beside it in a lower voice.</summary>
    public Vector4 Ink { get; init; } = Rgb(0xece5d3);
    public Vector4 FaintInk { get; init; } = Rgb(0x9aabb5);

    /// <summary>What is chosen, filled or has the focus, and what is written on that.</summary>
    public Vector4 Accent { get; init; } = Rgb(0xd2a557);
    public Vector4 AccentLit { get; init; } = Rgb(0xe4bd76);
    public Vector4 AccentInk { get; init; } = Rgb(0x1b1509);

    /// <summary>Behind selected characters.</summary>
    public Vector4 Selection { get; init; } = Rgb(0x6f5a32);

    /// <summary>What must not be overlooked.</summary>
    public Vector4 Alarm { get; init; } = Rgb(0xd4604a);

    /// <summary>How much of a disabled control is left.</summary>
    public float DisabledAlpha { get; init; } = 0.4f;

    /// <summary>Marks the control that gets the keys with a line around it.</summary>
    /// <param name="unit">Pixels for a design unit.</param>
    internal void DrawFocus(Painter painter, Rect area, float radius, float unit)
    {
        float gap = MathF.Max(2, MathF.Round(3 * unit)), line = MathF.Max(1, MathF.Round(2 * unit));
        var around = area.Inset(-gap);
        if (painter.Clip.Covers(around)) painter.Frame(around, Accent, line, radius + gap);
        else painter.Frame(area, Ink, line, radius); // Its view leaves no room around it.
    }

    static Vector4 Rgb(int rgb) => new Vector4(rgb >> 16, rgb >> 8 & 0xff, rgb & 0xff, 0xff) / 0xff;
}
