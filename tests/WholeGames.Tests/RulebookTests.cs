/*
 * Shows that the rulebook notices broken rules, with one case for each fault. Play makes a sound
 * save once for the fixture and keeps it as text. A case loads it into the static GD, runs Before,
 * lets a new Rulebook check each Moment as a baseline, then runs Spoil and checks again at the
 * fault's own Moment. The lambdas in faults run only then, so the static properties they use find
 * the forces, ships and units of the game just loaded.
 */
using Zorvik.WholeGames;
using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>The checks of whole games can fail: each game is spoiled in one place.</summary>
public class RulebookTests
{
    /// <param name="Before">What the sound game needs for it.</param>
    public sealed record Fault(string Rule, string Name, Action Spoil, Moment Moment = Moment.PhaseOver, Action? Before = null)
    {
        /// <summary>
        /// NUnit shows this in the name of the test case. The text a record makes by itself would
        /// list its members, delegates included.
        /// </summary>
        public override string ToString() => Name;
    }

    /// <summary>
    /// Looked up anew at each use, and the first match counts, so a fault that changes the forces
    /// can change the answer as well.
    /// </summary>
    static Force Carriers => GD.GetForces().With(force => force.IsCarrier())[0]!;
    static Force Convoy => GD.GetForces().With(force => force.IsTransport())[0]!;
    static Force Boat => GD.GetSubmarineForces()[0]!;
    static Ship Flagship => Carriers.Carriers()[0];
    /// <summary>
    /// The first unit in the hangar at the moment of asking. Once it leaves the box, the next use
    /// gives another unit, so code that still needs it must hold it in a variable.
    /// </summary>
    static AirUnit Pilot => Flagship.hangarBox[0]!;
    /// <summary>
    /// Its fault puts the convoy on hexNumber1 before the baseline and sails it to hexNumber2
    /// afterwards.
    /// </summary>
    static ProhibitedHexSide ClosedSide => GD.map.GetProhibitedHexSides()![0];
    /// <summary>
    /// Each Rulebook gets this as its Orders. The OrdersStand fault writes the search sector into
    /// it before the baseline and then lowers the arc by one, so that game and book disagree.
    /// </summary>
    static readonly OrderBook book = new();
    static LandAirBase Rabaul => GD.LandAirBaseByName("Rabaul")!;

    /// <summary>
    /// The deciding check is that of PhaseOver unless an entry names another moment. Preparation
    /// belongs in Before, because the baseline checks take it for part of the sound game; only what
    /// Spoil does comes after them.
    /// </summary>
    static readonly Fault[] faults =
    [
        new("OneForceForEachShip", "a ship in two forces", () => Convoy._Ships.Add(Carriers[0]!)),
        new("NoShipIsLost", "a ship in no force", () => Carriers._Ships.RemoveAt(0)),
        new("TheSunkenDoNotSail", "a wreck that sails on", () => Carriers[0]!.Sink()),
        new("NoForceIsTooLarge", "thirteen ships", () => Convoy.AddShips([.. GD.GetShips().Where(ship => !ship._HasBeenBroughtIntoPlay).Take(13)])),
        new("EmptyForcesAreGone", "a force without ships", () => GD.GameSequence().turn++, Before: () => GD.shared.SetNewForceInPlay(new Force())),
        new("AForceKeepsItsNumber", "a number given twice", () => GD.shared.SetNewForceInPlay(new Force { _Ships = [new Fubuki()] }, Convoy.number)),
        new("ShipsAnswerToTheirForce", "aircraft that answer to another force", () => Flagship.SetAirBase(Convoy.airBase)),
        new("DamageNeverHeals", "healed damage", () => Flagship.GetDamage(-1), Before: () => Flagship.GetDamage(1)),
        new("DamageNeverHeals", "pending damage", () => Flagship.GetTempDamage(1)),
        new("NobodySpendsWhatHeLacks", "more torpedoes than there were", () => Carriers[0]!._TorpedoAmmoSpent = 99),
        new("DamageIsOfOneDegree", "a fire both small and great", () => Flagship._CriticalDamage.AddRange([CriticalHit_MinorFire, CriticalHit_MajorFire])),
        new("ForcesAreNeverOverstrained", "an endless tow", () => Convoy.towedTurns = 6),
        new("TanksHaveABottom", "fuel from nowhere", () => Convoy.fuelPoints = 61, Before: () => (Convoy.isHavingFuelLimits, Convoy.fuelPoints) = (true, 9)),
        new("CompaniesComeAndGoOverTheBeach", "troops that vanish at sea", () => GD.GetForces().SelectMany(force => force._Ships).First(ship => ship._CargoLoaded > 0)._CargoLoaded--),
        new("NobodyIsKnownBetterThanHeIs", "a force known better than it is", () => (Convoy.intelligence, Convoy.displayedIntelligence) = (L0, L4)),
        new("TheUnseenAreUnknown", "a force known unseen", () => { Convoy.displayedIntelligence = L4; Convoy.Unlocate(); }, Moment.RestartPoint),

        new("ForcesStayAtSea", "a fleet ashore", () => Convoy.hexNumber = 0),
        new("NobodyIsTooFast", "a fleet in a hurry", () => Sail(Convoy, GD.map.NavalHexesWithinRangeFrom(5, 5, Convoy.hexNumber)[0]), Moment.TurnOver),
        new("CarriersKeepOffTheCoast", "carriers off the beach", ApproachRabaul, Moment.NextSegment, () => Carriers.hexNumber = GD.map.NavalHexesWithinRangeFrom(2, 2, Rabaul.hexNumber)[0]),
        new("NobodyCrossesAClosedSide", "a fleet through the hills", () => Sail(Convoy, ClosedSide.hexNumber2), Moment.NextSegment, () => Convoy.hexNumber = ClosedSide.hexNumber1),
        new("SubmarinesSailAlone", "two submarines together", () => Boat._Ships.Add(new Gato()), Before: SendBoat),
        new("SubmarinesKeepToTheirPatrol", "a submarine astray", () => Boat.patrolHex = GD.map.NavalHexesWithinRangeFrom(9, 9, Boat.hexNumber)[0], Before: SendBoat),

        new("OnePlaceForEachUnit", "a unit in two boxes", () => Rabaul.hangarBox.Add(Pilot)),
        new("NobodyVanishes", "a unit in no box", () => Flagship.hangarBox.Remove(Pilot)),
        new("EveryLossIsRecorded", "a loss that nobody records", () => Pilot.ShootDownWithoutRecordingLoss()),
        new("NobodyLivesOnAWreck", "a unit on a wreck", () => { Carriers._SunkShips.Add(Flagship); Carriers._Ships.Remove(Flagship); }),
        new("ThePhaseIsClosed", "a unit still marked as moved", () => Pilot.moved = true),
        new("ThePhaseIsClosed", "a launch still counted", () => Flagship.readyBox.nbAirUnitsLaunched++),
        new("OnlyWhatFitsIsAboard", "a crowded hangar", () => Flagship.hangarBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 99))),
        new("OnlyWhatFitsIsAboard", "a bomber too large for the deck", () => Flagship.hangarBox.Set(new AirUnitGroup(AirUnit.BuildAirUnit("B17")!))),
        new("NoDeckLaunchesAndLands", "launches amid landings", LaunchAndLand, Before: () => Carriers.airBase.capBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 1))),
        new("OnlyRealUnitsFly", "a predicted unit", () => Rabaul.hangarBox.Add(Predicted(Pilot))),
        new("NoWreckIsKept", "a wreck in a hangar", () => Pilot.isDestroyed = true, Moment.RestartPoint),
        new("NobodyFliesForEver", "a patrol without end", () => { Pilot.timeAloft = 99; AirBaseBox.ExchangeAirUnit(Pilot, Flagship.hangarBox, Carriers.airBase.capBox); }, Moment.RestartPoint),
        new("NoOrderCostsAnAircraft", "a load that weighs more in the air", () => Carriers.airBase.aswBox[0]!.targetPayLoad = PayLoadType.AirUnitPayload_CAP, Moment.BothHaveActed, HuntSubmarines),
        new("StrikesHaveAnAim", "a strike on its own side", () => Launch(Rabaul, Rabaul), Moment.RestartPoint),

        new("NothingIsPredictedNow", "an endless prediction", () => GD.shared.StartPredictionMode()),
        new("OneSegmentAtATime", "a second segment", () => GD.GameSequence().ScheduleSegment(new EndOfTurn2Segment())),
        new("CountersNeverFall", "a fleet that takes heart", () => GD.scenario.fleetRetirementIndex[SideType.US]--),
        new("BattlesHaveTheirMovies", "a battle without a movie", () => GD.AddLogEvent(new A2GBattleStartedLogEvent { battleNumber = 999 })),
        new("TheLogHoldsEveryLoss", "a loss that nobody logs", () => GD.shared.RecordAirUnitLoss(Pilot, observed: false)),
        new("CloudsDontMultiply", "a new cloud", () => GD.map.DropOneCloudAnywhere()),
        new("TheScoreStands", "a score that changes", () => GD.shared.scenario = new FickleScenario(), Moment.TurnOver),
        new("TheVerdictFitsTheScore", "a verdict for the loser", () => GD.shared.scenario = new FickleScenario(), Moment.GameOver),
        new("TheGameEndsInTime", "a game that ends on its second morning", () => { }, Moment.GameOver),
        new("NoTextIsMissing", "news without words", () => GD.AddLogEvent(new TipLogEvent(SideType.US, "Tip_NoSuchTip"))),
        new("OrdersStand", "scouts that look elsewhere", () => Rabaul.searchBox.arc--, Moment.NextSegment, () => book.WriteSector(Rabaul.searchBox)),
        new("TheTechnicalLogIsQuiet", "an exception", () => LogUtil.LogException(new InvalidOperationException())),
    ];

    /// <summary>Every third count of the points has another leader.</summary>
    sealed class FickleScenario : WatchTowerScenario
    {
        /// <summary>
        /// One list with one item for the life of the scenario, because the item counts how often
        /// it is asked. A new item on each call would start again from zero.
        /// </summary>
        readonly List<VictoryItem> items = [new FickleItem()];

        public override List<VictoryItem> VictoryItems() => items;
    }

    sealed class FickleItem() : VictoryItem("")
    {
        int asked;

        /// <summary>
        /// Dividing by 2 joins two questions, one for each side, into one count, and the remainder
        /// picks the second of three counts. Questions 0 and 1 give the US 100 and Japan 0,
        /// questions 2 and 3 the reverse, and 4 to 7 favour the US again. This works only while a
        /// count asks once for each side.
        /// </summary>
        public override double Score(SideType side) => (asked++ / 2 % 3 == 1) == (side == SideType.Japanese) ? 100 : 0;
    }

    /// <summary>
    /// The save that the cases load. While it is empty, the loop in Play() knows that no game has
    /// been played yet.
    /// </summary>
    string game = "";

    /// <summary>The landing on Guadalcanal on its second morning, with submarines.</summary>
    [OneTimeSetUp]
    public void Play()
    {
        // In some games, no submarine is left by then.
        for (int seed = 1; game == "" || GD.GetSubmarineForces().count == 0; seed++) Play(seed);
        LogUtil.InitLogs();
        DataFolder.Return();
    }

    /// <summary>
    /// Overwrites game with the save of this seed. GD still holds the played game on return, and
    /// the caller counts the submarine forces there to see whether another seed is needed.
    /// </summary>
    void Play(int seed)
    {
        string folder = GameFolder.Create();
        var setup = new GameSetup(ScenarioTitle.Watchtower, seed) { Options = ScenarioOption_Submarines };
        // The clock is compared as text, and the game stops when it reads this. The fault of
        // TheGameEndsInTime rests on it: its Spoil does nothing, since a GameOver check on a game
        // stopped so early should already complain.
        new PlayedGame(setup) { IsEnough = () => PlayedGame.Clock() == "2-0700" }.Play(folder);
        game = GD.shared.ToXML(updateAppVersion: true);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// GD is static, so a spoiled game would otherwise stay behind for the next test.
    /// </summary>
    [TearDown]
    public void Clear() => GD.Clear();

    [TestCaseSource(nameof(faults))]
    public void ABrokenRuleIsFound(Fault fault)
    {
        GD.Clear();
        // A fresh load for each case, so that no case builds on the damage of the one before.
        GD.shared.LoadXML(game);
        fault.Before?.Invoke();
        var rulebook = new Rulebook { Orders = book };
        // The findings are dropped here. These checks show the rulebook the sound state, for rules
        // that compare then with now. Healed damage needs that: Before gives one point and Spoil
        // takes it back, which a look at the final state alone could not tell.
        foreach (var moment in Enum.GetValues<Moment>()) rulebook.Check(moment);

        fault.Spoil();
        // A fault judged at the turn's end passes through a segment check first, already spoiled.
        // What that check finds is dropped, so the TurnOver check itself has to name the rule.
        if (fault.Moment == Moment.TurnOver) rulebook.Check(Moment.NextSegment);
        // One spoiled place can break several rules, so the expected one only has to be among
        // those found.
        Assert.That(rulebook.Check(fault.Moment).Select(broken => broken.Rule), Does.Contain(fault.Rule));
    }

    /// <summary>
    /// The right side is read before anything is assigned, so previousHexNumber gets the old hex: a
    /// force in 10 sent to 12 ends with 10 as previous and 12 as present hex.
    /// </summary>
    static void Sail(Force force, int hex) => (force.previousHexNumber, force.hexNumber) = (force.hexNumber, hex);

    /// <summary>To where nobody is whom she could attack.</summary>
    static void SendBoat()
    {
        int hex = GD.map.NavalHexesWithinRangeFrom(5, 5, Carriers.hexNumber)[0];
        // The boat starts on its own patrol hex, which keeps the baseline sound. The fault of the
        // stray submarine then moves patrolHex and leaves the boat where it is.
        Submarine.BuildForce<Gato>(addIntoPlay: true, hex)!.patrolHex = hex;
    }

    /// <summary>
    /// Before has put the carriers near Rabaul, where a coastal hex should be next to them. First
    /// throws if there is none, so the case fails instead of testing nothing.
    /// </summary>
    static void ApproachRabaul() => Sail(Carriers, GD.map.AdjacentHexes(Carriers.hexNumber).GetHexNumbers().First(GD.map.IsCoastalHex));

    static void LaunchAndLand()
    {
        // Both are held before anything moves, because Pilot would mean another unit as soon as
        // this one has left the hangar.
        var (patrol, pilot) = (Carriers.airBase.capBox, Pilot);
        var landing = patrol[0]!;
        // The two units change places, so one has gone up and one has come down since the
        // baseline. Each is removed before it is added elsewhere, and neither ends in two boxes.
        patrol.Remove(landing);
        Flagship.hangarBox.Remove(pilot);
        patrol.Add(pilot);
        Flagship.hangarBox.Add(landing);
    }

    static void HuntSubmarines()
    {
        var patrol = AirUnit.BuildAirUnit("SBD")!;
        (patrol.missionType, patrol.timeAloft) = (AirOpMissionType.ASWBox, 16);
        // The fault changes the load of aswBox[0], so a unit must be there before the baseline.
        Carriers.airBase.aswBox.Set(new(patrol));
    }

    static AirUnit? Predicted(AirUnit unit)
    {
        GD.shared.StartPredictionMode();
        // The copy is made while prediction mode is on but used after it is off, so that the mode
        // is back to normal and the stray unit is what remains to be found.
        var copy = new AirUnitGroup(unit).Clone()[0];
        GD.shared.StopPredictionMode();
        return copy;
    }

    static void Launch(AirBase from, AirBase target)
    {
        // Put together by hand and given straight to GD. The fault passes Rabaul as both bases, so
        // the target is on the strike's own side.
        var strike = new AirStrike { side = from.side, startAirBase = from, returnAirBase = from, targetAirBase = target, hexNumber = from.hexNumber };
        // A newly built unit, so no box has to give one up.
        strike.Add(AirUnit.BuildAirUnit("SBD"));
        GD.SetNewAirStrike(strike);
    }
}
