using Zorvik.Engine;

namespace Zorvik;

/// <summary>What counters add to the tables of <see cref="ScreenTemplate"/>.</summary>
static class CounterScreens
{
    const float Size = 110;

    public static readonly ScreenTemplate[] Templates =
    [
        Counter<MapPieceUIForce, Force>(),
        Counter<MapPieceUIShip, Ship>(),
        Counter<MapPieceUIAirUnit, AirUnit>(),
        Counter<MapPieceUIAirUnitGroup, AirUnitGroup>(),
        Counter<MapPieceUIFixedAirBase, FixedAirBase>(),
        Counter<MapPieceUIAirStrike, AirStrike>(),
    ];

    static ScreenTemplate Counter<V, T>() where V : MapPieceUI<T>, new() where T : GameEntity =>
        ScreenTemplate.Of<V>(view => view.SetSize(Size));
}
