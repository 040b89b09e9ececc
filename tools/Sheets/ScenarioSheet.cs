/*
 * Sets a scenario up under other seeds and notes what each game's forces hold, then sets it up
 * with the chosen seed and prints that game. WhatSails, Force.Forces and GD.map read shared game
 * state instead of a scenario handed to them, so the chosen setup has to come last. PrintForce
 * compares its texts with the notes to decide where an asterisk goes.
 */
using static Zorvik.Constants;

namespace Zorvik.Sheets;

/// <summary>
/// The order of battle of a scenario as it stands when play begins, then what its sides commit. An asterisk marks what
/// dice have drawn: it differs in other games.
/// </summary>
static class ScenarioSheet
{
    /// <summary>What is the same in so many games isn't drawn.</summary>
    const int GamesCompared = 20;

    public static void Print(GameChoice choice, TextWriter paper)
    {
        // Each set pairs a force's number with a text, so a ship that sails with another force in
        // some game counts as drawn.
        var others = new List<HashSet<(int, string)>>();
        // Counting from 1 keeps the printed game out of the comparison: seed 7 is compared with
        // seeds 8 to 27.
        for (int game = 1; game <= GamesCompared; game++)
        {
            choice.SetUp(choice.Seed + game);
            others.Add(WhatSails());
        }
        var scenario = choice.SetUp(choice.Seed);

        paper.WriteLine($"# {scenario.title}, {scenario.YYYYMM}: {choice}");
        foreach (var side in scenario.Sides())
        {
            paper.WriteLine($"\n## {side}\n");
            foreach (var force in Force.Forces(side)) PrintForce(force, others, paper);
            PrintCommitment(scenario, side, paper);
        }
        PrintReinforcements(scenario, paper);
        PrintObjectives(paper);
        paper.WriteLine($"\nOptions: {string.Join(", ", scenario.AvailableOptions().Values.Select(option => $"{option.name} ({option.advantagingSide})"))}");
        paper.WriteLine($"Victory items: {string.Join(", ", scenario.VictoryItems().Select(item => item.GetType().Name))}");
    }

    /// <summary>The hex and the ships of each force, by its number.</summary>
    static HashSet<(int Force, string HexOrShip)> WhatSails() =>
    [
        .. from force in GD.GetForces()
           from text in force._Ships.Select(NameOf).Append($"{force.hexNumber}")
           select (force.number, text),
    ];

    /// <summary>
    /// Submarines go by class, so another boat of the same class in the same force earns no
    /// asterisk.
    /// </summary>
    static string NameOf(Ship ship) => ship is Submarine ? ship.className : ship.name;

    static void PrintForce(Force force, List<HashSet<(int, string)>> others, TextWriter paper)
    {
        // One game without the text is enough for an asterisk: a ship found in 19 of the 20 still
        // gets one.
        string Marked(string text) => others.TrueForAll(game => game.Contains((force.number, text))) ? text : text + "*";

        // The cargo is added after marking because WhatSails notes bare names; with it inside, a
        // loaded ship would match no game. A cargo that differs between games is therefore not
        // marked.
        var ships = force._Ships.Select(ship => Marked(NameOf(ship)) + (ship._CargoLoaded > 0 ? $" ({ship._CargoLoaded})" : ""));
        string orders = force.autopilotHexNumber > 0 ? $", steers for {force.autopilotHexNumber}" : "";
        if (force.EscortedForce() is { } escorted) orders += $", escorts {escorted.TaskForceName()}";
        if (force.isRetiring) orders += ", retires";
        if (force.IsSubmarine()) orders += $", patrols {force.setUpArea}";
        if (force.IsLocated()) orders += $", located at {force.lastKnownHex} as {force.displayedIntelligence}";
        // The hex must be formatted just as in WhatSails, or it would match nothing.
        paper.WriteLine($"- {force.TaskForceName()} at {Marked($"{force.hexNumber}")}, objective {force.objective?.name ?? "none"}{orders}: {string.Join(", ", ships)}");
    }

    static void PrintCommitment(Scenario scenario, SideType side, TextWriter paper)
    {
        paper.WriteLine($"\nCommits carriers {scenario.carrierCommitmentLimit[side]}, surface {scenario.surfaceCommitmentLimit[side]}, "
            + $"transports {scenario.transportCommitmentLimit[side]}; retires at {scenario.fleetRetirementLimit[side]}; "
            + $"complement {scenario.carrierComplementRatio[side]} %");
        paper.WriteLine($"Patrol areas: {string.Join(", ", scenario.SubPatrolAreaDistribution(side).Select(area => $"{area.Key} {area.Value}"))}");
    }

    static void PrintReinforcements(Scenario scenario, TextWriter paper)
    {
        // These names carry no asterisks, as WhatSails looks only at the forces in GD.
        foreach (var (key, force) in scenario.reinforcementForces)
            paper.WriteLine($"\nReinforcement {key}: {string.Join(", ", force._Ships.Select(NameOf))}");
    }

    static void PrintObjectives(TextWriter paper)
    {
        paper.WriteLine("\n## Objectives\n");
        // A null list counts as empty, which leaves the heading alone on the sheet.
        foreach (var objective in GD.map.GetObjectives()?.FindAll(objective => objective.isActive) ?? [])
        {
            paper.WriteLine($"- {objective.name} ({objective.transportHexNumber}): {objective.side}, priority {objective.priority}, "
                + $"held by {objective.controlledBy}, expects {objective.remainingCombatForcesToArrive} and {objective.remainingTransportForcetoArrive}");
        }
    }
}
