/*
 * Checks how GameSequence turns day, turn and segment into hours, phases, light and turns left. A
 * day has 18 turns of four phases, 20 minutes each. Segments 100, 200, 300 and 400 stand for the
 * phases, and values between them for steps in between. Most tests place the shared clock with Set
 * and ask a question, without running the game; a few call static methods or build their own
 * clock. The last one measures that the questions allocate nothing.
 */
namespace Zorvik.Tests;

/// <summary>The clock on a map with seven night turns: the sun rises in turn 5 and sets in turn 16.</summary>
public sealed class ClockTests
{
    /// <summary>
    /// Belongs to the game that ThreeDays creates, so it is fetched anew for each test.
    /// </summary>
    GameSequence clock = null!;

    [SetUp]
    public void ThreeDays()
    {
        GD.NewGame(new EmptyScenario(days: 3, startTurn: 4));
        clock = GD.GameSequence();
    }

    [TearDown]
    public void Clear() => GD.Clear();

    /// <summary>
    /// Writes the fields directly, so no segment is played and no event of the game is needed to
    /// get there.
    /// </summary>
    void Set(int day, int turn, int segment) => (clock.day, clock.turn, clock.segmentNumber) = (day, turn, segment);

    /// <summary>
    /// Minutes are ((turn - 1) * 4 + phase - 1) * 20, so turn 2, phase 2 gives 100, or 01:40.
    /// Phases outside 1 to 4 run over into the neighbouring turn: phase 0 of turn 1 wraps back to
    /// 23:40. Exactly 1440 minutes stays 24:00, while 1460 wraps to 00:20.
    /// </summary>
    [TestCase(1, 1, ExpectedResult = "00:00")]
    [TestCase(1, 0, ExpectedResult = "23:40")]
    [TestCase(2, 2, ExpectedResult = "01:40")]
    [TestCase(18, 4, ExpectedResult = "23:40")]
    [TestCase(18, 5, ExpectedResult = "24:00")]
    [TestCase(18, 6, ExpectedResult = "00:20")]
    public string HourOf(int turn, int phase) => GameSequence.HourFromTurnPhase(turn, phase);

    [TestCase("05:19", ExpectedResult = 1)]
    [TestCase("05:20", ExpectedResult = 0)]
    [TestCase("12:00", ExpectedResult = -1)]
    public int TwentyPastFiveAgainst(string hour)
    {
        // The first phase of turn 5 is 16 * 20 = 320 minutes, or 05:20. A positive sign means that
        // the clock is later than the given hour.
        Set(1, 5, 100);
        return Math.Sign(clock.CompareHour(hour));
    }

    // At the menu no game is under way, or still another one.
    [TestCase(ScenarioTitle.Wake, 14, ExpectedResult = false)]
    [TestCase(ScenarioTitle.Wake, 15, ExpectedResult = true)]
    [TestCase(ScenarioTitle.Midway, 16, ExpectedResult = false)]
    [TestCase(ScenarioTitle.Midway, 17, ExpectedResult = true)]
    public bool ASavedGameHasItsOwnNight(ScenarioTitle title, int turn) =>
        new GameSequence(Scenario.BuildScenario(title)) { turn = turn }.IsNight();

    [TestCase(4, 60, ExpectedResult = "night")]
    [TestCase(4, 130, ExpectedResult = "night, dawn breaks")]
    [TestCase(4, 450, ExpectedResult = "night, dawn")]
    [TestCase(5, 270, ExpectedResult = "day, still safe at sea")]
    [TestCase(5, 300, ExpectedResult = "day")]
    [TestCase(15, 100, ExpectedResult = "day, soon safe at sea")]
    [TestCase(15, 300, ExpectedResult = "day, sunset begins")]
    [TestCase(15, 400, ExpectedResult = "day, sunset")]
    [TestCase(16, 100, ExpectedResult = "night")]
    [TestCase(18, 500, ExpectedResult = "night")]
    public string LightIn(int turn, int segment)
    {
        Set(2, turn, segment);
        // Dawn still counts as night and sunset still as day, so each is asked for inside its own
        // half.
        if (clock.IsNight())
            return clock.IsFirstPhaseOfDawn() ? "night, dawn breaks" : clock.IsDawn() ? "night, dawn" : "night";
        if (clock.IsSunset()) return clock.IsFirstPhaseOfSunset() ? "day, sunset begins" : "day, sunset";
        if (!clock.SafetyHourForSurfaceForce()) return "day";
        // The safety hour exists at both ends of the day. Turn 5 lies within three phases of
        // daylight; turn 15 is about forty phases on.
        return clock.PhasesSinceDayLight() < 3 ? "day, still safe at sea" : "day, soon safe at sea";
    }

    /// <summary>The game is over at 21:00, though the clock stands before the first turn of the night.</summary>
    [TestCase(15, 400, ExpectedResult = "20:00")]
    [TestCase(16, 0, ExpectedResult = "20:00")]
    [TestCase(16, 100, ExpectedResult = "05:20")]
    public string TheLightChangesNextAt(int turn, int segment)
    {
        // Night starts with the first phase of turn 16, 15 * 80 = 1200 minutes or 20:00. At
        // segment 0 that phase is still ahead.
        Set(3, turn, segment);
        return clock.NextChangeOfLight();
    }

    // An offset looks ahead from phase to phase. Between the phases it starts from the one before, after them from the next.
    [TestCase(2, 5, 300, 0, ExpectedResult = 23.03)]
    [TestCase(2, 5, 300, 2, ExpectedResult = 24.01)]
    [TestCase(2, 5, 300, -3, ExpectedResult = 22.04)]
    [TestCase(1, 7, 20, 0, ExpectedResult = 6.04)]
    [TestCase(1, 7, 500, 0, ExpectedResult = 8.01)]
    public double TurnAndPhase(int day, int turn, int segment, int offset)
    {
        // The whole part counts turns from day 1 and the decimals give the phase: day 2, turn 5,
        // segment 300 is 18 + 5 = 23, so 23.03. Two phases on, 23.05 carries over to 24.01.
        Set(day, turn, segment);
        return Math.Round(clock.AbsoluteTurnPhaseWithPhaseOffset(offset), 2);
    }

    [Test]
    public void MidnightFallsBetweenTheDays()
    {
        Set(1, 18, 400);
        Assert.That(clock.Moment(), Is.EqualTo((1, "23:40")));
        Assert.That(clock.Moment(1), Is.EqualTo((2, "00:00")));
        Assert.That(GameSequence.HourFromAbsoluteTurnPhase(19.01), Is.EqualTo("00:00"));

        Set(1, 18, 500);
        Assert.That(clock.Moment(), Is.EqualTo((2, "00:00")), "the ships have moved, and guns fire");
        // These numbers can't simply be subtracted: 18.04 and 19.01 are neighbours, one phase
        // apart.
        Assert.That(clock.NumberOfPhasesBetweenAbsoluteTurnPhase1AbsoluteTurnPhase2(18.04, 19.01), Is.EqualTo(1));

        clock.RecordNewTurn();
        Assert.That((clock.day, clock.turn, clock.Hour()), Is.EqualTo((2, 1, "23:40")), "the first phase is still to come");
        clock.RecordNewTurn();
        Assert.That((clock.day, clock.turn), Is.EqualTo((2, 2)));
    }

    /// <summary>
    /// From turn 4 of day 1 to turn 15 of day 3 there are 48 turns. Played, left and the present
    /// one add up to that in the first two cases; in the last turn the answer is 1.
    /// </summary>
    [TestCase(1, 4, 0, ExpectedResult = 47)]
    [TestCase(2, 4, 18, ExpectedResult = 29)]
    [TestCase(3, 15, 47, ExpectedResult = 1)]
    public int TurnsLeftOn(int day, int turn, int played)
    {
        Set(day, turn, 100);
        Assert.That(clock.TurnsSinceTheStartNotIncludingThisOne(), Is.EqualTo(played));
        return clock.TurnsLeft();
    }

    // A prediction plays a hundred phases in one frame and asks all of this in each.
    [Test]
    public void NumbersAndFlagsCostNoMemory()
    {
        // The functions are created before measuring, so their own memory isn't counted.
        Action[] questions =
        [
            () => clock.Phase(), () => clock.FirstDayTurn(), () => clock.FirstNightTurn(), () => clock.IsNight(),
            () => clock.PhasesSinceDayLight(), () => clock.PhasesSinceNightFall(), () => clock.WillBeNight(3),
            () => clock.PhasesLeftTillTheNightIncludingThisOne(), () => clock.IsSunset(), () => clock.IsDawn(),
            () => clock.IsFirstPhaseOfDawn(), () => clock.IsFirstPhaseOfSunset(), () => clock.SafetyHourForSurfaceForce(),
            () => clock.AbsoluteTurnPhase(), () => clock.AbsolutePhase(), () => clock.AbsoluteTurnPhaseWithPhaseOffset(5),
            () => clock.DayWithPhaseOffset(5), () => clock.TurnsSinceTheStartIncludingThisOne(),
            () => clock.SpecialNavalMoveThisTurn(), () => clock.TurnsLeft(), () => clock.TotalNumberOfTurns(),
            () => clock.IsTheVeryFirstPhase(), () => clock.IsTheVeryFirstPhaseOfHumanPlayerOnThisDevice(),
            () => clock.SetUpDone(), () => clock.GameEnds(), () => clock.CompareHour("12:00"), () => GD.GameSequence(),
        ];

        // Code that the runtime has not yet optimised may allocate, so it gets time for that: much on a busy machine.
        long least = long.MaxValue;
        // One round without any allocation is enough, so the loop keeps the smallest cost and
        // stops at zero. The sleep gives the runtime time to optimise in the background, and the
        // limit lets a real allocation fail the test.
        for (int round = 0; round < 10_000 && least > 0; round++)
        {
            Thread.Sleep(1);
            long before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var question in questions) question();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.That(least, Is.Zero);
    }
}
