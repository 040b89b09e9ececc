namespace Zorvik;

/// <summary>The counter of a stack of air units.</summary>
public sealed class MapPieceUIAirUnitGroup : MapPieceUI<AirUnitGroup>
{
    protected override string Title => Entity is { } group && group.FirstOrDefault() is { } first ? $"{group.count} {first.name}" : "";
}
