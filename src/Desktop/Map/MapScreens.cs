namespace Zorvik;

/// <summary>What the map adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class MapScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
