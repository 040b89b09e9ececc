namespace Zorvik;

/// <summary>
/// The groups that the rules ask for. Each answer is a new group of the same units, in display order unless its
/// comment says otherwise. "Operative" means neither destroyed, damaged nor aborted.
/// </summary>
public sealed partial class AirUnitGroup
{
    static bool IsAlive(AirUnit unit) => !unit.isDestroyed;
    static bool HasAmmunition(AirUnit unit) => !unit.isOutOfA2AAmmunition;
    static bool HasMission(AirUnit unit) => unit.missionType > AirOpMissionType.None;
    static bool CarriesBombs(AirUnit unit) => unit.payLoad == PayLoadType.AirUnitPayload_Bombs;

    AirUnitGroup Displayed(Predicate<AirUnit> predicate) => GetAll(predicate).SortByDisplayOrder();

    public AirUnitGroup Moved() => Displayed(unit => unit.moved);
    public AirUnitGroup Unmoved() => Displayed(unit => !unit.moved);

    public AirUnitGroup DamagedUnits() => Displayed(unit => unit.isDamaged);
    public AirUnitGroup DestroyedUnits() => Displayed(unit => unit.isDestroyed);
    public AirUnitGroup NonDestroyedUnits() => Displayed(IsAlive);

    /// <summary>Units that live but cannot fly a mission.</summary>
    public AirUnitGroup NonOperativeUnits() => Displayed(unit => !unit.isDestroyed && !unit.isOperative);

    /// <summary>In the order of this group.</summary>
    public AirUnitGroup OperativeUnits() => GetAll(unit => unit.isOperative);

    /// <summary>Least endurance left first. Aborted units stay in: they need a deck as much as the others.</summary>
    public AirUnitGroup OperativeUnitsOrderedByEnduranceLeft() => GetAll(IsUndamaged).SortByEnduranceLeftOrder();

    /// <summary>Most endurance left first, aborted units included.</summary>
    public AirUnitGroup OperativeUnitsOrderedByEnduranceLeftDesc() => GetAll(IsUndamaged).SortByEnduranceLeftDescOrder();

    static bool IsUndamaged(AirUnit unit) => !unit.isDestroyed && !unit.isDamaged;

    /// <summary>In the order of this group.</summary>
    public AirUnitGroup NonSeaPlanesOperativeUnits() => GetAll(unit => unit.isOperativeNonSeaPlane);

    /// <summary>Flying boats, too large for a cruiser; in the order of this group.</summary>
    public AirUnitGroup LargeSeaPlanes() => GetAll(unit => unit.isSeaPlane && !unit.canOperateOnCA);
    public AirUnitGroup LargeOperativeSeaPlanes() =>
        GetAll(unit => unit.isOperative && unit.isSeaPlane && !unit.canOperateOnCA);

    /// <summary>In display order, whatever the name says; sort the answer where endurance matters.</summary>
    public AirUnitGroup NonDestroyedSeaPlanesOrderedByEnduranceLeftDesc() => Displayed(unit => unit.isNonDestroyedSeaplane);

    public AirUnitGroup Fighters() => Displayed(unit => unit is Fighter);
    public AirUnitGroup DestroyedFighters() => Displayed(unit => unit is Fighter && unit.isDestroyed);
    public AirUnitGroup NonDestroyedFighters() => Displayed(unit => unit is Fighter && !unit.isDestroyed);
    public AirUnitGroup OperativeFighters() => Displayed(unit => unit is Fighter && unit.isOperative);

    /// <summary>Damaged or aborted fighters.</summary>
    public AirUnitGroup DamagedFighters() => Displayed(unit => unit is Fighter && !unit.isDestroyed && !unit.isOperative);

    public AirUnitGroup NonDestroyedFightersWithAmmunition() => Displayed(IsArmedFighter);
    static bool IsArmedFighter(AirUnit unit) => unit is Fighter && IsAlive(unit) && HasAmmunition(unit);

    public AirUnitGroup NonDestroyedFightersWithoutTimeAloft() =>
        Displayed(unit => unit is Fighter && !unit.isDestroyed && unit.timeAloft == 0);

    public AirUnitGroup NonDestroyedFightersWithAmmoAndWithMinRemainingEndurance(int enduranceMin) =>
        Displayed(unit => IsArmedFighter(unit) && unit.RemainingEndurance() >= enduranceMin);

    public AirUnitGroup OperativeFightersWithAmmoAndWithMinRemainingEndurance(int enduranceMin) =>
        Displayed(unit => unit is Fighter && unit.IsOperativeWithAmmoAndWithMinRemainingEndurance(enduranceMin));

    public AirUnitGroup NonDestroyedNonAbortedPureFighters() => Displayed(unit => unit.IsOperativePureFighter());

    public AirUnitGroup NonDestroyedCAPUnits() => Displayed(unit => !unit.isDestroyed && unit.MayCAP());
    public AirUnitGroup OperativeCAPUnits() => Displayed(unit => unit.isOperative && unit.MayCAP());
    public AirUnitGroup NonDestroyedCAPUnitsWithAmmunition() => Displayed(unit => !unit.isDestroyed && unit.IsCAPWithAmmunition());

    public AirUnitGroup NonDestroyedCAPUnitsWithAmmoAndWithMinRemainingEndurance(int enduranceMin) =>
        Displayed(unit => unit.IsNonDestroyedCAPWithAmmoAndWithMinRemainingEndurance(enduranceMin));

    public AirUnitGroup OperativeCAPWithAmmoAndWithMinRemainingEndurance(int enduranceMin) =>
        Displayed(unit => unit.IsOperativeCAPWithAmmoAndWithMinRemainingEndurance(enduranceMin));

    public AirUnitGroup OperativeUnitsWithTorpedo() => Displayed(unit => unit.isOperativeWithTorpedo);

    /// <summary>Unlike the unit's own test of that name, this one leaves wrecks out.</summary>
    public AirUnitGroup OperativeUnitsWithBombOrTorpedo() =>
        Displayed(unit => unit.isOperative && unit.isOperativeWithBombOrTorpedo);

    public AirUnitGroup NonDestroyedBombersOrFighterBombers() => Displayed(unit => !unit.isDestroyed && DropsBombs(unit));
    public AirUnitGroup OperativeBombersOrFighterBombers() => Displayed(unit => unit.isOperative && DropsBombs(unit));
    internal static bool DropsBombs(AirUnit unit) => unit is Bomber || unit is Fighter && CarriesBombs(unit);

    public AirUnitGroup OperativeBombers() => Displayed(unit => unit is Bomber && unit.isOperative);
    public AirUnitGroup DiveBombers() => Displayed(unit => unit is DiveBomber);
    public AirUnitGroup NonDestroyedNonAbortedDiveBombers() => Displayed(unit => unit is DiveBomber && unit.isOperative);
    public AirUnitGroup NonDestroyedTorpedoBombers() => Displayed(unit => unit is TorpedoBomber && !unit.isDestroyed);

    /// <summary>Other bombers than dive bombers, wrecks included.</summary>
    public AirUnitGroup NonDiveBombers() => Displayed(unit => unit is Bomber and not DiveBomber);

    public AirUnitGroup NonDestroyedNonAbortedStrategicBombers() =>
        Displayed(unit => unit is StrategicBomber && unit.isOperative);

    public AirUnitGroup OperativeGoodScoutPlanes() => Displayed(unit => unit.isOperative && unit.IsGoodScout());
    public AirUnitGroup OperativeRecoPlanes() => Displayed(unit => unit.isOperative && unit.isReco);

    public AirUnitGroup A2SPlanes() => Displayed(unit => unit.isOperativeA2SPlane);
    public AirUnitGroup A2GPlanes() => Displayed(unit => unit.isOperativeA2GPlane);
    public AirUnitGroup NonDestroyedNonAbortedA2SPlanes() => A2SPlanes();
    public AirUnitGroup NonDestroyedNonAbortedA2GPlanes() => A2GPlanes();

    public AirUnitGroup NonDestroyedNonAbortedA2SPlanesButStrategicBombers() =>
        Displayed(unit => unit.isOperativeA2SPlane && unit is not StrategicBomber);

    /// <summary>Strategic bombers only: the reverse of what the name says and of its sister for ships.</summary>
    public AirUnitGroup NonDestroyedNonAbortedA2GPlanesButStrategicBombers() =>
        Displayed(unit => unit.isOperativeA2GPlane && unit is StrategicBomber);

    public AirUnitGroup ZeroTimealoftNonDestroyed() => Displayed(unit => !unit.isDestroyed && unit.timeAloft == 0);
    public AirUnitGroup NonZeroTimealoftNonDestroyed() => Displayed(unit => !unit.isDestroyed && unit.timeAloft > 0);

    /// <summary>Living units with at most that endurance left.</summary>
    public AirUnitGroup UnitsWithoutLessOrEqualEnduranceThan(int enduranceFloor) =>
        Displayed(unit => !unit.isDestroyed && unit.RemainingEndurance() <= enduranceFloor);

    public AirUnitGroup UnitsWithoutAnyMissionNumberButWithTimeAloft() =>
        Displayed(unit => unit.hasNoMissionType && unit.timeAloft > 0);

    public AirUnitGroup UnmovedUnitsWithoutAnyMissionNumber() => Displayed(unit => !unit.moved && unit.hasNoMissionType);
    public AirUnitGroup UnitsWithOneMissionNumber() => Displayed(unit => !unit.isDestroyed && HasMission(unit));
    public AirUnitGroup UnmovedUnitsWithOneMissionNumber() => Displayed(unit => unit.isUnmovedWithOneMissionNumber);

    /// <summary>Least endurance left first.</summary>
    public AirUnitGroup UnmovedUnitsWithMissionNumber(AirOpMissionType missionNumber) =>
        GetAll(unit => unit.IsUnmovedWithMissionType(missionNumber)).SortByEnduranceLeftOrder();

    public AirUnitGroup UnitsWithoutMissionNumber(AirOpMissionType missionNumber) =>
        Displayed(unit => unit.HasNotMissionType(missionNumber));

    public AirUnitGroup UnmovedUnitsWithoutMissionNumber(AirOpMissionType missionNumber) =>
        Displayed(unit => !unit.moved && unit.HasNotMissionType(missionNumber));

    /// <summary>The scouts of a search box that look at a hex so far from their base this phase.</summary>
    public AirUnitGroup AvailableUnitsForSearchInSearchBoxDistanceIncludingSeaPlanes(
        SearchBox searchBox, int distance, bool includingSeaPlanes) =>
        Displayed(unit => unit.isOperative && (includingSeaPlanes || !unit.isSeaPlane) && Sees(unit, searchBox, distance));

    static bool Sees(AirUnit unit, SearchBox searchBox, int distance)
    {
        int radius = unit.CurrentSearchRadius();
        if (unit.SearchLeg(searchBox) == SearchLegType.CrossLeg) return Math.Abs(distance - radius) <= 1;
        if (radius == unit.missionSpeed && distance < unit.missionSpeed) return true;
        return distance == radius || distance == radius + 1;
    }
}
