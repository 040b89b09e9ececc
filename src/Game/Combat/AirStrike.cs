namespace Zorvik;

/// <summary>Air units in flight: an attack, a transfer, a long-range patrol, or a probe that never enters play.</summary>
public class AirStrike : GameEntity
{
    /// <summary>Its key among the game's strikes.</summary>
    public int number;
    public AirUnitGroup _AirUnits = new();
    public AirBase? startAirBase;
    public AirBase? returnAirBase;

    /// <summary>Where the strike refuels on the way back, and on the way out.</summary>
    public AirBase? returnWaypointAirBase, waypointAirBase;
    public AirBase? targetAirBase;
    public bool isReturning;
    public bool hasReachedWayPoint;
    public bool hasReachedReturnWayPoint;
    public int refuelingPhases;
    public int previousHexNumber;
    public bool isTransferMission;
    public bool isLongRangeCAPMission;

    /// <summary>The hex where the strike believes its target to be.</summary>
    public int targetLastKnownPosition = -1;
    public bool hasAttacked;
    public string? contactResult;
    public AirStrikeLaunchModeType launchMode = AirStrikeLaunchModeType.AirStrike_LaunchMode_TwoWaves;
    public double absoluteTurnPhaseOfLaunch;
    public StrikeBox? strikeBox;
    public string? _DisplayedIntelligence_Size;
    public string? _DisplayedIntelligence_Models;
    public AirUnitGroup _ObservedAirUnitsByTheEnemy = new();
    public bool hasBeenRecalled;
    public bool hasChangedOfTarget;
    public bool alertWhenLanded;
    public int contactAttempts;
    public int pursuit;
    public bool followTFMove;
    public TacticAirStrikeDistributionType distribution = UD.shared.autoTargeting_A2S_distribution;
    public int minimumPercentCoreTarget = Math.Clamp(UD.shared.autoTargeting_A2S_minimumPercentCoreTarget, 10, 90);
    public string fuelPolicy = Constants.AirUnit_FuelPolicy_Normal;
    public double strength;
    public bool isPartialAttack;

    /// <summary>The distance in hexes from the start base to the target at launch.</summary>
    public int range;
    public int minimumEnduranceNeeded;
    public bool isDetected;
    public int feintTargetHex;
    public bool isFeinting;
    public bool isProbe;
    public bool isChangingOfReturnBase;

    public AirUnitGroup AirUnits => _AirUnits;

    public int count => _AirUnits.count;

    public void Add(AirUnit unit) => _AirUnits.Add(unit);

    public void Remove(AirUnit unit) => _AirUnits.Remove(unit);

    public bool Contains(AirUnit unit) => _AirUnits.Contains(unit);

    public AirUnitGroup GetAll() => _AirUnits;

    public AirUnitGroup GetAll(Predicate<AirUnit> predicate) => _AirUnits.GetAll(predicate);

    public bool IsLandStrike() => targetAirBase is FixedAirBase;

    public bool IsSeaStrike() => targetAirBase is CarrierAirBase;

    public bool IsAirborne() => !isProbe && refuelingPhases == 0;

    public bool AtLeastASeaPlaneAllocatedToThisMission() => GetAll(unit => unit.isSeaPlane).count > 0;

    public bool AtLeastANonSeaPlaneAllocatedToThisMission() => GetAll(unit => !unit.isSeaPlane).count > 0;

    // Rules that come with the strikes

    public bool IsVisibleOnMap() => throw new NotImplementedException();
    public int TargetHexNumber() => throw new NotImplementedException();
    public void SetTargetAirBase(AirBase target) => throw new NotImplementedException();
    public AirStrikePath Path() => throw new NotImplementedException();
    public int CruiseSpeedInHexPerPhase() => throw new NotImplementedException();
    public double ChanceOfDetectionInHex(int hex, bool enRoute) => throw new NotImplementedException();
    public void CompleteAirStrikeInitationFrom(StrikeBox box) => throw new NotImplementedException();
    public void ReturnToBase() => throw new NotImplementedException();
    public void Disband() => throw new NotImplementedException();

    /// <summary>Launches all units of a box, seaplanes left behind if asked; null when nothing takes off.</summary>
    public static AirStrike? LaunchStrikeFromToLongRangeCAP(
        AirBaseBox box, AirBase target, bool isLongRangeCAP, bool ignoreSeaPlanes) => throw new NotImplementedException();

    /// <summary>The computer's plan against a target that it must attack from the base; null when it has none.</summary>
    public static AirStrike? CheckAirStrikeFromMandaotyrTarget(AirBase airBase, AirBase? mandatoryTarget) =>
        throw new NotImplementedException();
}
