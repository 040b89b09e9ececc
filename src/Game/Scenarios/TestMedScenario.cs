namespace Zorvik;

/// <summary>The battle of Midway with full air groups, and always with surprise. No list offers it.</summary>
public class TestMedScenario : MidwayScenario
{
    public TestMedScenario() => carrierComplementRatio[SideType.US] = 100;

    public override void DetermineObjectives()
    {
        base.DetermineObjectives();
        strategicSurprise = true;
    }

    public override string? SpecialRulesSummary() => null;

    public override void EndStrategicSurprise()
    {
        strategicSurprise = false;
        TellOnce(Constants.ScenarioEvent_Midway_SurpriseLost);
    }
}
