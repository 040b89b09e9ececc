using System.Diagnostics;
using Zorvik.Engine;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>A game to be played by a hand.</summary>
/// <param name="Hand">One of <see cref="Known"/>.</param>
public sealed record HandGame(ScenarioTitle Title, SideType Side, int Seed, string Hand)
{
    static readonly Dictionary<string, Func<GameOnScreen, int, int, Hand>> hands = new()
    {
        ["playing"] = static (game, seed, lastPress) => new PlayingHand(game, seed) { LastPress = lastPress },
        ["restless"] = static (game, seed, lastPress) => new RestlessHand(game, seed) { LastPress = lastPress },
        ["looking"] = static (game, seed, lastPress) => new LookingHand(game, seed) { LastPress = lastPress },
    };

    public static IReadOnlyCollection<string> Known => hands.Keys;

    /// <summary>Every other seed plays with some, the same each time.</summary>
    string Options => WholeGames.Arguments.Mixed(Title, Seed).Options;

    /// <summary>What brings this game back.</summary>
    public string[] Arguments => ["--scenario", $"{Title}", "--side", $"{Side}", "--seed", $"{Seed}", "--hand", Hand];

    /// <summary>The hand that is to play it.</summary>
    public Hand Give(GameOnScreen game, int lastPress = 0) => hands[Hand](game, Seed, lastPress);

    /// <summary>Plays it and tells how it went. False when something was wrong.</summary>
    /// <param name="lastPress">Where it stops, maybe some games later; 0 for the verdict.</param>
    /// <param name="picture">Where the picture goes that is seen then; null takes none.</param>
    public bool Play(int lastPress = 0, string? picture = null)
    {
        string folder = GameFolder.Create();
        PathUtil.SetMyDocuments(folder);
        Picture.AreUnseen = picture == null;
        var watch = Stopwatch.StartNew();
        List<string> faults = [];
        Hand? hand = null;
        Budgets? budgets = null;
        try
        {
            using var game = new GameOnScreen(Title, Side, Seed, options: Options);
            budgets = game.Budgets;
            hand = Give(game, lastPress);
            faults = hand.Faults;
            PlayTo(hand, game, picture);
        }
        catch (FaultException fault)
        {
            faults.Add(fault.Message);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        Console.WriteLine($"{string.Join(" ", Arguments)}: {watch.Elapsed.TotalSeconds:0} s, {hand?.Presses} presses{string.Concat(hand?.Deeds.Select(deed => $", {deed.Key} {deed.Value}") ?? [])}");
        Console.WriteLine(budgets);
        faults.ForEach(fault => Console.WriteLine($"  {fault}"));
        return faults.Count == 0;
    }

    static void PlayTo(Hand hand, GameOnScreen game, string? picture)
    {
        try
        {
            hand.PlayGame();
            while (hand.LastPress > 0) hand.PlayAgain();
        }
        catch (LastPressException)
        {
            // Here it was to stop.
        }
        catch (Exception mistake) when (mistake is not FaultException)
        {
            // Also one in the hand itself: it has met what it doesn't expect.
            hand.Faults.Add($"Press {hand.Presses}: {mistake}");
        }
        if (picture != null) game.Host.SavePicture(picture);
    }
}
