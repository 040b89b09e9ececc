namespace Zorvik;

/// <summary>The classes of the frame of all screens that are built by name.</summary>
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

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<InGameMenuViewController>(),
    ];
}
