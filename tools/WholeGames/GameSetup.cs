namespace Zorvik.WholeGames;

/// <summary>What makes a game: the same set-up gives the same game, to the last byte of its last save.</summary>
/// <param name="Human">The side that no computer plays; None when two computers play.</param>
public sealed record GameSetup(ScenarioTitle Title, int Seed, SideType Human = SideType.None, params string[] Options)
{
    public override string ToString() => $"{Title}, seed {Seed}";
}
