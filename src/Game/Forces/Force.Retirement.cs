namespace Zorvik;

/// <summary>Who goes home, and with whom.</summary>
public partial class Force
{
    public bool IsRetiring() =>
        isRetiring || GD.IsSidePlayedByComputer(side) && GD.scenario.fleetRetires.GetValueOrDefault(side);

    public bool SetIsRetiring(bool retire) => isRetiring = retire;

    public int AverageSpeed() => throw new NotImplementedException();
    public bool AICheckForRetiring() => throw new NotImplementedException();
    public void RetireShips(List<Ship> retiringShips) => throw new NotImplementedException();
    public void Retire() => throw new NotImplementedException();
    public bool ShouldTRSRetire() => throw new NotImplementedException();

    /// <summary>In phases.</summary>
    public int EstimatedTimeToReachTargertHex(int targetHex) => throw new NotImplementedException();

    /// <summary>In phases; -1 where nothing can be landed.</summary>
    public int EstimatedUnloadingTime(bool loading) => throw new NotImplementedException();
}
