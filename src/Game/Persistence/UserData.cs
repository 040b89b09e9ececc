namespace Zorvik;

/// <summary>What the player has chosen and achieved, across all games.</summary>
public partial class UserData
{
    const int maximumNumberOfOnlineGamePerPlayer = 20;

    public string language = "EN";
    public int screenWidth = 1920, screenHeight = 1080;

    /// <summary>0 leaves it to the system.</summary>
    public int screenRefreshRate;
    public bool fullScreen = true;
    public bool toolTips = true;

    /// <summary>The map measures distances. On a small screen that would be in the way.</summary>
    public bool rangeSimulator = !SystemUtil.isOnMobileDevice;
    public string email = "";
    public string userName = "me";

    /// <summary>An account of an older version; kept for it.</summary>
    public string? cloudID;
    public bool automaticSeaPlanes = true;
    public bool basicFogOfWar = true;
    public bool noSubs = true;
    public bool noWind;

    /// <summary>0 silent to 1 full.</summary>
    public float soundsVolume = 0.5f, musicVolume = 0.5f;

    /// <summary>The part of a strike, in percent, that aims at its core target.</summary>
    public int autoTargeting_A2S_minimumPercentCoreTarget = 90;

    /// <summary>How a new strike spreads over its targets. By hand each strike is spread by itself.</summary>
    public TacticAirStrikeDistributionType autoTargeting_A2S_distribution
    {
        get;
        set => field = value == TacticAirStrikeDistributionType.Manual ? TacticAirStrikeDistributionType.Compact : value;
    } = TacticAirStrikeDistributionType.Compact;

    public AirOperationCommandType airOpDragDropMode = AirOperationCommandType.MoveStack;

    /// <summary>The slot of the last solo game; -1 when the last game was none.</summary>
    public int lastGameID_1P = -1;
    public string? lastGameID_PBEM, lastGameID_2P;

    /// <summary>Marks of what the player has done or read.</summary>
    public List<string> achievements = [];

    /// <summary>The options last chosen for each scenario.</summary>
    public Dictionary<ScenarioTitle, List<string>> stickyOptions = [];

    /// <summary>The player's online games, and those that wait for an opponent.</summary>
    public List<string> onlineGameIDs = [], newOnlineGameIDs = [];

    // The address book of opponents
    public Dictionary<string, Player> playersByEmail = [];
    public Dictionary<string, Player> playersByCloudID = [];

    // Settings: changed, kept and told

    public void SetLanguage(string code)
    {
        LogUtil.LogMessage("User Data - SetLanguage=" + code);
        language = code;
        Save();
        SendLanguage();
    }

    public void SendLanguage()
    {
        LogUtil.LogMessage("User Data - sendLanguage=" + language);
        L.SetLocaleFromLanguage(language);
        Options.SetNewLanguage();
    }

    public void SetResolution(int width, int height, bool fullScreen, int refreshRate)
    {
        (screenWidth, screenHeight) = (width, height);
        this.fullScreen = fullScreen;
        screenRefreshRate = refreshRate;
        Save();
        Options.ApplyResolution();
    }

    public void SetFullScreen(bool state) => SetResolution(screenWidth, screenHeight, state, refreshRate: 0);

    public void SetSoundsVolume(float volume)
    {
        soundsVolume = volume;
        Save();
        Options.SetSoundsVolume();
    }

    public void SetMusicVolume(float volume)
    {
        musicVolume = volume;
        Save();
        Options.SetMusicVolume();
    }

    static OptionGameEvent Options => GE.GetOrCreate<OptionGameEvent>();

    public void SetAutomaticSeaPlanes(bool state)
    {
        automaticSeaPlanes = state;
        GD.shared.FollowSettings();
        Save();
        Options.SetSeaPlanesAutomationChanged();
    }

    public void SetBasicFogOfWar(bool state)
    {
        basicFogOfWar = state;
        Save();
    }

    public void SetNoSubs(bool state)
    {
        noSubs = state;
        Save();
    }

    public void SetNoWind(bool state)
    {
        noWind = state;
        Save();
    }

    public void SetEmail(string address)
    {
        email = address;
        Save();
    }

    public void SetUserName(string name)
    {
        userName = name;
        Save();
    }

    public void SetRange(bool state)
    {
        rangeSimulator = state;
        Save();
    }

    public void SetCommandType(AirOperationCommandType type)
    {
        airOpDragDropMode = type;
        Save();
    }

    // The address book

    /// <summary>Null for nobody known. An account's identifier goes before an address.</summary>
    public Player? GetPlayer(string? key) =>
        key == null ? null : playersByCloudID.GetValueOrDefault(key) ?? playersByEmail.GetValueOrDefault(key);

    public void AddPlayer(Player? player)
    {
        if (Enter(player)) Save();
    }

    /// <summary>False for a player who is known already, or can't be told from others.</summary>
    bool Enter(Player? player) => player switch
    {
        null => false,
        { cloudID: not "" } => playersByCloudID.TryAdd(player.cloudID, player),
        { email: not "" } => playersByEmail.TryAdd(player.email, player),
        _ => false,
    };

    public void UpdatePlayer(Player? player)
    {
        if (player == null || GetPlayer(player.cloudID) != null || GetPlayer(player.email) == null) return;

        playersByEmail[player.email] = player;
        Save();
    }

    public void DeletePlayer(string address)
    {
        if (playersByEmail.Remove(address)) Save();
    }

    // Games and marks

    public void SetLastGame(int solo = -1, string? byEmail = null, string? online = null) =>
        (lastGameID_1P, lastGameID_PBEM, lastGameID_2P) = (solo, byEmail, online);

    public void AddAchievementAndSave(string mark)
    {
        if (achievements.Contains(mark)) return;

        achievements.Add(mark);
        Save();
        GE.GetOrCreate<UserGameEvent>().UpdateAchievement();
    }

    /// <summary>Keeps the variants chosen for a scenario. The features are remembered for all of them together.</summary>
    public void RecordOptionsPreferences(ScenarioTitle title, IEnumerable<string> options)
    {
        stickyOptions[title] = [.. options.Where(option => Option.BuildOptionFromName(option) is { isFeature: false })];
        Save();
    }

    public bool LimitOfOnlineGamesReached() => onlineGameIDs.Count + newOnlineGameIDs.Count > maximumNumberOfOnlineGamePerPlayer;

    public void CreateOnlineGame(string gameName) => Enter(gameName, newOnlineGameIDs);

    public void PlayOnlineGame(string gameName) => Enter(gameName, onlineGameIDs);

    void Enter(string gameName, List<string> games)
    {
        if (games.Contains(gameName)) return;

        games.Add(gameName);
        Save();
    }

    public void LeaveOnlineGame(string gameName)
    {
        newOnlineGameIDs.Remove(gameName);
        onlineGameIDs.Remove(gameName);
        Save();
    }
}
