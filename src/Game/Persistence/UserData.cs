namespace Zorvik;

/// <summary>What the player has chosen and achieved, across all games.</summary>
public class UserData
{
    public string language = "EN";
    public int screenWidth = 1920, screenHeight = 1080;
    public int screenRefreshRate;
    public bool fullScreen = true;
    public bool toolTips = true;
    public bool rangeSimulator = true;
    public string email = "";
    public string userName = "me";
    public string? cloudID;
    public bool automaticSeaPlanes = true;
    public bool basicFogOfWar = true;
    public bool noSubs = true;
    public bool noWind;

    /// <summary>0 silent to 1 full.</summary>
    public float soundsVolume = 0.5f, musicVolume = 0.5f;

    /// <summary>The part of a strike, in percent, that aims at its core target.</summary>
    public int autoTargeting_A2S_minimumPercentCoreTarget = 90;
    public TacticAirStrikeDistributionType autoTargeting_A2S_distribution = TacticAirStrikeDistributionType.Compact;
    public AirOperationCommandType airOpDragDropMode = AirOperationCommandType.MoveStack;

    /// <summary>The slot of the last solo game; -1 when the last game was none.</summary>
    public int lastGameID_1P = -1;
    public string? lastGameID_PBEM, lastGameID_2P;
    public List<string> achievements = [];

    /// <summary>The options last chosen for each scenario.</summary>
    public Dictionary<ScenarioTitle, List<string>> stickyOptions = [];
    public List<string> onlineGameIDs = [];
    public List<string> newOnlineGameIDs = [];
    public User user = new();
    public Dictionary<string, Player> playersByEmail = [];
    public Dictionary<string, Player> playersByCloudID = [];
}

/// <summary>Short road to the user data.</summary>
public static class UD
{
    /// <summary>The settings at hand. Games that must not reach into each other bring new ones.</summary>
    public static UserData shared { get; set; } = new();

    public static string GetLanguage() => shared.language;

    public static User GetOnlineUser() => shared.user;

    /// <summary>The player of this device in a game of that type.</summary>
    public static Player ThisPlayer(GameType type) => new()
    {
        user = type switch
        {
            GameType.Online => shared.user,
            GameType.PBEM => new User { email = shared.email },
            _ => new User(),
        },
    };

    public static List<string> GetOptionsPreferences(ScenarioTitle title) =>
        [.. shared.stickyOptions.GetValueOrDefault(title) ?? []];

    /// <summary>Keeps the variants chosen for a scenario. The features are remembered for all of them together.</summary>
    public static void RecordOptionsPreferences(ScenarioTitle title, List<string> options) =>
        shared.stickyOptions[title] = options.FindAll(option => Option.BuildOptionFromName(option) is { isFeature: false });

    public static void SetCommandType(AirOperationCommandType type) => shared.airOpDragDropMode = type;
}
