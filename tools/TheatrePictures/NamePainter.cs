using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>
/// Prints names, dark for the day and light for the night. Small print has a soft halo of the opposite tone; large print
/// lets the water and what is written on it show through.
/// </summary>
sealed class NamePainter(IEnumerable<PlacedName> names, bool light)
{
    readonly PlacedName[] names = [.. names];

    readonly record struct Ink(SKColor Letters, SKColor Halo);

    Ink InkFor(PlacedName name) => (name.Place.IsWater, name.IsLargePrint, light) switch
    {
        (true, true, true) => new(new(176, 212, 226, 150), SKColors.Transparent),
        (true, true, false) => new(new(4, 30, 56, 190), SKColors.Transparent),
        (true, false, true) => new(new(196, 226, 238), new(4, 26, 40, 130)),
        (true, false, false) => new(new(4, 28, 52), new(190, 226, 232, 90)),
        (false, true, true) => new(new(236, 228, 206, 200), new(26, 24, 20, 130)),
        (false, true, false) => new(new(28, 22, 16, 225), new(240, 234, 214, 110)),
        (false, false, true) => new(new(255, 250, 236), new(26, 24, 20, 170)),
        (false, false, false) => new(new(28, 22, 16), new(240, 234, 214, 150)),
    };

    public Tile? Paint(Frame frame)
    {
        var near = SKRect.Inflate(frame.Bounds, 1, 1);
        var shown = names.Where(name => name.Bounds.IntersectsWith(near)).ToArray();
        if (shown.Length == 0) return null;

        var bitmap = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.SetMatrix(frame.Matrix);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, Style = SKPaintStyle.StrokeAndFill };
        foreach (var name in shown)
        {
            var ink = InkFor(name);
            float halo = MathF.Min(0.2f * name.Lettering.Size, 0.9f);
            using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.35f * halo * frame.PixelsPerUnit, respectCTM: false))
            {
                canvas.Save();
                canvas.ClipPath(name.Outline, SKClipOperation.Difference, antialias: true);
                paint.MaskFilter = soft;
                Print(name, ink.Halo, halo);
                paint.MaskFilter = null;
                canvas.Restore();
            }
            // A little bolder than cut: small print is read at a distance.
            Print(name, ink.Letters, name.IsLargePrint ? 0 : 0.035f * name.Lettering.Size);
        }
        return new(bitmap);

        void Print(PlacedName name, SKColor colour, float broader)
        {
            paint.Color = colour;
            paint.StrokeWidth = broader;
            canvas.DrawPath(name.Outline, paint);
        }
    }
}
