/*
 * Draws a three-dimensional body onto a plate in a few flat tones. Place makes the matrix that
 * sets a model into the world, and Draw takes it to move, cut and project the faces. It fills them
 * into a depth and a colour buffer finer than the picture, then averages these down to pixels with
 * dark lines where depth jumps. Shade, DeckColour and Marking choose the tone of a sample from its
 * place on the model. Reflections and ground shadows take the same path with moved corners, and
 * propellers are drawn over the finished body.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Where the light comes from, the colours of a lit body from dark to light, and the air between it and the eye.</summary>
sealed record Lighting(Vector3 Sun, Tones Steel, IReadOnlyDictionary<string, Tones> Liveries, Tones Deck, Vector3 Haze, float Visibility,
    int Year);

/// <summary>Draws a body in a few flat tones, as a poster painter would.</summary>
static class Sculptor
{
    /// <summary>
    /// A corner after projection. Screen.Z is the distance ahead of the eye, and Model stays in the
    /// body's own axes, so that planks and markings stick to it.
    /// </summary>
    readonly record struct Seen(Vector3 Screen, Vector3 Normal, Vector3 Model);

    /// <summary>Turns a model's axes into the world's: where its middle lies, where it heads, how it climbs and leans.</summary>
    public static Matrix4x4 Place(Vector3 at, float length, float heading, float climb = 0, float lean = 0)
    {
        var (sh, ch) = MathF.SinCos(heading * MathF.PI / 180);
        var (sp, cp) = MathF.SinCos(climb * MathF.PI / 180);
        var (sl, cl) = MathF.SinCos(lean * MathF.PI / 180);
        // The order in the cross product matters: with heading 0 it is Z cross X, which gives up;
        // swapped, the model would stand on its head.
        Vector3 ahead = new(sh * cp, sp, ch * cp), level = new(ch, 0, -sh), above = Vector3.Cross(ahead, level);
        // A positive lean lowers the right side. The origin lies half a length ahead of the given
        // place, because the model counts X from its front end towards the stern.
        Vector3 right = level * cl - above * sl, up = above * cl + level * sl, origin = at + ahead * length / 2;
        // The rows are the model's X, Y and Z axes in the world, then the origin. A model of 200
        // metres, heading 0 at Z 1000, has its front end at 1100 and its middle, X 100, at 1000.
        return new(-ahead.X, -ahead.Y, -ahead.Z, 0, up.X, up.Y, up.Z, 0, right.X, right.Y, right.Z, 0, origin.X, origin.Y, origin.Z, 1);
    }

    /// <param name="dim">How much darker it is than the light would have it.</param>
    /// <param name="mirrored">Its reflection in the water instead.</param>
    /// <param name="air">How much of it the haze hides, if not as much as its distance tells.</param>
    /// <param name="ground">Its shadow on the ground at that height instead.</param>
    public static void Draw(Plate plate, Camera camera, Body body, Matrix4x4 world, Lighting light, float dim = 0, bool mirrored = false,
        float? air = null, float? ground = null)
    {
        // Corners nearer than this, or behind the eye, can't be projected, so faces are cut there.
        const float Near = 0.4f;
        // Rows 2 and 3 as Place lays them down; Shade uses them to tell top, belly and sides of a
        // body that leans.
        Vector3 up = new(world.M21, world.M22, world.M23), right = new(world.M31, world.M32, world.M33);
        var faces = new List<(Seen A, Seen B, Seen C, Material Material)>(body.Faces.Count);
        SKRect bounds = SKRect.Empty;

        (Vector3 World, Vector3 Normal, Vector3 Model) Moved(Corner c)
        {
            var place = Vector3.Transform(c.Place, world);
            // Flips the body about the sea at height 0, a little shortened. The normal isn't
            // flipped with it.
            if (mirrored) place.Y *= -0.9f;
            // Pushes a corner down to the floor and away from the sun by 0.7 of its height. With
            // Sun.X at 0.6, a corner 10 metres up lands 4.2 metres to the left.
            if (ground is { } floor) place = new(place.X - light.Sun.X * (place.Y - floor) * 0.7f, floor,
                place.Z - light.Sun.Z * (place.Y - floor) * 0.7f);
            return (place, Vector3.TransformNormal(c.Normal, world), c.Place);
        }
        foreach (var (a, b, c, material) in body.Faces)
        {
            var corners = new List<(Vector3 World, Vector3 Normal, Vector3 Model)> { Moved(a), Moved(b), Moved(c) };
            float[] ahead = [.. corners.Select(p => camera.See(p.World).Z)];
            if (ahead.All(z => z < Near)) continue;
            if (ahead.Any(z => z < Near))
            {
                var kept = new List<(Vector3, Vector3, Vector3)>();
                // Goes round the three edges, keeps the corners far enough ahead and adds a point
                // where an edge crosses the limit. One corner kept gives a triangle, two give four
                // corners.
                for (int i = 0; i < 3; i++)
                {
                    int j = (i + 1) % 3;
                    var (p, q) = (corners[i], corners[j]);
                    if (ahead[i] >= Near) kept.Add(p);
                    if (ahead[i] >= Near == ahead[j] >= Near) continue;
                    // Only edges with ends on different sides get here, so the divisor isn't 0.
                    // From 2 to -1.2, t is -1.6 / -3.2 = 0.5.
                    float t = (Near - ahead[i]) / (ahead[j] - ahead[i]);
                    kept.Add((Vector3.Lerp(p.World, q.World, t), Vector3.Lerp(p.Normal, q.Normal, t), Vector3.Lerp(p.Model, q.Model, t)));
                }
                corners = kept;
            }
            Seen[] seen = [.. corners.Select(p => new Seen(camera.See(p.World), p.Normal, p.Model))];
            // Splits the corners into a fan: three make one triangle, four make two.
            for (int i = 2; i < seen.Length; i++) faces.Add((seen[0], seen[i - 1], seen[i], material));
            foreach (var s in seen)
            {
                var spot = new SKRect(s.Screen.X - 1, s.Screen.Y - 1, s.Screen.X + 1, s.Screen.Y + 1);
                if (bounds.IsEmpty) bounds = spot; else bounds.Union(spot);
            }
        }
        // Also ends here when no face was left, since empty bounds meet nothing.
        if (!bounds.IntersectsWith(new SKRect(0, 0, plate.Width, plate.Height))) return;

        var part = SKRectI.Ceiling(bounds);
        // Rounding up can move the left and top edges inwards; the extra pixels win that back. The
        // cut to the plate comes last, so the buffers don't reach past it.
        part.Inflate(2, 2);
        part.Intersect(new SKRectI(0, 0, plate.Width, plate.Height));
        // Samples along each side of a pixel. Small bodies get 4 by 4, as their details need it;
        // large ones get 2 by 2, to keep the buffers in bounds.
        int fine = part.Width > 700 ? 2 : part.Width > 160 ? 3 : 4, wide = part.Width * fine, high = part.Height * fine;
        // Holds 1 / distance, so a larger value is nearer and 0 means that nothing is there.
        float[] depth = new float[wide * high];
        var colours = new Vector3[wide * high];
        // The whole body gets the haze of its middle, at most 0.7. At a distance equal to the
        // visibility it is 0.7 * 0.63 = 0.44.
        float middle = camera.See(Vector3.Transform(new(body.Length / 2, 0, 0), world)).Z,
            haze = air ?? 0.7f * (1 - MathF.Exp(-middle / light.Visibility));
        var steel = light.Liveries.GetValueOrDefault(body.Nation, light.Steel).Towards(light.Haze, haze);
        var deck = light.Deck.Towards(light.Haze, haze);

        bool isLand = body.Nation == "land";
        const int Bands = 4;
        Parallel.For(0, Bands, band =>
        {
            // The bands share no row, so they write to both buffers without locks. For 10 rows
            // they start at 0, 2, 5 and 7.
            int first = high * band / Bands, last = high * (band + 1) / Bands;
            foreach (var (a, b, c, material) in faces)
            {
                Vector2 A = At(a), B = At(b), C = At(c);
                // Twice the area, with a sign for the winding. Dividing by it below makes the
                // weights positive either way, so both sides of a face are drawn.
                float area = (B.X - A.X) * (C.Y - A.Y) - (C.X - A.X) * (B.Y - A.Y);
                if (MathF.Abs(area) < 1e-6f) continue;
                // Takes in only samples whose centre, at x + 0.5, can lie inside. A left edge at
                // 3.2 starts at x = 3.
                int x0 = Math.Max(0, (int)MathF.Ceiling(MathF.Min(A.X, MathF.Min(B.X, C.X)) - 0.5f)),
                    x1 = Math.Min(wide - 1, (int)MathF.Floor(MathF.Max(A.X, MathF.Max(B.X, C.X)) - 0.5f));
                int y0 = Math.Max(first, (int)MathF.Ceiling(MathF.Min(A.Y, MathF.Min(B.Y, C.Y)) - 0.5f)),
                    y1 = Math.Min(last - 1, (int)MathF.Floor(MathF.Max(A.Y, MathF.Max(B.Y, C.Y)) - 0.5f));
                // 1 / distance runs evenly across the screen, while distance itself doesn't.
                float za = 1 / a.Screen.Z, zb = 1 / b.Screen.Z, zc = 1 / c.Screen.Z;
                for (int y = y0; y <= y1; y++)
                    for (int x = x0; x <= x1; x++)
                    {
                        float px = x + 0.5f, py = y + 0.5f;
                        float u = ((B.X - px) * (C.Y - py) - (C.X - px) * (B.Y - py)) / area,
                            v = ((C.X - px) * (A.Y - py) - (A.X - px) * (C.Y - py)) / area, w = 1 - u - v;
                        if (u < 0 || v < 0 || w < 0) continue;
                        float near = u * za + v * zb + w * zc;
                        int at = y * wide + x;
                        // On a tie the face that comes earlier in the list stays.
                        if (near <= depth[at]) continue;
                        // Corrects the weights for perspective. Halfway on the screen between
                        // corners 10 and 30 away, the nearer one weighs 0.05 / 0.067 = 0.75.
                        float p = u * za / near, q = v * zb / near, r = w * zc / near;
                        // Land below its own zero height is left out before the depth is written,
                        // so it hides nothing either.
                        if (isLand && a.Model.Y * p + b.Model.Y * q + c.Model.Y * r < 0) continue;
                        depth[at] = near;
                        // Goes back from samples to picture coordinates, which the line of sight
                        // in Shade needs.
                        colours[at] = Shade(material, a.Normal * p + b.Normal * q + c.Normal * r,
                            a.Model * p + b.Model * q + c.Model * r, px / fine + part.Left, py / fine + part.Top);
                    }
            }
        });

        int[] pixels = new int[part.Width * part.Height];
        float edge = body.Gap;
        // Rows only read the two buffers and write their own pixels, so their order doesn't
        // matter.
        Parallel.For(0, part.Height, new ParallelOptions { MaxDegreeOfParallelism = 4 }, y =>
        {
            for (int x = 0; x < part.Width; x++)
            {
                var sum = Vector3.Zero;
                int covered = 0;
                // Waves pull a reflection to and fro.
                int pull = mirrored ? (int)((Noise.Many(x / 90f, y / (3f + y * 0.03f), 8, 2) - 0.5f) * (8 + y * 0.35f)) * fine : 0;
                for (int j = 0; j < fine; j++)
                    for (int i = 0; i < fine; i++)
                    {
                        int sx = Math.Clamp(x * fine + i + pull, 0, wide - 1), sy = y * fine + j, at = sy * wide + sx;
                        if (depth[at] == 0) continue;
                        covered++;
                        // What stands before something farther away gets a darker line behind it.
                        float far = 1 / depth[at], line = 1;
                        // Compares with the samples one whole pixel to the left, right and below.
                        // The line falls on the farther surface, where the neighbour is nearer by
                        // more than the body's gap.
                        if (sx >= fine && depth[at - fine] > 0 && far - 1 / depth[at - fine] > edge) line = 0.72f;
                        else if (sx + fine < wide && depth[at + fine] > 0 && far - 1 / depth[at + fine] > edge) line = 0.72f;
                        else if (sy + fine < high && depth[at + fine * wide] > 0 && far - 1 / depth[at + fine * wide] > edge) line = 0.72f;
                        // Haze weakens the line: 0.72 in clear air becomes 0.84 at a haze of 0.44.
                        sum += colours[at] * (line + (1 - line) * haze);
                    }
                if (covered == 0) continue;
                // A shadow needs no shading: one dark tone, with the covered share as its
                // strength.
                if (ground != null)
                {
                    pixels[y * part.Width + x] = Plate.Packed(new Vector4(light.Steel[0], 0.45f * covered / (fine * fine)));
                    continue;
                }
                // The colour is averaged over covered samples only, and the empty ones lower the
                // opacity instead, so edges don't turn dark. A reflection fades from 0.62 at the
                // top to about 0.22 at the bottom.
                pixels[y * part.Width + x] = Plate.Packed(new Vector4(sum / covered * (1 - dim),
                    covered / (float)(fine * fine) * (mirrored ? 0.62f * (1 - 0.65f * y / part.Height) : 1)));
            }
        });
        plate.Draw(pixels, part.Width, part.Height, new SKRect(part.Left, part.Top, part.Right, part.Bottom));
        if (!mirrored && ground == null) Propellers();

        Vector2 At(Seen s) => new((s.Screen.X - part.Left) * fine, (s.Screen.Y - part.Top) * fine);

        Vector3 Shade(Material material, Vector3 normal, Vector3 model, float x, float y)
        {
            // A mix of three normals is shorter than 1 and would darken the tone.
            normal = Vector3.Normalize(normal);
            var look = Vector3.Normalize(camera.Look(x, y));
            // Since both sides of a face are drawn, the normal is turned to face the eye.
            if (Vector3.Dot(normal, look) > 0) normal = -normal;
            // Before the noise, the tone lies between 0.1, facing down and unlit, and 0.98, facing
            // up under a sun straight above.
            float lit = MathF.Max(0, Vector3.Dot(normal, light.Sun)), tone = 0.1f + 0.2f * (normal.Y * 0.5f + 0.5f) + 0.68f * lit;
            // A brush never lays a tone quite evenly.
            tone += (Noise.Many(x / 60, y / 16, 5, 2) - 0.5f) * 0.035f;
            switch (material)
            {
                case Material.Steel when body.Nation == "" && model.Y < 1: tone *= 0.45f; break;
                case Material.Deck: return DeckColour(model, tone);
                case Material.Dark: return steel.Flat(tone * 0.3f, 5, 0.15f);
                case Material.Light: tone += 0.12f; break;
                case Material.Ground:
                    // Metres to a pixel at this distance. It coarsens the patterns of far land,
                    // which would otherwise become too fine to see.
                    float wood = middle / camera.Focus;
                    if (model.Y < body.Beach * (0.35f + 1.1f * Noise.Many(model.X / (30 + wood * 12), model.Z / 60, 25,
                        2))) return steel[steel.Count - 1] * (0.82f + 0.25f * tone);
                    tone += (Noise.Many(model.X / (5 + wood * 5), model.Z / (8 + wood * 9), 15, 3) - 0.5f) * 0.3f - 0.08f;
                    break;
                case Material.Glass: return steel.Flat(0.25f + tone * 0.9f + 0.35f
                    * MathF.Pow(MathF.Max(0, Vector3.Dot(Vector3.Reflect(look, normal), light.Sun)), 6), 5, 0.15f);
                case Material.Skin:
                    // Measured against the body's own axes, so a banking aircraft keeps its pale
                    // belly.
                    float above = Vector3.Dot(normal, up), across = Vector3.Dot(normal, right);
                    // Marking colours haven't been through the haze as steel has, so it is mixed
                    // in here, after a little steel tone.
                    if (Marking(model, above, across) is { } colour) return Vector3.Lerp(Vector3.Lerp(colour * MathF.Min(0.95f,
                        0.35f + 0.8f * tone), steel.At(tone), 0.18f), light.Haze, haze);
                    // Dark above, pale below
                    tone = above < -0.25f ? tone * 0.6f + 0.4f : tone * 0.74f;
                    break;
            }
            return steel.Flat(tone, 5, 0.15f);
        }

        Vector3 DeckColour(Vector3 p, float tone)
        {
            // Also keeps the division by FlightDeck below from a 0.
            if (body.FlightDeck == 0) return deck.Flat(tone, 5, 0.15f);
            float metres = middle / camera.Focus, along = p.X / body.Length, across = p.Z / body.FlightDeck;
            // Planks run athwart, in fields.
            if (metres < 0.12f) tone += (Noise.At(MathF.Floor(p.X / 0.6f) * 7.7f,
                MathF.Floor(p.Z / 6 + MathF.Floor(p.X / 0.6f) * 0.37f) * 3.1f, 3) - 0.5f) * 0.09f - (p.X % 4.8f < 0.16f + metres ? 0.1f : 0);
            // The centre line is dashed, 5.5 metres in every 9, but unbroken on decks with a disc.
            // It widens with distance so that it doesn't vanish.
            bool line = MathF.Abs(p.Z) < 0.32f + metres * 0.35f && (body.HasDisc || p.X % 9 < 5.5f);
            foreach (float lift in new[] { 0.2f, 0.47f, 0.76f })
            {
                float dx = MathF.Abs(along - lift) * body.Length, dz = MathF.Abs(p.Z);
                // Only the rim of a square of 14.4 metres is drawn. Returning here lets the lifts
                // lie over the disc and the lines, as the disc lies over the lines.
                if (dx < 7.2f && dz < 7.2f && (dx > 6.9f - metres * 0.3f || dz > 6.9f - metres * 0.3f)) return deck.Flat(tone - 0.3f, 6);
            }
            if (body.HasDisc && Vector2.Distance(new(p.X, p.Z), new(body.Length * 0.115f, 0)) < body.FlightDeck * 0.52f)
                return Vector3.Lerp(Tones.Colour("b5392c") * (0.5f + 0.6f * tone), light.Haze, haze);
            if (line || body.HasDisc && MathF.Abs(MathF.Abs(across) - 0.72f) < 0.02f) tone += 0.34f;
            return deck.Flat(tone, 6, 0.15f);
        }

        Vector3? Marking(Vector3 p, float above, float across)
        {
            foreach (var (place, radius, onWing) in body.Marks)
            {
                // Marks are tested by place alone, so without this a wing mark would also colour
                // the fuselage below it, and a side mark the wing.
                if (onWing ? MathF.Abs(above) < 0.55f : MathF.Abs(across) < 0.45f) continue;
                // The American star stood on one wing above, on the other below.
                if (onWing && body.Nation == "usa" && place.Z * above > 0) continue;
                // Measured in radii from the mark's centre, so 1 is the rim.
                float x = (p.X - place.X) / radius, y = (onWing ? p.Z - place.Z : p.Y - place.Y) / radius, far = MathF.Sqrt(x * x + y * y);
                // The side bars reach from 0.9 to 2 radii, so they must be tested before
                // everything beyond the rim is dropped.
                if (body.Nation == "usa" && light.Year >= 1943 && MathF.Abs(onWing ? x : y) < 0.26f
                    && MathF.Abs(onWing ? y : x) is > 0.9f and < 2) return new(0.9f, 0.9f, 0.86f);
                if (far > 1) continue;
                if (body.Nation == "japan") return Tones.Colour("b2382b");
                if (body.Nation == "britain") return far < 0.35f ? Tones.Colour("a8382e") : far < 0.62f ? new(0.9f, 0.88f, 0.82f)
                    : Tones.Colour("24405f");
                // Nations not handled above also get the star, up to 1941 with a red centre.
                if (light.Year <= 1941 && far < 0.3f) return Tones.Colour("b5392c");
                // Counts the angle in fifths of a turn from a point that looks forward on a wing
                // and up on a side. The turn to the nearest point is then at most 36 degrees.
                float point = (onWing ? MathF.Atan2(y, -x) : MathF.Atan2(x, y)) / (MathF.Tau / 5),
                    turn = MathF.Abs(point - MathF.Round(point)) * MathF.Tau / 5;
                // A star's edge runs from its point to the inner corner.
                float reach = 0.223f / (0.223f * MathF.Cos(turn) + 0.693f * MathF.Sin(turn));
                // The edge lies at 1 on a point of the star and at about 0.38 in an inner corner;
                // what is farther out belongs to the blue disc.
                return far < reach * 0.98f ? new(0.92f, 0.91f, 0.86f) : Tones.Colour("24405f");
            }
            return null;
        }

        void Propellers()
        {
            foreach (var (centre, radius) in body.Propellers)
            {
                using var disc = new SKPath();
                for (int i = 0; i < 40; i++)
                {
                    var (s, c) = MathF.SinCos(i * MathF.Tau / 40);
                    // The disc stands 0.1 metres before its centre, as the model's X grows towards
                    // the tail.
                    var seen = camera.See(Vector3.Transform(centre + new Vector3(-0.1f, s * radius, c * radius), world));
                    // Stops at the first point too near to project, and leaves out the propellers
                    // that follow as well.
                    if (seen.Z < Near) return;
                    if (i == 0) disc.MoveTo(seen.X, seen.Y); else disc.LineTo(seen.X, seen.Y);
                }
                disc.Close();
                // A faint fill with a stronger rim reads as a turning blade, and what lies behind
                // shows through.
                using var paint = new SKPaint { Color = Tones.Sk(steel.At(0.95f), 0.16f), IsAntialias = true };
                plate.Canvas.DrawPath(disc, paint);
                paint.Color = Tones.Sk(steel.At(0.95f), 0.3f);
                paint.IsStroke = true;
                paint.StrokeWidth = 0.8f;
                plate.Canvas.DrawPath(disc, paint);
            }
        }
    }
}
