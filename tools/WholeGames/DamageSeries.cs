namespace Zorvik.WholeGames;

/// <summary>
/// Damages the saved phases of games, one by one, and loads them. Each has to be refused, or to load with all its units.
/// Every other one is a game of an older program, which bears no digest.
/// </summary>
sealed class DamageSeries(Arguments arguments)
{
    const int PhasesBetween = 12;

    sealed class Tally
    {
        public int Refused, Whole, Lacking;
    }

    readonly Dictionary<(Damage Damage, bool HasDigest), Tally> tallies = [];
    readonly List<DamagedSave> phases = [];

    /// <summary>True when no unit got lost without a word.</summary>
    public bool Run()
    {
        foreach (var setup in arguments.Games) Play(setup);
        string folder = GameFolder.Create();
        PathUtil.SetMyDocuments(folder);
        try
        {
            for (int number = 1; number <= arguments.Damages; number++) Try(number);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
        Write(Console.Out);
        return tallies.Values.All(tally => tally.Lacking == 0);
    }

    void Play(GameSetup setup)
    {
        string folder = GameFolder.Create();
        new PlayedGame(setup) { IsEnough = () => Reading.IsOver(arguments.Until) }.Play(folder);
        foreach (var (number, backUp) in FileManager.BackUpsOfSlot(GD.shared.saveSlot1P).Index())
            if (number % PhasesBetween == 0) phases.Add(new DamagedSave($"{setup}, {Path.GetFileNameWithoutExtension(backUp)}", File.ReadAllText(backUp)));
        Directory.Delete(folder, recursive: true);
    }

    void Try(int number)
    {
        var dice = new Random(number);
        bool hasDigest = number % 2 == 0;
        var kinds = hasDigest ? Damage.Kinds : Array.FindAll(Damage.Kinds, kind => !kind.LeavesGap);
        var (phase, damage) = (phases[dice.Next(phases.Count)], kinds[number / 2 % kinds.Length]);
        if (!tallies.TryGetValue((damage, hasDigest), out var tally)) tallies[(damage, hasDigest)] = tally = new Tally();

        string? missing = phase.Load(damage, dice, hasDigest) ? phase.Missing() : null;
        if (missing == null) tally.Refused++;
        else if (missing == "") tally.Whole++;
        else
        {
            tally.Lacking++;
            Console.WriteLine($"{number}: {phase}, {damage}{(hasDigest ? "" : ", no digest")}, lacks {missing}");
        }
    }

    void Write(TextWriter output)
    {
        output.WriteLine($"\n{arguments.Damages} damages to {phases.Count} phases of {arguments.Games.Count} games");
        output.WriteLine($"{"refused",9}{"whole",9}{"lacking",9}");
        foreach (var ((damage, hasDigest), tally) in tallies.OrderByDescending(entry => entry.Key.HasDigest).ThenBy(entry => Array.IndexOf(Damage.Kinds, entry.Key.Damage)))
            output.WriteLine($"{tally.Refused,9}{tally.Whole,9}{tally.Lacking,9}  {damage}{(hasDigest ? "" : ", no digest")}");
    }
}
