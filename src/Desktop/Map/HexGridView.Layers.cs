namespace Zorvik;

// What the player can switch on and off, and what follows the game from turn to turn.
public sealed partial class HexGridView
{
    public bool weatherVisible { get; private set; } = true;

    /// <summary>Air strikes, landing units and the bases ashore.</summary>
    public bool airStrikeVisible { get; private set; } = true;

    public bool forceVisible { get; private set; } = true;
    public bool searchVisible { get; private set; } = true;
    public bool hexGridVisible { get; private set; } = true;

    /// <summary>Whether pointing at a counter shows how far all hexes are from it.</summary>
    public bool distanceVisible { get; private set; }

    /// <summary>Where the player's aircraft search.</summary>
    public HexSearchView searchView { get; private set; } = null!;

    StrikeWays strikeWays = null!;

    /// <summary>The player's setting when the map was drawn.</summary>
    bool measuresDistances;

    public void InitMapFilters()
    {
        weatherVisible = airStrikeVisible = forceVisible = searchVisible = hexGridVisible = true;
        distanceVisible = false;
    }

    public void ShowWeather(bool state)
    {
        weatherVisible = state;
        foreach (var layer in WeatherLayers) layer.Node.Active = state;
        ForEachView(static view => view.UpdateStatus());
        wind.Redraw();
        marks.Redraw();
    }

    public void ShowAirStrike(bool state)
    {
        airStrikeVisible = state;
        strikeWays.Node.Active = state;
        ForEachView(view => view.ShowAirStrike(state));
        marks.Redraw();
    }

    public void ShowLandAirBase(bool state)
    {
        airStrikeVisible = state;
        ForEachView(view => view.ShowLandAirBase(state));
        marks.Redraw();
    }

    public void ShowForce(bool state)
    {
        forceVisible = state;
        ForEachView(view => view.ShowForce(state));
        if (!state) HideAutopilotArrow();
    }

    public void ShowSearch(bool state)
    {
        searchVisible = state;
        UpdateSearchLayer();
    }

    /// <summary>Searches from ashore are as green as hexes within reach, so they step aside for these.</summary>
    void UpdateSearchLayer() => searchView.Node.Active = searchVisible && markedCells.Count == 0 && targets.Count == 0;

    /// <summary>The outlines of the hexes and their numbers.</summary>
    public void ShowHexGrid(bool state)
    {
        hexGridVisible = state;
        outlines.Node.Active = numbers.Node.Active = state;
        numbers.Redraw();
    }

    // The game goes on

    /// <summary>Shows the weather that the board has now.</summary>
    public void UpdateWeather()
    {
        foreach (var cell in Cells) cell.UpdateWeather(map.WeatherAtHex(cell.hexNumber, false));
        foreach (var layer in WeatherLayers) layer.Redraw();
        searchView.MoveWords();
        ShowWeather(weatherVisible);
    }

    public void UpdateAllCellsStatus()
    {
        foreach (var cell in Cells) cell.GetOrCreateView()?.UpdateStatus();
        wind.Redraw();
        marks.Redraw();
    }

    public void UpdateCellStatus(int hexNumber)
    {
        GetOrCreateHexCellView(hexNumber)?.UpdateStatus();
        marks.Redraw();
    }

    internal void RedrawColours() => colours.Redraw();

    internal void RedrawMarks() => marks.Redraw();

    internal void RedrawOutlines() => outlines.Redraw();

    public void DisplayNightDay()
    {
        if (GD.GameSequence().IsNight() != areNumbersForNight) numbers.Redraw();
    }

    // Distances

    public void ActivateDistance(bool state)
    {
        if (state == distanceVisible) return;

        distanceVisible = state;
        if (!state) ClearDistances();
    }

    /// <summary>Writes on every second hex how far it is from the source: numbers along the six directions, dashes between them.</summary>
    public void ShowDistance(int sourceHex)
    {
        if (!distanceVisible || !measuresDistances) return;

        ClearDistances();
        foreach (var view in views.Values)
        {
            int distance = map.AirDistance(sourceHex, view.hexNumber);
            if (distance % 2 != 0) continue;

            int bearing = (int)MathF.Round(map.InclinaisonAngle(sourceHex, view.hexNumber));
            if (MathUtil.DegreesToDirection(bearing) != DirectionType.None) view.SetDistance(distance, DirectionType.None);
            else if (MathUtil.DegreesToPerpendicularDirection(bearing) is var across and not DirectionType.None) view.SetDistance(-1, across);
        }

        distances.Redraw();
    }

    void ClearDistances()
    {
        ForEachView(view => view.ClearDistance());
        distances.Redraw();
    }
}
