/*
 * Sends fighters from a base's own patrol box to cover another base. TakeUnitsFromPatrol counts
 * the fighters with enough endurance for the route, FightersToSpare cuts that number down, and as
 * many are drawn at random. The units are added to the strike, while the patrol box itself is not
 * changed here.
 */
namespace Zorvik;

// Which units the computer puts into a long-range patrol.
public partial class AirStrike
{
    void TakeUnitsFromPatrol(AirBase start, AirBase covered)
    {
        var clock = GD.GameSequence();
        bool isLate = clock.IsNight() || clock.IsSunset();
        var candidates = start.capBox.GetAll(unit => unit.isOperative && (!isLate || unit.MayFlightAtNight()));
        if (candidates.count == 0) return;

        // Without a route it stays 0, so endurance then rules out no fighter.
        int enduranceNeeded = 0;
        if (BestAirStrikePath() is { } route)
        {
            waypointAirBase = route.waypointAirBase;
            returnWaypointAirBase = route.returnWaypointAirBase;
            enduranceNeeded = route.EstimatedEnduranceNeeded();
        }

        int fighters = candidates.GetAll(unit => unit is Fighter
            && unit.With(PayLoadType.AirUnitPayload_CAP, unit.MissionEndurance) >= enduranceNeeded).count;
        int distance = GD.map.AirDistance(start.hexNumber, covered.hexNumber);
        var able = start.capBox.GetAll(unit => unit.IsOperativeCAPWithAmmoAndWithMinRemainingEndurance(distance));
        foreach (var unit in DiceUtil.RandomItemsFromCollection(FightersToSpare(start, covered, fighters), able.ToList())) Add(unit);
    }

    /// <summary>What the base may send out of so many fighters, by its own needs and by what the patrol is to cover.</summary>
    int FightersToSpare(AirBase start, AirBase covered, int fighters)
    {
        bool protectsTransports = GD.scenario.AIStrategicTransportMissionForSide(side);
        int reserve = start.FightersKeptInReserveForCAP();
        if (protectsTransports) reserve -= Math.Max(1, reserve / 2);
        int onTheGround = start.GroundedAirUnits().GetAll(unit => unit is Fighter).count;
        // Fighters on the ground fill the reserve first: with a reserve of 5 and 2 on the ground,
        // 3 are held back.
        fighters -= Math.Max(0, reserve - onTheGround);

        if (!protectsTransports) return Math.Min(fighters, start is CarrierAirBase ? 1 : 2);

        // Three or more are cut to 30 percent, rounded up, but not below 2: 8 give 3.
        if (fighters >= 3) fighters = Math.Max(2, (int)Math.Ceiling(0.3 * fighters));
        if (covered is not CarrierAirBase ships) return fighters;

        // Cargo worth 14 and a roll of 7 make 21, so at most 21 / 10 + 1 = 3 fighters go.
        int worth = (ships.Force()?.CargoValueForSide(side) ?? 0) + DiceUtil.D10();
        return Math.Max(2, Math.Min(fighters, worth / 10 + 1));
    }
}
