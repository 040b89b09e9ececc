using static Zorvik.Constants;

namespace Zorvik;

public partial class LandAirBase
{
    protected const string Fighters = AirBaseType_Fighter, LightBombers = AirBaseType_LightBomber, HeavyBombers = AirBaseType_HeavyBomber;

    public LandAirBase() { }

    protected LandAirBase(string shortName, string area, SideType side) : base(shortName, area, side) { }

    protected Action Runways(int number) => () => runways = number;
    protected Action MoreRunways(int number) => () => runways += number;

    /// <summary>The largest aircraft that the field takes.</summary>
    protected Action For(string aircraft) => () => type = aircraft;

    /// <summary>The computer keeps fighters back for task forces within reach.</summary>
    protected void PatrolOverFleets() => capStrategy = AirBase_CAPStrategy_LRCAP;
}
