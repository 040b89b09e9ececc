namespace Zorvik;

/// <summary>When the units of one mission are expected to have gone; for the landing box, to have come down.</summary>
public class AirOpPrediction
{
    const int Undecided = -1;

    /// <summary>The box of the copied base that is watched.</summary>
    public AirBaseBox? box;

    /// <summary>The units that are ordered to the mission at first.</summary>
    public AirUnitGroup initialAirUnitGroup = new();
    public int initialNumberOfUnits;

    /// <summary>Phases from now until all units have gone, and until the first one has; -1 while undecided.</summary>
    public int totalPhases = Undecided;
    public int firstPhase = Undecided;

    readonly HashSet<AirUnit> gone = [];

    /// <summary>How many have gone as far as anybody looks ahead, and the phase of the last of them.</summary>
    public int unitsInTime, lastPhaseInTime;

    /// <summary>Moves that a full deck or busy crews will hold up, whatever the mission.</summary>
    public int traffic;

    /// <summary>What would be if the crews served a strike or a late mission first. Null for one that can't be.</summary>
    public PriorityOfMission? priority;

    /// <summary>The last unit goes later than anybody looks ahead.</summary>
    public bool IsLate => totalPhases >= AirBase.PhasesAhead;

    public bool IsHelpedByPriority => priority?.IsOfUse == true;

    public static AirOpPrediction InitWithBox(AirBaseBox box, AirUnitGroup initialAirUnits)
    {
        var prediction = new AirOpPrediction
        {
            box = box,
            initialNumberOfUnits = initialAirUnits.count,
        };
        prediction.initialAirUnitGroup.Add(initialAirUnits);
        if (initialAirUnits.count == 0) prediction.firstPhase = prediction.totalPhases = 0;
        return prediction;
    }

    /// <summary>Notes who has gone by that phase. A flight counts even if he is back before the last of them has taken off, a place on deck doesn't.</summary>
    public void Note(int phase, Predicate<AirUnit> hasGone)
    {
        if (box is ReadyBox) gone.Clear();
        foreach (var unit in initialAirUnitGroup)
        {
            if (hasGone(unit)) gone.Add(unit);
        }
        if (gone.Count > unitsInTime) (unitsInTime, lastPhaseInTime) = (gone.Count, phase);
        Decide(phase, hasBegun: gone.Count > 0, isComplete: gone.Count == initialNumberOfUnits);
    }

    public void Decide(int phase, bool hasBegun, bool isComplete)
    {
        if (hasBegun && firstPhase == Undecided) firstPhase = phase;
        if (isComplete && totalPhases == Undecided) totalPhases = phase;
    }

    public bool IsOver() => initialAirUnitGroup.count == 0 || firstPhase != Undecided && totalPhases != Undecided;
}
