namespace Zorvik;

public partial class AirStrike
{
    /// <summary>The computer's plan against a target that it must attack from the base; null when it has none.</summary>
    public static AirStrike? CheckAirStrikeFromMandaotyrTarget(AirBase airBase, AirBase? mandatoryTarget) =>
        throw new NotImplementedException();
}
