namespace Zorvik;

/// <summary>A variant of a scenario or a game-wide switch. Rules ask for it by name.</summary>
public partial class Option(string name)
{
    /// <summary>The saved name, which is also the key of its text.</summary>
    public string name = name;
    public bool isMandatory;
    public Dictionary<string, string> linkedOptions = [];

    /// <summary>The side that the option favours.</summary>
    public SideType advantagingSide = favouredSides.GetValueOrDefault(name);

    /// <summary>Proposed in a two-player game; the opponent has yet to agree.</summary>
    public bool toBeConfirmed;

    /// <summary>Null for a name that is no option's.</summary>
    public static Option? BuildOptionFromName(string name) => name switch
    {
        Constants.ScenarioOption_Wind => new Option_Wind(),
        _ => favouredSides.ContainsKey(name) ? new Option(name) : null,
    };
}
