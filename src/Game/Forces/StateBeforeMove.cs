namespace Zorvik;

/// <summary>What a player's move changes besides the force's own place, to be put back when he takes the move back.</summary>
sealed class StateBeforeMove(Force force)
{
    readonly bool bombards = force.readyToBombard;
    readonly bool createsSeaPlaneBase = force.readyToCreateSeaPlaneBase;
    readonly bool transfersSeaPlanes = force.readyToTransferSeaPlanes;

    // Enemies too: those above the force watch where it goes.
    readonly List<(AirStrike strike, int hex, int previousHex, int targetPosition)> strikes =
    [
        .. GD.GetAirStrikes().Values.Where(force.IsTargetOf)
            .Select(strike => (strike, strike.hexNumber, strike.previousHexNumber, strike.targetLastKnownPosition)),
    ];

    public void Restore()
    {
        force.readyToBombard = bombards;
        force.readyToCreateSeaPlaneBase = createsSeaPlaneBase;
        force.readyToTransferSeaPlanes = transfersSeaPlanes;
        foreach (var (strike, hex, previousHex, targetPosition) in strikes)
        {
            strike.hexNumber = hex;
            strike.previousHexNumber = previousHex;
            strike.targetLastKnownPosition = targetPosition;
        }
    }
}
