using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// A game late in a long war, some 1.5 million characters. Its folder lies in memory, so that only the work counts. A game
/// saves 400 times, so that both files together may take 5 ms. The loading screen stands for 40 frames: loading may take
/// 100 ms. A list of 99 such games may take 50 ms.
/// </summary>
[MemoryDiagnoser]
public class SavingBenchmarks
{
    const int LengthOfALongWar = 1_500_000;
    const int SlotOfTheWar = 1;

    string folder = "";

    [GlobalSetup]
    public void WageWar()
    {
        folder = Directory.CreateDirectory(Path.Combine(Directory.Exists("/dev/shm") ? "/dev/shm" : Path.GetTempPath(), "Quorvane" + Environment.ProcessId)).FullName;
        PathUtil.SetMyDocuments(folder);
        DiceUtil.Seed(1942);
        GD.NewGame(new MidwayScenario { aiSide = SideType.Both });
        FightOn();
        GD.Save();
        foreach (int slot in Enumerable.Range(2, 98)) FileManager.Write(FileManager.PathForSaveSlot(slot), File.ReadAllBytes(FileManager.PathForSaveSlot(SlotOfTheWar)));
    }

    [GlobalCleanup]
    public void EndWar() => Directory.Delete(folder, recursive: true);

    static void FightOn()
    {
        var forces = GD.GetForces();
        Force attackers = forces.First(force => force.IsUS() && force.IsCarrier()), defenders = forces.First(force => !force.IsUS() && force.IsCarrier());
        attackers.previousHexNumber = attackers.hexNumber;
        var battle = new SurfaceBattle { hexNumber = defenders.hexNumber, closeReaction = Constants.CloseReaction_E };
        battle.SetAttackingForce(attackers);
        battle.SetDefendingForce(defenders);
        SurfaceBattleSequence.InitSurfaceBattle(battle);

        // One battle is as long as another.
        var fought = GD.shared.battleMovies[1];
        while (GD.shared.ToXML(updateAppVersion: true).Length < LengthOfALongWar)
        {
            var movie = new SurfaceBattleMovie();
            foreach (var (step, record) in fought._BattleSteps) movie.AddBattle(step, record);
            GD.shared.SetNewBattleMovieIncreaseIncrement(movie, increaseIncrement: true);
            GD.AddLogEvent(new SurfaceBattleStartedLogEvent { attackingForce = attackers.CloneForLog(), defendingForce = defenders.CloneForLog() });
            foreach (var ship in attackers._Ships) GD.AddLogEvent(new DamageAndRepairLogEvent { ship = ship, effect = "CriticalHit_MajorFire ; " });
        }
    }

    [Benchmark]
    public void Save() => GD.Save();

    [Benchmark]
    public bool Load() => GD.LoadGame(SlotOfTheWar) ? true : throw new InvalidOperationException(GD.shared.loadProblem);

    [Benchmark]
    public int ListGames() => FileManager.ListOfSavedGames(GameType.Solo).Count;
}
