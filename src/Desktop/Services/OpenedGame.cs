using System.Globalization;
using System.Text.RegularExpressions;

namespace Zorvik;

/// <summary>A game that the program opens with, in place of the menu.</summary>
/// <param name="Seed">Gives its dice; null for new ones.</param>
/// <param name="Until">The day and hour from which the player acts, such as 2-0840. Up to then the computer plays both sides; null
/// begins with the set-up.</param>
public sealed partial record OpenedGame(ScenarioTitle Title, SideType Player = SideType.US, int? Seed = null, string? Until = null)
{
    /// <summary>The names of the options played, as a saved game holds them.</summary>
    public string Options { get; init; } = "";

    /// <summary>Plays up to that hour, without a screen, and requests the game: who shows how it is loaded can listen from now on.</summary>
    public void Request()
    {
        if (Seed is { } seed) DiceUtil.Seed(seed);
        var scenario = Scenario.BuildScenario(Title)!;
        scenario.LoadOptionsFromString(Options);
        scenario.aiSide = Until == null ? Side.Opposite(Player) : SideType.Both;
        GE.Replace(new ScenarioLoadEvent(scenario, false));
        if (Until == null) return;

        var screen = GD.shared.screen;
        GD.shared.screen = new NoGameScreen();
        GD.NewGame(scenario);
        GD.GameSequence().Run();
        while (!IsPlayerNext()) SegmentScheduler.Step();

        // From here on he plays himself, as if he had saved in this phase.
        scenario.aiSide = Side.Opposite(Player);
        GD.Save();
        GD.shared.screen = screen;
        GE.Replace(new ScenarioLoadEvent(GD.shared.saveSlot1P, null, false));
    }

    /// <summary>Builds the requested game. It begins as soon as its map stands.</summary>
    public static void Load()
    {
        var request = GE.GetOrCreate<ScenarioLoadEvent>();
        request.onMapCreated += Begin;
        if (request.IsNewGame()) GD.NewGame(request.scenario!);
        else if (!GD.LoadGame(request.slot)) throw new InvalidOperationException(GD.shared.loadProblem);
    }

    static void Begin()
    {
        GD.hud?.ReactToGameStart();
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
    }

    bool IsPlayerNext()
    {
        var clock = GD.GameSequence();
        if (clock.scheduledSegments is not [var next]) throw new InvalidOperationException($"{Title} stands still before {Until}.");
        if (next is not BeforeSideActionRestartPointSegment || next.side != Player) return false;
        if (Moment(Clock(clock.day, clock.Hour())) >= Moment(Until!)) return true;

        // In a phase that the computer plays for him, he reads the news all the same. Only the latest are left for later.
        foreach (var entry in GD.GetLogEvents()) entry.ThisHasJustBeenReadByThisSide(Player);
        return false;
    }

    /// <exception cref="FormatException">The game doesn't last that long, or hasn't begun by then.</exception>
    public void CheckHour()
    {
        if (Until == null) return;

        // The nights hang on its map and month.
        var scenario = GD.shared.scenario = Scenario.BuildScenario(Title)!;
        var clock = new GameSequence(scenario);
        string first = Clock(1, GameSequence.HourFromTurnPhase(scenario.startTurn, 1)), last = Clock(scenario.numberOfDays, clock.LastHour());
        GD.Clear();
        if (!MomentForm().IsMatch(Until) || Moment(Until) < Moment(first) || Moment(Until) > Moment(last))
            throw new FormatException($"{Title} lasts from {first} to {last}. There is no hour {Until}.");
    }

    [GeneratedRegex("^[1-9]-[0-9]{4}$")]
    private static partial Regex MomentForm();

    static string Clock(int day, string hour) => $"{day}-{hour.Replace(":", "")}";

    static int Moment(string clock) => int.Parse(clock.Replace("-", ""), NumberStyles.None, CultureInfo.InvariantCulture);
}
