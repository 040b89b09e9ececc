namespace Zorvik;

/// <summary>The counter of a air unit.</summary>
public sealed class MapPieceUIAirUnit : MapPieceUI<AirUnit>;
