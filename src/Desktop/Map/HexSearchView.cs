using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Where the player's aircraft search, and from what kind of base: one thin layer of colour over the sea.</summary>
public sealed class HexSearchView : Component
{
    const float Thinness = 0.25f;

    /// <summary>Of each covered hex. Several searches may cover it: it shows the last of them.</summary>
    Dictionary<int, Vector4> colours = [];
    HexLayer layer = null!;
    bool isStale;

    protected override void OnCreate()
    {
        layer = Node.Add(new HexLayer(Paint));
        GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase += UpdateView;
    }

    protected override void OnDestroy() => GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase -= UpdateView;

    protected override void OnLateFrame()
    {
        if (!isStale || GD.mapView is not { hexCellsCreated: true }) return;

        isStale = false;
        var before = colours;
        colours = [];
        foreach (var box in Searches) Cover(box);

        // Each window that opens or closes asks. With a new layer, the whole map is drawn anew.
        if (colours.Count != before.Count || colours.Any(hex => !before.TryGetValue(hex.Key, out var colour) || colour != hex.Value)) layer.Redraw();
    }

    static IEnumerable<SearchBox> Searches =>
        GD.AllActiveAirBases().SelectMany(static airBase => (SearchBox[])[airBase.searchBox, airBase.searchBox2]).Where(static box => box.count > 0);

    /// <summary>The bases whose aircraft search the hex.</summary>
    public static string SearchersOf(int hex) =>
        string.Join(", ", Searches.Where(box => box.CoveredHexes().Contains(hex)).Select(static box => box.airBase!.DisplayName()).Distinct());

    /// <summary>Searches have changed: shows them as they are at the end of the frame.</summary>
    public void UpdateView() => isStale = true;

    void Cover(SearchBox box)
    {
        var colour = box.Kind.Ink with { W = Thinness };
        foreach (int hex in box.CoveredHexes()) colours[hex] = colour;
    }

    void Paint(Painter painter)
    {
        foreach (var (hex, colour) in colours) GD.mapView!.ViewOf(hex)?.PaintHex(painter, colour);
    }
}

public static class SearchViewOfGame
{
    extension(GD)
    {
        /// <summary>Where the player's aircraft search; null while there is no map.</summary>
        public static HexSearchView? searchView => GD.mapView?.searchView;
    }
}
