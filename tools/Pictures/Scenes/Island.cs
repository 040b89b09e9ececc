using System.Numerics;

namespace Zorvik.Pictures;

/// <summary>The shape of an island: how high it is at a place, from (−1, −1) to (1, 1), as a part of its peaks.</summary>
/// <param name="kind">cone, ridge, hills, atoll or cliff.</param>
/// <param name="flatness">How much wider it is than high: low islands have more hills.</param>
sealed class Island(string kind, float flatness, int seed)
{
    const float Drowned = -0.05f;

    readonly float size = MathF.Max(1, flatness);

    public float Height(float u, float v)
    {
        float coast = 0.16f * (Noise.Many(u * 3 * size + 5, v * 2, seed + 40) - 0.5f);
        float r = MathF.Sqrt(u * u + v * v), inside = MathF.Max(0, 1 - r + coast);
        if (inside <= 0) return Drowned;

        return kind switch
        {
            "cone" => Cone(u, v, r, inside),
            "atoll" => Atoll(u, v, r),
            "cliff" => Noise.Smooth(0, 0.07f, inside) * (0.62f + 0.5f * Noise.Many(u * 3 * size, v * 2, seed) * MathF.Min(1, inside * 3)),
            "hills" => MathF.Pow(inside, 0.75f)
                * (0.25f + 0.75f * Noise.Many(u * 2.6f * size, v * 2.6f, seed, 5) + 0.4f * Ridged(u * 2.2f * size, v * 2, 4)),
            _ => MathF.Min(1, inside * 2.2f) * (0.06f + 1.35f * Ridged(u * 1.7f * size + 3, v * 1.9f + 1, 6)),
        };
    }

    float Cone(float u, float v, float r, float inside)
    {
        float angle = MathF.Atan2(v, u), gully = Noise.Many(angle * 4 + 20, r * 2.5f, seed + 50, 3) - 0.5f;
        float crater = 0.93f + 0.1f * Noise.At(angle * 2, 0, seed);
        return MathF.Min(MathF.Pow(inside, 1.9f) * 1.15f, crater) + gully * 0.42f * r * inside;
    }

    /// <summary>A broken ring: wide, narrow, and open here and there.</summary>
    float Atoll(float u, float v, float r)
    {
        float turn = Noise.Many(u * 2.2f + 8, v * 2.2f + 3, seed + 60, 3), bend = 1 - r * (0.85f + 0.5f * turn), wide = MathF.Max(0, turn - 0.42f);
        float ring = Noise.Smooth(0.02f, 0.05f, bend) * (1 - Noise.Smooth(0.07f + 0.3f * wide, 0.12f + 0.36f * wide, bend));
        if (ring <= 0 || turn < 0.36f) return Drowned;

        float woods = Noise.Smooth(0.3f, 0.5f, Noise.Many(u * 12, v * 12, seed + 19));
        return ring * (0.2f + 0.9f * Noise.Many(u * 60, v * 40, seed + 9, 3) * woods);
    }

    /// <summary>Sharp crests, each with smaller ones on its flanks.</summary>
    float Ridged(float x, float z, int sizes)
    {
        float sum = 0, weight = 0.5f, before = 1;
        for (int i = 0; i < sizes; i++, weight *= 0.5f, x *= 2.1f, z *= 2.1f)
        {
            float n = 1 - MathF.Abs(2 * Noise.At(x + i * 5.3f, z + i * 9.7f, seed + i) - 1);
            n *= n * before;
            sum += n * weight;
            before = Math.Clamp(n * 1.6f, 0, 1);
        }
        return sum;
    }

    /// <param name="middle">Its middle on the sea.</param>
    /// <param name="half">Half its width, height and depth in metres.</param>
    /// <param name="columns">How finely it is modelled from left to right.</param>
    public Body Build(Vector3 middle, Vector3 half, int columns)
    {
        const int Rows = 90;
        var body = new Body { Length = 1, Nation = "land", Gap = half.Z * 0.06f, Beach = Beach(half.Y) };
        Vector3[][] grid = [.. Enumerable.Range(0, Rows + 1).Select(row => Row(1 - row * 2f / Rows))];
        body.Surface(Material.Ground, grid);
        // A cliff's face is bare, its back is green.
        if (kind == "cliff")
            for (int i = 0; i < body.Faces.Count; i++)
                if (MathF.Abs(body.Faces[i].A.Normal.Y) > 0.8f) body.Faces[i] = body.Faces[i] with { Material = Material.Deck };
        body.Faces.RemoveAll(face => face.A.Place.Y < 0 && face.B.Place.Y < 0 && face.C.Place.Y < 0);
        return body;

        Vector3[] Row(float v) => [.. Enumerable.Range(0, columns + 1).Select(column => column * 2f / columns - 1)
            .Select(u => new Vector3(middle.X + u * half.X, Height(u, v) * half.Y, middle.Z + v * half.Z))];
    }

    float Beach(float high) => kind switch
    {
        "atoll" => MathF.Min(high * 0.3f, 99),
        "cliff" => 0,
        _ => MathF.Min(high * 0.05f, 9),
    };
}
