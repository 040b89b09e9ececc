namespace Zorvik;

/// <summary>The running totals while the victory view adds up its rows.</summary>
public sealed class VictoryScoreGameEvent : GameEvent
{
    public Dictionary<SideType, double> totalPerSide = [];

    public override void Reset()
    {
        totalPerSide = [];
        if (GD.scenario == null) return;
        foreach (var side in GD.scenario.Sides()) totalPerSide[side] = 0;
    }

    public void AddScore(double score, SideType side) =>
        totalPerSide[side] = totalPerSide.GetValueOrDefault(side) + score;
}
