namespace Zorvik;

/// <summary>Aircraft aloft when ships change from one force to another. Those aboard travel with their ships.</summary>
public partial class Force
{
    static readonly AirOpMissionType[] boxesAloft =
    [
        AirOpMissionType.LandingBox, AirOpMissionType.CAPBox, AirOpMissionType.StrikeBox, AirOpMissionType.StrikeBox2,
        AirOpMissionType.SearchBox, AirOpMissionType.SearchBox2, AirOpMissionType.ASWBox,
    ];

    bool HasHomeOf(AirUnit unit) => ShipWithName(unit.originCV ?? "") != null;

    AirBaseBox Aloft(AirOpMissionType mission) => AirBaseBox.AirBaseBoxByName(mission, airBase)!;

    // After a split

    /// <summary>Aircraft go with their own carriers. The others are shared out by the decks on which they can land.</summary>
    void ShareAircraftAfterSplitting(ForceGroup forces)
    {
        int fightersMet = airBase.fightersEncounteredWhenAttackingThisAirbase, attacks = airBase.airAttacksOnThisAirbase;
        int decks = forces.Sum(force => force.Carriers().Sum(carrier => carrier.HangarCapacity()));
        int ships = forces.Sum(force => force.count);

        var shares = new List<(Force force, double share)>();
        foreach (var force in forces)
        {
            double share = decks > 0 ? (double)force.RoomToLand() / decks : (double)force.count / ships;
            force.airBase.fightersEncounteredWhenAttackingThisAirbase = (int)Math.Round(share * fightersMet);
            force.airBase.airAttacksOnThisAirbase = attacks;
            if (decks == 0 || share == 0) continue;

            shares.Add((force, share));
            if (force == this) continue;
            foreach (var mission in boxesAloft) TransferUnitsFromToRatio(Aloft(mission), force.Aloft(mission), share);
        }
        SplitStrikes(forces, shares);
    }

    /// <summary>A deck out of use for a time counts for an eighth.</summary>
    int RoomToLand() => Carriers()
        .FindAll(carrier => !carrier.IsInoperativeForTheRemainderOfTheScenario(false))
        .Sum(carrier => carrier.IsOperative(false) ? carrier.HangarCapacity() : carrier.HangarCapacity() / 8);

    /// <summary>
    /// Moves the units whose carrier sails with the destination, and that part of those who have no carrier in either
    /// force. Seaplanes stay: they go with their own ships.
    /// </summary>
    public static void TransferUnitsFromToRatio(AirBaseBox originBox, AirBaseBox destinationBox, double ratio)
    {
        var origin = (CarrierAirBase)originBox.airBase!;
        var destination = (CarrierAirBase)destinationBox.airBase!;
        var strangers = new List<AirUnit>();
        foreach (var unit in originBox.GetAll(unit => !unit.isDestroyed && !unit.isSeaPlane))
        {
            if (origin.Carriers().Exists(carrier => carrier.name == unit.originCV)) continue;

            if (destination.Carriers().Exists(carrier => carrier.name == unit.originCV)) Transfer(unit, originBox, destinationBox);
            else strangers.Add(unit);
        }
        foreach (var unit in DiceUtil.RandomItemsFromCollection((int)Math.Ceiling(strangers.Count * ratio), strangers))
            Transfer(unit, originBox, destinationBox);
    }

    static void Transfer(AirUnit unit, AirBaseBox origin, AirBaseBox destination)
    {
        if (origin == destination) return;

        origin.Remove(unit);
        destination.Add(unit);
    }

    void SplitStrikes(ForceGroup forces, List<(Force force, double share)> shares)
    {
        var strikes = GD.GetAirStrikes(side).FindAll(IsHomeOrTargetOf);
        foreach (var strike in strikes)
        {
            var unitsOf = forces.ToDictionary(force => force, _ => new List<AirUnit>());
            var strangers = new List<AirUnit>();
            foreach (var unit in strike.LivingUnits())
            {
                // A wrecked carrier can't take its aircraft back.
                var home = forces.FirstOrDefault(force => force.HasHomeOf(unit));
                if (home != null && (unit.isSeaPlane || shares.Exists(share => share.force == home))) unitsOf[home].Add(unit);
                else if (!unit.isSeaPlane) strangers.Add(unit);
            }

            int toShare = strangers.Count;
            foreach (var (force, share) in shares)
            {
                var drawn = DiceUtil.RandomItemsFromCollection((int)Math.Ceiling(toShare * share), strangers);
                unitsOf[force].AddRange(drawn);
                strangers.RemoveAll(drawn.Contains);
            }

            unitsOf.Remove(this);
            foreach (var (force, units) in unitsOf)
                if (units.Count > 0) HandOver(strike.SplitOff(units), force);
        }
        if (strikes.Count > 0) AirStrike.TidyAirStrikes();
    }

    public bool IsHomeOrTargetOf(AirStrike strike) =>
        strike.startAirBase?.name == airBase.name || strike.returnAirBase?.name == airBase.name || IsTargetOf(strike);

    /// <summary>The strike takes the other force's air base wherever it had this one's.</summary>
    void HandOver(AirStrike strike, Force other)
    {
        if (strike.startAirBase?.name == airBase.name) strike.startAirBase = other.airBase;
        if (strike.returnAirBase?.name == airBase.name) strike.returnAirBase = other.airBase;
        if (IsTargetOf(strike)) strike.SetTargetAirBase(other.airBase);
    }

    // After forces have joined

    static void ShareAircraftAfterJoining(ForceGroup forces)
    {
        var remaining = forces.With(force => force.count > 0);
        var withDecks = remaining.With(force => force.NumberOfCarriers() > 0);
        int fightersMet = forces.Sum(force => force.airBase.fightersEncounteredWhenAttackingThisAirbase);
        foreach (var force in forces.With(force => force.NumberOfCarriers() == 0))
        {
            var heirs = withDecks.count == 0 && force.count == 0 ? remaining : withDecks;
            if (heirs.RandomItem() is { } heir) force.LeaveAircraftTo(heir, heirs);
        }
        ReallocateSeaPlanesWhenMergingOrDetaching(forces);

        int decks = withDecks.Sum(force => force.airBase.HangarCapacity()), ships = remaining.Sum(force => force.count);
        foreach (var force in remaining)
        {
            double share = decks > 0 ? (double)force.airBase.HangarCapacity() / decks : (double)force.count / ships;
            force.airBase.fightersEncounteredWhenAttackingThisAirbase = (int)Math.Round(share * fightersMet);
            force.airBase.airAttacksOnThisAirbase = 1;
        }
    }

    /// <summary>
    /// The force has no deck left for them. Each unit follows its own carrier, if that sails with one of the heirs. A
    /// force that still has ships keeps its seaplanes and the patrol that others fly over it.
    /// </summary>
    void LeaveAircraftTo(Force heir, ForceGroup heirs)
    {
        bool isDissolved = count == 0;
        foreach (var mission in boxesAloft)
        {
            foreach (var unit in Aloft(mission).GetAll(unit => !unit.isDestroyed && (isDissolved || !unit.isSeaPlane)))
            {
                var home = heirs.FirstOrDefault(force => force.HasHomeOf(unit)) ?? heir;
                Transfer(unit, Aloft(mission), home.Aloft(mission));
            }
        }
        KeepTarget(airBase.strikeBox, heir.airBase.strikeBox);
        KeepTarget(airBase.strikeBox2, heir.airBase.strikeBox2);

        foreach (var strike in GD.GetAirStrikes(side).FindAll(IsHomeOrTargetOf))
        {
            bool staysOverhead = !isDissolved && IsTargetOf(strike) && strike.isLongRangeCAPMission;
            if (!staysOverhead) HandOver(strike, heir);
        }
        RedirectStrikesInPreparation(side, heir);
    }

    /// <summary>Units that have changed bases go on with their strike, unless the new box has a target already.</summary>
    static void KeepTarget(StrikeBox oldBox, StrikeBox newBox)
    {
        if (!string.IsNullOrEmpty(newBox.targetAirBaseName) || newBox.CountAirUnitsInPreparation() == 0) return;

        newBox.targetAirBaseName = oldBox.targetAirBaseName;
        newBox.launchMode = oldBox.launchMode;
    }

    // Seaplanes

    /// <summary>Seaplanes aloft go with their ship, those of other ships where there is room; without any they stay.</summary>
    public static void ReallocateSeaPlanesWhenMergingOrDetaching(List<Force> forces)
    {
        var strangers = new List<(AirUnit unit, AirBaseBox box)>();
        foreach (var force in forces)
        {
            foreach (var box in boxesAloft.Select(force.Aloft))
            {
                foreach (var unit in box.GetAll(unit => unit.isNonDestroyedSeaplane))
                {
                    var home = forces.FindLast(other => other.HasHomeOf(unit));
                    if (home != null) Transfer(unit, box, home.Aloft(box.MissionType));
                    else strangers.Add((unit, box));
                }
            }
        }

        var places = forces.SelectMany(force => Enumerable.Repeat(force, force.PlacesForSeaPlanes())).ToList();
        foreach (var (unit, box) in strangers)
        {
            if (DiceUtil.RandomItemFromCollection(places) is not { } host) return;

            places.Remove(host);
            Transfer(unit, box, host.Aloft(box.MissionType));
        }
    }

    int PlacesForSeaPlanes() => Math.Max(0, SeaPlaneCapacityLeft() - airBase.AirborneSeaPlanesList().count);
}
