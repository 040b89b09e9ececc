namespace Zorvik;

/// <summary>What the air operations add to the tables of <see cref="ScreenTemplate"/>.</summary>
static class AirOpsScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
