using static Zorvik.Constants;

namespace Zorvik.Tests;

public sealed class BattleSceneTests
{
    const string Night = "night";

    /// <summary>Below a closed sky, only the night makes a difference.</summary>
    [TestCase(WeatherType.Clear, ExpectedResult = 4)]
    [TestCase(WeatherType.Cloud, ExpectedResult = 4)]
    [TestCase(WeatherType.Rain, ExpectedResult = 2)]
    [TestCase(WeatherType.MajorStorm, ExpectedResult = 2)]
    public int TheSeaShowsHourAndWeather(WeatherType weather)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        var movie = GD.shared.battleMovies.Values.OfType<A2SBattleMovie>().First();
        string[] hours = ["06:00", "12:00", "19:00", Night];
        var seen = hours.Select(Seen).ToList();
        Assert.That(hours.Select(Seen), Is.EqualTo(seen), "watched again");
        string pictures = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.MiscellaneousSpriteBundleName);
        Assert.That(seen, Has.All.Matches<(string Title, SceneryLook)>(scene => AM.Has(pictures, scene.Title)));
        return seen.Distinct().Count();

        (string Title, SceneryLook) Seen(string hour)
        {
            var start = movie.Battle("Start")!;
            (start.weather, start.isNight) = (weather, hour == Night);
            GD.GetLogEvents().OfType<BattleStartedLogEvent>().Single(begin => begin.battleNumber == movie.battleNumber).hour = hour;
            GD.shared.currentBattleViewMode = BattleView_Mode_LogReview;
            GD.SetCurrentA2SBattleMovie(movie.battleNumber, true);
            var scene = game.Hud.CurrentWindow()!.Node.Find<Scenery>()!;
            game.Press(Zorvik.Engine.Key.Escape);
            return (scene.Title!, scene.Look);
        }
    }

    /// <summary>The player sees from the start what his bombs will meet.</summary>
    [Test]
    public void AircraftStandOnEnemyDecksFromTheStart()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        var movie = GD.shared.battleMovies.Values.OfType<A2SBattleMovie>().First();
        foreach (var carrier in ((A2SBattle)movie.Battle("Start")!).ships.OfType<Carrier>()) carrier.planesOnDeck = true;
        GD.shared.currentBattleViewMode = BattleView_Mode_LogReview;
        GD.SetCurrentA2SBattleMovie(movie.battleNumber, true);
        game.Host.Run(2);
        var decks = game.Hud.CurrentWindow()!.Node.All<MapPieceUIShip>(inactive: false).Where(static view => view.Entity is Carrier)
            .Select(static view => view.Node.Get<CounterFace>()!.Find<MapPieceComponentPlanesOnDeck>()!.isVisible);
        Assert.That(decks, Is.Not.Empty.And.All.True);
    }
}
