/*
 * Builds a reproducible Midway game for tests of saving and gives access to its file and text. The
 * constructor moves the documents folder, seeds the dice and begins the scenario; Rages, if
 * called, then adds battles, losses and reinforcements and returns the same object. Dispose leaves
 * the game and restores the folder, so an instance belongs in a using declaration.
 */
using System.Text.RegularExpressions;

namespace Zorvik.Tests;

/// <summary>
/// The battle of Midway in full swing: three battles fought and told, strikes aloft, scouts out, a submarine short of
/// torpedoes, reinforcements announced. Its files lie in a folder of their own.
/// </summary>
sealed class SavedWar : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so this is the path from before the
    /// move.
    /// </summary>
    readonly string documents = PathUtil.MyDocuments();

    public SavedWar(SideType computer = SideType.Japanese)
    {
        PathUtil.SetMyDocuments(PathUtil.Combine(documents, TestContext.CurrentContext.Test.ID));
        // The seed has to come before the scenario begins, so that its rolls repeat from run to
        // run.
        DiceUtil.Seed(1942);
        ScenarioGame.Begin(ScenarioTitle.Midway, computer, Constants.ScenarioOption_Submarines, Constants.ScenarioOption_Wind);
        GD.GameSequence().segmentNumber = 105;
        // Tests rely on this number: one looks for turn="8" in the text, another expects 8 in the
        // list.
        GD.GameSequence().turn = 8;
        foreach (var force in GD.GetSubmarineForces()) force.patrolHex = force.hexNumber;
    }

    public static Force Carriers(SideType side) => GD.GetForces().First(force => force.side == side && force.IsCarrier());

    public SavedWar Rages()
    {
        // The names fit the surface battle below; in the first raid the defenders' aircraft attack
        // the other side's carriers.
        Force attackers = Carriers(SideType.US), defenders = Carriers(SideType.Japanese);
        defenders.airBase.capBox.Add(AirGame.Unit("A6M"));
        Raid.OnShips(Raid.Over(defenders.airBase, attackers.airBase, "SBD", "SBD", "TBD", "F4F")).sequence.Run();
        Raid.OnBase(Raid.Over(AirGame.Midway, defenders.airBase, "D3A", "B5N")).sequence.Run();
        attackers.previousHexNumber = attackers.hexNumber;
        var battle = new SurfaceBattle { hexNumber = defenders.hexNumber, closeReaction = Constants.CloseReaction_E };
        battle.SetAttackingForce(attackers);
        battle.SetDefendingForce(defenders);
        SurfaceBattleSequence.InitSurfaceBattle(battle);

        // These values leave traces in the save beyond the battles. OldFormsStillRead demands that
        // every short name in its list occurs there, so removing one may break that test.
        var home = AirGame.Midway;
        home.searchBox.Add(Scout("PBY"));
        home.hangarBox.Add(AirGame.Unit("B17"));
        home.readyBox.nbAirUnitsLaunched = 2;
        home.unreadyBox.nbAirUnitsLanded = 1;
        home.strikeBox.waypointAirBase = attackers.airBase;
        home.GetDamage(1);
        GD.AddLogAircraftLossesThisPhase(Constants.AircraftLossCause_Fuel, AirUnit.BuildAirUnitQuantity("SBD", 2), false);

        if (GD.GetSubmarineForces()[0]?.GetSubmarine() is { } submarine) submarine.ExpandTorpedoes(1);
        var expected = new Force { side = SideType.Japanese, hexNumber = defenders.hexNumber };
        expected.AddShip("Zuikaku");
        GD.scenario.reinforcementForces["Raiders"] = expected;
        // This is the force already in play, not a new one like the Raiders.
        GD.scenario.reinforcementForces["Main body"] = defenders;
        GD.scenario.reinforcementAirUnitGroups["Fighters"] = AirUnit.BuildAirUnitQuantity("A6M", 3);
        GD.scenario.reinforcementLocations["Fighters"] = "Midway";
        GD.shared.forceNumberIncrement += 5;
        return this;
    }

    static AirUnit Scout(string type)
    {
        var scout = AirGame.Unit(type);
        scout.missionType = AirOpMissionType.SearchBox;
        scout.timeAloft = 3;
        scout.moved = true;
        return scout;
    }

    /// <summary>A game that was loaded always has a name, if only an empty one.</summary>
    public static string Text() => Nameless(GD.shared.ToXML(updateAppVersion: true));

    /// <summary>
    /// The pattern includes the space after the attribute, so a="1" nickName="x" b="2" becomes
    /// a="1" b="2". It stops at the next quote, which holds because quotes inside a name are
    /// escaped.
    /// </summary>
    public static string Nameless(string text) => Regex.Replace(text, "nickName=\"[^\"]*\" ", "");

    /// <summary>
    /// The path is worked out at each use and follows the current slot. Inside this class the name
    /// hides System.IO.File.
    /// </summary>
    public static string File => FileManager.PathForSaveSlot(GD.shared.saveSlot1P);

    public void Dispose()
    {
        // The game and the logs are dealt with while the path still leads to the test's folder.
        ScenarioGame.Leave();
        LogUtil.InitLogs();
        PathUtil.SetMyDocuments(documents);
    }
}
