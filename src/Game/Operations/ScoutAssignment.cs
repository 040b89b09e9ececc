using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// The units that the computer orders on a search in one phase, and the seaplanes that a human leaves to themselves. They
/// get the mission only; the crews then bring them into the air.
/// </summary>
sealed class ScoutAssignment
{
    /// <summary>Chance in percent that a base sends scouts at an hour like any other.</summary>
    const int ChanceAtAnyHour = 20;

    // Dusk and dawn belong to the day as well as to the night.
    readonly bool isDay, isNight;
    readonly GameSequence clock = GD.GameSequence();

    public ScoutAssignment()
    {
        isDay = !clock.IsDark();
        isNight = clock.IsNight() || clock.IsSunset();
    }

    public void AssignScouts()
    {
        foreach (var anchorage in GD.ActiveSeaPlaneBases())
        {
            AssignFrom(anchorage);
            anchorage.SearchBoxToStartANewSearchMission().immediateSearchRequired = false;
        }
        foreach (var field in GD.ActiveLandAirBases())
        {
            if (!GD.IsSidePlayedByComputer(field.side) || AreBothBoxesBusy(field)) continue;

            AssignFrom(field);
            field.SearchBoxToStartANewSearchMission().immediateSearchRequired = false;
        }
        if (GD.scenario.skipAirSearch) return;

        foreach (var force in GD.GetNonSubmarineForces())
        {
            AssignFrom(force);
            force.airBase.SearchBoxToStartANewSearchMission().immediateSearchRequired = false;
        }
    }

    bool IsTimeToSearch(AirBase airBase, bool hasLostItsDecks = false) =>
        isNight && clock.IsFirstPhaseOfSunset()
        || isDay && clock.IsFirstPhaseOfDawn()
        || DiceUtil.D100() <= ChanceAtAnyHour
        || hasLostItsDecks
        || airBase.SearchBoxToStartANewSearchMission().immediateSearchRequired;

    bool MayFlyNow(AirUnit unit) => isDay || unit.MayFlightAtNight();

    static bool AreBothBoxesBusy(AirBase airBase) => IsBusy(airBase.searchBox) && IsBusy(airBase.searchBox2);

    static bool IsBusy(SearchBox box) => box.AirUnits.Has(unit => unit.isOperative);

    static bool FliesByItself(SideType side) =>
        GD.IsSidePlayedByComputer(side) || !GD.scenario.MaySideInteractWithOwnedSeaPlanes(side);

    /// <summary>Before the war has really begun, Japanese scouts stay at home so as not to give the plan away.</summary>
    static bool KeepsSecret(AirBase airBase) => GD.scenario.strategicSurprise && airBase.IsJapanese();

    static void Assign(AirUnit unit, AirBase airBase)
    {
        unit.Refuel();
        unit.missionType = airBase.SearchBoxToStartANewSearchMission().MissionType;
    }

    /// <summary>Units that search or are about to. Seaplanes in the air don't count.</summary>
    static int CommittedScouts(AirBase airBase) =>
        CountNonSeaPlanes(airBase.searchBox) + CountNonSeaPlanes(airBase.searchBox2) + CountOrdered(airBase);

    static int CountNonSeaPlanes(SearchBox box) => box.GetAll(unit => !unit.isSeaPlane).count;

    static int CountOrdered(AirBase airBase) =>
        airBase.CountOnTheGround(AirOpMissionType.SearchBox) + airBase.CountOnTheGround(AirOpMissionType.SearchBox2);

    static bool IsNewSearchUnmanned(AirBase airBase)
    {
        var box = airBase.SearchBoxToStartANewSearchMission();
        return CountNonSeaPlanes(box) == 0 && airBase.CountOnTheGround(box.MissionType) == 0;
    }

    // Seaplane bases

    void AssignFrom(SeaPlaneBase anchorage)
    {
        if (!FliesByItself(anchorage.side) || AreBothBoxesBusy(anchorage) || !IsTimeToSearch(anchorage)) return;

        int percent = KeepsSecret(anchorage) ? 25 + DiceUtil.DX(25) : 100;
        var candidates = anchorage.hangarBox.GetAll(unit => unit is Bomber && unit.isOperative && MayFlyNow(unit) && !IsAboutToMove(unit)).ToList();
        int scouts = ConvertUtil.DivideUp(percent * candidates.Count, 100);
        foreach (var unit in DiceUtil.RandomItemsFromCollection(scouts, candidates)) Assign(unit, anchorage);
    }

    /// <summary>Another anchorage waits for it.</summary>
    static bool IsAboutToMove(AirUnit unit) => unit.missionType is AirOpMissionType.StrikeBox or AirOpMissionType.StrikeBox2;

    // Airfields

    void AssignFrom(LandAirBase field)
    {
        if (!IsTimeToSearch(field) || KeepsSecret(field) && DiceUtil.DX(2) != 1) return;
        if (field.ThereIsAnAirThreatWithinTimeOffset(2) || field.IsInoperative()) return;

        int scouts = (field.type == AirBaseType_HeavyBomber ? 3 : 2) - CommittedScouts(field) - ScoutsOfAnchorage(field);
        if (scouts < 1 && field.SearchBoxToStartANewSearchMission().immediateSearchRequired && IsNewSearchUnmanned(field)) scouts = 1;

        var candidates = field.RemainingUnitsOntheGroundWithoutAnyMissionNumber().OperativeBombers();
        for (; scouts >= 1 && DrawFarthest(candidates) is { } scout; scouts--)
        {
            Assign(scout, field);
            candidates.Remove(scout);
        }
    }

    static int ScoutsOfAnchorage(LandAirBase field)
    {
        if (field.linkedSeaPlaneBaseName is not { } name || GD.SeaPlaneBaseByName(name) is not { isActive: true } anchorage) return 0;

        return CountScouts(anchorage.searchBox) + CountScouts(anchorage.searchBox2) + CountOrdered(anchorage);

        static int CountScouts(SearchBox box) => box.GetAll(unit => unit.isOperative && unit.MayScout()).count;
    }

    /// <summary>Of ten units drawn, the one with the longest legs; null when none of them can scout.</summary>
    static AirUnit? DrawFarthest(AirUnitGroup candidates)
    {
        AirUnit? best = null;
        int longest = 0;
        for (int draw = 0; draw < 10 && candidates.GetRandomUnit() is { } unit; draw++)
        {
            if (!unit.MayScout() || unit.MissionEndurance() <= longest) continue;

            longest = unit.MissionEndurance();
            best = unit;
        }
        return best;
    }

    // Task forces

    void AssignFrom(Force force)
    {
        var airBase = force.airBase;
        if (!IsFree(airBase.searchBox) && !IsFree(airBase.searchBox2)) return;

        bool hasLostItsDecks = force.Carriers().Count > 0 && force.NumberOfOperativeCarriers() == 0;
        if (!IsTimeToSearch(airBase, hasLostItsDecks) || !FliesByItself(force.side)) return;

        if (force.IsCarrier()) AssignFromCarriers(force, airBase);
        else AssignFromShips(force, airBase);

        bool IsFree(SearchBox box) => !IsBusy(box) && airBase.CountOnTheGround(box.MissionType) == 0;
    }

    AirUnitGroup FreeSeaPlanes(AirBase airBase) => airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber()
        .GetAll(unit => unit.isOperative && unit.isSeaPlane && unit.MayScout() && MayFlyNow(unit));

    void AssignFromShips(Force force, CarrierAirBase airBase)
    {
        if (IsBusy(airBase.searchBox) || IsBusy(airBase.searchBox2)) return;

        int ships = force.ShipsOperatingSeaplanesAtSea().Count;
        foreach (var scout in DiceUtil.RandomItemsFromCollection(ships, FreeSeaPlanes(airBase).ToList())) Assign(scout, airBase);
    }

    void AssignFromCarriers(Force force, CarrierAirBase airBase)
    {
        int committed = CommittedScouts(airBase);
        if (force.IsJapanese() || force.NumberOfOperativeCarriers() == 0) committed += AssignSeaPlanes(force, airBase);
        if (!GD.IsSidePlayedByComputer(force.side)) return;

        var free = airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().GetAll(unit => unit.isOperative && MayFlyNow(unit));
        var reconnaissance = free.GetAll(unit => unit.isReco);
        if (reconnaissance.count > 0 && !(KeepsSecret(airBase) && DiceUtil.DX(2) != 1))
        {
            Assign(reconnaissance.GetRandomUnit()!, airBase);
            committed++;
        }
        if (!KeepsSecret(airBase) && !airBase.ThereIsAnAirThreatWithinTimeOffset(2)) AssignBombers(force, airBase, committed);
    }

    int AssignSeaPlanes(Force force, CarrierAirBase airBase)
    {
        int assigned = 0;
        foreach (var _ in force.ShipsOperatingSeaplanesAtSea())
        {
            if (KeepsSecret(airBase) && DiceUtil.DX(2) != 1) continue;

            foreach (var scout in FreeSeaPlanes(airBase))
            {
                Assign(scout, airBase);
                assigned++;
            }
        }
        return assigned;
    }

    /// <summary>The more scouts are out, the harder it gets to spare another bomber.</summary>
    void AssignBombers(Force force, CarrierAirBase airBase, int committed)
    {
        int quota = ScoutsOfOperativeCarriers(force) - committed;
        int tries = quota > 0 ? Math.Min(2, DiceUtil.DX(quota)) : IsNewSearchUnmanned(airBase) ? 1 : 0;
        for (int attempt = 1; attempt <= tries; attempt++)
        {
            if (DiceUtil.D10() <= committed * attempt * Math.Max(committed, 2)) continue;

            var bombers = airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber()
                .GetAll(unit => unit is Bomber && unit.isOperative && MayFlyNow(unit));
            var goodScouts = bombers.GetAll(unit => unit.IsGoodScout());
            if ((goodScouts.count > 0 ? goodScouts : bombers).GetRandomUnit() is not { } scout) continue;

            Assign(scout, airBase);
            committed++;
        }
    }

    static int ScoutsOfOperativeCarriers(Force force)
    {
        using (GD.SeenBy(force.side))
        {
            return (3 * force.NumberOfOperativeCV() + 1) / 2 + force.NumberOfOperativeCVL() + force.NumberOfOperativeCVE()
                + (force.IsUS() ? 1 : 0);
        }
    }
}
