namespace Zorvik;

/// <summary>What the rule book adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class RuleBookScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<RuleSectionButton>(RuleSectionButton.Furnish),
        ScreenTemplate.Of<TutorialSearchOverlay>(),
        ScreenTemplate.Of<TutorialStrikeOverlay>(),
    ];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<RulePageViewController>(),
        ScreenTemplate.Of<MapTutorialStepsViewController>(),
    ];
}
