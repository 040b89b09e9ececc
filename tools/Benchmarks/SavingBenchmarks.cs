using BenchmarkDotNet.Attributes;
using Zorvik.WholeGames;

namespace Zorvik.Benchmarks;

/// <summary>
/// The game with the longest text, at its end: Operation FS between two computers, with every option. Its folder lies in
/// memory, so that only the work counts. A game saves 400 times, so that both files together may take 5 ms. The loading
/// screen stands for 40 frames: loading may take 100 ms. A list of 99 such games may take 50 ms.
/// </summary>
[MemoryDiagnoser]
public class SavingBenchmarks
{
    const int SlotOfTheWar = 1, Slots = 99;

    readonly string folder = GameFolder.Create();

    [GlobalSetup]
    public void WageWar()
    {
        var setup = new GameSetup(ScenarioTitle.OperationFS, Seed: 5) { Options = string.Join(',', WholeGames.Arguments.OptionsOf(ScenarioTitle.OperationFS)) };
        new PlayedGame(setup).Play(folder);
        byte[] war = File.ReadAllBytes(FileManager.PathForSaveSlot(SlotOfTheWar));
        Console.WriteLine($"The saved game is {war.Length} bytes long.");
        for (int slot = 1; slot <= Slots; slot++) FileManager.Write(FileManager.PathForSaveSlot(slot), war);
    }

    [GlobalCleanup]
    public void EndWar() => Directory.Delete(folder, recursive: true);

    [Benchmark]
    public void Save() => GD.Save();

    [Benchmark]
    public bool Load() => GD.LoadGame(SlotOfTheWar) ? true : throw new InvalidOperationException(GD.shared.loadProblem);

    [Benchmark]
    public int ListGames() => FileManager.ListOfSavedGames(GameType.Solo).Count;
}
