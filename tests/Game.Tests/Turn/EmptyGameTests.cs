/*
 * Plays whole games on an EmptyScenario and checks when they stop, end and repeat themselves. Play
 * starts a game and calls SegmentScheduler.Step until nothing is due, which means that the game
 * has ended or waits for a human side. To go on from such a stop, a test calls StartScheduling and
 * Run and steps again. Listen and Leave hook the fixture to the shared game events, which fill
 * turnsPlayed and hasEnded.
 */
using System.Text.RegularExpressions;

namespace Zorvik.Tests;

/// <summary>A game plays itself from its set-up to its end, with nobody watching.</summary>
public sealed partial class EmptyGameTests
{
    int turnsPlayed;
    bool hasEnded;

    [SetUp]
    public void Listen()
    {
        // NUnit by default uses one fixture object for all its tests, so the results of the last
        // game must be wiped.
        turnsPlayed = 0;
        hasEnded = false;
        GE.GetOrCreate<RuntimeGameEvent>().onNextSegment += CountTurn;
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame += End;
    }

    [TearDown]
    public void Leave()
    {
        GE.GetOrCreate<RuntimeGameEvent>().onNextSegment -= CountTurn;
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame -= End;
        GD.Clear();
    }

    /// <summary>
    /// Segment 550 comes once in a turn, so counting it counts the turns.
    /// </summary>
    void CountTurn() => turnsPlayed += GD.GameSequence().segmentNumber == 550 ? 1 : 0;

    void End() => hasEnded = true;

    /// <summary>Begins a game as the loading screen does, and runs all that is due.</summary>
    static void Play(Scenario scenario)
    {
        // The load event and the game must be in place before SendBeginGame, which sets the first
        // segments going.
        GE.Replace(new ScenarioLoadEvent(scenario, false));
        GD.NewGame(scenario);
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        while (SegmentScheduler.Step()) { }
    }

    /// <summary>
    /// With several days the turns value of 1 plays no part; nightfall on the last day decides.
    /// Three days from turn 5 to turn 15 of day 3, absolute turn 51, give 51 - 5 + 1 = 47.
    /// </summary>
    [TestCase(MapType.SwPacific, "194211", 1, 5, 8, 8, TestName = "One day ends with its last turn")]
    [TestCase(MapType.SwPacific, "194211", 3, 5, 1, 47, TestName = "Several days end when night falls on the last")]
    [TestCase(MapType.SwPacific, "194206", 3, 5, 1, 46, TestName = "Nights are longer in the southern winter")]
    [TestCase(MapType.Midway, "194206", 2, 5, 1, 30, TestName = "Nights are short at Midway")]
    [TestCase(MapType.IndianOcean, "194204", 2, 1, 1, 32, TestName = "A first day may begin at midnight")]
    public void AGameLastsAsLongAsItSays(MapType map, string month, int days, int startTurn, int turns, int expected)
    {
        Play(new EmptyScenario(map, month, days, startTurn, turns));

        Assert.That(hasEnded);
        Assert.That(turnsPlayed, Is.EqualTo(expected));
        Assert.That(GD.GameSequence().TotalNumberOfTurns(), Is.EqualTo(expected));
    }

    [Test]
    public void NightfallCutsASingleDayShort()
    {
        // Thirteen turns from turn 4 would reach turn 16, but night falls there, so turns 4 to 15
        // are played.
        Play(new EmptyScenario(startTurn: 4, turns: 13));

        Assert.That(hasEnded);
        Assert.That(turnsPlayed, Is.EqualTo(12));
    }

    [TestCase(1, 5, 3, TestName = "A short battle")]
    [TestCase(1, 4, 13, TestName = "A day that ends at nightfall")]
    [TestCase(2, 5, 1, TestName = "Two days")]
    public void ThePlayerHearsOfTheLastTurn(int days, int startTurn, int turns)
    {
        Play(new EmptyScenario(days: days, startTurn: startTurn, turns: turns) { aiSide = SideType.Japanese });
        List<int> announced = [];
        int last = 0;
        while (!hasEnded)
        {
            last = GD.GameSequence().AbsoluteTurn();
            if (GD.GetLogEvents().OfType<TipLogEvent>().Any(tip => tip.code == TipLogEvent.LastTurn)) announced.Add(last);
            GD.GameSequence().StartScheduling();
            GD.GameSequence().Run();
            while (SegmentScheduler.Step()) { }
        }
        // The log is looked at again at each stop, so a tip given too early would add earlier
        // turns to the list, and a missing one would leave it empty. Distinct is needed because a
        // turn has several stops.
        Assert.That(announced.Distinct(), Is.EqualTo(new[] { last }));
    }

    [Test]
    public void TheGameWaitsWhileAPlayerActs()
    {
        int playerPhases = 0;
        // Kept in a variable so that the very same handler can be removed again below.
        HandlerList countPhase = () => playerPhases++;
        GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase += countPhase;
        Play(new EmptyScenario { aiSide = SideType.Japanese });
        Assert.That(GD.GameSequence().segmentNumber, Is.EqualTo(150));

        GD.GameSequence().StartScheduling();
        GD.GameSequence().Run();
        while (SegmentScheduler.Step()) { }
        GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase -= countPhase;
        Assert.That(GD.GameSequence().segmentNumber, Is.EqualTo(250));
        Assert.That(playerPhases, Is.EqualTo(2));
    }

    /// <summary>The notice was on show when he gave the command. An entry that only the log shows is none.</summary>
    [Test]
    public void ANoticeThatNobodyClickedDoesntEndTheFastAdvance()
    {
        Play(new EmptyScenario { aiSide = SideType.Japanese });
        LogEvent notice = new LogEvent { side = SideType.US, isMajor = true }, message = new MessageLogEvent { side = SideType.Both };
        GD.AddLogEvent(notice);
        GD.AddLogEvent(message);

        // Without this the game would stop at 250, as in the test above. With 3 it runs on from
        // 150 to 450, and the unread notice must not halt it.
        GD.GameSequence().skipActionPhases[SideType.US] = 3;
        GD.GameSequence().StartScheduling();
        GD.GameSequence().Run();
        while (SegmentScheduler.Step()) { }
        Assert.That(GD.GameSequence().segmentNumber, Is.EqualTo(450));
        Assert.That(notice.IsNoticeFor(SideType.US), Is.False);
        Assert.That((notice.readBySide, message.readBySide), Is.EqualTo((SideType.None, SideType.None)), "both are still news in the log");
    }

    [Test]
    public void OneSeedGivesOneGameAndAnotherSeedOtherClouds()
    {
        var first = Record(seed: 1942);
        // An unseeded game on another map comes between the two, so nothing it leaves behind may
        // influence the repeat.
        Play(new EmptyScenario(MapType.Midway, "194206"));
        var again = Record(seed: 1942);
        var other = Record(seed: 1943);

        Assert.That(again.clouds, Is.EqualTo(first.clouds));
        Assert.That(again.log, Is.EqualTo(first.log));
        Assert.That(other.clouds, Is.Not.EqualTo(first.clouds));
    }

    static (List<int> clouds, string log) Record(int seed)
    {
        LogUtil.InitLogs();
        // Seeding comes before Play, as the clouds depend on the seed.
        DiceUtil.Seed(seed);
        Play(new EmptyScenario(days: 2));
        // The clouds are copied into a list of their own, and the time stamps are cut out because
        // they differ from run to run.
        return ([.. GD.map.cloudHexes!], TimeStamp().Replace(LogUtil.Instance.ToString(), ""));
    }

    /// <summary>
    /// Multiline lets the pattern match at the start of each log line; without it just the first
    /// stamp would go.
    /// </summary>
    [GeneratedRegex(@"^\d{4}-\d\d-\d\dT[\d:.]+ - ", RegexOptions.Multiline)]
    private static partial Regex TimeStamp();
}
