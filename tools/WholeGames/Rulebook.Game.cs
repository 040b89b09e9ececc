namespace Zorvik.WholeGames;

partial class Rulebook
{
    readonly Dictionary<string, int> countersBefore = [];
    int entriesRead;

    void AddGameRules()
    {
        AfterEachPhase(NothingIsPredictedNow, OneSegmentAtATime, CountersNeverFall, TheScoreStands, TheLogTellsOfNoException);
    }

    static IEnumerable<string> NothingIsPredictedNow()
    {
        if (GD.shared.isInPredictionMode) yield return "The game is still in prediction mode.";
    }

    static IEnumerable<string> OneSegmentAtATime()
    {
        int scheduled = GD.GameSequence().scheduledSegmentsCount;
        if (scheduled > 1) yield return $"{scheduled} segments are scheduled, but one follows the other.";
    }

    IEnumerable<string> CountersNeverFall()
    {
        var scenario = GD.scenario;
        foreach (var side in scenario.Sides())
        {
            var counters = new (string Name, int Value)[]
            {
                ("fleetRetirementIndex", scenario.fleetRetirementIndex[side]), ("fleetRetires", scenario.fleetRetires[side] ? 1 : 0),
            };
            foreach (var (name, value) in counters)
            {
                int before = countersBefore.GetValueOrDefault(name + side);
                countersBefore[name + side] = value;
                if (value < before) yield return $"{name} of {side} fell from {before} to {value}.";
            }
        }
    }

    static IEnumerable<string> TheScoreStands()
    {
        foreach (var side in GD.scenario.Sides())
        {
            int first = GD.scenario.TotalVPForSide(side), second = GD.scenario.TotalVPForSide(side);
            if (first != second) yield return $"{side} has {first} points, and {second} when asked again.";
        }
    }

    IEnumerable<string> TheLogTellsOfNoException()
    {
        var entries = LogUtil.Instance.EntriesFrom(entriesRead);
        entriesRead += entries.Count;
        return entries.Where(entry => entry.type == LogType.Exception).Select(entry => entry.condition + "\n" + entry.stackTrace);
    }
}
