namespace Zorvik;

/// <summary>The classes of the battle view that are built by name.</summary>
static class BattleScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
