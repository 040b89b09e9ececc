using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The lesson in searching: one carrier looks for the fleet that makes for Port Moresby.</summary>
public class AirSearchOfficerScenario : TutorialScenario
{
    public AirSearchOfficerScenario() : base(ScenarioTitle.Tutorial_Search, "AirSearchOfficer")
    {
        overlayName = "TutorialSearchOverlay";
        imageName = "ScenImg_Tuto1";
        loadingImageName = "ScenLoading_Tuto1";
        displayOrder = 101;
        startTurn = 5;
        numberOfTurns = 3;
        victoryThreshold = 10;
        prerequisites =
        [
            RuleType.Rule_Introduction, RuleType.Rule_AirUnits, RuleType.Rule_Ships, RuleType.Rule_Time, RuleType.Rule_AirSearch,
        ];
        carrierComplementRatio[Japanese] = 72;
        carrierComplementRatio[US] = 74;
    }

    public override void LoadTutorialSteps() => tutorialSteps = TutorialStep.GetStepsForSearchTutorial();

    public override List<VictoryItem> VictoryItems() => [new VictoryItem_LocatedForce()];

    public override List<string> TipsOfTheDay() => Tips("Tip_Search", "Tip_SearchAngle", "Tip_RepetitiveSearch", "Tip_MoveTFSearch");

    /// <summary>Nobody is to be attacked, and nobody attacks.</summary>
    public override bool MayAssignMissionToAirUnit(AirOpMissionType missionNumber, AirUnit unit) =>
        missionNumber is not (AirOpMissionType.StrikeBox or AirOpMissionType.StrikeBox2 or AirOpMissionType.CAPBox)
        && base.MayAssignMissionToAirUnit(missionNumber, unit);

    /// <summary>The last points are counted before the end uncovers those whom nobody has found.</summary>
    public override void LastTurnCleanUp()
    {
        base.LastTurnCleanUp();
        int points = (int)new VictoryItem_LocatedForce().Score(US);
        events.TryAdd(ScenarioEvent_Search_Found, $"{points}");
    }

    // Set-up

    public override void DetermineObjectives()
    {
        isInterdictionMission[Japanese] = false;
        strategicSurprise = true;
        var portMoresby = OpenPortMoresby();
        portMoresby.remainingCombatForcesToArrive = 14;
        portMoresby.remainingTransportForcetoArrive = 4;
    }

    /// <summary>Port Moresby keeps its light bombers, and no other airfield takes part.</summary>
    public override void InitAirBases()
    {
        base.InitAirBases();
        CloseAllAirfields();
        var portMoresby = GD.map.GetLandAirBase("Port Moresby")!;
        portMoresby.isActive = true;
        portMoresby.hangarBox.Remove(portMoresby.hangarBox.GetAll(unit => unit.name != "A29"));
    }

    public override void SetUp(SideType side)
    {
        if (side == Japanese) JapaneseSetUp();
        else if (side == US) USSetUp();
    }

    /// <summary>The fleet is well on its way, within reach of the scouts.</summary>
    void JapaneseSetUp()
    {
        base.SetUp(Japanese);
        foreach (var force in Force.Forces(Japanese)) MoveForceByhexes(force, 8);
    }

    void USSetUp()
    {
        var force = new Force { side = US, objective = GD.map.GetObjective(Objective_Port_Moresby) };
        foreach (string ship in (string[])
            ["Lexington", "Portland", "Chicago", "New Orleans", "Minneapolis", "Phelps", "Aylwin", "Monaghan", "Hammann", "Anderson", "Sims"])
            force.AddShip(ship);
        force.SetTaskForce(11);
        Sail(force, near: 4863);
        Reload();
    }

    public void MoveForceByhexes(Force force, int numberOfHexes)
    {
        for (int i = 0; i < numberOfHexes; i++)
        {
            LetMoveAgain(force);
            force.Move();
        }
        LetMoveAgain(force);
    }

    static void LetMoveAgain(Force force) => force.hasMoved = force.hasMovedLastTurn = false;

    /// <summary>
    /// The lesson goes on with an enemy in sight. Whom nobody has seen may be anywhere: if the scouts have missed all, one has come
    /// to where they search.
    /// </summary>
    public void MakeSureThatSomebodyIsFound()
    {
        var enemies = GD.GetNonSubmarineForces().Where(static force => force.side == Japanese).ToList();
        if (enemies.Count == 0 || enemies.Exists(static force => force.IsLocated())) return;

        var searched = GD.AllActiveAirBases().Where(static airBase => airBase.side == US).SelectMany(SearchedSea, static (airBase, hex) => (airBase, hex)).ToList();
        if (searched.Count == 0)
        {
            enemies[0].Locate();
            return;
        }

        var (enemy, (finder, place)) = enemies.SelectMany(_ => searched, static (enemy, place) => (enemy, place)).MinBy(static way => GD.map.AirDistance(way.enemy.hexNumber, way.place.hex));
        enemy.hexNumber = enemy.hexBeforePlayerNavalMove = place;
        SearchBox.Find(enemy, finder);
    }

    /// <summary>Without the hexes beside the base: its own ships may be there.</summary>
    static IEnumerable<int> SearchedSea(AirBase airBase) => new[] { airBase.searchBox, airBase.searchBox2 }.Where(static box => box.count > 0)
        .SelectMany(static box => box.CoveredHexes()).Where(hex => !GD.map.IsGroundHex(hex) && !GD.map.IsCoastalHex(hex) && GD.map.AirDistance(airBase.hexNumber, hex) > 1);

    /// <summary>Scouts only.</summary>
    public override void AssignAirUnitsToCarriers()
    {
        foreach (var force in GD.GetForces())
        {
            if (!force.IsUS() || !force.IsCarrier()) continue;

            foreach (var carrier in force.Carriers())
            {
                carrier.hangarBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 4));
                carrier.hangarBox.Add(AirUnit.BuildAirUnitQuantity("TBD", 2));
            }
        }
    }
}
