namespace Zorvik.Sheets;

/// <summary>Which game a sheet shows: arguments name the computer's side, options and the seed, in any order.</summary>
sealed class GameChoice
{
    public ScenarioTitle Title { get; private set; }

    /// <summary>None for a game of two players.</summary>
    public SideType Computer { get; } = SideType.Japanese;
    public int Seed { get; } = 1;

    readonly List<string> options = [];

    public GameChoice(IEnumerable<string> arguments)
    {
        foreach (string argument in arguments)
        {
            if (int.TryParse(argument, out int seed)) Seed = seed;
            else if (Enum.TryParse(argument, out ScenarioTitle title) && title != ScenarioTitle.None) Title = title;
            else if (Enum.TryParse(argument, out SideType side)) Computer = side;
            else if (Option.BuildOptionFromName(argument) != null) options.Add(argument);
            else throw new ArgumentException($"\"{argument}\" is no title, side, option or seed.");
        }
    }

    public override string ToString() => $"computer {Computer}, seed {Seed}, {string.Join(", ", options.DefaultIfEmpty("no options"))}";

    public Scenario SetUp(ScenarioTitle title)
    {
        Title = title;
        return SetUp(Seed);
    }

    public Scenario SetUp(int seed)
    {
        var scenario = Build();
        DiceUtil.Seed(seed);
        GD.NewGame(scenario);
        return scenario;
    }

    public Scenario Build()
    {
        GE.Remove<MultiPlayerGameEvent>();
        if (Computer == SideType.None) GD.SetGameHeader(new GameHeader());

        var scenario = Scenario.BuildScenario(Title);
        scenario.aiSide = Computer;
        foreach (string name in options) scenario.options[name] = Option.BuildOptionFromName(name)!;
        return scenario;
    }
}
