using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// The pictures of ships and aircraft. Many classes share a picture name; most of them also have a picture of their own,
/// whose name ends with the class.
/// </summary>
public static class UnitPictures
{
    /// <summary>Up to this width, in pixels, the pictures made for counters are sharper.</summary>
    const float WidestSmall = 240;

    static readonly string ships = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.ShipBundleName);
    static readonly string aircraft = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.AirBundleName);

    /// <summary>Where each picture was found, so that the disk is asked only once.</summary>
    static readonly Dictionary<(string Name, string Class, bool IsSmall), (string Bundle, string Name)> found = [];

    static readonly HashSet<(string Bundle, string Name)> loaded = [];

    /// <summary>The ship from starboard, four times as wide as high; going down when the player takes her for sunk.</summary>
    /// <param name="width">How wide it is shown, in pixels.</param>
    public static Picture? Of(Ship ship, float width) => OfShip(ship.Silouhette(), ship.className, width);

    /// <summary>A carrier from starboard, four times as wide as high: all flight decks at 0.45 of the picture's height, and the water at 0.03.
    /// Null for a ship without one.</summary>
    public static Picture? WithFlightDeck(Ship ship)
    {
        string decks = PathUtil.Combine(ships, "decks"), own = $"{ship._ImageName} {ship.className}";
        return AM.Has(decks, own) ? Load(decks, own) : AM.Has(decks, ship._ImageName) ? Load(decks, ship._ImageName) : null;
    }

    internal static Picture? OfShip(string name, string className, float width) => Find(ships, name, className, "", width);

    /// <summary>The aircraft from the side with its torpedo, twice as wide as high, or from above: square, its nose down.</summary>
    public static Picture? Of(AirUnit unit, float width, bool fromAbove = false) =>
        unit.imageName == "" ? null : OfAirUnit(fromAbove ? unit.ImgNameFull_TopView() : unit.ImgNameFull(), unit.className, width);

    internal static Picture? OfAirUnit(string name, string className, float width) => Find(aircraft, name, className, "@2x", width);

    static Picture? Find(string bundle, string name, string className, string ending, float width)
    {
        var key = (name, className, width <= WidestSmall);
        if (!found.TryGetValue(key, out var place)) found[key] = place = Locate(bundle, name, className, ending, key.Item3);
        return Load(place.Bundle, place.Name);
    }

    static Picture? Load(string bundle, string name)
    {
        loaded.Add((bundle, name));
        return AM.LoadResourceFromBundle<Picture>(bundle, name);
    }

    /// <summary>Gives all of them back when their game is over. In an evening of many battles, they would fill the graphics card.</summary>
    public static void Release()
    {
        foreach (var (bundle, name) in loaded) AssetManager.Instance.Release(bundle, name);
        loaded.Clear();
    }

    static (string Bundle, string Name) Locate(string bundle, string name, string className, string ending, bool isSmall)
    {
        if (isSmall) bundle = PathUtil.Combine(bundle, "small");
        string own = $"{name} {className}{ending}";
        return (bundle, AM.Has(bundle, own) ? own : name + ending);
    }
}
