namespace Zorvik.Pictures;

/// <summary>A smooth line through points that never swings beyond them.</summary>
sealed class Curve
{
    readonly (float X, float Y)[] points;
    readonly float[] slopes;

    public Curve(IEnumerable<(float X, float Y)> through)
    {
        points = [.. through];
        slopes = new float[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            float before = Rise(Math.Max(i, 1)), after = Rise(Math.Min(i + 1, points.Length - 1));
            slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }

        float Rise(int i) => (points[i].Y - points[i - 1].Y) / MathF.Max(1e-4f, points[i].X - points[i - 1].X);
    }

    public float First => points[0].X;
    public float Last => points[^1].X;

    public float At(float x)
    {
        if (x <= First) return points[0].Y;
        if (x >= Last) return points[^1].Y;

        int i = Array.FindLastIndex(points, p => p.X <= x);
        var (a, b) = (points[i], points[i + 1]);
        float h = b.X - a.X, t = (x - a.X) / h, u = 1 - t;
        return (1 + 2 * t) * u * u * a.Y + t * u * u * h * slopes[i] + t * t * (3 - 2 * t) * b.Y - t * t * u * h * slopes[i + 1];
    }

    public IEnumerable<(float X, float Y)> Steps(int count) =>
        Enumerable.Range(0, count + 1).Select(i => First + (Last - First) * i / count).Select(x => (x, At(x)));
}
