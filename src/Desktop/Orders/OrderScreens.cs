namespace Zorvik;

/// <summary>What the panels at a hex add to the tables of <see cref="ScreenTemplate"/>.</summary>
static class OrderScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
