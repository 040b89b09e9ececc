namespace Zorvik;

/// <summary>Ends a turn at sea and ashore: refuelling, unloading, repair.</summary>
public class EndOfTurn1Segment : Segment
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }

    public override int TimeValue() => 10;
}
