namespace Zorvik;

/// <summary>The classes of the map that are built by name.</summary>
static class MapScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
