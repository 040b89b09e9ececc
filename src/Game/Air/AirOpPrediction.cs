namespace Zorvik;

/// <summary>How the missions of an air base are expected to unfold.</summary>
public class AirOpPrediction;

public abstract partial class AirBase
{
    /// <summary>For each mission, the average of several runs into the coming phases; for one carrier of a force, or the whole base.</summary>
    public virtual Dictionary<AirOpMissionType, AirOpPrediction> AveragePredictionsForMissionsOnThisBaseUsingCarrier(Ship? carrier) =>
        throw new NotImplementedException();
}
