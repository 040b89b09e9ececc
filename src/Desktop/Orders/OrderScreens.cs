namespace Zorvik;

/// <summary>What the panels at a hex add to the tables of <see cref="ScreenTemplate"/>.</summary>
static class OrderScreens
{
    public static readonly ScreenTemplate[] Templates = [];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<SubWindowForceInfo>(sample: static window => window.Set(OwnForce)),
        ScreenTemplate.Of<SubWindowShipInfo>(sample: static window => window.Set(OwnForce[0]!, backSide: false)),
        ScreenTemplate.Of<SubWindowAirUnitInfo>(sample: static window => window.Set(OwnAirBase.GroundedAirUnits())),
        ScreenTemplate.Of<SubWindowAirStrikeInfo>(sample: static window => window.Set(OwnAirBase.landingBox)),
        ScreenTemplate.Of<SubWindowLandAirBaseInfo>(sample: static window => window.Set(OwnAirBase)),
        ScreenTemplate.Of<SubWindowLocalWeather>(sample: static window => window.Set(OwnForce.hexNumber)),
        ScreenTemplate.Of<SubWindowMapLegend>(),
    ];

    static SideType Player => GD.SidePlayedByHumanPlayerOnThisDevice();

    static Force OwnForce => GD.GetForces().First(force => force.side == Player && force.count > 0);

    static FixedAirBase OwnAirBase => GD.ActiveFixedAirBases().First(airBase => airBase.side == Player);
}
