using SkiaSharp;

namespace Zorvik.Pictures;

static class Silhouettes
{
    /// <summary>Real ships are too flat for a counter.</summary>
    const float Stretch = 1.2f;

    /// <summary>Small ones are drawn larger than life, so that each fills its frame well.</summary>
    static float Share(float size, float largest, float power) => MathF.Min(1, MathF.Pow(size / largest, power));

    static (SKBitmap, SKCanvas) Blank(int width, int height)
    {
        var bitmap = new SKBitmap(width, height);
        var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        return (bitmap, canvas);
    }

    public static SKBitmap Ship(Block ship, IReadOnlyDictionary<string, Fitting> fittings, int width)
    {
        var (bitmap, canvas) = Blank(width, width / 4);
        float length = width * 0.97f * Share(ship.Length, 272, 0.36f), scale = length / ship.Length;
        canvas.Translate((width + length) / 2, width / 4f * 0.93f);
        canvas.Scale(-scale, -scale * Stretch);
        var pen = new Pen(canvas, scale, 0.28f, 1.3f, 1.9f);
        new ShipPainter(ship, fittings, pen).Paint();
        Wake(pen, ship.Length, pen.AtLeast(0.55f, 0.8f));
        canvas.Dispose();
        return bitmap;
    }

    /// <summary>A carrier from stem to stern, stretched so that every flight deck lies at the same height: at 0.45 of the picture, with the
    /// water at 0.03. What stands on deck in a window then stands on hers.</summary>
    public static SKBitmap FlightDeck(Block ship, IReadOnlyDictionary<string, Fitting> fittings, int width)
    {
        var (bitmap, canvas) = Blank(width, width / 4);
        float length = width * 0.985f, scale = length / ship.Length, height = width / 4f;
        canvas.Translate((width + length) / 2, height * 0.97f);
        canvas.Scale(-scale, -height * 0.42f / ship.Entries("flight").First()[1]);
        var pen = new Pen(canvas, scale, 0.28f, 1.3f, 1.9f);
        new ShipPainter(ship, fittings, pen).Paint();
        Wake(pen, ship.Length, pen.AtLeast(0.55f, 0.8f));
        canvas.Dispose();
        return bitmap;
    }

    /// <summary>A low wave runs from the stem aft, another follows the stern.</summary>
    static void Wake(Pen pen, float length, float high)
    {
        using var wake = new SKPath();
        wake.MoveTo(-length * 0.012f, -high);
        wake.QuadTo(length * 0.004f, high * 0.2f, length * 0.022f, high * 2.4f);
        wake.QuadTo(length * 0.045f, high * 1.1f, length * 0.1f, high * 0.35f);
        wake.QuadTo(length * 0.16f, 0, length * 0.25f, 0);
        wake.LineTo(length * 0.86f, 0);
        wake.QuadTo(length * 0.95f, high * 0.2f, length * 0.985f, high * 1.3f);
        wake.QuadTo(length, high * 0.2f, length * 1.05f, -high);
        wake.Close();
        pen.Fill(wake, Tone.Foam, outlined: false);
    }

    /// <summary>The same ship going down by the stern.</summary>
    public static SKBitmap Sinking(Block ship, IReadOnlyDictionary<string, Fitting> fittings, int width)
    {
        var (bitmap, canvas) = Blank(width, width / 4);
        float share = Share(ship.Length, 272, 0.36f), length = width * 0.97f * share, scale = length / ship.Length, unit = width / 640f;
        float sea = width / 4f * 0.93f, stem = (width + length) / 2, pivot = stem - length * 0.42f;
        Smoke(canvas, pivot, sea, unit, share);

        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, width, sea), SKClipOperation.Intersect, true);
        canvas.Translate(pivot, sea + 5 * unit);
        canvas.RotateDegrees(-9);
        canvas.Translate(stem - pivot, 0);
        canvas.Scale(-scale, -scale * Stretch);
        var painter = new ShipPainter(ship, fittings, new Pen(canvas, scale, 0.28f, 1.3f, 1.9f));
        painter.PaintBottom();
        painter.Paint();
        canvas.Restore();

        // Troubled water where the hull goes under.
        using var water = new SKPath();
        float left = stem - length, wave = (pivot + 30 * unit - left) / 12;
        water.MoveTo(left, sea + 2 * unit);
        for (int i = 0; i < 12; i++) water.QuadTo(left + wave * (i + 0.5f), sea - new[] { 7, 3, 5 }[i % 3] * unit, left + wave * (i + 1), sea - unit);
        water.LineTo(left + wave * 12 + 14 * unit, sea + 2 * unit);
        water.Close();
        using var foam = new SKPaint { Color = Tone.Foam, IsAntialias = true };
        canvas.DrawPath(water, foam);
        canvas.Dispose();
        return bitmap;
    }

    static void Smoke(SKCanvas canvas, float x, float sea, float unit, float share)
    {
        foreach (var (colour, dx, dy, less) in new[] { (Tone.Smoke.WithAlpha(150), 0f, 0f, 0f), (Tone.Light.WithAlpha(70), 5f, -5f, 6f) })
        {
            using var paint = new SKPaint { Color = colour, IsAntialias = true };
            using var cloud = new SKPath();
            for (int i = 0; i < 34; i++)
            {
                float t = i / 33f, r = 6 + 17 * t + 4 * MathF.Sin(i * 1.9f) * t - less * (0.4f + t * 0.6f);
                float drift = dx - 4 - 205 * MathF.Pow(t, 1.25f) * share + 7 * MathF.Sin(i * 2.7f) * t;
                float climb = dy - 34 - 82 * MathF.Pow(t, 0.6f) + 8 * MathF.Cos(i * 2.1f) * t;
                if (r > 0) cloud.AddCircle(x + drift * unit, sea + climb * unit, r * unit);
            }
            canvas.DrawPath(cloud, paint);
        }
    }

    /// <summary>Nose to the right, twice as wide as high.</summary>
    public static SKBitmap Side(Block plane, int width, bool loaded = false, bool afloat = false)
    {
        var (bitmap, canvas) = Blank(width, width / 2);
        float length = width * 0.96f * Share(plane.Length, 28, 0.24f), scale = length / plane.Length;
        canvas.Translate((width + length) / 2, width / 2f * 0.56f);
        canvas.Scale(-scale, -scale);
        var pen = new Pen(canvas, scale, 0.07f, 2, 14);
        if (afloat)
        {
            // It rests on the water up to the middle of its float.
            var hull = plane.Entries("float").First();
            float sea = hull[1] - hull[2] * 0.5f;
            canvas.Save();
            canvas.Translate(hull.From, sea);
            Wake(pen, hull.To - hull.From, 0.16f);
            canvas.Restore();
            canvas.ClipRect(new SKRect(-plane.Length, sea, plane.Length * 2, plane.Length), SKClipOperation.Intersect, true);
        }
        new PlanePainter(plane, pen).PaintSide(loaded);
        canvas.Dispose();
        return bitmap;
    }

    /// <summary>Square, nose down.</summary>
    public static SKBitmap Above(Block plane, int width)
    {
        var (bitmap, canvas) = Blank(width, width);
        float size = MathF.Max(plane.Number("span"), plane.Length) * 1.04f, scale = width * Share(size, 34, 0.22f) / size;
        canvas.Translate(width / 2f, (width + plane.Length * scale) / 2);
        canvas.RotateDegrees(-90);
        canvas.Scale(scale, scale);
        new PlanePainter(plane, new Pen(canvas, scale, 0.07f, 2, 14)).PaintAbove();
        canvas.Dispose();
        return bitmap;
    }

    /// <summary>An aircraft from above on a dark disc, in a ring of its side's colour.</summary>
    public static SKBitmap Strike(Block plane, int width, SKColor? tint, SKColor side)
    {
        using var above = Above(plane, width * 94 / 100);
        var (bitmap, canvas) = Blank(width, width);
        float middle = width / 2f, edge = width * 0.01f, ring = width * 0.06f;
        using var dark = new SKPaint { IsAntialias = true, Color = Tone.Ink };
        using var bright = new SKPaint { IsAntialias = true, Color = side };
        using var disc = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, width), [SKColor.Parse("#24343f"), SKColor.Parse("#141f28")], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, middle, middle - 1, dark);
        canvas.DrawCircle(middle, middle, middle - 1 - edge, bright);
        canvas.DrawCircle(middle, middle, middle - 1 - edge - ring, dark);
        canvas.DrawCircle(middle, middle, middle - 1 - 2 * edge - ring, disc);

        // On the dark disc the aircraft is a third lighter than elsewhere.
        const float Light = 1 / 3f, Rest = 1 - Light;
        float[] matrix = [Rest, 0, 0, 0, Light, 0, Rest, 0, 0, Light, 0, 0, Rest, 0, Light, 0, 0, 0, 1, 0];
        if (tint is { } colour)
        {
            float gain = colour == SKColors.White ? 2.8f : 2.1f;
            float[] Row(byte part) => [.. new[] { 0.3f * gain, 0.59f * gain, 0.11f * gain, 0, 0.1f }.Select(weight => weight * part / 255)];
            matrix = [.. Row(colour.Red), .. Row(colour.Green), .. Row(colour.Blue), 0, 0, 0, 1, 0];
        }
        using var paint = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(matrix) };
        canvas.RotateDegrees(180, middle, middle);
        canvas.DrawBitmap(above, middle - above.Width / 2f, middle - above.Height / 2f, paint);
        canvas.Dispose();
        return bitmap;
    }

    /// <summary>A pale rim, so that a dark ship stands out from a dark counter. Thin wires get none.</summary>
    public static SKBitmap WithRim(SKBitmap picture)
    {
        var (bitmap, canvas) = Blank(picture.Width, picture.Height);
        using var pale = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 1.1f, -0.6f]);
        using var solid = SKImageFilter.CreateColorFilter(pale);
        using var rim = new SKPaint { ImageFilter = SKImageFilter.CreateDilate(1, 1, solid) };
        canvas.DrawBitmap(picture, 0, 0, rim);
        canvas.DrawBitmap(picture, 0, 0);
        canvas.Dispose();
        picture.Dispose();
        return bitmap;
    }

    /// <summary>A carrier with two escorts behind her.</summary>
    public static SKBitmap Squadron(Block carrier, Block escort, IReadOnlyDictionary<string, Fitting> fittings, int width)
    {
        var (bitmap, canvas) = Blank(width, width / 4);
        using var small = Ship(escort, fittings, width * 2 / 5);
        using var large = Ship(carrier, fittings, width * 4 / 5);
        canvas.DrawBitmap(small, width * 0.01f, width * 0.045f);
        canvas.DrawBitmap(small, width * 0.59f, width * 0.055f);
        canvas.DrawBitmap(large, width * 0.1f, width * 0.05f);
        canvas.Dispose();
        return bitmap;
    }
}
