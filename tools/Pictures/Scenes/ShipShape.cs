/*
 * Turns a ship's description into a body of triangles in metres. The static Build makes one
 * ShipShape, whose constructor settles the scale, the deck curves and the beam; the instance Build
 * then lets one method per kind of part add faces to the shared body, which is handed back. Places
 * along the ship come as percentages of her length and pass through X, heights come from Deck and
 * Top, and breadths from Half. A line whose keyword isn't a part of the ship is a fitting, looked
 * up in the table and modelled by Place. Carriers take their own course in many methods, since
 * island and guns stand off the centre line.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Zorvik.Pictures;

/// <summary>Builds a ship in the round from her side view. What the view doesn't tell, her breadth above all, follows from her kind.</summary>
sealed class ShipShape
{
    /// <summary>
    /// Fittings passes over these keywords and looks up all others in the fittings table, so a new
    /// keyword for a part of the ship must be added here too, or that lookup fails.
    /// </summary>
    static readonly HashSet<string> parts =
        ["bow", "stern", "deck", "house", "tower", "funnel", "trunk", "downfunnel", "mast", "crane", "catapult", "flight", "hangar", "posts",
            "opening", "ports", "belt"];

    readonly Block ship;
    readonly IReadOnlyDictionary<string, Fitting> fittings;
    /// <summary>
    /// In metres, except train, which is in degrees, and islandSide, which is only a sign.
    /// </summary>
    readonly float length, beam, pixel, train, islandSide;
    /// <summary>
    /// Must run from bow to stern, because Deck takes the first curve that reaches as far as x.
    /// </summary>
    readonly List<Curve> decks;
    readonly Body body = new();

    /// <param name="pixel">How many metres a pixel shows where the ship lies: nothing is thinner.</param>
    /// <param name="train">How far the guns are turned to starboard.</param>
    ShipShape(Block ship, IReadOnlyDictionary<string, Fitting> fittings, float pixel, float train)
    {
        (this.ship, this.fittings, this.pixel, this.train, length) = (ship, fittings, pixel, train, ship.Length);
        // Each stretch between slashes gets a curve of its own, so the deck can drop in a step
        // where two meet. X needs length, which therefore has to be set above. A ship without a
        // deck line makes First throw.
        decks = [.. ship.All("deck").First().Text.Split('/')
            .Select(part => new Curve(new Line("", part).Entries.Select(e => (X(e.From), e[1]))))];
        beam = length / Slenderness();
        body.Length = length;
        // Z runs to starboard, so -1 puts the island to port.
        islandSide = ship.Name is "Akagi" or "Hiryu" ? -1 : 1;
    }

    public static Body Build(Block ship, IReadOnlyDictionary<string, Fitting> fittings, float pixel, float train = 0)
    {
        // The constructor only measures; the faces are added by the instance Build, so the body is
        // empty until that has run.
        var shape = new ShipShape(ship, fittings, pixel, train);
        shape.Build();
        return shape.body;
    }

    bool IsCarrier => ship.Has("flight");

    /// <summary>
    /// Length divided by beam; the first test that fits wins, so a carrier with a tapering stern
    /// gets 11.5 and not 9. A ship of 210 m with a 36cm line gets 7, hence a beam of 30 m.
    /// </summary>
    float Slenderness() =>
        ship.Word("stern") == "taper" ? 11.5f
        : IsCarrier ? 9
        : ship.Name.EndsWith("TRS") ? 7.6f
        : ship.Lines.Any(line => Regex.IsMatch(line.Keyword, "^(4[16]cm|36cm|1[4-6]in)")) ? 7
        : length > 138 ? 9.8f
        : 10.4f;

    float X(float percent) => percent * length / 100;
    /// <summary>
    /// At a step x belongs to the forward curve, as its last point counts as its own. Beyond the
    /// last curve's end that curve is still asked.
    /// </summary>
    float Deck(float x) => (decks.FirstOrDefault(deck => x <= deck.Last) ?? decks[^1]).At(x);
    /// <summary>
    /// Keeps thin things visible at a distance: at 0.5 m a pixel, a bar of 0.3 m becomes 0.45 m
    /// with the usual 0.9 pixels.
    /// </summary>
    float Thick(float metres, float pixels = 0.9f) => MathF.Max(metres, pixels * pixel);

    /// <summary>
    /// The highest of the deck and whatever covers x, both ends included. It reads the description
    /// and not the body, so it doesn't matter what has been built already. Without onTowers "house"
    /// merely stands in the list twice, which leaves the maximum as it is.
    /// </summary>
    float Top(float x, bool onTowers = false) =>
        new[] { "flight", "house", onTowers ? "tower" : "house" }.SelectMany(ship.Entries)
            .Where(e => x >= X(e.From) && x <= X(e.To)).Select(e => e[1]).Append(Deck(x)).Max();

    /// <summary>Half the hull's breadth at a place, from the water (0) to the deck (1).</summary>
    float Half(float x, float up)
    {
        // Both run from 0 at the ship's end to 1 where the full breadth begins: fore over the
        // first 34% of the length, aft over the last 30%.
        float u = x / length, fore = MathF.Min(1, u / 0.34f), aft = MathF.Min(1, (1 - u) / 0.3f);
        // The deck fills out sooner than the waterline, which gives the bow its flare. At 17% of
        // the length fore is 0.5, so the water has 63% of the full breadth and the deck 80%.
        float water = 1 - MathF.Pow(1 - fore, 1.45f), deck = 1 - MathF.Pow(1 - fore, 2.3f);
        float stern = 0.5f + 0.5f * (1 - (1 - aft) * (1 - aft));
        // Rounds off the last 3.5% of the length to nothing, like a quarter of an ellipse. The
        // inner Max keeps a rounding error at the very end from making the root NaN.
        float end = u > 0.965f ? MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((u - 0.965f) / 0.035f, 2))) : 1;
        return beam / 2 * (water + (deck - water) * up) * stern * end;
    }

    void Build()
    {
        Hull();
        // A house's second number is its top; a third, if given, is its foot, otherwise Block
        // finds the foot from the deck.
        foreach (var house in ship.Entries("house")) Block(house.From, house.To, house.Count > 2 ? house[2] : null, house[1], 0.68f);
        foreach (var wall in ship.Entries("hangar")) Block(wall.From, wall.To, null, wall[1], 0.98f);
        foreach (var tower in ship.All("tower")) Tower(tower);
        foreach (var funnel in ship.Entries("funnel")) Funnel(funnel);
        foreach (var funnel in ship.Entries("downfunnel")) DownFunnel(funnel);
        foreach (var mast in ship.Entries("mast")) Mast(mast);
        foreach (var crane in ship.Entries("crane"))
        {
            // The post reaches 55% of the way up to the jib's tip: with a foot at 8 m and a tip at
            // 20 m it ends at 14.6 m.
            float x = X(crane.From), foot = Top(x), post = foot + (crane[1] - foot) * 0.55f;
            float z = Across(1);
            body.Bar(Material.Dark, new(x, foot, z), new(x, post, z), Thick(0.7f));
            body.Bar(Material.Dark, new(x, foot + 1, z), new(X(crane.To), crane[1], z), Thick(0.4f, 0.7f));
        }
        // Two metres above the higher end, the same two metres by which Place lifts an aircraft,
        // so change both together.
        foreach (var catapult in ship.Entries("catapult"))
            Block(catapult.From, catapult.To, null, MathF.Max(Top(X(catapult.From)), Top(X(catapult.To))) + 2, 0.12f);
        foreach (var flight in ship.Entries("flight")) FlightDeck(flight);
        // Stands 0.15 m outside the hull's breadth at the wider end, so that the dark face isn't
        // hidden in the side.
        foreach (var gap in ship.Entries("opening"))
            body.Box(Material.Dark, X(gap.From), X(gap.To), gap[1], gap[2], 0, MathF.Max(Half(X(gap.From), 1), Half(X(gap.To), 1)) + 0.15f);
        foreach (var post in ship.Entries("posts"))
            foreach (int side in new[] { 1, -1 })
            {
                // Each post leans: its foot is at 85% of the deck's half breadth there, its head
                // at 36% of the beam.
                float x = X(post.From);
                body.Bar(Material.Dark, new(x, Deck(x), side * Half(x, 1) * 0.85f), new(x, post[1], side * beam * 0.36f), Thick(0.7f));
            }
        Fittings();
    }

    void Hull()
    {
        float rake = ship.Number("bow", 1), over = ship.Number("stern", 1);
        // More stations where the hull turns quickly.
        float[] places = [.. Enumerable.Range(0, 71).Select(i => (1 - MathF.Cos(i / 70f * MathF.PI)) / 2 * length)];
        // x is the place at deck level. Below it the stem moves aft by up to rake, fading out at
        // 12% of the length, and the stern moves forward by up to over, from 90% on. The lowest
        // row lies 0.4 m under water, so no gap shows at the waterline.
        Vector3 Point(float x, float up, int side)
        {
            float fore = MathF.Max(0, 1 - x / (length * 0.12f)), aft = MathF.Max(0, x / length - 0.9f) * 10;
            return new(x + (1 - up) * (rake * fore - over * aft), -0.4f + (Deck(x) + 0.4f) * up, side * Half(x, up));
        }

        foreach (int side in new[] { 1, -1 })
            body.Surface(Material.Steel, [.. places.Select(x => new[] { 0f, 0.12f, 0.4f, 0.7f, 1 }.Select(up => Point(x, up, side)).ToArray())]);
        // Closes the hull from side to side, using the same points as the top row of the sides, so
        // the edges meet.
        for (int i = 1; i < places.Length; i++)
        {
            float a = places[i - 1], b = places[i];
            body.Quad(IsCarrier || ship.Name.EndsWith("TRS") ? Material.Steel : Material.Deck,
                Point(a, 1, 1), Point(b, 1, 1), Point(b, 1, -1), Point(a, 1, -1));
        }
    }

    void Block(float from, float to, float? foot, float top, float broad)
    {
        // Without a foot the block starts 0.3 m below the lower of the decks at its two ends, so
        // that no gap opens beneath it where the deck slopes.
        float x0 = X(from), x1 = X(to), bottom = foot ?? MathF.Min(Deck(x0), Deck(x1)) - 0.3f;
        float half = MathF.Min(beam / 2, MathF.Max(Half((x0 + x1) / 2, 1), Half(x0, 1))) * broad;
        body.Box(Material.Steel, x0, x1, bottom, top, 0, half);
    }

    /// <summary>A carrier's island stands at the edge of her flight deck.</summary>
    float Across(float half) => IsCarrier ? islandSide * (length / 17 - half * 0.6f) : 0;

    void Tower(Line tower)
    {
        // Each storey starts at the top of the one before, so they must be listed from the bottom
        // up. Only the first looks for what it stands on.
        float? below = null;
        foreach (var storey in tower.Entries)
        {
            float x0 = X(storey.From), x1 = X(storey.To), top = storey[1], bottom = below ?? MathF.Min(Top(x0), Top(x1)) - 0.3f;
            float half = IsCarrier ? MathF.Min(3, (x1 - x0) * 0.3f) : MathF.Min(beam * 0.33f, (x1 - x0) * 0.5f);
            // A storey with glass is dark and ends 0.6 m early, just under the light slab that
            // follows, which juts out 0.3 m all round.
            body.Box(storey.Has("glass") ? Material.Dark : Material.Steel, x0, x1, bottom, top - (storey.Has("glass") ? 0.6f : 0),
                Across(half), half,
                storey.Get("slant", 0), storey.Get("back", 0));
            body.Box(Material.Light, x0 - 0.3f, x1 + 0.3f, top - 0.6f, top, Across(half), half + 0.3f, storey.Get("slant", 0),
                storey.Get("back", 0));
            below = top;
        }
    }

    void Funnel(Entry funnel)
    {
        // The top must lie above the foot, since Ring divides by the height between them.
        float x0 = X(funnel.From), x1 = X(funnel.To), top = funnel[1], foot = funnel.Count > 2 ? funnel[2] : MathF.Min(Top(x0), Top(x1)) - 0.3f;
        float rake = funnel.Get("rake", 0), narrow = funnel.Get("narrow", 0), cap = top - funnel.Get("cap", 1.4f);
        float across = IsCarrier ? Across(3) : 0, half = MathF.Min((x1 - x0) * 0.42f, IsCarrier ? 3.2f : beam * 0.2f);
        Vector3[] Ring(float y)
        {
            // Rake moves both ends aft, narrow draws them together, each in full at the top. A
            // foot from 10 to 18 m with rake 2 and narrow 1 gives a top from 13 to 19 m. The width
            // athwartships stays the same.
            float part = (y - foot) / (top - foot), front = x0 + (rake + narrow) * part, back = x1 + (rake - narrow) * part;
            // Point 16 repeats point 0 exactly, by which Surface knows a closed ring and shades it
            // without a seam.
            return [.. Enumerable.Range(0, 17).Select(i => i % 16 * MathF.Tau / 16).Select(a =>
                new Vector3((front + back) / 2 + (back - front) / 2 * MathF.Cos(a), y, across + half * MathF.Sin(a)))];
        }
        body.Surface(Material.Steel, [Ring(foot), Ring(cap)]);
        body.Surface(Material.Dark, [Ring(cap), Ring(top)]);
        // Closes the funnel 0.2 m below its rim with a fan from point 0. The last triangle ends on
        // point 0 again, has no area and is dropped by Triangle.
        var mouth = Ring(top - 0.2f);
        for (int i = 1; i < 16; i++) body.Triangle(Material.Dark, mouth[0], mouth[i], mouth[i + 1]);
    }

    /// <summary>A Japanese carrier's funnel leaves the side below the flight deck and bends aft and down to the sea.</summary>
    void DownFunnel(Entry funnel)
    {
        float x0 = X(funnel.From), x1 = X(funnel.To), y = funnel[1], drop = funnel.Get("drop", 4), back = funnel.Get("back", 5),
            radius = (x1 - x0) / 2.6f;
        // Starts at 40% of the beam, inside the hull's side, and ends at 70%, well clear of it, on
        // the starboard side. Only the last stretch is dark.
        Vector3[] path = [new(x0 + radius, y, beam * 0.4f), new(x0 + radius, y - 0.3f, beam * 0.56f),
            new(x0 + radius + back * 0.4f, y - drop * 0.4f, beam * 0.66f),
            new(x0 + radius + back, y - drop, beam * 0.7f)];
        for (int i = 1; i < path.Length; i++) body.Bar(i == 3 ? Material.Dark : Material.Steel, path[i - 1], path[i], radius * 1.9f);
    }

    void Mast(Entry mast)
    {
        float across = IsCarrier ? Across(2) : 0;
        // The 99 stands for no foot given. Either way the foot goes at least 0.5 m into the
        // highest thing at x, towers included, so the mast doesn't float.
        float x = X(mast.From), top = mast[1], bottom = MathF.Min(mast.Count > 2 ? mast[2] : 99, Top(x, onTowers: true) - 0.5f);
        // Unless given, the joint between the thick lower mast and the thin upper one is 68% of
        // the way up: 23.6 m for a mast from 10 to 30 m.
        float joint = mast.Get("joint", bottom + (top - bottom) * 0.68f), rake = mast.Get("rake", 0);
        // Rake is the shift aft at the masthead, in metres and not degrees, and grows evenly from
        // the foot.
        float At(float y) => x + rake * (y - bottom) / (top - bottom);
        Vector3 P(float y, float z = 0) => new(At(y), y, across + z);
        if (mast.Has("tripod"))
            foreach (int side in new[] { 1, -1 })
                body.Bar(Material.Dark, new(x + mast.Get("tripod", 0), Top(x + mast.Get("tripod", 0)), across + side * 1.8f), P(joint),
                    Thick(0.5f, 0.8f));
        // A cage mast is drawn as one solid bar of 45% of its given width, so a cage of 3 m
        // becomes 1.35 m.
        body.Bar(Material.Dark, P(bottom), P(joint), Thick(mast.Get("cage", 0.7f) * (mast.Has("cage") ? 0.45f : 1)));
        body.Bar(Material.Dark, P(joint), P(top), Thick(0.3f, 0.7f));
        body.Bar(Material.Dark, P(joint + (top - joint) * 0.4f, -2.6f), P(joint + (top - joint) * 0.4f, 2.6f), Thick(0.2f, 0.6f));
        if (mast.Has("top"))
        {
            // The heights of top and screen count from the water, like the mast's own, and not
            // from its foot.
            float floor = mast.Get("top", 0), wide = mast.Get("wide", 2.6f);
            body.Box(Material.Steel, At(floor) - wide / 2, At(floor) + wide / 2, floor, floor + mast.Get("high", 1.5f), across, wide / 2);
        }
        if (mast.Has("screen")) body.Box(Material.Dark, At(top) - 0.2f, At(top) + 0.2f, mast.Get("screen", 0),
            mast.Get("screen", 0) + 2.6f, across, 1.8f);
    }

    void FlightDeck(Entry deck)
    {
        // The half width of length / 17 is also used by Across and Fittings; change one alone and
        // island or guns no longer meet the deck's edge.
        float x0 = X(deck.From), x1 = X(deck.To), top = deck[1], half = length / 17;
        body.FlightDeck = half;
        body.HasDisc = ship.Name is "Hiryu" or "Soryu" or "Akagi" or "Kaga" or "Shokaku" or "Ryujo" or "Zuiho";
        (float X, float Half, float Y)[] plan = [(x0, half * 0.72f, top - deck.Get("nose", 0)), (x0 + length * 0.07f, half * 0.94f, top),
            (x0 + length * 0.14f, half, top),
            (x1 - length * 0.12f, half, top), (x1 - length * 0.05f, half * 0.9f, top), (x1, half * 0.8f, top - deck.Get("bend", 0))];
        // Each strip gets a light edge 0.9 m deep and below it a dark flank, drawn in to 82% of
        // the width at 2.4 m down.
        for (int i = 1; i < plan.Length; i++)
        {
            var (a, b) = (plan[i - 1], plan[i]);
            body.Quad(Material.Deck, new(a.X, a.Y, a.Half), new(b.X, b.Y, b.Half), new(b.X, b.Y, -b.Half), new(a.X, a.Y, -a.Half));
            foreach (int side in new[] { 1, -1 })
            {
                body.Quad(Material.Light, new(a.X, a.Y, side * a.Half), new(b.X, b.Y, side * b.Half),
                    new(b.X, b.Y - 0.9f, side * b.Half), new(a.X, a.Y - 0.9f, side * a.Half));
                body.Quad(Material.Dark, new(a.X, a.Y - 0.9f, side * a.Half), new(b.X, b.Y - 0.9f, side * b.Half),
                    new(b.X, b.Y - 2.4f, side * b.Half * 0.82f), new(a.X, a.Y - 2.4f, side * a.Half * 0.82f));
            }
        }
        foreach (var end in new[] { plan[0], plan[^1] })
            body.Quad(Material.Light, new(end.X, end.Y, end.Half), new(end.X, end.Y, -end.Half), new(end.X, end.Y - 0.9f, -end.Half),
                new(end.X, end.Y - 0.9f, end.Half));
    }

    // Guns and other things of the table

    void Fittings()
    {
        foreach (var line in ship.Lines.Where(line => !parts.Contains(line.Keyword)))
        {
            // Throws if the table doesn't know the keyword.
            var fitting = fittings[line.Keyword];
            // Models point aft, so 180 aims forward. A "|" in the line switches the words after it
            // to aft.
            float direction = 180;
            foreach (string word in line.Words)
            {
                if (word == "|") { direction = 0; continue; }
                // The first number is the place in percent of the length. After @ comes a height
                // above the water, after ^ one above the floor: with a floor at 9 m, "30^2" puts
                // the thing at 11 m, and plain "30" at 9 m.
                float[] place = [.. word.Split('@', '^').Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
                float x = X(place[0]), floor = Top(x, onTowers: fitting.Shape is "dome" or "box");
                float y = word.Contains('@') ? place[1] : word.Contains('^') ? floor + place[1] : floor;
                // On a carrier what stands higher than her flight deck belongs to the island.
                bool isOnIsland = IsCarrier && y > ship.Entries("flight").First()[1] - 0.5f;
                // What is at the side is placed twice, once on each side; anything else stands
                // once on the centre line.
                bool isAtSide = fitting.Shape is "side" or "casemate" or "boat" || IsCarrier || y < Deck(x) - 0.5f;
                // Only one is placed, and no higher than the island reaches at x, so it can't hang
                // in the air.
                if (isOnIsland) { Place(fitting, line.Keyword, new(x, MathF.Min(y, Top(x, onTowers: true)), Across(3)), direction); continue; }
                if (word.Contains('^')) body.Box(Material.Steel, x - fitting.Length * 0.34f, x + fitting.Length * 0.34f, floor - 0.2f, y,
                    0, fitting.Length * 0.34f);
                // What stands high above everything else needs a post.
                if (!isAtSide && y > Top(x, onTowers: true) + 0.8f) body.Box(Material.Steel, x - fitting.Length * 0.2f,
                    x + fitting.Length * 0.2f, Top(x, onTowers: true) - 0.3f, y, 0, fitting.Length * 0.2f);
                if (!isAtSide) { Place(fitting, line.Keyword, new(x, y, 0), direction); continue; }

                bool isBesideDeck = IsCarrier && x > X(ship.Entries("flight").First().From) && x < X(ship.Entries("flight").First().To);
                float side = isBesideDeck ? length / 17 * 0.98f : fitting.Shape == "boat" ? beam * 0.32f : Half(x, 1) * 0.96f;
                // With -90 times the sign each of the pair points outward, to starboard for 1 and
                // to port for -1. Boats lie along the ship instead.
                foreach (int sign in new[] { 1, -1 }) Place(fitting, line.Keyword, new(x, y, sign * side),
                    fitting.Shape == "boat" ? 0 : -90 * sign);
            }
        }
    }

    /// <summary>Models point aft (0°); guns turn to starboard with the ship's whole battery.</summary>
    void Place(Fitting f, string name, Vector3 at, float direction)
    {
        // Box takes half the breadth, so a slab 10 m long is 8.4 m wide.
        float l = f.Length, h = f.Height, wide = f.Shape switch { "slab" or "wedge" => l * 0.42f, "house" => l * 0.36f,
            "tubes" => l * 0.2f, "boat" => l * 0.16f, _ => l * 0.34f };
        var part = new Body();
        if (f.Shape == "plane")
        {
            part.Tube(Material.Light, [(-l / 2, h * 0.6f, 0, 0.1f, 0.1f), (-l * 0.4f, h * 0.6f, 0, 0.6f, 0.6f),
                (l * 0.5f, h * 0.7f, 0, 0.15f, 0.1f)], 8);
            part.Box(Material.Light, -l * 0.28f, -l * 0.08f, h * 0.7f, h * 0.8f, 0, l * 0.5f);
            part.Tube(Material.Steel, [(-l / 2, 0.5f, 0, 0.1f, 0.1f), (-l * 0.3f, 0.5f, 0, 0.5f, 0.4f), (l * 0.3f, 0.5f, 0, 0.1f, 0.1f)], 6);
            // Aircraft leave here with their nose forward, whatever the direction.
            body.Add(part, at + new Vector3(0, 2, 0), 0);
            return;
        }
        switch (f.Shape)
        {
            // As models point aft, Box's back is the face the barrels come out of; a wedge slopes
            // there by 30% of its length, the others by 12%.
            case "slab" or "wedge" or "house": part.Box(Material.Steel, -l / 2, l / 2, 0, h, 0, wide, l * 0.04f,
                l * (f.Shape == "wedge" ? 0.3f : 0.12f)); break;
            case "boat": part.Tube(Material.Light, [(-l / 2, h * 0.7f, 0, h * 0.2f, 0.1f), (0, h * 0.5f, 0, h * 0.5f, wide),
                (l / 2, h * 0.7f, 0, h * 0.2f, 0.1f)], 8); break;
            case "casemate": break;
            default: part.Box(Material.Steel, -l * 0.4f, l * 0.4f, 0, h, 0, wide, l * 0.05f, l * 0.1f); break;
        }
        // A single digit right after the unit is the number of barrels, as in "41cm3"; failing
        // that, a name ending in t has two and any other one.
        int guns = Regex.Match(name, @"(?:cm|in|mm)(\d)(?!\d)") is { Success: true } match ? int.Parse(match.Groups[1].Value)
            : name.EndsWith('t') ? 2 : 1;
        // When the battery is trained, slabs and wedges raise their barrels at least 9°.
        float rise = MathF.Max(f.Degrees, f.Shape is "slab" or "wedge" && train != 0 ? 9 : 0) * MathF.PI / 180;
        if (f.Barrel > 0)
            for (int i = 0; i < guns; i++)
            {
                // Three barrels with wide at 4 m lie at -2.2, 0 and 2.2 m. A single one is handled
                // apart, because 0 / 0 would give NaN.
                float z = guns == 1 ? 0 : (i / (guns - 1f) - 0.5f) * wide * 1.1f;
                Vector3 root = new(l * 0.34f, h * 0.5f, z), tip = root + new Vector3(f.Barrel * MathF.Cos(rise), f.Barrel * MathF.Sin(rise), 0);
                part.Bar(Material.Dark, root, tip, Thick(f.Thickness, 0.75f));
            }
        // The && binds tighter than the ||, so tubes turn even on a carrier or without a barrel.
        bool turns = f.Barrel > 0 && f.Shape is not ("side" or "casemate") && !IsCarrier || f.Shape == "tubes";
        // Forward and after guns need opposite signs to swing to the same side: at a train of 60
        // they get 240° and -60°, both to starboard.
        float turned = turns && train != 0 ? (direction == 180 ? 180 + train : -train) : direction;
        body.Add(part, at, turned);
    }
}
