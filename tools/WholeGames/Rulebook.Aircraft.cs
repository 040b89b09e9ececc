namespace Zorvik.WholeGames;

partial class Rulebook
{
    const int LastDrops = 4;

    Dictionary<AirUnit, string> placesBefore = [];

    void AddAircraftRules()
    {
        AfterEachPhase(OnePlaceForEachUnit, NobodyVanishes, ThePhaseIsClosed, OnlyWhatFitsIsAboard);
        AtRestartPoints(NoWreckIsKept, NobodyFliesForEver, StrikesHaveAnAim);
    }

    static IEnumerable<AirBase> Bases() =>
        GD.ActiveFixedAirBases().Concat<AirBase>(GD.GetForces().Select(force => force.airBase));

    internal static IEnumerable<AirBaseBox> Boxes(AirBase airBase)
    {
        AirBaseBox[] airborne =
        [
            airBase.capBox, airBase.landingBox, airBase.strikeBox, airBase.strikeBox2, airBase.searchBox, airBase.searchBox2, airBase.aswBox,
        ];
        return airborne.Concat(airBase switch
        {
            FixedAirBase land => [land.unreadyBox, land.readyBox, land.hangarBox, land.servicingBox],
            CarrierAirBase ships => ships.Force()!._Ships.SelectMany(ship => ship.GroundBoxes()),
            _ => [],
        });
    }

    static IEnumerable<(AirUnit Unit, string Place)> Places()
    {
        foreach (var airBase in Bases())
            foreach (var box in Boxes(airBase))
                foreach (var unit in box.AirUnits)
                    yield return (unit, $"{box.GetType().Name} of {airBase.name}");
        foreach (var strike in GD.GetAirStrikes().Values)
            foreach (var unit in strike.AirUnits)
                yield return (unit, $"strike {strike.number}");
        foreach (var (name, group) in GD.scenario.reinforcementAirUnitGroups)
            foreach (var unit in group)
                yield return (unit, $"reinforcement {name}");
    }

    static IEnumerable<string> OnePlaceForEachUnit()
    {
        var places = new Dictionary<AirUnit, string>(ReferenceEqualityComparer.Instance);
        foreach (var (unit, place) in Places())
        {
            if (!places.TryAdd(unit, place)) yield return $"{unit.name} {unit.number} is in {places[unit]} and in {place}, but a unit has one place.";
        }
    }

    /// <summary>Reinforcements may come to an anchorage that nobody has opened yet.</summary>
    IEnumerable<string> NobodyVanishes()
    {
        var places = new Dictionary<AirUnit, string>(ReferenceEqualityComparer.Instance);
        foreach (var (unit, place) in Places()) places.TryAdd(unit, place);

        var waiting = GD.map.GetLandAirBases().Concat<FixedAirBase>(GD.map.GetSeaPlaneBases()).Where(airBase => !airBase.isActive).SelectMany(airBase => airBase.hangarBox.AirUnits)
            .ToHashSet(ReferenceEqualityComparer.Instance);
        var missing = placesBefore.Where(entry => !entry.Key.isDestroyed
            && !places.ContainsKey(entry.Key) && !HasLeftPlay(entry.Value) && !waiting.Contains(entry.Key)).ToList();
        placesBefore = places;
        foreach (var (unit, place) in missing) yield return $"{unit.name} {unit.number} was in {place} and is nowhere now, but it was not lost.";
    }

    // A force that leaves play takes its aircraft along, and a base that is given up may still hold some.
    static bool HasLeftPlay(string place) =>
        place.Split(" of ") is [_, var airBase] && !Bases().Any(known => known.name == airBase);

    static IEnumerable<string> ThePhaseIsClosed()
    {
        foreach (var airBase in Bases())
        {
            foreach (var box in Boxes(airBase))
            {
                if (box.AirUnits.Any(unit => unit.moved)) yield return $"The {box.GetType().Name} of {airBase.name} still marks units as moved.";

                int counted = box switch
                {
                    ReadyBox ready => ready.nbAirUnitsLaunched + ready.nbAirUnitsRaised + ready.nbTorpedoBombersLaunched,
                    UnreadyBox unready => unready.nbAirUnitsLanded + unready.nbAirUnitsLowered,
                    _ => 0,
                };
                if (counted != 0) yield return $"The {box.GetType().Name} of {airBase.name} still counts {counted} moves.";
            }
        }
    }

    static IEnumerable<string> OnlyWhatFitsIsAboard()
    {
        foreach (var force in GD.GetForces())
        {
            foreach (var ship in force._Ships)
            {
                int aboard = ship.GroundBoxes().Sum(box => box.AirUnits.Count(unit => !unit.isDestroyed));
                if (aboard > ship.HangarCapacity()) yield return $"{Name(ship)} holds {aboard} units, but has room for {ship.HangarCapacity()}.";
            }
        }
    }

    static IEnumerable<string> NoWreckIsKept() => Bases()
        .Where(airBase => Boxes(airBase).Any(box => box.AirUnits.Any(unit => unit.isDestroyed)))
        .Select(airBase => $"{airBase.name} still holds a destroyed unit.");

    static IEnumerable<string> NobodyFliesForEver()
    {
        foreach (var (unit, place) in Places())
        {
            int most = unit.MissionEndurance() + LastDrops;
            if (unit.timeAloft > most) yield return $"{unit.name} {unit.number} in {place} has flown {unit.timeAloft} phases, but can fly {most}.";
        }
    }

    static IEnumerable<string> StrikesHaveAnAim()
    {
        foreach (var strike in GD.GetAirStrikes().Values)
        {
            if (strike.AirUnits.All(unit => unit.isDestroyed)) yield return $"Strike {strike.number} flies on without a living unit.";
            if (strike.isProbe) yield return $"Strike {strike.number} is a probe, but it is registered.";
            if (strike.returnAirBase?.side != strike.side) yield return $"Strike {strike.number} of {strike.side} returns to {strike.returnAirBase?.name ?? "nowhere"}.";

            bool isBoundForFriends = strike.isTransferMission || strike.isLongRangeCAPMission;
            bool isFriendly = strike.targetAirBase?.side == strike.side;
            if (!strike.isReturning && isBoundForFriends != isFriendly) yield return $"Strike {strike.number} of {strike.side} flies to {strike.targetAirBase?.name ?? "nowhere"} of {strike.targetAirBase?.side}.";
        }
    }
}
