namespace Zorvik.WholeGames;

/// <summary>When a rule is checked: after each phase, or at a restart point, when bases and strikes have been cleaned.</summary>
public enum Moment
{
    PhaseOver,
    RestartPoint,
}

/// <summary>
/// What must hold while a game runs. Each rule is a method that tells, in sentences, what is and what should be. Some
/// compare with the check before, so that each game needs a rulebook of its own.
/// </summary>
public sealed partial class Rulebook
{
    delegate IEnumerable<string> Rule();

    readonly List<(Moment Moment, Rule Rule)> rules = [];

    public Rulebook()
    {
        AddShipRules();
        AddAircraftRules();
        AddGameRules();
    }

    void AfterEachPhase(params Rule[] added) => rules.AddRange(added.Select(rule => (Moment.PhaseOver, rule)));

    void AtRestartPoints(params Rule[] added) => rules.AddRange(added.Select(rule => (Moment.RestartPoint, rule)));

    /// <summary>The broken rules by name, with the first sentence of each. Looking leaves no trace in the game.</summary>
    public List<(string Rule, string Text)> Check(Moment moment)
    {
        using var dice = DiceUtil.OtherDice(1);
        var broken = new List<(string, string)>();
        foreach (var (when, rule) in rules)
        {
            if (when == moment && rule().FirstOrDefault() is { } text) broken.Add((rule.Method.Name, text));
        }
        return broken;
    }

    // The number that a force invents for its name stays, so names are not asked for.
    static string Name(Force force) => $"force {force.number} ({force.side}, hex {force.hexNumber})";

    static string Name(Ship ship) => ship.name == "" ? ship.className : ship.name;
}
