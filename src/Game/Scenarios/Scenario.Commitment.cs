namespace Zorvik;

/// <summary>How much each side sends into battle, when its fleet gives up, and what its computer admiral is inclined to.</summary>
partial class Scenario
{
    public int CarrierCommitmentIndex(SideType side) => carrierCommitmentIndex[side];

    public void ResetCommitmentIndexes()
    {
        foreach (var side in Sides())
            carrierCommitmentIndex[side] = surfaceCommitmentIndex[side] = transportCommitmentIndex[side] = 0;
    }

    /// <summary>Refused, with the answer 0, once the limit has been reached.</summary>
    public int IncreaseCarrierCommitmentIndexForSide(int increase, SideType side)
    {
        if (HasCarrierCommitmentLimitBeenReachedOrExceededForSide(side)) return 0;

        carrierCommitmentIndex[side] += increase;
        return Math.Max(increase, 0);
    }

    public void IncreaseSurfaceCommitmentIndexForSide(int increase, SideType side) => surfaceCommitmentIndex[side] += increase;

    public void IncreaseTransportCommitmentIndexForSide(int increase, SideType side) => transportCommitmentIndex[side] += increase;

    public bool HasCarrierCommitmentLimitBeenReachedOrExceededForSide(SideType side) =>
        carrierCommitmentIndex[side] >= carrierCommitmentLimit[side];

    public bool IsCarrierCommitmentAbouttoBeReachedForSide(SideType side) =>
        IsUsedUp(carrierCommitmentIndex[side], carrierCommitmentLimit[side]);

    public bool IsCarrierCommitmentAlreadyWellConsumedForSide(SideType side) => IsCarrierCommitmentAbouttoBeReachedForSide(side);

    public bool IsSurfaceCommitmentAbouttoBeReachedForSide(SideType side) =>
        IsUsedUp(surfaceCommitmentIndex[side], surfaceCommitmentLimit[side]);

    public bool IsSurfaceCommitmentAlreadyWellConsumedForSide(SideType side) => IsSurfaceCommitmentAbouttoBeReachedForSide(side);

    public bool IsTransportCommitmentAbouttoBeReachedForSide(SideType side) =>
        IsUsedUp(transportCommitmentIndex[side], transportCommitmentLimit[side]);

    public bool IsTransportCommitmentAlreadyWellConsumedForSide(SideType side) => IsTransportCommitmentAbouttoBeReachedForSide(side);

    /// <summary>Also true for a side without any limit to reach.</summary>
    public bool IsSurfaceCommitmentStillLargeForSide(SideType side) =>
        surfaceCommitmentLimit[side] == 0 || surfaceCommitmentIndex[side] / surfaceCommitmentLimit[side] == 0;

    // A limit that options have pushed below 0 is never reached.
    static bool IsUsedUp(int index, int limit) => limit == 0 || index / limit >= 1;

    // Going home

    /// <summary>Losses wear the computer's admirals down; human ones decide for themselves.</summary>
    public void IncreaseFleetRetirementIndexForSide(int increase, SideType side)
    {
        if (!GD.IsMultiPlayerGame()) fleetRetirementIndex[side] += increase;
    }

    /// <summary>In percent.</summary>
    public int RetirementChancesForSide(SideType side)
    {
        if (fleetRetires[side]) return 100;
        if (fleetRetirementLimit[side] == 0) return 0;

        return ((double)fleetRetirementIndex[side] / fleetRetirementLimit[side]) switch
        {
            < 1 => 0,
            < 2 => 50,
            _ => 90,
        };
    }

    public void CheckForAIRetirementForSide(SideType side)
    {
        if (!GD.IsSidePlayedByComputer(side) || fleetRetires[side]) return;
        if (DiceUtil.D100() <= RetirementChancesForSide(side)) fleetRetires[side] = true;
    }

    // The computer's inclinations

    public bool AIStrategicTransportMissionForSide(SideType side) => aIStrategicTransportMission[side];
    public bool AILongRangeNavalInterdictionForSide(SideType side) => aILongRangeNavalInterdiction[side];
    public bool AINavalBombardmentMissionForSide(SideType side) => aINavalBombardmentMission[side];
    public bool IsInterdictionMissionForSide(SideType side) => isInterdictionMission[side];
    public bool AIStayCloserToFriendlyObjectivesForSide(SideType side) => aiStayCloserToFriendlyObjectives[side];
    public bool AISeekAirfieldShelterForSide(SideType side) => aiSeekAirfieldShelter[side];
}
