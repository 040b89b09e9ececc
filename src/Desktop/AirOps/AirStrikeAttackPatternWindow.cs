namespace Zorvik;

/// <summary>How a strike approaches, and whom it attacks first.</summary>
public sealed class AirStrikeAttackPatternWindow : SubWindowViewController
{
    AirStrike? airStrike;

    public void Set(AirStrike airStrike) => this.airStrike = airStrike;
}
