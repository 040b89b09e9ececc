namespace Zorvik;

/// <summary>The classes of the rule book that are built by name.</summary>
static class RuleBookScreens
{
    public static readonly ScreenTemplate[] Templates = [], Windows = [];
}
