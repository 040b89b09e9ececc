/*
 * Turns a ship's table of parts and fittings into a side view, drawn shape by shape through the
 * pen. Places in the table are percentages of the ship's length and heights are metres; X converts
 * the places, while Deck and Top find what a thing stands on. Paint sets the layers from back to
 * front, so feet and breeches that reach too far down or in are covered by what follows. Gun, boat
 * and aircraft shapes come from the fittings dictionary, and each is drawn either before or after
 * the hull. PaintBottom is a separate entry for the underwater body.
 */
using System.Globalization;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Draws a ship from starboard: x runs aft from the stem, y up from the water, both in metres.</summary>
sealed class ShipPainter
{
    /// <summary>What a ship is built of. All other keywords are fittings.</summary>
    public static readonly HashSet<string> Parts =
        ["bow", "stern", "deck", "house", "tower", "funnel", "trunk", "downfunnel", "mast", "crane", "catapult", "flight", "hangar", "posts",
            "opening", "ports", "belt"];

    /// <summary>How the parts are shaped.</summary>
    public static readonly string[] Words =
        ["straight", "clipper", "spoon", "swan", "round", "counter", "flat", "taper", "glass", "slant", "back", "rake", "narrow", "cap", "drop",
            "tripod", "cage", "joint", "top", "wide", "high", "screen", "bend", "nose"];

    /// <summary>
    /// The table that the other methods query by keyword. Within an entry, From and To are
    /// percentages, [1] is a height and an optional [2] is in most cases the height of the foot.
    /// </summary>
    readonly Block ship;
    readonly IReadOnlyDictionary<string, Fitting> fittings;
    readonly Pen pen;
    readonly float length;
    /// <summary>
    /// Deck lines in order from bow to stern, already in metres. Deck takes the first one that
    /// reaches far enough aft, so a wrong order would pick the wrong level.
    /// </summary>
    readonly List<Curve> decks;

    public ShipPainter(Block ship, IReadOnlyDictionary<string, Fitting> fittings, Pen pen)
    {
        (this.ship, this.fittings, this.pen, length) = (ship, fittings, pen, ship.Length);
        // A slash in the deck line starts a new curve, which lets the deck drop or rise abruptly
        // instead of sloping between two points. A table without a deck line fails here, at First.
        decks = [.. ship.All("deck").First().Text.Split('/').Select(part => new Curve(new Line("", part).Entries.Select(e => (X(e.From), e[1]))))];
    }

    bool IsCarrier => ship.Has("flight");

    /// <summary>
    /// Percent of the length to metres from the stem: on a ship of 200 m, 7 becomes 14.
    /// </summary>
    float X(float percent) => percent * length / 100;

    /// <summary>
    /// Where two curves meet at the same x, the forward one wins, because the test includes its
    /// last point. Beyond the last curve's end that curve is still asked.
    /// </summary>
    float Deck(float x) => (decks.FirstOrDefault(deck => x <= deck.Last) ?? decks[^1]).At(x);

    /// <summary>What a thing at that place stands on.</summary>
    float Top(float x, bool onTowers = false) =>
        new[] { "flight", "house", onTowers ? "tower" : "house" }.SelectMany(ship.Entries)
            .Where(e => x >= X(e.From) && x <= X(e.To)).Select(e => e[1]).Append(Deck(x)).Max();

    /// <summary>
    /// Takes the lower of the two ends and sinks it 0.3 m, so that no gap opens where the ground is
    /// uneven. Heights between the ends are not looked at.
    /// </summary>
    float Foot(float x0, float x1) => MathF.Min(Top(x0), Top(x1)) - 0.3f;

    /// <summary>Where a wall meets the hull.</summary>
    float Foot(Entry wall) => MathF.Min(Deck(X(wall.From)), Deck(X(wall.To))) - 0.3f;

    /// <summary>From what lies behind to what lies in front.</summary>
    public void Paint()
    {
        // The order of these calls is the depth of the picture. Masts come before towers because
        // their feet start inside them, and the hull comes after the walls to cover the 0.3 m they
        // reach below deck.
        Rigging();
        foreach (var mast in ship.Entries("mast")) Mast(mast);
        foreach (var crane in ship.Entries("crane")) Crane(crane);
        foreach (var funnel in ship.Entries("funnel")) Funnel(funnel);
        foreach (var tower in ship.All("tower")) Tower(tower);
        // Highest first, so that a lower house is painted over a taller one and both roofs stay
        // visible.
        foreach (var house in ship.Entries("house").OrderByDescending(house => house[1])) House(house);
        Fittings(atSide: false);
        foreach (var wall in ship.Entries("hangar")) pen.Box(Tone.House, X(wall.From), Foot(wall), X(wall.To), wall[1]);
        foreach (var post in ship.Entries("posts")) pen.Bar(Tone.Dark, X(post.From), Deck(X(post.From)) - 0.3f, X(post.From), post[1], 0.6f);
        foreach (var flight in ship.Entries("flight")) FlightDeck(flight);
        Hull();
        // The second pass draws what hangs on the ship's side, which the hull would otherwise have
        // covered.
        Fittings(atSide: true);
        foreach (var funnel in ship.Entries("downfunnel")) DownFunnel(funnel);
        foreach (var catapult in ship.Entries("catapult")) Catapult(catapult);
    }

    /// <summary>What lies under water, for a ship that lifts her bow out of it.</summary>
    public void PaintBottom()
    {
        // The depth is a fixed share of the length: 7.2 m for a ship of 200 m. The upper edge lies
        // at 0.3 m, a little above the hull's lower edge at 0, so the two shapes overlap.
        float rake = ship.Number("bow", 1), depth = length * 0.036f;
        using var bottom = new SKPath();
        bottom.MoveTo(rake - 0.1f, 0.3f);
        bottom.CubicTo(rake + 0.3f, -depth * 0.5f, X(2.5f) + rake * 0.4f, -depth, X(7), -depth);
        bottom.LineTo(X(86), -depth);
        bottom.QuadTo(X(94), -depth * 0.8f, X(96), 0.3f);
        bottom.Close();
        pen.Fill(bottom, Tone.Bottom);
    }

    void Hull()
    {
        using var hull = new SKPath();
        float bow = Deck(0), rake = ship.Number("bow", 1), stern = Deck(length), over = ship.Number("stern", 1);
        // The outline starts where the stem meets the water, climbs to the bow at x = 0, follows
        // the decks aft, comes down the stern and closes along the water line. Bow and stern cases
        // must therefore end and begin at the deck's ends.
        hull.MoveTo(rake, 0);
        switch (ship.Word("bow"))
        {
            case "clipper": hull.QuadTo(rake * 0.9f, bow * 0.45f, 0, bow); break;
            case "swan": hull.CubicTo(rake * 0.45f, bow * 0.12f, rake * 0.72f, bow * 0.62f, 0, bow); break;
            case "spoon": hull.QuadTo(rake * 0.12f, bow * 0.3f, 0, bow); break;
            default: hull.QuadTo(rake * 0.58f, bow * 0.48f, 0, bow); break;
        }
        // Joining all curves in one path draws the step between two deck levels as a plain line.
        foreach (var (x, y) in decks.SelectMany(deck => deck.Steps(40))) hull.LineTo(x, y);
        switch (ship.Word("stern"))
        {
            // Every stern ends on the water at length - over; the cases differ in the way down. An
            // unknown or missing word gets the rounded default, as it does at the bow.
            case "counter": hull.LineTo(length - 0.2f, stern * 0.62f); hull.QuadTo(length - over * 0.35f, stern * 0.3f, length - over, 0); break;
            case "taper": hull.QuadTo(length - over * 0.5f, stern * 0.9f, length - over, 0); break;
            case "flat": hull.LineTo(length - over, 0); break;
            default: hull.CubicTo(length + over * 0.04f, stern * 0.5f, length - over * 0.2f, stern * 0.08f, length - over, 0); break;
        }
        hull.Close();
        pen.Fill(hull, Tone.Hull);

        pen.Inside(hull, () =>
        {
            float band = pen.AtLeast(0.75f, 0.9f);
            // The band runs 5 m past both ends and leaves it to Inside to cut it to the hull's
            // outline.
            pen.Patch(Tone.Ink, (-5, -1), (length + 5, -1), (length + 5, band), (-5, band));
            foreach (var belt in ship.Entries("belt")) pen.Bar(Tone.Ink, X(belt.From), belt[1], X(belt.To), belt[1], 0.25f, 0.6f, 0.7f);
            // Leaves the lambda alone; openings and ports below are still drawn.
            if (!pen.ShowsEdges) return;
            foreach (var deck in decks)
            {
                // A path for each deck, so that the light line breaks where the deck level does.
                // The first point has to move, not draw, which the empty path tells.
                using var edge = new SKPath();
                foreach (var (x, y) in deck.Steps(40)) { if (edge.IsEmpty) edge.MoveTo(x, y - 0.25f); else edge.LineTo(x, y - 0.25f); }
                pen.Stroke(edge, Tone.Light, 0.25f, 0.6f, 0.55f);
            }
        });
        foreach (var gap in ship.Entries("opening"))
            pen.Patch(Tone.Ink, (X(gap.From), gap[1]), (X(gap.To), gap[1]), (X(gap.To), gap[2]), (X(gap.From), gap[2]));
        if (!pen.ShowsDetails) return;
        foreach (var row in ship.Entries("ports"))
            for (float x = X(row.From); x <= X(row.To); x += 2.6f) pen.Disc(Tone.Ink, x, Deck(x) - row[1], 0.24f, 0.42f);
        if (!ship.IsSubmarine) AnchorAndStaffs();
    }

    void AnchorAndStaffs()
    {
        // The anchor hangs 3 m below deck, or 32 percent of the deck's height on a low bow: at 6 m
        // it starts at 4.08 m and so stays above the water.
        float x = X(4.2f), y = Deck(x) - MathF.Min(3, Deck(x) * 0.32f);
        pen.Bar(Tone.Ink, x, y, x, y - 1.5f, 0.3f, 0.9f);
        pen.Bar(Tone.Ink, x - 0.8f, y - 1.3f, x + 0.8f, y - 1.3f, 0.35f, 0.9f);
        if (IsCarrier) return;
        pen.Bar(Tone.Dark, X(0.8f), Deck(0) - 0.2f, X(0.8f) - 0.3f, Deck(0) + 2.6f, 0.12f, 0.6f);
        pen.Bar(Tone.Dark, X(99.2f), Deck(length) - 0.2f, X(99.2f) + 0.5f, Deck(length) + 3.2f, 0.12f, 0.6f);
    }

    /// <summary>A light line along an upper edge.</summary>
    void Edge(float x0, float x1, float top)
    {
        if (pen.ShowsEdges) pen.Bar(Tone.Light, x0, top - 0.15f, x1, top - 0.15f, 0.28f, 0.6f, 0.8f);
    }

    void House(Entry house)
    {
        // A third number sets the foot, for a house that doesn't start at the deck; otherwise it
        // goes down to the hull.
        float x0 = X(house.From), x1 = X(house.To), top = house[1], bottom = house.Count > 2 ? house[2] : Foot(house);
        float front = x0 + house.Get("slant", 0);
        pen.Poly(Tone.House, (x0, bottom), (x1, bottom), (x1, top), (front, top));
        Edge(front, x1, top);
        if (!pen.ShowsDetails) return;
        // Rows of windows start 1.3 m below the roof and stop 1.2 m above the foot. With the roof
        // at 10 and the foot at 4, rows come at 8.7 and 6.2; the next, 3.7, is too low. Columns
        // start from the upper front corner, which keeps them inside a slanted front.
        for (float y = top - 1.3f; y > bottom + 1.2f; y -= 2.5f)
            for (float x = front + 1.4f; x < x1 - 1; x += 2.9f) pen.Disc(Tone.Ink, x, y, 0.22f, 0.38f);
    }

    /// <summary>Storeys, each standing on the one before.</summary>
    void Tower(Line tower)
    {
        // Null marks the lowest storey, which looks for its own ground. Later ones start at the
        // previous top, so the table must list storeys from the bottom up.
        float? below = null;
        foreach (var storey in tower.Entries)
        {
            float x0 = X(storey.From), x1 = X(storey.To), top = storey[1], bottom = below ?? Foot(x0, x1);
            // Slant and back are metres by which the upper corners draw in from the front and the
            // rear.
            float front = x0 + storey.Get("slant", 0), back = x1 - storey.Get("back", 0);
            pen.Poly(Tone.House, (x0, bottom), (x1, bottom), (back, top), (front, top));
            if (storey.Has("glass") && pen.ShowsEdges)
                pen.Patch(Tone.Ink, (front + 0.2f, top - 1.5f), (back - 0.4f, top - 1.5f), (back - 0.4f, top - 0.75f), (front + 0.2f, top - 0.75f));
            Edge(front - 0.2f, back + 0.2f, top);
            below = top;
        }
    }

    void Funnel(Entry funnel)
    {
        float x0 = X(funnel.From), x1 = X(funnel.To), top = funnel[1], bottom = funnel.Count > 2 ? funnel[2] : Foot(x0, x1);
        float rake = funnel.Get("rake", 0), narrow = funnel.Get("narrow", 0), slope = rake * 0.22f;
        (float Front, float Back) At(float part) => (x0 + (rake + narrow) * part, x1 + (rake - narrow) * part);

        // Each trunk joins the funnel nearest to it, recognised by its two places. It is drawn
        // first, so the funnel covers the joint.
        foreach (var trunk in ship.Entries("trunk").Where(trunk => Nearest(trunk) == (funnel.From, funnel.To)))
        {
            // Turns the trunk's height into a share of the funnel's, so that its upper corners
            // land on the leaning edges.
            var (front, back) = At((trunk[1] - bottom) / (top - bottom));
            float foot = Foot(X(trunk.From), X(trunk.To));
            pen.Poly(Tone.Near, (X(trunk.From), foot), (X(trunk.To), foot), (back, trunk[1]), (front, trunk[1]));
        }
        var (head, tail) = At(1);
        pen.Poly(Tone.Near, (x0, bottom), (x1, bottom), (tail, top - slope), (head, top));
        float cap = funnel.Get("cap", 1.4f);
        // The cap's depth is measured down from the top: with 1.4 m on a funnel 14 m high, its
        // lower edge lies at share 0.9.
        var (capFront, capBack) = At(1 - cap / (top - bottom));
        pen.Patch(Tone.Ink, (capFront, top - cap), (capBack, top - slope - cap), (tail + 0.15f, top - slope), (head - 0.15f, top));
        if (!pen.ShowsDetails) return;
        pen.Bar(Tone.Ink, x0 - 0.35f, bottom, head - 0.4f, top + 0.3f, 0.25f, 0.7f);
        float shine = x0 + (x1 - x0) * 0.28f;
        pen.Bar(Tone.Light, shine, bottom + 0.5f, shine + rake, top - cap - 0.3f, (x1 - x0) * 0.07f, 0.6f, 0.45f);
    }

    (float, float) Nearest(Entry trunk)
    {
        // Comparing sums of both ends compares the middles without halving. Funnel is the caller,
        // so there is at least one funnel and the result isn't null.
        var funnel = ship.Entries("funnel").MinBy(f => MathF.Abs(f.From + f.To - trunk.From - trunk.To))!;
        return (funnel.From, funnel.To);
    }

    /// <summary>A Japanese carrier's funnel leaves the side below the flight deck and bends aft and down to the sea.</summary>
    void DownFunnel(Entry funnel)
    {
        float x0 = X(funnel.From), x1 = X(funnel.To), y = funnel[1], w = x1 - x0, drop = funnel.Get("drop", 4), back = funnel.Get("back", 5);
        // Tilt lowers the forward lip of the mouth and raises the after one. With y 10, drop 4 and
        // a width of 8, the lips lie at 4.72 and 7.28.
        float mouth = y - drop, tilt = w * 0.16f;
        using var pipe = new SKPath();
        pipe.MoveTo(x0, y + 1.4f);
        pipe.CubicTo(x0 - w * 0.05f, y - drop * 0.35f, x0 + back * 0.35f, mouth - tilt + drop * 0.35f, x0 + back, mouth - tilt);
        pipe.LineTo(x1 + back, mouth + tilt);
        pipe.CubicTo(x1 + back * 0.75f, y - drop * 0.1f, x1 + back * 0.5f, y + 1.4f, x1, y + 1.4f);
        pipe.Close();
        pen.Fill(pipe, Tone.Pipe);
        pen.Patch(Tone.Ink, (x0 + back, mouth - tilt), (x1 + back, mouth + tilt),
            (x1 + back * 0.92f, mouth + tilt + 0.9f), (x0 + back * 0.86f, mouth - tilt + 0.7f));
        if (!pen.ShowsDetails) return;
        using var shine = new SKPath();
        shine.MoveTo(x0 + w * 0.55f, y + 0.9f);
        shine.QuadTo(x0 + w * 0.6f + back * 0.35f, y - drop * 0.15f, x0 + w * 0.55f + back * 0.8f, mouth + 1.2f);
        pen.Stroke(shine, Tone.Light, w * 0.07f, 0.5f, 0.5f);
    }

    void Mast(Entry mast)
    {
        // Unlike guns, masts may stand on towers. The foot is sunk 0.5 m, and the towers painted
        // later hide it.
        float x = X(mast.From), top = mast[1], bottom = mast.Count > 2 ? mast[2] : Top(x, onTowers: true) - 0.5f;
        // Unless given, the joint between the thick lower mast and the thin pole is 68 percent of
        // the way up: 23.6 m for a mast from 10 to 30.
        float joint = mast.Get("joint", bottom + (top - bottom) * 0.68f), wide = mast.Get("wide", 2.6f);
        // The mast's x at height y; the full rake is reached at the top. Platform and aerial use
        // it too, so they stay on a leaning mast.
        float At(float y) => x + mast.Get("rake", 0) * (y - bottom) / (top - bottom);

        if (mast.Has("cage")) Cage(x, mast.Get("cage", 0) / 2, bottom, joint);
        else
        {
            bool tripod = mast.Has("tripod");
            float leg = x + mast.Get("tripod", 0);
            // The leg goes down to its own ground if that is lower than the mast's foot, for
            // instance behind the end of a house.
            if (tripod) pen.Bar(Tone.Dark, leg, MathF.Min(bottom, Top(leg, onTowers: true)), At(joint), joint, 0.55f);
            pen.Bar(Tone.Dark, x, bottom, At(joint), joint, tripod ? 0.75f : 0.55f, 0.95f);
        }
        pen.Bar(Tone.Dark, At(joint), joint, At(top), top, 0.34f, 0.75f);
        if (mast.Has("top"))
        {
            float floor = mast.Get("top", 0), roof = floor + mast.Get("high", 1.5f);
            pen.Box(Tone.House, At(floor) - wide / 2, floor, At(floor) + wide / 2, roof);
            Edge(At(floor) - wide / 2, At(floor) + wide / 2, roof);
        }
        // With a platform present, "wide" is the platform's width, so the aerial takes a fixed 4.4
        // m instead.
        if (mast.Has("screen")) Aerial(At(mast.Get("screen", 0)), mast.Get("screen", 0), mast.Has("top") ? 4.4f : wide);
    }

    void Cage(float x, float half, float bottom, float top)
    {
        for (int i = 0; i <= 6; i++)
        {
            // Feet are spread evenly from -half to half, heads by a sine within 45 percent of
            // that, and the wires cross to the other side. With half 3, the wire from -3 ends at
            // about +1.28.
            float foot = half * (-1 + i / 3f), head = half * 0.45f * MathF.Sin((-1 + i / 3f) * 1.9f);
            pen.Bar(Tone.Hull, x + foot, bottom, x - head, top, 0.16f, 0.45f);
            pen.Bar(Tone.Hull, x - foot, bottom, x + head, top, 0.16f, 0.45f);
        }
    }

    /// <summary>A radar's frame of wire.</summary>
    void Aerial(float x, float y, float wide)
    {
        float high = wide * 0.85f;
        pen.Box(Tone.House.WithAlpha(170), x - wide / 2, y, x + wide / 2, y + high);
        for (int i = 1; i < 4; i++) pen.Bar(Tone.Ink, x - wide / 2, y + high * i / 4, x + wide / 2, y + high * i / 4, 0.1f, 0.4f, 0.7f);
    }

    /// <summary>Wires from the bow over the masts to the stern.</summary>
    void Rigging()
    {
        if (!pen.ShowsDetails || IsCarrier || !ship.Has("mast")) return;
        // Wires tie on 1 m below each mast's top, shifted by the full rake to match Mast. Sorting
        // by x lets the wire run steadily aft, whatever the order in the table.
        var masts = ship.Entries("mast").Select(mast => (X: X(mast.From) + mast.Get("rake", 0), Y: mast[1] - 1)).OrderBy(mast => mast.X);
        float staff = ship.IsSubmarine ? 0 : 2.2f;
        (float X, float Y)[] points = [(X(0.8f), Deck(0) + staff), .. masts, (X(ship.IsSubmarine ? 94 : 99), Deck(X(99)) + staff)];
        for (int i = 1; i < points.Length; i++)
            pen.Bar(Tone.Ink, points[i - 1].X, points[i - 1].Y, points[i].X, points[i].Y, 0.04f, 0.5f, 0.38f);
    }

    /// <summary>The post stands at the first place, the jib reaches to the second.</summary>
    void Crane(Entry crane)
    {
        // The post takes 55 percent of the height to the jib's head: from 8 to 18 m it ends at
        // 13.5. The thin stay then runs from there to the head.
        float x0 = X(crane.From), x1 = X(crane.To), head = crane[1], bottom = Top(x0) - 0.3f, post = bottom + (head - bottom) * 0.55f;
        pen.Bar(Tone.Dark, x0, bottom, x0, post, 0.8f, 1);
        pen.Bar(Tone.Dark, x0, bottom + 1, x1, head, 0.5f);
        pen.Bar(Tone.Dark, x0, post, x1, head, 0.14f, 0.5f);
        pen.Bar(Tone.Ink, x1, head, x1, head - 1.6f, 0.1f, 0.4f, 0.8f);
    }

    void Catapult(Entry catapult)
    {
        float x0 = X(catapult.From), x1 = X(catapult.To), middle = (x0 + x1) / 2, y = Rail(catapult);
        pen.Box(Tone.Near, x0, y - 0.8f, x1, y);
        pen.Box(Tone.House, middle - 0.9f, Deck(middle) - 0.2f, middle + 0.9f, y - 0.8f);
    }

    /// <summary>An aircraft stands on the catapult or, where there is none, on deck.</summary>
    float Launch(float place) =>
        ship.Entries("catapult").FirstOrDefault(c => place > c.From && place < c.To) is { } catapult ? Rail(catapult) : Top(X(place));

    /// <summary>
    /// Without a height of its own, the rail lies 2.4 m above the higher of its two ends, clear of
    /// what is below both.
    /// </summary>
    float Rail(Entry catapult) => catapult.Count > 1 ? catapult[1] : MathF.Max(Top(X(catapult.From)), Top(X(catapult.To))) + 2.4f;

    void FlightDeck(Entry deck)
    {
        float x0 = X(deck.From), x1 = X(deck.To), top = deck[1], nose = deck.Get("nose", 0), bend = deck.Get("bend", 0);
        // The curved ends are 7 m and 9 m long, but exist only if the deck droops there. At zero
        // the curves shrink to nothing and the slab ends square.
        float front = nose > 0 ? 7 : 0, back = bend > 0 ? 9 : 0;
        if (pen.ShowsDetails)
        {
            // The walk below the deck's edge, with its brackets.
            float a = x0 + (x1 - x0) * 0.05f, b = x1 - (x1 - x0) * 0.05f, walk = top - 2;
            pen.Bar(Tone.Ink, a, walk, b, walk, 0.2f, 0.6f, 0.75f);
            for (float x = a; x < b; x += 4.5f) pen.Bar(Tone.Ink, x, walk, x + 0.6f, top - 1.1f, 0.1f, 0.45f, 0.6f);
        }
        using var slab = new SKPath();
        slab.MoveTo(x0, top - nose);
        slab.QuadTo(x0 + front * 0.3f, top, x0 + front, top);
        slab.LineTo(x1 - back, top);
        slab.QuadTo(x1 - back * 0.35f, top, x1, top - bend);
        // The slab is 0.8 m thick at its tips and 1.1 m along the level part; the path returns
        // forward along the underside.
        slab.LineTo(x1, top - bend - 0.8f);
        slab.QuadTo(x1 - back * 0.45f, top - 1.1f, x1 - back, top - 1.1f);
        slab.LineTo(x0 + front, top - 1.1f);
        slab.LineTo(x0, top - nose - 0.8f);
        slab.Close();
        pen.Fill(slab, Tone.Dark);
        Edge(x0 + front, x1 - back, top + 0.1f);
    }

    // Guns and other things of the table

    /// <summary>Places such as "20", "26^3" (three metres higher) or "45@12" (at that height); what follows a bar looks aft.</summary>
    void Fittings(bool atSide)
    {
        foreach (var line in ship.Lines.Where(line => !Parts.Contains(line.Keyword)))
        {
            // Any keyword outside Parts must have an entry here, or the lookup throws. A new kind
            // of hull part therefore has to be added to Parts as well.
            var fitting = fittings[line.Keyword];
            // Each line starts facing the bow, and a bar turns all places after it.
            int direction = -1;
            foreach (string word in line.Words)
            {
                if (word == "|") { direction = 1; continue; }
                float[] place = [.. word.Split('@', '^').Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
                // Directors and boxes may stand on towers; other shapes ignore towers and find the
                // house, flight deck or deck beneath. The aircraft asks Launch for the catapult's
                // rail.
                float x = X(place[0]), floor = fitting.Shape == "plane" ? Launch(place[0]) : Top(x, onTowers: fitting.Shape is "dome" or "box");
                // On a floor at 8 m, "26^3" gives 11 m, while "45@12" gives 12 m whatever the
                // floor.
                float y = word.Contains('@') ? place[1] : word.Contains('^') ? floor + place[1] : floor;
                // Something counts as on the side if its shape says so, if it sits over half a
                // metre below the deck, or, on a carrier, as far below the flight deck or house.
                // The two passes test for opposite answers, so each place is drawn once.
                bool isAtSide = fitting.Shape == "side" || y < Deck(x) - 0.5f || IsCarrier && y < Top(x) - 0.5f;
                if (isAtSide != atSide) continue;
                // A raised fitting gets a block beneath it, 60 percent of its length wide, so that
                // it doesn't float.
                if (word.Contains('^')) pen.Box(Tone.House, x - fitting.Length * 0.3f, floor - 0.2f, x + fitting.Length * 0.3f, y);
                Place(fitting, x, y, direction);
            }
        }
    }

    void Place(Fitting f, float x, float y, int direction)
    {
        float l = f.Length, h = f.Height, d = direction;
        (float, float) P(float along, float up) => (x + d * l * along, y + h * up);
        void Barrel(float along, float up)
        {
            var (x0, y0) = P(along, up);
            float angle = f.Degrees * MathF.PI / 180;
            // Barrel length is in metres, not a share of the fitting's. Closed mounts call this
            // before their body, so that the body hides the inner end.
            pen.Bar(Tone.Ink, x0, y0, x0 + d * f.Barrel * MathF.Cos(angle), y0 + f.Barrel * MathF.Sin(angle), f.Thickness, 0.85f);
        }

        switch (f.Shape)
        {
            case "slab":        // a turret with high sides and a short slope in front
                Barrel(0.4f, 0.5f);
                pen.Poly(Tone.Near, P(-0.5f, 0), P(0.46f, 0), P(0.5f, 0.35f), P(0.36f, 1), P(-0.5f, 1));
                Roof(0.32f);
                break;
            case "wedge":       // a turret with a long slope in front
                Barrel(0.34f, 0.45f);
                pen.Poly(Tone.Near, P(-0.46f, 0), P(0.42f, 0), P(0.5f, 0.3f), P(0.14f, 1), P(-0.42f, 1), P(-0.5f, 0.75f));
                Roof(0.12f);
                break;
            case "house":       // a closed gunhouse
                Barrel(0.36f, 0.56f);
                pen.Poly(Tone.Near, P(-0.5f, 0), P(0.5f, 0), P(0.5f, 0.6f), P(0.45f, 0.82f), P(0.34f, 0.95f), P(0.16f, 1), P(-0.5f, 1));
                Roof(0.12f);
                break;
            case "shield":      // open at the back
                Barrel(-0.25f, 0.6f);
                pen.Poly(Tone.Near, P(-0.1f, 0), P(0.5f, 0), P(0.42f, 1), P(-0.35f, 1));
                break;
            case "open":        // no shield at all
                pen.Poly(Tone.Dark, P(-0.3f, 0), P(0.3f, 0), P(0.14f, 0.8f), P(-0.14f, 0.8f));
                Barrel(-0.4f, 0.8f);
                break;
            case "tub":         // light guns behind a low wall
                Barrel(0, 0.9f);
                pen.Poly(Tone.House, P(-0.5f, 0), P(0.5f, 0), P(0.5f, 1), P(-0.5f, 1));
                break;
            case "side":        // on a platform at the ship's side
                pen.Poly(Tone.House, P(-0.5f, 0), P(0.5f, 0), P(0.28f, -0.6f), P(-0.28f, -0.6f));
                Barrel(0, 0.55f);
                pen.Poly(Tone.Near, P(-0.26f, 0), P(0.26f, 0), P(0.26f, 0.8f), P(-0.26f, 0.8f));
                break;
            case "casemate":
                pen.Patch(Tone.Ink, P(-0.5f, 0), P(0.5f, 0), P(0.5f, 1), P(-0.5f, 1));
                Barrel(0, 0.5f);
                break;
            case "dome":        // a director with its range-finder
                pen.Poly(Tone.Near, P(-0.3f, 0), P(0.3f, 0), P(0.3f, 0.4f), P(0.5f, 0.45f), P(0.5f, 0.9f), P(0.3f, 1),
                    P(-0.35f, 1), P(-0.5f, 0.85f), P(-0.5f, 0.45f), P(-0.3f, 0.4f));
                break;
            case "box": pen.Poly(Tone.Near, P(-0.5f, 0), P(0.5f, 0), P(0.5f, 1), P(-0.5f, 1)); break;
            case "tubes":
                pen.Poly(Tone.Dark, P(-0.12f, 0), P(0.12f, 0), P(0.12f, 0.5f), P(-0.12f, 0.5f));
                pen.Poly(Tone.Near, P(-0.5f, 0.4f), P(0.5f, 0.45f), P(0.5f, 1), P(0.1f, 1), P(0.05f, 1.25f),
                    P(-0.2f, 1.25f), P(-0.25f, 1), P(-0.5f, 0.95f));
                break;
            case "boat":
                pen.Poly(Tone.Near, P(-0.5f, 1), P(-0.42f, 0.3f), P(-0.3f, 0), P(0.36f, 0), P(0.46f, 0.3f), P(0.5f, 1));
                Edge(x - l * 0.48f, x + l * 0.48f, y + h);
                break;
            case "plane": Floatplane(P); break;
            default: throw new FormatException($"Nobody can draw a {f.Shape}.");
        }

        void Roof(float front)
        {
            float a = x - d * l * 0.44f, b = x + d * l * front;
            // Facing the bow, the rear end has the larger x, so the ends are sorted to hand Edge
            // the smaller one first.
            Edge(MathF.Min(a, b), MathF.Max(a, b), y + h);
        }
    }

    /// <summary>Float, struts, body and wing of an aircraft on its catapult.</summary>
    void Floatplane(Func<float, float, (float X, float Y)> P)
    {
        // P's x depends on along and its y on up, so each can be taken from a separate call. The
        // struts come first, and body and float then cover their ends.
        pen.Bar(Tone.Dark, P(0.15f, 0).X, P(0, 0.2f).Y, P(0.12f, 0).X, P(0, 0.95f).Y, 0.15f, 0.6f);
        pen.Poly(Tone.Near, P(0.48f, 0.55f), P(0.46f, 0.74f), P(0.2f, 0.8f), P(-0.36f, 0.68f), P(-0.42f, 1), P(-0.5f, 1),
            P(-0.5f, 0.58f), P(0.2f, 0.42f));
        pen.Bar(Tone.Light, P(0.28f, 0).X, P(0, 0.98f).Y, P(-0.02f, 0).X, P(0, 0.98f).Y, 0.25f);
        pen.Poly(Tone.Near, P(0.5f, 0.22f), P(0.4f, 0.04f), P(0.1f, 0), P(-0.32f, 0.16f), P(0.4f, 0.24f));
    }
}
