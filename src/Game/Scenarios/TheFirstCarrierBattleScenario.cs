using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The lesson in air strikes: two fleets of carriers in sight of each other, and no airfield to help them.</summary>
public class TheFirstCarrierBattleScenario : TutorialScenario
{
    public TheFirstCarrierBattleScenario() : base(ScenarioTitle.Tutorial_CarrierBattle, "TheFirstCarrierBattle")
    {
        overlayName = "TutorialStrikeOverlay";
        imageName = "ScenImg_Tuto2";
        loadingImageName = "ScenLoading_Tuto2";
        displayOrder = 102;
        startTurn = 9;
        numberOfTurns = 4;
        automaticDetection = true;
        skipAirSearch = true;
        victoryThreshold = 10;
        prerequisites = [RuleType.Rule_AirStrike];
        carrierComplementRatio[Japanese] = carrierComplementRatio[US] = 70;
    }

    public override void LoadTutorialSteps() => tutorialSteps = TutorialStep.GetStepsForStrikeTutorial();

    public override List<VictoryItem> VictoryItems() =>
    [
        new VictoryItem_Carrier(), new VictoryItem_Aircrafts(), new VictoryItem_BB(), new VictoryItem_CA(), new VictoryItem_CL(),
        new VictoryItem_DD(),
    ];

    public override List<string> TipsOfTheDay() => Tips("Tip_CAP", "Tip_Escort", "Tip_BombingSettings", "Tip_Weather");

    /// <summary>Everybody is in sight: there is nothing to search for.</summary>
    public override bool MayAssignMissionToAirUnit(AirOpMissionType missionNumber, AirUnit unit) =>
        missionNumber is not (AirOpMissionType.SearchBox or AirOpMissionType.SearchBox2)
        && base.MayAssignMissionToAirUnit(missionNumber, unit);

    // Set-up

    public override void DetermineObjectives()
    {
        strategicSurprise = false;
        var portMoresby = OpenPortMoresby();
        portMoresby.remainingCombatForcesToArrive = 0;
        portMoresby.remainingTransportForcetoArrive = 0;
    }

    public override void InitAirBases()
    {
        base.InitAirBases();
        CloseAllAirfields();
    }

    public override void SetUp(SideType side)
    {
        if (side == Japanese) JapaneseSetUp();
        else if (side == US) USSetUp();
    }

    public void USSetUp()
    {
        var force = new Force { side = US };
        force.Locate(false);
        ShowAll(force);
        foreach (string ship in (string[])["Enterprise", "Yorktown", "Minneapolis", "New Orleans", "Chester", "Portland"]) force.AddShip(ship);
        force.AddDD(6, false);
        force.SetTaskForce(11);
        Sail(force, near: 4660);

        for (int i = 0; i < 6; i++) force.airBase.capBox.Add(FighterOnPatrol(timeAloft: 1));
    }

    public void JapaneseSetUp()
    {
        Sail(near: 4258, destroyers: 6, "Shokaku", "Zuikaku", "Myoko", "Haguro");
        Sail(near: 4263, destroyers: 1, "Shoho");
    }

    static void Sail(int near, int destroyers, params string[] ships)
    {
        var force = new Force { side = Japanese };
        foreach (string ship in ships) force.AddShip(ship);
        force.AddDD(destroyers, false);
        force.Locate(false);
        force.objective = GD.map.GetObjective(Objective_Port_Moresby);
        Sail(force, near);
        ShowAll(force);
        force.Locate();
    }

    static void ShowAll(Force force)
    {
        force.displayedIntelligence = L4;
        force.SetIntelligenceForSetUp(L4, false);
    }
}
