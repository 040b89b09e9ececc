/*
 * Turns the text of one scene into a finished picture. Order splits a line into words, options and
 * colours, and the constructor of Scene reads the settings from such lines. Paint then runs once:
 * Survey gathers wakes and lights, the sky comes first, the lines that have a painter follow as
 * written with the sea laid in between, and Finish works over the pixels. Wake tells how much foam
 * lies at a point of the sea. The plate belongs to the Scene, so the result of Paint must be used
 * before Dispose.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>One line of a description: numbers and words first, then options, each with what follows it.</summary>
sealed class Order
{
    /// <summary>
    /// A word in this set starts an option wherever it stands, so it can't serve as a plain word.
    /// An option left out of the set would join the list before it, and Has and Get would not find
    /// it.
    /// </summary>
    public static readonly HashSet<string> Options =
    [
        "at", "behind", "climb", "count", "cover", "deckload", "dim", "drift", "far", "fire", "flat", "foot", "glow", "haze",
        "heading", "lean", "length", "list", "loaded", "near", "place", "reach", "seed", "shrink", "size", "smoke", "spread",
        "steam", "step", "still", "sunk", "train", "turn", "up", "wake", "wheels", "width",
    ];

    readonly List<string> words = [], colours = [];
    readonly Dictionary<string, List<string>> given = [];

    public Order(string text)
    {
        // The list that takes the next plain word. An option moves it to a fresh list, so an
        // option given twice keeps only its last values; a colour leaves it where it is.
        var into = words;
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (word[0] == '#') colours.Add(word);
            else if (Options.Contains(word)) given[word] = into = [];
            else into.Add(word);
    }

    public string Word(int number) => number < words.Count ? words[number] : "";
    /// <summary>
    /// Unlike Word, this throws when the number is missing or the word isn't one, so it serves for
    /// what a line must have.
    /// </summary>
    public float this[int number] => float.Parse(words[number], CultureInfo.InvariantCulture);
    public int Count => words.Count;
    public bool Has(string option) => given.ContainsKey(option);
    /// <summary>
    /// Falls back when the option is absent or has too few values, but a value that is no number
    /// still throws. With "place 120 800", number 1 gives 800.
    /// </summary>
    public float Get(string option, float otherwise, int number = 0) =>
        given.TryGetValue(option, out var list) && number < list.Count ? float.Parse(list[number], CultureInfo.InvariantCulture) : otherwise;
    public float[] Numbers(string option) => given.TryGetValue(option, out var list)
        ? [.. list.Select(w => float.Parse(w, CultureInfo.InvariantCulture))] : [];
    public string Text(string option, int number = 0) => given.TryGetValue(option, out var list) && number < list.Count ? list[number] : "";

    /// <summary>They may stand anywhere in the line.</summary>
    public Tones? Colours() => colours.Count > 0 ? Tones.Read(colours) : null;
}

/// <summary>Paints one picture from its description, line by line, from the back to the front.</summary>
sealed partial class Scene : IDisposable
{
    /// <summary>Everything that a scene can say, beside the names of ships and aircraft.</summary>
    public static IEnumerable<string> Words =>
        [
            .. painters.Keys, .. Order.Options, "view", "light", "sky", "sea", "cloudtones", "glint", "sun", "steel", "planks", "haze", "year", "soot",
            "foam", "wash", "corners", "shade", "shoal", "woods", "usa", "japan", "britain", "cone", "ridge", "hills", "atoll", "cliff",
            "all", "left", "right", "top", "bottom", "middle",
        ];

    readonly Block text;
    readonly Library library;
    readonly Plate plate;
    readonly Camera camera;
    readonly Lighting light;
    readonly Tones sky, sea, cloud;
    readonly Vector3 glint;
    readonly int width, height, seed;

    /// <summary>Where the sun or moon stands on the picture, if it does.</summary>
    readonly Vector2? sun;

    /// <summary>
    /// Colours for lights on the water whose line names none.
    /// </summary>
    static readonly Vector3 flame = new(1, 0.6f, 0.25f), magnesium = new(0.95f, 0.97f, 0.86f);

    /// <summary>
    /// Survey fills this and shines without clearing them first, so a second Paint on the same
    /// Scene would double both.
    /// </summary>
    readonly List<Wake> wakes = [];

    /// <summary>Fires and lamps that shine on the water: place on the sea, colour, strength.</summary>
    readonly List<(Vector3 Place, Vector3 Colour, float Strength)> shines = [];

    public Scene(Block text, Library library, int width, int height)
    {
        (this.text, this.library, this.width, this.height) = (text, library, width, height);
        plate = new Plate(width, height);
        // Made from the letters so that a scene gets the same seed on every run, which
        // string.GetHashCode doesn't promise. The name "A" gives 7 * 31 + 65 = 282.
        seed = text.Name.Aggregate(7, (sum, letter) => sum * 31 + letter) & 0xffff;
        var view = One("view");
        camera = new Camera(width, height, view.Get("up", 25), Y(view.Get("at", 45)), view.Get("reach", 1.1f));
        (sky, sea) = (One("sky").Colours()!, One("sea").Colours()!);
        // Clouds without tones of their own borrow those of the sky, and the glint below borrows
        // the sky's last tone.
        cloud = text.Has("cloudtones") ? One("cloudtones").Colours()! : sky;
        glint = text.Has("glint") ? One("glint").Colours()![0] : sky[sky.Count - 1];
        if (text.Has("sun") && One("sun") is { } disc) sun = new(X(disc[0]), Y(disc[1]));
        var from = One("light");
        // The first number is the compass direction of the light, the second its height, both in
        // degrees. "90 30" gives the unit vector (0.87, 0.5, 0): from the right, half up.
        var (s, c) = MathF.SinCos(from[0] * MathF.PI / 180);
        var (up, level) = MathF.SinCos(from[1] * MathF.PI / 180);
        var steel = One("steel").Colours()!;
        // Only nations that the text names get an entry; Sculptor.Draw paints the others in the
        // common steel.
        var liveries = new[] { "usa", "japan", "britain" }.Where(text.Has).ToDictionary(nation => nation, nation => One(nation).Colours()!);
        var planks = text.Has("planks") ? One("planks").Colours()! : steel;
        var haze = text.Has("haze") ? One("haze") : null;
        // A haze line must hold a colour, while its "far" may be missing. Without the line, the
        // air takes the sky's last tone.
        light = new(new(s * level, up, c * level), steel, liveries, planks, haze?.Colours()![0] ?? sky[sky.Count - 1], haze?.Get("far", 9000) ?? 9000,
            (int)text.Number("year", otherwise: 1942));
    }

    /// <summary>
    /// First throws when there is no such line, so optional keywords are tested with text.Has
    /// before they come here.
    /// </summary>
    Order One(string keyword) => new(text.All(keyword).First().Text);
    float X(float percent) => percent * width / 100;
    float Y(float percent) => percent * height / 100;

    /// <summary>Light as it falls on the picture: right, up, towards the viewer.</summary>
    Vector3 Fall => new(light.Sun.X, MathF.Max(0.25f, light.Sun.Y), MathF.Max(-0.1f, -light.Sun.Z * 0.7f));

    public Plate Paint()
    {
        // Must come before Sea, and needs the camera from the constructor to find places on the
        // water.
        Survey();
        Sky();
        bool isSeaPainted = false;
        foreach (var line in text.Lines)
        {
            // Settings such as "view" or "light" have no painter and were read elsewhere.
            if (!painters.TryGetValue(line.Keyword, out var paint)) continue;

            // The first line that doesn't belong behind the sea brings the sea on. A "cloud"
            // written after a "ship" is therefore painted over the water.
            if (!isSeaPainted && !behindSea.Contains(line.Keyword))
            {
                Sea();
                isSeaPainted = true;
            }
            paint(this, new Order(line.Text));
        }
        // A text with nothing in front of the horizon never met that moment in the loop.
        if (!isSeaPainted) Sea();
        Finish();
        return plate;
    }

    /// <summary>
    /// The keys are also part of Words, so a new painter makes its keyword known there too. "front"
    /// and "nearcloud" call the same methods as "land" and "cloud", but are absent from behindSea
    /// and so come after the water.
    /// </summary>
    static readonly Dictionary<string, Action<Scene, Order>> painters = new()
    {
        ["cloud"] = (scene, order) => scene.Cloud(order),
        ["streak"] = (scene, order) => scene.Streak(order),
        ["mist"] = (scene, order) => scene.Mist(order),
        ["rain"] = (scene, order) => scene.Rain(order),
        ["beam"] = (scene, order) => scene.Beam(order),
        ["land"] = (scene, order) => scene.Land(order),
        ["front"] = (scene, order) => scene.Land(order),
        ["nearcloud"] = (scene, order) => scene.Cloud(order),
        ["ground"] = (scene, order) => scene.Ground(order),
        ["palm"] = (scene, order) => scene.Palm(order),
        ["hut"] = (scene, order) => scene.Hut(order),
        ["ship"] = (scene, order) => scene.Ship(order),
        ["boat"] = (scene, order) => scene.Boat(order),
        ["plane"] = (scene, order) => scene.Plane(order),
        ["smoke"] = (scene, order) => scene.Smoke(order),
        ["fire"] = (scene, order) => scene.Fire(scene.X(order[0]), scene.Y(order[1]), scene.X(order.Get("size", 2)), order),
        ["flash"] = (scene, order) => scene.Flash(order),
        ["flak"] = (scene, order) => scene.Flak(order),
        ["tracer"] = (scene, order) => scene.Tracer(order),
        ["star"] = (scene, order) => scene.StarShell(order),
        ["splash"] = (scene, order) => scene.Splash(order),
        ["trail"] = (scene, order) => scene.Trail(order),
        ["track"] = (scene, order) => scene.Track(order),
    };

    /// <summary>What stands on or behind the horizon, and is painted before the sea.</summary>
    static readonly string[] behindSea = ["cloud", "land", "beam", "streak", "mist", "rain"];

    /// <summary>The sea must know the ships that cross it before it is painted.</summary>
    void Survey()
    {
        foreach (var line in text.Lines)
        {
            var order = new Order(line.Text);
            switch (line.Keyword)
            {
                case "ship":
                    // An unknown ship stops the picture here, before anything is painted.
                    if (!library.Ships.TryGetValue(order.Word(0), out var ship))
                        throw new FormatException($"{text.Name}: nobody knows the ship {order.Word(0)}.");
                    // A ship that lies still leaves no foam. For the others the length is scaled
                    // by "size", so that the wake fits the hull as drawn.
                    if (!order.Has("still"))
                        wakes.Add(new(Anchorage(order), order.Get("heading", 90), ship.Length * order.Get("size", 1),
                            order.Get("turn", 0), order.Get("wake", 1)));
                    if (order.Has("fire")) shines.Add((Anchorage(order), flame, order.Get("glow", 1)));
                    break;
                case "boat": wakes.Add(new(camera.Sea(X(order[0]), Y(order[1])), order.Get("heading", 0), 14, 0, 1)); break;
                case "fire" or "flash": Shine(order, flame); break;
                case "star": Shine(order, magnesium); break;
            }
        }

        // The light stands on the water at "foot", or at its own height on the picture without
        // one, but at least 3 pixels below the horizon, where there is sea to stand on. The line's
        // first colour goes before the usual one.
        void Shine(Order order, Vector3 colour) =>
            shines.Add((camera.Sea(X(order[0]), MathF.Max(Y(order.Get("foot", order[1])), camera.Horizon + 3)),
                order.Colours()?[0] ?? colour, order.Get("glow", 1)));
    }

    /// <summary>On the picture, or with "place" in metres to the right and ahead.</summary>
    Vector3 Anchorage(Order order) => order.Has("place") ? new(order.Get("place", 0), 0, order.Get("place", 0, 1))
        : camera.Sea(X(order[1]), MathF.Max(Y(order[2]), camera.Horizon + 1));

    /// <summary>Calm places for texts, darker corners, and the tooth of the paper.</summary>
    void Finish()
    {
        // "left 40 60" darkens the left 40 percent of the width, by up to 60 percent.
        var shades = text.All("shade").Select(line => new Order(line.Text))
            .Select(o => (Where: o.Word(0), Part: o[1] / 100, Strength: o[2] / 100)).ToList();
        var ink = Tones.Colour("0c151d");
        float corner = text.Number("corners", otherwise: 34) / 100;
        var wash = text.Has("wash") ? One("wash") : null;
        var washed = wash?.Colours();
        plate.Finish((x, y, colour) =>
        {
            float u = (x + 0.5f) / width, v = (y + 0.5f) / height;
            if (washed != null)
            {
                // The weighted brightness of the pixel picks the wash tone, so the wash changes
                // the hue but follows light and dark.
                float bright = colour.X * 0.3f + colour.Y * 0.59f + colour.Z * 0.11f;
                colour = Vector3.Lerp(colour, washed.At(bright), wash!.Get("cover", 50) / 100);
            }
            // Laid on with a broad brush.
            colour *= 0.975f + 0.05f * Noise.Many(x / 90f, y / 16f, 77, 3);
            foreach (var (where, part, strength) in shades)
            {
                // Runs from 1 at the named side to 0 at the end of its part, and below 0 beyond.
                // With "left" and a part of 0.4, u = 0.1 gives 0.75.
                float into = where switch
                {
                    "left" => 1 - u / part,
                    "right" => 1 - (1 - u) / part,
                    "top" => 1 - v / part,
                    "bottom" => 1 - (1 - v) / part,
                    "middle" => 1 - MathF.Abs(u - 0.5f) / part,
                    _ => 1,
                };
                colour = Vector3.Lerp(colour, ink, strength * Noise.Smooth(0, where == "all" ? 1 : 0.85f, into));
            }
            // 0 in the middle of the picture, about 0.77 at the middle of a side and 1.53 in a
            // corner.
            float off = MathF.Pow((u - 0.5f) * 1.75f, 2) + MathF.Pow((v - 0.5f) * 1.75f, 2);
            colour = Vector3.Lerp(colour, ink, corner * Noise.Smooth(0.55f, 1.9f, off));
            // The grain goes on last, so that neither shades nor corners dampen it, and equally on
            // all three channels.
            return colour + new Vector3((Noise.At(x * 0.83f, y * 0.83f, 99) - 0.5f) * 0.034f);
        });
    }

    public void Dispose() => plate.Dispose();
}

/// <summary>The foam that a ship leaves. Where she turns, it lies on a circle.</summary>
sealed class Wake(Vector3 place, float heading, float length, float turn, float strength)
{
    /// <summary>
    /// Heading 0 looks along Z, 90 along X.
    /// </summary>
    readonly Vector3 ahead = new(MathF.Sin(heading * MathF.PI / 180), 0, MathF.Cos(heading * MathF.PI / 180));
    readonly Vector3 right = new(MathF.Cos(heading * MathF.PI / 180), 0, -MathF.Sin(heading * MathF.PI / 180));

    /// <summary>How much foam lies at a place on the sea, 0 to about 1.</summary>
    public float At(float x, float z, float noise)
    {
        var from = new Vector3(x, 0, z) - place;
        // Beyond about 6.5 lengths nothing is worked out.
        if (strength == 0 || from.LengthSquared() > length * length * 42) return 0;
        float aft = -Vector3.Dot(from, ahead), side = Vector3.Dot(from, right);
        if (turn != 0)
        {
            // To starboard if positive.
            float angle = MathF.Atan2(aft, MathF.Abs(turn) - side * MathF.Sign(turn));
            // Unrolls the circle, whose centre lies "turn" metres to the side. With turn 100, a
            // point 100 aft and 100 to starboard lies on the circle after a quarter turn, and
            // becomes 157 aft and 0 to the side.
            float far = MathF.Sqrt(aft * aft + (turn - side) * (turn - side));
            (aft, side) = (angle * MathF.Abs(turn), (MathF.Abs(turn) - far) * MathF.Sign(turn));
        }
        // The place is the ship's middle; from here on aft counts from the stem.
        aft += length / 2;
        if (aft < -length * 0.02f) return 0;
        float half = length * 0.055f, beside = MathF.Abs(side), foam = 0;
        // The hull widens from the stem to its full half width at 0.3 of the length, and the crest
        // keeps outside it.
        float hull = half * MathF.Min(1, MathF.Sqrt(MathF.Max(0, aft) / (length * 0.3f)));
        // The bow wave leaves the stem and falls behind.
        float crest = hull + (aft + length * 0.02f) * 0.11f, thick = length * (0.011f + 0.02f * aft / length);
        foam = MathF.Exp(-MathF.Pow((beside - crest) / thick, 2)) * 1.15f * MathF.Exp(-aft / (length * 0.6f));
        // Weaker foam fills the space within the crest. Max, here and below, keeps overlapping
        // parts from adding up.
        if (beside < crest) foam = MathF.Max(foam, 0.68f * MathF.Exp(-aft / (length * 0.7f)));
        if (aft > length * 0.9f)
        {
            // The trail starts just before the stern and widens by 3.5 metres to each side for
            // every 100 metres.
            float behind = aft - length * 0.9f, wide = half * 0.95f + behind * 0.035f;
            foam = MathF.Max(foam, (1 - Noise.Smooth(wide * 0.6f, wide * 1.2f, beside)) * MathF.Exp(-behind / (length * 1.9f))
                * (0.95f + noise * 0.22f * MathF.Min(1, behind / length)));
        }
        // The waves that spread to both sides.
        float arm = length * 0.05f + aft * 0.3f, line = length * 0.012f + aft * 0.012f;
        foam = MathF.Max(foam, MathF.Exp(-MathF.Pow((beside - arm) / line, 2)) * 0.62f * MathF.Exp(-aft / (length * 1.5f)));
        // The noise is scaled by the foam itself, so water without foam stays without specks.
        return (foam + (noise * 0.17f * MathF.Min(1, foam * 3))) * strength;
    }
}
