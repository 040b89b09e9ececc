namespace Zorvik;

/// <summary>What a force does at a coast at the end of a turn.</summary>
public partial class Force
{
    public int BombardmentValue() => throw new NotImplementedException();
    public bool HasBombarded() => throw new NotImplementedException();
    public bool MayBombard() => throw new NotImplementedException();
    public void Bombard() => throw new NotImplementedException();
    public bool MayRefuel() => throw new NotImplementedException();
    public void Refuel() => throw new NotImplementedException();
    public bool ContainsMission(ForceMissionType mission) => throw new NotImplementedException();

    /// <summary>The cargo aboard, whoever asks.</summary>
    public int CargoValueForSide(SideType side) => CargoLoaded();
    public bool MayUnload() => throw new NotImplementedException();
    public bool MayLoad() => throw new NotImplementedException();
    public void UnloadCargoWithAMaximumOfAtObjective(int maxCargo, Objective objective) => throw new NotImplementedException();
    public void LoadCargoWithAMaximumOfAtObjective(int maxCargo, Objective objective) => throw new NotImplementedException();
    public bool MayCreateSeaPlaneBase(bool ignoreMovement) => throw new NotImplementedException();
    public bool MayTransferSeaPlanesToSeaPlaneBase() => throw new NotImplementedException();
    public void CreateSeaPlaneBase() => throw new NotImplementedException();
    public void TransferSeaPlanesToSeaPlaneBase() => throw new NotImplementedException();
}
