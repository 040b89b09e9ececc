using Zorvik.WholeGames;

namespace Zorvik.Tests;

/// <summary>Games that go on after the program has ended, in whatever way.</summary>
public sealed class ResumedGameTests
{
    // Loaded again and again

    static IEnumerable<GameSetup> Games =>
    [
        // With reinforcements announced.
        new(ScenarioTitle.Wake, Seed: 3) { Human = SideType.Japanese, GivesOrders = true },
        new(ScenarioTitle.CoralSea, Seed: 1),
        new(ScenarioTitle.Midway, Seed: 4)
        {
            Human = SideType.US,
            GivesOrders = true,
            Options = string.Join(',', Scenario.AvailableFeatureModules().Select(module => module.name)),
        },
    ];

    /// <summary>Also the saves made while battles are shown and while the player gives his orders.</summary>
    [TestCaseSource(nameof(Games))]
    public void LoadedGameGoesOnLikeTheOther(GameSetup setup) => Compare(setup, loads: 0.15);

    [Explicit("All scenarios take minutes for each seed")]
    [Test]
    public void EveryGameGoesOnLikeTheOther([Range(1, 20)] int seed) =>
        Assert.Multiple(() => Arguments.AllScenarios.ForEach(title => Compare(Arguments.Mixed(title, seed), loads: 0.5)));

    /// <param name="loads">The share of its saves from which the second game goes on.</param>
    static void Compare(GameSetup setup, double loads)
    {
        var saves = new List<int[]>();
        Play(setup, save =>
        {
            saves.Add(Lines(save));
            return false;
        });

        var dice = new Random(setup.Seed);
        int compared = 0;
        string? difference = null;
        Play(setup, save =>
        {
            if (difference != null) return false;

            int line = compared == saves.Count ? 0 : FirstDifference(Lines(save), saves[compared]);
            if (line >= 0) difference = $"{setup} differs at {PlayedGame.Clock()} in line {line} of save {compared}: {save.Split('\n').ElementAtOrDefault(line)}";
            compared++;
            return dice.NextDouble() < loads;
        });
        Assert.That(difference, Is.Null);
        Assert.That(compared, Is.EqualTo(saves.Count));
    }

    // Some hundred saves of a million characters would be too much to keep.
    static int[] Lines(string save) => [.. save.Split('\n').Select(line => line.GetHashCode())];

    /// <summary>-1 when there is none.</summary>
    static int FirstDifference(int[] lines, int[] others) =>
        lines.AsSpan().SequenceEqual(others) ? -1 : lines.AsSpan().CommonPrefixLength(others);

    /// <param name="lookAtSave">Is given each save, without the game's name. The game is loaded from it where the answer is true.</param>
    static void Play(GameSetup setup, Func<string, bool> lookAtSave)
    {
        string folder = GameFolder.Create();
        string last = "";
        try
        {
            var game = new PlayedGame(setup)
            {
                IsInterrupted = () =>
                {
                    // As a command saves that uncovers an enemy.
                    if (GD.GameSequence().isPlayerActing) GD.Save();

                    string path = FileManager.PathForSaveSlot(GD.shared.saveSlot1P);
                    string save = File.Exists(path) ? SavedDigest.Remove(SavedWar.Nameless(File.ReadAllText(path))) : "";
                    if (save == last) return false;

                    last = save;
                    return lookAtSave(save);
                },
            };
            game.Play(folder);
            Assert.That(game.BrokenRules, Is.Empty);
        }
        finally
        {
            GD.Clear();
            LogUtil.InitLogs();
            DataFolder.Return();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>The player is asked for nothing, so nobody may notice: neither the dice nor the enemy.</summary>
    [TestCaseSource(nameof(Games))]
    public void KeptOrdersChangeNoGame(GameSetup setup) => AreEqualWithKeptOrders(setup, kills: 0.1);

    [Explicit("All scenarios take minutes for each seed")]
    [Test]
    public void KeptOrdersChangeNoGameAtAll([Range(1, 20)] int seed) => Assert.Multiple(() =>
    {
        foreach (var title in Arguments.AllScenarios)
            AreEqualWithKeptOrders(new(title, seed) { Human = seed % 2 == 0 ? SideType.US : SideType.Japanese, GivesOrders = true }, kills: 0.1);
    });

    /// <param name="kills">The share of the orders after which only what is on the disk is left.</param>
    static void AreEqualWithKeptOrders(GameSetup setup, double kills)
    {
        var dice = new Random(setup.Seed);
        int kept = 0;
        string undisturbed = Verdict(static () => false), killed = Verdict(() =>
        {
            if (!GD.GameSequence().isPlayerActing) return false;

            GD.shared.SaveOrders();
            GD.shared.AwaitOrders();
            kept++;
            return dice.NextDouble() < kills;
        });
        Assert.That(killed, Is.EqualTo(undisturbed), $"{setup} with {kept} saves");

        string Verdict(Func<bool> isKilled)
        {
            string folder = GameFolder.Create();
            try
            {
                var game = new PlayedGame(setup) { IsInterrupted = isKilled };
                game.Play(folder);
                Assert.That(game.BrokenRules, Is.Empty);
                return game.LastSave;
            }
            finally
            {
                GD.Clear();
                LogUtil.InitLogs();
                DataFolder.Return();
                Directory.Delete(folder, recursive: true);
            }
        }
    }

    // Killed

    /// <summary>The process tells of each phase that is over. The next one may go on from none before it.</summary>
    [TestCase(15)]
    [TestCase(1000, Explicit = true)]
    public void KilledProgramKeepsItsLastPhase(int kills)
    {
        const int KillsInAGame = 5, Players = 4;

        var games = Enumerable.Range(0, kills / KillsInAGame).Select(seed => Arguments.Mixed(Arguments.AllScenarios[seed % Arguments.AllScenarios.Count], seed));
        Parallel.ForEach(games, new ParallelOptions { MaxDegreeOfParallelism = Players }, setup =>
        {
            string folder = GameFolder.Create();
            try
            {
                using var process = new PlayingProcess();
                var moments = new Random(setup.Seed);
                for (int kill = 1; kill <= KillsInAGame; kill++)
                    Assert.That(process.Play(setup, folder, moments.NextDouble() * kill / KillsInAGame)?.BrokenRules, Is.Null.Or.Empty, setup.ToString());
            }
            finally
            {
                Directory.Delete(folder, recursive: true);
            }
        });
    }
}
