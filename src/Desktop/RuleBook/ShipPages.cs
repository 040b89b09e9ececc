namespace Zorvik;

sealed class RuleRepairPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Example.Ship("Saratoga", Constants.CriticalHit_DamagedFlightDeck));
        Show(Example.Ship("San Juan", Constants.CriticalHit_DamagedPropulsion));
    }
}

sealed class RuleAirAttackA2SPage() : RulePage("ScenLoading_Midway");
