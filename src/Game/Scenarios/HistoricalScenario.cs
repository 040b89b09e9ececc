using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A battle of the war, with the fleets and air bases of its month.</summary>
public abstract partial class HistoricalScenario : Scenario
{
    string? texts;

    /// <summary>When it was fought: in full for the list of scenarios, and as two short lines for small screens.</summary>
    public string? date, date_Phone1, date_Phone2;

    /// <summary>The variants that the menu offers, by their saved names.</summary>
    protected string[] variants = [];

    protected HistoricalScenario() => numberOfDays = 3;

    /// <summary>The name that the keys of the scenario's texts share: title, summary, history, objectives and special rules.</summary>
    protected string Texts
    {
        get => texts ?? "";
        init
        {
            texts = value;
            summary = Key("Summary");
            history = Key("History");
        }
    }

    string Key(string text) => $"Scenario_{texts}_{text}";
    string Text(string text) => L.Str(Key(text));

    public override string DisplayTitle() => Text("Title");
    public override string? SpecialRulesSummary() => Text("SpecialRules");
    public override string? ScenarioObjectiveForSide(SideType side) => Text(side == SideType.US ? "Objective_US" : "Objective_JP");

    public override Dictionary<string, Option> AvailableOptions() =>
        variants.ToDictionary(name => name, name => Option.BuildOptionFromName(name)!);

    // Set-up

    public override void SetUp(SideType side)
    {
        sideOfSetUp = side;
        if (side == SideType.Japanese) JapaneseSetUp();
        else if (side == SideType.US) USSetUp();
    }

    protected virtual void JapaneseSetUp() { }
    protected virtual void USSetUp() { }

    /// <summary>Whether dice, not history, tell which Japanese ships come. Two players always meet the historical fleet.</summary>
    protected bool IsFleetDrawn => IsOptionPlayed(ScenarioOption_RandomSetUp) && !GD.IsMultiPlayerGame();

    public override string? NameInHistory(string? force) => IsFleetDrawn ? null : L.Find($"{title} {force}");

    /// <summary>Dice tell who comes. Forces that a player leads have a course at first, too.</summary>
    protected void DrawJapaneseFleet()
    {
        RandomSetUp(SideType.Japanese);
        foreach (var force in Force.Forces(SideType.Japanese))
            if (force is { autopilotHexNumber: 0, objective: { } objective })
                force.autopilotHexNumber = objective.HexNumber(force);
    }

    /// <summary>
    /// The common end of a set-up: the enemy knows nothing, Japanese ships wait where forces arrive on the map, and all
    /// steer for their objectives.
    /// </summary>
    protected static void EndSetUp(SideType side)
    {
        foreach (var force in Force.Forces(side))
        {
            Conceal(force);
            if (force.IsJapanese() && !force.IsSubmarine()) force.hexNumber = GD.map.NewForceRandomArrivalHex(force);
            SteerForObjective(force);
        }
    }

    /// <summary>The same for a side whose forces keep their places.</summary>
    protected static void EndSetUpInPlace(SideType side)
    {
        foreach (var force in Force.Forces(side))
        {
            Conceal(force);
            SteerForObjective(force);
        }
    }

    /// <summary>Gives the force its true label, with all ships aboard, and shows the enemy nothing of it.</summary>
    protected static void Conceal(Force force)
    {
        force.SetIntelligenceForSetUp(L4, true);
        Intelligence.ReconstituteIntelligenceHistoryForForce(force);
        force.displayedIntelligence = L0;
    }

    protected static void SteerForObjective(Force force)
    {
        if (force.objective != null) force.autopilotHexNumber = force.objective.transportHexNumber;
    }

    /// <summary>Ships drawn one by one, as long as there are any. They keep their cargo.</summary>
    protected static void TransferXShipFromTo(int nbShips, Force originForce, Force destinationforce)
    {
        for (int i = 0; i < nbShips && originForce.count > 0; i++)
            originForce.GiveShipTo(destinationforce, DiceUtil.RandomItemFromCollection(originForce._Ships)!);
    }

    protected static void UseFullSpeed(Force force, bool isFast) => force._Ships.ForEach(ship => ship._IsUsingFullSpeed = isFast);

    /// <summary>Where the scouts of the computer's carriers look first.</summary>
    protected static void SendOutCarrierScouts(int arc, DirectionType start, SideType side = SideType.Both)
    {
        foreach (var airBase in GD.ActiveCarrierAirBases())
        {
            if (side.Includes(airBase.side) && GD.IsSidePlayedByComputer(airBase.side) && airBase.Carriers().Count > 0)
                airBase.searchBox.Sweep(arc, start);
        }
    }

    /// <summary>Whether the side steers its seaplanes, and from this device: only here its tenders join.</summary>
    protected bool LeadsItsSeaPlanesHere(SideType side) => GD.IsSidePlayedByComputer(side)
        || side == GD.SidePlayedByHumanPlayerOnThisDevice() && MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();

    // The computer's plans

    /// <summary>Not true between two computers.</summary>
    protected static bool IsComputerAgainstHuman(SideType side) =>
        GD.IsSidePlayedByComputer(side) && GD.IsSidePlayedByHuman(Zorvik.Side.Opposite(side));

    /// <summary>Once is enough: the list is saved with the game.</summary>
    protected void AttackBySurprise(string airBase)
    {
        if (!aiSurpriseAttackByCVAgainstFixedAirBases.Contains(airBase)) aiSurpriseAttackByCVAgainstFixedAirBases.Add(airBase);
    }

    /// <summary>All forces of a side that sail for one objective now sail for another.</summary>
    protected static void Redirect(SideType side, string from, string to)
    {
        foreach (var force in Force.Forces(side))
            if (force.objective?.name == from)
                force.objective = ObjectiveNamed(to);
    }

    /// <summary>The Japanese groups numbered 4.1, 4.2 and so on lie in port for the first two days, unless they have other orders.</summary>
    protected static bool WaitsInPort(Force force) =>
        GD.GameSequence().day is 1 or 2 && force is { side: SideType.Japanese, taskForceName_Major: 4, taskForceName_Minor: > 0, isRetiring: true };

    /// <summary>The name by which a set-up knows the force. Ships that were split off a fleet begin where the fleet does.</summary>
    protected static string? FleetOf(Force force) => force is not { nickName: null, taskForceName_Minor: > 0 } ? force.nickName
        : GD.GetForces().FirstOrDefault(fleet => fleet.side == force.side && fleet.nickName != null && fleet.taskForceName_Major == force.taskForceName_Major)?.nickName;
}
