namespace Zorvik;

/// <summary>What the menus add to the tables of <see cref="ScreenTemplate"/>.</summary>
public static class MenuScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<UIScenarioEntry>(UIScenarioEntry.Furnish),
        ScreenTemplate.Of<UILoadGameEntity>(UILoadGameEntity.Furnish),
        ScreenTemplate.Of<LoginUserInfo>(LoginUserInfo.Furnish),
        ScreenTemplate.Of<UIButtonNew2POnlineGame>(UIButtonNew2POnlineGame.Furnish),
        ScreenTemplate.Of<PlayerEntry>(PlayerEntry.Furnish),
    ];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<MainMenuViewController>(),
        ScreenTemplate.Of<HistoricalScenariosViewController>(),
        ScreenTemplate.Of<LoadSavedGameViewController>(),
        ScreenTemplate.Of<SettingsViewController>(),
        ScreenTemplate.Of<ScenarioOptionViewController>(),
        ScreenTemplate.Of<ScenarioModuleViewController>(),
        ScreenTemplate.Of<FeedbackFormWindow>(),
        ScreenTemplate.Of<LoadingScreenViewController>(sample: static _ => GE.GetOrCreate<ScenarioLoadEvent>().SetScenario(Scenario.BuildScenario(ScenarioTitle.Midway), false)),
        ScreenTemplate.Of<LoginViewController>(),
        ScreenTemplate.Of<FindOpponentViewController>(),
        ScreenTemplate.Of<PBEMViewController>(),
        ScreenTemplate.Of<ProfileViewController>(),
        ScreenTemplate.Of<StatisticsViewController>(sample: static window => window.DisplayResults(SampleStatistics())),
        ScreenTemplate.Of<InAppMessageViewController>(sample: static window => window.SetMessage(
            new() { title = "A new theatre", text = "The next version sails to the Aleutians. It opens your games as they are.", link = "https://example.org/" })),
    ];

    static OnlineGameStatisticsCache SampleStatistics()
    {
        var statistics = new OnlineGameStatisticsCache { players = 42, newGames = 17, ongoingGames = 31, scenarios = "Midway -- 9 ; CoralSea -- 6 ; Guadalcanal -- 5 ; Wake -- 4 ; SantaCruz -- 3 ; Ceylon -- 2 ; " };
        statistics.ComputeDataSynthesis();
        return statistics;
    }
}
