namespace Zorvik;

/// <summary>Explains what the counter of an air strike shows, or that of aircraft that wait to land.</summary>
public sealed class SubWindowAirStrikeInfo : CounterInfoWindow
{
    public AirStrike? AirStrike { get; private set; }
    public LandingBox? LandingBox { get; private set; }

    public void Set(AirStrike airstrike)
    {
        (AirStrike, LandingBox) = (airstrike, null);
        SetTitle(L.Str("AirStrike_Tooltip_Landing"));
    }

    public void Set(LandingBox landingBox)
    {
        (AirStrike, LandingBox) = (null, landingBox);
        SetTitle(L.Str("AirStrike_Tooltip_Landing"));
    }
}
