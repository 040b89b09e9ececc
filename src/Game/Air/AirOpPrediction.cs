namespace Zorvik;

/// <summary>How the missions of an air base are expected to unfold.</summary>
public class AirOpPrediction;
