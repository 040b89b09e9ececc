namespace Zorvik;

/// <summary>The counter of a stack of air units.</summary>
public sealed class MapPieceUIAirUnitGroup : MapPieceUI<AirUnitGroup>
{
    /// <summary>Whether the player knows that there are some, but not how many.</summary>
    public bool unknownCount;

    protected override CounterFace Furnish(CounterFace face) => PlainFace.On(face);
}
