/*
 * Draws the ships, aircraft, fire, smoke, shots and small craft of a scene, one method for each
 * kind of order. Solid things are built as a Body in their own measure, placed by a matrix and
 * drawn by Sculptor; smoke, flames and spray are Heaps of puffs; lights are gradients laid on the
 * canvas with Screen blending, which can only brighten. Everything goes straight onto the shared
 * plate, so within a method what lies behind has to be drawn first. Chance comes from the scene's
 * seed plus numbers of the order, so the same scene gives the same picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Ships, aircraft and what they do to one another.</summary>
sealed partial class Scene
{
    /// <summary>
    /// Both scales run from dark to light, the order in which the tones made up in Splash and
    /// StarShell are given too.
    /// </summary>
    static readonly Tones sootByDay = Tones.Read(["#14181d", "#24292e", "#3d4043", "#625f5b", "#8a8277"]);
    static readonly Tones flames = Tones.Read(["#a8401f", "#d9601f", "#f29a36", "#ffd678", "#fff6d2"]);

    /// <summary>
    /// Read anew at each use, so a soot line in the scene changes the smoke of ships, flak and
    /// trails alike, unless an order brings its own colours.
    /// </summary>
    Tones Soot => text.Has("soot") ? One("soot").Colours()! : sootByDay;

    // ship CLASS X WATERLINE heading size
    void Ship(Order order)
    {
        var ship = library.Ships[order.Word(0)];
        var place = Anchorage(order);
        float size = order.Get("size", 1), heading = order.Get("heading", 90), far = camera.See(place).Z, pixel = far / camera.Focus;
        // The body is built before it is scaled, so the size of a pixel is divided by the scale:
        // half a metre per pixel at size 2 counts as 0.25. Deck cargo is added before the first
        // Draw, so the mirror image carries it as well.
        var body = ShipShape.Build(ship, library.Fittings, pixel / size, order.Get("train", 0));
        if (order.Has("deckload")) Spot(body, ship, order);
        // Row vectors are multiplied from the left, so the scale acts first and the placing after
        // it; the other way round the ship's position would be scaled too.
        var world = Matrix4x4.CreateScale(size) * Sculptor.Place(place, ship.Length * size, heading, order.Get("sunk", 0), order.Get("list", 0));
        // The mirror image goes down before steam and hull, which then cover it.
        if (camera.Eye < 90 && !order.Has("behind")) Sculptor.Draw(plate, camera, body, world, light, 0.35f, mirrored: true);
        Vector3 On(float percent, float up) => camera.See(Vector3.Transform(new Vector3(ship.Length * percent / 100, up, 0), world));

        // Fires stand on the flight deck, or at 4.5 per cent of the length where a ship has none.
        // Length is in pixels: 250 metres at half a metre per pixel make 500.
        float deck = ship.Has("flight") ? ship.Entries("flight").First()[1] : ship.Length * 0.045f, length = ship.Length * size / pixel;
        float drift = order.Get("drift", 12);
        if (order.Has("steam"))
            foreach (var funnel in ship.Entries("funnel"))
            {
                var mouth = On((funnel.From + funnel.To) / 2, funnel[1]);
                // Funnel ends are in per cent of the ship's length, so dividing by 260 gives a
                // little less than half the funnel's width: 6 per cent of 500 pixels make a radius
                // of 11.5.
                float r = length * (funnel.To - funnel.From) / 260;
                Heap.Smoke(mouth.X, mouth.Y, Y(order.Get("steam", 6)), X(drift), r, r * 5, seed + (int)mouth.X, 1)
                    .Paint(plate, Soot.Towards(light.Haze, 0.25f + 0.5f * (1 - MathF.Exp(-far / light.Visibility))), Fall, 0.6f);
            }
        // The hull follows the steam and hides its foot, while the fires below come after the hull
        // and stand in front of it.
        Sculptor.Draw(plate, camera, body, world, light, order.Get("dim", 0) / 100);
        foreach (float percent in order.Numbers("fire"))
        {
            var at = On(percent, deck);
            float r = length * 0.05f;
            if (order.Has("smoke"))
                Heap.Smoke(at.X, at.Y - r, Y(order.Get("smoke", 30)), X(drift), r * 1.1f, r * order.Get("smoke", 6, 1),
                    seed + (int)percent, 0.5f)
                    .Paint(plate, Soot.Towards(light.Haze, 0.5f * (1 - MathF.Exp(-far / light.Visibility))), Fall, 0.95f, 0.03f);
            Fire(at.X, at.Y - r * 0.2f, r * 1.25f, order);
        }
    }

    /// <summary>Aircraft stand on the after part of a flight deck.</summary>
    void Spot(Body body, Block ship, Order order)
    {
        // First throws if the ship has no flight deck, so a deckload belongs only on ships with
        // one.
        var deck = ship.Entries("flight").First();
        var plane = PlaneShape.Build(library.Planes[order.Text("deckload")], wheels: true);
        int count = int.Parse(order.Text("deckload", 1));
        // Rows lie 0.92 of an aircraft's length apart and count forward from the after end. A ship
        // of 250 metres with its deck ending at 98 and aircraft of 10 metres starts at 235 - 10 =
        // 225.
        float step = plane.Length * 0.92f, x = ship.Length * (deck.To - 4) / 100 - plane.Length;
        for (int i = 0; i < count; i++)
        {
            // Aircraft stand in pairs, numbers 0 and 1 in row 0, 2 and 3 in row 1. One side is
            // moved on by 0.4 of a step so that the pairs are staggered.
            int row = i / 2, side = i % 2 == 0 ? 1 : -1;
            body.Add(plane, new(x - row * step - (side > 0 ? step * 0.4f : 0), deck[1] + PlaneShape.Stand, side * body.FlightDeck * 0.45f), 0);
        }
    }

    // plane TYPE X Y SPAN heading climb lean; its span in per cent of the picture's width
    void Plane(Order order)
    {
        if (!library.Planes.TryGetValue(order.Word(0), out var plane))
            throw new FormatException($"{text.Name}: nobody knows the aircraft {order.Word(0)}.");

        var body = PlaneShape.Build(plane, order.Has("loaded"), order.Has("wheels") || order.Has("place"));
        float heading = order.Get("heading", 90), climb = order.Get("climb", 0), lean = order.Get("lean", 0), dim = order.Get("dim", 0) / 100;
        if (order.Has("place"))
        {
            // On its wheels: metres to the right, up and ahead.
            var stand = new Vector3(order.Get("place", 0), order.Get("place", 0, 1) + PlaneShape.Stand, order.Get("place", 0, 2));
            // A standing aircraft gets a fixed climb of 10 instead of the order's climb and lean.
            // The ground height in the first Draw works out as the order's own height plus 0.02,
            // and the aircraft itself is drawn over that pass.
            var world = Sculptor.Place(stand, plane.Length * 0.6f, heading, climb: 10);
            Sculptor.Draw(plate, camera, body, world, light, ground: stand.Y - PlaneShape.Stand + 0.02f);
            Sculptor.Draw(plate, camera, body, world, light, dim);
            return;
        }
        // The air between counts as if the picture were narrower than life: small aircraft are far away.
        var near = light with { Visibility = light.Visibility * order.Get("near", 0.16f) };
        // The farthest of a flight first
        for (int i = (int)order.Get("count", 1) - 1; i >= 0; i--)
        {
            // The distance follows from the wanted width: with focus 2000, a span of 12 metres
            // shown 60 pixels wide lies 400 metres away. A shrink of 0.8 puts the next one at 500,
            // which is why the loop counts down.
            float far = camera.Focus * plane.Number("span") / (X(order[3]) * MathF.Pow(order.Get("shrink", 1), i));
            var place = new Vector3(0, camera.Eye, 0) + camera.Look(X(order[1] + i * order.Get("step", 0)),
                Y(order[2] + i * order.Get("step", 0, 1))) * far;
            // Small turns by number keep a flight from looking stamped, while number 0 keeps the
            // heading and lean of the order exactly.
            Sculptor.Draw(plate, camera, body, Sculptor.Place(place, plane.Length * 0.75f, heading + i % 2 * 1.5f, climb,
                lean + i % 3 * 2), near, dim);
        }
    }

    // smoke X Y HEIGHT DRIFT size FROM TO
    void Smoke(Order order) =>
        Heap.Smoke(X(order[0]), Y(order[1]), Y(order[2]), X(order[3]), X(order.Get("size", 0.6f)), X(order.Get("size", 4, 1)),
            seed + (int)order[0] * 3, order.Get("flat", 0.6f))
            .Paint(plate, (order.Colours() ?? Soot).Towards(light.Haze, order.Get("haze", 0) / 100), Fall, order.Get("cover", 95) / 100, 0.03f);

    /// <summary>
    /// The glow comes first so that the flames stand in front of it. The heap is a short plume that
    /// narrows from 0.5 to 0.25 of the size, where the smoke of a ship widens.
    /// </summary>
    void Fire(float X, float y, float size, Order order)
    {
        Glow(X, y, size * 5.5f, new(1, 0.55f, 0.2f), 0.5f);
        Heap.Smoke(X, y + size * 0.3f, size * 1.7f, size * 0.3f, size * 0.5f, size * 0.25f, seed + (int)X, 0.2f)
            .Paint(plate, flames, Vector3.UnitZ, 0.96f, 0.09f, glows: true, soft: MathF.Max(1.5f, size * 0.14f));
    }

    /// <summary>
    /// Strength falls to 30 per cent at about a third of the radius and to nothing at the rim, so
    /// the circle shows no edge.
    /// </summary>
    void Glow(float x, float y, float radius, Vector3 colour, float strength)
    {
        using var shader = SKShader.CreateRadialGradient(new(x, y), radius,
            [Tones.Sk(colour, strength), Tones.Sk(colour, strength * 0.3f), Tones.Sk(colour, 0)], [0, 0.35f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Screen };
        plate.Canvas.DrawCircle(x, y, radius, paint);
    }

    // flak X Y WIDE HIGH count size: bursts all over an area
    void Flak(Order order)
    {
        // The dice are thrown in a fixed order, x, y, then size; one more throw in between would
        // move all later bursts.
        var dice = new Dice(seed + (int)order[0]);
        int count = (int)order.Get("count", 12);
        for (int i = 0; i < count; i++)
        {
            float x = X(order[0] + dice.Around(order[2] / 2)), y = Y(order[1] + dice.Around(order[3] / 2)),
                size = X(order.Get("size", 1)) * dice.Between(0.55f, 1.2f);
            Heap.Burst(x, y, size, seed + i * 7).Paint(plate,
                (order.Colours() ?? Soot).Towards(light.Haze, order.Get("haze", 20) / 100), Fall, 0.92f, 0.09f);
            // Numbers 0, 5 and 10 burn, so three of the usual twelve bursts show fire.
            if (i % 5 == 0 && order.Has("glow")) Fire(x, y, size * 0.3f, order);
        }
    }

    // splash X Y HEIGHT
    void Splash(Order order)
    {
        var white = text.Has("foam") ? One("foam").Colours()![0] : new Vector3(0.95f, 0.96f, 0.93f);
        // Without colours of its own, spray runs from mostly water, 72 per cent of the first sea
        // tone, up to pure foam, so it suits the sea around it.
        var tones = order.Colours() ?? new Tones(Vector3.Lerp(white, sea[0], 0.72f), Vector3.Lerp(white, sea[0], 0.45f),
            Vector3.Lerp(white, sea[1], 0.2f), white);
        // The factor 11 tells close neighbours apart: X 50 and 50.5 add 550 and 555 to the seed.
        Heap.Splash(X(order[0]), Y(order[1]), Y(order[2]), seed + (int)(order[0] * 11))
            .Paint(plate, tones.Towards(light.Haze, order.Get("haze", 0) / 100), Fall, 0.95f, 0.05f);
    }

    // tracer X Y X Y count spread: a string of lights on a flat curve
    void Tracer(Order order)
    {
        var dice = new Dice(seed + (int)(order[0] * 5 + order[2]));
        var colour = order.Colours()?[0] ?? new Vector3(1, 0.78f, 0.42f);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        for (int i = 0; i < order.Get("count", 3); i++)
        {
            float spread = order.Get("spread", 2), bow = Y(order.Get("up", 6)) * dice.Between(0.7f, 1.3f);
            Vector2 from = new(X(order[0]), Y(order[1])), to = new(X(order[2] + dice.Around(spread)), Y(order[3] + dice.Around(spread)));
            // 4t(1 - t) is 0 at both ends and 1 halfway, so the curve meets both points and rises
            // by bow in the middle; y grows downwards, hence the minus.
            Vector2 At(float t) => Vector2.Lerp(from, to, t) - new Vector2(0, bow * 4 * t * (1 - t));
            // A light covers 0.024 of the way and the next starts at least 0.05 further on, so
            // gaps remain. Each is drawn twice, a wide faint line first and a thin bright one on
            // top.
            for (float t = dice.Between(0, 0.1f); t < 1; t += dice.Between(0.05f, 0.13f))
            {
                Vector2 a = At(t), b = At(MathF.Min(1, t + 0.024f));
                paint.Color = Tones.Sk(colour, 0.25f);
                paint.StrokeWidth = 5;
                plate.Canvas.DrawLine(a.X, a.Y, b.X, b.Y, paint);
                paint.Color = Tones.Sk(Vector3.Lerp(colour, Vector3.One, 0.4f), 0.95f);
                paint.StrokeWidth = 1.7f;
                plate.Canvas.DrawLine(a.X, a.Y, b.X, b.Y, paint);
            }
        }
    }

    // beam X Y X Y width: a searchlight
    void Beam(Order order)
    {
        // The two points must differ, since a zero vector cannot be normalized.
        Vector2 from = new(X(order[0]), Y(order[1])), to = new(X(order[2]), Y(order[3])), along = Vector2.Normalize(to - from),
            side = new(-along.Y, along.X);
        float wide = X(order.Get("width", 3));
        var colour = order.Colours()?[0] ?? new Vector3(0.85f, 0.92f, 0.88f);
        // The narrower second cone lies over the first, and Screen adds the two into a brighter
        // core. Width counts to either side, so the far end is twice that wide, while the near end
        // starts at 2 pixels.
        foreach (float part in new[] { 1, 0.62f })
        {
            using var cone = new SKPath();
            cone.MoveTo(from.X - side.X, from.Y - side.Y);
            cone.LineTo(to.X - side.X * wide * part, to.Y - side.Y * wide * part);
            cone.LineTo(to.X + side.X * wide * part, to.Y + side.Y * wide * part);
            cone.LineTo(from.X + side.X, from.Y + side.Y);
            cone.Close();
            using var shader = SKShader.CreateLinearGradient(new(from.X, from.Y), new(to.X, to.Y),
                [Tones.Sk(colour, 0.42f), Tones.Sk(colour, 0.16f), Tones.Sk(colour, 0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader, IsAntialias = true, BlendMode = SKBlendMode.Screen };
            plate.Canvas.DrawPath(cone, paint);
        }
        Glow(from.X, from.Y, wide * 0.8f, colour, 0.9f);
    }

    // star X Y size: a star shell under its parachute
    void StarShell(Order order)
    {
        float x = X(order[0]), y = Y(order[1]), size = X(order.Get("size", 0.5f));
        var colour = order.Colours()?[0] ?? new Vector3(0.95f, 0.97f, 0.86f);
        Glow(x, y, size * 34, colour, 0.5f);
        Glow(x, y, size * 9, colour, 0.7f);
        // The trail of smoke starts above the light, drifts left and widens as it rises. It goes
        // over both glows but under the bright core, which is drawn last.
        Heap.Smoke(x, y - size * 2, size * 18, size * -5, size * 0.3f, size * 1.6f, seed + (int)x, 1)
            .Paint(plate, new Tones(light.Haze, colour * 0.7f, colour), Fall, 0.25f);
        using var paint = new SKPaint { Color = Tones.Sk(Vector3.Lerp(colour, Vector3.One, 0.7f)), IsAntialias = true };
        plate.Canvas.DrawCircle(x, y, size * 0.8f, paint);
    }

    // flash X Y SIZE heading: a gun's muzzle, its flame to the right (90) or left (270)
    void Flash(Order order)
    {
        // The sine makes the heading a direction on the picture: 90 gives 1, 270 gives -1, and 0
        // leaves the flame with no sideways reach.
        float x = X(order[0]), y = Y(order[1]), size = X(order[2]), way = MathF.Sin(order.Get("heading", 90) * MathF.PI / 180);
        Glow(x + way * size * 0.5f, y, size * 4.5f, new(1, 0.6f, 0.25f), 0.75f);
        var heap = new Heap();
        // The middle tongue reaches towards 1.7 sizes and the outer two towards 1.35, climbing at
        // 0.03, 0.2 and 0.37. Their puffs swell from 0.07 to about 0.24 of the size just past
        // halfway, then shrink again. All share one heap and are painted together.
        var dice = new Dice(seed + (int)(order[0] * 9));
        // Each barrel's tongue of flame
        for (int tongue = -1; tongue <= 1; tongue++)
            for (float t = 0; t < 1; t += 0.05f)
                heap.Add(x + way * size * t * (1.7f - 0.35f * MathF.Abs(tongue)),
                    y - size * t * (0.2f + tongue * 0.17f) + dice.Around(size * 0.04f), size * (0.07f + 0.17f * MathF.Sin(t * 2.9f)), 0,
                    1 - 0.3f * t);
        heap.Paint(plate, flames, Vector3.UnitZ, 1, 0.07f, glows: true, soft: size * 0.1f);
    }

    // trail X Y X Y size: what a burning aircraft leaves
    void Trail(Order order)
    {
        float x = X(order[0]), y = Y(order[1]), dx = X(order[2]) - x, dy = Y(order[3]) - y;
        var heap = new Heap();
        var dice = new Dice(seed + (int)order[0]);
        float from = X(order.Get("size", 0.2f)), to = X(order.Get("size", 1.2f, 1)), length = MathF.Sqrt(dx * dx + dy * dy);
        // The step is 0.35 of the present radius, so puffs overlap all the way and grow fewer as
        // they widen: radius 4 on 400 pixels moves t by 0.0035. The sizes must be above zero for t
        // to advance.
        for (float t = 0; t < 1;)
        {
            float r = from + (to - from) * t;
            heap.Add(x + dx * t + dice.Around(r * 0.6f), y + dy * t + dice.Around(r * 0.6f), r * dice.Between(0.7f, 1.1f),
                dice.Around(r), 1 - 0.8f * t * t);
            t += r * 0.35f / length;
        }
        heap.Paint(plate, (order.Colours() ?? Soot).Towards(light.Haze, order.Get("haze", 10) / 100), Fall,
            order.Get("cover", 90) / 100, 0.03f);
    }

    // hut X FOOT LENGTH heading: a tent or palm-thatched house, length in metres
    void Hut(Order order)
    {
        // A hut of 10 metres gets walls 2 high, a ridge at 4.6 and eaves 3.2 from the middle. The
        // walls stop at 0.85 of that, so the roof hangs over them.
        float length = order[2], half = length * 0.32f, wall = length * 0.2f, roof = length * 0.46f;
        var body = new Body { Length = length };
        body.Box(Material.Dark, 0, length, 0, wall, 0, half * 0.85f);
        Vector3 P(float x, float y, float z) => new(x, y, z);
        foreach (int side in new[] { 1, -1 })
        {
            body.Quad(Material.Light, P(-1, roof, 0), P(length + 1, roof, 0), P(length + 1, wall * 0.8f, side * half),
                P(-1, wall * 0.8f, side * half));
            // The loop over the two roof slopes also closes the gables, the near end of the body
            // at 0 on the first round and the one at length on the second.
            float end = side > 0 ? 0 : length;
            body.Triangle(Material.Steel, P(end, wall * 0.8f, half * 0.9f), P(end, roof, 0), P(end, wall * 0.8f, -half * 0.9f));
        }
        var place = camera.Sea(X(order[0]), Y(order[1]));
        // Colours in the order replace the steel tones in a copy of the light, so other things in
        // the scene keep theirs.
        Sculptor.Draw(plate, camera, body, Sculptor.Place(place, length, order.Get("heading", 60)),
            order.Colours() is { } tones ? light with { Steel = tones } : light);
    }

    // track X Y X Y: what a torpedo leaves, from where it is to where it came from
    void Track(Order order)
    {
        // Ends and edges are worked out on the water and only then seen through the camera, so
        // perspective narrows the far part by itself. The two ends must differ for along to have a
        // direction.
        Vector3 from = camera.Sea(X(order[0]), Y(order[1])), to = camera.Sea(X(order[2]), Y(order[3])),
            along = Vector3.Normalize(to - from), side = new(along.Z, 0, -along.X);
        var white = text.Has("foam") ? One("foam").Colours()![0] : new Vector3(0.93f, 0.95f, 0.93f);
        float length = Vector3.Distance(from, to);
        // Before the noise, the half width grows from 0.42 metres at the torpedo to 1.62 at the
        // old end. Hand also enters the noise, so the two edges waver differently.
        Vector3 Edge(float t, int hand) => camera.See(from + along * t * length + side * hand * order.Get("width", 1.2f) * (0.35f + t)
            * (0.7f + 0.6f * Noise.At(t * 24, hand, seed)));
        // Down one edge and back along the other, 122 points in all; without the reversed second
        // half the outline would cross itself.
        Vector3[] outline = [.. Enumerable.Range(0, 61).Select(i => Edge(i / 60f, 1)),
            .. Enumerable.Range(0, 61).Select(i => Edge(1 - i / 60f, -1))];
        using var path = new SKPath();
        path.AddPoly([.. outline.Select(p => new SKPoint(p.X, p.Y))]);
        using var shader = SKShader.CreateLinearGradient(new(X(order[0]), Y(order[1])), new(X(order[2]), Y(order[3])),
            [Tones.Sk(white, 0.85f), Tones.Sk(white, 0.4f), Tones.Sk(white, 0.08f)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        plate.Canvas.DrawPath(path, paint);
    }

    // boat X Y heading: a landing craft
    void Boat(Order order)
    {
        var body = new Body { Length = 11 };
        // The hull reaches 0.5 below the water, so no gap opens at the waterline. The dark box
        // starts inside it and shows just 0.06 above its top, narrower than the hull, which leaves
        // a steel rim around it.
        body.Box(Material.Steel, 1, 11, -0.5f, 1.5f, 0, 1.6f, -1.2f, 0.2f);
        body.Box(Material.Dark, 0.8f, 7.5f, 1.4f, 1.56f, 0, 1.2f);
        body.Box(Material.Steel, 8, 10, 1.4f, 2.1f, 0, 0.8f, 0.3f);
        Sculptor.Draw(plate, camera, body, Sculptor.Place(camera.Sea(X(order[0]), Y(order[1])), 11, order.Get("heading", 0)), light);
    }
}
