namespace Zorvik.Tests;

/// <summary>Off Midway, the computer fights whoever comes near; the player leaves his ships to their autopilots.</summary>
public sealed class InterruptedPhaseTests
{
    static readonly string[] stepsOfAPhase =
    [
        "CleanAllAirBases()", "AdvanceAirStrikes()", "CancelUndoMove", "SearchForForces", "PrepareForLanding", "ManageMissions",
        "AutoLaunchStrikes", "PhaseRepair", "AfterPlayerSegment", "Segment BeginTurnSegment", "Segment EndOfTurn2Segment",
    ];

    // The side action that is being played, and where its forces stood at its begin.
    int actionSegment;
    List<(int Force, int Hex, int Moves)> start = [];

    static GameSequence Clock => GD.GameSequence();

    [TearDown]
    public void Leave()
    {
        DiceUtil.Use(new Random());
        ScenarioGame.Leave();
    }

    /// <summary>After every battle the game is loaded from its text, as if the program had ended meanwhile.</summary>
    [Test]
    public void NoPhaseIsPlayedTwice()
    {
        var interrupted = new HashSet<Type>();
        for (int seed = 1; interrupted.Count < 3 && seed <= 10; seed++) PlayGame(seed, interrupted);
        Assert.That(interrupted, Is.EquivalentTo(new[] { typeof(SideActionSegment), typeof(PostActionSegment), typeof(EndOfTurn1Segment) }));
    }

    /// <summary>Until the game ends, or a little longer than it takes to see every kind of segment interrupted.</summary>
    void PlayGame(int seed, HashSet<Type> interrupted)
    {
        int firstEntry = LogUtil.Instance.EntriesFrom(0).Count;
        DiceUtil.Seed(seed);
        ScenarioGame.Begin(ScenarioTitle.Midway, SideType.Japanese);
        start.Clear();
        Clock.Run();
        for (int segmentsLeft = 100; segmentsLeft > 0 && !Clock.GameEnds();)
        {
            PlaySegment(interrupted);
            if (interrupted.Count == 3) segmentsLeft--;
        }

        var repeated = LogUtil.Instance.EntriesFrom(firstEntry)
            .Where(entry => stepsOfAPhase.Contains(entry.condition))
            .GroupBy(entry => $"{entry.condition} on day {entry.day} at {entry.hour}")
            .Where(entries => entries.Count() > 1);
        Assert.That(repeated.Select(entries => entries.Key), Is.Empty);
    }

    void PlaySegment(HashSet<Type> interrupted)
    {
        if (Clock.scheduledSegmentsCount == 0) EndPlayerPhase();

        var segment = Clock.segments[Clock.segmentNumber];
        CheckMoves();
        var movingSide = segment is EndOfTurn1Segment ? SideType.US : segment.side;
        var anchored = GD.GetForces().With(force => force.hasMoved && force.side == movingSide).ToList().ConvertAll(force => (force, force.hexNumber));
        SegmentScheduler.Step();
        if (Clock.isResumed && Clock.scheduledSegmentsCount > 0)
        {
            interrupted.Add(segment.GetType());
            string game = GD.shared.ToXML(updateAppVersion: true);
            GD.Clear();
            GD.shared.LoadXML(game);
            Clock.Resume();
        }
        else if (segment is SideActionSegment or EndOfTurn1Segment)
        {
            Assert.That(anchored.FindAll(before => before.force.hexNumber != before.hexNumber), Is.Empty, "nobody sails twice");
        }
    }

    /// <summary>However often a side's action is interrupted, each force that has sailed in it has one move more.</summary>
    void CheckMoves()
    {
        if (Clock.segmentNumber == actionSegment) return;

        var forgotten = start.FindAll(before => GD.GetForce(before.Force) is { } force && force.hexNumber != before.Hex && force.nbTurnsMove == before.Moves);
        Assert.That(forgotten, Is.Empty, "moves that don't count");
        bool isAction = Clock.segments[Clock.segmentNumber] is SideActionSegment;
        actionSegment = isAction ? Clock.segmentNumber : 0;
        var acting = isAction ? GD.GetForces().Side(Clock.segments[actionSegment].side).ToList() : [];
        start = acting.ConvertAll(force => (force.number, force.hexNumber, force.nbTurnsMove));
    }

    static void EndPlayerPhase()
    {
        foreach (var force in GD.GetNonSubmarineForces().With(force => force.side == SideType.US))
        {
            var enemies = GD.GetNonSubmarineForces().With(other => other.side != force.side).ToList();
            if (enemies.Count > 0) force.autopilotHexNumber = enemies.MinBy(enemy => GD.map.AirDistance(force.hexNumber, enemy.hexNumber))!.hexNumber;
        }
        Clock.StartScheduling();
        Clock.Run();
    }
}
