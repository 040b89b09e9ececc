using Zorvik.Engine;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>Records the two films of the rule book. What they show is what the game shows: any change to a screen makes them old.</summary>
static class Films
{
    delegate FilmingHand Filming(GameOnScreen game, FilmReel reel);

    const int MostRehearsals = 500;

    public static void Record(string folder)
    {
        var search = Record(Path.Combine(folder, "AirSearch"), ScenarioTitle.Tutorial_Search, static (game, reel) => new SearchFilm(game, reel));

        // Nobody searches in the second film, but it speaks of that, too.
        string coloured = search.PictureAt(new RuleAirSearchPage().Lines.First(static line => line.Key == "AirSearch_2a").To);
        Record(Path.Combine(folder, "AirStrike"), ScenarioTitle.Tutorial_CarrierBattle, (game, reel) => new StrikeFilm(game, reel, $"../AirSearch/{coloured}"));
    }

    /// <summary>With the first dice that let all happen in time.</summary>
    static FilmReel Record(string folder, ScenarioTitle title, Filming filming)
    {
        for (int seed = 1; ; seed++)
        {
            try
            {
                Play(null, title, seed, filming);
                var reel = Play(folder, title, seed, filming);
                reel.Finish();
                return reel;
            }
            catch (FaultException fault) when (seed < MostRehearsals)
            {
                Console.WriteLine($"Not with seed {seed}. {fault.Message}");
            }
        }
    }

    /// <param name="folder">Null rehearses.</param>
    static FilmReel Play(string? folder, ScenarioTitle title, int seed, Filming filming)
    {
        string games = GameFolder.Create();
        PathUtil.SetMyDocuments(games);
        try
        {
            using var game = new GameOnScreen(title, seed: seed);
            game.Host.Resize(1280, 720);
            GE.GetOrCreate<TutorialGameEvent>().End();
            var reel = new FilmReel(game, folder);
            filming(game, reel).PlayPhase();
            return reel;
        }
        finally
        {
            Directory.Delete(games, recursive: true);
        }
    }
}
