namespace Zorvik;

/// <summary>
/// Hexes in the order the map lists them, repetitions and hexes off the map included, since dice draw from such lists
/// by position. Asking whether a hex is listed costs no walk.
/// </summary>
sealed class HexList
{
    readonly List<int> hexes = [];
    readonly HashSet<int> listed = [];

    public void Add(int hex)
    {
        hexes.Add(hex);
        listed.Add(hex);
    }

    public bool Contains(int hex) => listed.Contains(hex);

    public int[] ToArray() => [.. hexes];
}
