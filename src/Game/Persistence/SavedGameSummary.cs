using System.Xml;

namespace Zorvik;

/// <summary>What a list of saved games shows of one of them.</summary>
public class SavedGameSummary
{
    /// <summary>1 to 99 for a solo game.</summary>
    public int slotNumber;

    /// <summary>The player's name for the game.</summary>
    public string? nickName = "";
    public DateTime saveDate;
    public string? fileName;

    /// <summary>The version of the program that wrote the game.</summary>
    public string? appVersion;

    /// <summary>Null for a solo game.</summary>
    public GameHeader? gameHeader;

    public GameSequence? gameSequence;
    public Scenario? scenario;

    public bool IsMultiPlayerGame() => gameHeader != null;

    public bool MayDuplicate() => gameHeader == null;

    public bool IsPlayerPartOfThisGame() => gameHeader?.IsPlayerPartOfThisGame() != false;

    /// <summary>Whether the player can only look at the game now.</summary>
    public bool ReadOnly()
    {
        if (gameSequence?.GameEnds() == true) return true;
        return gameHeader is { } header
            && (header.status == GameStatusType.Finished || header.activeSide != header.SideOfThePlayerOnThisDevice());
    }

    /// <summary>Whether the opponent can't go on without him: it is his turn, or he has been invited.</summary>
    public bool WaitsForPlayer() => gameHeader is { } header
        && (header.status == GameStatusType.Ongoing ? !ReadOnly() : header.MayBeJoinedOnThisDevice() && header.IsPlayerPartOfThisGame());

    /// <summary>The side that the player on this device plays.</summary>
    public SideType PlayerSide()
    {
        if (scenario == null) return SideType.None;
        if (gameHeader != null) return gameHeader.SideOfThePlayerOnThisDevice();
        if (scenario.options.ContainsKey(Constants.ScenarioOption_USAI)) return SideType.Japanese;
        if (scenario.aiSide != SideType.None) return Side.Opposite(scenario.aiSide);
        return scenario.Sides() is [_, var second, ..] ? second : SideType.Both;
    }

    public void SetScenario(Scenario? newScenario) => scenario = newScenario;

    /// <summary>A game that has only been agreed on knows its scenario by the header.</summary>
    public Scenario? GetScenario()
    {
        if (scenario != null || gameHeader == null) return scenario;

        scenario = Scenario.BuildScenario(gameHeader.scenarioTitle);
        if (scenario != null) scenario.optionsAtRandom = gameHeader.optionsAtRandom;
        scenario?.LoadOptionsFromString(gameHeader.options);
        return scenario;
    }

    public GameSequence? GetGameSequence() =>
        gameSequence ?? (GetScenario() is { } known ? new GameSequence(known) : null);

    /// <summary>The summary of a copy in another slot.</summary>
    public SavedGameSummary Clone(int slot) => new()
    {
        slotNumber = slot,
        nickName = nickName,
        scenario = scenario,
        gameSequence = gameSequence,
    };

    // Reading. What can't be read is missing in the list, and the rest is shown.

    public void ReadFile(string path)
    {
        // Building a scenario may take rolls, but not from the game that waits behind the list.
        using var dice = DiceUtil.OtherDice(0);
        try
        {
            using var text = FileManager.OpenGame(path);
            using var reader = XMLParser.ReaderOf(text);
            new GameDataSummaryXMLParser { summary = this }.Parse(reader);
        }
        catch (Exception e) when (FileManager.IsRefusal(e) || e is XmlException)
        {
            LogUtil.LogMessage($"{fileName ?? "A game"} can't be read, the list shows what is known of it: {e.Message}");
        }
    }
}
