namespace Zorvik;

/// <summary>What the battle view adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class BattleScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
