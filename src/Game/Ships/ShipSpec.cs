namespace Zorvik;

/// <summary>
/// A ship class as a table. A ship takes the values of the first group when it is built; those of the second it answers
/// anew at every question, for its name and the scenario's month.
/// </summary>
public sealed record ShipSpec
{
    public SideType Side { get; init; } = SideType.Japanese;
    public NationType Nation { get; init; }

    /// <summary>The key of the text that describes the class.</summary>
    public string Description { get; init; } = "";

    public Dated<string> ImageName { get; init; } = "";

    /// <summary>Hit points.</summary>
    public int Hp { get; init; }

    /// <summary>Highest roll of a ten-sided die with which the crew masters a damage.</summary>
    public int DamageControl { get; init; }

    /// <summary>1 for a short ship, 3 for a large one.</summary>
    public int Length { get; init; } = 1;

    /// <summary>In hexes per move.</summary>
    public Dated<int> MaxSpeed { get; init; } = 3;

    /// <summary>Salvoes.</summary>
    public Dated<int> TorpedoAmmo { get; init; } = 0;

    public Dated<int> Turrets { get; init; } = 0;

    /// <summary>Air units that the ship can hold.</summary>
    public int HangarCapacity { get; init; }

    public int Elevators { get; init; } = 1;

    /// <summary>Companies of troops.</summary>
    public int CargoCapacity { get; init; }

    public int CargoLoaded { get; init; }

    /// <summary>Points for which ships are drawn.</summary>
    public int Cost { get; init; }

    /// <summary>The rank of surface ships in lists, highest first.</summary>
    public int ImportanceForDisplayOrder { get; init; }

    /// <summary>The part of the ship's guns that reaches a target on land.</summary>
    public int ShoreBombardmentPercent { get; init; } = 100;

    public bool ArmoredFlightDeck { get; init; }
    public bool OperatesDiveBombers { get; init; } = true;
    public bool OperatesTorpedoBombers { get; init; } = true;

    /// <summary>A submarine that keeps to the coast.</summary>
    public bool Coastal { get; init; }

    // From here on, answers. The first five stand in for the value of the same name with which the ship was built.
    public Dated<int>? HpNow { get; init; }
    public Dated<int>? MaxSpeedNow { get; init; }
    public Dated<int>? TorpedoAmmoNow { get; init; }
    public Dated<int>? HangarCapacityNow { get; init; }
    public Dated<int>? CargoCapacityNow { get; init; }

    /// <summary>The flag of ships that don't sail under the one of their class.</summary>
    public Dated<NationType>? ShipNation { get; init; }

    /// <summary>What players read in place of the ship's name; empty for the name itself.</summary>
    public Dated<string> DisplayName { get; init; } = "";

    /// <summary>Month and year as "MMYY"; empty for a ship that survived.</summary>
    public Dated<string> SunkDate { get; init; } = "";

    /// <summary>Factors of the undamaged ship's guns.</summary>
    public Dated<int> InitialSurfaceFactors { get; init; } = 0;

    /// <summary>Factors against aircraft at long range.</summary>
    public Dated<int> HeavyAA { get; init; } = 0;

    /// <summary>Factors against aircraft at short range.</summary>
    public Dated<int> LightAA { get; init; } = 0;

    /// <summary>Attacks with depth charges.</summary>
    public Dated<int> InitialDepthCharges { get; init; } = 0;

    /// <summary>Null for ships that have torpedoes as long as some are left.</summary>
    public Dated<bool>? HasTorpedoes { get; init; }

    /// <summary>Null for what is usual in the family.</summary>
    public Dated<bool>? HasAirRadar { get; init; }

    public Dated<bool> HasSurfaceRadar { get; init; } = false;
    public Dated<bool> HasFireControl { get; init; } = false;

    /// <summary>Air units that one phase's launch or landing can handle.</summary>
    public Dated<int> DeckLength { get; init; } = 0;

    /// <summary>Air units of a carrier that one phase can service.</summary>
    public int ServicingLimit { get; init; }

    public bool HasSideElevator { get; init; }
}
