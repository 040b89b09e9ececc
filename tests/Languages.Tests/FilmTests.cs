using Zorvik.Engine;

namespace Zorvik.Tests;

public class FilmTests
{
    /// <summary>What a reader sees at these seconds. The end of a subtitle is no longer its time.</summary>
    [TestCase(RuleType.Rule_AirSearch, "0 - | 1 AirSearch_AirOpShortcut | 7.1 - | 9 AirSearch_1 | 127.5 - | 128.1 Force_Level_6 | 163 AirUnit_AlliedPlanes_15")]
    [TestCase(RuleType.Rule_AirStrike, "0 - | 5 AirStrike_Video_1 | 157 AirStrike_Video_10 | 159 - | 175 - | 177 AirStrike_Video_11 | 0.5 -")]
    public void EachSubtitleHasItsTime(RuleType chapter, string moments)
    {
        using var evening = new Evening();
        evening.Press("MainMenuRulesButton");
        evening.Host.Scene.Interface.Find<RuleMainPage>(inactive: false)!.GoToRule(chapter);
        evening.Host.Run(2);
        var player = evening.Host.Scene.Interface.Find<RuleVideoPlayer>(inactive: false)!;
        var film = player.Node.Find<Film>()!;
        evening.Press("RuleVideoPlayer_Play");
        Assert.Multiple(() =>
        {
            foreach (string[] moment in moments.Split(" | ").Select(static moment => moment.Split(' ')))
            {
                player.Node.Find<ValueSlider>()!.Value = float.Parse(moment[0]) / film.Length;
                evening.Host.Run(3);
                string expected = moment[1] == "-" ? "" : L.Str(moment[1]);
                string seen = player.Node.Child("Subtitle")!.Find<TextLabel>()!.Text;
                Assert.That(seen.TrimEnd('.'), Is.EqualTo(expected.TrimEnd('.')).IgnoreCase, $"after {moment[0]} seconds");
                Assert.That(seen == "" || !char.IsLower(seen[0]) && seen.EndsWith('.'), $"{seen} isn't a sentence.");
            }
        });

        // While something is said, it is also shown.
        var shown = FilmMoment.Read(film.Folder);
        foreach (var (from, to, key) in player.Node.FindUp<RuleFilmPage>()!.Lines)
            Assert.That(shown.Exists(moment => moment.At >= from - 1 && moment.At < to), $"Nothing happens during {key}.");

        // Played to the end, it begins anew, as fast as before.
        film.Time = film.Length - 0.1f;
        evening.Host.Run(30);
        evening.Press("RuleVideoPlayer_Play");
        evening.Host.Run(TimeSpan.FromSeconds(2));
        Assert.That(film.Time, Is.EqualTo(2).Within(0.3));
    }
}
