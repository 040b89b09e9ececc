namespace Zorvik;

/// <summary>What the forces of a side still ask of their player.</summary>
public readonly record struct Moves
{
    /// <summary>Before the first turn: those that he may put elsewhere.</summary>
    public int ToPlace { get; init; }

    /// <summary>Those that lie idle unless he moves them. Not all of them may move in one phase.</summary>
    public int Waiting { get; init; }

    /// <summary>How many can still move in this phase.</summary>
    public int Allowed { get; init; }

    /// <summary>Those that will sail by themselves before the turn ends, once that is near.</summary>
    public int OnAutopilot { get; init; }

    /// <summary>Those that he can move now.</summary>
    public int Ready => Math.Min(Allowed, Waiting);
}
