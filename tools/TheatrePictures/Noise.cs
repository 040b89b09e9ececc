using System.Numerics;

namespace Zorvik.TheatrePictures;

/// <summary>Repeatable chance for everything the data doesn't tell: the same point always gives the same number.</summary>
static class Noise
{
    /// <summary>0 to 1, without any likeness between neighbours.</summary>
    public static float Hash(int x, int y, int seed = 0)
    {
        uint h = (uint)x * 0x8DA6B343u ^ (uint)y * 0xD8163841u ^ (uint)seed * 0xCB1AB31Fu;
        h = (h ^ h >> 16) * 0x7FEB352Du;
        h = (h ^ h >> 15) * 0x846CA68Bu;
        return ((h ^ h >> 16) >> 8) / 16777216f;
    }

    /// <summary>Smooth hills and hollows about one unit wide, -1 to 1.</summary>
    /// <param name="period">After so many units in each direction it repeats; 0 for never.</param>
    public static float Smooth(Vector2 at, int seed = 0, int period = 0)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float u = at.X - x, v = at.Y - y;
        int west = Repeat(x), east = Repeat(x + 1), low = Repeat(y), high = Repeat(y + 1);
        float south = Mix(Lean(west, low, u, v, seed), Lean(east, low, u - 1, v, seed), Fade(u));
        float north = Mix(Lean(west, high, u, v - 1, seed), Lean(east, high, u - 1, v - 1, seed), Fade(u));
        return 1.5f * Mix(south, north, Fade(v));

        int Repeat(int place) => period == 0 ? place : (place % period + period) % period;
    }

    /// <summary>Smooth noise with ever finer detail on top, about -1 to 1.</summary>
    public static float Layered(Vector2 at, int octaves, int seed = 0)
    {
        float sum = 0, strength = 0.5f;
        for (int i = 0; i < octaves; i++, strength /= 2, at *= 2.03f)
            sum += strength * Smooth(at, seed + i);
        return sum;
    }

    /// <summary>Sharp crests between rounded hollows, 0 to 1.</summary>
    public static float Ridged(Vector2 at, int octaves, int seed = 0)
    {
        float sum = 0, strength = 0.5f, carry = 1;
        for (int i = 0; i < octaves; i++, strength /= 2, at *= 2.07f)
        {
            float crest = 1 - MathF.Abs(Smooth(at, seed + i));
            carry *= crest * crest;
            sum += strength * carry;
        }
        return sum;
    }

    static float Lean(int x, int y, float u, float v, int seed)
    {
        float angle = Hash(x, y, seed) * MathF.Tau;
        return MathF.Cos(angle) * u + MathF.Sin(angle) * v;
    }

    static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Mix(float a, float b, float t) => a + (b - a) * t;
}
