namespace Zorvik;

/// <summary>The counter of a task force.</summary>
public sealed class MapPieceUIForce : MapPieceUI<Force>;
