namespace Zorvik;

/// <summary>What the battle view adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class BattleScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<DamageReportWindowUnit>(DamageReportWindowUnit.Furnish),
    ];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<BattleViewController>(sample: static _ => BattleViewController.ReplayNewest()),
        ScreenTemplate.Of<DamageReportWindow>(),
        ScreenTemplate.Of<OrganizeTaskForceViewController>(sample: static view => view.ShowExample()),
    ];
}
