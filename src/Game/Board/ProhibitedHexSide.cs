namespace Zorvik;

/// <summary>A side between two hexes that no ship can cross, written "4925-4926".</summary>
public class ProhibitedHexSide(int hexNumber1, int hexNumber2)
{
    const char separator = '-';

    public int hexNumber1 = hexNumber1;
    public int hexNumber2 = hexNumber2;

    /// <summary>Whether the map draws it. Where the coast shows it plainly, the map doesn't.</summary>
    public bool visibleOnMap;

    /// <summary>Null for a text that doesn't name two hexes.</summary>
    public static ProhibitedHexSide? FromString(string? text)
    {
        var hexes = text?.Split(separator) ?? [];
        return hexes.Length < 2 ? null : new ProhibitedHexSide(hexes[0].ToInt(), hexes[1].ToInt());
    }

    public override string ToString() => ToString(hexNumber1, hexNumber2);

    public static string ToString(int hex1, int hex2) => $"{hex1}{separator}{hex2}";
}
