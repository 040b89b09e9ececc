namespace Zorvik;

/// <summary>The waters around Midway without a ship: samples bring their own.</summary>
sealed class SampleScenario : HelpScenario
{
    public SampleScenario()
    {
        map = MapType.Midway;
        aiSide = SideType.Japanese;
    }

    public override void SetUp(SideType side) { }
}
