using static Zorvik.Constants;

namespace Zorvik;

public enum TutorialLoadingType
{
    New,
    Xml,
}

/// <summary>A guided tutorial: one day of May 1942, with the steps that lead through it, and without what they don't teach.</summary>
public abstract class TutorialScenario : Scenario
{
    readonly string texts;

    /// <summary>The name of what lies over the map and guides the player.</summary>
    public string overlayName = "";

    /// <summary>Whether it starts as a new game or from a saved one.</summary>
    public TutorialLoadingType loadingType;
    public List<TutorialStep> tutorialSteps = [];

    /// <param name="texts">The name that the keys of its texts share.</param>
    protected TutorialScenario(ScenarioTitle title, string texts)
    {
        this.title = title;
        this.texts = texts;
        summary = Key("Summary");
        YYYYMM = "194205";
        SetTimePeriod(TimePeriod_JanJuly42);
        numberOfDays = 1;
        difficulty = 0;
    }

    string Key(string text) => $"Scenario_{texts}_{text}";
    string Text(string text) => L.Str(Key(text));

    public override string DisplayTitle() => Text("Title");
    public override string? SpecialRulesSummary() => Text("SpecialRules");
    public override string? ScenarioObjectiveForSide(SideType side) => side == SideType.US ? Text("Objective") : null;

    public virtual void LoadTutorialSteps() => tutorialSteps = [];

    /// <summary>The name of its saved game among the program's texts.</summary>
    public virtual string XmlFileName() => title.ToString();

    // The player learns on the American side

    public override bool MayPlayerPicksSide(SideType side) => side == SideType.US;

    public override void SetUp(SideType side)
    {
        RandomSetUp(side);
        useSeaPlaneBases = false;
    }

    public override void DetermineInitialForces()
    {
        carrierCommitmentLimit[SideType.Japanese] = 60;
        surfaceCommitmentLimit[SideType.Japanese] = 16;
        transportCommitmentLimit[SideType.Japanese] = 6;
        fleetRetirementLimit[SideType.Japanese] = fleetRetirementLimit[SideType.US] = 124;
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

    /// <summary>The tips, and what is good to know where fuel runs short.</summary>
    protected static List<string> Tips(params List<string> tips)
    {
        if (GD.LandAirBaseByName("Guadalcanal") is { isActive: true, isHavingFuelLimits: true }) tips.Add("Tip_SpareFuel");
        return tips;
    }

    protected static void CloseAllAirfields()
    {
        foreach (var airfield in GD.ActiveLandAirBases()) airfield.isActive = false;
    }

    protected static Objective OpenPortMoresby()
    {
        var portMoresby = GD.map.GetObjective(Objective_Port_Moresby)!;
        (portMoresby.isActive, portMoresby.priority, portMoresby.side) = (true, 1, SideType.Japanese);
        return portMoresby;
    }

    /// <summary>Into the open sea on a hex drawn next to another, or on that one.</summary>
    protected static void Sail(Force force, int near)
    {
        var hexes = GD.map.NavalHexesWithinRangeFromIgnoreCoastalHexes(0, 1, near, true);
        GD.SetNewForceInPlayInHex(force, hexes[DiceUtil.DX(hexes.Count) - 1]);
    }

    public static AirUnit FighterOnPatrol(int timeAloft)
    {
        var fighter = AirUnit.BuildAirUnit("F4F")!;
        fighter.timeAloft = timeAloft;
        fighter.payLoad = fighter.targetPayLoad = PayLoadType.AirUnitPayload_CAP;
        return fighter;
    }
}
