using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is played online.</summary>
public sealed class StatisticsViewController : SubWindowViewController
{
    const float NumberWidth = 80;

    TextLabel subTitle = null!;
    Node totals = null!, scenarios = null!;
    OnlineGameStatisticsCache? shown;

    protected override void OnCreate()
    {
        var column = this.Dialogue("StatisticsViewController", 1100);
        subTitle = column.Write("", 18);
        subTitle.Colour = Scene.Theme.FaintInk;
        var halves = column.Columns(2);
        (totals, scenarios) = (halves[0], halves[1]);
        foreach (var half in halves) half.Get<Column>()!.Spacing = 6;
        this.Answers("MessageBox_Ok");
    }

    protected override void OnEnableView()
    {
        GE.GetOrCreate<UserGameEvent>().onLogout += OnLogOut;
        if (hasBeenInitialized && CloudUtil.IsServerKnown()) UpdateData();
    }

    protected override void OnHide() => GE.GetOrCreate<UserGameEvent>().onLogout -= OnLogOut;

    void OnLogOut() => OnClose();

    void UpdateData() => GM.GetStatistics((type, stats) =>
    {
        if (type == GameManagerReturnType.OK && stats != null && !Destroyed) DisplayResults(stats);
    });

    public void DisplayResults(OnlineGameStatisticsCache stats)
    {
        shown = stats;
        UpdateView();
    }

    public override void UpdateView()
    {
        if (shown is not { } stats) return;

        subTitle.Text = L.Str("Stats_Period", GameManager.OutdatedThresholdDays);
        totals.DestroyChildren();
        Heading(totals, "Stats_Games");
        Line(totals, L.Str("Stats_ActivePlayers"), stats.players);
        Line(totals, L.Str("Stats_NewGames"), stats.newGames);
        Line(totals, L.Str("Stats_OngoingGames"), stats.ongoingGames);
        scenarios.DestroyChildren();
        Heading(scenarios, "Stats_Scenarios");
        foreach (var title in stats.orderedPlayedScenarios.Where(stats.playedScenarios.ContainsKey)) Line(scenarios, Scenario.DisplayTitle(title), stats.playedScenarios[title]);
    }

    static void Heading(Node column, string text) => column.Write(L.Str(text), 24).IsHeading = true;

    static void Line(Node column, string name, int number)
    {
        var line = column.Line(28);
        line.Put(new TextLabel { Text = name, Align = new(0, 0.5f), MaxLines = 1 }, height: 28);
        line.Put(new TextLabel { Text = $"{number}", Align = new(1, 0.5f) }, NumberWidth, 28);
    }
}
