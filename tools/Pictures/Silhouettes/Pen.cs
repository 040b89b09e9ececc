using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Draws in metres, y up, and keeps lines wide enough to be seen at any size.</summary>
sealed class Pen(SKCanvas canvas, float scale, float outline, float edgesFrom, float detailsFrom)
{
    /// <summary>Whether the picture is large enough for outlines, and for small things such as portholes.</summary>
    public bool ShowsEdges => scale > edgesFrom;
    public bool ShowsDetails => scale > detailsFrom;

    public float AtLeast(float metres, float pixels) => MathF.Max(metres, pixels / scale);

    public void Fill(SKPath path, SKColor colour, bool outlined = true, float round = 0)
    {
        using var effect = round > 0 ? SKPathEffect.CreateCorner(round) : null;
        using var paint = new SKPaint { Color = colour, IsAntialias = true, PathEffect = effect };
        canvas.DrawPath(path, paint);
        if (!outlined || !ShowsEdges) return;

        using var line = new SKPaint
        {
            Color = Tone.Ink.WithAlpha(215), IsAntialias = true, IsStroke = true, StrokeWidth = MathF.Min(0.9f / scale, outline),
            PathEffect = effect,
        };
        canvas.DrawPath(path, line);
    }

    public void Poly(SKColor colour, params ReadOnlySpan<(float X, float Y)> points)
    {
        using var path = Closed(points);
        Fill(path, colour);
    }

    /// <summary>The same without an outline.</summary>
    public void Patch(SKColor colour, params ReadOnlySpan<(float X, float Y)> points)
    {
        using var path = Closed(points);
        Fill(path, colour, outlined: false);
    }

    public void Box(SKColor colour, float x0, float y0, float x1, float y1) => Poly(colour, (x0, y0), (x1, y0), (x1, y1), (x0, y1));

    public void Bar(SKColor colour, float x0, float y0, float x1, float y1, float metres, float pixels = 0.8f, float alpha = 1)
    {
        using var paint = new SKPaint
        {
            Color = colour.WithAlpha((byte)(alpha * 255)), IsAntialias = true, IsStroke = true, StrokeWidth = AtLeast(metres, pixels),
        };
        canvas.DrawLine(x0, y0, x1, y1, paint);
    }

    public void Stroke(SKPath path, SKColor colour, float metres, float pixels, float alpha)
    {
        using var paint = new SKPaint
        {
            Color = colour.WithAlpha((byte)(alpha * 255)), IsAntialias = true, IsStroke = true, StrokeWidth = AtLeast(metres, pixels),
        };
        canvas.DrawPath(path, paint);
    }

    public void Disc(SKColor colour, float x, float y, float radius, float pixels = 0)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawCircle(x, y, AtLeast(radius, pixels), paint);
    }

    public void Inside(SKPath path, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        draw();
        canvas.Restore();
    }

    /// <summary>An outline of which one half is given, from front to back, as distances from its axis.</summary>
    public static SKPath Mirrored(float axis, params (float X, float Out)[] half) =>
        Closed([.. half.Select(p => (p.X, axis + p.Out)), .. half.Reverse().Select(p => (p.X, axis - p.Out))]);

    public static SKPath Closed(params ReadOnlySpan<(float X, float Y)> points)
    {
        var path = new SKPath();
        path.MoveTo(points[0].X, points[0].Y);
        foreach (var (x, y) in points[1..]) path.LineTo(x, y);
        path.Close();
        return path;
    }
}
