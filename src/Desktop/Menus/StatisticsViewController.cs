using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is played online.</summary>
public sealed class StatisticsViewController : SubWindowViewController
{
    /// <summary>Below the totals there is room for so many scenarios; the others stand on the right.</summary>
    const int ScenariosOnTheLeft = 5;

    TextLabel subTitle = null!, textLeft = null!, textRight = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("StatisticsViewController", 900);
        subTitle = column.Write("", 18);
        subTitle.Colour = Scene.Theme.FaintInk;
        var halves = column.Columns(2);
        (textLeft, textRight) = (halves[0].Write(""), halves[1].Write(""));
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
        subTitle.Text = $"{L.Str("Stats_Period")}: {GameManager.OutdatedThresholdDays} - {L.Str("Stats_Update")}";
        textLeft.Text = $"{L.Str("Stats_ActivePlayers")}: {stats.players}\n{L.Str("Stats_NewGames")}: {stats.newGames}\n{L.Str("Stats_OngoingGames")}: {stats.ongoingGames}\n\n"
            + Lines(stats, stats.orderedPlayedScenarios.Take(ScenariosOnTheLeft));
        textRight.Text = Lines(stats, stats.orderedPlayedScenarios.Skip(ScenariosOnTheLeft));
    }

    static string Lines(OnlineGameStatisticsCache stats, IEnumerable<ScenarioTitle> titles) =>
        string.Concat(titles.Where(stats.playedScenarios.ContainsKey).Select(title => $"{Scenario.DisplayTitle(title)}: {stats.playedScenarios[title]}\n"));
}
