namespace Zorvik;

/// <summary>Who must come home, and whether he can land.</summary>
public partial class PostActionSegment
{
    /// <summary>The bases that a step goes through; during a prediction its copy alone.</summary>
    static List<AirBase> Bases() =>
        GD.shared.isInPredictionMode ? [GD.shared.airbaseUsedForPrediction!] : GD.AllActiveAirBases();

    /// <summary>Gives those who must come home the mission to do so.</summary>
    public static void PrepareForLanding()
    {
        foreach (var airBase in Bases())
        {
            foreach (var strike in airBase.StrikeBoxes) LandWhoCannotAttack(strike);
            foreach (var unit in UnitsThatMayHaveToLand(airBase))
            {
                if (unit.MayOperateOnAirBase(airBase) && MustComeHome(unit) && !HasToWaitForARaid(unit, airBase)) unit.CallHome();
            }
        }
    }

    /// <summary>Who waited to land can still fly on to another base. Without one, he hasn't lost his turn.</summary>
    static void LandWhoCannotAttack(StrikeBox strike)
    {
        if (strike.isEmpty || strike.HasTarget() && strike.IsTransfer()) return;

        foreach (var unit in strike.GetAll(static unit => unit.hasEndedItsFlight))
        {
            AirBaseBox.ExchangeAirUnit(unit, strike, strike.airBase!.landingBox);
            unit.moved = false;
        }
    }

    static AirUnitGroup UnitsThatMayHaveToLand(AirBase airBase)
    {
        var clock = GD.GameSequence();
        var units = new AirUnitGroup();
        if (!clock.IsDark() && !clock.IsSunset())
        {
            units.Add(UnitsUnfitForTheirStrike(airBase.strikeBox, leastEndurance: 0));
            units.Add(UnitsUnfitForTheirStrike(airBase.strikeBox2, leastEndurance: 1));
            return units;
        }

        if (!airBase.capBox.isEmpty && !airBase.IsRaidedWithin(clock.PhasesLeftTillTheNightIncludingThisOne()))
            units.Add(airBase.capBox.GetAll(IsBlindAtNight));
        units.Add(airBase.aswBox.GetAll(IsBlindAtNight));
        foreach (var strike in airBase.StrikeBoxes)
        {
            if (!strike.isEmpty && strike.TargetAirBase()?.side != airBase.side) units.Add(strike.GetAll(IsBlindAtNight));
        }
        return units;
    }

    static bool IsBlindAtNight(AirUnit unit) => !unit.MayFlightAtNight();

    /// <summary>Who is called home comes down in the next phase, and in the one after it when the deck is full.</summary>
    const int PhasesToLand = 2;

    static AirUnitGroup UnitsUnfitForTheirStrike(StrikeBox strike, int leastEndurance)
    {
        if (strike.isEmpty) return strike.AirUnits;

        bool isAttack = strike.TargetAirBase() is { } target && target.side != strike.airBase!.side;
        bool isComputer = GD.IsSidePlayedByComputer(strike.airBase!.side);
        bool isForgotten = isComputer && string.IsNullOrEmpty(strike.targetAirBaseName);

        // A player may still think of a target, as long as everybody lands in time.
        if (!isComputer && !strike.HasTarget()) leastEndurance = PhasesToLand + 1;
        return strike.GetAll(unit =>
            isAttack && (unit.isAborted || unit.isDamaged || unit.isOutOfA2AAmmunition)
            || unit.RemainingEndurance() < leastEndurance
            || isForgotten && unit.MayLandGivenWeatherOnAirBase(strike.airBase!));
    }

    static bool MustComeHome(AirUnit unit)
    {
        if (!unit.repeatMission || unit.isAborted || unit.isDamaged || !unit.MayRepeatItsMission()) return true;

        var clock = GD.GameSequence();
        return clock.IsSunset() || clock.IsDark() && IsBlindAtNight(unit);
    }

    /// <summary>Nobody wants to be caught on deck. But whoever waits for a raid on others at sunset crashes in the dark.</summary>
    static bool HasToWaitForARaid(AirUnit unit, AirBase airBase)
    {
        int phases = Math.Clamp(unit.RemainingEndurance(), 0, 2);
        var clock = GD.GameSequence();
        return clock.IsSunset() || clock.IsDark() ? airBase.IsRaidedWithin(phases) : airBase.ThereIsAnAirThreatWithinTimeOffset(phases);
    }

    /// <summary>
    /// Lands the unit, or makes room for it. True when the base is full and nobody else need try in this phase; after
    /// false the unit may still be in the air.
    /// </summary>
    public static bool AttemptLandingOfUnitOnFromBox(AirUnit unit, AirBase airBase, AirBaseBox originBox)
    {
        if (!unit.MayLandGivenWeatherOnAirBase(airBase)) return false;

        return airBase is CarrierAirBase carriers
            ? !LandsOrGetsRoomOn(carriers, unit, originBox)
            : !LandsOrGetsRoomOn(new Deck(airBase, null), unit, originBox, airBase);
    }

    static bool LandsOrGetsRoomOn(Deck field, AirUnit unit, AirBaseBox origin, AirBase airBase)
    {
        if (airBase.IsInoperative() || !field.IsFull && field.HasRoomFor(origin, field.unready))
        {
            LandOn(field, unit, origin);
            return true;
        }

        var crowded = !field.unready.isEmpty && field.HasRoomFor(field.unready, field.hangar) ? field.unready
            : IsLandingFirst(airBase) && !field.unready.isEmpty && !field.ready.isEmpty && field.HasRoomFor(field.ready, field.hangar)
                ? (AirBaseBox)field.ready
                : null;
        if (crowded == null) return false;

        field.Move(crowded[crowded.count - 1]!, crowded, field.hangar);
        return true;
    }

    static bool LandsOrGetsRoomOn(CarrierAirBase airBase, AirUnit unit, AirBaseBox origin)
    {
        if (airBase.IsInoperative())
        {
            AirBaseBox.ExchangeAirUnit(unit, origin, airBase.landingBox);
            return true;
        }

        var decks = DecksFor(unit, airBase);
        bool isSunset = GD.GameSequence().IsSunset();
        if (OwnDeckOrAnother(unit, decks.FindAll(HasRoom)) is { } free)
        {
            LandOn(free, unit, origin);
            return true;
        }

        // Putting others away makes no room on a ship that is full.
        decks.RemoveAll(deck => deck.ship!.HangarCapacityLeft() < 1);
        if (OwnDeckOrAnother(unit, decks.FindAll(deck => deck.MayLowerFrom(deck.unready))) is { } crowded)
        {
            crowded.LowerLastFrom(crowded.unready);
            return true;
        }
        if (!IsLandingFirst(airBase) || OwnDeckOrAnother(unit, decks.FindAll(deck => deck.MayLowerFrom(deck.ready))) is not { } armed)
            return false;

        armed.LowerLastFrom(armed.ready);
        return true;

        bool HasRoom(Deck deck)
        {
            int places = isSunset ? deck.ship!.LandingDeckLimit() : deck.Limit;
            return deck.ship!.HangarCapacityLeft() >= 1 && deck.UnitsOnDeck < places && deck.HasRoomFor(origin, deck.unready);
        }
    }

    static void LandOn(Deck deck, AirUnit unit, AirBaseBox origin)
    {
        deck.Move(unit, origin, deck.unready);
        unit.missionType = AirOpMissionType.HangarBox;
    }

    static bool IsLandingFirst(AirBase airBase) => airBase.priorityMissionNumber == AirOpMissionType.HangarBox;

    /// <summary>The ships of the force that take such a unit.</summary>
    static List<Deck> DecksFor(AirUnit unit, CarrierAirBase airBase)
    {
        IEnumerable<Ship> ships = unit.isSeaPlane ? airBase.Force()?.ShipsOperatingSeaplanes() ?? [] : airBase.Carriers();
        return [.. ships.Select(ship => new Deck(airBase, ship))];
    }

    /// <summary>The unit's own carrier when it is among them, else one by lot; null when there is none.</summary>
    static Deck? OwnDeckOrAnother(AirUnit unit, List<Deck> decks) =>
        decks.Find(deck => !string.IsNullOrEmpty(unit.originCV) && deck.ship!.name == unit.originCV)
        ?? ByLot(decks);

    /// <summary>With each unit that lands or is put away, the lots fall anew.</summary>
    static Deck? ByLot(List<Deck> decks)
    {
        using (GD.GameSequence().DiceOfCrews(decks.Sum(static deck => deck.UnitsAboard + deck.UnitsOnDeck))) return DiceUtil.RandomItemFromCollection(decks);
    }
}
