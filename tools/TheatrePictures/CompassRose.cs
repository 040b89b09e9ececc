using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>The rose that a chart shows where there is nothing else to see.</summary>
sealed class CompassRose
{
    const float Largest = 36;

    /// <summary>How many points, how long, and how wide at the waist. Longer ones lie above shorter ones.</summary>
    static readonly (int Count, float Length, float Waist)[] stars = [(16, 0.42f, 0.16f), (8, 0.64f, 0.16f), (4, 0.92f, 0.15f)];

    readonly SKMatrix onBoard;

    CompassRose(Vector2 centre, float radius)
    {
        onBoard = new(radius, 0, centre.X, 0, radius, centre.Y, 0, 0, 1);
        Bounds = onBoard.MapRect(new(-1, -1, 1, 1.06f));
    }

    public SKRect Bounds { get; }

    /// <summary>Draws how strongly it shows, in greys on black.</summary>
    public void Draw(SKCanvas canvas, float pixel)
    {
        canvas.Save();
        canvas.Concat(onBoard);
        using var line = new SKPaint { IsAntialias = true, Color = Grey(0.34f), Style = SKPaintStyle.Stroke, StrokeWidth = MathF.Max(0.09f, 0.7f * pixel) / onBoard.ScaleX };
        using var shade = new SKPaint { IsAntialias = true, Color = Grey(0.3f) };
        using var clear = new SKPaint { IsAntialias = true, Color = SKColors.Black };

        foreach (float ring in new[] { 0.44f, 0.74f, 0.8f })
            canvas.DrawCircle(0, 0, ring, line);
        for (int degree = 0; degree < 360; degree += 5)
            canvas.DrawLine(At(degree / 360f, 0.74f), At(degree / 360f, degree % 15 == 0 ? 0.68f : 0.71f), line);
        // The arrow that tells north from the other three.
        Draw([At(0, 1.05f), At(0.012f, 0.94f), At(0, 0.965f), At(0.988f, 0.94f)], shade);

        foreach (var (count, length, waist) in stars)
            for (int i = 0; i < count; i++)
            {
                float turn = i / (float)count, half = 0.5f / count;
                SKPoint[] point = [new(0, 0), At(turn - half, waist), At(turn, length), At(turn + half, waist)];
                Draw(point, clear);
                Draw([point[0], point[2], point[3]], shade);
                Draw(point, line);
            }
        canvas.Restore();

        void Draw(SKPoint[] corners, SKPaint paint)
        {
            using var path = new SKPath();
            path.AddPoly(corners, close: true);
            canvas.DrawPath(path, paint);
        }
    }

    static SKColor Grey(float strength)
    {
        byte grey = (byte)(255 * strength);
        return new(grey, grey, grey);
    }

    /// <summary>Puts a rose where it is farthest from coasts, names and the board's edge.</summary>
    public static CompassRose Place(Geography geography, IEnumerable<PlacedName> names)
    {
        var toShore = Field.Cover(Frame.Around(geography.Clip, 0.5f), [.. geography.Land, .. geography.Lagoons, .. geography.Banks]).Distance();
        Disc[] letters = [.. names.SelectMany(name => name.Discs)];
        float[] board = geography.Bounds;
        var (room, centre) = (from y in Enumerable.Range((int)board[1], (int)(board[3] - board[1]))
                              from x in Enumerable.Range((int)board[0], (int)(board[2] - board[0]))
                              where x % 8 == 0 && y % 8 == 0
                              select (Room(new(x, y)), new Vector2(x, y))).MaxBy(found => found.Item1);
        return new(centre, MathF.Min(Largest, 0.8f * room));

        float Room(Vector2 at)
        {
            float free = MathF.Min(MathF.Min(at.X - board[0], board[2] - at.X), MathF.Min(at.Y - board[1], board[3] - at.Y));
            free = MathF.Min(free, toShore.Nearest(at));
            foreach (var letter in letters)
                free = MathF.Min(free, Vector2.Distance(at, letter.Centre) - letter.Radius);
            return free;
        }
    }

    /// <param name="turn">Clockwise from north; 1 is once around.</param>
    static SKPoint At(float turn, float radius) => new(radius * MathF.Sin(turn * MathF.Tau), radius * MathF.Cos(turn * MathF.Tau));
}
