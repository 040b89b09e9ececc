namespace Zorvik;

/// <summary>The counter of a airfield or seaplane base.</summary>
public sealed class MapPieceUIFixedAirBase : MapPieceUI<FixedAirBase>;
