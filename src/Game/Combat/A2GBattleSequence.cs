using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A strike against an air base.</summary>
public class A2GBattleSequence : BattleSequence
{
    public override void LoadSegments() => segments = new() { [100] = new A2GBattleInitSegment(), [500] = new A2GBattleEndSegment() };
}

public class A2GBattleInitSegment() : BattleInitSegment(BattleModeType.A2G)
{
    protected override Battle Battle => GD.currentA2GBattle;

    protected override void Fight()
    {
        var battle = GD.currentA2GBattle;
        int attackers = battle.airStrike.count;
        RecordBattleData();
        var entry = new A2GBattleStartedLogEvent
        {
            battleNumber = GD.currentA2GBattleMovie.battleNumber,
            hexNumber = battle.hexNumber,
            numberOfAirUnits = attackers,
            defendingAirfield = battle.airbase.CloneForPrediction() as FixedAirBase,
            isMajor = GD.IsMultiPlayerGame(),
        };
        entry.ThisHasJustBeenReadByThisSide(GD.SidePlayedByHumanPlayerOnThisDevice());
        GD.AddLogEvent(entry);
        GD.GameSequence().StopFastAdvanceMode();
    }

    /// <summary>Fights the game's current battle and makes its movie.</summary>
    public static void RecordBattleData()
    {
        var battle = GD.currentA2GBattle;
        var (strike, airbase) = (battle.airStrike, battle.airbase);
        var movie = GD.currentA2GBattleMovie = new A2GBattleMovie();

        strike.RevealPayLoad();
        battle.TakePositions();
        GD.scenario.BeforeBattle(battle);
        Record(A2G_Step_Start);

        battle.MeetDefenders(airbase.IFFRate());
        Record(A2G_Step_Bombing);

        Bomb(airbase, strike);
        battle.MeetPatrolOnTheWayOut();
        battle.BreakOff();
        Record(A2G_Step_End);

        RememberAttack(battle);
        battle.SendStrikeHome();
        battle.isCAPCommitted = true;
        GD.scenario.AfterBattle(battle);

        battle.UpdateObservedAttackingAirUnits(true);
        GD.screen.Synchronize(strike);
        GD.screen.Synchronize(airbase);
        GD.shared.SetNewBattleMovieIncreaseIncrement(movie, true);
        GD.SaveAfterwards();

        void Record(string step)
        {
            battle.UpdateObservedAttackingAirUnits(false);
            movie.RecordStep(step);
        }
    }

    static void Bomb(FixedAirBase airbase, AirStrike strike)
    {
        var (hits, hitsOnAircraft) = A2G.Hits(strike.AirUnits);
        GD.scenario.FixedAirBaseHit(airbase, hits, false);
        airbase.GetDamage(hits);
        airbase.DamageToGroundedAircrafts(hitsOnAircraft);
        airbase.threatIndex += hits + hitsOnAircraft;
    }

    /// <summary>The base counts what it has cost to defend it, which later tells whether it is worth holding.</summary>
    static void RememberAttack(A2GBattle battle)
    {
        var airbase = battle.airbase;
        airbase.threatIndex += FightersAndLosses(airbase.capBox.AirUnits);

        var patrol = battle.Patrol();
        airbase.airAttacksOnThisAirbase++;
        airbase.fightersEncounteredWhenAttackingThisAirbase += patrol.count;
        battle.RearmPatrol(patrol);
        airbase.CleanDestroyedAirUnits();
        battle.airStrike.RemoveDestroyedUnits();

        foreach (var guests in battle.LongRangePatrols().FindAll(strike => !strike.isReturning))
        {
            airbase.threatIndex += FightersAndLosses(guests.AirUnits);
            guests.RemoveDestroyedUnits();
            GD.screen.Synchronize(guests);
        }
    }

    static int FightersAndLosses(AirUnitGroup units) => units.GetAll(unit => unit.isOperativeNonSeaPlane || unit.isDestroyed).count;
}

public class A2GBattleEndSegment : BattleEndSegment;
