using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A strike against a task force.</summary>
public class A2SBattleSequence : BattleSequence
{
    public override void LoadSegments() => segments = new() { [100] = new A2SBattleInitSegment(), [500] = new A2SBattleEndSegment() };
}

public class A2SBattleInitSegment() : BattleInitSegment(BattleModeType.A2S)
{
    protected override Battle Battle => GD.currentA2SBattle;

    protected override void Fight()
    {
        var battle = GD.currentA2SBattle;
        if (battle.airStrike.isDetected) battle.AlertOn();
        Ship.SnapshotStateOfCarriers();
        CheckStrategicSurprise();

        var entry = new A2SBattleStartedLogEvent
        {
            hexNumber = battle.hexNumber,
            numberOfAirUnits = battle.airStrike.count,
            defendingForce = battle.defendingForce!.CloneForLog(),
            battleNumber = GD.shared.NextBattleMovieNumber(),
            isMajor = GD.IsMultiPlayerGame(),
        };
        entry.ThisHasJustBeenReadByThisSide(GD.SidePlayedByHumanPlayerOnThisDevice());
        GD.AddLogEvent(entry);

        RecordBattleData();
        GD.GameSequence().StopFastAdvanceMode();
        battle.isOver = false;
    }

    /// <summary>The first carriers that meet the enemy end the surprise with which a scenario begins.</summary>
    public void CheckStrategicSurprise()
    {
        var scenario = GD.scenario;
        var battle = GD.currentA2SBattle;
        if (scenario.strategicSurprise && battle.AttackingSide() == SideType.Japanese && battle.defendingForce!.IsCarrier())
        {
            foreach (var carrier in battle.defendingForce.Carriers()) scenario.discoveredUSCarriers[carrier.name] = carrier.name;
            if (scenario.discoveredUSCarriers.Count > 0) scenario.EndStrategicSurprise();
        }
        if (scenario.strategicSurprise && battle.AttackingSide() == SideType.US && battle.airStrike.startAirBase is CarrierAirBase)
            scenario.EndStrategicSurprise();
    }

    /// <summary>Fights the game's current battle and makes its movie.</summary>
    public static void RecordBattleData()
    {
        var battle = GD.currentA2SBattle;
        var (strike, force) = (battle.airStrike, battle.defendingForce!);
        var movie = GD.currentA2SBattleMovie = new A2SBattleMovie();

        strike.RevealPayLoad();
        if (strike.startAirBase is CarrierAirBase carriers) SuspectOrigin(carriers, force.side);
        battle.defendingAirBase = force.airBase;
        battle.TakePositions();
        battle.ships = force.SortedShips();
        GD.scenario.BeforeBattle(battle);
        Record(A2S_Step_Start);

        battle.MeetDefenders(force.IFFRate());
        A2S.ShipsAutoTargetingBySeaStrikeAmongTargetShips(strike, force, battle.ships);
        Record(A2S_Step_Bombing);

        // Fighters that leave a sinking carrier for another base begin a new mission, but the enemy still knows whom he has hit.
        var claims = battle.defenders.ToList().ConvertAll(static unit => unit.observedDamageStatus);
        foreach (var ship in battle.ships.FindAll(ship => ship.attackedByAirUnitGroup.count > 0)) Attack(ship, battle);
        for (int i = 0; i < claims.Count; i++) battle.defenders[i]!.observedDamageStatus = claims[i];
        battle.MeetPatrolOnTheWayOut();
        var reports = battle.ships.ConvertAll(Report);
        force.LocateDuringBattle(battle);
        battle.BreakOff();

        // Whoever watches would wonder why ships change their class before his eyes.
        var laterReports = Believe(reports);
        Record(A2S_Step_End);
        Believe(laterReports);

        CleanUp(battle);
        battle.SendStrikeHome();
        battle.AlertOff();
        battle.isCAPCommitted = true;
        GD.scenario.AfterBattle(battle);
        Ship.CheckFleetRetirementIncreaseFromCarrierStateSnapshot();

        GD.shared.SetNewBattleMovieIncreaseIncrement(movie, true);
        force.RebuildIntelligenceHistoryAndUpdateDisplayedLevel();
        battle.UpdateObservedAttackingAirUnits(true);
        GD.SaveAfterwards();
        GD.screen.Synchronize(strike);

        List<(string Name, int Damage)> Believe(List<(string Name, int Damage)> told)
        {
            var former = battle.ships.ConvertAll(Report);
            for (int i = 0; i < told.Count; i++) (battle.ships[i].observedName, battle.ships[i].observedDamage) = told[i];
            return former;
        }

        static (string Name, int Damage) Report(Ship ship) => (ship.observedName, ship.observedDamage);

        void Record(string step)
        {
            battle.UpdateObservedAttackingAirUnits(false);
            movie.RecordStep(step);
        }
    }

    /// <summary>Where carrier planes come from, there must be carriers: the computer knows roughly where they were hours ago.</summary>
    static void SuspectOrigin(CarrierAirBase carriers, SideType defender)
    {
        const int Distance = 5, PhasesAgo = 8;

        if (!GD.IsSidePlayedByComputer(defender) || carriers.Force() is not { } force || !force.IsCarrier()) return;

        if (!force.IsLocated())
        {
            var hexes = GD.map.NavalHexesWithinRangeFromIgnoreCoastalHexes(0, Distance, force.hexNumber, true);
            force.lastKnownHex = hexes.Count > 0 ? hexes[^1] : force.hexNumber;
            force.lastKnownDirection = DirectionType.None;
            force.lastKnownHexAbsoluteTurnPhase = GD.GameSequence().AbsoluteTurnPhaseWithPhaseOffset(-PhasesAgo);
        }
        for (int level = 1; level <= 4 && !force.DisplayedAsCarrier(); level++) Intelligence.ShowAtLeast(force, level);
        GD.screen.Synchronize(force, refreshWholeUI: true);
    }

    /// <summary>The aircraft attack first. The ship's guns fire at those that leave, as it was before the attack.</summary>
    static void Attack(Ship ship, A2SBattle battle)
    {
        var attackers = ship.attackedByAirUnitGroup;
        int lightAA = ship.ShortRangeAA() + battle.defendingForce!.CarrierSupportLightAA();
        if (attackers.OperativeUnitsWithTorpedo().count > 0 && attackers.NonDestroyedNonAbortedDiveBombers().count > 0) lightAA /= 2;

        A2S.InflictedDamageToTargetShip(ship);
        if (GD.GameSequence().IsNight()) lightAA = 0;
        battle.Fire(isByGuns: true, () =>
        {
            AA.UnitsEliminatedByAAAaValueLongRangeAA(battle, lightAA, false);
            AA.UnitsEliminatedByAAAaValueIsRevengeKillAgainstTorpedoPlanes(battle, lightAA, true);
        });
    }

    static void CleanUp(A2SBattle battle)
    {
        var (force, airBase) = (battle.defendingForce!, battle.defendingAirBase!);

        // First of all: a force that has lost its last ship leaves play, and its base then knows no patrol any more.
        var patrol = battle.Patrol();

        force.CleanUp(false);
        force.CleanUpBattleData();
        foreach (var ship in battle.ships) ship.attackedByAirUnitGroup = new AirUnitGroup();
        airBase.CleanDestroyedAirUnits();
        battle.airStrike.RemoveDestroyedUnits();

        airBase.airAttacksOnThisAirbase++;
        airBase.fightersEncounteredWhenAttackingThisAirbase += patrol.count;
        foreach (var guests in battle.LongRangePatrols())
        {
            guests.RemoveDestroyedUnits();
            GD.screen.Synchronize(guests);
        }
        force.ExpandFuelForBattle();
        battle.RearmPatrol(patrol);
    }
}

public class A2SBattleEndSegment : BattleEndSegment;
