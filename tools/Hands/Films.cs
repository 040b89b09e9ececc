using Zorvik.Engine;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>Records the two films of the rule book. What they show is what the game shows: any change to a screen makes them old.</summary>
static class Films
{
    /// <summary>In the first, a fleet is found soon, and from then on seen more clearly with each phase. In the second, the player attacks
    /// before the enemy does.</summary>
    const int SeedOfSearch = 23, SeedOfStrike = 9;

    public static void Record(string folder)
    {
        var search = Record(Path.Combine(folder, "AirSearch"), ScenarioTitle.Tutorial_Search, SeedOfSearch, static (game, reel) => new SearchFilm(game, reel));

        // Nobody searches in the second film, but it speaks of that, too.
        string coloured = search.PictureAt(new RuleAirSearchPage().Lines.First(static line => line.Key == "AirSearch_2a").To);
        Record(Path.Combine(folder, "AirStrike"), ScenarioTitle.Tutorial_CarrierBattle, SeedOfStrike, (game, reel) => new StrikeFilm(game, reel, $"../AirSearch/{coloured}"));
    }

    static FilmReel Record(string folder, ScenarioTitle title, int seed, Func<GameOnScreen, FilmReel, FilmingHand> hand)
    {
        string games = GameFolder.Create();
        PathUtil.SetMyDocuments(games);
        using var game = new GameOnScreen(title, seed: seed);
        game.Host.Resize(1280, 720);
        GE.GetOrCreate<TutorialGameEvent>().End();
        var reel = new FilmReel(game, folder);
        hand(game, reel).PlayPhase();
        reel.Finish();
        Directory.Delete(games, recursive: true);
        return reel;
    }
}
