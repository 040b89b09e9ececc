/*
 * Paints the sky as the ground of the picture, and over it clouds, streaks, mist and rain. Sky may
 * clear the whole canvas, so it has to run before anything else is painted. Cloud builds a Heap
 * and lets it paint itself; the others give plate.Paint a function that returns colour and cover
 * for a pixel, where default leaves the pixel as it was. Positions in an order pass through X and
 * Y to become pixels.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Sky, clouds and rain.</summary>
sealed partial class Scene
{
    void Sky()
    {
        // With the horizon at or above the upper edge only water is in view. Leaving here also
        // keeps the division by camera.Horizon below from meeting zero.
        if (camera.Horizon <= 0)
        {
            plate.Canvas.Clear(Tones.Sk(sea[0]));
            return;
        }

        var order = text.Has("sun") ? One("sun") : null;
        float size = X(order?.Get("size", 3) ?? 0), halo = X(order?.Get("glow", 22) ?? 1);
        var disc = order?.Colours()?[0] ?? Vector3.One;
        // Four rows more than the horizon needs, so that the partly covered first row of the sea
        // has sky behind it.
        plate.Paint(new SKRectI(0, 0, width, Math.Min(height, (int)camera.Horizon + 4)), (x, y) =>
        {
            float part = y / camera.Horizon + (Noise.Many(x / 420f, y / 26f, seed, 4) - 0.5f) * 0.11f;
            var colour = sky.Flat(part, 15, 0.34f);
            if (sun is not { } at) return new(colour, 1);

            float far = Vector2.Distance(at, new(x, y));
            float glow = MathF.Exp(-far / halo) * 0.8f * (0.93f + 0.14f * Noise.Many(x / 300f, y / 20f, seed + 3));
            colour = Vector3.Lerp(colour, disc, Tones.Step(glow, 11, 0.3f));
            // Size is the disc's radius, with a rim one pixel soft: for 40, a distance of 39.5
            // gives full cover, 40 half and 40.5 none.
            return new(Vector3.Lerp(colour, disc, Math.Clamp(size - far + 0.5f, 0, 1)), 1);
        });
    }

    // cloud X FOOT WIDTH HEIGHT
    void Cloud(Order order)
    {
        // Without a seed the shape hangs on place and width, so moving a cloud can change it; X 20
        // and width 30 give 170.
        int number = (int)order.Get("seed", order[0] * 7 + order[2]);
        var heap = Heap.Cumulus(X(order[0]), Y(order[1]), X(order[2]), Y(order[3]), seed + number);
        float haze = order.Get("haze", 0) / 100;
        heap.Paint(plate, (order.Colours() ?? cloud).Towards(light.Haze, haze), Fall, order.Get("cover", 100) / 100, 0.045f, Y(order[1]),
            steps: 6, soft: 2.2f);
    }

    // streak TOP BOTTOM: long flat clouds
    void Streak(Order order)
    {
        float top = Y(order[0]), bottom = Y(order[1]), cover = order.Get("cover", 50) / 100;
        var tones = order.Colours() ?? cloud;
        int number = seed + (int)order.Get("seed", 5);
        plate.Paint(new SKRectI(0, (int)top, width, (int)bottom), (x, y) =>
        {
            // Streaks shrink towards the horizon: the noise is stretched over 645 by 51 pixels at
            // the top and 215 by 17 at the bottom. The bottom must lie below the top, or part has
            // no meaning.
            float part = (y - top) / (bottom - top), small = 1.5f - part;
            float n = Noise.Many(x / (430f * small), y / (34f * small) + Noise.At(x / 300f, 0, number) * 0.8f, number, 5);
            float edge = MathF.Sin(part * MathF.PI);
            // At cover 50 the noise must pass 0.5 halfway down, but 0.75 at the upper and lower
            // edge, so the band thins out there.
            float there = n - 1 + cover * (0.5f + 0.5f * edge);
            if (there <= 0) return default;
            return new(tones.Flat(0.25f + there * 3.4f + (Noise.Many(x / 200f, y / 9f, number + 9, 3) - 0.5f) * 0.5f, 5),
                Noise.Smooth(0, 0.028f, there) * Noise.Smooth(0, 0.25f, edge));
        });
    }

    // mist TOP BOTTOM COVER
    void Mist(Order order)
    {
        float top = Y(order[0]), bottom = Y(order[1]), cover = order[2] / 100;
        var colour = order.Colours()?[0] ?? light.Haze;
        // The sine gives no mist at top and bottom and the most halfway, so the band shows no
        // edge.
        plate.Paint(new SKRectI(0, (int)top, width, (int)bottom), (x, y) =>
            new(colour, cover * MathF.Sin((y - top) / (bottom - top) * MathF.PI) * (0.7f + 0.6f * Noise.Many(x / 380f, y / 30f, seed + 21))));
    }

    // rain FROM TO TOP BOTTOM COVER: a slanting veil below a cloud
    void Rain(Order order)
    {
        float left = X(order[0]), right = X(order[1]), top = Y(order[2]), bottom = Y(order[3]), cover = order[4] / 100;
        var colour = order.Colours()?[0] ?? cloud[0];
        plate.Paint(new SKRectI((int)left - 200, (int)top, (int)right + 200, (int)bottom), (x, y) =>
        {
            // The veil leans left as it falls, 110 pixels over a drop of 500. The margin of 200 in
            // the painted area leaves room for that lean up to a drop of about 909.
            float down = (y - top) / (bottom - top), at = x + (y - top) * 0.22f, part = (at - left) / (right - left);
            if (part is <= 0 or >= 1) return default;

            float veil = cover * Noise.Smooth(0, 0.3f, part) * Noise.Smooth(0, 0.3f, 1 - part) * Noise.Smooth(0, 0.12f, down);
            return new(colour, veil * (0.45f + 0.75f * Noise.Many(at / 26, y / 900f, seed + 33, 3)));
        });
    }
}
