using static Zorvik.Constants;

namespace Zorvik.WholeGames;

/// <summary>
/// Counts what tells whether both sides played with sense: a game in which nobody moves has a winner, too.
/// </summary>
public sealed class Chronicle
{
    const int StrikeRange = 7, BombersOfAStrike = 3, PhasesToAnswer = 9, PhasesBetweenWaves = 3, FarFromObjective = 3;

    readonly HashSet<int> strikesSeen = [], strikesInTheDark = [];
    readonly Dictionary<(AirBase? From, AirBase? To), int> lastWave = [];
    readonly Dictionary<(SideType, int), int> carriersInReach = [];
    readonly Dictionary<int, (int First, int Nearest)> distances = [];
    readonly HashSet<SideType> atHome = [];
    readonly HashSet<string> abandoned = [];
    readonly Dictionary<string, int> landed = [];
    HashSet<AirUnit> inStrikes = [];
    int entriesRead, phases;

    public SortedDictionary<string, int> Counts { get; set; } = new(StringComparer.Ordinal);

    public int this[string what] => Counts.GetValueOrDefault(what);

    void Count(string what, int times = 1) => Counts[what] = Counts.GetValueOrDefault(what) + times;

    public void Add(Chronicle other)
    {
        foreach (var (what, times) in other.Counts) Count(what, times);
    }

    /// <summary>Takes in what the phase has brought. Looking leaves no trace in the game.</summary>
    public void WritePhase()
    {
        using var dice = DiceUtil.OtherDice(1);
        phases++;
        foreach (var strike in GD.GetAirStrikes().Values) Follow(strike);
        inStrikes = new(GD.GetAirStrikes().Values.SelectMany(strike => strike.AirUnits), ReferenceEqualityComparer.Instance);
        foreach (var side in GD.scenario.Sides().Where(GD.IsSidePlayedByComputer)) LookForCarriers(side);
        FollowForces();
        FollowBases();
        FollowLog();

        var clock = GD.GameSequence();
        if (clock.IsDay() && clock.PhasesLeftTillTheNightIncludingThisOne() == 0)
            Count("Patrols caught by the night", GD.AllActiveAirBases().Sum(airBase => airBase.capBox.GetAll(unit => !unit.isDestroyed && !unit.MayFlightAtNight()).count));
        foreach (var side in GD.scenario.Sides())
        {
            if (GD.scenario.fleetRetires[side] && atHome.Add(side)) Count($"Fleets going home on day {clock.day}");
            if (clock.PhasesSinceDayLight() != 1 || !GD.IsSidePlayedByComputer(side)) continue;

            Count("Mornings");
            if (BasesOf(side).Any(airBase => airBase.searchBox.count + airBase.searchBox2.count > 0)) Count("Mornings with scouts up");
        }
    }

    /// <summary>A loaded game numbers its strikes anew.</summary>
    public void ForgetStrikes()
    {
        strikesInTheDark.Clear();
        strikesSeen.Clear();
        strikesSeen.UnionWith(GD.GetAirStrikes().Keys);
    }

    static IEnumerable<AirBase> BasesOf(SideType side) => GD.AllActiveAirBases().Where(airBase => airBase.side == side);

    void Follow(AirStrike strike)
    {
        // A part that has left its strike isn't a new one.
        if (strikesSeen.Add(strike.number) && !strike.AirUnits.Any(inStrikes.Contains)) CountLaunch(strike);

        if (GD.GameSequence().IsDark() && !strike.IsStrikeMission() && !strike.MayContactAtNight() && strikesInTheDark.Add(strike.number)) Count("Strikes out after dark");
    }

    void CountLaunch(AirStrike strike)
    {
        Count(strike.isTransferMission ? "Transfers" : strike.isLongRangeCAPMission ? "Long-range patrols" : "Strikes");
        if (strike.IsStrikeMission()) return;

        Count("Air units in strikes", strike.count);
        Count("Fighters in strikes", strike.GetAll(unit => unit is Fighter).count);
        if (strike.count <= 2) Count("Strikes of one or two air units");
        if (!strike.AirUnits.Has(unit => unit is Fighter)) Count(HasIdleFighters(strike.startAirBase) ? "Strikes without escort, fighters idle" : "Strikes without escort");
        var way = (strike.startAirBase, strike.targetAirBase);
        if (lastWave.TryGetValue(way, out int last) && phases - last <= PhasesBetweenWaves) Count("Strikes in a second wave");
        lastWave[way] = phases;
    }

    static bool HasIdleFighters(AirBase? airBase) =>
        airBase?.GroundedAirUnits().GetAll(unit => unit is Fighter && unit.isOperative && unit.hasNoMissionType).count > 1;

    /// <summary>Known carriers within reach are a chance that shouldn't be let pass.</summary>
    void LookForCarriers(SideType side)
    {
        using var eyes = GD.SeenBy(side);
        bool isDay = GD.GameSequence().PhasesLeftTillTheNightIncludingThisOne() > 2 * StrikeRange;
        foreach (var force in GD.GetForces().With(force => force.side != side && force.IsLocated() && force.DisplayedAsCarrier()))
        {
            if (!isDay || !BasesOf(side).Any(airBase => CouldStrike(airBase, force.lastKnownHex))) continue;

            int phases = carriersInReach[(side, force.number)] = carriersInReach.GetValueOrDefault((side, force.number)) + 1;
            bool isAnswered = GD.GetAirStrikes(side).Exists(strike => !strike.isReturning && strike.targetAirBase == force.airBase);
            if (phases < 0 || !isAnswered && phases < PhasesToAnswer) continue;

            Count(isAnswered ? "Carriers in reach, struck" : "Carriers in reach, three hours without a strike");
            carriersInReach[(side, force.number)] = -PhasesToAnswer;
        }
    }

    static bool CouldStrike(AirBase airBase, int hex) =>
        airBase.IsOperative() && GD.map.AirDistance(airBase.hexNumber, hex) <= StrikeRange
        && airBase.GroundedAirUnits().GetAll(unit => unit is Bomber && unit.isOperative && !unit.isSeaPlane).count >= BombersOfAStrike;

    void FollowForces()
    {
        foreach (var force in GD.GetNonSubmarineForces())
        {
            if (force.objective == null || force.IsRetiring()) continue;

            int distance = GD.map.AirDistance(force.hexNumber, force.objective.transportHexNumber);
            var (first, nearest) = distances.GetValueOrDefault(force.number, (distance, distance));
            distances[force.number] = (first, Math.Min(nearest, distance));
        }
    }

    void FollowBases()
    {
        foreach (var airBase in GD.ActiveFixedAirBases())
            if (airBase.status == AirBase_Status_Abandonned && abandoned.Add(airBase.name)) Count("Bases given up");
        foreach (var objective in GD.map.GetObjectives() ?? [])
        {
            foreach (var side in GD.scenario.Sides())
            {
                string beach = objective.name + side;
                int ashore = objective.UnloadedTroopByside(side), before = landed.GetValueOrDefault(beach);
                landed[beach] = ashore;
                if (ashore > before) Count("Companies landed", ashore - before);
            }
        }
    }

    void FollowLog()
    {
        var entries = GD.GetLogEvents();
        foreach (var entry in entries.Skip(entriesRead))
        {
            switch (entry)
            {
                case AircraftLossLogEvent loss:
                    int units = loss.units.GetAll(unit => entry.side.Includes(unit.side)).count;
                    if (units > 0) Count("Air units lost, " + loss.cause!.Split('_')[^1], units);
                    break;
                case AirBattleStartedLogEvent raid:
                    Count("Strikes in contact");
                    Count("Battles");
                    var begin = GD.shared.battleMovies.GetValueOrDefault(raid.battleNumber)?.Battle("Start");
                    bool isOpen = begin?.defendingAirBase?.capBox.count == 0;
                    if (isOpen) Count("Raids that met no patrol");
                    if (begin is not A2SBattle { ships: var ships } || !ships.Exists(ship => ship is Carrier)) break;

                    Count("Raids on carriers");
                    if (isOpen) Count("Raids on carriers that met no patrol");
                    if (ships.Exists(ship => ship is Carrier && ship.readyBox.count > 2)) Count("Raids that caught a full deck");
                    break;
                case SurfaceBattleStartedLogEvent battle when battle.side == GD.Side(0):
                    Count("Surface battles");
                    Count("Battles");
                    CountPrey(battle.attackingForce, "that attacked gun ships");
                    CountPrey(battle.defendingForce, "caught by gun ships");
                    break;
                case NavalBombardmentLogEvent:
                    Count(string.CompareOrdinal(entry.hour, "05:00") < 0 || string.CompareOrdinal(entry.hour, "19:00") > 0 ? "Bombardments by night" : "Bombardments by day");
                    break;
                case ASWLogEvent { type: ASWLogEventType.AttackedBySubmarine }:
                    Count("Attacks by submarines");
                    break;
            }
        }
        entriesRead = entries.Count;
    }

    void CountPrey(Force? force, string fate)
    {
        if (force?.NumberOf<Carrier>() > 0) Count("Carriers " + fate);
        else if (force?.NumberOf<TRS>() > 0) Count("Transports " + fate);
    }

    /// <summary>Sums up when the game is over.</summary>
    public void Close()
    {
        FollowLog();
        Count("Ships sunk", GD.GetShips().Count(ship => ship._HasBeenBroughtIntoPlay && ship.IsSunk()));
        Count("Submarines sunk", GD.scenario.sunkSubmarines.Values.Sum());
        Count("Air units lost", GD.shared.airUnitsLost.Values.Sum());
        foreach (var (first, nearest) in distances.Values.Where(way => way.First > FarFromObjective))
            Count(nearest < first ? "Forces that came nearer to their objective" : "Forces that came no nearer");
    }
}
