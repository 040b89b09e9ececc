namespace Zorvik;

public partial class AirStrike
{
    /// <summary>The computer's plan against a target that it must attack from the base; null when it has none.</summary>
    public static AirStrike? CheckAirStrikeFromMandaotyrTarget(AirBase airBase, AirBase? mandatoryTarget) => null;

    /// <summary>In percent: how likely the computer takes a force of unknown kind for a target worth the flight.</summary>
    public static int ChanceToConsiderStrikingAnUndefinedL1Force(Force force)
    {
        if (GD.scenario.strategicSurprise && force.IsUS()) return 0;

        int chance = force.displayedIntelligence switch
        {
            Constants.L1_Large => 60,
            Constants.L1_Medium => 40,
            Constants.L1_Small => 20,
            _ => 0,
        };
        var clock = GD.GameSequence();
        return clock.IsNight() || clock.IsSunset() ? chance * 3 / 2 : chance;
    }
}
