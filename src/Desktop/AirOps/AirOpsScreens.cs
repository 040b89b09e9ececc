namespace Zorvik;

/// <summary>The classes of the air operations that are built by name.</summary>
static class AirOpsScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
