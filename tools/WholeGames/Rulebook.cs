namespace Zorvik.WholeGames;

/// <summary>When a rule is checked.</summary>
public enum Moment
{
    /// <summary>Before each segment.</summary>
    NextSegment,

    /// <summary>Both sides have acted, and the air operations of the phase begin.</summary>
    BothHaveActed,

    PhaseOver,
    TurnOver,

    /// <summary>Bases and strikes have been cleaned for the new phase.</summary>
    RestartPoint,

    GameOver,
}

/// <summary>
/// What must hold while a game runs. Each rule is a method that tells, in sentences, what is and what should be. Many
/// compare with an earlier check, so that each game needs a rulebook of its own.
/// </summary>
public sealed partial class Rulebook
{
    delegate IEnumerable<string> Rule();

    readonly List<(Moment Moment, Rule Rule)> rules = [];

    public Rulebook()
    {
        AddShipRules();
        AddVoyageRules();
        AddAircraftRules();
        AddGameRules();
    }

    void At(Moment moment, params Rule[] added) => rules.AddRange(added.Select(rule => (moment, rule)));

    /// <summary>The broken rules by name, with the first sentence of each. Looking leaves no trace in the game.</summary>
    public List<(string Rule, string Text)> Check(Moment moment)
    {
        using var dice = DiceUtil.OtherDice(1);
        if (moment == Moment.NextSegment) FollowForces();

        var broken = new List<(string, string)>();
        foreach (var (when, rule) in rules)
        {
            if (when == moment && rule().FirstOrDefault() is { } text) broken.Add((rule.Method.Name, text));
        }
        return broken;
    }

    /// <summary>A loaded game has other objects for the same units, and may stand some minutes earlier.</summary>
    public void ForgetUnits()
    {
        ForgetShips();
        ForgetVoyages();
        ForgetAircraft();
        ForgetLog();
        Orders?.Forget();
    }

    // The number that a force invents for its name stays, so names are not asked for.
    static string Name(Force force) => $"force {force.number} ({force.side}, hex {force.hexNumber})";

    static string Name(Ship ship) => ship.name == "" ? ship.className : ship.name;
}
