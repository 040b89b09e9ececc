namespace Zorvik;

/// <summary>Short road to the user data.</summary>
public static class UD
{
    /// <summary>The settings at hand. Games that must not reach into each other bring new ones.</summary>
    public static UserData shared { get; set; } = new();

    public static void Save() => shared.Save();

    public static string GetLanguage() => shared.language;

    public static User GetOnlineUser() => shared.user;

    public static User GetPBEMUser() => new() { email = shared.email, name = shared.userName };

    /// <summary>The player of this device in a game of that type.</summary>
    public static Player ThisPlayer(GameType type) => new()
    {
        user = type switch
        {
            GameType.Online => GetOnlineUser(),
            GameType.PBEM => GetPBEMUser(),
            _ => new User(),
        },
    };

    public static void AddPlayer(Player? player) => shared.AddPlayer(player);
    public static void UpdatePlayer(Player? player) => shared.UpdatePlayer(player);

    public static void SetLastGameSolo(int slot) => shared.SetLastGame(solo: slot);
    public static void SetLastGamePBEM(string gameName) => shared.SetLastGame(byEmail: gameName);
    public static void SetLastGame2P(string gameName) => shared.SetLastGame(online: gameName);
    public static bool LastGameWasPBEM() => shared.lastGameID_PBEM != null;
    public static bool LastGameWas2P() => shared.lastGameID_2P != null;

    public static bool AchievementDone(string mark) => shared.achievements.Contains(mark);
    public static void AddAchievementAndSave(string mark) => shared.AddAchievementAndSave(mark);

    public static List<string> GetOptionsPreferences(ScenarioTitle title) =>
        [.. shared.stickyOptions.GetValueOrDefault(title) ?? []];

    public static void RecordOptionsPreferences(ScenarioTitle title, List<string> options) =>
        shared.RecordOptionsPreferences(title, options);

    public static void RecordOptionsPreferences(Scenario scenario) =>
        shared.RecordOptionsPreferences(scenario.title, scenario.options.Keys);

    public static void SetCommandType(AirOperationCommandType type) => shared.SetCommandType(type);

    /// <summary>Play by e-mail is switched off; games of that type can still be read.</summary>
    public static bool MayPBEM() => false;

    public static bool LimitOfOnlineGamesReached() => shared.LimitOfOnlineGamesReached();
    public static void ResetOnlineGames() => shared.onlineGameIDs = [];
    public static void ResetNewOnlineGames() => shared.newOnlineGameIDs = [];
    public static void CreateOnlineGame(string gameName) => shared.CreateOnlineGame(gameName);
    public static void PlayOnlineGame(string gameName) => shared.PlayOnlineGame(gameName);
    public static void LeaveOnlineGame(string gameName) => shared.LeaveOnlineGame(gameName);
}
