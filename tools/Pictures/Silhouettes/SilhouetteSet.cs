using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Which ships and aircraft have pictures, from where they are seen, and how large.</summary>
static class SilhouetteSet
{
    /// <summary>As wide as windows show them, and as counters do. A flight deck fills its window.</summary>
    const int ShipWidth = 640, PlaneWidth = 480, Small = 240, DeckWidth = 1920;

    public static void Paint(string assets, string[] names) =>
        Output.Write(assets, [.. All(new Library(Output.Text("Silhouettes"))).Select(picture => new Work(picture.Folder, picture.Name + ".png", () =>
        {
            using var bitmap = Silhouettes.WithRim(picture.Paint());
            using var pixels = bitmap.PeekPixels();
            return Output.Png(pixels);
        }))], names);

    static IEnumerable<(string Folder, string Name, Func<SKBitmap> Paint)> All(Library library)
    {
        var (ships, planes, fittings) = (library.Ships, library.Planes, library.Fittings);
        foreach (string line in File.ReadLines(Output.Text("Silhouettes", "picture-names.txt")).Select(line => line.Split('#')[0]))
        {
            if (line.Split(" = ") is not [var name, var classes]) continue;

            string[] drawn = classes.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (string type in drawn)
            {
                // Who shares a name with the first one stands behind it.
                string own = type == drawn[0] ? "" : " " + type;
                var pictures = ships.TryGetValue(type, out var ship) ? Ship(ship, name, own)
                    : planes.TryGetValue(type, out var plane) ? Plane(plane, name, own)
                    : throw new FormatException($"picture-names.txt, {name}: nobody knows \"{type}\".");
                foreach (var picture in pictures) yield return picture;
            }
        }

        foreach (var (folder, width) in Sizes("ships", ShipWidth))
            yield return (folder, "forces_rule", () => Silhouettes.Squadron(ships["Yorktown"], ships["Fletcher"], fittings, width));
        foreach (string type in new[] { "E13A", "SOC" })
            foreach (var (folder, width) in Sizes("air", PlaneWidth))
                yield return (folder, type + "Landing@2x", () => Silhouettes.Side(planes[type], width, afloat: true));

        // Strikes are only seen on counters.
        foreach (var (name, type, side) in new[]
            { ("Zero", "A6M", Tone.JapaneseRing), ("AirStrike", "SBD", Tone.AlliedRing), ("SeaPlaneJP", "E13A", Tone.JapaneseRing), ("SeaPlaneUS", "SOC", Tone.AlliedRing) })
            foreach (var (colour, tint) in Tone.Strikes)
                yield return ("air", name + colour + "@2x", () => Silhouettes.Strike(planes[type], Small, tint, side));

        IEnumerable<(string, string, Func<SKBitmap>)> Ship(Block ship, string name, string own)
        {
            if (ship.Has("flight")) yield return ("ships/decks", name + own, () => Silhouettes.FlightDeck(ship, fittings, DeckWidth));
            foreach (var (folder, width) in Sizes("ships", ShipWidth))
            {
                yield return (folder, name + own, () => Silhouettes.Ship(ship, fittings, width));
                if (!ship.IsSubmarine) yield return (folder, name + "Sunk" + own, () => Silhouettes.Sinking(ship, fittings, width));
            }
        }

        IEnumerable<(string, string, Func<SKBitmap>)> Plane(Block plane, string name, string own)
        {
            foreach (var (folder, width) in Sizes("air", PlaneWidth))
            {
                yield return (folder, $"{name}{own}@2x", () => Silhouettes.Side(plane, width));
                yield return (folder, $"{name}Top{own}@2x", () => Silhouettes.Above(plane, width));
                if (plane.Has("load")) yield return (folder, $"{name}Torpedo{own}@2x", () => Silhouettes.Side(plane, width, loaded: true));
            }
        }
    }

    static (string Folder, int Width)[] Sizes(string bundle, int large) => [(bundle, large), (bundle + "/small", Small)];
}
