using System.Diagnostics;
using Zorvik;
using Zorvik.WholeGames;

// Whole games without a screen, checked phase by phase.
string Argument(string name, string otherwise) =>
    Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : otherwise;

string title = Argument("--scenario", "Midway");
int seed = int.Parse(Argument("--seed", "1")), games = int.Parse(Argument("--games", "1"));
if (!Enum.TryParse<ScenarioTitle>(title, out var scenario) || Scenario.BuildScenario(scenario) == null)
{
    Console.Error.WriteLine($"No scenario is called {title}");
    return 2;
}

string[] options = Argument("--options", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
if (Array.Find(options, name => Option.BuildOptionFromName(name) == null) is { } unknown)
{
    Console.Error.WriteLine($"No option is called {unknown}");
    return 2;
}

int faults = 0;
for (int game = seed; game < seed + games; game++)
{
    string folder = Directory.CreateTempSubdirectory("Quorvane").FullName;
    var processor = Process.GetCurrentProcess().TotalProcessorTime;
    var log = new GameLog(Console.Out);
    var played = new PlayedGame(new GameSetup(scenario, game, Enum.Parse<SideType>(Argument("--human", "None")), options))
    {
        PhaseOver = args.Contains("--log") ? log.WritePhase : null,
    };
    played.Play(folder);
    processor = Process.GetCurrentProcess().TotalProcessorTime - processor;
    string points = string.Join(", ", GD.scenario.Sides().Select(side => $"{side} {GD.scenario.TotalVPForSide(side)}"));
    Console.WriteLine(
        $"{title} {game}: {(played.HasEnded ? GD.scenario.Result() : "no verdict")}, {points}, {processor.TotalSeconds:0.0} s, "
        + $"slowest {played.SlowestSegment.TotalMilliseconds:0} ms in {played.SlowestSegmentName}");
    foreach (var broken in played.BrokenRules) Console.WriteLine($"  {broken.When}: {broken.Rule}: {broken.Text}");
    faults += played.BrokenRules.Count;
    Directory.Delete(folder, recursive: true);
}
return faults == 0 ? 0 : 1;
