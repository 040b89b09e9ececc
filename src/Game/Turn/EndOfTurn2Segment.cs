using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The clock turns to the next turn, and crews repair what they can.</summary>
public class EndOfTurn2Segment : TurnSegment
{
    protected override bool Play()
    {
        Refueling();
        foreach (var side in GD.scenario.Sides()) GD.scenario.CheckForAIRetirementForSide(side);
        GD.GameSequence().RecordNewTurn();
        RepairShips();
        UpdateAirBaseStatus();
        ResetWindAirOp();
        GD.scenario.EndOfTurn();
        return true;
    }

    public static void Refueling()
    {
        foreach (var force in GD.GetForces())
        {
            if (force.refuelingTurns > 0) force.refuelingTurns--;
        }
    }

    public static void RepairShips()
    {
        Ship.SnapshotStateOfCarriers();

        // The registry itself: it also holds the forces that have lost their last ship, and now leave play.
        foreach (var force in GD.shared.AllForces())
        {
            foreach (var ship in force.GetShips()) ship.TurnRepair();
            if (force.surfaceBattleExhaust > 0) force.surfaceBattleExhaust--;
            force.ApplyTempDamage(isWatched: false); // by coastal guns
            force.CleanUp(false);
        }
        Ship.CheckFleetRetirementIncreaseFromCarrierStateSnapshot();
    }

    public static void UpdateAirBaseStatus()
    {
        foreach (var airBase in GD.AllActiveAirBases())
        {
            if (airBase is FixedAirBase place && place.HasBeenNeutralizeByEnemyTroops()) Neutralize(place);
            if (airBase is LandAirBase field) UpdateStatus(field);
            else if (airBase is CarrierAirBase carriers && IsDecoyGoingHome(carriers)) carriers.Evacuate();
        }
    }

    static void UpdateStatus(LandAirBase field)
    {
        field.UpdateStatus();
        if (field.status == AirBase_Status_Abandonned) field.Evacuate();
    }

    public static void Neutralize(FixedAirBase place)
    {
        // An anchorage falls with its airfield, which is news enough.
        if (place is LandAirBase || GD.LandAirBaseAtHexNumber(place.hexNumber, true) == null)
            GD.AddLogEvent(new AirfieldNeutralizedLogEvent { lba = place.CloneForPrediction() });
        place.isActive = false;
        place.ParkedAirUnits().DestroyAllUnits(AircraftLossCause_AirfieldNautralized);
        foreach (var search in (SearchBox[])[place.searchBox, place.searchBox2]) search.ReactionAfterSinkingOfSeaPlaneBase();
        place.EffectsOfDefinitivelyInoperativeAirBaseOnAirborneUnits();
    }

    static bool IsDecoyGoingHome(CarrierAirBase carriers) =>
        GD.IsSidePlayedByComputer(carriers.side)
        && GD.scenario.AIDecoyCVForSide(carriers.side)
        && carriers.Force() is { } force
        && force.IsRetiring() && force.DisplayedAsCarrier() && force.IsCarrier();

    public static void ResetWindAirOp()
    {
        foreach (var airBase in GD.ActiveCarrierAirBases())
        {
            foreach (var carrier in airBase.Carriers()) carrier.ResetAirOperationPts();
        }
    }
}
