using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>What the battles for Guadalcanal share. New Guinea is a war of its own then, and Rabaul looks the other way.</summary>
public abstract class SolomonsScenario : HistoricalScenario
{
    protected const int Rabaul = 2865, EspirituSanto = 5436;

    protected SolomonsScenario() => map = MapType.SwPacific;

    /// <summary>Both sides bring troops to the island: the Japanese to Tassafaronga, the Americans to Lunga Point.</summary>
    public override void DetermineObjectives()
    {
        Contest(Objective_Guadalcanal, by: Japanese, priority: 1, combatForces: 20, transportForces: 6);
        Contest(Objective_LungaPoint, by: US, priority: 1);
    }

    /// <summary>The airfields of New Guinea and the Bismarcks that take part all the same.</summary>
    protected virtual List<string> AirfieldsBeyondTheSolomons => ["Rabaul"];

    public override void InitAirBases()
    {
        base.InitAirBases();
        foreach (var airfield in GD.ActiveLandAirBases())
            if (airfield.area == Area_NewGuinea && !AirfieldsBeyondTheSolomons.Contains(airfield.name))
                airfield.isActive = false;
        BaseNamed("Bowen").isActive = false;
    }

    /// <summary>The American submarines lie in wait in the same places each time. The Japanese ones differ from battle to battle.</summary>
    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => new()
    {
        [SubPatrolArea.SWPacific_IronBottomSound] = 2,
        [SubPatrolArea.SWPacific_Rabaul] = 1,
        [SubPatrolArea.SWPacific_Guadalcanal] = 1,
    };

    public override void FinishAirBasesSetUp()
    {
        SendOutCarrierScouts(3, DirectionType.E);
        foreach (var airBase in GD.ActiveCarrierAirBases())
        {
            if (GD.IsSidePlayedByComputer(airBase.side) && airBase.Carriers().Count > 0 && airBase.hexNumber == Rabaul)
                airBase.searchBox.Sweep(2, DirectionType.E);
        }
        base.FinishAirBasesSetUp();
    }

    /// <summary>The end of a set-up in which the Japanese are at sea already: they keep their places.</summary>
    protected static void EndSetUpAtSea()
    {
        foreach (var force in Force.Forces(Japanese))
        {
            Conceal(force);
            if (force.autopilotHexNumber < 1 && force.objective is { } objective)
                force.autopilotHexNumber = force.CargoLoaded() > 0 ? objective.transportHexNumber : objective.combatHexNumber;
        }
    }

    protected static bool HasRoom(Force force) => force.count < Force_MaxShipsPerForce;

    // Seaplane tenders stay away from a player who leaves the seaplanes to themselves

    /// <summary>The Japanese ones are at sea already.</summary>
    protected void DismissTenders(SideType side)
    {
        if (side != Japanese || MaySideInteractWithOwnedSeaPlanes(Japanese)) return;
        if (GD.GetForceByNickName(TF_ST) is { } tenders) GD.RemoveForceFromPlay(tenders);
    }

    /// <summary>The American ones join with the first turn.</summary>
    protected bool ExpectsTenders(SideType side) =>
        side == US && !ShipNamed("Ballard")._HasBeenBroughtIntoPlay && LeadsItsSeaPlanesHere(US);

    protected void SendTendersTo(string anchorage, string objective, ForceName name = default) =>
        Equip(Sail(name, objective, At("Luganville"), Building("Mackinac", "Ballard"), Steering(BaseNamed(anchorage).hexNumber)));

    /// <summary>They lie at Ndeni, and their aircraft fly from there.</summary>
    protected void OpenNdeni()
    {
        Equip(Sail(Objective_SantaCruz, At("Ndeni"), Supporting("Mackinac", "Ballard")));
        var aboard = ShipNamed("Mackinac").hangarBox;
        BaseNamed("Ndeni").hangarBox.Add(aboard.GetAll());
        aboard.Empty();
    }

    static void Equip(Force tenders)
    {
        Conceal(tenders);
        tenders.airBase.InitCarrierComplement();
    }
}
