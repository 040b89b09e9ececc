namespace Zorvik;

public partial class Force
{
    public bool MayInitiateSurfaceCombat() => surfaceBattleExhaust < 1 && !(isHavingFuelLimits && fuelPoints < 1);

    public bool IsAdjacentOrSameHexBySeaThanHexNumner(int hex) => throw new NotImplementedException();
    public bool DetectFromGroundAtRangeBy(int range, AirBase? detectingBase) => throw new NotImplementedException();
    public bool MayBeDetectedFromTheAir() => throw new NotImplementedException();
    public double SearchModifiersAgainstIt() => throw new NotImplementedException();
    public int LongRangeAAAgainstAirStrike(bool isDetected) => throw new NotImplementedException();
}
