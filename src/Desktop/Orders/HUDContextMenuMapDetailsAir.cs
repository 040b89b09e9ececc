using Zorvik.Engine;

namespace Zorvik;

/// <summary>Aircraft over the map: a strike, or those that wait to land.</summary>
public sealed class HUDContextMenuMapDetailsAir : HUDContextMenu
{
    AirStrike? _AirStrike;
    LandingBox? _LandingBox;

    internal override object? Content => (object?)_AirStrike ?? _LandingBox;
    internal override bool IsGone => false;
    protected override int Items => 0;

    public void Set(AirStrike strike) => (_AirStrike, _LandingBox) = (strike, null);

    public void Set(LandingBox landingBox) => (_AirStrike, _LandingBox) = (null, landingBox);

    public void RefreshView()
    {
        if (_AirStrike != null) Set(_AirStrike);
        else if (_LandingBox != null) Set(_LandingBox);
    }
}
