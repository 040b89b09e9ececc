namespace Zorvik;

/// <summary>The questions by which boxes, groups and strikes pick their units.</summary>
public abstract partial class AirUnit
{
    public bool isDamaged => _IsDamaged && !isDestroyed;
    public bool isOperative => !isDestroyed && !_IsDamaged && !isAborted;
    public bool isOperativeNonSeaPlane => isOperative && !isSeaPlane;
    public bool isNonDestroyedSeaplane => isSeaPlane && !isDestroyed;

    public bool isOperativeWithTorpedo => isOperative && payLoad == Torpedo;

    /// <summary>Whether the unit would explode in a fire. Bombers on fuel always count, even wrecks.</summary>
    public bool isOperativeWithBombOrTorpedo =>
        isOperative && payLoad is Bombs or Torpedo || this is Bomber && payLoad == Fuel;

    public bool isOperativeA2SPlane => isOperative && A2s() >= 1;
    public bool isOperativeA2GPlane => isOperative && A2g() >= 1;

    /// <summary>With what it carries now.</summary>
    public bool CanHarm(AirBase target) => target is FixedAirBase ? isOperativeA2GPlane : isOperativeA2SPlane;

    /// <summary>Surprised sides watch the wrong sea: early on, Japanese scouts see no better than others.</summary>
    public bool IsGoodScout() => isGoodScout && !(side == SideType.Japanese && GD.scenario?.strategicSurprise == true);

    /// <summary>A fighter that flies as one, without bombs.</summary>
    public bool IsPureFighter() => this is Fighter && targetPayLoad is Fuel or CAP;
    public bool IsOperativePureFighter() => isOperative && IsPureFighter();

    public bool IsCAPWithAmmunition() => MayCAP() && !isOutOfA2AAmmunition;

    public bool IsOperativeWithAmmoAndWithMinRemainingEndurance(int enduranceMin) =>
        isOperative && !isOutOfA2AAmmunition && RemainingEndurance() >= enduranceMin;

    public bool IsOperativeCAPWithAmmoAndWithMinRemainingEndurance(int enduranceMin) =>
        MayCAP() && IsOperativeWithAmmoAndWithMinRemainingEndurance(enduranceMin);

    public bool IsNonDestroyedCAPWithAmmoAndWithMinRemainingEndurance(int enduranceMin) =>
        !isDestroyed && IsCAPWithAmmunition() && RemainingEndurance() >= enduranceMin;

    public bool hasNoMissionType => HasMissionType(AirOpMissionType.None);
    public bool HasMissionType(AirOpMissionType mission) => !isDestroyed && missionType == mission;
    public bool HasNotMissionType(AirOpMissionType mission) => !isDestroyed && missionType != mission;
    public bool IsUnmovedWithMissionType(AirOpMissionType mission) => !moved && HasMissionType(mission);
    public bool isUnmovedWithOneMissionNumber => !moved && HasNotMissionType(AirOpMissionType.None);

    public bool IsEqualToAirUnit(AirUnit airUnit, bool ignoringTimeAloft, bool ignoringMissionNumber) =>
        IsEqualToAirUnit(airUnit, ignoringTimeAloft, ignoringMissionNumber, ignoringMoved: false, ignoringPayLoad: false);

    /// <summary>Whether a player would tell the two units apart: like units are stacked on the screen.</summary>
    public bool IsEqualToAirUnit(
        AirUnit airUnit, bool ignoringTimeAloft, bool ignoringMissionNumber, bool ignoringMoved, bool ignoringPayLoad) =>
        IsEqualToAirUnitTakingIntoAccountOnlyTheNameAndDestroyedState(airUnit)
        && (ignoringPayLoad || targetPayLoad == airUnit.targetPayLoad)
        && (ignoringTimeAloft || (timeAloft, enduranceOfFlight) == (airUnit.timeAloft, airUnit.enduranceOfFlight))
        && A2a() == airUnit.A2a()
        && A2g() == airUnit.A2g()
        && A2s() == airUnit.A2s()
        && shadowedTFNumber == airUnit.shadowedTFNumber
        && missionSpeed == airUnit.missionSpeed
        && (ignoringMoved || moved == airUnit.moved)
        && repeatsMission == airUnit.repeatsMission
        && (ignoringMissionNumber
            || missionType == airUnit.missionType && CurrentSearchRadius() == airUnit.CurrentSearchRadius());

    public bool IsEqualToAirUnitTakingIntoAccountOnlyTheNameAndDestroyedState(AirUnit airUnit) =>
        IsEqualToAirUnitTakingIntoAccountOnlyTheName(airUnit)
        && isDestroyed == airUnit.isDestroyed
        && isDamaged == airUnit.isDamaged
        && isAborted == airUnit.isAborted
        && isConfused == airUnit.isConfused;

    public bool IsEqualToAirUnitTakingIntoAccountOnlyTheName(AirUnit airUnit) => name == airUnit.name;
}
