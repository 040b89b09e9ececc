namespace Zorvik;

/// <summary>How a strike approaches, and whom it attacks first.</summary>
public sealed class AirStrikeAttackPatternWindow : SubWindowViewController
{
    AirStrike? airStrike;

    StrikeBox? strikeBox;

    public void Set(AirStrike airStrike) => (this.airStrike, strikeBox) = (airStrike, null);

    public void Set(StrikeBox strikeBox) => (airStrike, this.strikeBox) = (null, strikeBox);
}
