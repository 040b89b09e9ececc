namespace Zorvik;

/// <summary>What the loading screen is to do: build a game from a scenario, a slot or a header, or leave the current one. A new request
/// comes by <see cref="GE.Replace"/>.</summary>
public sealed class ScenarioLoadEvent : GameEvent
{
    const int NoSlot = -1;

    public HandlerList? onLoadingMapProgress, onUpdate, onMapCreated;

    public ScenarioLoadEvent() { }

    public ScenarioLoadEvent(Scenario? scenario, bool loadPreferredOptions) => SetScenario(scenario, loadPreferredOptions);

    public ScenarioLoadEvent(int slot, Scenario? scenario, bool loadPreferredOptions)
        : this(scenario, loadPreferredOptions) => this.slot = slot;

    public ScenarioLoadEvent(GameHeader? gameHeader, Scenario? scenario, bool loadPreferredOptions)
        : this(scenario, loadPreferredOptions) => SetGameHeader(gameHeader);

    /// <summary>Loads a two-player game, with the options that its header names.</summary>
    public ScenarioLoadEvent(GameHeader? gameHeader)
    {
        if (gameHeader == null) return;

        SetGameHeader(gameHeader);
        scenario = Scenario.BuildScenario(gameHeader.scenarioTitle);
        if (scenario == null) return;
        scenario.optionsAtRandom = gameHeader.optionsAtRandom;
        scenario.LoadOptionsFromString(gameHeader.options);
    }

    public Scenario? scenario { get; private set; }

    /// <summary>The header of the two-player game to load.</summary>
    public GameHeader? gameHeader { get; private set; }

    /// <summary>The saved game chosen in a list.</summary>
    public SavedGameSummary? savedGameSummary { get; private set; }

    /// <summary>The save slot to load; -1 for none.</summary>
    public int slot { get; private set; } = NoSlot;

    /// <summary>The back-up of that slot to load in place of its save; null for the save.</summary>
    public string? backUp { get; set; }

    /// <summary>How far loading is, 0 to 1.</summary>
    public float progress { get; private set; }

    public bool mapCreated { get; private set; }

    public bool unloading { get; private set; }

    /// <summary>Asks for a scenario, with the options that the player chose for it the last time.</summary>
    public void SetScenario(Scenario? scenario, bool loadPreferredOptions)
    {
        Reset();
        this.scenario = scenario;
        if (scenario == null || !loadPreferredOptions) return;

        foreach (string name in UD.GetOptionsPreferences(scenario.title))
        {
            // A name that an older version stored may no longer be an option.
            if (Option.BuildOptionFromName(name) is { } option) scenario.options[name] = option;
        }
    }

    public void SetGameHeader(GameHeader? gameHeader)
    {
        this.gameHeader = gameHeader;
        GE.GetOrCreate<MultiPlayerGameEvent>().SetGameHeader(gameHeader);
    }

    public void SetSavedGameSummary(SavedGameSummary? savedGameSummary) => this.savedGameSummary = savedGameSummary;

    public void SetProgress(float value)
    {
        progress = value;
        LogUtil.LogMessage(FormattableString.Invariant($"ScenarioLoadEvent, progress={value}"));
        onLoadingMapProgress.Tell();
    }

    public void SendMapCreated()
    {
        mapCreated = true;
        onMapCreated.Tell();
    }

    /// <summary>Marks the request as one to leave the current game.</summary>
    public void SendUnloadingMap()
    {
        progress = 0;
        unloading = true;
    }

    public void SendLoadingMap()
    {
        progress = 0;
        unloading = false;
    }

    public void SendUpdate() => onUpdate.Tell();

    public void ResetSelection() => Reset();

    public override void Reset()
    {
        progress = 0;
        mapCreated = false;
        unloading = false;
        gameHeader = null;
        savedGameSummary = null;
        scenario = null;
        slot = NoSlot;
        backUp = null;
    }

    public bool IsGameWaitingForOpponent() =>
        gameHeader is { status: GameStatusType.New, gameType: GameType.Online };

    public bool IsNewGame() =>
        gameHeader != null ? gameHeader.status == GameStatusType.New : scenario != null && slot < 0;
}
