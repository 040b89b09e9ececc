using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>Land, shores, reefs and lagoons: everything on the chart that isn't open water, on transparent ground.</summary>
sealed class MapPainter
{
    /// <summary>Pixels a unit of the finest level, and of the finest one where no shore is near or the board has ended.</summary>
    const float Finest = 16, FinestInland = 4, FinestBeyondBoard = 8;

    /// <summary>Lines that follow the shore, as engravers drew water: distance in units, strength.</summary>
    static readonly (float Distance, float Strength)[] waterLines = [(2.6f, 0.10f), (1.7f, 0.17f), (0.95f, 0.26f)];

    static readonly SKColor foam = new(206, 226, 218);
    static readonly SKColor coral = new(226, 220, 186);
    static readonly SKColor shore = new(74, 62, 44), beach = new(234, 228, 192), isletShore = new(108, 100, 74);

    readonly Geography geography;
    readonly Terrain terrain;
    readonly Area[] shapes;
    readonly Coral[] corals;
    readonly CompassRose rose;

    /// <param name="Flats">Shallow water over the reef.</param>
    /// <param name="Heads">What reaches up through it.</param>
    sealed record Coral(SKPath Flats, SKPath Heads)
    {
        public SKRect Bounds { get; } = Flats.Bounds;
    }

    public MapPainter(Geography geography, Terrain terrain, CompassRose rose)
    {
        this.rose = rose;
        this.geography = geography;
        this.terrain = terrain;
        shapes = [.. geography.Land, .. geography.Lagoons, .. geography.Banks];
        SKPath[] lines = [.. geography.Reefs.Select(reef => Paths.Open(reef.Line)), .. geography.Lagoons.Select(lagoon => lagoon.Path)];
        corals = [.. lines.Select((line, i) => new Coral(Patches(line, size: 0.8f, scatter: 1.1f, 100 * i + 60), Patches(line, size: 0.24f, scatter: 1, 100 * i + 11)))];

        // Skia works these out on first use, which is not safe on several threads.
        foreach (var shape in shapes) _ = shape.Bounds;
    }

    public Tile? Paint(Frame frame)
    {
        if (!HasMoreToShow(frame)) return null;

        var near = SKRect.Inflate(frame.Bounds, 4, 4);
        var land = geography.Land.Where(area => area.Bounds.IntersectsWith(near)).ToArray();
        var colour = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var coverage = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Gray8, SKAlphaType.Opaque));

        // The same shapes twice: once in their colours, the shorelines a pixel wider, once as coverage. So no edge mixes
        // in a neighbour's colour.
        using var ground = Ground(frame, land);
        Draw(colour, frame, new(near, land, ground, Coverage: false));
        Draw(coverage, frame, new(near, land, null, Coverage: true));
        return new(colour, coverage);
    }

    bool HasMoreToShow(Frame frame)
    {
        var bounds = SKRect.Inflate(frame.Bounds, 3, 3);
        bool shoreNear = shapes.Any(shape => shape.EdgeTouches(bounds))
            || geography.Reefs.Any(reef => Paths.Touches(reef.Line, bounds, closed: false)) || rose.Bounds.IntersectsWith(frame.Bounds);
        if (!shoreNear)
            return frame.PixelsPerUnit <= FinestInland && geography.Land.Any(area => area.Path.Contains(bounds.MidX, bounds.MidY));

        var board = new SKRect(geography.Bounds[0], geography.Bounds[1], geography.Bounds[2], geography.Bounds[3]);
        return frame.PixelsPerUnit <= (board.IntersectsWith(bounds) ? Finest : FinestBeyondBoard);
    }

    readonly record struct Layer(SKRect Near, Area[] Land, SKShader? Ground, bool Coverage);

    void Draw(SKBitmap bitmap, Frame frame, Layer layer)
    {
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(layer.Coverage ? SKColors.Black : foam);
        canvas.SetMatrix(frame.Matrix);
        float pixel = 1 / frame.PixelsPerUnit;

        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        if (layer.Coverage) DrawWaterLines(canvas, paint, layer.Land, pixel);
        if (layer.Coverage) rose.Draw(canvas, pixel);

        foreach (var lagoon in geography.Lagoons.Where(area => area.Bounds.IntersectsWith(layer.Near)))
            Fill(lagoon.Path, foam, 0.30f);
        paint.PathEffect = SKPathEffect.CreateDash([0.01f, 0.8f], 0);
        foreach (var bank in geography.Banks.Where(area => area.Bounds.IntersectsWith(layer.Near)))
            Stroke(bank.Path, foam, 0.6f, 0.22f);
        paint.PathEffect = null;

        foreach (var reef in corals.Where(reef => reef.Bounds.IntersectsWith(layer.Near)))
        {
            Fill(reef.Flats, foam, 0.34f);
            Fill(reef.Heads, coral, 0.85f);
        }

        if (!layer.Coverage)
            foreach (var area in layer.Land)
                Stroke(area.Path, ShoreOf(area).Colour, 1, ShoreOf(area).Width + 2.5f * pixel);
        foreach (var area in layer.Land)
        {
            paint.Shader = layer.Ground;
            Fill(area.Path, SKColors.White, 1);
            paint.Shader = null;
            if (!layer.Coverage && area.IsIslet) Wash(area.Path, beach, 0.7f * area.Sandiness);
            if (!layer.Coverage && area.Apart) Wash(area.Path, foam, 0.35f);
        }
        foreach (var area in layer.Land)
        {
            var (colour, strength, width) = ShoreOf(area);
            Stroke(area.Path, colour, strength, width);
        }

        void Fill(SKPath path, SKColor colour, float strength)
        {
            paint.Style = SKPaintStyle.Fill;
            paint.Color = Ink(colour, strength);
            canvas.DrawPath(path, paint);
        }

        void Wash(SKPath path, SKColor colour, float strength)
        {
            paint.Color = colour.WithAlpha((byte)(255 * strength));
            canvas.DrawPath(path, paint);
        }

        void Stroke(SKPath path, SKColor colour, float strength, float width)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = MathF.Max(width, 0.5f * pixel);
            paint.Color = Ink(colour, strength);
            canvas.DrawPath(path, paint);
        }

        SKColor Ink(SKColor colour, float strength) => (layer.Coverage ? SKColors.White : colour).WithAlpha((byte)(255 * strength));
    }

    static (SKColor Colour, float Strength, float Width) ShoreOf(Area area) => area.IsIslet ? (isletShore, 0.65f, 0.07f) : (shore, 0.8f, 0.10f);

    /// <summary>From outside inward: each line is the rim of a band that the next, narrower band wipes out.</summary>
    static void DrawWaterLines(SKCanvas canvas, SKPaint paint, Area[] land, float pixel)
    {
        paint.Style = SKPaintStyle.Stroke;
        float line = MathF.Max(0.11f, pixel);
        foreach (var (distance, strength) in waterLines)
        {
            Band(distance + line / 2, strength);
            Band(distance - line / 2, 0);
        }

        void Band(float distance, float strength)
        {
            byte grey = (byte)(255 * strength);
            paint.Color = new(grey, grey, grey);
            paint.StrokeWidth = 2 * distance;
            foreach (var area in land)
                canvas.DrawPath(area.Path, paint);
        }
    }

    SKShader? Ground(Frame frame, Area[] land)
    {
        if (land.Length == 0) return null;

        using var bitmap = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        nint pixels = bitmap.GetPixels();
        for (int row = 0; row < frame.Height; row++)
            for (int column = 0; column < frame.Width; column++)
                Pixels.Write(pixels + row * bitmap.RowBytes + column * 4, terrain.Colour(frame.ToBoard(column, row)), 0.5f);

        frame.Matrix.TryInvert(out var toBoard);
        return SKShader.CreateBitmap(bitmap, SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, toBoard);
    }

    /// <summary>Patches of coral strung along a line, as reefs look from the air.</summary>
    static SKPath Patches(SKPath line, float size, float scatter, int seed)
    {
        var path = new SKPath { FillType = SKPathFillType.Winding };
        using var measure = new SKPathMeasure(line);
        float at = 0;
        for (int patch = 0; at < measure.Length; patch++)
        {
            float radius = size * (0.7f + 1.1f * Noise.Hash(patch, seed, 11));
            if (measure.GetPosition(at, out var point))
                AddPatch(path, new(point.X + scatter * (Noise.Hash(patch, seed, 12) - 0.5f), point.Y + scatter * (Noise.Hash(patch, seed, 13) - 0.5f)), radius, patch * 31 + seed);
            at += radius * (0.9f + 0.8f * Noise.Hash(patch, seed, 14));
        }
        return path;
    }

    static void AddPatch(SKPath path, Vector2 centre, float size, int seed)
    {
        const int corners = 8;
        for (int i = 0; i <= corners; i++)
        {
            var (corner, half) = (Corner(i), (Corner(i) + Corner(i + 1)) / 2);
            if (i == 0) path.MoveTo(half.X, half.Y);
            else path.QuadTo(corner.X, corner.Y, half.X, half.Y);
        }
        path.Close();

        Vector2 Corner(int i)
        {
            float angle = i * MathF.Tau / corners, radius = size * (0.6f + 0.8f * Noise.Hash(i % corners, seed, 15));
            return centre + radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        }
    }
}
