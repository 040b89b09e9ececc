namespace Zorvik;

/// <summary>The computer's patrols against submarines.</summary>
public partial class PostActionSegment
{
    /// <summary>Each of the computer's carrier forces keeps one aircraft over itself, mostly from first light on.</summary>
    public static void AIASW()
    {
        if (!GD.scenario.SubmarinesInUse()) return;

        foreach (var airBase in GD.AllActiveAirBases())
        {
            if (airBase is CarrierAirBase carriers && GD.IsSidePlayedByComputer(airBase.side)) StartPatrolAgainstSubmarines(carriers);
        }
    }

    static void StartPatrolAgainstSubmarines(CarrierAirBase airBase)
    {
        const int ChanceByDay = 20;

        if (UnitsFor(airBase, airBase.aswBox) > 0) return;

        var clock = GD.GameSequence();
        if (clock.IsDark()) return;

        int chance = clock.IsFirstPhaseOfDawn() ? 100 : ChanceByDay;
        if (chance < 100 && DiceUtil.D100() > chance) return;

        var candidates = airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().GetAll(unit => unit.MayASW() && unit.isOperative);

        // A Japanese force of cruisers rather searches with its only seaplane.
        bool needsAScout = airBase.NumberofOperativeFlightDecks() == 0 && airBase.IsJapanese()
            && UnitsFor(airBase, airBase.searchBox) + UnitsFor(airBase, airBase.searchBox2) == 0;
        if (candidates.count < (needsAScout ? 2 : 1)) return;

        var seaPlanes = candidates.GetAll(candidate => candidate.isSeaPlane);
        var unit = (seaPlanes.count > 0 ? seaPlanes : candidates).GetRandomUnit()!;
        unit.Refuel();
        unit.missionType = AirOpMissionType.ASWBox;
        DecisionLog.Of(airBase, "submarine patrol")?.Decide($"{unit.name} of {candidates.count}, at a chance of {chance}");
    }

    /// <summary>Operative units in the box, and those below that are bound for it.</summary>
    static int UnitsFor(AirBase airBase, AirBaseBox box) =>
        airBase.CountOnTheGround(box.MissionType) + box.GetAll(unit => unit.isOperative).count;
}
