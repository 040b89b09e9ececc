using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// The turn of the game. Its segments run one per frame from a schedule: <see cref="Run"/> and <see cref="Resume"/>
/// only schedule.
/// </summary>
public partial class GameSequence : Sequence
{
    /// <summary>The scenario's day, from 1.</summary>
    public int day = 1;

    /// <summary>The turn of the day, 1 to 18.</summary>
    public int turn;

    public Scenario? _Scenario;
    public Dictionary<SideType, int> nbMovedForcesThisPhase = [];

    /// <summary>Drawn once for each game, so that its crews work in another order than those of the last.</summary>
    int crews;

    /// <summary>How many task forces each side should move in this phase.</summary>
    public Dictionary<SideType, int> nbMovableForcesThisPhase = [];

    /// <summary>Fast advance: how many of its action phases each side still skips.</summary>
    public Dictionary<SideType, int> skipActionPhases = [];

    public List<Segment> scheduledSegments = [];

    /// <summary>The expected weight of all segments until the player acts again, and of those already begun.</summary>
    public int timeValueScheduled, timeValueExecuted;

    /// <summary>The segment is entered again, after a battle or a load.</summary>
    public bool isResumed;

    /// <summary>The current segment waits for a player who has begun to act.</summary>
    public bool isPlayerActing;

    public GameSequence()
    {
        finalSegment = new FinalSegment();
        InitCount();
    }

    public GameSequence(Scenario? scenario) : this()
    {
        turn = scenario?.startTurn ?? 1;
        _Scenario = scenario;
        LoadSegments();
    }

    public int scheduledSegmentsCount => scheduledSegments.Count;

    /// <summary>Sets the scenario without building its segments.</summary>
    public void SetScenario(Scenario? scenario) => _Scenario = scenario;

    // The counts follow the game's own scenario, not the one this sequence was made for.
    public void InitCount()
    {
        nbMovedForcesThisPhase = [];
        nbMovableForcesThisPhase = [];
        skipActionPhases = [];
        foreach (var side in GD.scenario?.Sides() ?? [])
        {
            nbMovedForcesThisPhase[side] = 0;
            nbMovableForcesThisPhase[side] = 0;
            skipActionPhases[side] = 0;
        }
    }

    public override void LoadSegments()
    {
        base.LoadSegments();
        if (_Scenario == null) return;

        var first = _Scenario.Side(0);
        var second = _Scenario.Side(1);
        segments[20] = new BeginTurnSegment();
        segments[40] = new SetUpSegment(first);
        segments[50] = new SetUpSegment(second);
        segments[60] = new PostSetUpSegment();
        for (int phase = 100; phase <= 400; phase += 100)
        {
            segments[phase] = new BeforeSideActionSegment(first);
            segments[phase + 5] = new BeforeSideActionRestartPointSegment(first);
            segments[phase + 10] = new SideActionSegment(first);
            segments[phase + 30] = new BeforeSideActionSegment(second);
            segments[phase + 40] = new BeforeSideActionRestartPointSegment(second);
            segments[phase + 50] = new SideActionSegment(second);
            segments[phase + 65] = new PostActionDummySegment();
            segments[phase + 70] = new PostActionSegment();
        }
        segments[500] = new EndOfTurn1Segment();
        segments[550] = new EndOfTurn2Segment();
    }

    /// <summary>A copy that answers the questions of the clock, without segments or schedule.</summary>
    public GameSequence CloneForPrediction() =>
        new() { turn = turn, segmentNumber = segmentNumber, day = day, crews = crews, _Scenario = _Scenario };

    /// <summary>Schedules the next segment, or the final one once the game has ended.</summary>
    public override void Run()
    {
        isResumed = false;
        isPlayerActing = false;
        if (!GameEnds() && segments.TryGetValue(segmentNumber, out var current)) current.BeforeNextSegment();

        // Asked again: what the segment did on leaving may have ended the game.
        if (GameEnds())
        {
            ScheduleSegment(finalSegment!);
            return;
        }

        int number = NextSegment();
        if (!segments.TryGetValue(number, out var next))
            throw new InvalidOperationException($"No segment follows number {segmentNumber}.");

        segmentNumber = number;
        timeValueExecuted += next.TimeValue();
        ScheduleSegment(next);
    }

    /// <summary>Schedules the current segment again: after loading a game, and after every battle.</summary>
    public override void Resume()
    {
        if (!segments.TryGetValue(segmentNumber, out var current))
        {
            Run();
            return;
        }

        isResumed = !isAtBegin;
        isAtBegin = false;
        ScheduleSegment(current);
    }

    public void ScheduleSegment(Segment segment) => scheduledSegments.Add(segment);

    public void UnScheduleSegment(Segment segment) => scheduledSegments.Remove(segment);

    /// <summary>Takes the next segment off the schedule, tells of it, and runs it.</summary>
    public void RunNextScheduledSegment()
    {
        if (scheduledSegmentsCount == 0) return;

        var segment = scheduledSegments[0];
        UnScheduleSegment(segment);
        GE.GetOrCreate<RuntimeGameEvent>().SendNextSegment();
        segment.Run();
    }

    public void ResetScheduling()
    {
        timeValueScheduled = 0;
        timeValueExecuted = 0;
        scheduledSegments.Clear();
    }

    public bool GameEnds()
    {
        if (_Scenario == null) return false;
        if (day == _Scenario.numberOfDays && IsAfterSunSet()) return true;
        if (GD.IsMultiPlayerGame() && GD.GameHeader()!.victoryLevel == Victory_Surrender) return true;

        // Outside the phases the turn that has just begun is not yet one too many.
        int turns = _Scenario.numberOfDays == 1 ? _Scenario.numberOfTurns : FirstNightTurn();
        bool isPastLastTurn = day * 100 + turn >= _Scenario.numberOfDays * 100 + turns + _Scenario.startTurn;
        return isPastLastTurn && segmentNumber is >= 1 and <= 499;
    }

    public void StopFastAdvanceMode()
    {
        foreach (var side in GD.scenario.Sides()) skipActionPhases[side] = 0;
    }

    /// <summary>0 for the side that acts first; -1 for one that doesn't play.</summary>
    public int OrderOfPlay(SideType side) => GD.scenario.Sides().IndexOf(side);

    /// <summary>Whether what the side does in this phase lies behind it.</summary>
    public bool HasActed(SideType side) => segmentNumber % 100 > (_Scenario?.Sides().IndexOf(side) == 0 ? 10 : 50);

    /// <summary>When a side acts again that lets hours pass, unless news ends that sooner; null for one that acts in its next phase.</summary>
    public string? HourOfNextAction(SideType side) =>
        skipActionPhases.GetValueOrDefault(side) is > 1 and var phases ? Moment(HasActed(side) ? phases : phases - 1).Hour : null;

    public void AddMovedForce(Force force) => nbMovedForcesThisPhase[force.side]++;

    public void RemoveMovedForce(Force force) => nbMovedForcesThisPhase[force.side]--;

    /// <summary>How many forces of the side can still move in this phase.</summary>
    public int MovesLeft(SideType side) =>
        Math.Max(0, nbMovableForcesThisPhase.GetValueOrDefault(side) - nbMovedForcesThisPhase.GetValueOrDefault(side));

    /// <summary>What its forces still ask of the player of a side in this phase: nothing while he only watches.</summary>
    public Moves MovesOf(SideType side)
    {
        if (GD.ReadOnlyMode()) return default;
        if (!SetUpDone()) return new() { ToPlace = GD.GetForces().Count(force => force.side == side && force.IsToBePlaced) };

        ForceGroup forces = GD.GetNonSubmarineForces().Side(side);
        return new()
        {
            Waiting = forces.Count(static force => force.WaitsForPlayer),
            Allowed = MovesLeft(side),
            OnAutopilot = IsLastPhaseOfTurn ? forces.Count(static force => force.autopilotHexNumber >= 1 && force.MayMove()) : 0,
        };
    }

    /// <summary>In it nothing can be put off: who doesn't move by hand or by himself stays where he is for this turn.</summary>
    public bool IsLastPhaseOfTurn => Phase() == PhasesPerTurn();

    /// <summary>Spreads the side's moves over the phases that are left in this turn.</summary>
    public void ComputeNbMovableForceThisPhase(SideType side) =>
        nbMovableForcesThisPhase[side] = GameEnds() ? 0 : QuotaOfMoves(side);

    int QuotaOfMoves(SideType side)
    {
        bool isOwnSide = side == GD.SidePlayedByHumanPlayerOnThisDevice();
        if (IsTheVeryFirstPhase() && segmentNumber <= 99 && GD.GetNonSubmarineForces()[0] is { } firstForce)
        {
            // A reminder for the player that there is something to set up.
            return isOwnSide && firstForce.side == side && GD.scenario.ForceSetUpHexes(firstForce).Count > 0 ? 1 : 0;
        }

        int phasesLeft = PhasesPerTurn() + 1 - Phase();
        if (phasesLeft < 1) return 0;

        int movableForces = Force.ForcesInPlayForSide(side).With(force =>
            force.MayMove() && !force.IsSubmarine() && (!isOwnSide || force.MayBeMovedByPlayer())).count;
        return ConvertUtil.DivideUp(movableForces, phasesLeft);
    }

    // The progress shown while the computer works

    /// <summary>The player has given the next-phase command: the progress starts anew.</summary>
    public void StartScheduling()
    {
        ResetScheduling();
        var player = GD.SidePlayedByHumanPlayerOnThisDevice();
        GD.logEventManager.LeaveNotices(player);
        int phases = Math.Max(skipActionPhases.GetValueOrDefault(player), 1);
        timeValueScheduled = GD.IsMultiPlayerGame() && phases == 1
            ? SpecificSegmentsForASinglePhaseForMulitPlayerGame().Sum(segment => segment.TimeValue())
            : phases * AveragePhaseTimeValue();
    }

    public int AveragePhaseTimeValue() =>
        (int)Math.Round(segments.Values.Sum(segment => segment.TimeValue()) / (double)PhasesPerTurn());

    /// <summary>What runs on this device before the other one takes over. Only their weights count.</summary>
    public List<Segment> SpecificSegmentsForASinglePhaseForMulitPlayerGame()
    {
        var running = new List<Segment>();
        if (IsTheVeryFirstPhase() && segmentNumber < 100)
            running.Add(new SetUpSegment(SideType.None));
        else if (Phase() == PhasesPerTurn())
            running.AddRange([new BeginTurnSegment(), new EndOfTurn1Segment(), new EndOfTurn2Segment()]);

        int order = OrderOfPlay(GD.SidePlayedByHumanPlayerOnThisDevice());
        if (order == 1) running.Add(new PostActionSegment());
        if (order >= 0)
        {
            var nextSide = GD.Side(1 - order);
            running.AddRange([new BeforeSideActionSegment(nextSide), new BeforeSideActionRestartPointSegment(nextSide)]);
        }
        return running;
    }
}
