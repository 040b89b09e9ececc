namespace Zorvik;

/// <summary>A side acts: the computer at once, a player until he ends the phase.</summary>
public class SideActionSegment(SideType side) : TurnSegment(side)
{
    public override int TimeValue() => 10;

    protected override bool Play()
    {
        if (GD.IsSidePlayedByComputer(side)) return true;

        GE.GetOrCreate<RuntimeGameEvent>().SendPlayerPhase();
        return false;
    }
}
