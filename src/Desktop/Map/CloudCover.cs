using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The clouds over the map. They gather from the weather of all hexes, so that fronts run on across them.</summary>
public sealed class CloudCover : Component, IDraw
{
    const float FadeSeconds = 1.5f;

    CloudPicture? shown, next;
    float fade;

    /// <summary>Whether the clouds of the present weather can be seen.</summary>
    public bool IsReady => next == null;

    /// <summary>Paints the clouds anew, beside the game; those of before stay until then.</summary>
    public void Gather(IEnumerable<HexCellView> hexes)
    {
        next?.Picture.Dispose();
        next = new([.. hexes.Select(hex => (hex.Centre, hex.Weather))]);
        fade = 0;
    }

    protected override void OnFrame()
    {
        if (next is not { Picture.IsReady: true }) return;

        fade += shown == null ? 1 : Scene.Delta / FadeSeconds;
        if (fade < 1) return;

        shown?.Picture.Dispose();
        (shown, next) = (next, null);
    }

    protected override void OnDestroy()
    {
        shown?.Picture.Dispose();
        next?.Picture.Dispose();
    }

    public void Draw(Painter painter)
    {
        if (shown != null) painter.Draw(shown.Picture, shown.Area, new(1, 1, 1, next == null ? 1 : 1 - fade));
        if (next != null && fade > 0) painter.Draw(next.Picture, next.Area, new(1, 1, 1, fade));
    }
}

/// <summary>One weather, painted as it is seen from high above: heaps of cloud, lit from the north-west, with their shadows.</summary>
sealed class CloudPicture
{
    const float PixelsPerUnit = 2;

    /// <summary>How far clouds reach beyond the centre of their hex, shadows included; in units.</summary>
    const float Reach = 20;

    /// <summary>Units between the points in which the weather is known; it changes slowly from one to the next.</summary>
    const float Step = 4;

    static readonly float[] billows = Billows.Make();

    readonly (Vector2 Centre, WeatherType Weather)[] hexes;
    readonly int width, height;

    public CloudPicture((Vector2 Centre, WeatherType Weather)[] hexes)
    {
        this.hexes = hexes;
        var cloudy = hexes.Where(hex => hex.Weather != WeatherType.Clear).Select(hex => hex.Centre).ToList();
        if (cloudy.Count > 0)
        {
            var corner = cloudy.Aggregate(Vector2.Min) - new Vector2(Reach);
            Area = new(corner, cloudy.Aggregate(Vector2.Max) + new Vector2(Reach) - corner);
        }

        (width, height) = (Math.Max(1, (int)(Area.Width * PixelsPerUnit)), Math.Max(1, (int)(Area.Height * PixelsPerUnit)));
        Picture = Picture.FromPixels(width, height, Paint, waits: false);
    }

    public Rect Area { get; }
    public Picture Picture { get; }

    byte[] Paint()
    {
        var sky = new Sky(Area, Step, hexes);
        var heaps = new float[width * height];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                float cover = sky.At(x / PixelsPerUnit, (height - 1 - y) / PixelsPerUnit).X;
                heaps[y * width + x] = cover < 0.05f ? 0 : Heap(cover, x, y);
            }
        });

        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                float heap = heaps[y * width + x], shadow = Behind(x, y, 8) * 0.3f;
                if (heap <= 0 && shadow <= 0) continue;

                var weather = sky.At(x / PixelsPerUnit, (height - 1 - y) / PixelsPerUnit);
                float light = Math.Clamp(0.72f + (heap - Behind(x, y, 2)) * 1.6f, 0, 1);
                light *= 1 - 0.25f * weather.Y - 0.3f * weather.Z;
                float alpha = MathF.Min(1, heap) * (0.5f + 0.12f * weather.Y + 0.1f * weather.Z);
                Put(pixels.AsSpan((y * width + x) * 4), new Vector3(0.9f, 0.95f, 1) * light, alpha, shadow);
            }
        });
        return pixels;

        // What stands so many pixels nearer to the light.
        float Behind(int x, int y, int pixels) => x >= pixels && y >= pixels ? heaps[(y - pixels) * width + x - pixels] : 0;
    }

    static float Heap(float cover, int x, int y)
    {
        float billow = billows[(y & Billows.Mask) * Billows.Side + (x & Billows.Mask)];
        float density = Math.Clamp((cover + (billow - 0.5f) * 1.1f - 0.35f) / 0.5f, 0, 1);
        return density * density * (3 - 2 * density) * (0.7f + 0.5f * billow);
    }

    /// <summary>A cloud over a shadow, as one colour.</summary>
    static void Put(Span<byte> pixel, Vector3 cloud, float alpha, float shadow)
    {
        float together = alpha + shadow * (1 - alpha);
        var colour = (cloud * alpha + new Vector3(0.02f, 0.06f, 0.12f) * shadow * (1 - alpha)) / together;
        pixel[0] = (byte)(colour.X * 255);
        pixel[1] = (byte)(colour.Y * 255);
        pixel[2] = (byte)(colour.Z * 255);
        pixel[3] = (byte)(together * 255);
    }
}

/// <summary>How much cloud, rain and storm there is anywhere between the hexes.</summary>
sealed class Sky
{
    /// <summary>How far a hex's weather reaches: to the centres of its neighbours.</summary>
    const float Reach = 17.3f;

    readonly float step;
    readonly int columns, rows;
    readonly Vector3[] weather;

    public Sky(Rect area, float step, (Vector2 Centre, WeatherType Weather)[] hexes)
    {
        this.step = step;
        (columns, rows) = ((int)(area.Width / step) + 2, (int)(area.Height / step) + 2);
        weather = new Vector3[columns * rows];
        var weights = new float[columns * rows];
        foreach (var (centre, type) in hexes)
        {
            var amount = new Vector3(type >= WeatherType.Cloud ? 1 : 0, type >= WeatherType.Rain ? 1 : 0, type >= WeatherType.Storm ? 1 : 0);
            Vector2 low = (centre - area.Corner - new Vector2(Reach)) / step, high = (centre - area.Corner + new Vector2(Reach)) / step;
            for (int row = Math.Max(0, (int)low.Y); row <= Math.Min(rows - 1, (int)high.Y); row++)
                for (int column = Math.Max(0, (int)low.X); column <= Math.Min(columns - 1, (int)high.X); column++)
                {
                    float distance = Vector2.DistanceSquared(new Vector2(column, row) * step + area.Corner, centre) / (Reach * Reach);
                    if (distance >= 1) continue;

                    float weight = (1 - distance) * (1 - distance);
                    weather[row * columns + column] += amount * weight;
                    weights[row * columns + column] += weight;
                }
        }

        for (int i = 0; i < weather.Length; i++)
            if (weights[i] > 0) weather[i] /= weights[i];
    }

    /// <summary>Cloud, rain and storm from 0 to 1, at a place counted from the south-western corner.</summary>
    public Vector3 At(float x, float y)
    {
        (x, y) = (x / step, y / step);
        int column = (int)x, row = (int)y, first = row * columns + column;
        return Vector3.Lerp(
            Vector3.Lerp(weather[first], weather[first + 1], x - column),
            Vector3.Lerp(weather[first + columns], weather[first + columns + 1], x - column), y - row);
    }
}

/// <summary>An endless pattern of billows, as a square whose edges fit together.</summary>
static class Billows
{
    public const int Side = 512, Mask = Side - 1;

    /// <summary>From 0 to 1, with most of it about the middle.</summary>
    public static float[] Make()
    {
        var pattern = new float[Side * Side];
        float amount = 0.5f;
        for (int cells = 8; cells <= 128; cells *= 2, amount /= 2) Add(pattern, cells, amount);
        return pattern;
    }

    /// <summary>Adds one size of billows: a random height for each cell's corner, and smooth slopes between them.</summary>
    static void Add(float[] pattern, int cells, float amount)
    {
        var random = new Random(cells);
        float[] corners = [.. Enumerable.Range(0, cells * cells).Select(_ => random.NextSingle())];
        for (int y = 0; y < Side; y++)
            for (int x = 0; x < Side; x++)
            {
                float u = x * cells / (float)Side, v = y * cells / (float)Side;
                int column = (int)u, row = (int)v;
                float low = float.Lerp(Corner(column, row), Corner(column + 1, row), Smooth(u - column));
                float high = float.Lerp(Corner(column, row + 1), Corner(column + 1, row + 1), Smooth(u - column));
                pattern[y * Side + x] += amount * float.Lerp(low, high, Smooth(v - row));
            }

        float Corner(int column, int row) => corners[row % cells * cells + column % cells];
        static float Smooth(float t) => t * t * (3 - 2 * t);
    }
}
