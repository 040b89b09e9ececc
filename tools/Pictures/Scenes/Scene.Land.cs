/*
 * Carries out the orders for islands, ground and palms. Land converts picture measures to metres
 * at the distance of the island's foot, lets Island build the body and Sculptor draw it. Ground
 * finds the place on the land that each pixel shows and picks its colour there. Palm needs no
 * camera: it draws outlines on the canvas in picture coordinates.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Islands, airfields and what stands on them.</summary>
sealed partial class Scene
{
    // land KIND FROM TO FOOT HEIGHT: cone, ridge, hills, atoll or cliff; HEIGHT of its peaks
    void Land(Order order)
    {
        // The foot stays at least 1.5 pixels below the horizon, because a row at the horizon or
        // above it meets no sea and gives no distance.
        float foot = MathF.Max(Y(order[3]), camera.Horizon + 1.5f), far = camera.Sea(width / 2f, foot).Z;
        float left = camera.Sea(X(order[1]), foot).X, right = camera.Sea(X(order[2]), foot).X, half = (right - left) / 2;
        // metre is the number of pixels that one metre of height takes at that distance: at 4, a
        // peak 200 pixels high becomes 50 metres.
        float metre = camera.See(new(0, 0, far)).Y - camera.See(new(0, 1, far)).Y, high = Y(order[4]) / metre, deep = half * order.Get("length", 0.55f);
        // Without a seed the sum of both ends chooses the noise, so islands from 10 to 40 and from
        // 20 to 30 share it.
        var island = new Island(order.Word(0), half / high / 2.2f, seed + (int)order.Get("seed", order[1] + order[2]));
        var body = island.Build(new(left + half, 0, far + deep), new(half, high, deep), (int)Math.Clamp(X(order[2] - order[1]) / 3, 80, 420));
        var tones = order.Colours() ?? (text.Has("woods") ? One("woods").Colours()! : sea);
        // Island.Build marks the flatter faces of a cliff as Deck, and this is the colour they
        // get.
        var green = text.Has("woods") ? One("woods").Colours()! : tones;
        Sculptor.Draw(plate, camera, body, Matrix4x4.Identity, light with { Steel = tones, Deck = green }, air: order.Get("haze", 0) / 100);
    }

    // ground SHORE place X Z heading length width: land from the eye to a shore so many metres off, and a landing strip that begins at a place,
    // perhaps with a count of stands for aircraft on each side; size is that of woods and clearings, cover how much lighter these are
    void Ground(Order order)
    {
        float shore = order[0], heading = order.Get("heading", 0) * MathF.PI / 180, wide = order.Get("width", 30),
            aside = order.Get("place", 0), ahead = order.Get("place", -50, 1), end = order.Get("length", 900), clump = order.Get("size", 70), clearing = order.Get("cover", 26) / 100;
        int stands = (int)order.Get("count", 0);
        var tones = order.Colours()!;
        var (s, c) = MathF.SinCos(heading);
        plate.Paint(new SKRectI(0, (int)camera.Horizon, width, height), (px, py) =>
        {
            var place = camera.Sea(px + 0.5f, MathF.Max(py + 0.5f, camera.Horizon + 0.4f));
            // The metres of depth that one row of pixels covers here; Waves and the soft shoreline
            // both need it.
            float deep = MathF.Abs(camera.Sea(px, py + 1.5f).Z - place.Z);
            float coast = shore * (0.8f + 0.4f * Noise.Many(place.X / shore * 1.3f, 4, seed + 30, 4)) - place.Z;
            if (coast < 0) return default;
            // Turns the place into the strip's own axes: at heading 0 side and along are x and z
            // from its beginning, at 90 degrees along is x.
            float side = (place.X - aside) * c - (place.Z - ahead) * s, along = (place.X - aside) * s + (place.Z - ahead) * c;
            float waves = Waves(place.X, place.Z * 0.8f, 0, deep, seed + 60, 50);
            // Woods stand in clumps.
            float woods = Noise.Smooth(0.42f, 0.6f, Noise.Many(place.X / clump, place.Z / clump, seed + 80, 3));
            float edge = wide / 2 + waves * 0.8f, tone = 0.26f + waves * 0.07f + clearing * woods;
            if (MathF.Abs(side) < edge && along > 0 && along < end)
            {
                // Coral, with the tracks of many wheels
                float worn = MathF.Exp(-MathF.Pow((MathF.Abs(side) - wide * 0.12f) / (wide * 0.05f), 2))
                    + 0.6f * MathF.Exp(-MathF.Pow(side / (wide * 0.3f), 2));
                // A tone below 0 stands for coral: -1 to -2 is read further down as a blend
                // between tones 3 and 4, while 0 and above goes to the scale of the land.
                tone = -1 - Tones.Step(Math.Clamp(0.62f + waves * 0.12f - 0.3f * worn, 0, 1), 5, 0.2f);
            }
            else if (IsOnStand(side, along, waves)) tone = -1.2f - waves * 0.1f;
            else if (MathF.Abs(side) < edge * 1.5f && along > -wide * 0.3f && along < end + wide * 0.3f) tone = 0.52f + waves * 0.09f;
            if (coast < shore * 0.05f) tone = 0.95f;
            float far = MathF.Sqrt(place.X * place.X + place.Z * place.Z);
            var colour = tone < 0 ? Vector3.Lerp(tones[3] * 0.84f, tones[4], -1 - tone) : tones.Flat(tone, 7, 0.2f);
            // At the shore the cover is the part of the row that is still land: 2 metres left of
            // the 8 that a row spans give 0.25.
            return new(Vector3.Lerp(colour, light.Haze, 0.9f * (1 - MathF.Exp(-far / light.Visibility))), Math.Clamp(coast / MathF.Max(0.1f, deep), 0, 1));
        });

        // Round, each at the end of a short track of its own length, and never two opposite to each other.
        bool IsOnStand(float side, float along, float rough)
        {
            // Without this return Clamp would get an upper limit of -1 and throw.
            if (stands == 0) return false;

            // The two sides are half a gap apart: 900 metres with 4 stands give a gap of 200, so
            // one side has 100, 300, 500 and 700, the other 200, 400, 600 and 800, before chance
            // shifts them.
            float gap = end / (stands + 0.5f), first = gap * (side > 0 ? 0.5f : 1);
            int number = (int)Math.Clamp(MathF.Round((along - first) / gap), 0, stands - 1);
            float chance = Noise.At(number * 3.7f, side > 0 ? 0.5f : 20.5f, seed + 90) - 0.5f;
            // Both are measured from the middle of the stand. One chance moves it along the strip
            // and away from it, which also sets the length of its track.
            float off = along - first - gap * (number + 0.5f * chance), beside = MathF.Abs(side) - wide * (1.35f + 0.9f * chance);
            float radius = wide * 0.3f + rough * 0.7f;
            // Either inside the round stand, or on the track: a band 0.16 of the strip's width
            // across, between the strip and the stand's middle.
            return off * off + beside * beside < radius * radius || beside < 0 && MathF.Abs(off) < wide * 0.08f;
        }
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
        // t runs from 0 at the foot to 1 at the crown. Its square keeps the foot upright and puts
        // most of the lean at the top.
        Vector2 Trunk(float t) => new(x + lean * t * t, foot - high * t);
        using (var trunk = new SKPath())
        {
            float thick = high * 0.017f;
            // Up the left side and back down the right gives one closed outline.
            trunk.AddPoly([.. Enumerable.Range(0, 25).Select(i => Bark(i, -1)), .. Enumerable.Range(0, 25).Select(i => Bark(24 - i, 1))]);
            canvas.DrawPath(trunk, dark);

            SKPoint Bark(int i, int side)
            {
                var middle = Trunk(i / 24f);
                return new(middle.X + side * thick * (1.5f - i / 24f * 0.8f + (i % 2) * 0.1f), middle.Y);
            }
        }
        using (var grass = new SKPath())
        {
            for (int i = 0; i < 26; i++)
            {
                float at = x + dice.Around(high * 0.09f);
                float tall = high * dice.Between(0.02f, 0.075f) * (1 - MathF.Abs(at - x) / (high * 0.11f)), tip = at + dice.Around(tall * 0.9f);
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
            float angle = leaf / 12f * 4.1f - 2.05f + dice.Around(0.18f), reach = high * dice.Between(0.28f, 0.4f);
            // Fronds droop more the further they point sideways: by 0.12 of their reach when
            // upright, by about 0.74 at the outermost.
            float droop = reach * (0.12f + 0.62f * MathF.Pow(MathF.Abs(MathF.Sin(angle / 1.35f)), 2));
            var way = new Vector2(MathF.Sin(angle), -MathF.Cos(angle) * 0.62f);
            Vector2 end = crown + way * reach + new Vector2(0, droop), bend = crown + way * reach * 0.62f - new Vector2(0, reach * 0.16f);
            Vector2 Rib(float t) => crown * (1 - t) * (1 - t) + bend * 2 * t * (1 - t) + end * t * t;
            var paint = leaf % 3 == 1 ? pale : dark;
            using var frond = new SKPath();
            const int Blades = 30;
            for (int i = 2; i <= Blades; i++)
            {
                float t = i / (float)Blades, size = reach * (0.07f + 0.2f * MathF.Sin(MathF.Pow(t, 0.8f) * MathF.PI * 0.93f))
                    * dice.Between(0.8f, 1.15f);
                Vector2 a = Rib(t - 0.02f), b = Rib(t), along = Vector2.Normalize(Rib(MathF.Min(1, t + 0.03f)) - Rib(t - 0.03f));
                foreach (int side in new[] { 1, -1 })
                {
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
        for (int nut = 0; nut < 5; nut++)
            canvas.DrawCircle(crown.X + dice.Around(high * 0.022f), crown.Y + high * 0.018f + dice.Around(high * 0.01f), high * 0.011f, dark);
    }
}
