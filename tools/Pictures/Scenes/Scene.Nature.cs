/*
 * Paints the sky, the sea, the weather and the land, and gives the picture its last pass. Sky,
 * Sea, Streak, Mist, Rain and Ground hand plate.Paint a rule for each pixel, while Cloud goes
 * through a Heap, Land through a Body and Palm through paths on the canvas. Sea and Ground share
 * Waves, which needs the depth of a pixel row to decide what detail can show. Sea also reads the
 * shared lists shines and wakes, so these have to be filled before it runs. Finish changes the
 * colours already there and therefore comes after the painting.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Sky, sea and land.</summary>
sealed partial class Scene
{
    void Sky()
    {
        // A horizon at or above the upper edge leaves no sky: one sea colour fills the plate, and
        // the division by Horizon below is avoided.
        if (camera.Horizon <= 0) { plate.Canvas.Clear(Tones.Sk(sea[0])); return; }
        var order = text.Has("sun") ? One("sun") : null;
        float size = X(order?.Get("size", 3) ?? 0), halo = X(order?.Get("glow", 22) ?? 1);
        var disc = order?.Colours()?[0] ?? Vector3.One;
        // The sky reaches up to four rows past the horizon, because the first row of the sea
        // covers it only in part.
        plate.Paint(new SKRectI(0, 0, width, Math.Min(height, (int)camera.Horizon + 4)), (x, y) =>
        {
            float part = y / camera.Horizon + (Noise.Many(x / 420f, y / 26f, seed, 4) - 0.5f) * 0.11f;
            var colour = sky.Flat(part, 15, 0.34f);
            if (sun is not { } at) return new(colour, 1);

            float far = Vector2.Distance(at, new(x, y));
            // At a distance of one halo about 37 percent of the glow is left; Step then cuts it
            // into flat bands.
            float glow = MathF.Exp(-far / halo) * 0.8f * (0.93f + 0.14f * Noise.Many(x / 300f, y / 20f, seed + 3));
            colour = Vector3.Lerp(colour, disc, Tones.Step(glow, 11, 0.3f));
            // size is the disc's radius in pixels. The added half gives its edge one pixel of
            // blending instead of a jagged rim.
            return new(Vector3.Lerp(colour, disc, Math.Clamp(size - far + 0.5f, 0, 1)), 1);
        });
    }

    /// <summary>Waves as they look from here, around 0: those that would be smaller than a pixel are left out, the others take their place.</summary>
    float Waves(float x, float z, float wide, float deep, int layer, float longest = 64)
    {
        // power starts above 0 so that the division at the end holds even when no layer is seen.
        float sum = 0, power = 0.05f;
        // The layers get shorter by 0.52 each time: 64, 33, 17, 9 metres and so on.
        for (int i = 0; i < 8; i++, longest *= 0.52f)
        {
            // Where a row covers 10 metres, waves of 64 and 33 metres show nearly in full, those
            // of 17 in part and those of 9 not at all. Waves longer than 90 rows are weakened,
            // down to a quarter, so that they don't lie over the foreground as broad patches.
            float seen = Noise.Smooth(1.1f, 3.5f, longest / deep) * (1 - 0.75f * Noise.Smooth(90, 400, longest / deep));
            if (seen <= 0.01f) continue;
            // The multiples of i and layer + i give each layer its own noise. Crests are stretched
            // to 2.7 times the wave's length and run slightly aslant.
            float along = x + z * 0.21f + i * 31, n = Noise.At(along / (longest * 2.7f), (z - x * 0.16f) / longest + i * 7.7f, layer + i);
            sum += seen * (n - 0.5f);
            power += seen * seen;
        }
        // Dividing by the root of the summed squares keeps the strength much the same whether few
        // layers are seen or many.
        return sum / MathF.Sqrt(power) * 3.4f;
    }

    void Sea()
    {
        var order = One("sea");
        // Without a glint line sparkle is 0, which switches off the bright path further down, even
        // with a sun in the sky.
        float rough = order.Get("up", 1), path = text.Has("glint") ? One("glint").Get("width", 1) : 1,
            sparkle = text.Has("glint") ? One("glint").Get("glow", 1) : 0;
        int top = (int)MathF.Floor(Math.Max(0, camera.Horizon));
        // The direction of the bright path, as sideways over ahead. The sun's own column goes
        // first, then the glint line's at; with neither it is null and there is no path.
        float? azimuth = sun is { } disc ? (disc.X - width / 2f) / camera.Focus : text.Has("glint") && One("glint").Has("at")
            ? (X(One("glint").Get("at", 50)) - width / 2f) / camera.Focus : null;
        var foam = text.Has("foam") ? One("foam").Colours()![0] : new Vector3(0.93f, 0.95f, 0.93f);
        // By day a fire hardly shows on the water.
        float lamp = Math.Clamp(1.25f - 1.3f * sky[sky.Count - 1].Y, 0.2f, 1);
        // Edge lies on the same row half a width further right, so Edge.X - Place.X is the radius
        // in metres. ToList settles this once instead of for each pixel.
        var shoals = text.All("shoal").Select(line => new Order(line.Text))
            .Select(o => (Place: camera.Sea(X(o[0]), Y(o[1])), Edge: camera.Sea(X(o[0] + o[2] / 2), Y(o[1])),
            Deep: o.Get("length", 0.6f), Colour: o.Colours()![0])).ToList();
        plate.Paint(new SKRectI(0, top, width, height), (px, py) =>
        {
            float x = px + 0.5f, y = MathF.Max(py + 0.5f, camera.Horizon + 0.4f);
            var place = camera.Sea(x, y);
            // wide is how many metres one pixel spans sideways at this distance.
            float far = MathF.Sqrt(place.X * place.X + place.Z * place.Z + camera.Eye * camera.Eye), wide = far / camera.Focus;
            // The share of wide keeps deep above 0. down is measured against at least 55 percent
            // of the picture's height: at a height of 1000 with the horizon at 800 the lowest row
            // only comes to 0.36, so a narrow strip of sea keeps its distant colours.
            float deep = MathF.Abs(camera.Sea(x, y + 1).Z - place.Z) + wide * 0.2f,
                down = (y - camera.Horizon) / MathF.Max(height - camera.Horizon, height * 0.55f);
            float waves = Waves(place.X, place.Z, wide, deep, seed);
            float near = MathF.Pow(Math.Clamp(down, 0, 1), 0.55f);
            // The horizon takes the upper end of the sea's scale and the foreground the lower;
            // waves and broad noise shift the tone before it is cut into flat steps.
            var colour = sea.Flat(1 - near + waves * 0.085f * rough + (Noise.Many(x / 500f, y / 30f, seed + 9, 3) - 0.5f) * 0.1f, 9, 0.22f);
            foreach (var shoal in shoals)
            {
                // u and v measure the place from the shoal's middle in radii, so its edge is at 1
                // before the noise frays it.
                float radius = shoal.Edge.X - shoal.Place.X, u = (place.X - shoal.Place.X) / radius,
                    v = (place.Z - shoal.Place.Z) / (radius * shoal.Deep);
                float there = 1 - MathF.Sqrt(u * u + v * v) + 0.5f * (Noise.Many(u * 3, v * 3, seed + 70, 4) - 0.5f);
                if (there > 0) colour = Vector3.Lerp(colour, shoal.Colour * (1 + waves * 0.05f),
                    Tones.Step(Math.Clamp(there * 2.2f, 0, 0.99f), 3, 0.2f) * 0.8f);
            }
            // Haze lies close to the horizon only: at a down of 0.05 its share has fallen from 0.7
            // to about 0.09.
            colour = Vector3.Lerp(colour, light.Haze, 0.7f * MathF.Exp(-down * 42));

            if (azimuth is { } a && sparkle > 0)
            {
                // off is the distance from the middle of the path in path widths, and there a bell
                // curve over it. The path widens towards the eye; Max keeps a small Z from
                // throwing the quotient out of range.
                float off = (place.X / MathF.Max(1, place.Z) - a) / (path * (0.035f + 0.1f * near)), there = MathF.Exp(-off * off);
                float glitter = Waves(place.X * 1.3f, place.Z, wide, deep, seed + 40,
                    30) + (Noise.At(x / 46, y / 1.7f, seed + 41) - 0.5f) * 2.6f * Noise.Smooth(3, 16, deep);
                // First an even sheen, then sparks where glitter passes a threshold. That
                // threshold is 1.55 far from the path and up to 1.9 lower in its middle when
                // sparkle is 1.
                colour = Vector3.Lerp(colour, glint, 0.3f * there * sparkle * (1 - near * 0.6f));
                colour = Vector3.Lerp(colour, glint, Noise.Smooth(0, 0.22f,
                    glitter - 1.55f + 1.9f * there * sparkle * (1 - 0.35f * near)) * Math.Clamp(there * 2.2f, 0, 0.95f));
            }
            foreach (var (source, tint, strength) in shines)
            {
                var seen = camera.See(source);
                float below = (y - seen.Y) / height;
                // A reflection hangs below its source, so pixels more than a sliver above it are
                // skipped.
                if (below < -0.004f) continue;
                // The streak widens downwards, and a stronger source makes it both wider and
                // longer.
                float off = (x - seen.X) / (width * (0.006f + 0.02f * strength + below * 0.1f)),
                    there = MathF.Exp(-off * off - below * 4.2f / MathF.Max(0.3f, strength)) * strength;
                if (there < 0.02f) continue;
                // Applied after the cut-off above, so daylight makes a reflection weaker without
                // making it shorter.
                there *= lamp;
                colour = Vector3.Lerp(colour, tint, Math.Clamp(0.3f * there + Noise.Smooth(0, 0.3f, waves - 1.1f + 1.7f * there) * there,
                    0, 0.9f));
            }
            float white = 0;
            // The strongest wake counts; a sum would make the place where two cross whiter than
            // either.
            foreach (var wake in wakes) white = MathF.Max(white, wake.At(place.X, place.Z, waves));
            // Whitecaps need an up above 1.2, and then appear only on the highest waves.
            if (rough > 1.2f) white = MathF.Max(white, Noise.Smooth(1.75f, 2.2f, waves) * 0.7f);
            if (white > 0.2f)
            {
                float cover = Tones.Step(Math.Clamp((white - 0.2f) * 1.35f, 0, 0.999f), 3, 0.2f);
                colour = Vector3.Lerp(colour, Vector3.Lerp(foam, light.Haze, 1 - MathF.Exp(-far / light.Visibility)), cover * 0.92f);
            }
            // The row that the horizon cuts covers only in part: with the horizon at 300.4, row
            // 300 gets 0.6 and the sky shows through.
            return new(colour, Math.Clamp(py + 1 - camera.Horizon, 0, 1));
        });
    }

    // cloud X FOOT WIDTH HEIGHT
    void Cloud(Order order)
    {
        // Without a seed the place and width choose the shape, so a cloud that is moved or widened
        // may also change its form.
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
            // small falls from 1.5 at the top to 0.5 at the bottom, so the streaks grow shorter
            // and thinner downwards.
            float part = (y - top) / (bottom - top), small = 1.5f - part;
            float n = Noise.Many(x / (430f * small), y / (34f * small) + Noise.At(x / 300f, 0, number) * 0.8f, number, 5),
                edge = MathF.Sin(part * MathF.PI);
            // cover sets how much noise makes a cloud: at 0.5 it takes more than 0.5 in the middle
            // of the band and more than 0.75 at its edges.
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
        // Half a sine wave over the height lets the mist fade out at top and bottom and makes it
        // densest halfway.
        plate.Paint(new SKRectI(0, (int)top, width, (int)bottom), (x, y) =>
            new(colour, cover * MathF.Sin((y - top) / (bottom - top) * MathF.PI) * (0.7f + 0.6f * Noise.Many(x / 380f, y / 30f, seed + 21))));
    }

    // rain FROM TO TOP BOTTOM COVER: a slanting veil below a cloud
    void Rain(Order order)
    {
        float left = X(order[0]), right = X(order[1]), top = Y(order[2]), bottom = Y(order[3]), cover = order[4] / 100;
        var colour = order.Colours()?[0] ?? cloud[0];
        // The 200 pixels on each side leave room for the slant, enough for a veil about 900 rows
        // high.
        plate.Paint(new SKRectI((int)left - 200, (int)top, (int)right + 200, (int)bottom), (x, y) =>
        {
            // at follows a falling drop back to where it started: 100 rows further down it lies 22
            // pixels further left.
            float down = (y - top) / (bottom - top), at = x + (y - top) * 0.22f, part = (at - left) / (right - left);
            if (part is <= 0 or >= 1) return default;
            // The veil fades in below the cloud and at both sides, but not at its lower end.
            return new(colour, cover * Noise.Smooth(0, 0.3f, part) * Noise.Smooth(0, 0.3f, 1 - part) * Noise.Smooth(0, 0.12f,
                down) * (0.45f + 0.75f * Noise.Many(at / 26, y / 900f, seed + 33, 3)));
        });
    }

    // land KIND FROM TO FOOT HEIGHT: cone, ridge, hills, atoll or cliff; HEIGHT of its peaks
    void Land(Order order)
    {
        string kind = order.Word(0);
        float foot = MathF.Max(Y(order[3]), camera.Horizon + 1.5f), far = camera.Sea(width / 2f, foot).Z;
        float left = camera.Sea(X(order[1]), foot).X, right = camera.Sea(X(order[2]), foot).X, half = (right - left) / 2, middle = left + half;
        // The pattern with var fits any value, so it only names the pixels per metre within the
        // expression; the 0 is never taken.
        float high = (camera.See(new(0, 0, far)).Y - camera.See(new(0, 1, far)).Y) is var metre ? Y(order[4]) / metre : 0,
            deep = half * order.Get("length", 0.55f);
        int number = seed + (int)order.Get("seed", order[1] + order[2]);
        // Sums layers of crests, each 2.1 times finer and half as strong as the one before.
        float Ridged(float x, float z, int sizes)
        {
            float sum = 0, weight = 0.5f, before = 1;
            for (int i = 0; i < sizes; i++, weight *= 0.5f, x *= 2.1f, z *= 2.1f)
            {
                // Noise of 0.5 gives the crest, 1, and falls off to both sides. The next line
                // squares it, which sharpens the crest: 0.5 becomes 0.25.
                float n = 1 - MathF.Abs(2 * Noise.At(x + i * 5.3f, z + i * 9.7f, number + i) - 1);
                n *= n * before;
                sum += n * weight;
                // The next layer is scaled by this one, so small crests grow on large ones and the
                // valleys stay smooth.
                before = Math.Clamp(n * 1.6f, 0, 1);
            }
            return sum;
        }
        // Height as a part of high, for u and v from -1 to 1. inside falls from about 1 in the
        // middle to 0 at a coast frayed by noise; size packs more hills into an island that is
        // wide for its height.
        float Height(float u, float v)
        {
            float r = MathF.Sqrt(u * u + v * v), size = MathF.Max(1, half / high / 2.2f),
                coast = 0.16f * (Noise.Many(u * 3 * size + 5, v * 2, number + 40) - 0.5f), inside = MathF.Max(0, 1 - r + coast);
            // Slightly below the sea, so that the land slopes under the water instead of ending on
            // it.
            if (inside <= 0) return -0.05f;
            switch (kind)
            {
                case "cone":
                    float angle = MathF.Atan2(v, u), gully = Noise.Many(angle * 4 + 20, r * 2.5f, number + 50, 3) - 0.5f;
                    // The cap near 0.93 cuts off the summit where inside is above roughly 0.9. The
                    // gullies carry the factor r * inside, so they vanish at the peak and at the
                    // coast.
                    return MathF.Min(MathF.Pow(inside, 1.9f) * 1.15f, 0.93f + 0.1f * Noise.At(angle * 2, 0, number)) + gully * 0.42f * r
                        * inside;
                case "atoll":
                    // A broken ring: wide, narrow, and open here and there
                    float turn = Noise.Many(u * 2.2f + 8, v * 2.2f + 3, number + 60, 3), bend = 1 - r * (0.85f + 0.5f * turn),
                        ring = Noise.Smooth(0.02f, 0.05f, bend) * (1 - Noise.Smooth(0.07f + 0.3f * MathF.Max(0, turn - 0.42f),
                        0.12f + 0.36f * MathF.Max(0, turn - 0.42f), bend));
                    // Water on both sides of the ring, the lagoon included, and also where turn is
                    // low, which opens the gaps.
                    if (ring <= 0 || turn < 0.36f) return -0.05f;
                    return ring * (0.2f + 0.9f * Noise.Many(u * 60, v * 40, number + 9, 3) * Noise.Smooth(0.3f, 0.5f,
                        Noise.Many(u * 12, v * 12, number + 19)));
                // The wall reaches its full height once inside is 0.07, which makes the coast
                // steep.
                case "cliff": return Noise.Smooth(0, 0.07f,
                    inside) * (0.62f + 0.5f * Noise.Many(u * 3 * size, v * 2, number) * MathF.Min(1, inside * 3));
                case "hills": return MathF.Pow(inside, 0.75f) * (0.25f + 0.75f * Noise.Many(u * 2.6f * size, v * 2.6f, number,
                    5) + 0.4f * Ridged(u * 2.2f * size, v * 2, 4));
                // Besides ridge, any word not named above ends here.
                default: return MathF.Min(1, inside * 2.2f) * (0.06f + 1.35f * Ridged(u * 1.7f * size + 3, v * 1.9f + 1, 6));
            }
        }

        var body = new Body { Length = 1, Nation = "land", Gap = deep * 0.06f };
        // One column for about three pixels: 900 pixels give 300, and the limits keep small
        // islands shaped and large ones affordable.
        int wide = (int)Math.Clamp(X(order[2] - order[1]) / 3, 80, 420), rows = 90;
        // The rows run from the far edge at v = 1 to the near one, whose z is exactly far, so the
        // island begins at the foot that was asked for.
        Vector3[][] grid = [.. Enumerable.Range(0, rows + 1).Select(i => 1 - i * 2f / rows)
            .Select(v => Enumerable.Range(0, wide + 1).Select(j => j * 2f / wide - 1)
            .Select(u => new Vector3(middle + u * half, Height(u, v) * high, far + deep + v * deep)).ToArray())];
        body.Surface(Material.Ground, grid);
        // An atoll's beach takes 30 percent of its height, up to 99, a cliff's none and others 5
        // percent, up to 9: a height of 100 gives 5.
        body.Beach = MathF.Min(high * (kind == "atoll" ? 0.3f : 0.05f), kind == "atoll" ? 99 : kind == "cliff" ? 0 : 9);
        // A cliff's face is bare, its back is green.
        if (kind == "cliff")
            for (int i = 0; i < body.Faces.Count; i++)
                if (MathF.Abs(body.Faces[i].A.Normal.Y) > 0.8f) body.Faces[i] = body.Faces[i] with { Material = Material.Deck };
        // A face stays if even one corner is not under water, or the shoreline would show gaps.
        body.Faces.RemoveAll(face => face.A.Place.Y < 0 && face.B.Place.Y < 0 && face.C.Place.Y < 0);
        var tones = order.Colours() ?? (text.Has("woods") ? One("woods").Colours()! : sea);
        var green = text.Has("woods") ? One("woods").Colours()! : tones;
        Sculptor.Draw(plate, camera, body, Matrix4x4.Identity, light with { Steel = tones, Deck = green }, air: order.Get("haze", 0) / 100);
    }

    // ground SHORE place X Z heading length width: land from the eye to a shore so many metres off, and a landing strip that begins at a place
    void Ground(Order order)
    {
        float shore = order[0], heading = order.Get("heading", 0) * MathF.PI / 180, wide = order.Get("width", 30),
            aside = order.Get("place", 0), ahead = order.Get("place", -50, 1), end = order.Get("length", 900);
        var tones = order.Colours()!;
        var (s, c) = MathF.SinCos(heading);
        plate.Paint(new SKRectI(0, (int)camera.Horizon, width, height), (px, py) =>
        {
            var place = camera.Sea(px + 0.5f, MathF.Max(py + 0.5f, camera.Horizon + 0.4f));
            float deep = MathF.Abs(camera.Sea(px, py + 1.5f).Z - place.Z);
            float coast = shore * (0.8f + 0.4f * Noise.Many(place.X / shore * 1.3f, 4, seed + 30, 4)) - place.Z;
            // Past the shore nothing is painted, and what lies below stays visible.
            if (coast < 0) return default;
            float side = (place.X - aside) * c - (place.Z - ahead) * s, along = (place.X - aside) * s + (place.Z - ahead) * c;
            float waves = Waves(place.X, place.Z * 0.8f, 0, deep, seed + 60, 50);
            // Woods stand in clumps.
            float edge = wide / 2 + waves * 0.8f, tone = 0.26f + waves * 0.07f + 0.26f * Noise.Smooth(0.42f, 0.6f,
                Noise.Many(place.X / 70, place.Z / 70, seed + 80, 3));
            // The edge wavers with the waves' noise, but both ends of the strip are cut straight.
            bool isStrip = MathF.Abs(side) < edge && along > 0 && along < end;
            if (isStrip)
            {
                // Coral, with the tracks of many wheels
                float worn = MathF.Exp(-MathF.Pow((MathF.Abs(side) - wide * 0.12f) / (wide * 0.05f), 2)) + 0.6f
                    * MathF.Exp(-MathF.Pow(side / (wide * 0.3f), 2));
                tone = -1 - Tones.Step(Math.Clamp(0.62f + waves * 0.12f - 0.3f * worn, 0, 1), 5, 0.2f);
            }
            else if (MathF.Abs(side) < edge * 1.5f && along > -wide * 0.3f && along < end + wide * 0.3f) tone = 0.52f + waves * 0.09f;
            // This comes last so that the beach, the final 5 percent of the shore's distance, also
            // covers a strip that reaches it.
            if (coast < shore * 0.05f) tone = 0.95f;
            float far = MathF.Sqrt(place.X * place.X + place.Z * place.Z);
            return new(Vector3.Lerp(tone < 0 ? Vector3.Lerp(tones[3] * 0.84f, tones[4], -1 - tone) : tones.Flat(tone, 7, 0.2f),
                light.Haze, 0.9f * (1 - MathF.Exp(-far / light.Visibility))), Math.Clamp(coast / MathF.Max(0.1f, deep), 0, 1));
        });
    }

    // palm X FOOT HEIGHT lean
    void Palm(Order order)
    {
        float x = X(order[0]), foot = Y(order[1]), high = Y(order[2]), lean = order.Get("lean", 10) / 100 * high;
        var tones = order.Colours() ?? new Tones(sea[0] * 0.5f, sea[0] * 0.9f);
        var dice = new Dice(seed + (int)(order[0] * 13));
        var canvas = plate.Canvas;
        using var dark = new SKPaint { Color = Tones.Sk(tones[0]), IsAntialias = true };
        using var pale = new SKPaint { Color = Tones.Sk(tones[1]), IsAntialias = true };
        Vector2 Trunk(float t) => new(x + lean * t * t, foot - high * t);
        using (var trunk = new SKPath())
        {
            float thick = high * 0.017f;
            // Every second step is a little wider, which notches the bark; overall the trunk thins
            // from 1.5 to 0.7 of thick.
            for (int i = 0; i <= 24; i++) { var p = Trunk(i / 24f); float w = thick
                * (1.5f - i / 24f * 0.8f + (i % 2) * 0.1f); if (i == 0) trunk.MoveTo(p.X - w, p.Y); else trunk.LineTo(p.X - w, p.Y); }
            for (int i = 24; i >= 0; i--) { var p = Trunk(i / 24f); float w = thick
                * (1.5f - i / 24f * 0.8f + (i % 2) * 0.1f); trunk.LineTo(p.X + w, p.Y); }
            canvas.DrawPath(trunk, dark);
        }
        using (var grass = new SKPath())
        {
            for (int i = 0; i < 26; i++)
            {
                // Blades get shorter away from the trunk; 0.11 is larger than the 0.09 they are
                // spread over, so the outermost still keep some height.
                float at = x + dice.Around(high * 0.09f),
                    tall = high * dice.Between(0.02f, 0.075f) * (1 - MathF.Abs(at - x) / (high * 0.11f)), tip = at + dice.Around(tall * 0.9f);
                grass.MoveTo(at - high * 0.004f, foot + 2);
                grass.QuadTo(at, foot - tall * 0.6f, tip, foot - tall);
                grass.QuadTo(at + high * 0.004f, foot - tall * 0.4f, at + high * 0.007f, foot + 2);
                grass.Close();
            }
            canvas.DrawPath(grass, dark);
        }
        var crown = Trunk(1);
        for (int leaf = 0; leaf < 13; leaf++)
        {
            float angle = leaf / 12f * 4.1f - 2.05f + dice.Around(0.18f), reach = high * dice.Between(0.28f, 0.4f),
                droop = reach * (0.12f + 0.62f * MathF.Pow(MathF.Abs(MathF.Sin(angle / 1.35f)), 2));
            Vector2 way = new(MathF.Sin(angle), -MathF.Cos(angle) * 0.62f), end = crown + way * reach + new Vector2(0, droop),
                bend = crown + way * reach * 0.62f - new Vector2(0, reach * 0.16f);
            // The same curve that QuadTo draws for the rib below, so the leaflets sit on it.
            Vector2 Rib(float t) => crown * (1 - t) * (1 - t) + bend * 2 * t * (1 - t) + end * t * t;
            // Leaves 1, 4, 7 and 10 are pale, the other nine dark.
            var paint = leaf % 3 == 1 ? pale : dark;
            using var frond = new SKPath();
            const int Blades = 30;
            for (int i = 2; i <= Blades; i++)
            {
                // The leaflets are longest around the middle of the frond and short at its base
                // and tip.
                float t = i / (float)Blades, size = reach * (0.07f + 0.2f * MathF.Sin(MathF.Pow(t, 0.8f) * MathF.PI * 0.93f))
                    * dice.Between(0.8f, 1.15f);
                // The direction comes from two points on either side of t; Min keeps the further
                // one from running past the end of the rib.
                Vector2 a = Rib(t - 0.02f), b = Rib(t), along = Vector2.Normalize(Rib(MathF.Min(1, t + 0.03f)) - Rib(t - 0.03f));
                foreach (int side in new[] { 1, -1 })
                {
                    // Each leaflet points forwards, outwards and a little down; the fixed 0.42
                    // makes it hang whichever way the frond grows.
                    Vector2 across = new Vector2(-along.Y, along.X) * side,
                        tip = b + (along * 0.7f + across * 0.62f + new Vector2(0, 0.42f)) * size;
                    frond.MoveTo(a.X, a.Y);
                    frond.LineTo(tip.X, tip.Y);
                    frond.LineTo(b.X, b.Y);
                    frond.Close();
                }
            }
            canvas.DrawPath(frond, paint);
            using var rib = new SKPaint { Color = paint.Color, IsAntialias = true, IsStroke = true, StrokeWidth = high * 0.006f };
            using var line = new SKPath();
            line.MoveTo(crown.X, crown.Y);
            line.QuadTo(bend.X, bend.Y, end.X, end.Y);
            canvas.DrawPath(line, rib);
        }
        for (int i = 0; i < 5; i++) canvas.DrawCircle(crown.X + dice.Around(high * 0.022f),
            crown.Y + high * 0.018f + dice.Around(high * 0.01f), high * 0.011f, dark);
    }

    // Last

    /// <summary>Calm places for texts, darker corners, and the tooth of the paper.</summary>
    void Finish()
    {
        var shades = text.All("shade").Select(line => new Order(line.Text))
            .Select(o => (Where: o.Word(0), Part: o[1] / 100, Strength: o[2] / 100)).ToList();
        var ink = Tones.Colour("0c151d");
        float corner = text.Number("corners", otherwise: 34) / 100;
        var wash = text.Has("wash") ? One("wash") : null;
        var washed = wash?.Colours();
        // The order counts: the wash recolours the bare picture, and brush, shades, corners and
        // grain then lie on top of it untinted.
        plate.Finish((x, y, colour) =>
        {
            float u = (x + 0.5f) / width, v = (y + 0.5f) / height;
            if (washed != null)
            {
                // The usual weights for brightness, green counting most; the result picks the tone
                // of the wash.
                float bright = colour.X * 0.3f + colour.Y * 0.59f + colour.Z * 0.11f;
                colour = Vector3.Lerp(colour, washed.At(bright), wash!.Get("cover", 50) / 100);
            }
            // Laid on with a broad brush.
            colour *= 0.975f + 0.05f * Noise.Many(x / 90f, y / 16f, 77, 3);
            foreach (var (where, part, strength) in shades)
            {
                // 1 at the named edge and 0 at a distance of part: for left with a part of 0.4, a
                // u of 0.1 gives 0.75. middle is an upright band around the centre, and other
                // words, such as all, shade everything alike.
                float into = where switch { "left" => 1 - u / part, "right" => 1 - (1 - u) / part, "top" => 1 - v / part,
                    "bottom" => 1 - (1 - v) / part, "middle" => 1 - MathF.Abs(u - 0.5f) / part, _ => 1 };
                colour = Vector3.Lerp(colour, ink, strength * Noise.Smooth(0, where == "all" ? 1 : 0.85f, into));
            }
            // The darkening starts about 0.42 of the picture's size from the centre and is
            // strongest in the corners, where off is 1.53.
            float off = MathF.Pow((u - 0.5f) * 1.75f, 2) + MathF.Pow((v - 0.5f) * 1.75f, 2);
            colour = Vector3.Lerp(colour, ink, corner * Noise.Smooth(0.55f, 1.9f, off));
            // The same small amount goes to all three colours, so the grain changes brightness
            // only. Its seed is fixed and does not follow the scene's.
            return colour + new Vector3((Noise.At(x * 0.83f, y * 0.83f, 99) - 0.5f) * 0.034f);
        });
    }
}
