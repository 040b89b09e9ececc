namespace Zorvik;

/// <summary>The classes of the menus that are built by name.</summary>
static class MenuScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
