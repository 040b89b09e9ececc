namespace Zorvik;

/// <summary>What the command of the turn adds to the tables of <see cref="ScreenTemplate"/>.</summary>
static class CommandScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<ScenarioOptionEntry>(ScenarioOptionEntry.Furnish),
        ScreenTemplate.Of<VictoryViewScoreDataEntry>(VictoryViewScoreDataEntry.Furnish),
        ScreenTemplate.Of<UIInGameEvent>(UIInGameEvent.Furnish),
        ScreenTemplate.Of<EventLogViewEntity>(EventLogViewEntity.Furnish),
        ScreenTemplate.Of<ScenarioInfoReinforcementDataEntry>(ScenarioInfoReinforcementDataEntry.Furnish),
        ScreenTemplate.Of<VictoryReportWindowUnit>(VictoryReportWindowUnit.Furnish),
    ];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<InGameMenuViewController>(),
        ScreenTemplate.Of<ScenarioInfoViewController>(),
        ScreenTemplate.Of<YourTurnToPlaySubWindow>(),
        ScreenTemplate.Of<VictoryViewController>(),
        ScreenTemplate.Of<LogViewController>(),
        ScreenTemplate.Of<MessageSubwindowViewController>(),
        ScreenTemplate.Of<SavedGameRenameDuplicateWindow>(sample: static window => window.Set()),
        ScreenTemplate.Of<NextPhasePassWindow>(),
        ScreenTemplate.Of<MapFilterWindow>(),
    ];
}
