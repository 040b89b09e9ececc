using SkiaSharp;

namespace Zorvik.Pictures;

static class Tone
{
    public static readonly SKColor Ink = SKColor.Parse("#131b21");
    public static readonly SKColor Dark = SKColor.Parse("#1d2830");
    public static readonly SKColor Hull = SKColor.Parse("#2c3a45");
    public static readonly SKColor House = SKColor.Parse("#435462");
    public static readonly SKColor Near = SKColor.Parse("#566977");
    public static readonly SKColor Pipe = SKColor.Parse("#6c808e");
    public static readonly SKColor Light = SKColor.Parse("#93a5b0");
    public static readonly SKColor Glass = SKColor.Parse("#a9bcc7");
    public static readonly SKColor Foam = SKColor.Parse("#f2f6f7");
    public static readonly SKColor Bottom = SKColor.Parse("#5a3c3a");
    public static readonly SKColor Smoke = SKColor.Parse("#39444c");
    public static readonly SKColor Sun = SKColor.Parse("#b23a30");
    public static readonly SKColor Roundel = SKColor.Parse("#24405f");

    public static readonly SKColor JapaneseRing = SKColor.Parse("#e0342b");
    public static readonly SKColor AlliedRing = SKColor.Parse("#87c6ed");

    public static readonly (string Name, SKColor? Tint)[] Strikes =
    [
        ("", null), ("Blue", SKColor.Parse("#3f7fe0")), ("Green", SKColor.Parse("#3fae49")), ("White", SKColor.Parse("#ffffff")),
        ("Yellow", SKColor.Parse("#f5c518")), ("Red", SKColor.Parse("#e0392b")),
    ];

    public static SKColor Shaded(SKColor c) => new((byte)(c.Red * 0.82f), (byte)(c.Green * 0.82f), (byte)(c.Blue * 0.83f));
}
