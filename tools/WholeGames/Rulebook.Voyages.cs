namespace Zorvik.WholeGames;

/// <summary>Where forces sail. They are followed from segment to segment, as two hexes of a phase may lead around land.</summary>
partial class Rulebook
{
    const int MostHexesInATurn = 2, SpeedAboveCruising = 4;

    /// <summary>Submarines sail around enemies that they know of, if need be outside their patrol area.</summary>
    const int Detour = 1;

    sealed class Voyage(Force force)
    {
        public readonly Force Force = force;
        public readonly HashSet<int> Wake = [force.hexNumber];
        public int Hex = force.hexNumber;
        public bool IsCarrier = force.IsCarrier();
        public int HexesThisTurn, BestSpeed;
        public int? StepsToPatrol = Rulebook.StepsToPatrol(force);
        public int DistanceFromPatrol = DistanceToPatrol(force), TorpedoesSpent = TorpedoesSpentBy(force);
    }

    readonly Dictionary<int, Voyage> voyages = [];

    /// <summary>The steps since the last segment. A force that was carried off further has none.</summary>
    readonly List<(Voyage Voyage, int From, int To)> steps = [];

    HashSet<(SideType Side, int Hex)> positions = [];
    int entriesBeforeThisTurn;

    void AddVoyageRules()
    {
        At(Moment.NextSegment, NobodyCrossesAClosedSide, CarriersKeepOffTheCoast);
        At(Moment.BothHaveActed, RememberPositions);
        At(Moment.PhaseOver, ForcesStayAtSea, SubmarinesSailAlone, SubmarinesKeepToTheirPatrol);
        At(Moment.TurnOver, NobodyIsTooFast);
    }

    void ForgetVoyages() => voyages.Clear();

    void FollowForces()
    {
        steps.Clear();
        if (!GD.GameSequence().SetUpDone()) return;

        foreach (var force in GD.GetForces())
        {
            if (!voyages.TryGetValue(force.number, out var voyage) || voyage.Force != force) voyages[force.number] = voyage = new Voyage(force);
            voyage.BestSpeed = Math.Max(voyage.BestSpeed, force._Ships.Min(ship => ship.Speed(false)));
            if (force.hexNumber == voyage.Hex) continue;

            var way = WayOf(force, voyage.Hex);
            steps.AddRange(way.Zip(way.Skip(1), (from, to) => (voyage, from, to)));
            voyage.HexesThisTurn += GD.map.AirDistance(voyage.Hex, force.hexNumber);
            voyage.Hex = force.hexNumber;
        }
    }

    int[] WayOf(Force force, int start)
    {
        int end = force.hexNumber, via = force.previousHexNumber;
        if (via == start && GD.map.AirDistance(start, end) == 1) return [start, end];

        // Who has sailed, attacked and withdrawn has been there twice.
        bool hasFoughtThere = GD.GetLogEvents().Skip(entriesBeforeThisTurn).OfType<SurfaceBattleStartedLogEvent>().Any(battle => battle.hexNumber == via);
        if (hasFoughtThere && GD.map.AirDistance(start, end) == 1 && GD.map.IsHexsideProhibited(start, via)) return [start, end, via, end];

        return GD.map.AirDistance(start, via) == 1 && GD.map.AirDistance(via, end) == 1 ? [start, via, end] : [];
    }

    IEnumerable<string> NobodyCrossesAClosedSide() => steps
        .Where(step => GD.map.IsHexsideProhibited(step.From, step.To))
        .Select(step => $"{Name(step.Voyage.Force)} has sailed from {step.From} to {step.To}, but land lies between.");

    /// <summary>Whoever has no deck to fight with may go there, and so may those that retreat to where they came from.</summary>
    IEnumerable<string> CarriersKeepOffTheCoast()
    {
        foreach (var (voyage, from, to) in steps)
        {
            bool isNew = voyage.Wake.Add(to);
            if (isNew && voyage.IsCarrier && voyage.Force.IsCarrier() && GD.map.IsCoastalHex(to))
                yield return $"{Name(voyage.Force)} has taken its carriers from {from} to {to}, but the coast is closed to them.";
        }
        foreach (var voyage in voyages.Values) voyage.IsCarrier = voyage.Force.IsCarrier();
    }

    static IEnumerable<string> ForcesStayAtSea()
    {
        foreach (var force in GD.GetForces())
        {
            if (GD.map.HexWithNumber(force.hexNumber) == null) yield return $"{Name(force)} is off the map.";
            if (GD.map.IsGroundHex(force.hexNumber)) yield return $"{Name(force)} stands on land.";
        }
    }

    IEnumerable<string> NobodyIsTooFast()
    {
        var fighting = ShipsThatFoughtThisTurn().ToHashSet();
        foreach (int gone in voyages.Keys.Where(number => GD.GetForce(number) == null).ToList()) voyages.Remove(gone);
        foreach (var voyage in voyages.Values)
        {
            var force = voyage.Force;
            int most = voyage.BestSpeed < SpeedAboveCruising && !MayHaveAFairWind(force) ? 1 : MostHexesInATurn;
            if (voyage.HexesThisTurn > most && !force._Ships.Exists(ship => fighting.Contains(ship.name)))
                yield return $"{Name(force)} has sailed {voyage.HexesThisTurn} hexes in a turn, but with speed {voyage.BestSpeed} it can make {most}.";
            voyage.HexesThisTurn = voyage.BestSpeed = 0;
        }
    }

    static bool MayHaveAFairWind(Force force) => GD.scenario.WindInUse() && GD.IsSidePlayedByHuman(force.side);

    /// <summary>They may have had to retreat, which comes on top of their own move.</summary>
    List<string> ShipsThatFoughtThisTurn()
    {
        var entries = GD.GetLogEvents();
        var forces = entries.Skip(entriesBeforeThisTurn).SelectMany<LogEvent, Force?>(entry => entry switch
        {
            SurfaceBattleStartedLogEvent battle => [battle.attackingForce, battle.defendingForce],
            SurfaceBattleAvoidedLogEvent battle => [battle.attackingForce, battle.defendingForce],
            TFRetreatLogEvent retreat => [retreat.force],
            _ => [],
        });
        entriesBeforeThisTurn = entries.Count;
        return [.. forces.OfType<Force>().SelectMany(force => force._Ships).Select(ship => ship.name)];
    }

    static IEnumerable<string> SubmarinesSailAlone() => GD.GetSubmarineForces()
        .Where(force => force.count != 1)
        .Select(force => $"{Name(force)} holds {force.count} ships, but submarines sail alone.");

    /// <summary>Who has followed a target further comes back. So does who lies behind an island: the way there may lead around it.</summary>
    IEnumerable<string> SubmarinesKeepToTheirPatrol()
    {
        foreach (var force in GD.GetSubmarineForces())
        {
            var voyage = voyages[force.number];
            int before = voyage.DistanceFromPatrol, now = voyage.DistanceFromPatrol = DistanceToPatrol(force);
            int? stepsBefore = voyage.StepsToPatrol, steps = voyage.StepsToPatrol = StepsToPatrol(force);
            int spentBefore = voyage.TorpedoesSpent, spent = voyage.TorpedoesSpent = TorpedoesSpentBy(force);
            var enemy = (Side.Opposite(force.side), force.hexNumber);
            bool hasAttacked = spent > spentBefore || positions.Contains(enemy) || Positions().Contains(enemy);
            if (now > Math.Max(before, Submarine.PatrolAreaRadius + Detour) && !(steps < stepsBefore) && !hasAttacked)
                yield return $"{Name(force)} has strayed {now} hexes from its patrol off {force.patrolHex}.";
        }
    }

    /// <summary>Submarines move last, and a target may sail on after the attack.</summary>
    IEnumerable<string> RememberPositions()
    {
        positions = Positions();
        return [];
    }

    static HashSet<(SideType, int)> Positions() => [.. GD.GetForces().Select(force => (force.side, force.hexNumber))];

    static int TorpedoesSpentBy(Force force) => force._Ships.Sum(ship => ship._TorpedoAmmoSpent);

    static int? StepsToPatrol(Force force) => force.patrolHex > 0 ? GD.map.StepsBySea(force, force.hexNumber, force.patrolHex) : null;

    static int DistanceToPatrol(Force force) => force.patrolHex > 0 ? GD.map.AirDistance(force.hexNumber, force.patrolHex) : 0;
}
