namespace Zorvik;

/// <summary>Missions played ahead on a copy of the base.</summary>
public abstract partial class AirBase
{
    /// <summary>One run of at most so many phases; for one carrier of a force, or the whole base.</summary>
    public Dictionary<AirOpMissionType, AirOpPrediction> PredictionsForMissionsOnThisBaseUsingCarrier(
        Ship? carrier, int initialNumberOfIterations = 10) => throw new NotImplementedException();

    /// <summary>For each mission, the earliest and the latest outcome of several runs.</summary>
    public virtual Dictionary<AirOpMissionType, AirOpPrediction> AveragePredictionsForMissionsOnThisBaseUsingCarrier(Ship? carrier) =>
        throw new NotImplementedException();
}
