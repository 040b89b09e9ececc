using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>
/// Clouds, smoke, flak, fire, spray and tree tops are all heaps of balls, lit from one side and painted in few tones with a rough edge.
/// </summary>
sealed class Heap
{
    readonly List<(float X, float Y, float Radius, float Depth, float Cover)> balls = [];

    public void Add(float x, float y, float radius, float depth = 0, float cover = 1) => balls.Add((x, y, radius, depth, cover));

    /// <summary>A heaped cloud on a flat foot: a few great heads, each covered with smaller ones, and those with smaller ones again.</summary>
    public static Heap Cumulus(float x, float foot, float width, float height, int seed)
    {
        var (heap, dice) = (new Heap(), new Dice(seed));
        int heads = (int)Math.Clamp(width / height * 5, 5, 22);
        for (int i = 0; i < heads; i++)
        {
            float u = ((i + dice.Between(0.2f, 0.8f)) / heads * 2 - 1) * 0.9f;
            float rise = height * MathF.Pow(1 - u * u, 0.8f) * (0.3f + 0.85f * Noise.At(u * 2.2f + 9, 0, seed)),
                radius = MathF.Max(width / heads * 0.8f, rise * dice.Between(0.34f, 0.5f));
            float cx = x + u * (width / 2 - radius), depth = dice.Around(radius * 0.5f);
            for (float up = radius * 0.5f; up < MathF.Max(rise - radius * 0.6f, radius); up += radius * 0.8f) Head(cx
                + dice.Around(radius * 0.35f), foot - up, radius * (1 - 0.3f * up / height), depth + up * 0.1f, 2);
        }
        return heap;

        void Head(float cx, float cy, float radius, float depth, int smaller)
        {
            heap.Add(cx, cy, radius, depth);
            if (smaller == 0 || radius < 5) return;
            for (int i = 0; i < (smaller == 2 ? 11 : 6); i++)
            {
                var (s, c) = MathF.SinCos(dice.Between(-0.3f, MathF.PI + 0.3f));
                float far = radius * dice.Between(0.55f, 0.95f), small = radius * dice.Between(0.26f, 0.46f);
                Head(cx + c * far, cy - s * far, small, depth + MathF.Sqrt(MathF.Max(0, radius * radius - far * far)) - small * 0.35f,
                    smaller - 1);
            }
        }
    }

    /// <summary>Smoke that rises and drifts.</summary>
    public static Heap Smoke(float x, float y, float height, float drift, float from, float to, int seed, float thins = 0.75f)
    {
        var (heap, dice) = (new Heap(), new Dice(seed));
        float length = MathF.Sqrt(height * height + drift * drift), at = 0;
        while (at < 1)
        {
            float radius = from + (to - from) * MathF.Pow(at, 0.8f);
            for (int i = 0; i < 3; i++)
                heap.Add(x + drift * MathF.Pow(at, 1.35f) + dice.Around(radius * 0.75f),
                    y - height * MathF.Pow(at, 0.82f) + dice.Around(radius * 0.6f),
                    radius * dice.Between(0.5f, 1), dice.Around(radius), 1 - thins * MathF.Pow(at, 1.6f));
            at += radius * 0.42f / length;
        }
        return heap;
    }

    /// <summary>A ball of smoke with a ragged edge.</summary>
    public static Heap Burst(float x, float y, float size, int seed, int count = 34)
    {
        var (heap, dice) = (new Heap(), new Dice(seed));
        for (int i = 0; i < count; i++)
        {
            var (s, c) = MathF.SinCos(dice.Between(0, MathF.Tau));
            float far = MathF.Sqrt(dice.Between(0, 1)) * size * 0.75f;
            heap.Add(x + c * far, y + s * far * 0.8f, size * (0.42f - 0.3f * far / size) * dice.Between(0.6f, 1.1f),
                dice.Around(size * 0.2f), 1 - 0.4f * far / size);
        }
        return heap;
    }

    /// <summary>The column that a shell or bomb throws up: narrow and dense below, feathered above.</summary>
    public static Heap Splash(float x, float y, float height, int seed)
    {
        var (heap, dice) = (new Heap(), new Dice(seed));
        for (int jet = 0; jet < 6; jet++)
        {
            float lean = dice.Around(0.11f), tall = height * dice.Between(0.55f, 1);
            for (float up = 0; up < 1; up += 0.03f)
                heap.Add(x + (lean * up * 1.3f + dice.Around(0.012f + 0.02f * up)) * height, y - tall * up,
                    height * (0.05f * (1 - up * 0.72f)) * dice.Between(0.7f, 1.15f), dice.Around(2), 1 - 0.55f * up * up);
        }
        for (int i = 0; i < 16; i++) heap.Add(x + dice.Around(height * 0.17f), y - dice.Between(0, height * 0.03f),
            height * dice.Between(0.02f, 0.045f), 0, 0.85f);
        return heap;
    }

    /// <param name="light">Where light comes from on the picture: to the right, up, towards the viewer.</param>
    /// <param name="rough">How far the edge wanders, as a part of the heap's height.</param>
    /// <param name="foot">Below it the heap thins out.</param>
    /// <param name="glows">Light comes from the middle, as in a fire.</param>
    public void Paint(Plate plate, Tones tones, Vector3 light, float cover = 1, float rough = 0.05f, float? foot = null,
        bool glows = false, int steps = 5, float soft = 1.3f, float melting = 0.3f)
    {
        if (balls.Count == 0) return;
        float left = balls.Min(b => b.X - b.Radius), right = balls.Max(b => b.X + b.Radius), top = balls.Min(b => b.Y - b.Radius),
            bottom = balls.Max(b => b.Y + b.Radius);
        float high = bottom - top, wide = right - left, wander = rough * MathF.Min(high, wide * 1.5f),
            grain = 3.2f / MathF.Max(8, MathF.Min(high, wide));
        var part = new SKRectI((int)(left - wander) - 2, (int)(top - wander) - 2, (int)(right + wander) + 2, (int)(bottom + wander) + 2);
        part.Intersect(new SKRectI(0, 0, plate.Width, plate.Height));
        if (part.Width <= 0 || part.Height <= 0) return;

        light = Vector3.Normalize(light);
        int seed = (int)(left * 3 + top * 7);
        float cx = (left + right) / 2, cy = (top + bottom) / 2;
        // Only the balls that touch a row of tiles are looked at in it.
        const int Tile = 24;
        var tiles = new List<int>[(part.Width / Tile + 1) * (part.Height / Tile + 1)];
        int across = part.Width / Tile + 1;
        for (int i = 0; i < balls.Count; i++)
        {
            var b = balls[i];
            float reach = b.Radius + wander + 2;
            for (int ty = Math.Max(0, (int)((b.Y - reach - part.Top) / Tile)); ty <= Math.Min(part.Height / Tile,
                (int)((b.Y + reach - part.Top) / Tile)); ty++)
                for (int tx = Math.Max(0, (int)((b.X - reach - part.Left) / Tile)); tx <= Math.Min(across - 1,
                    (int)((b.X + reach - part.Left) / Tile)); tx++)
                    (tiles[ty * across + tx] ??= []).Add(i);
        }
        plate.Paint(part, (px, py) =>
        {
            if (tiles[(py - part.Top) / Tile * across + (px - part.Left) / Tile] is not { } near) return default;
            float x = px + (Noise.Many(px * grain, py * grain, seed) - 0.5f) * 4 * wander,
                y = py + (Noise.Many(px * grain, py * grain, seed + 50) - 0.5f) * 4 * wander;
            float highest = float.MinValue, covered = 0, weight = 0;
            var normal = Vector3.Zero;
            foreach (int i in near)
            {
                var b = balls[i];
                float dx = x - b.X, dy = y - b.Y, far = dx * dx + dy * dy;
                if (far >= b.Radius * b.Radius) continue;
                float up = MathF.Sqrt(b.Radius * b.Radius - far), inside = b.Radius - MathF.Sqrt(far), height = b.Depth + up;
                // Thin smoke has no edge.
                covered = MathF.Max(covered, MathF.Min(1, inside / (soft + (1 - b.Cover) * b.Radius)) * b.Cover);
                // Balls melt into one another where they meet.
                float melt = melting * b.Radius;
                if (height > highest)
                {
                    float fade = MathF.Exp((highest - height) / melt);
                    (normal, weight, highest) = (normal * fade, weight * fade, height);
                }
                float share = MathF.Exp((height - highest) / melt);
                normal += new Vector3(dx, -dy, up) / b.Radius * share;
                weight += share;
            }
            if (weight > 0) normal /= weight;
            if (covered == 0) return default;
            float local = Vector3.Dot(normal, light) * 0.5f + 0.5f, tone;
            if (glows) tone = 1.15f - 1.25f * MathF.Sqrt(MathF.Pow((x - cx) / wide * 2, 2) + MathF.Pow((y - cy) / high * 2, 2)) + 0.25f
                * (local - 0.5f);
            else tone = 0.5f * local + 0.5f * (0.5f + ((x - cx) / wide * light.X - (y - cy) / high * light.Y) * 0.95f + 0.1f * light.Z);
            tone += (Noise.Many(px * grain * 1.7f, py * grain * 2.2f, seed + 90, 3) - 0.5f) * 0.22f;
            if (foot is { } ground) covered *= 1 - Noise.Smooth(ground - high * 0.05f, ground + high * 0.02f,
                py + (Noise.Many(px * 0.02f, py * 0.1f, seed + 7, 3) - 0.5f) * high * 0.12f);
            return new Vector4(tones.Flat(tone, steps, 0.22f), covered * cover);
        });
    }
}
