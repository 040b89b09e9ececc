namespace Zorvik;

/// <summary>Prepares a side's action.</summary>
public class BeforeSideActionSegment(SideType side) : TurnSegment(side)
{
    public override int TimeValue() => 10;

    protected override bool Play()
    {
        GE.GetOrCreate<RuntimeGameEvent>().SendNextPhase();
        return true;
    }
}
