/*
 * Checks the course of the game as a whole: its clock, counters, logs, battle movies, clouds,
 * orders, score and verdict. AddGameRules ties the rules to moments, and a rule answers with one
 * message for each breach. The rules that read a log keep the number of entries already handled
 * and skip those next time, so an entry is judged once even where a rule runs at two moments.
 * Counters and clouds are compared with their values at the previous run.
 */
using static Zorvik.Constants;

namespace Zorvik.WholeGames;

partial class Rulebook
{
    const int StepsOfAMovie = 3;

    readonly Dictionary<string, int> countersBefore = [];
    /// <summary>
    /// The first three count log entries already handled. The last is -1 until clouds have been
    /// counted once, because 0 is a valid count.
    /// </summary>
    int technicalEntriesRead, battleEntriesRead, entriesTold, cloudsBefore = -1;

    void AddGameRules()
    {
        At(Moment.PhaseOver,
            NothingIsPredictedNow, OneSegmentAtATime, CountersNeverFall, BattlesHaveTheirMovies, TheLogHoldsEveryLoss, CloudsDontMultiply,
            TheTechnicalLogIsQuiet, NoTextIsMissing);
        At(Moment.NextSegment, OrdersStand);
        At(Moment.TurnOver, TheScoreStands);
        At(Moment.GameOver, OrdersStand, TheScoreStands, TheVerdictFitsTheScore, TheGameEndsInTime, TheTechnicalLogIsQuiet, NoTextIsMissing);
    }

    /// <summary>What the player has ordered; null where nobody gives orders.</summary>
    public OrderBook? Orders { get; set; }

    IEnumerable<string> OrdersStand() => Orders?.Changed() ?? [];

    /// <summary>
    /// Moves the mark to the end of the technical log, so that entries already there are never
    /// reported.
    /// </summary>
    void ForgetLog() => technicalEntriesRead = LogUtil.Instance.EntriesFrom(0).Count;

    static IEnumerable<string> NothingIsPredictedNow()
    {
        if (GD.shared.isInPredictionMode) yield return "The game is still in prediction mode.";
    }

    static IEnumerable<string> OneSegmentAtATime()
    {
        int scheduled = GD.GameSequence().scheduledSegmentsCount;
        if (scheduled > 0) yield return $"{scheduled} segments wait while another one runs.";
    }

    IEnumerable<string> CountersNeverFall()
    {
        var scenario = GD.scenario;
        var counters = scenario.Sides()
            .SelectMany(side => new[]
            {
                ($"The retirement index of {side}", scenario.fleetRetirementIndex[side]),
                ($"The retirement of {side}", scenario.fleetRetires[side] ? 1 : 0),
            })
            .Concat(scenario.events.Select(entry => (entry.Key, entry.Value.ToInt())));
        foreach (var (name, value) in counters)
        {
            // A counter seen for the first time is compared with 0. Retirement is stored as 1 or
            // 0, so a side that takes it back falls from 1 to 0 and is reported.
            int before = countersBefore.GetValueOrDefault(name);
            countersBefore[name] = value;
            if (value < before) yield return $"{name} fell from {before} to {value}.";
        }
    }

    IEnumerable<string> BattlesHaveTheirMovies()
    {
        var entries = GD.GetLogEvents();
        var begun = entries.Skip(battleEntriesRead).OfType<BattleStartedLogEvent>().ToList();
        battleEntriesRead = entries.Count;
        foreach (var entry in begun)
        {
            // A battle without a movie counts as 0 steps and is reported as well.
            int steps = GD.shared.battleMovies.GetValueOrDefault(entry.battleNumber)?._BattleSteps.Count ?? 0;
            if (steps != StepsOfAMovie) yield return $"The movie of battle {entry.battleNumber} has {steps} steps.";
            // A surface battle needs two start entries, and both must be among those added since
            // the last run.
            if (entry is SurfaceBattleStartedLogEvent && begun.Count(other => other.battleNumber == entry.battleNumber) != 2)
                yield return $"Battle {entry.battleNumber} isn't told to both sides.";
        }
    }

    /// <summary>In the fog there are also entries of claims. They are read by the enemy of those that they name.</summary>
    static IEnumerable<string> TheLogHoldsEveryLoss()
    {
        var entries = GD.GetLogEvents().OfType<AircraftLossLogEvent>().Concat(GD.logEventManager.RecentAircraftLossesLogEvents(observed: false));
        // Counts the lost units by name over the whole game, not only since the last run, because
        // airUnitsLost is a running total too. Units of a side that the entry isn't meant for are
        // left out.
        var told = entries
            .SelectMany(entry => entry.units.Where(unit => entry.side.Includes(unit.side)))
            .GroupBy(unit => unit.name)
            .ToDictionary(type => type.Key, type => type.Count());
        foreach (var (type, lost) in GD.shared.airUnitsLost)
        {
            if (told.GetValueOrDefault(type) != lost) yield return $"{lost} {type} were lost, but the log tells of {told.GetValueOrDefault(type)}.";
        }
    }

    /// <summary>In the South-West Pacific, some land belongs to no sea area, and clouds are lost over it.</summary>
    IEnumerable<string> CloudsDontMultiply()
    {
        // The initializers run from left to right, so before takes the old count ahead of the new
        // one being stored.
        int before = cloudsBefore, clouds = cloudsBefore = GD.map.cloudHexes?.Count ?? 0;
        // A rise from 20 to 21 is reported on any map, a fall to 19 on any but SwPacific.
        if (before >= 0 && (clouds > before || clouds < before && GD.scenario.map != MapType.SwPacific)) yield return $"There were {before} clouds, and now there are {clouds}.";
    }

    /// <summary>Whoever asks first enters the sides that have landed nobody. After that, nothing may change.</summary>
    static IEnumerable<string> TheScoreStands()
    {
        var sides = GD.scenario.Sides();
        var first = sides.ConvertAll(GD.scenario.TotalVPForSide);
        // Taken between the two counts, so that only changes made by the second one show.
        string before = GameLog.Digest();
        var second = sides.ConvertAll(GD.scenario.TotalVPForSide);
        if (!first.SequenceEqual(second)) yield return $"The score was {string.Join(" : ", first)}, and {string.Join(" : ", second)} when asked again.";
        if (GameLog.Digest() != before) yield return "Counting the score has changed the game.";
    }

    static IEnumerable<string> TheVerdictFitsTheScore()
    {
        var points = GD.scenario.Sides().ToDictionary(side => side, GD.scenario.TotalVPForSide);
        string result = GD.scenario.Result();
        var winner = GD.scenario.VictoriusSide();
        // A draw is accepted as it stands; the ratios below apply to victories only.
        if (result == GD.scenario.VictoryLevelInCaseOfDraw() && winner == GD.scenario.VictoriusSideInCaseOfDraw()) yield break;

        // Any other result gives NaN, with which a comparison is false. That is why the test below
        // negates >= : turned into <, it would let an unknown result pass.
        double ratio = result == Victory_Overwhelming ? 2 : result == Victory_Marginal ? 1.25 : double.NaN;
        // Negative points of the loser count as 0. At 50 to 40 a marginal victory holds, as 1.25 *
        // 40 is 50, but an overwhelming one would need 80.
        int won = points.GetValueOrDefault(winner), lost = Math.Max(points.GetValueOrDefault(Side.Opposite(winner)), 0);
        if (!(won >= ratio * lost) || won < GD.scenario.victoryThreshold)
            yield return $"With {won} to {lost} points, {winner} can't have {result}.";
    }

    static IEnumerable<string> TheGameEndsInTime()
    {
        var clock = GD.GameSequence();
        int played = clock.TurnsSinceTheStartNotIncludingThisOne(), planned = clock.TotalNumberOfTurns();
        if (played != planned) yield return $"The game ended after {played} turns, but has {planned}.";
    }

    IEnumerable<string> TheTechnicalLogIsQuiet()
    {
        var entries = LogUtil.Instance.EntriesFrom(technicalEntriesRead);
        // The mark moves as soon as the rule is called, while the filter runs when the result is
        // read.
        technicalEntriesRead += entries.Count;
        return entries.Where(IsAlarming).Select(entry => $"{entry.condition}\n{entry.stackTrace}".TrimEnd());
    }

    /// <summary>Nobody reads what the players of this game would, so the log is told here.</summary>
    IEnumerable<string> NoTextIsMissing()
    {
        var entries = GD.GetLogEvents();
        // The strings are thrown away. They are built only so that their texts are looked up
        // before MissingTexts is asked.
        foreach (var entry in entries.Skip(entriesTold)) _ = entry.Title() + entry.Message();
        entriesTold = entries.Count;
        return MissingTexts.Take();
    }

    /// <summary>What a strike says that had to be repaired.</summary>
    static readonly string[] repairs = ["CleanState", "RTB airstrike", "RTB no target", "if a strike is"];

    /// <summary>
    /// An entry of any type is alarming if its condition begins with one of the repairs; the same
    /// words further on don't count.
    /// </summary>
    static bool IsAlarming(LogUtil.Logs entry) =>
        entry.type is LogType.Exception or LogType.Error || Array.Exists(repairs, entry.condition.StartsWith);
}
