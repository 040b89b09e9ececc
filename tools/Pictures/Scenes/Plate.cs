/*
 * Holds the picture as one premultiplied bitmap that is painted through Canvas or pixel by pixel.
 * Paint asks a rule for each pixel, Packed turns the answers into integers and Draw lays them on
 * the canvas. Finish rewrites the bitmap itself, so what is drawn later escapes it. Rules run on
 * up to four threads at once and must not change shared state.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>The picture while it is painted.</summary>
sealed class Plate : IDisposable
{
    public readonly int Width, Height;
    readonly SKBitmap bitmap;
    public readonly SKCanvas Canvas;

    public Plate(int width, int height)
    {
        (Width, Height) = (width, height);
        bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        Canvas = new SKCanvas(bitmap);
        Canvas.Clear(SKColors.Transparent);
    }

    public SKBitmap Bitmap => bitmap;

    /// <summary>Paints every pixel of a part by a rule that gives its colour and how much of it covers what lies below.</summary>
    public void Paint(SKRectI part, Func<int, int, Vector4> rule, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        // Clipping lets callers name parts that reach beyond the picture; if nothing is left,
        // nothing is painted.
        part.Intersect(new SKRectI(0, 0, Width, Height));
        if (part.Width <= 0 || part.Height <= 0) return;
        int[] pixels = new int[part.Width * part.Height];
        Parallel.For(0, part.Height, new ParallelOptions { MaxDegreeOfParallelism = 4 }, row =>
        {
            for (int column = 0; column < part.Width; column++)
                pixels[row * part.Width + column] = Packed(rule(part.Left + column, part.Top + row));
        });
        Draw(pixels, part.Width, part.Height, new SKRect(part.Left, part.Top, part.Right, part.Bottom), mode);
    }

    public void Paint(Func<int, int, Vector4> rule, SKBlendMode mode = SKBlendMode.SrcOver) => Paint(new SKRectI(0, 0, Width, Height),
        rule, mode);

    /// <summary>
    /// Colours are multiplied by their cover here, as the bitmap expects: (1, 0.5, 0, 0.5) becomes
    /// 0x80804000.
    /// </summary>
    public static int Packed(Vector4 c)
    {
        float a = Math.Clamp(c.W, 0, 1) * 255;
        int Part(float value) => (int)(Math.Clamp(value, 0, 1) * a + 0.5f);
        return (int)(a + 0.5f) << 24 | Part(c.X) << 16 | Part(c.Y) << 8 | Part(c.Z);
    }

    /// <summary>
    /// pixels must hold width times height values in Packed's form; they are scaled if the target
    /// has another size.
    /// </summary>
    public void Draw(int[] pixels, int width, int height, SKRect to, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var layer = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        Marshal.Copy(pixels, 0, layer.GetPixels(), pixels.Length);
        using var image = SKImage.FromBitmap(layer);
        using var paint = new SKPaint { BlendMode = mode };
        Canvas.DrawImage(image, to, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>Changes every pixel by a rule that knows its colour.</summary>
    public void Finish(Func<int, int, Vector3, Vector3> rule)
    {
        // Drawing has to reach the bitmap before its memory is read.
        Canvas.Flush();
        int[] pixels = new int[Width * Height];
        Marshal.Copy(bitmap.GetPixels(), pixels, 0, pixels.Length);
        Parallel.For(0, Height, new ParallelOptions { MaxDegreeOfParallelism = 4 }, y =>
        {
            for (int x = 0; x < Width; x++)
            {
                int p = pixels[y * Width + x];
                // A cover of 1 leaves the whole picture opaque.
                pixels[y * Width + x] = Packed(new Vector4(rule(x, y, new Vector3(p >> 16 & 255, p >> 8 & 255, p & 255) / 255), 1));
            }
        });
        Marshal.Copy(pixels, 0, bitmap.GetPixels(), pixels.Length);
        // Skia has to be told, as the memory was written without it.
        bitmap.NotifyPixelsChanged();
    }

    public void Dispose()
    {
        // The canvas goes first because it draws into the bitmap.
        Canvas.Dispose();
        bitmap.Dispose();
    }
}
