using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// Moves the aircraft of one side's airfields to the base in their reach that lies closest to the enemy as a whole.
/// It serves for one phase.
/// </summary>
sealed class RebasePlanner
{
    const int WorstScore = 99999;

    readonly SideType side;
    readonly List<Destination> destinations;

    // On the last day nobody starts who isn't well home before dark.
    readonly int enduranceMargin, phasesAllowed;

    public RebasePlanner(SideType side)
    {
        this.side = side;
        var clock = GD.GameSequence();
        bool isLastDay = clock.day == GD.scenario.numberOfDays;
        enduranceMargin = isLastDay ? 0 : 4;
        phasesAllowed = clock.PhasesLeftTillTheNightIncludingThisOne() - 3 - (isLastDay ? 3 * clock.PhasesPerTurn() : 0);

        var enemyHexes = GD.GetNonSubmarineForces()
            .Where(force => force.side != side && !force.hasBeenRemovedFromPlay && force.lastKnownHex > 0)
            .Select(force => force.lastKnownHex)
            .Concat(GD.ActiveLandAirBases().Where(airBase => airBase.side != side).Select(airBase => airBase.hexNumber))
            .ToList();
        destinations = GD.shared.AllActiveLandAndCarrierAirbasesForSide(side).ConvertAll(airBase => new Destination(airBase, enemyHexes));
    }

    public void MoveTowardsTheEnemy()
    {
        foreach (var airfield in GD.ActiveLandAirBases())
        {
            if (airfield.side == side && airfield.status != AirBase_Status_Abandonned && airfield.FreeStrikeBox() is { } box)
                MoveUnitsOf(airfield, box);
        }
    }

    void MoveUnitsOf(LandAirBase origin, StrikeBox box)
    {
        // Those who were ordered there before, up or below, keep their destination.
        string? takenDestination = box.CountAirUnitsInPreparation() == 0 ? null : box.targetAirBaseName;

        // Units ordered to the hangar are among those without a mission.
        var groups = new[]
        {
            origin.RemainingUnitsOntheGroundWithoutAnyMissionNumber(),
            origin.RemainingUnitsOnTheGroundWithMissionNumber(AirOpMissionType.ReadyBox),
            origin.RemainingUnitsOnTheGroundWithMissionNumber(AirOpMissionType.Wait),
        };
        int bombers = origin.AirborneUnits().OperativeBombers().count + groups.Sum(group => group.OperativeBombers().count);
        var moving = new List<(AirUnit unit, AirOpMissionType mission, Destination destination)>();
        var log = DecisionLog.Of(origin, "transfer");
        foreach (var unit in groups.SelectMany(group => group.OperativeUnitsOrderedByEnduranceLeft()).ToList())
        {
            // The last bomber stays.
            if (unit is Bomber && bombers <= 1) continue;

            unit.targetPayLoad = PayLoadType.AirUnitPayload_Transfer;
            if (BestDestination(unit, origin, out int score) is not { } best || best.AirBase == origin)
            {
                unit.targetPayLoad = unit.defaultPayLoad;
                continue;
            }
            log?.Weigh($"{unit.name} {DecisionLog.NameOf(best.AirBase)} {score}");
            moving.Add((unit, unit.missionType, best));
            PostActionSegment.OrderTransfer(unit, box, best.AirBase.name);
            best.Expect(unit, 1);
            if (unit is Bomber) bombers--;
        }
        if (moving.Count == 0) return;

        if (!takenDestination.IsNullOrEmpty()) box.targetAirBaseName = takenDestination;
        FlyTogether(origin, box, moving, log);
    }

    /// <summary>The last order counts for all units of the box. For whom the common destination doesn't suit, stays.</summary>
    void FlyTogether(
        LandAirBase origin, StrikeBox box, List<(AirUnit unit, AirOpMissionType mission, Destination destination)> moving, DecisionLog? log)
    {
        foreach (var (unit, _, destination) in moving) destination.Expect(unit, -1);

        var common = destinations.Find(destination => destination.AirBase.name == box.targetAirBaseName);
        int units = 0;
        foreach (var (unit, mission, _) in moving)
        {
            if (common != null && common.Takes(unit) && IsInReach(unit, common.DistanceTo(origin)))
            {
                common.Expect(unit, 1);
                units++;
                continue;
            }
            unit.missionType = mission;
            unit.targetPayLoad = unit.defaultPayLoad;
        }
        log?.Decide($"{units} of them to {DecisionLog.NameOf(common?.AirBase)}");
    }

    Destination? BestDestination(AirUnit unit, LandAirBase origin, out int bestScore)
    {
        Destination? best = null;
        bestScore = WorstScore;
        foreach (var destination in destinations)
        {
            bool isOpen = destination.Takes(unit) && DiceUtil.D100() <= destination.MoveChance;
            int distance = destination.DistanceTo(origin);
            if (destination.AirBase != origin && !(isOpen && IsInReach(unit, distance))) continue;

            int score = destination.DistanceToEnemies + Detour(distance - unit.MissionEndurance()) + DiceUtil.D100();
            if (unit.canOperateOnCV && destination.AirBase is CarrierAirBase) score -= 200;
            if (score > bestScore || score == bestScore && DiceUtil.DX(2) != 1) continue;

            best = destination;
            bestScore = score;
        }
        return best;
    }

    bool IsInReach(AirUnit unit, int distance) => distance < phasesAllowed && unit.MissionEndurance() + enduranceMargin >= distance;

    /// <summary>The last drops of fuel are for emergencies.</summary>
    static int Detour(int hexesBeyondEndurance) => hexesBeyondEndurance switch { 1 => 100, 2 => 250, 3 => 500, 4 => 1000, _ => 0 };

    /// <summary>A base of the side, with what doesn't change while units are ordered to it.</summary>
    sealed class Destination
    {
        public readonly AirBase AirBase;
        public readonly int DistanceToEnemies;
        public readonly int MoveChance;

        readonly bool isOpen;
        int placesLeft;

        public Destination(AirBase airBase, List<int> enemyHexes)
        {
            AirBase = airBase;
            DistanceToEnemies = enemyHexes.Sum(hex => GD.map.AirDistance(hex, airBase.hexNumber));
            if (airBase is CarrierAirBase carriers)
            {
                MoveChance = GD.scenario.aiRebaseRateToCV;
                isOpen = carriers.IsOperative() && carriers.Force()?.IsCarrier() == true;
                if (!isOpen) return;

                // The patrol needs its places, too, and whoever prepares elsewhere to come here.
                int comingHome = carriers.AirborneUnits().GetAll(unit => !unit.isSeaPlane).count
                    + carriers.capBox.GetAll(unit => !unit.isSeaPlane).count;
                placesLeft = carriers.SpaceLeftToLandAirUnits(false) - comingHome - UnitsPreparingToMoveTo(carriers);
            }
            else
            {
                MoveChance = GD.scenario.aiRebaseRate;
                isOpen = airBase.IsOperative() && airBase is FixedAirBase { status: not AirBase_Status_Abandonned, fuelPoints: > 0 };
                placesLeft = int.MaxValue;
            }
        }

        static int UnitsPreparingToMoveTo(CarrierAirBase carriers) =>
            GD.shared.AllActiveLandAndCarrierAirbasesForSide(carriers.side)
                .SelectMany(origin => origin.StrikeBoxes)
                .Where(box => box.targetAirBaseName == carriers.name)
                .Sum(box => box.CountAirUnitsInPreparation());

        public bool Takes(AirUnit unit) => isOpen && placesLeft > 0 && unit.MayOperateOnAirBase(AirBase);

        public void Expect(AirUnit unit, int units)
        {
            if (AirBase is CarrierAirBase && !unit.isSeaPlane) placesLeft -= units;
        }

        public int DistanceTo(AirBase origin) => GD.map.AirDistance(AirBase.hexNumber, origin.hexNumber);
    }
}
