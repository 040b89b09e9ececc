using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The garrison has thrown the first landing back. Both navies hurry to the island.</summary>
public class WakeScenario : HistoricalScenario
{
    const string CarrierForce = "CV";

    public WakeScenario()
    {
        title = ScenarioTitle.Wake;
        Texts = "Wake";
        map = MapType.Marshall;
        YYYYMM = "194112";
        SetTimePeriod(TimePeriod_JanJuly42);
        (date, date_Phone1, date_Phone2) = ("December 11-24, 1941", "1941", "Dec");
        imageName = "ScenImg_Wake";
        loadingImageName = "ScenLoading_Wake";
        difficulty = 2;
        displayOrder = 2;
        vPForSunkingTRS = 2;
        carrierComplementRatio[Japanese] = carrierComplementRatio[US] = 80;
        variants = [ScenarioOption_Wake_SB2U, ScenarioOption_Wake_Torpedo];
    }

    public override void Reload()
    {
        if (GD.IsSidePlayedByComputer(Japanese))
            aILongRangeNavalInterdiction[Japanese] = aIStrategicTransportMission[Japanese] = true;
        if (GD.IsSidePlayedByComputer(US))
        {
            aILongRangeNavalInterdiction[US] = isInterdictionMission[US] = true;
            AttackBySurprise("Kwajalein");
        }
        base.Reload();
    }

    public override List<VictoryItem> VictoryItems() => [.. base.VictoryItems(), new VictoryItem_Wake()];

    public override void DetermineObjectives()
    {
        isInterdictionMission[Japanese] = true;
        Contest(Objective_Wake, by: Both, priority: 1);
    }

    public override void DetermineInitialForces()
    {
        fleetRetirementLimit[Japanese] = fleetRetirementLimit[US] = 40;
        aiStrategy = DiceUtil.D100() > 50 ? ScenarioStrategy_Wake_CVRaid : ScenarioStrategy_Wake_Relief;

        // They escort the carriers that come on the second day.
        CloseToDraws("Umikaze", "Tanikaze");
    }

    // Orders of battle

    protected override void USSetUp()
    {
        Sail(TF(11), Objective_Kwajalein, Near(4622, 1, openSea: true), "Lexington", "Portland", "Astoria", "Chicago", "Indianapolis",
            "Dewey", "Macdonough", "Worden", "Dale", "Monaghan", "Aylwin", "Farragut");

        var waters = Near(2430, 1, openSea: true);
        var relief = Sail(TG(14, 1), Objective_Wake, waters, "Tangier", Loaded("Waters", "Talbot", "Dent"));
        var cover = Muster(TF(14), Objective_Wake, "Selfridge", "Bagley", "Henley", "Helm", "Mugford", "Ralph Talbot", "Patterson",
            "Jarvis", "Minneapolis", "San Francisco", "Atlanta");
        Join(relief, From(cover, 4));
        Sail(cover, waters + Near(2424, 3, openSea: true), "Saratoga");

        Patrol<Perch>(1);
        EndSetUp(US);
    }

    protected override void JapaneseSetUp()
    {
        Station("Wotje", "H6K", 2);
        Station("Ebeye", "H6K", 3);
        Station("Jaluit", "H6K", 3);
        if (GD.IsSidePlayedByComputer(Japanese)) Station("Bokak", "E13A", 2);

        // The landing force
        Sail(TG(10, 1), Objective_Wake, Near(3047, 1), "Tenryu", "Tatsuta", "Yubari",
            "Oite", "Mutsuki", "Yayoi", "Mochizuki", "Hayate", "Kisagiri", "Kongo Maru", "Kinryu Maru");
        Sail(TG(10, 2), Objective_Wake, At("Kwajalein"), "Aoba", "Kinugasa", "Furutaka", "Kako",
            "Yugani", "Asanagi", "Yuzuki", "Oboro", "Kiyokawa Maru", "Tenyo Maru");

        // Ships in port
        Sail(TG(4, 1), Objective_Wake, At("Wotje"), "Kamoi", TRS(1), DD(1), Retiring);
        var headquarters = Sail(TG(4, 2), Objective_Wake, At("Kwajalein"), "Katori", TRS(1), DD(1), Retiring);
        Sail(TG(4, 3), Objective_Wake, At("Maloelap"), TRS(2), DD(1), Retiring);

        foreach (var force in Force.Forces(Japanese))
        {
            Conceal(force);
            if (!force.isRetiring) SteerForObjective(force);
        }
        headquarters.Locate();
        headquarters.lastKnownHex = headquarters.hexNumber;
    }

    static void Station(string anchorage, string type, int units) =>
        BaseNamed(anchorage).hangarBox.Add(AirUnit.BuildAirUnitQuantity(type, units));

    public override void AssignAirUnitsToCarriers()
    {
        base.AssignAirUnitsToCarriers();
        ShipNamed("Tangier").hangarBox.Empty();
    }

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => side == US
        ? new() { [SubPatrolArea.Marshall_Wake] = 1, [SubPatrolArea.Marshall_Kwajalein] = 1 }
        : new() { [SubPatrolArea.Marshall_Wake] = 1 };

    // The Japanese carriers on their way home from Pearl Harbor

    public override void BeforePlayerSegment()
    {
        if (GD.GameSequence().day != 1 || reinforcementForces.ContainsKey(CarrierForce)) return;

        Announce(CarrierForce, Muster(default, Objective_Wake, "Soryu", "Hiryu", "Tone", "Chikuma", "Umikaze", "Tanikaze"),
            "Scenario_Wake_ReinforcementLocation");
    }

    public override void CheckReinforcement()
    {
        var clock = GD.GameSequence();
        if (clock is { day: 2, turn: 1 }) Arrive(CarrierForce, Near(1346, 3, openSea: true))?.airBase.searchBox.Sweep(4, DirectionType.NE);
        if (GD.IsSidePlayedByComputer(Japanese) && MayLeaveKwajalein(clock)) Redirect(Japanese, Objective_Kwajalein, Objective_Wake);
    }

    /// <summary>Once carriers have shown up, Kwajalein is guarded until it is clear that the enemy is after something else.</summary>
    bool MayLeaveKwajalein(GameSequence clock) => events.ContainsKey(ScenarioEvent_Wake_CarrierAttacks)
        && (aiStrategy == ScenarioStrategy_Wake_Relief
            || DiceUtil.D10() <= EventCount(ScenarioEvent_Wake_CarrierAttacks)
            || clock is { day: 2, turn: 14 });

    public override void AfterBattle(Battle battle)
    {
        bool isFromCarriers = battle.AirStrike?.startAirBase is CarrierAirBase airBase && airBase.Force()?.IsCarrier() == true;
        if (isFromCarriers || battle is A2SBattle { defendingForce: { } target } && target.IsCarrier())
            RaiseEventCount(ScenarioEvent_Wake_CarrierAttacks, 1);
        base.AfterBattle(battle);
    }

    // Other rules

    public override bool ForceMayMove(Force force) => !WaitsInPort(force);
    public override bool MayForceDetach(Force force) => !WaitsInPort(force);

    public override int ExtraDiceWhenDeterminingATargetForTargetType(TargetType targetType, SideType side) =>
        targetType == TargetType.TRS && side == US ? 1 : base.ExtraDiceWhenDeterminingATargetForTargetType(targetType, side);

    /// <summary>What the guns of the island have driven off still guards the transports.</summary>
    public override void ForceComplledToWithDrawByCoastalDefense(Force force)
    {
        if (!GD.IsSidePlayedByComputer(Japanese) || !force.IsJapanese() || !IsFreeToEscort(force)) return;

        var convoy = Force.Forces(Japanese).ToList().FindLast(other =>
            other != force && other.objective?.name == Objective_Wake && other.IsTransport() && IsFreeToEscort(other));
        if (convoy != null) force.escortedForceNumber = convoy.number;
    }

    static bool IsFreeToEscort(Force force) =>
        !force.isRetiring && force.EscortedForce() == null && force.EscortingForces().count == 0;
}
