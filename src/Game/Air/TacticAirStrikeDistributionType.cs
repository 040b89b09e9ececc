namespace Zorvik;

/// <summary>How the aircraft of a strike spread over its targets.</summary>
public enum TacticAirStrikeDistributionType
{
    Manual = 0,
    Even = 1,
    Compact = 2,
    Random = 3,
}
