/*
 * Checks the aircraft of a running game and words each breach as a string, so a rule that holds
 * yields nothing. AddAircraftRules ties the rules to moments of the game. Places walks bases,
 * strikes and reinforcements and pairs a unit with where it was found; the rules on whereabouts,
 * fuel and losses build on that walk. Some rules compare with a snapshot from an earlier moment:
 * the last phase end, the restart point, or the time when both sides have acted. ForgetAircraft
 * empties the stored collections.
 */
namespace Zorvik.WholeGames;

partial class Rulebook
{
    const int FuelReserve = 4;

    /// <summary>Where a unit is. It may leave play with its home.</summary>
    readonly record struct Place(string Text, AirBase? Home, AirBaseBox? Box = null, Ship? Ship = null)
    {
        /// <summary>
        /// True only in a ship's own boxes. Boxes pairs the airborne ones with no ship, so a unit
        /// flying for a carrier force isn't aboard.
        /// </summary>
        public bool IsAboard => Ship != null;

        /// <summary>
        /// Judges the home at the time of the call, not when the Place was made. So an old Place
        /// can tell NobodyVanishes that its force has gone since, or its field was closed. Without
        /// a home, as for reinforcements, the answer is false.
        /// </summary>
        public bool HasLeftPlay => Home switch
        {
            CarrierAirBase ships => GD.GetForce(ships.forceNumber) == null,
            FixedAirBase land => !land.isActive,
            _ => false,
        };
    }

    /// <summary>
    /// Both are replaced whole by dictionaries from PlaceOfEachUnit, which compare units by
    /// reference, so a copy counts as another unit.
    /// </summary>
    Dictionary<AirUnit, Place> placesBefore = new(ReferenceEqualityComparer.Instance), placesBeforeAirOperations = [];
    List<Force> forcesBefore = [];
    List<AirUnit> livingBefore = [];
    readonly Dictionary<AirUnit, int> enduranceBefore = [];
    /// <summary>
    /// Sum of airUnitsLost at the last look, so that only the growth since then is compared.
    /// </summary>
    int lossesBefore;

    void AddAircraftRules()
    {
        At(Moment.BothHaveActed, RememberWhereUnitsAre, NoOrderCostsAnAircraft);
        At(Moment.PhaseOver,
            OnePlaceForEachUnit, NobodyVanishes, EveryLossIsRecorded, NobodyLivesOnAWreck, ThePhaseIsClosed, OnlyWhatFitsIsAboard, NoDeckLaunchesAndLands,
            OnlyRealUnitsFly);
        At(Moment.RestartPoint, NoWreckIsKept, NobodyFliesForEver, StrikesHaveAnAim, RememberEndurance);
    }

    /// <summary>
    /// NobodyVanishes, NoDeckLaunchesAndLands and NoOrderCostsAnAircraft pass over units without an
    /// earlier entry, so they report nothing until the next snapshot.
    /// </summary>
    void ForgetAircraft()
    {
        placesBefore.Clear();
        placesBeforeAirOperations.Clear();
        forcesBefore.Clear();
        livingBefore.Clear();
        enduranceBefore.Clear();
    }

    /// <summary>
    /// Inactive fields are left out, so a unit waiting on one has no Place. NobodyVanishes allows
    /// for that with WaitsAtAClosedBase.
    /// </summary>
    static IEnumerable<AirBase> Bases() =>
        GD.ActiveFixedAirBases().Concat<AirBase>(GD.GetForces().Select(force => force.airBase));

    /// <summary>
    /// A carrier base gets its ground boxes from the ships of its force, and none if that force is
    /// gone. Only _Ships are walked, not _SunkShips.
    /// </summary>
    internal static IEnumerable<(AirBaseBox Box, Ship? Ship)> Boxes(AirBase airBase)
    {
        AirBaseBox[] airborne =
        [
            airBase.capBox, airBase.landingBox, airBase.strikeBox, airBase.strikeBox2, airBase.searchBox, airBase.searchBox2, airBase.aswBox,
        ];
        foreach (var box in airborne) yield return (box, null);

        AirBaseBox[] ground = airBase is FixedAirBase field ? [field.unreadyBox, field.readyBox, field.hangarBox, field.servicingBox] : [];
        foreach (var box in ground) yield return (box, null);

        foreach (var ship in (airBase as CarrierAirBase)?.Force()?._Ships ?? [])
            foreach (var box in ship.GroundBoxes()) yield return (box, ship);
    }

    /// <summary>
    /// A unit found twice is returned twice, which OnePlaceForEachUnit depends on. Box stays null
    /// for strikes and reinforcements, and several rules tell them from units in boxes by that.
    /// </summary>
    static IEnumerable<(AirUnit Unit, Place Place)> Places()
    {
        foreach (var airBase in Bases())
            foreach (var (box, ship) in Boxes(airBase))
                foreach (var unit in box.AirUnits)
                    yield return (unit, new Place($"{box.name} of {(ship == null ? airBase.name : Name(ship))}", airBase, box, ship));
        foreach (var strike in GD.GetAirStrikes().Values)
            foreach (var unit in strike.AirUnits)
                yield return (unit, new Place($"strike {strike.number}", LandsAt(strike)));
        foreach (var (name, group) in GD.scenario.reinforcementAirUnitGroups)
            foreach (var unit in group)
                yield return (unit, new Place($"reinforcement {name}", null));
    }

    /// <summary>
    /// A transfer on its way out ends at its target; any other strike, or one turned back, at its
    /// return base.
    /// </summary>
    static AirBase? LandsAt(AirStrike strike) => strike.isTransferMission && !strike.isReturning ? strike.targetAirBase : strike.returnAirBase;

    static Dictionary<AirUnit, Place> PlaceOfEachUnit()
    {
        var places = new Dictionary<AirUnit, Place>(ReferenceEqualityComparer.Instance);
        // The first find wins, in the order boxes, strikes, reinforcements. Add would throw on a
        // duplicate, which is for OnePlaceForEachUnit to report.
        foreach (var (unit, place) in Places()) places.TryAdd(unit, place);
        return places;
    }

    static IEnumerable<string> OnePlaceForEachUnit()
    {
        var places = new Dictionary<AirUnit, Place>(ReferenceEqualityComparer.Instance);
        foreach (var (unit, place) in Places())
        {
            if (!places.TryAdd(unit, place)) yield return $"{Name(unit)} is in {places[unit].Text} and in {place.Text}, but a unit has one place.";
        }
    }

    IEnumerable<string> NobodyVanishes()
    {
        var places = PlaceOfEachUnit();
        // The result is settled before the fields are replaced, and they are replaced before the
        // first message, so a caller that stops reading early still leaves a fresh snapshot.
        var missing = placesBefore.Where(entry => !entry.Key.isDestroyed && !places.ContainsKey(entry.Key) && !entry.Value.HasLeftPlay).ToList();
        var gone = forcesBefore.FindAll(force => force.hasBeenRemovedFromPlay);
        placesBefore = places;
        forcesBefore = [.. GD.GetForces()];
        foreach (var (unit, place) in missing)
            if (!WaitsAtAClosedBase(unit) && !HasLeftWithItsShip(unit) && !gone.Exists(force => IsAloftWith(force, unit))) yield return $"{Name(unit)} was in {place.Text} and is nowhere now, but it was not lost.";
    }

    IEnumerable<string> EveryLossIsRecorded()
    {
        // Destroyed units are sought among those alive at the last look, as they may have no place
        // any more. If the sum of losses went from 7 to 9, 2 are recorded, and 3 destroyed units
        // would be reported.
        var lost = livingBefore.FindAll(unit => unit.isDestroyed);
        int recorded = GD.shared.airUnitsLost.Values.Sum() - lossesBefore;
        livingBefore = [.. Places().Select(entry => entry.Unit).Where(unit => !unit.isDestroyed)];
        lossesBefore += recorded;
        // More records than known losses pass: a unit that appeared and was lost since the last
        // look isn't in livingBefore.
        if (lost.Count > recorded) yield return $"{lost.Count} units were destroyed, but {recorded} losses recorded: {string.Join(", ", lost.Select(Name))}.";
    }

    /// <summary>A scout that has lost its carrier may have joined a force that left the map in the same phase.</summary>
    static bool IsAloftWith(Force force, AirUnit unit) => Boxes(force.airBase).Any(place => place.Box.Contains(unit));

    /// <summary>A damaged ship may part from her force, and be home, in one phase.</summary>
    static bool HasLeftWithItsShip(AirUnit unit) => GD.GetShip(unit.originCV ?? "") is { } ship && !ship.IsSunk() && ship.Force() == null;

    /// <summary>Some units arrive before their base is opened.</summary>
    static bool WaitsAtAClosedBase(AirUnit unit) =>
        GD.map.GetLandAirBases().Concat<FixedAirBase>(GD.map.GetSeaPlaneBases()).Any(airBase => !airBase.isActive && airBase.GroundedAirUnits().Contains(unit));

    static IEnumerable<string> NobodyLivesOnAWreck()
    {
        foreach (var ship in GD.GetForces().SelectMany(force => force._SunkShips))
        {
            if (ship.GroundedAirUnits().First() is { } unit) yield return $"{Name(unit)} lives in a box of {Name(ship)}, which has sunk.";
        }
        foreach (var force in GD.shared.AllForces().Where(force => force.count == 0))
        {
            if (force.airBase.AirborneUnits().GetAll(unit => !unit.isDestroyed).First() is { } unit) yield return $"{Name(unit)} flies for {Name(force)}, which has no ship.";
        }
    }

    static IEnumerable<string> ThePhaseIsClosed()
    {
        foreach (var airBase in Bases())
        {
            foreach (var (box, _) in Boxes(airBase))
            {
                if (box.AirUnits.Has(unit => unit.moved)) yield return $"The {box.name} of {airBase.name} still marks units as moved.";

                // A ready box with 2 units launched and 1 raised gives 3. Boxes of other kinds
                // give 0 and pass.
                int counted = box switch
                {
                    ReadyBox ready => ready.nbAirUnitsLaunched + ready.nbAirUnitsRaised + ready.nbTorpedoBombersLaunched,
                    UnreadyBox unready => unready.nbAirUnitsLanded + unready.nbAirUnitsLowered,
                    ServicingBox servicing => servicing.nbAirServiced,
                    _ => 0,
                };
                if (counted != 0) yield return $"The {box.name} of {airBase.name} still counts {counted} moves.";
            }
        }
    }

    static IEnumerable<string> OnlyWhatFitsIsAboard()
    {
        foreach (var ship in GD.GetForces().SelectMany(force => force._Ships))
        {
            var aboard = ship.GroundedAirUnits();
            if (aboard.count > ship.HangarCapacity()) yield return $"{Name(ship)} holds {aboard.count} units, but has room for {ship.HangarCapacity()}.";
            if (aboard.GetAll(unit => !MayBeAboard(unit, ship)).First() is { } stranger) yield return $"{Name(stranger)} is aboard {Name(ship)}, but can't operate there.";
        }
    }

    /// <summary>
    /// On a Carrier either permission will do; on another ship only a seaplane may stay.
    /// </summary>
    static bool MayBeAboard(AirUnit unit, Ship ship) => ship is Carrier ? unit.canOperateOnCV || unit.canOperateOnCA : unit.isSeaPlane;

    /// <summary>
    /// Takes stock for NoDeckLaunchesAndLands and checks nothing itself, hence the empty result.
    /// </summary>
    IEnumerable<string> RememberWhereUnitsAre()
    {
        placesBeforeAirOperations = PlaceOfEachUnit();
        return [];
    }

    IEnumerable<string> NoDeckLaunchesAndLands()
    {
        var launching = new Dictionary<Ship, AirUnit>();
        var landing = new Dictionary<Ship, AirUnit>();
        foreach (var (unit, now) in PlaceOfEachUnit())
        {
            // Only a change between aboard and not aboard counts. A unit that went from one ship
            // to another is passed over.
            if (!placesBeforeAirOperations.TryGetValue(unit, out var before) || before.IsAboard == now.IsAboard) continue;

            // Landings are kept for any ship but launches for carriers only, so only carriers can
            // be reported below. One unit per ship is enough for the message.
            if (now.Ship != null) landing.TryAdd(now.Ship, unit);
            else if (before.Ship is Carrier) launching.TryAdd(before.Ship, unit);
        }
        foreach (var (ship, unit) in launching)
        {
            if (landing.TryGetValue(ship, out var other)) yield return $"{Name(ship)} has launched {Name(unit)} and taken in {Name(other)} in one phase.";
        }
    }

    static IEnumerable<string> OnlyRealUnitsFly()
    {
        // If nothing matches, FirstOrDefault gives a tuple whose Unit is null, and the pattern
        // fails on it.
        if (Places().FirstOrDefault(entry => entry.Unit.original is not null) is { Unit: { } copy } found)
            yield return $"{Name(copy)} in {found.Place.Text} is a prediction's copy.";
        if (GD.GetForces().With(force => force.isDummy || force.number == Force.DummyForPredictionNumber())[0] is { } dummy)
            yield return $"{Name(dummy)} exists for a prediction only.";
    }

    /// <summary>
    /// The test for a Box spares strikes, which may keep destroyed units as long as one lives;
    /// StrikesHaveAnAim looks after that.
    /// </summary>
    static IEnumerable<string> NoWreckIsKept() => Places()
        .Where(entry => entry.Place.Box != null && entry.Unit.isDestroyed)
        .Select(entry => $"{Name(entry.Unit)} is destroyed, but still in {entry.Place.Text}.");

    static IEnumerable<string> NobodyFliesForEver()
    {
        foreach (var (unit, place) in Places())
        {
            int most = unit.MissionEndurance() + FuelReserve;
            // A null Box also makes the first comparison true, so units of strikes are checked
            // like those in airborne boxes. With an endurance of 20, 24 hexes pass and 25 are
            // reported.
            if (place.Box?.isAirborne != false && unit.timeAloft > most) yield return $"{Name(unit)} in {place.Text} has flown {unit.timeAloft} hexes, but can fly {most}.";
        }
    }

    IEnumerable<string> RememberEndurance()
    {
        enduranceBefore.Clear();
        foreach (var unit in InTheAir()) enduranceBefore[unit] = unit.RemainingEndurance();
        return [];
    }

    /// <summary>While orders are given, no time passes. Who could land before them still can.</summary>
    IEnumerable<string> NoOrderCostsAnAircraft()
    {
        foreach (var unit in InTheAir())
        {
            int fuel = unit.RemainingEndurance();
            // Going from 5 to 2 passes, and so does staying at -1, which no order has caused.
            // Going from 3 to -1 is reported.
            if (fuel < 0 && enduranceBefore.TryGetValue(unit, out int before) && fuel < before) yield return $"{Name(unit)} could fly {before} hexes before an order, and {fuel} after it.";
        }
    }

    static IEnumerable<AirUnit> InTheAir() => Places().Where(static entry => entry.Place.Box?.isAirborne != false && !entry.Unit.isDestroyed).Select(static entry => entry.Unit);

    static IEnumerable<string> StrikesHaveAnAim()
    {
        foreach (var strike in GD.GetAirStrikes().Values)
        {
            if (strike.AirUnits.All(unit => unit.isDestroyed)) yield return $"Strike {strike.number} flies on without a living unit.";
            if (strike.isProbe) yield return $"Strike {strike.number} is a probe, but it is registered.";
            // A strike without a return base is reported too, since null differs from its side.
            if (strike.returnAirBase?.side != strike.side) yield return $"Strike {strike.number} of {strike.side} returns to {strike.returnAirBase?.name ?? "nowhere"}.";

            bool isBoundForFriends = strike.isTransferMission || strike.isLongRangeCAPMission;
            bool isFriendly = strike.targetAirBase?.side == strike.side;
            // Transfers and long-range missions must head for a base of their own side, other
            // strikes must not. A missing target counts as not friendly, so it is reported only
            // for the first kind.
            if (!strike.isReturning && isBoundForFriends != isFriendly) yield return $"Strike {strike.number} of {strike.side} flies to {strike.targetAirBase?.name ?? "nowhere"} of {strike.targetAirBase?.side}.";
        }
    }

    static string Name(AirUnit unit) => $"{unit.name} {unit.number}";
}
