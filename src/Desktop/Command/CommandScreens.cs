namespace Zorvik;

/// <summary>What the command of the turn adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class CommandScreens
{
    public static readonly ScreenTemplate[] Templates = [];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<InGameMenuViewController>(),
    ];
}
