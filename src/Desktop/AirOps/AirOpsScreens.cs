namespace Zorvik;

/// <summary>What the air operations add to the tables of <see cref="ScreenTemplate"/>.</summary>
static class AirOpsScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<AirOperationDraggedItem>(AirOperationDraggedItem.Furnish),
        ScreenTemplate.Of<AirOperationRaidTarget>(AirOperationRaidTarget.Furnish),
    ];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<AirOpViewController>(),
        ScreenTemplate.Of<AirOperationVariableUnitPayloadWindow>(),
        ScreenTemplate.Of<AirOperationRaidTargetWindow>(),
    ];
}
