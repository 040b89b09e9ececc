using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The computer's patrols over its own bases.</summary>
public partial class PostActionSegment
{
    public static void AICAP()
    {
        if (GD.GameSequence().IsDark()) return;

        foreach (var airBase in GD.ActiveLandAirBases())
        {
            if (IsAtWork(airBase)) AssignPatrol(airBase);
        }
        foreach (var force in GD.GetNonSubmarineForces())
        {
            if (IsAtWork(force.airBase)) AssignPatrol(force.airBase);
        }
        foreach (var anchorage in GD.ActiveSeaPlaneBases())
        {
            if (!GD.IsSidePlayedByComputer(anchorage.side)) continue;

            foreach (var fighter in anchorage.RemainingUnitsOntheGroundWithoutAnyMissionNumber().OperativeFighters())
                fighter.missionType = AirOpMissionType.CAPBox;
        }

        static bool IsAtWork(AirBase airBase) => GD.IsSidePlayedByComputer(airBase.side) && !airBase.IsInoperative();
    }

    static void AssignPatrol(AirBase airBase)
    {
        int reserve = airBase.FightersKeptInReserveForCAP(), farAway = airBase.FightersKeptForLongRangeCAP();
        int wanted = reserve + farAway - airBase.FightersWithCAPMission();

        // Those ordered to the hangar are among the units without a mission.
        var pool = airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().OperativeFighters();
        pool.Add(airBase.RemainingUnitsOnTheGroundWithMissionNumber(AirOpMissionType.ReadyBox).OperativeFighters());
        switch (airBase.capStrategy)
        {
            case AirBase_CAPStrategy_Escort: pool = pool.OperativeUnitsOrderedByEnduranceLeft(); break;
            case AirBase_CAPStrategy_LRCAP: pool = pool.OperativeUnitsOrderedByEnduranceLeftDesc(); break;
            default: pool.Shuffle(); break;
        }

        int patrol = Math.Clamp(wanted, 0, pool.count);
        for (int i = 0; i < patrol; i++) pool[i]!.missionType = AirOpMissionType.CAPBox;
        if (patrol > 0 && DecisionLog.Of(airBase, "patrol") is { } log)
        {
            log.Weigh($"{reserve} here and {farAway} far away wanted");
            log.Decide($"{patrol} more of {pool.count}");
        }

        if (airBase is LandAirBase airfield && !airfield.ThereIsAnAirThreat()) ReadySpareFighters(airfield);
    }

    static void ReadySpareFighters(LandAirBase airfield)
    {
        int ready = airfield.CountOnTheGround(AirOpMissionType.ReadyBox, unit => unit is Fighter && unit.isOperative);
        foreach (AirBaseBox box in new AirBaseBox[] { airfield.unreadyBox, airfield.hangarBox, airfield.servicingBox })
        {
            foreach (var fighter in box.GetAll(unit => unit.hasNoMissionType).OperativeFighters())
            {
                if (ready >= airfield.runways) return;

                fighter.missionType = AirOpMissionType.ReadyBox;
                ready++;
            }
        }
    }

    /// <summary>A raid is close: whatever can fight goes up, and what can't leave in time clears the decks.</summary>
    public static void ScrambleAt(AirBase airbase)
    {
        if (GD.IsSidePlayedByComputer(airbase.side)) TurnFightersToPatrol(airbase);

        if (airbase is FixedAirBase fixedBase) Scramble(airbase, fixedBase.readyBox, null);
        else if (airbase is CarrierAirBase carriers)
            foreach (var carrier in carriers.Carriers())
                Scramble(airbase, carrier.readyBox, carrier);
    }

    static void TurnFightersToPatrol(AirBase airBase)
    {
        int turned = 0;
        foreach (var (mission, chance) in new[]
        {
            (AirOpMissionType.ReadyBox, 100), (AirOpMissionType.Wait, 100),
            (AirOpMissionType.StrikeBox, 50), (AirOpMissionType.StrikeBox2, 50), (AirOpMissionType.SearchBox, 50),
        })
        {
            foreach (var fighter in airBase.RemainingUnitsOnTheGroundWithMissionNumber(mission).OperativeFighters())
            {
                if (chance < 100 && DiceUtil.D100() > chance) continue;

                fighter.missionType = AirOpMissionType.CAPBox;
                turned++;
            }
        }
        if (turned > 0 && !GD.shared.isInPredictionMode) DecisionLog.Of(airBase, "scramble")?.Decide($"{turned} more fighters up");
    }

    static void Scramble(AirBase airBase, AirBaseBox readyBox, Carrier? carrier)
    {
        foreach (AirBaseBox box in new AirBaseBox[]
            { airBase.capBox, airBase.searchBox, airBase.searchBox2, airBase.strikeBox, airBase.strikeBox2, airBase.aswBox })
        {
            AdvanceMissionsUnitsFromOriginBoxToDestinationBoxFromAirBaseOnCVTopPriorityMandatoryMissionNumber(
                readyBox, box, airBase, carrier, false, AirOpMissionType.None);
        }

        // A prediction that predicted would never end.
        if (!GD.shared.isInPredictionMode) StandDownWhoIsLate(airBase, carrier);
    }

    /// <summary>Units that would still be below when the raid arrives stay in the hangar.</summary>
    static void StandDownWhoIsLate(AirBase airBase, Carrier? carrier)
    {
        var predictions = airBase.PredictionsForMissionsOnThisBaseUsingCarrier(carrier, airBase.ClosestAirThreat() + 1);
        if (GD.shared.airbaseUsedForPrediction?.GroundedAirUnits() is not { } stillBelow) return;

        foreach (var (mission, prediction) in predictions)
        {
            if (mission is not (AirOpMissionType.SearchBox or AirOpMissionType.CAPBox
                or AirOpMissionType.StrikeBox or AirOpMissionType.StrikeBox2)) continue;

            foreach (var unit in prediction.initialAirUnitGroup)
            {
                if (unit.original is { } late && late.HasMissionType(mission) && stillBelow.Contains(unit)) late.AbortMissionOnTheGround();
            }
        }
    }
}
