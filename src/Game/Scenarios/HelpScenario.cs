using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The game behind the examples of the rule book: two fleets around Guadalcanal. Nobody plays it.</summary>
public class HelpScenario : Scenario
{
    public HelpScenario()
    {
        title = ScenarioTitle.Help;
        isDummy = true;
        map = MapType.SwPacific;
        YYYYMM = "194205";
        SetTimePeriod(TimePeriod_JanJuly42);
        numberOfDays = 3;
        startTurn = 10;
        fleetRetirementLimit[Japanese] = fleetRetirementLimit[US] = 110;
        carrierCommitmentLimit[Japanese] = surfaceCommitmentLimit[Japanese] = 60;
        transportCommitmentLimit[Japanese] = 15;
        carrierComplementRatio[US] = 32;
    }

    public override Dictionary<string, Option> AvailableOptions() => [];

    public override void SetUp(SideType side)
    {
        if (side != US) return;

        strategicSurprise = false;
        SetObjectives();
        SailJapaneseFleet();
        SailUSFleet();
        FillPortMoresby();
        FillGuadalcanal();
    }

    static void SetObjectives()
    {
        Open(Objective_Port_Moresby, combatForces: 8, transportForces: 4);
        Open(Objective_Guadalcanal, combatForces: 4, transportForces: 2);
        GD.map.GetObjective(Objective_Bougainville)!.isActive = true;
    }

    static void Open(string name, int combatForces, int transportForces)
    {
        var objective = GD.map.GetObjective(name)!;
        objective.isActive = true;
        objective.remainingCombatForcesToArrive = combatForces;
        objective.remainingTransportForcetoArrive = transportForces;
    }

    static void SailJapaneseFleet()
    {
        Sail(1566, "Kaga", "Kongo", "Jintsu", "Nowaki", "Aoba", "Nagara");
        Sail(1561, "Junyo", "Hiyo", "Agikumo", "Nachi", "Agano");
        Sail(1668, "Mutsu", "Nagato", "Murakumo", "Oyodo");
        Sail(1662, "Brazil Maru", "Argentina M.", "Yudachi", "Inazuma", "Isuzu");
        Sail(1764, "Hiei", "Kirishima", "Atago", "Myoko", "Chokai", "Mikuma", "Kako", "Tama", "Maikaze", "Satsuki", "Nenohi").Locate();
    }

    static Force Sail(int hex, params string[] ships)
    {
        var force = Sail(new Force { side = Japanese, objective = GD.map.GetObjective(Objective_Guadalcanal) }, hex, ships);
        force.SetIntelligenceForSetUp(L4, false);
        Intelligence.ReconstituteIntelligenceHistoryForForce(force);
        return force;
    }

    static Force Sail(Force force, int hex, string[] ships)
    {
        foreach (string ship in ships) force.AddShipForHelpPurpose(ship, true);
        GD.SetNewForceInPlayInHex(force, hex);
        return force;
    }

    static void SailUSFleet()
    {
        Sail(taskForce: 18, 1961, "Yorktown", "Portland", "St. Louis", "Lansdowne", "Lardner", "McCalla");
        var patrolled = Sail(taskForce: 17, 2064, "Enterprise", "Hornet", "Australia", "Louisville", "Grayson", "Laffey");
        patrolled.airBase.capBox.Add(TutorialScenario.FighterOnPatrol(timeAloft: 2));
    }

    static Force Sail(int taskForce, int hex, params string[] ships)
    {
        var force = Sail(new Force { side = US }, hex, ships);
        force.SetTaskForce(taskForce);
        force.airBase.searchBox.Sweep(3, DirectionType.W);
        return force;
    }

    static void FillPortMoresby()
    {
        var airfield = GD.map.GetLandAirBase("Port Moresby")!;
        airfield.isActive = false;
        airfield.capBox.Add(AirUnit.BuildAirUnitQuantity("P39", 3));
        foreach (var (type, units) in ((string, int)[])[("A20", 1), ("TBF", 1), ("P38", 1), ("B25", 4), ("B26", 2)])
            airfield.hangarBox.Add(AirUnit.BuildAirUnitQuantity(type, units));
    }

    static void FillGuadalcanal()
    {
        var airfield = GD.map.GetLandAirBase("Guadalcanal")!;
        airfield.isActive = true;
        airfield.fuelPoints = 24;
        airfield.capBox.Add(AirUnit.BuildAirUnitQuantity("P38", 3));
        airfield.landingBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 1));
        airfield.servicingBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 2));
        airfield.hangarBox.Add(AirUnit.BuildAirUnitQuantity("P38", 1));
        airfield.hangarBox.Add(AirUnit.BuildAirUnitQuantity("P40", 4));
    }
}
