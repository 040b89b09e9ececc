/*
 * Paints the water pixel by pixel. Sea settles what holds for the whole picture, then hands
 * plate.Paint a function that finds the pixel's place on the sea and builds its colour in layers:
 * tone, shoals, haze, glints, reflections, foam. Later layers cover earlier ones, so their order
 * counts. Waves gives a value around 0 for a place, and tone, reflections and foam share it. The
 * fields read here, such as sky, sun, shines and wakes, must be filled before the call.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>The sea, with all that shines and moves on it.</summary>
sealed partial class Scene
{
    /// <summary>Waves as they look from here, around 0: those that would be smaller than a pixel are left out, the others take their place.</summary>
    float Waves(float x, float z, float wide, float deep, int layer, float longest = 64)
    {
        // Dividing by the root of the summed squares keeps the swing alike however many waves
        // remain. The 0.05 avoids a division by zero: with all waves left out the result is 0.
        float sum = 0, power = 0.05f;
        for (int i = 0; i < 8; i++, longest *= 0.52f)
        {
            // With deep at 10 the ratios run 6.4, 3.3, 1.7, 0.9, so the fourth wave and those
            // after it fall below 1.1 and drop out.
            float seen = Noise.Smooth(1.1f, 3.5f, longest / deep) * (1 - 0.75f * Noise.Smooth(90, 400, longest / deep));
            if (seen <= 0.01f) continue;
            float along = x + z * 0.21f + i * 31, n = Noise.At(along / (longest * 2.7f), (z - x * 0.16f) / longest + i * 7.7f, layer + i);
            sum += seen * (n - 0.5f);
            power += seen * seen;
        }
        return sum / MathF.Sqrt(power) * 3.4f;
    }

    void Sea()
    {
        var order = One("sea");
        var path = text.Has("glint") ? One("glint") : null;
        float rough = order.Get("up", 1), pathWidth = path?.Get("width", 1) ?? 1, sparkle = path?.Get("glow", 1) ?? 0;
        int top = (int)MathF.Floor(Math.Max(0, camera.Horizon));
        float? under = sun?.X ?? (path is { } elsewhere && elsewhere.Has("at") ? X(elsewhere.Get("at", 50)) : null);
        // As a slope, to compare with place.X / place.Z: focus 2000 and a sun 400 pixels right of
        // the middle give 0.2. It is null with neither a sun nor "at", and then no glints are
        // painted.
        float? azimuth = (under - width / 2f) / camera.Focus;
        var pool = path?.Has("size") == true ? path : null;
        var foam = text.Has("foam") ? One("foam").Colours()![0] : new Vector3(0.93f, 0.95f, 0.93f);
        // By day a fire hardly shows on the water.
        float lamp = Math.Clamp(1.25f - 1.3f * sky[sky.Count - 1].Y, 0.2f, 1);
        // ToList works the shoals out once; a lazy query would run again for each pixel.
        var shoals = text.All("shoal").Select(line => new Order(line.Text)).Select(shoal => (
            Place: camera.Sea(X(shoal[0]), Y(shoal[1])), Edge: camera.Sea(X(shoal[0] + shoal[2] / 2), Y(shoal[1])),
            Deep: shoal.Get("length", 0.6f), Colour: shoal.Colours()![0])).ToList();
        plate.Paint(new SKRectI(0, top, width, height), (px, py) =>
        {
            // On the horizon itself the sea is endlessly far away, so y stays at least 0.4 pixels
            // below it.
            float x = px + 0.5f, y = MathF.Max(py + 0.5f, camera.Horizon + 0.4f);
            var place = camera.Sea(x, y);
            float far = MathF.Sqrt(place.X * place.X + place.Z * place.Z + camera.Eye * camera.Eye), wide = far / camera.Focus;
            float deep = MathF.Abs(camera.Sea(x, y + 1).Z - place.Z) + wide * 0.2f;
            // The lower bound stops a thin strip of water from running through all the tones: 200
            // rows in a picture 1000 high reach only 200 / 550 = 0.36.
            float down = (y - camera.Horizon) / MathF.Max(height - camera.Horizon, height * 0.55f);
            float waves = Waves(place.X, place.Z, wide, deep, seed);
            float near = MathF.Pow(Math.Clamp(down, 0, 1), 0.55f);
            var colour = sea.Flat(1 - near + waves * 0.085f * rough + (Noise.Many(x / 500f, y / 30f, seed + 9, 3) - 0.5f) * 0.1f, 9, 0.22f);
            foreach (var shoal in shoals)
            {
                float radius = shoal.Edge.X - shoal.Place.X;
                float u = (place.X - shoal.Place.X) / radius, v = (place.Z - shoal.Place.Z) / (radius * shoal.Deep);
                float there = 1 - MathF.Sqrt(u * u + v * v) + 0.5f * (Noise.Many(u * 3, v * 3, seed + 70, 4) - 0.5f);
                if (there <= 0) continue;

                float cover = Tones.Step(Math.Clamp(there * 2.2f, 0, 0.99f), 3, 0.2f) * 0.8f;
                colour = Vector3.Lerp(colour, shoal.Colour * (1 + waves * 0.05f), cover);
            }
            colour = Vector3.Lerp(colour, light.Haze, 0.7f * MathF.Exp(-down * 42));

            if (azimuth is { } a && sparkle > 0)
            {
                // From above, the light lies on the water as a pool, and no path leads up to the horizon.
                float off = pool == null
                    ? (place.X / MathF.Max(1, place.Z) - a) / (pathWidth * (0.035f + 0.1f * near))
                    : new Vector2((x - X(pool.Get("at", 50))) / X(pool.Get("size", 20)), (y - Y(pool.Get("at", 50, 1))) / Y(pool.Get("size", 20, 1))).Length();
                float there = MathF.Exp(-off * off);
                // From above, glints are small: what flies there must stay the largest bright thing.
                float glitter = pool == null
                    ? Waves(place.X * 1.3f, place.Z, wide, deep, seed + 40, 30) + (Noise.At(x / 46, y / 1.7f, seed + 41) - 0.5f) * 2.6f * Noise.Smooth(3, 16, deep)
                    : waves * 0.35f + (Noise.At(x / 6, y / 2, seed + 41) - 0.5f) * 3.2f;
                // In the middle of a path of strength 1, glitter above -0.35 begins to shine at
                // the horizon; far off the path it needs more than 1.55.
                float lit = Noise.Smooth(0, 0.22f, glitter - 1.55f + 1.9f * there * sparkle * (1 - 0.35f * near));
                colour = pool == null
                    ? Vector3.Lerp(colour, glint, 0.3f * there * sparkle * (1 - near * 0.6f))
                    : Vector3.Lerp(colour, (glint + 2 * sea[sea.Count - 1]) / 3, 0.33f * there);
                colour = Vector3.Lerp(colour, glint, lit * Math.Clamp(there * 2.2f, 0, pool == null ? 0.95f : 0.7f));
            }
            foreach (var (source, tint, strength) in shines)
            {
                var seen = camera.See(source);
                float below = (y - seen.Y) / height;
                if (below < -0.004f) continue;
                float off = (x - seen.X) / (width * (0.006f + 0.02f * strength + below * 0.1f));
                float there = MathF.Exp(-off * off - below * 4.2f / MathF.Max(0.3f, strength)) * strength;
                if (there < 0.02f) continue;
                // The lamp factor comes from the green of the sky's last tone: 0.5 gives 0.6, and
                // from about 0.81 upwards it stays at 0.2.
                there *= lamp;
                float lit = 0.3f * there + Noise.Smooth(0, 0.3f, waves - 1.1f + 1.7f * there) * there;
                colour = Vector3.Lerp(colour, tint, Math.Clamp(lit, 0, 0.9f));
            }
            float white = 0;
            foreach (var wake in wakes) white = MathF.Max(white, wake.At(place.X, place.Z, waves));
            // Rougher water breaks sooner: rough 2 whitens waves from 1.5, rough 3 from 1.0.
            if (rough > 1.2f) white = MathF.Max(white, Noise.Smooth(2.5f - rough / 2, 2.95f - rough / 2, waves) * 0.7f);
            if (white > 0.2f)
            {
                float cover = Tones.Step(Math.Clamp((white - 0.2f) * 1.35f, 0, 0.999f), 3, 0.2f);
                colour = Vector3.Lerp(colour, Vector3.Lerp(foam, light.Haze, 1 - MathF.Exp(-far / light.Visibility)), cover * 0.92f);
            }
            // The first row is covered in part, which smooths the horizon: at 300.4, row 300 gets
            // 0.6.
            return new(colour, Math.Clamp(py + 1 - camera.Horizon, 0, 1));
        });
    }
}
