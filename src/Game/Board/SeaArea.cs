namespace Zorvik;

/// <summary>A part of the sea with its own wind and clouds. The maps name theirs "1" to "6".</summary>
public sealed record SeaArea(string name);
