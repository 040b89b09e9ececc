namespace Zorvik;

public enum ASWLogEventType
{
    AttackedBySubmarine,
    LostContact,
    OutOfAmmo,
    DepthCharge,
    Sunk,
    SurprisedSub,
}

/// <summary>A submarine attacks, or is hunted.</summary>
public class ASWLogEvent() : LogEvent("Sub", "Log_ASW")
{
    public int hexNumber;
    public string? airBaseName;
    public ASWLogEventType type = ASWLogEventType.DepthCharge;
    public bool byAircraft;
}

/// <summary>Ships have shelled the troops and cargo on a beach.</summary>
public class BeachHeadNavalBombardmentLogEvent() : LogEvent("SurfaceBattlesRule", "Log_NavalBombardment", isMajor: true)
{
    public SideType bombardingSide;
    public int hex;
    public int unloadedCargoCancelled;
}

/// <summary>Coastal guns have fired at a force.</summary>
public class CoastalDefenseLogEvent() : LogEvent("SurfaceBattlesRule", "Log_CoastalDefense", isMajor: true)
{
    public FixedAirBase? airfield;
    public Force? force;
}

public class DamageAndRepairLogEvent() : LogEvent("DamageRule", "Log_Repair")
{
    /// <summary>The ship itself, not a copy.</summary>
    public Ship? ship;

    /// <summary>Groups of keys and texts, each group followed by " ; ", with " -- " between its parts.</summary>
    public string effect = "";
}

/// <summary>An enemy force was located or told better than before.</summary>
public class IntelligenceLogEvent() : LogEvent("AirSearchRule", "Log_Intelligence")
{
    public int hexNumber;
    public string? detectingAirBaseName;

    /// <summary>A key.</summary>
    public string? effect;
    public Force? detectedForceBefore, detectedForceAfter;
}

/// <summary>Ships have shelled a base.</summary>
public class NavalBombardmentLogEvent() : LogEvent("SurfaceBattlesRule", "Log_NavalBombardment", isMajor: true)
{
    public SideType bombardingSide;
    public string? bomdardedAirBaseName;
    public int airUnitsLost;
    public FixedAirBase? lbaBefore, lbaAfter;
}

public class OilSupplyLogEvent() : LogEvent("UnloadRule", "Log_SuppliedFuelPoints")
{
    public int fuelPoints;
    public FixedAirBase? lba;
}

/// <summary>A seaplane base was found or founded.</summary>
public class SeaPlaneBaseDetectedLogEvent() : LogEvent("E13AWhite", "Log_SeaplaneBaseDetected", isMajor: true)
{
    public SeaPlaneBase? seaPlaneBase;
}

/// <summary>A force was driven off.</summary>
public class TFRetreatLogEvent() : LogEvent("SurfaceBattlesRule", "Log_TFRetreat", isMajor: true)
{
    public Force? force;

    /// <summary>A key.</summary>
    public string cause = "";
}

/// <summary>A force loads or unloads troops.</summary>
public class UnloadLogEvent() : LogEvent("UnloadRule", "Log_Unload")
{
    public Force? unloadingForce;
    public string objectiveName = "";
    public SideType unloadingSide;
    public bool loading;
    public bool isOver;
}
