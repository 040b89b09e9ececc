namespace Zorvik;

/// <summary>Shows on the map what the rules tell of.</summary>
public sealed partial class GameScreen : IGameScreen
{
    public void ShowMap() => GD.mapView?.Create();

    public void UpdateCell(int hexNumber) => GD.mapView?.UpdateCellStatus(hexNumber);

    public void UpdateAllCells() => GD.mapView?.UpdateAllCellsStatus();

    public void UpdateWeather() => GD.mapView?.UpdateWeather();

    public void DisplayStarHexes() => GD.mapView?.DisplayStarHexes();

    public void DisplayNightDay() => GD.mapView?.DisplayNightDay();

    public void Synchronize(Force force, bool refreshWholeUI) => ForceDisplayManager.Synchronize(force);

    public void Synchronize(AirStrike airStrike) => AirUnitDisplayManager.Synchronize(airStrike);

    public void Synchronize(FixedAirBase airBase) => AirUnitDisplayManager.Synchronize(airBase);

    public void Synchronize(LandingBox landingBox) => AirUnitDisplayManager.Synchronize(landingBox);

    public void CleanUpMapPieces() => GD.mapView?.NoteAll();

    public void ForceMovedByPlayer(Force force)
    {
        UpdateMovesLeft();
        GE.GetOrCreate<SelectedMapPieceGameEvent>().SetMovedForceOnMapByPlayer(GD.mapView?.GetMapPiece(force));
        GD.hud?.GetHUDInGameEvents().TellNews();
    }

    public void PlaySound(string name) => SoundManager.Instance.PlayAudioClip(name);

    public void ReleaseSelection(Force force)
    {
        if (GE.TryGet<AirOperationGameEvent>(out var airOperations)) airOperations.ReleaseSelection(force);
    }
}
