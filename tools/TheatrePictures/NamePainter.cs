using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>Prints names, dark for the day and light for the night, each in a soft halo of the opposite tone.</summary>
sealed class NamePainter(IEnumerable<PlacedName> names, bool light)
{
    readonly PlacedName[] names = [.. names];

    static readonly Ink darkLand = new(new(28, 22, 16), new(240, 234, 214, 150)), darkWater = new(new(4, 28, 52), new(190, 226, 232, 90));
    static readonly Ink lightLand = new(new(255, 250, 236), new(26, 24, 20, 170)), lightWater = new(new(196, 226, 238), new(4, 26, 40, 130));

    readonly record struct Ink(SKColor Letters, SKColor Halo);

    public Tile? Paint(Frame frame)
    {
        var near = SKRect.Inflate(frame.Bounds, 1, 1);
        var shown = names.Where(name => name.Bounds.IntersectsWith(near)).ToArray();
        if (shown.Length == 0) return null;

        var bitmap = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.SetMatrix(frame.Matrix);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        foreach (var name in shown)
        {
            var ink = (name.Place.IsWater, light) switch
            {
                (true, true) => lightWater,
                (true, false) => darkWater,
                (false, true) => lightLand,
                (false, false) => darkLand,
            };
            using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.07f * name.Lettering.Size * frame.PixelsPerUnit, respectCTM: false))
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                paint.StrokeWidth = 0.2f * name.Lettering.Size;
                paint.MaskFilter = soft;
                paint.Color = ink.Halo;
                canvas.DrawPath(name.Outline, paint);
                paint.MaskFilter = null;
            }
            // A little bolder than cut: small print is read at a distance.
            paint.StrokeWidth = name.IsLargePrint ? 0 : 0.035f * name.Lettering.Size;
            paint.Color = ink.Letters;
            canvas.DrawPath(name.Outline, paint);
        }
        return new(bitmap);
    }
}
