namespace Zorvik;

/// <summary>What the frame of all screens adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class HudScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<TooltipManagerEntity>(TooltipManagerEntity.Furnish),
        ScreenTemplate.Of<TooltipManagerEntityData>(TooltipManagerEntityData.Furnish),
        ScreenTemplate.Of<CommandPanelButtonNotification>(CommandPanelButtonNotification.Furnish),
        ScreenTemplate.Of<UIGameMessageBox>(UIGameMessageBox.Furnish),
        ScreenTemplate.Of<UIEditText>(UIEditText.Furnish),
    ];

    public static readonly ScreenTemplate[] Windows = [];
}
