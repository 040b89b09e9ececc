namespace Zorvik;

/// <summary>What the menus add to the tables of <see cref="ScreenTemplate"/>.</summary>
static class MenuScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
