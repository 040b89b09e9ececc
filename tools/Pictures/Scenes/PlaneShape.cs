/*
 * Turns one aircraft's data into a Body of surfaces, with x running from nose to tail, y upwards
 * and z sideways. The static Build makes a new shape, lets the instance Build add hull, glass,
 * wings, fins, engines and undercarriage to the one shared body, and hands that body back. The
 * hull follows curves through the body stations, and each wing a Plan with a rule for its height.
 * Mirrored parts are made twice through sides. Propellers are listed along the way, and for a
 * parked aircraft turned into solid blades at the very end.
 */
using System.Numerics;

namespace Zorvik.Pictures;

/// <summary>Builds an aircraft in the round: its data gives it from the side and from above.</summary>
sealed class PlaneShape
{
    /// <summary>How high the propeller's axis of a parked aircraft lies above the ground.</summary>
    public const float Stand = 1.85f;

    static readonly int[] sides = [1, -1];

    readonly Block plane;
    readonly Body body = new();

    PlaneShape(Block plane)
    {
        this.plane = plane;
        body.Length = plane.Length;
        (body.Nation, body.Gap) = (plane.Word("nation"), 0.5f);
    }

    /// <summary>
    /// loaded shows the load entry where there is one. wheels means parked: it adds wheels where
    /// the data names neither wheels nor floats, and stops the propellers.
    /// </summary>
    public static Body Build(Block plane, bool loaded = false, bool wheels = false)
    {
        var shape = new PlaneShape(plane);
        shape.Build(loaded, wheels);
        return shape.body;
    }

    /// <summary>
    /// Reads one column of the body stations as a curve over x: column 1 is the upper outline, 2
    /// the lower one and 3 the half width.
    /// </summary>
    Curve Along(int number) => new(plane.Entries("body").Select(station => (station.From, station[number])));

    void Build(bool loaded, bool wheels)
    {
        Curve top = Along(1), bottom = Along(2), half = Along(3);
        // The power crowds the 49 sections towards the nose: number 24 lies at 0.5^1.4, about 0.38
        // of the length, not at half.
        var places = Enumerable.Range(0, 49).Select(i => top.Last * MathF.Pow(i / 48f, 1.4f)).ToList();
        // A ring is x, centre height, sideways offset, half height and half width: a top of 0.9
        // and a bottom of -0.5 give a centre of 0.2 and a half height of 0.7.
        body.Tube(Material.Skin, places.Select(x => (x, (top.At(x) + bottom.At(x)) / 2, 0f, (top.At(x) - bottom.At(x)) / 2, half.At(x))), 20);
        // Glass follows the hull's own curves but stands 0.02 outside them, or both surfaces would
        // coincide.
        foreach (var glass in plane.Entries("glass"))
            body.Tube(Material.Glass, Enumerable.Range(0, 7).Select(i => glass.From + (glass.To - glass.From) * i / 6f)
                .Select(x => (x, (top.At(x) + bottom.At(x)) / 2, 0f, (top.At(x) - bottom.At(x)) / 2 + 0.02f, half.At(x) + 0.02f)), 12);

        if (plane.Has("wing")) Wing(new Plan(plane.All("wing").First()), d => plane.Rise("rise", d), 0.13f);
        if (plane.Has("upper")) Wing(new Plan(plane.All("upper").First()), d => plane.Rise("upperrise", d), 0.11f);
        float height = plane.Number("tailheight");
        // The tail is built as a wing at one level height. The data must have a tail line, because
        // First throws on an empty sequence.
        Wing(new Plan(plane.All("tail").First()), _ => height, 0.08f);
        float fins = plane.Number("fins");
        // A fins value of 0 means a single fin in the middle; any other value is the distance of a
        // pair, so 1.5 puts them at z 1.5 and -1.5.
        foreach (var line in plane.All("fin"))
            foreach (int side in fins == 0 ? [0] : sides) Fin([.. line.Entries.Select(p => (p.From, p[1]))], side * fins, 0.07f);
        foreach (var line in plane.All("shape"))
            foreach (int side in plane.Has("boom") ? sides : [0])
                Fin([.. line.Entries.Select(p => (p.From, p[1]))], plane.Has("boom") ? side * 2.44f : 0, plane.Has("boom") ? 0.4f : 0.45f);

        foreach (var canopy in plane.Entries("canopy")) Canopy(canopy, top);
        foreach (var turret in plane.Entries("turret"))
        {
            int way = turret.Has("below") ? -1 : 1;
            float y = way > 0 ? top.At(turret.From) : bottom.At(turret.From), r = turret[1];
            // Seven rings of radius √(1 - t²) make a ball, a tenth higher than it is wide. Max
            // keeps a rounding error from putting a negative number under the root.
            body.Tube(Material.Glass, Enumerable.Range(0, 7).Select(i => -1 + i / 3f).Select(t =>
                (turret.From + t * r, y, 0f, MathF.Sqrt(MathF.Max(0, 1 - t * t)) * r * 1.1f, MathF.Sqrt(MathF.Max(0, 1 - t * t)) * r)), 12);
            if (way > 0)
                foreach (int side in sides)
                    body.Bar(Material.Dark, new(turret.From, y + r * 0.5f, side * 0.12f),
                        new(turret.From + r * 2.6f, y + r * 0.8f, side * 0.12f), 0.07f);
        }
        foreach (var engine in plane.Entries("engine"))
        {
            var (front, back) = engine.Range(1);
            // From is the engine's distance from the centre line. At 0 it sits in the nose and
            // gets no nacelle, only a propeller and, unless inline, a cowling.
            if (engine.From == 0)
            {
                // prop is a diameter while the list takes a radius: the default 3.2 becomes 1.6.
                body.Propellers.Add((new(front, 0, 0), engine.Get("prop", 3.2f) / 2));
                if (!engine.Has("inline")) Cowling(front, back, engine[2] + 0.03f, 0, 0);
                continue;
            }
            foreach (int side in sides)
            {
                float y = engine.Get("y", 0), z = side * engine.From, r = engine[2], l = back - front;
                body.Tube(Material.Skin, [(front, y, z, r * 0.7f, r * 0.7f), (front + r * 0.5f, y, z, r, r), (front + l * 0.4f, y, z, r, r),
                    (front + l * 0.75f, y, z, r * 0.7f, r * 0.6f), (back, y, z, 0.05f, 0.05f)]);
                Cowling(front, front + r * 1.5f, r + 0.03f, y, z);
                body.Propellers.Add((new(front, y, z), engine.Get("prop", 3.2f) / 2));
            }
        }
        foreach (var boom in plane.Entries("boom"))
            foreach (int side in sides)
            {
                var (front, back) = boom.Range(1);
                float y = boom.Get("y", 0), z = side * boom.From, r = boom[2];
                body.Tube(Material.Skin, [(front, y, z, 0.15f, 0.15f), (front + 0.6f, y, z, r * 0.8f, r * 0.75f),
                    (front + 2.2f, y, z, r, r * 0.85f),
                    (front + 5, y, z, r * 0.85f, r * 0.7f), (back, y, z, 0.12f, 0.1f)], 12);
                body.Propellers.Add((new(front, y, z), boom.Get("prop", 3.2f) / 2));
            }
        foreach (var pusher in plane.Entries("pusher"))
            body.Tube(Material.Skin, [(pusher.From, pusher[1], 0, pusher[2] * 0.5f, pusher[2] * 0.5f),
                (pusher.From + 0.5f, pusher[1], 0, pusher[2], pusher[2]),
                (pusher.To, pusher[1], 0, pusher[2] * 0.4f, pusher[2] * 0.4f)], 10);
        // A strut leans if its two x values differ; both ends take their height from the wings
        // themselves at that distance.
        foreach (var strut in plane.Entries("strut"))
            foreach (int side in sides)
                body.Bar(Material.Dark, new(strut[1], plane.Rise("rise", strut.From), side * strut.From),
                    new(strut[2], plane.Rise("upperrise", strut.From), side * strut.From), 0.09f);
        foreach (var f in plane.Entries("float"))
            foreach (int side in f.Has("out") ? sides : [0])
            {
                float l = f.To - f.From, z = side * f.Get("out", 0), d = f[2], w = f.Get("wide", 0.35f);
                body.Tube(Material.Skin, [(f.From, f[1] - d * 0.2f, z, 0.05f, 0.05f), (f.From + l * 0.12f, f[1] - d * 0.45f, z, d * 0.42f, w),
                    (f.From + l * 0.55f, f[1] - d * 0.5f, z, d * 0.5f, w), (f.To, f[1] - d * 0.1f, z, 0.05f, 0.05f)], 10);
                foreach (float t in new[] { 0.3f, 0.52f })
                    body.Bar(Material.Dark, new(f.From + l * t, f[1] - 0.1f, z), new(f.From + l * t, plane.Rise("rise", f.Get("out", 0)), z), 0.1f);
            }
        foreach (var wheel in plane.Entries("wheel"))
            foreach (int side in sides) Wheel(wheel.From, wheel[1], wheel[2], side * wheel.Get("out", 1.5f), wheel.Has("spat"));
        // The centre of these wheels lies at 0.36 - 1.85 = -1.49, so with a radius of 0.36 they
        // touch the ground exactly at -Stand.
        if (wheels && !plane.Has("wheel") && !plane.Has("float"))
            foreach (int side in sides) Wheel(plane.Length * 0.25f, -Stand + 0.36f, 0.36f, side * plane.Number("span") * 0.12f, false);
        if (plane.Has("torpedo") || loaded && plane.Has("load"))
        {
            // A load that is asked for and present goes before the torpedo.
            var load = plane.Entries(loaded && plane.Has("load") ? "load" : "torpedo").First();
            float r = load[2], y = load[1];
            body.Tube(Material.Light, [(load.From, y, 0, 0.02f, 0.02f), (load.From + r, y, 0, r, r), (load.To - 1, y, 0, r, r),
                (load.To, y, 0, 0.05f, 0.05f)], 10);
        }
        Mark(half);
        if (!wheels) return;
        // Parked: the propeller stands still.
        foreach (var (centre, radius) in body.Propellers)
            for (int blade = 0; blade < 3; blade++)
            {
                var (s, c) = MathF.SinCos(blade * MathF.Tau / 3 + 0.4f);
                body.Bar(Material.Dark, centre, centre + new Vector3(0, s, c) * radius, 0.17f);
            }
        // Emptied only after the blades are made from it, or the body would carry both.
        body.Propellers.Clear();
    }

    void Cowling(float front, float back, float r, float y, float z)
    {
        body.Tube(Material.Dark, [(front, y, z, r * 0.2f, r * 0.2f), (front + 0.05f, y, z, r * 0.8f, r * 0.8f)], 14);
        body.Tube(Material.Skin, [(front + 0.05f, y, z, r * 0.8f, r * 0.8f), (front + 0.3f, y, z, r, r), (back, y, z, r, r)]);
    }

    void Wheel(float x, float y, float r, float z, bool isFaired)
    {
        body.Bar(Material.Skin, new(x, y, z), new(x, plane.Rise("rise", MathF.Abs(z)), z), isFaired ? r * 0.7f : 0.14f);
        // A tyre with rounded shoulders
        (float Out, float Size)[] rings = [(-0.12f, 0), (-0.12f, 0.75f), (-0.07f, 1), (0.07f, 1), (0.12f, 0.75f), (0.12f, 0)];
        // i % 16 makes the seventeenth point equal the first, so the ring closes without a gap
        // from rounding. The outermost rings have size 0 and close the sides.
        body.Surface(Material.Dark, [.. rings.Select(ring => Enumerable.Range(0, 17).Select(i => i % 16 * MathF.Tau / 16)
            .Select(a => new Vector3(x + MathF.Cos(a) * r * ring.Size, y + MathF.Sin(a) * r * ring.Size, z + ring.Out)).ToArray())]);
        if (isFaired) body.Tube(Material.Skin, [(x - r * 1.4f, y + 0.1f, z, 0.05f, 0.05f), (x, y + 0.15f, z, r, 0.2f),
            (x + r * 2.4f, y + 0.1f, z, 0.05f, 0.05f)], 10);
    }

    /// <summary>Both halves, each as one surface around the section of the wing.</summary>
    void Wing(Plan plan, Func<float, float> rise, float thick)
    {
        // Around the section from the trailing edge over the top to the front and back below.
        (float Chord, float Up)[] section = [(1, 0), (0.7f, 0.35f), (0.4f, 0.58f), (0.15f, 0.5f), (0.03f, 0.22f), (0, 0), (0.05f, -0.2f),
            (0.3f, -0.4f), (0.7f, -0.2f), (1, 0)];
        // The sine crowds the 25 sections towards the rounded tip: the middle one already lies at
        // 0.71 of the way. Tip must be above 0, since it divides below.
        foreach (int side in sides)
            body.Surface(Material.Skin, [.. Enumerable.Range(0, 25).Select(i => plan.Tip * MathF.Sin(i / 24f * MathF.PI / 2)).Select(distance =>
            {
                var (front, back) = plan.At(distance);
                // Beyond what the shorter chord brings, the section flattens outwards: at the tip
                // 55 percent of thick is left.
                float chord = back - front, up = chord * thick * (1 - 0.45f * distance / plan.Tip);
                // Tips are round.
                float tip = Math.Clamp((plan.Tip - distance) / (plan.Tip * 0.07f), 0, 1),
                    full = MathF.Sqrt(1 - (1 - tip) * (1 - tip)) * 0.85f + 0.15f;
                float middle = (front + back) / 2;
                // full is 1 up to the last 7 percent of the wing, then follows a quarter ellipse
                // down to 0.15; halfway through that stretch it is 0.89. Shrinking around the
                // middle of the chord draws in the front and rear edges alike.
                return section.Select(p => new Vector3(middle + (front + chord * p.Chord - middle) * full,
                    rise(distance) + up * p.Up * full, side * distance)).ToArray();
            })]);
    }

    void Fin((float X, float Y)[] outline, float z, float half)
    {
        // Round the corners once.
        var points = Enumerable.Range(0, outline.Length).SelectMany(i =>
        {
            // Each corner becomes two points, 22 percent of the way to either neighbour, so four
            // corners give eight points. The remainders join the last corner to the first.
            var (a, b, c) = (outline[(i + outline.Length - 1) % outline.Length], outline[i], outline[(i + 1) % outline.Length]);
            return new (float X, float Y)[] { (b.X + (a.X - b.X) * 0.22f, b.Y + (a.Y - b.Y) * 0.22f),
                (b.X + (c.X - b.X) * 0.22f, b.Y + (c.Y - b.Y) * 0.22f) };
        }).ToList();
        // Both sides are fans around the mean point, which therefore has to see the whole outline;
        // a deep notch would be covered over.
        float mx = points.Average(p => p.X), my = points.Average(p => p.Y);
        for (int i = 0; i < points.Count; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Count]);
            foreach (int side in sides)
                body.Triangle(Material.Skin, new(mx, my, z + side * half), new(a.X, a.Y, z + side * half * 0.4f),
                    new(b.X, b.Y, z + side * half * 0.4f));
            body.Quad(Material.Skin, new(a.X, a.Y, z + half * 0.4f), new(b.X, b.Y, z + half * 0.4f), new(b.X, b.Y, z - half * 0.4f),
                new(a.X, a.Y, z - half * 0.4f));
        }
    }

    void Canopy(Entry canopy, Curve top)
    {
        float a = canopy.From, b = canopy.To, high = canopy[1], peak = canopy.Get("peak", a), until = canopy.Get("until", b),
            wide = canopy.Get("wide", 0.38f);
        // high counts from the hull's top at the peak. The default of low makes rear equal to
        // roof, so the middle part is level.
        float roof = top.At(peak) + high, rear = top.At(until) + canopy.Get("low", roof - top.At(until));
        // A rise to the peak, a straight line to until, then a fall to end above the hull. The
        // 0.01 keeps a part of no length from dividing by zero.
        float Roof(float x) => x < peak ? top.At(a) + (roof - top.At(a)) * MathF.Pow(MathF.Max(0, x - a) / MathF.Max(0.01f, peak - a), 0.8f)
            : x < until ? roof + (rear - roof) * (x - peak) / MathF.Max(0.01f, until - peak)
            : rear + (top.At(b) + canopy.Get("end", 0) - rear) * MathF.Pow(MathF.Max(0, x - until) / MathF.Max(0.01f, b - until), 1.6f);
        body.Surface(Material.Glass, [.. Enumerable.Range(0, 25).Select(i => a + (b - a) * i / 24f).Select(x =>
            Enumerable.Range(0, 11).Select(j => j * MathF.PI / 10).Select(t =>
            {
                // The foot lies 0.14 inside the hull so that no gap shows. The width is 35 percent
                // at both ends and full from about 22 percent of the length inwards.
                float foot = top.At(x) - 0.14f, w = wide * MathF.Min(1, 0.35f + 3 * MathF.Min(x - a, b - x) / (b - a));
                // Max matters at the last point, where the sine of π can round to just below zero:
                // a negative base with a fractional power gives NaN.
                return new Vector3(x, foot + (Roof(x) - foot) * MathF.Pow(MathF.Max(0, MathF.Sin(t)), 0.7f), w * MathF.Cos(t));
            }).ToArray())]);
        int frames = (int)canopy.Get("frames", 0);
        // frames counts fields, not hoops: 5 gives four hoops, 0 or 1 none.
        for (int i = 1; i < frames; i++)
        {
            float x = a + (b - a) * i / frames, foot = top.At(x) - 0.1f, w = wide + 0.02f;
            for (int j = 1; j <= 8; j++)
            {
                Vector3 P(float t) => new(x, foot + (Roof(x) + 0.02f - foot) * MathF.Pow(MathF.Max(0, MathF.Sin(t)), 0.7f), w * MathF.Cos(t));
                body.Bar(Material.Dark, P((j - 1) * MathF.PI / 8), P(j * MathF.PI / 8), 0.06f);
            }
        }
    }

    void Mark(Curve half)
    {
        if (plane.Has("mark") && plane.Entries("mark").First() is { } mark) body.Marks.Add((new(mark.From, mark[1], 0), mark[2] * 1.15f, false));
        // Where there is an upper wing, it takes the marks instead of the lower one. Their size
        // follows the chord there: 2 gives 0.72.
        string keyword = plane.Has("upper") ? "upper" : "wing";
        if (!plane.Has(keyword)) return;
        var plan = new Plan(plane.All(keyword).First());
        float distance = plan.Tip * 0.7f;
        var (front, back) = plan.At(distance);
        foreach (int side in sides) body.Marks.Add((new(front + (back - front) * 0.47f, 0, side * distance), (back - front) * 0.36f, true));
    }
}
