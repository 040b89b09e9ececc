using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Draws an aircraft in metres: x runs aft from the nose, y up from the propeller's axis or out from the centre line.</summary>
sealed class PlanePainter(Block plane, Pen pen)
{
    /// <summary>Everything that an aircraft's description can say.</summary>
    public static readonly string[] Words =
        ["span", "body", "wing", "rise", "upper", "upperrise", "strut", "tail", "tailheight", "fin", "rudder", "fins", "engine", "boom", "pusher",
            "canopy", "glass", "turret", "shape", "wheel", "float", "torpedo", "load", "nation", "mark", "oval", "round", "prop", "spinner",
            "inline", "y", "peak", "until", "low", "end", "frames", "wide", "from", "to", "high", "below", "out", "up", "lean", "spat",
            "japan", "usa", "britain"];

    static readonly int[] sides = [1, -1];

    readonly Plan? wing = plane.Has("wing") ? new Plan(plane.All("wing").First()) : null;
    readonly Plan? upper = plane.Has("upper") ? new Plan(plane.All("upper").First()) : null;
    readonly Plan tail = new(plane.All("tail").First());
    readonly Curve top = Body(plane, 1), bottom = Body(plane, 2), half = Body(plane, 3);

    IEnumerable<Entry> NoseEngines => plane.Entries("engine").Where(engine => engine.From == 0);
    IEnumerable<Entry> WingEngines => plane.Entries("engine").Where(engine => engine.From > 0);

    static Curve Body(Block plane, int number) => new(plane.Entries("body").Select(station => (station.From, station[number])));

    SKPath Outline(Curve one, Curve? other)
    {
        // More steps at the nose, where the line turns quickly.
        var xs = Enumerable.Range(0, 91).Select(i => one.Last * MathF.Pow(i / 90f, 1.5f)).ToList();
        return Pen.Closed([.. xs.Select(x => (x, one.At(x))), .. xs.AsEnumerable().Reverse().Select(x => (x, other?.At(x) ?? -one.At(x)))]);
    }

    // From the side

    public void PaintSide(bool loaded)
    {
        if (wing != null) SideWing(wing, "rise", isFar: true);
        if (upper != null) SideWing(upper, "upperrise", isFar: true);
        SideFloats(isNear: false);
        foreach (var line in plane.All("fin")) Fin(line);
        foreach (var line in plane.All("shape"))
        {
            using var shape = Pen.Closed([.. line.Entries.Select(p => (p.From, p[1]))]);
            pen.Fill(shape, plane.Has("boom") ? Tone.Near : Tone.House, round: 0.2f);
        }
        SideBody();
        foreach (var boom in plane.Entries("boom")) Boom(boom, boom.Get("y", 0), 1);
        foreach (var canopy in plane.Entries("canopy")) SideCanopy(canopy);
        foreach (var turret in plane.Entries("turret")) SideTurret(turret);
        foreach (var engine in NoseEngines) Cowling(engine);
        if (plane.All("mark").First().Entries.First() is { } mark) Mark(mark.From, mark[1], mark[2]);
        var (front, back) = tail.At(0);
        float y = plane.Number("tailheight");
        pen.Poly(Tone.Near, (front, y), (front + 0.12f, y + 0.09f), (back, y + 0.04f), (back, y - 0.03f), (front + 0.2f, y - 0.07f));

        if (wing != null) SideWing(wing, "rise", isFar: false);
        foreach (var engine in WingEngines) Nacelle(engine, engine.Get("y", 0), isSide: true);
        foreach (var strut in plane.Entries("strut"))
            pen.Bar(Tone.Ink, strut[1], plane.Rise("rise", strut.From), strut[2], plane.Rise("upperrise", strut.From), 0.07f);
        if (upper != null) SideWing(upper, "upperrise", isFar: false);
        foreach (var pusher in plane.Entries("pusher")) SidePusher(pusher);
        foreach (var wheel in plane.Entries("wheel")) Wheel(wheel);
        SideFloats(isNear: true);
        if (plane.Has("torpedo") || loaded) Torpedo(plane.Entries(loaded ? "load" : "torpedo").First());
    }

    void SideBody()
    {
        using var body = Outline(top, bottom);
        pen.Fill(body, Tone.House);
        pen.Inside(body, () =>
        {
            // Light falls from above: the lower third lies in shadow.
            float end = top.Last;
            var xs = Enumerable.Range(0, 41).Select(i => end * i / 40);
            pen.Patch(Tone.Hull, [.. xs.Select(x => (x, bottom.At(x) + (top.At(x) - bottom.At(x)) * 0.36f)), (end, -9), (0, -9)]);
            foreach (var glass in plane.Entries("glass")) Glazing(glass, x => (top.At(x) + bottom.At(x)) / 2);
        });
    }

    void Glazing(Entry glass, Func<float, float> middle)
    {
        float from = glass.From, to = glass.To, low = glass.Get("from", -9), high = glass.Get("to", 9), frames = glass.Get("frames", 3);
        pen.Patch(Tone.Glass, (from, low), (to, low), (to, high), (from, high));
        for (int i = 1; i < frames; i++) pen.Bar(Tone.Ink, from + (to - from) * i / frames, low, from + (to - from) * i / frames, high, 0.04f, 0.7f);
        if (pen.ShowsDetails && low == -9) pen.Bar(Tone.Ink, from, middle(from), to, middle(to), 0.04f, 0.7f);
    }

    /// <summary>From the side a wing shows its underside as far as it rises, and the section of its tip.</summary>
    void SideWing(Plan plan, string rise, bool isFar)
    {
        float end = plan.Tip * 0.93f;
        Section(plan.At(0), plane.Rise(rise, 0), 0.13f, isFar ? Tone.Dark : Tone.House);
        var bends = plane.Entries(rise).Select(bend => MathF.Min(bend.From, end)).Distinct().ToList();
        for (int i = 1; i < bends.Count; i++)
        {
            var steps = Enumerable.Range(0, 17).Select(step => bends[i - 1] + (bends[i] - bends[i - 1]) * step / 16).ToList();
            bool falls = plane.Rise(rise, bends[i]) < plane.Rise(rise, bends[i - 1]);
            pen.Poly(isFar ? Tone.Dark : falls ? Tone.House : Tone.Hull,
                [.. steps.Select(z => (plan.At(z).Front, plane.Rise(rise, z))),
                 .. steps.AsEnumerable().Reverse().Select(z => (plan.At(z).Back, plane.Rise(rise, z)))]);
            if (i < bends.Count - 1) Section(plan.At(bends[i]), plane.Rise(rise, bends[i]), 0.14f, Tone.Hull);
        }
        if (!isFar) Section(plan.At(end), plane.Rise(rise, end), 0.14f, Tone.Near);
    }

    void Section((float Front, float Back) chord, float y, float thick, SKColor colour)
    {
        float front = chord.Front, back = chord.Back, c = back - front, t = c * thick / 2;
        using var section = new SKPath();
        section.MoveTo(front, y);
        section.CubicTo(front, y + t * 1.3f, front + c * 0.35f, y + t * 1.4f, back, y);
        section.CubicTo(front + c * 0.35f, y - t * 0.9f, front, y - t, front, y);
        section.Close();
        pen.Fill(section, colour);
    }

    void Fin(Line line)
    {
        (float X, float Y)[] points = [.. line.Entries.Select(p => (p.From, p[1]))];
        using var fin = Pen.Closed(points);
        pen.Fill(fin, Tone.Near, round: (points.Max(p => p.Y) - points.Min(p => p.Y)) * 0.3f);
        if (!pen.ShowsDetails || !plane.Has("rudder")) return;
        Entry[] hinge = [.. plane.Entries("rudder")];
        pen.Bar(Tone.Ink, hinge[0].From, hinge[0][1], hinge[1].From, hinge[1][1], 0.02f, 0.7f, 0.7f);
    }

    /// <summary>Windscreen up to the peak, a roof as far as "until", then down to the back.</summary>
    void SideCanopy(Entry canopy)
    {
        float a = canopy.From, b = canopy.To, high = canopy[1], peak = canopy.Get("peak", a), until = canopy.Get("until", b);
        float roof = top.At(peak) + high, rear = top.At(until) + canopy.Get("low", roof - top.At(until)), foot = top.At(b) - 0.08f;
        using var glass = new SKPath();
        glass.MoveTo(a, top.At(a) - 0.08f);
        glass.LineTo(a + (peak - a) * 0.8f, roof - high * 0.1f);
        glass.QuadTo(peak, roof, peak + 0.2f, roof);
        glass.LineTo(until, rear);
        if (canopy.Has("end")) { glass.LineTo(b - 0.1f, foot + canopy.Get("end", 0)); glass.LineTo(b, foot); }
        else glass.QuadTo(until + (b - until) * 0.45f, rear, b, foot);
        glass.Close();
        pen.Fill(glass, Tone.Glass);
        Frames(canopy, glass);
    }

    void Frames(Entry canopy, SKPath glass)
    {
        float frames = canopy.Get("frames", 0);
        if (!pen.ShowsDetails) return;
        pen.Inside(glass, () =>
        {
            for (int i = 1; i < frames; i++)
            {
                float x = canopy.From + (canopy.To - canopy.From) * i / frames;
                pen.Bar(Tone.Ink, x, -3, x, 4, 0.05f);
            }
        });
    }

    void SideTurret(Entry turret)
    {
        float x = turret.From, r = turret[1], high = turret.Get("high", r * 1.1f) * (turret.Has("below") ? -1 : 1);
        float y = turret.Has("below") ? bottom.At(x) + 0.05f : top.At(x) - 0.05f;
        pen.Bar(Tone.Ink, x, y + high * 0.5f, x + r * 2.3f, y + high * 0.75f, 0.07f, 0.7f);
        using var dome = new SKPath();
        dome.MoveTo(x - r, y);
        dome.CubicTo(x - r, y + high * 1.3f, x + r, y + high * 1.3f, x + r, y);
        dome.Close();
        pen.Fill(dome, Tone.Glass);
    }

    void Cowling(Entry engine)
    {
        var (front, back) = engine.Range(1);
        if (engine.Has("inline"))
            for (float x = front + 0.5f, y = engine[2] * 0.45f; x < back - 0.2f; x += 0.24f) pen.Bar(Tone.Ink, x, y, x + 0.12f, y, 0.06f, 0.7f);
        else
            foreach (float x in new[] { front + 0.1f, back }) pen.Bar(Tone.Ink, x, bottom.At(x) + 0.03f, x, top.At(x) - 0.03f, 0.06f, 0.9f);
        SidePropeller(front, 0, engine);
    }

    void SidePropeller(float x, float y, Entry engine)
    {
        float r = engine.Get("prop", 3.2f) / 2;
        using var blades = new SKPath();
        blades.MoveTo(x - 0.03f, y + r);
        blades.QuadTo(x - 0.16f, y + r * 0.5f, x - 0.05f, y);
        blades.QuadTo(x - 0.16f, y - r * 0.5f, x - 0.03f, y - r);
        blades.QuadTo(x + 0.1f, y - r * 0.5f, x + 0.03f, y);
        blades.QuadTo(x + 0.1f, y + r * 0.5f, x - 0.03f, y + r);
        blades.Close();
        pen.Fill(blades, Tone.Ink.WithAlpha(190), outlined: false);
        Spinner(x, y, engine.Get("spinner", 0.2f));
    }

    void Spinner(float x, float y, float r)
    {
        using var cone = new SKPath();
        cone.MoveTo(x + 0.05f, y + r);
        cone.QuadTo(x - r * 0.9f, y + r * 0.8f, x - r * 1.5f, y);
        cone.QuadTo(x - r * 0.9f, y - r * 0.8f, x + 0.05f, y - r);
        cone.Close();
        pen.Fill(cone, Tone.Near);
    }

    void SidePusher(Entry pusher)
    {
        float a = pusher.From, b = pusher.To, y = pusher[1], r = pusher[2];
        using var engine = Pen.Mirrored(y, (a, 0), (a + 0.1f, r * 0.7f), (a + 0.5f, r), (b - 0.3f, r * 0.9f), (b, r * 0.4f));
        pen.Fill(engine, Tone.Near, round: 0.2f);
        SidePropeller(b + 0.12f, y, pusher);
    }

    void Wheel(Entry wheel)
    {
        float x = wheel.From, y = wheel[1], r = wheel[2];
        bool isFaired = wheel.Has("spat");
        pen.Bar(Tone.Dark, x, y, x - wheel.Get("lean", 0), plane.Rise("rise", wheel.Get("out", 1.5f)), isFaired ? r * 0.7f : 0.12f, 1.2f);
        pen.Disc(Tone.Ink, x, y, r);
        if (!isFaired) { pen.Disc(Tone.Near, x, y, r * 0.45f); return; }
        using var spat = new SKPath();
        spat.MoveTo(x - r * 1.35f, y + r * 0.1f);
        spat.CubicTo(x - r * 1.2f, y + r * 1.5f, x + r * 0.8f, y + r * 1.5f, x + r * 2.2f, y + r * 0.3f);
        spat.LineTo(x + r * 1.1f, y - r * 0.45f);
        spat.LineTo(x - r * 1.1f, y - r * 0.45f);
        spat.Close();
        pen.Fill(spat, Tone.Near);
    }

    /// <summary>Floats under the wings stand in front, one under the body behind.</summary>
    void SideFloats(bool isNear)
    {
        foreach (var f in plane.Entries("float").Where(f => f.Has("out") == isNear))
        {
            float a = f.From, l = f.To - f.From, y = f[1], d = f[2], up = f.Get("up", plane.Rise("rise", f.Get("out", 0)));
            foreach (float t in new[] { 0.3f, 0.52f }) pen.Bar(Tone.Dark, a + l * t, y - 0.1f, a + l * t + f.Get("lean", 0.2f), up, 0.1f, 1.1f);
            using var hull = new SKPath();
            hull.MoveTo(a, y - d * 0.15f);
            hull.QuadTo(a + l * 0.05f, y, a + l * 0.2f, y);
            hull.LineTo(a + l, y - d * 0.05f);
            hull.QuadTo(a + l * 0.8f, y - d * 0.55f, a + l * 0.58f, y - d * 0.72f);
            hull.LineTo(a + l * 0.56f, y - d);
            hull.QuadTo(a + l * 0.12f, y - d * 0.95f, a, y - d * 0.15f);
            hull.Close();
            pen.Fill(hull, isNear ? Tone.Near : Tone.House);
        }
    }

    void Torpedo(Entry torpedo)
    {
        float a = torpedo.From, b = torpedo.To, y = torpedo[1], r = torpedo[2];
        using var body = Pen.Mirrored(y, (a, 0), (a + r * 0.3f, r * 0.8f), (a + r * 1.4f, r), (b - 1.1f, r),
            (b - 0.25f, r * 0.3f), (b - 0.25f, r), (b, r));
        pen.Fill(body, Tone.Light, round: 0.05f);
    }

    // From above

    public void PaintAbove()
    {
        FloatsAbove();
        if (wing != null) WingAbove(wing, Tone.House);
        WingAbove(tail, Tone.House);
        if (wing != null) NacellesAbove();
        foreach (var boom in plane.Entries("boom"))
            foreach (int side in sides) Boom(boom, boom.From * side, 0.8f);
        BodyAbove();
        foreach (var canopy in plane.Entries("canopy")) CanopyAbove(canopy);
        foreach (var turret in plane.Entries("turret").Where(turret => !turret.Has("below")))
        {
            pen.Disc(Tone.Glass, turret.From, 0, turret[1]);
            foreach (int side in sides) pen.Bar(Tone.Ink, turret.From, side * 0.12f, turret.From + turret[1] * 2.2f, side * 0.12f, 0.06f, 0.7f);
        }
        if (upper != null) WingAbove(upper, Tone.Near);
        MarkWings(upper ?? wing!);
        if (wing == null) NacellesAbove();
        foreach (var pusher in plane.Entries("pusher")) Blades(pusher.To + 0.1f, 0, pusher.Get("prop", 2.7f));
        FinsAbove();
    }

    void BodyAbove()
    {
        using var body = Outline(half, null);
        pen.Fill(body, Tone.Near);
        pen.Inside(body, () =>
        {
            pen.Patch(Tone.House, (-1, -9), (half.Last + 1, -9), (half.Last + 1, 0), (-1, 0));
            foreach (var glass in plane.Entries("glass").Where(glass => !glass.Has("from"))) Glazing(glass, _ => 0);
        });
        foreach (var engine in NoseEngines)
        {
            var (front, back) = engine.Range(1);
            if (!engine.Has("inline")) pen.Bar(Tone.Ink, back, -half.At(back), back, half.At(back), 0.05f);
            Blades(front, 0, engine.Get("prop", 3.2f));
            Spinner(front, 0, engine.Get("spinner", 0.2f));
        }
    }

    void WingAbove(Plan plan, SKColor colour)
    {
        foreach (int side in sides)
        {
            using var part = plan.Half(side);
            pen.Fill(part, side > 0 ? colour : Tone.Shaded(colour), round: plan.Round);
        }
        if (!pen.ShowsDetails || plan == tail) return;
        foreach (int side in sides)
        {
            // The aileron.
            var (inner, outer) = (plan.At(plan.Tip * 0.55f), plan.At(plan.Tip * 0.9f));
            float x0 = inner.Back - (inner.Back - inner.Front) * 0.22f, x1 = outer.Back - (outer.Back - outer.Front) * 0.24f;
            pen.Bar(Tone.Ink, x0, side * plan.Tip * 0.55f, x1, side * plan.Tip * 0.9f, 0.03f, 0.6f, 0.7f);
            pen.Bar(Tone.Ink, x0, side * plan.Tip * 0.55f, inner.Back, side * plan.Tip * 0.55f, 0.03f, 0.6f, 0.7f);
        }
    }

    void NacellesAbove()
    {
        foreach (var engine in WingEngines)
            foreach (int side in sides) Nacelle(engine, engine.From * side, isSide: false);
    }

    void CanopyAbove(Entry canopy)
    {
        float a = canopy.From, l = canopy.To - canopy.From, w = canopy.Get("wide", 0.38f);
        using var glass = new SKPath();
        glass.MoveTo(a, 0);
        glass.CubicTo(a, w * 0.9f, a + l * 0.15f, w, a + l * 0.4f, w);
        glass.CubicTo(a + l * 0.75f, w, a + l, w * 0.5f, a + l, 0);
        glass.CubicTo(a + l, -w * 0.5f, a + l * 0.75f, -w, a + l * 0.4f, -w);
        glass.CubicTo(a + l * 0.15f, -w, a, -w * 0.9f, a, 0);
        glass.Close();
        pen.Fill(glass, Tone.Glass);
        Frames(canopy, glass);
    }

    void FloatsAbove()
    {
        foreach (var f in plane.Entries("float"))
            foreach (int side in f.Has("out") ? sides : [0])
            {
                float a = f.From, l = f.To - f.From, z = side * f.Get("out", 0), w = f.Get("wide", 0.3f);
                using var hull = Pen.Mirrored(z, (a, 0), (a + l * 0.06f, w), (a + l * 0.45f, w), (a + l, 0));
                pen.Fill(hull, Tone.Hull, round: 0.6f);
            }
    }

    void FinsAbove()
    {
        float distance = plane.Number("fins");
        foreach (var fin in plane.All("fin"))
            foreach (int side in distance == 0 ? [0] : sides)
            {
                float a = fin.Entries.Min(p => p.From), b = fin.Entries.Max(p => p.From), z = side * distance;
                using var edge = Pen.Mirrored(z, (a, 0), ((a + b) / 2, 0.08f), (b, 0.02f));
                pen.Fill(edge, Tone.Light);
            }
    }

    // From both

    void Nacelle(Entry engine, float y, bool isSide)
    {
        var (front, back) = engine.Range(1);
        float r = engine[2], l = back - front;
        using var nacelle = new SKPath();
        nacelle.MoveTo(front, y + r * 0.72f);
        nacelle.CubicTo(front + r * 0.3f, y + r, front + r * 0.6f, y + r, front + r * 1.4f, y + r);
        nacelle.CubicTo(front + l * 0.6f, y + r * 0.88f, back - 0.3f, y + 0.12f, back, y);
        nacelle.CubicTo(back - 0.3f, y - 0.12f, front + l * 0.6f, y - r * (isSide ? 1 : 0.88f), front + r * 1.4f, y - r);
        nacelle.CubicTo(front + r * 0.6f, y - r, front + r * 0.3f, y - r, front, y - r * 0.72f);
        nacelle.Close();
        pen.Fill(nacelle, Tone.Near);
        pen.Bar(Tone.Ink, front + r * 1.5f, y - r, front + r * 1.5f, y + r, 0.05f);
        if (isSide) { SidePropeller(front, y, engine); return; }
        Blades(front, y, engine.Get("prop", 3.2f));
        Spinner(front, y, engine.Get("spinner", 0.2f));
    }

    /// <summary>A tail boom with an engine in its nose.</summary>
    void Boom(Entry boom, float y, float thick)
    {
        var (front, back) = boom.Range(1);
        float r = boom[2] * thick, l = back - front;
        using var body = new SKPath();
        body.MoveTo(front, y + r * 0.4f);
        body.CubicTo(front + 0.6f, y + r, front + 1.2f, y + r, front + 2.2f, y + r);
        body.CubicTo(front + l * 0.55f, y + r * 0.9f, back - 2, y + r * 0.45f, back, y + r * 0.3f);
        body.LineTo(back, y - r * 0.2f);
        body.CubicTo(back - 2, y - r * 0.4f, front + l * 0.55f, y - r * 0.85f, front + 2.2f, y - r);
        body.CubicTo(front + 1.2f, y - r, front + 0.6f, y - r, front, y - r * 0.4f);
        body.Close();
        pen.Fill(body, Tone.Near);
        if (thick == 1) { SidePropeller(front, y, boom); return; }
        Blades(front, y, boom.Get("prop", 3.2f));
        Spinner(front, y, boom.Get("spinner", 0.2f));
    }

    void Blades(float x, float y, float diameter) =>
        pen.Bar(Tone.Ink, x - 0.06f, y - diameter / 2, x - 0.06f, y + diameter / 2, 0.09f, 0.9f, 0.65f);

    void MarkWings(Plan plan)
    {
        float distance = plan.Tip * 0.68f;
        var (front, back) = plan.At(distance);
        foreach (int side in sides) Mark(front + (back - front) * 0.46f, side * distance, (back - front) * 0.32f);
    }

    void Mark(float x, float y, float r)
    {
        string nation = plane.Word("nation");
        pen.Disc(nation == "japan" ? Tone.Sun : Tone.Roundel, x, y, r);
        if (nation == "britain") pen.Disc(Tone.Foam, x, y, r * 0.5f);
        if (nation == "usa")
            pen.Patch(Tone.Foam, [.. Enumerable.Range(0, 10).Select(i => (Angle: (i / 5f + 1) * MathF.PI, Length: r * (i % 2 == 0 ? 0.95f : 0.4f)))
                .Select(p => (x + p.Length * MathF.Cos(p.Angle), y + p.Length * MathF.Sin(p.Angle)))]);
    }
}
