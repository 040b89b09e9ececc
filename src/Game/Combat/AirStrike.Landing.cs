namespace Zorvik;

/// <summary>How a strike ends.</summary>
public partial class AirStrike
{
    public bool MayLandOnAirBase(AirBase? airBase) => throw new NotImplementedException();
    public void Land() => throw new NotImplementedException();
    public void CheckIfAllCVPlanesMayLand(bool seaPlanes) => throw new NotImplementedException();

    public void Disband() => GD.shared.RemoveAirStrike(this);
    public void RemoveDestroyedUnits() => throw new NotImplementedException();
    public void CleanState() => throw new NotImplementedException();
    public static void CleanAirStrikes() => throw new NotImplementedException();
}
