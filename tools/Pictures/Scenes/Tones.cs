using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>A row of colours from dark to light, or from top to bottom.</summary>
sealed class Tones(params Vector3[] colours)
{
    public static Vector3 Colour(string text)
    {
        uint value = uint.Parse(text.TrimStart('#'), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new Vector3(value >> 16 & 255, value >> 8 & 255, value & 255) / 255;
    }

    public static Tones Read(IEnumerable<string> words) => new([.. words.Where(word => word.StartsWith('#')).Select(Colour)]);

    public int Count => colours.Length;
    public Vector3 this[int number] => colours[Math.Clamp(number, 0, colours.Length - 1)];

    public Vector3 At(float part)
    {
        float place = Math.Clamp(part, 0, 1) * (colours.Length - 1);
        int i = Math.Min((int)place, colours.Length - 2);
        return colours.Length == 1 ? colours[0] : Vector3.Lerp(colours[i], colours[i + 1], place - i);
    }

    /// <summary>The same in flat steps with soft edges, as if printed from as many blocks.</summary>
    public Vector3 Flat(float part, int steps, float soft = 0.2f) => At(Step(part, steps, soft));

    public static float Step(float part, int steps, float soft)
    {
        float place = Math.Clamp(part, 0, 0.9999f) * steps, whole = MathF.Floor(place);
        return Math.Clamp((whole + Noise.Smooth(0.5f - soft, 0.5f + soft, place - whole)) / steps, 0, 1);
    }

    /// <summary>All of them moved towards a colour.</summary>
    public Tones Towards(Vector3 colour, float part) => new([.. colours.Select(c => Vector3.Lerp(c, colour, part))]);

    public static SKColor Sk(Vector3 c, float alpha = 1) =>
        new((byte)(Math.Clamp(c.X, 0, 1) * 255), (byte)(Math.Clamp(c.Y, 0, 1) * 255), (byte)(Math.Clamp(c.Z, 0, 1) * 255),
            (byte)(Math.Clamp(alpha, 0, 1) * 255));
}

/// <summary>The same numbers for the same place and seed, always.</summary>
static class Noise
{
    public static float Smooth(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    static float Hash(int x, int y, int seed)
    {
        uint h = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        h = (h ^ h >> 13) * 1274126177;
        h = (h ^ h >> 16) * 2246822519;
        return (h >> 8) / 16777216f;
    }

    /// <summary>Between 0 and 1, smooth.</summary>
    public static float At(float x, float y, int seed)
    {
        int x0 = (int)MathF.Floor(x), y0 = (int)MathF.Floor(y);
        float u = x - x0, v = y - y0;
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        float top = Hash(x0, y0, seed) * (1 - u) + Hash(x0 + 1, y0, seed) * u,
            bottom = Hash(x0, y0 + 1, seed) * (1 - u) + Hash(x0 + 1, y0 + 1, seed) * u;
        return top * (1 - v) + bottom * v;
    }

    /// <summary>Several sizes on one another, around 0.5.</summary>
    public static float Many(float x, float y, int seed, int sizes = 4)
    {
        float sum = 0, weight = 0.5f, all = 0;
        for (int i = 0; i < sizes; i++, weight *= 0.55f, x *= 2.03f, y *= 2.03f)
        {
            sum += weight * At(x + i * 17.3f, y - i * 9.1f, seed + i);
            all += weight;
        }
        return sum / all;
    }
}

/// <summary>A repeatable row of random numbers.</summary>
sealed class Dice(int seed)
{
    readonly Random random = new(seed);
    public float Between(float from, float to) => from + (to - from) * random.NextSingle();
    public float Around(float spread) => (random.NextSingle() + random.NextSingle() + random.NextSingle() - 1.5f) / 1.5f * spread;
}
