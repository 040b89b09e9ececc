namespace Zorvik;

/// <summary>What the rule book adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class RuleBookScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<RuleSectionButton>(RuleSectionButton.Furnish),
    ];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<RulePageViewController>(),
    ];
}
