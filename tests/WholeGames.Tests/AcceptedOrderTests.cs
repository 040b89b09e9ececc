/*
 * Plays games through PlayersGame, gives one side random orders out of those the rules accept, and
 * compares the outcome with the order. Play runs the loop: it places forces during set-up, then in
 * each new phase checks the old air orders, gives new ones, and sails the forces one by one before
 * it ends the phase. Air orders are remembered across phases, since a landing shows only later.
 * Complaints and the kinds of order carried out gather over all games and are judged together at
 * the end.
 */
using static Zorvik.Constants;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>A player of whole games who gives no order that the rules refuse, and looks whether each is carried out.</summary>
public sealed class AcceptedOrderTests
{
    readonly record struct AirOrder(Mission Mission, PayLoadType PayLoad, int Phase);

    readonly List<string> problems = [];
    readonly HashSet<string> carriedOut = [];
    readonly Dictionary<AirUnit, AirOrder> airOrders = [];
    /// <summary>
    /// Forces already tried in this phase. A move taken back leaves a force free to move, so
    /// without this set it could sail again and again.
    /// </summary>
    readonly HashSet<int> sailed = [];
    Random dice = new(0);

    static GameSequence Clock => GD.GameSequence();

    /// <summary>
    /// A running number that can be compared across turns: with 4 phases to a turn, turn 2 and
    /// phase 3 give 2 * 4 + 3 = 11.
    /// </summary>
    static int PhasesBegun => Clock.AbsoluteTurn() * Clock.PhasesPerTurn() + Clock.Phase();

    /// <summary>Two of the scenarios keep forces out of some hexes, depending on where they come from.</summary>
    [Test]
    public void EachIsCarriedOut()
    {
        (ScenarioTitle, SideType)[] games =
        [
            (ScenarioTitle.SantaCruz, SideType.Japanese), (ScenarioTitle.RevengeRaids, SideType.US), (ScenarioTitle.Midway, SideType.US), (ScenarioTitle.Watchtower, SideType.Japanese),
        ];
        foreach (var (title, player) in games) Play(title, player);
        foreach (var title in WholeGames.Arguments.AllScenarios)
        {
            BeginEverywhere(title, SideType.Japanese);
            BeginEverywhere(title, SideType.US);
        }

        Assert.That(problems, Is.Empty);
        // Guards against a run without complaints in which hardly anything was tried. The texts
        // must match those added to carriedOut, where a move is named by its promised status and
        // its distance.
        Assert.That(carriedOut, Is.SupersetOf(new[]
        {
            "begins", "MoveOK at 1", "MoveOK at 2", "BattleOK at 1", "fights", "is taken back", "lands for ReadyBox", "lands for CAPBox",
        }));
    }

    void BeginEverywhere(ScenarioTitle title, SideType player)
    {
        using var game = new PlayersGame(title, player);
        if (game.WaitsForPlayer() && !Clock.SetUpDone()) PlaceForces(player);
    }

    void Play(ScenarioTitle title, SideType player)
    {
        // The fixed seed makes the same choices in each run. Air orders are keyed by unit and mean
        // nothing in the next game.
        dice = new Random(1);
        airOrders.Clear();
        using var game = new PlayersGame(title, player, seed: 1, ScenarioOption_Wind);
        int phase = 0;
        while (game.WaitsForPlayer())
        {
            if (!Clock.SetUpDone()) PlaceForces(player);
            else
            {
                if (PhasesBegun != phase)
                {
                    phase = PhasesBegun;
                    sailed.Clear();
                    // The check comes first, because new orders overwrite the entries of the same
                    // units.
                    CheckAirOrders();
                    OrderAircraft(player);
                }
                CheckOffersToTakeBack(player);
                // After each sailing the loop asks again whether the game waits for the player,
                // and ends the phase only when no force is left.
                if (SailsNextForce(player)) continue;
            }
            PlayersGame.EndPhase();
        }
    }

    void Complain(string text) => problems.Add($"{GD.scenario.title}, day {Clock.day}, {Clock.Hour()}: {text}");

    // Ships

    void PlaceForces(SideType player)
    {
        foreach (var force in Force.Forces(player))
        {
            foreach (int hex in GD.scenario.ForceSetUpHexes(force))
            {
                // Asked from where the force stands now, which is the hex tried before. With hexes
                // A, B and C, the steps are start to A, A to B and B to C, and the force stays at
                // C.
                if (GD.HexWithNumber(hex)!.MayMove(GD.HexWithNumber(force.hexNumber)!, force) != CellMoveStatusType.MoveOK) Complain($"{force.TaskForceName()} may not begin at {hex}");
                MoveManager.SetUpMove(force, hex);
                if (force.hexNumber != hex) Complain($"{force.TaskForceName()} doesn't begin at {hex}");
                carriedOut.Add("begins");
            }
        }
    }

    /// <summary>False when nobody is left who may sail in this phase.</summary>
    bool SailsNextForce(SideType player)
    {
        foreach (var force in Force.Forces(player).ToList())
        {
            // The set is touched last, so a force that may not move yet isn't marked and can still
            // sail later in the phase.
            if (force.IsSubmarine() || !force.MayBeMovedByPlayer() || !force.MayMove() || !sailed.Add(force.number)) continue;

            Sail(force);
            return true;
        }
        return false;
    }

    void Sail(Force force)
    {
        int start = force.hexNumber, fuel = force.fuelPoints;
        var reach = MoveManager.ReachableHexesByNavalMovement(force);
        var open = reach.Where(hex => IsOKMoveStatus(hex.Value)).ToList();
        var battles = open.FindAll(hex => hex.Value == CellMoveStatusType.BattleOK);
        // With a battle in reach, half of the choices go there. Otherwise one in three is any open
        // hex, and the rest go where the nearest enemy is closest. Without enemies all distances
        // count as 0 and the first hex wins.
        var (target, status) = battles.Count > 0 && dice.Next(2) == 0 ? battles[dice.Next(battles.Count)]
            : dice.Next(3) == 0 ? open[dice.Next(open.Count)]
            : open.MinBy(hex => GD.GetNonSubmarineForces().Where(other => other.side != force.side).Select(enemy => GD.map.AirDistance(hex.Key, enemy.hexNumber)).DefaultIfEmpty().Min());
        // Taken before the move, since sailing may itself locate forces.
        var known = GD.GetForces().With(other => other.IsLocated());

        MoveManager.MoveOnMapByPlayer(force, target);
        bool hasFought = Clock.scheduledSegmentsCount > 0;
        // A force that may not start a surface combat is excused when it finds an enemy in the
        // target hex that wasn't located before.
        bool turnsAway = !force.MayInitiateSurfaceCombat() && GD.GetForces().Has(other => other.lastKnownHex == target && other.IsLocated() && !known.Contains(other));
        if (force.hexNumber != target && !hasFought && !turnsAway) Complain($"{force.TaskForceName()} sails from {start} to {force.hexNumber}, not to {target}, {status}");
        carriedOut.Add($"{status} at {GD.map.AirDistance(start, target)}");
        if (hasFought) carriedOut.Add("fights");

        if (!force.mayUndoMove || dice.Next(2) == 0) return;

        MoveManager.UndoMove(force);
        if ((force.hexNumber, force.fuelPoints, force.hasMoved) != (start, fuel, false)) Complain($"{force.TaskForceName()} isn't back at {start}");
        // The same hexes, statuses and order as before the move, so nothing of the move lingers in
        // the reckoning.
        if (!MoveManager.ReachableHexesByNavalMovement(force).SequenceEqual(reach)) Complain($"{force.TaskForceName()} has another reach after its way back to {start}");
        carriedOut.Add("is taken back");
    }

    void CheckOffersToTakeBack(SideType player)
    {
        foreach (var force in Force.Forces(player))
            if (force.mayUndoMove && force.hexNumber == force.hexBeforePlayerNavalMove) Complain($"{force.TaskForceName()} offers to take back what it can't");
    }

    // Aircraft

    /// <summary>Sends up patrols, and tells whoever flies or waits to land what to do next.</summary>
    void OrderAircraft(SideType player)
    {
        if (Clock.IsNight() || Clock.WillBeNight(12)) return;

        foreach (var airBase in GD.AllActiveAirBases().FindAll(airBase => airBase.side == player && !airBase.IsInoperative()))
        {
            // The chance of one in twelve applies to both missions, since "or" belongs to the
            // pattern.
            foreach (var unit in airBase.GroundedAirUnits().GetAll(unit => unit.isOperative && unit.missionType is Mission.None or Mission.HangarBox && dice.Next(12) == 0))
            {
                unit.missionType = unit.MayCAP() ? Mission.CAPBox : Mission.SearchBox;
                unit.SetRepeatMission(dice.Next(2) == 0);
            }
            foreach (var box in new AirBaseBox[] { airBase.capBox, airBase.landingBox })
            {
                // A unit on patrol with an order still open is left alone, so that its order can
                // be checked. One that waits to land may get a new order.
                foreach (var unit in box.GetAll(unit => unit.isOperative && !unit.isSeaPlane && (box is LandingBox || !airOrders.ContainsKey(unit))))
                {
                    if (dice.Next(4) > 0) continue;

                    bool isWaiting = box is LandingBox;
                    var mission = isWaiting && unit.MayCAP() && dice.Next(2) == 0 ? Mission.CAPBox : Mission.ReadyBox;
                    var drop = new AirUnitDrop(airBase, (airBase as CarrierAirBase)?.Carriers().FirstOrDefault(), isWaiting ? Mission.HangarBox : box.missionType, mission, fromTransit: isWaiting);
                    var (units, payLoads) = (new AirUnitGroup(unit), unit.AvailablePayLoads());
                    // Only orders without a refusal are carried out and remembered, so each later
                    // complaint concerns an accepted one.
                    if (drop.Refusal(units) != null) continue;

                    drop.CarryOut(units, payLoads[dice.Next(payLoads.Count)]);
                    // The payload is read back from the unit, so the check compares with what the
                    // order set.
                    airOrders[unit] = new AirOrder(mission, unit.targetPayLoad, PhasesBegun);
                }
            }
        }
    }

    void CheckAirOrders()
    {
        foreach (var (unit, order) in airOrders.ToList())
        {
            var airBase = GD.AllActiveAirBases().Find(airBase => airBase.GroundedAirUnits().Contains(unit));
            bool hasLanded = airBase != null;
            // A carrier base can still be operative while the very carrier that holds the unit is
            // not.
            bool isKnockedOut = airBase?.IsInoperative() == true || airBase is CarrierAirBase ships && ships.Carriers().Exists(carrier => !carrier.IsOperative(false) && carrier.GroundedAirUnits().Contains(unit));
            bool fliesToAnotherBase = GD.GetAirStrikes().Values.Any(strike => strike.Contains(unit));
            bool isExcused = isKnockedOut || fliesToAnotherBase || !unit.isOperative || Clock.IsNight() || Clock.PhasesLeftTillTheNightIncludingThisOne() < 3;
            // Excused orders are dropped unchecked and landed ones are checked once. The others
            // stay for the next phase.
            if (isExcused || hasLanded) airOrders.Remove(unit);
            if (isExcused) continue;

            // A unit still flying gets one phase of grace: ordered in phase 10, it may be on
            // patrol in 11, but in 12 it is a complaint.
            if (hasLanded)
            {
                // A landed unit may still be waiting instead of having reached its mission, but
                // its payload must already be the ordered one.
                bool isKept = (unit.missionType == order.Mission || unit.missionType == Mission.Wait) && unit.targetPayLoad == order.PayLoad;
                if (!isKept) Complain($"{unit.name} has landed for {unit.missionType} with {unit.targetPayLoad}, not for {order}");
                carriedOut.Add($"lands for {order.Mission}");
            }
            else if (PhasesBegun > order.Phase + 1 && GD.AllActiveAirBases().Exists(other => other.capBox.Contains(unit))) Complain($"{unit.name} stays on patrol");
        }
    }
}
