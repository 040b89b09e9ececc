/*
 * Picks the aircraft for a strike of the computer from the units of its start base.
 * InitiateAirUnits empties the strike, then leaves a long-range patrol to TakeUnitsFromPatrol and
 * other missions to TakeUnitsFromTheGround. There the order matters: the route gives the
 * endurance, the endurance thins the pool, bombers are drawn, one unit may be held back, and only
 * then is the escort measured against the bombers left. Take moves units from a pool into the
 * strike, so none is drawn twice from the same pool.
 */
namespace Zorvik;

// Which units the computer puts into an attack. The pools are copies: until the strike is armed, all stay where they are.
public partial class AirStrike
{
    /// <summary>Chooses the strike's units from those of its start base. A probe leaves the base as it is.</summary>
    public void InitiateAirUnits(bool isProbe)
    {
        _AirUnits = new AirUnitGroup();
        // The old units are gone by now, so without both bases the strike ends up empty.
        if (startAirBase == null || targetAirBase == null) return;

        if (isLongRangeCAPMission) TakeUnitsFromPatrol(startAirBase, targetAirBase);
        else TakeUnitsFromTheGround(startAirBase, targetAirBase, isProbe);
    }

    void TakeUnitsFromTheGround(AirBase start, AirBase target, bool isProbe)
    {
        var clock = GD.GameSequence();
        bool isLate = clock.IsNight() || clock.IsSunset();
        var pool = start.GroundedAirUnits().GetAll(unit => unit.isOperativeNonSeaPlane && (!isLate || unit.MayFlightAtNight())
            && unit.missionType is AirOpMissionType.None or AirOpMissionType.HangarBox or AirOpMissionType.ReadyBox or AirOpMissionType.Wait);
        if (pool.count == 0 || BestAirStrikePath() is not { } route) return;

        waypointAirBase = route.waypointAirBase;
        returnWaypointAirBase = route.returnWaypointAirBase;
        int endurance = route.EstimatedEnduranceNeeded();
        // The pool is thinned before any draw, because Take picks at random and doesn't check
        // endurance itself.
        pool.Remove(unit => !IsOfUse(unit, target, endurance));

        TakeBombers(pool, target, endurance);
        KeepAScout(start);
        if (count == 0) return;

        int escorts = EscortsToSpare(pool, start, target);
        if (!CanHarm(target)) return;

        for (; escorts > 0 && Take(pool, unit => unit is Fighter) != null; escorts--) { }
        // Asked after the fighters have joined, so against an airfield a fighter that drops bombs
        // is enough to keep the strike.
        if (!HasBombersFor(target))
        {
            if (!isProbe) _AirUnits.ToList().ForEach(unit => unit.ResetMissionNumber());
            _AirUnits = new AirUnitGroup();
            return;
        }
        // The loop above has counted escorts down, so only the number the ground could not supply
        // is asked of the patrol.
        if (!start.ThereIsAnAirThreat()) TakeEscortsFromPatrol(start, escorts, endurance, isProbe);
    }

    /// <summary>Draws a unit of the kind out of the pool; null when there is none.</summary>
    AirUnit? Take(AirUnitGroup pool, Predicate<AirUnit> isWanted)
    {
        var wanted = pool.GetAll(isWanted);
        if (wanted.count == 0) return null;

        // DX gives 1 to count, the index runs from 0: with five units a roll of 5 takes index 4.
        var unit = wanted[DiceUtil.DX(wanted.count) - 1]!;
        pool.Remove(unit);
        Add(unit);
        return unit;
    }

    /// <summary>What the unit would answer, loaded as the crews would load it for this strike.</summary>
    T Loaded<T>(AirUnit unit, Func<T> question)
    {
        // The question has to come as a function, since it must run while the load is changed.
        // Only these two fields are put back, even after an exception, so it should change nothing
        // else. For units other than fighters, strikeBox and startAirBase must be set.
        var (load, mission) = (unit.targetPayLoad, unit.missionType);
        try
        {
            if (unit is Fighter)
            {
                unit.targetPayLoad = PayLoadType.AirUnitPayload_Fuel;
            }
            else
            {
                unit.missionType = strikeBox!.MissionType;
                unit.ConfigurePayLoadOnAirBaseFromCurrentBox(startAirBase!, new HangarBox());
            }
            return question();
        }
        finally
        {
            (unit.targetPayLoad, unit.missionType) = (load, mission);
        }
    }

    /// <summary>Scouts with bombs may hit a ship, but leave airfields to the others.</summary>
    bool IsOfUse(AirUnit unit, AirBase target, int endurance) => Loaded(unit, () =>
        unit.MissionEndurance() >= endurance && !(unit.isReco && (target is FixedAirBase || unit.A2s() == 0)));

    // A heavy bomber waits with fuel in its bays. What counts is that it can take bombs instead.
    bool HitsShips(AirUnit unit) => Loaded(unit, () => unit.isOperativeA2SPlane);

    void TakeBombers(AirUnitGroup pool, AirBase target, int endurance)
    {
        int bombers = (int)strength;
        if (target is FixedAirBase)
        {
            // The number is tested before Take, which already moves a unit when it is called; the
            // other order would draw one too many.
            for (; bombers > 0 && Take(pool, IsBomberOrFighterBomber) is { } unit; bombers--)
                unit.targetPayLoad = unit.BestA2GPayLoadForMinimumEndurance(endurance);
            return;
        }

        // Together they leave a ship no way to turn.
        bool isCoordinated = bombers >= 2 && pool.Has(unit => unit is DiveBomber) && pool.Has(unit => unit is TorpedoBomber);
        if (isCoordinated)
        {
            Take(pool, unit => unit is DiveBomber);
            Take(pool, unit => unit is TorpedoBomber);
            bombers -= 2;
        }
        for (; bombers > 0 && Take(pool, HitsShips) is { } unit; bombers--)
        {
            unit.targetPayLoad = unit.AvailablePayLoads().Contains(PayLoadType.AirUnitPayload_Torpedo)
                ? PayLoadType.AirUnitPayload_Torpedo
                : unit.BestA2SPayLoadForMinimumEndurance(endurance);
        }
    }

    static bool IsBomberOrFighterBomber(AirUnit unit) => !unit.isDestroyed && AirUnitGroup.DropsBombs(unit);

    /// <summary>A base that searches nowhere keeps one unit back for it.</summary>
    void KeepAScout(AirBase start)
    {
        bool searches = !start.searchBox.isEmpty || !start.searchBox2.isEmpty
            || start.CountOnTheGround(AirOpMissionType.SearchBox) > 0 || start.CountOnTheGround(AirOpMissionType.SearchBox2) > 0;
        // With an empty strike there is nobody to keep back, and the random draw below would have
        // no unit to return.
        if (searches || count == 0) return;

        var scouts = _AirUnits.OperativeGoodScoutPlanes();
        var scout = (scouts.count > 0 ? scouts : _AirUnits).GetRandomUnit()!;
        // The unit does not go back into the pool, so it can't be drawn again as an escort. A
        // strike of one unit becomes empty here, which is why the caller tests count afterwards.
        Remove(scout);
        scout.ResetMissionNumber();
    }

    int EscortsToSpare(AirUnitGroup pool, AirBase start, AirBase target)
    {
        // Operative units in the patrol box fill the reserve first. With 8 fighters in the pool, a
        // reserve of 4 and one on patrol, 3 stay back and 5 are left, less the pure fighters
        // already in the strike.
        int fighters = pool.GetAll(unit => unit is Fighter).count
            - Math.Max(0, start.FightersKeptInReserveForCAP() - start.capBox.GetAll(unit => unit.isOperative).count)
            - _AirUnits.GetAll(unit => unit.IsOperativePureFighter()).count;
        if (CurrentAirStrikesBuLongrangeCAPStartingAndReturningTo(start).Count > 0) return fighters;

        // A first strike leaves its share to the bombers that may follow.
        int bombers = _AirUnits.GetAll(unit => unit is Bomber).count;
        int bombersLeft = pool.GetAll(unit => unit is Bomber).count;
        // Rounded up, and 0 without bombers, which also avoids dividing by zero. With 5 fighters,
        // 3 bombers chosen and 3 left in the pool, the share is 2.5, so 3.
        int share = bombers + bombersLeft == 0 ? 0 : (int)Math.Ceiling(fighters * bombers / (double)(bombers + bombersLeft));
        if (share < DiceUtil.DX(2) - 1) return 1;

        // Where a patrol is expected, three escorts for each of its fighters are the limit: a
        // share of 7 against 2 fighters gives 6.
        int patrol = target.ExpectedCAPFighters();
        return patrol > 0 ? Math.Min(share, 3 * patrol) : Math.Min(share, DiceUtil.DX(2) - 2);
    }

    bool CanHarm(AirBase target) => _AirUnits.Has(unit => unit.CanHarm(target));

    bool HasBombersFor(AirBase target) => target is FixedAirBase ? _AirUnits.Has(IsBomberOrFighterBomber) : CanHarm(target);

    void TakeEscortsFromPatrol(AirBase start, int wanted, int endurance, bool isProbe)
    {
        var below = start.RemainingUnitsOnTheGroundWithMissionNumber(AirOpMissionType.CAPBox);
        if (start is CarrierAirBase carriers)
        {
            int patrol = below.count + start.capBox.GetAll(unit => unit.isOperative).count;
            int decks = carriers.Carriers().Count;
            if (wanted >= patrol + decks) wanted = patrol - decks;
        }

        // Units of the patrol still on the ground go first, so that the patrol box is drawn on
        // only for the rest.
        for (; wanted > 0; wanted--)
        {
            var unit = Take(below, unit => unit.IsNonDestroyedCAPWithAmmoAndWithMinRemainingEndurance(endurance));
            if (unit == null) break;
            if (!isProbe) unit.ResetMissionNumber();
        }

        var aloft = start.capBox.GetAll(unit => unit.IsOperativeWithAmmoAndWithMinRemainingEndurance(endurance));
        for (; wanted > 0 && Take(aloft, unit => unit is Fighter) is { } unit; wanted--)
        {
            // The unit is in the strike by now and still counts, as continue runs wanted--. Only
            // the move from the patrol box to the strike box is left out.
            if (isProbe || strikeBox == null) continue;

            start.capBox.Remove(unit);
            strikeBox.Add(unit);
        }
    }
}
