using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Battles as they are shown: at once or later from the event log, or to nobody.</summary>
public sealed class ReplayTests
{
    [SetUp]
    public void Begin()
    {
        AirGame.Begin();

        // At nightfall of the last day all is revealed.
        GD.scenario.numberOfDays = 3;
    }

    [TearDown]
    public void Leave()
    {
        GD.shared.screen = new NoGameScreen();
        DiceUtil.Seed(1942);
        GD.Clear();
    }

    /// <summary>Somebody who watches every battle.</summary>
    sealed class Spectator : IGameScreen
    {
        public List<string> Seen { get; } = [];

        public bool ShowBattle(BattleModeType mode)
        {
            Seen.Add(mode.ToString());
            return true;
        }

        public void CloseBattle(bool backToLog) => Seen.Add(backToLog ? "back to the log" : "closed");
    }

    static void Fight(BattleModeType kind)
    {
        var us = AirGame.Sail(AirGame.OpenSea + (kind == BattleModeType.Surface ? 0 : 3), "Yorktown", "Astoria", "Hammann");
        var japanese = AirGame.Sail(AirGame.OpenSea, "Akagi", "Tone", "Arashi");
        us.displayedIntelligence = japanese.displayedIntelligence = L4;
        switch (kind)
        {
            case BattleModeType.A2S:
                japanese.airBase.capBox.Add(AirUnit.BuildAirUnitQuantity("A6M", 3));
                Raid.OnShips(Raid.Over(japanese.airBase, us.airBase, "SBD", "SBD", "SBD", "SBD", "TBD", "TBD", "F4F")).sequence.Run();
                break;
            case BattleModeType.A2G:
                AirGame.Midway.capBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 3));
                AirGame.Midway.readyBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 3));
                Raid.OnBase(Raid.Over(AirGame.Midway, japanese.airBase, "D3A", "D3A", "D3A", "B5N", "A6M")).sequence.Run();
                break;
            default:
                var battle = new SurfaceBattle { hexNumber = AirGame.OpenSea, closeReaction = CloseReaction_E };
                battle.SetAttackingForce(japanese);
                battle.SetDefendingForce(us);
                SurfaceBattleSequence.InitSurfaceBattle(battle);
                break;
        }
    }

    static readonly BattleModeType[] kinds = [BattleModeType.A2S, BattleModeType.A2G, BattleModeType.Surface];

    /// <summary>All that the battle view asks a step.</summary>
    static string Picture(Battle battle)
    {
        var lines = new List<string> { $"{battle.hexNumber} {battle.attackingSide} {battle.weather} {(battle.isNight ? "night" : "day")}" };
        if (battle is AirBattle air)
        {
            lines.Add($"patrol {air.isCAPCommitted}: {Units(air.defendingAirBase!.capBox.AirUnits.ObservedClone(false))}, flak {air.longRangeAA}, {air.toll} {air.claimedToll}");
            lines.Add($"raid: {Units(air.airStrike.ObservedAirUnitsByTheEnemy())}, {air.airStrike.A2SFactors()} {air.airStrike.A2GFactors()}");
        }
        if (battle is A2GBattle { airbase: var airbase }) lines.Add($"{airbase.name} {airbase.damage}: {Units(airbase.GroundedAirUnits())}");
        if (battle is A2SBattle atSea) lines.AddRange(atSea.ships.Select(Seen));
        if (battle is SurfaceBattle surface)
        {
            lines.Add($"{surface.sideWithSurprise} {surface.attackingForceDesorganizationPoints} {surface.defendingForceDesorganizationPoints}");
            lines.AddRange(surface.attackingShips.Concat(surface.defendingShips).Select(Seen));
        }
        return string.Join('\n', lines);
    }

    static string Pictures(BattleMovie movie) => string.Join('\n', movie._BattleSteps.Select(step => $"{step.Key}: {Picture(step.Value)}"));

    static string Units(AirUnitGroup units) => string.Join(' ', units.Select(unit =>
        $"{unit.name}{(unit.isDestroyed ? "x" : "")}{(unit.isDamaged ? "d" : "")}{(unit.isAborted ? "a" : "")}{unit.observedDamageStatus}"));

    static string Seen(Ship ship) => string.Join(' ',
        ship.ObservedClone()?.name, ship.IsObservedAsSunk() ? "sunk" : "afloat", ship.IsBurning(true) ? "burns" : "",
        ship.AnyDamageTakeSunkIntoAccount(true, true), ship._TorpedoHitsReceived, ship._BombHitsReceived, ship._ShellHitsReceived,
        ship.observedTorpedoHitsReceived, ship.observedBombHitsReceived, ship.propulsionDamage,
        string.Join('+', ship.VisibleCriticalDamageObservableByside(SideType.US)),
        string.Join('+', ship._TargetedByShips), string.Join('+', ship._TargetedMissedByShips), Units(ship.attackedByAirUnitGroup));

    [Test]
    public void ABattleReplaysFromItsRecordAlone([ValueSource(nameof(kinds))] BattleModeType kind, [Range(1, 5)] int seed)
    {
        GD.scenario.LoadOptionsFromString(ScenarioOption_AdvancedFogOfWar);
        DiceUtil.Seed(seed);
        Fight(kind);
        var movie = GD.shared.battleMovies[1];
        string asFought = Pictures(movie);
        if (movie.Battle("End") is A2SBattle { ships: var copies })
        {
            Assert.That(copies.Select(Fire), Is.EqualTo(copies.Select(copy => Fire(GD.GetShip(copy.name)!))));
            var begin = ((A2SBattle)movie.Battle("Start")!).ships;
            Assert.That(copies.Select(Identified), Is.EqualTo(begin.Select(Identified)), "no ship changes her class before who watches");
        }

        // Later everything is different: it is night, the ships have sunk, the field is a ruin.
        GD.GameSequence().turn = 17;
        AirGame.Storm(AirGame.OpenSea);
        AirGame.Midway.damage = 9;
        foreach (var force in GD.GetForces())
        {
            force._Ships.ForEach(ship => ship.Sink());
            force.CleanUp(false);
        }
        Assert.That(Pictures(movie), Is.EqualTo(asFought));

        string text = movie.ToXML();
        Assert.That(Pictures(BattleMovie.TakeFrom(ref text).Single()), Is.EqualTo(asFought), "as saved");

        static string Fire(Ship ship) => $"{ship.IsBurning(true)} {ship.propulsionDamage}";

        static string? Identified(Ship ship) => ship.ObservedClone()?.name;
    }

    [Test]
    public void EveryLossHasItsCause([Values(BattleModeType.A2S, BattleModeType.A2G)] BattleModeType kind)
    {
        var sum = (Fighters: 0, Guns: 0);
        for (int seed = 1; seed <= 20; seed++)
        {
            DiceUtil.Seed(seed);
            Fight(kind);
            var end = (AirBattle)GD.shared.battleMovies.Values.Last().Battle("End")!;
            var ((fighters, guns), strike) = (end.toll, end.airStrike.AirUnits);
            Assert.That(fighters.Destroyed + guns.Destroyed, Is.EqualTo(strike.Count(static unit => unit.isDestroyed)));
            Assert.That(fighters.DrivenOff + guns.DrivenOff, Is.EqualTo(strike.Count(static unit => !unit.isDestroyed && (unit.isDamaged || unit.isAborted))));
            sum = (sum.Fighters + fighters.Destroyed, sum.Guns + guns.Destroyed);
        }
        Assert.That(Math.Min(sum.Fighters, sum.Guns), Is.Positive);
    }

    /// <summary>When their only carrier goes down, some fly off to another base while the battle is still on.</summary>
    [Test]
    public void ThePatrolIsCompleteUntilTheEnd()
    {
        int losses = 0;
        for (int seed = 1; seed <= 20; seed++)
        {
            Begin();
            DiceUtil.Seed(seed);
            var us = AirGame.Sail(AirGame.OpenSea + 3, "Yorktown");
            var japanese = AirGame.Sail(AirGame.OpenSea, "Akagi");
            var carrier = us._Ships[0];
            carrier.GetDamage(carrier.HP() - 1);
            us.airBase.capBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 4));
            us.airBase.capBox[0]!.isOutOfA2AAmmunition = true;
            Raid.OnShips(Raid.Over(us.airBase, japanese.airBase, "D3A", "D3A", "D3A", "B5N", "B5N", "B5N", "A6M")).sequence.Run();

            var steps = GD.shared.battleMovies.Values.Last()._BattleSteps;
            Assert.That(steps.Select(static step => step.Value.defendingAirBase!.capBox.count), Is.All.EqualTo(4), $"seed {seed}");
            Assert.That(Hit("End"), Is.SupersetOf(Hit("Bombing")), $"seed {seed}: the enemy forgets nobody whom he has hit");
            if (carrier.IsSunk()) losses++;
        }
        Assert.That(losses, Is.Positive);

        static IEnumerable<int> Hit(string step) => GD.shared.battleMovies.Values.Last().Battle(step)!.defendingAirBase!.capBox.AirUnits
            .Index().Where(static fighter => fighter.Item.observedDamageStatus != AirUnitDamageStatus.None).Select(static fighter => fighter.Index);
    }

    /// <summary>Once, whoever watches; and not before he has seen the end.</summary>
    [Test]
    public void EveryBattleResumesTheGameOnce([ValueSource(nameof(kinds))] BattleModeType kind, [Values("two computers", "nobody", "a spectator")] string audience)
    {
        if (audience == "two computers") GD.scenario.aiSide = SideType.Both;
        var spectator = new Spectator();
        if (audience != "nobody") GD.shared.screen = spectator;
        var clock = GD.GameSequence();

        Fight(kind);
        if (audience == "a spectator")
        {
            Assert.That((clock.scheduledSegmentsCount, spectator.Seen), Is.EqualTo((0, new[] { kind.ToString() })));
            Current(kind).sequence.Run();
        }
        else Assert.That(spectator.Seen, Is.Empty);

        Assert.That(clock.scheduledSegments, Is.EqualTo(new[] { clock.segments[clock.segmentNumber] }));
    }

    static Battle Current(BattleModeType kind) => kind switch
    {
        BattleModeType.A2S => GD.currentA2SBattle,
        BattleModeType.A2G => GD.currentA2GBattle,
        _ => GD.currentSurfaceBattle,
    };

    /// <summary>The game goes on with the same dice, and with the same battles behind it.</summary>
    [Test]
    public void AReplayChangesNothing([Values] bool isWatched, [Values(SideType.Japanese, SideType.Both)] SideType computer)
    {
        GD.scenario.aiSide = computer;
        foreach (var kind in kinds) Fight(kind);
        string movies = string.Concat(GD.shared.battleMovies.Values.Select(Pictures));
        var (clock, entries, dice) = (GD.GameSequence(), GD.GetLogEvents().Count, DiceUtil.State);
        var battles = kinds.Select(Current).ToList();
        clock.ResetScheduling();

        var spectator = new Spectator();
        if (isWatched) GD.shared.screen = spectator;
        for (int number = 1; number <= 4; number++)
        {
            GD.shared.currentBattleViewMode = BattleView_Mode_LogReview;
            GD.SetCurrentA2SBattleMovie(number, true);
            if (number == 1 && isWatched) Step(() => GD.SetCurrentA2SBattleMovieStep("End"), () => GD.currentA2SBattle);

            GD.shared.currentBattleViewMode = BattleView_Mode_LogReview;
            GD.SetCurrentSurfaceBattleMovie(number, true);
            if (number == 3 && isWatched) Step(() => GD.SetCurrentSurfaceBattleMovieStep("End"), () => GD.currentSurfaceBattle);
        }

        Assert.That(kinds.Select(Current), Is.EqualTo(battles));
        Assert.That((clock.scheduledSegmentsCount, GD.GetLogEvents().Count, DiceUtil.State), Is.EqualTo((0, entries, dice)));
        Assert.That(string.Concat(GD.shared.battleMovies.Values.Select(Pictures)), Is.EqualTo(movies));
        if (isWatched) Assert.That(spectator.Seen, Is.EqualTo(new[] { "A2S", "back to the log", "Surface", "back to the log" }));

        static void Step(Action toEnd, Func<Battle> current)
        {
            toEnd();
            current().sequence.Run();
        }
    }
}
