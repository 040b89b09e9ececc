namespace Zorvik;

/// <summary>The classes of the frame of all screens that are built by name.</summary>
static class HudScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
