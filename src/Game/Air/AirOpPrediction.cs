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

    public static AirOpPrediction InitWithBox(AirBaseBox box, AirUnitGroup initialAirUnits)
    {
        var prediction = new AirOpPrediction
        {
            box = box,
            initialAirUnitGroup = initialAirUnits,
            initialNumberOfUnits = initialAirUnits.count,
        };
        if (initialAirUnits.count == 0) prediction.firstPhase = prediction.totalPhases = 0;
        return prediction;
    }

    public AirOpPrediction Clone() => new()
    {
        box = box?.CloneForPrediction(),
        initialAirUnitGroup = initialAirUnitGroup.Clone(),
        initialNumberOfUnits = initialNumberOfUnits,
        totalPhases = totalPhases,
        firstPhase = firstPhase,
    };

    public bool IsOver() => initialAirUnitGroup.count == 0 || firstPhase != Undecided && totalPhases != Undecided;
}
