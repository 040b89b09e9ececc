namespace Zorvik.Tests;

/// <summary>How segments follow each other, and what the player sees of their progress.</summary>
public sealed class TurnTests
{
    sealed class Steps : Sequence
    {
        public readonly List<int> run = [];

        sealed class Step(Action action) : Segment
        {
            public override void Run() => action();
        }

        public Steps(params int[] numbers)
        {
            foreach (int number in numbers) segments[number] = new Step(() => run.Add(number));
        }
    }

    [Test]
    public void ABattleRunsItsStepsByTheirNumbers()
    {
        var battle = new Steps(400, 100);
        battle.Resume();
        battle.Resume();
        battle.Run();
        battle.Run();
        Assert.That(battle.run, Is.EqualTo(new[] { 100, 100, 400 }));

        battle.segmentNumber = 250;
        battle.Resume();
        Assert.That(battle.segmentNumber, Is.EqualTo(400), "a step that is no longer there leads on to the next");
    }

    static GameSequence NewGame(SideType aiSide = SideType.Japanese)
    {
        GD.NewGame(new EmptyScenario { aiSide = aiSide });
        return GD.GameSequence();
    }

    [TearDown]
    public void Clear()
    {
        GD.SetGameHeader(null);
        GD.Clear();
    }

    [Test]
    public void ALoadedGameGoesOnWithItsOwnSegment()
    {
        var sequence = NewGame();
        Assert.That(sequence.segments, Has.Count.EqualTo(38));

        sequence.segmentNumber = 240;
        sequence.Resume();
        Assert.That(sequence.scheduledSegments, Is.EqualTo(new[] { sequence.segments[240] }));
        Assert.That(sequence.timeValueExecuted, Is.Zero);

        GD.Clear();
        Assert.That(SegmentScheduler.Step(), Is.False, "what an old game had scheduled never runs");
    }

    [Test]
    public void ASurrenderEndsTheGameAtOnce()
    {
        var sequence = NewGame();
        GD.SetGameHeader(new GameHeader { victoryLevel = Constants.Victory_Surrender });
        sequence.Run();
        Assert.That(sequence.scheduledSegments, Is.EqualTo(new[] { sequence.finalSegment }));
    }

    [TestCase(0, ExpectedResult = 94)]
    [TestCase(3, ExpectedResult = 3 * 94)]
    public int WeightOfSkippedPhases(int phases)
    {
        var sequence = NewGame();
        sequence.skipActionPhases[SideType.US] = phases;
        sequence.StartScheduling();
        return sequence.timeValueScheduled;
    }

    [TestCase(SideType.Japanese, 210, ExpectedResult = 15)]
    [TestCase(SideType.Japanese, 410, ExpectedResult = 35)]
    [TestCase(SideType.US, 250, ExpectedResult = 45)]
    [TestCase(SideType.US, 450, ExpectedResult = 65)]
    public int WeightUntilTheOpponentPlays(SideType side, int segment)
    {
        var sequence = NewGame();
        sequence.segmentNumber = segment;
        GD.SetGameHeader(new GameHeader { players = [ThisDevice.Plays(side)] });
        sequence.StartScheduling();
        return sequence.timeValueScheduled;
    }

    [Test]
    public void ASequenceIsSavedWithItsCounts()
    {
        var sequence = NewGame();
        sequence.skipActionPhases[SideType.US] = 2;
        Assert.That(sequence.ToXML(), Does.StartWith(
            "<GameSequence day=\"1\" turn=\"4\" segmentNumber=\"0\" skipActionPhases=\"Japanese ; 0 -- US ; 2 -- \" "
            + "nbMovableForcesThisPhase=\"Japanese ; 0 -- US ; 0 -- \" "));
    }
}
