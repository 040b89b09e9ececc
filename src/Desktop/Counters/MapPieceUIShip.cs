namespace Zorvik;

/// <summary>The counter of a ship.</summary>
public sealed class MapPieceUIShip : MapPieceUI<Ship>;
