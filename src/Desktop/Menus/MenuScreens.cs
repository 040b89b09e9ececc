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
        ScreenTemplate.Of<LoadingScreenViewController>(),
        ScreenTemplate.Of<LoginViewController>(),
        ScreenTemplate.Of<FindOpponentViewController>(),
        ScreenTemplate.Of<PBEMViewController>(),
        ScreenTemplate.Of<ProfileViewController>(),
        ScreenTemplate.Of<StatisticsViewController>(),
        ScreenTemplate.Of<InAppMessageViewController>(),
    ];
}
