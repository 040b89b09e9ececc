namespace Zorvik;

// What the screens are being used for, one class for each use. Unless told otherwise, a context is that of the player on
// this device.

public class LogContext(string? subContext, SideType side) : Context(subContext, side);

public class AirOpContext : Context;

public class AirSearchOverviewContext : Context;

public class BattleContext : Context;

public class DecoyContext : Context;

/// <summary>The rule book, opened on top of another use.</summary>
public class HelpContext : Context
{
    public string? rule;
    public Context? originalcontext;
}

/// <summary>How an air unit's counter is to be printed.</summary>
public class AirUnitContext : Context
{
    public bool doNotDisplayTimeAloft;
    public bool displayOnlyNameAndDestroyedInfo;
    public int quantity = 1;
}

public class AutoPilotContext : Context
{
    public int hexNumber;
    public Force? force;
}

public class DetachTaskForceContext : Context
{
    public Force? force;
}

public class MergeTaskForcesContext : Context
{
    public int hexNumber;
}

public class EarlyWarningContext : Context
{
    public AirBase? airBase;
    public int scrambleUnitsPerBase;
    public Ship? selectedCarrier;
}

public class MoveTaskForceContext : Context
{
    public Force? force;
    public DragContext dragContext = new();
    public List<int> moveHexes = [];
}

public class SetUpContext : Context
{
    public Force? force;
    public DragContext dragContext = new();
    public string? selectedCarrierOrLByName;
}

public class StrikeTargetSelectionContext : Context
{
    public AirBaseBox? airbaseBox;
    public int targetForceNumber;
    public FixedAirBase? targetFixedAirBase;
    public AirStrike? airStrike;

    /// <summary>-1 for all of them.</summary>
    public int numberOfAirUnitsToSend = -1;

    /// <summary>The key of the mission's name.</summary>
    public string MissionType()
    {
        var targetSide = TargetSide();
        if (airStrike is { isReturning: true } && airStrike.side == targetSide) return Constants.MissionType_Return;
        if (airStrike is { isTransferMission: true }) return Constants.MissionType_Transfer;
        if (airbaseBox?.MissionType == AirOpMissionType.CAPBox || airStrike is { isLongRangeCAPMission: true })
            return Constants.MissionType_LongRangeCAP;
        if (side == targetSide) return Constants.MissionType_Transfer;
        return targetFixedAirBase != null ? Constants.MissionType_LandStrike : Constants.MissionType_NavalStrike;
    }

    SideType TargetSide() => targetFixedAirBase?.side ?? GD.GetForce(targetForceNumber)?.side ?? SideType.None;
}

/// <summary>A stack of units on its way from one place to another.</summary>
public class DragContext
{
    public System.Numerics.Vector2 originalPosition;
    public object? draggedStack;
    public string? dragAndDropMode;
    public int nbUnitsDragged;
    public int nbDropableUnits;
    public int chosenUnitNumber;
    public int missionNumber;
    public string? key;

    /// <summary>How many of the dragged units go down where they are dropped.</summary>
    public int NbUnitstoDrop() => dragAndDropMode switch
    {
        Constants.DragDropMode_1 => nbDropableUnits > 0 ? 1 : 0,
        Constants.DragDropMode_1toN => Math.Min(nbDropableUnits, chosenUnitNumber),
        _ => Math.Min(nbDropableUnits, nbUnitsDragged),
    };
}
