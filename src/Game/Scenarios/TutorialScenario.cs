namespace Zorvik;

public enum TutorialLoadingType
{
    New,
    Xml,
}

/// <summary>One step of a guided tutorial.</summary>
public class TutorialStep
{
    public string stepID = "";
    public string text = "";

    /// <summary>The player must do what is taught to go on.</summary>
    public bool requiredAction;
}

/// <summary>A guided tutorial: a small scenario with the steps that lead through it, and without what they don't teach.</summary>
public class TutorialScenario : Scenario
{
    /// <summary>The name of what lies over the map and guides the player.</summary>
    public string overlayName = "";

    /// <summary>Whether it starts as a new game or from a saved one.</summary>
    public TutorialLoadingType loadingType;
    public List<TutorialStep> tutorialSteps = [];

    public virtual void LoadTutorialSteps() => tutorialSteps = [];

    /// <summary>The name of its saved game among the program's texts.</summary>
    public virtual string XmlFileName() => title.ToString();

    public override void SetUp(SideType side)
    {
        RandomSetUp(side);
        useSeaPlaneBases = false;
    }

    /// <summary>Aircraft come up to the deck only for a mission.</summary>
    public override bool MayAssignMissionToAirUnit(AirOpMissionType missionNumber, AirUnit unit) => missionNumber switch
    {
        AirOpMissionType.ASWBox => false,
        AirOpMissionType.ReadyBox => unit.missionType is not (AirOpMissionType.None or AirOpMissionType.HangarBox),
        _ => true,
    };

    public override int NumberOfReserveSubmarines(SideType side) => 0;
    public override Dictionary<string, Option> AvailableOptions() => [];
    public override bool MaySideInteractWithAllSeaPlanes(SideType side) => false;
    public override bool MayPlayerOnThisDeviceInteractWithAllSeaPlanes() => false;
    public override bool AdvancedFogOfWarInUse() => false;
    public override bool SubmarinesInUse() => false;

    /// <summary>Tells all of them.</summary>
    public override void DisplayTipOfTheDay()
    {
        foreach (string tip in TipsOfTheDay()) GD.AddLogEvent(new TipLogEvent(SideType.Both, tip));
    }
}
