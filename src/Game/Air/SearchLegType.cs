namespace Zorvik;

/// <summary>The part of its search that a scout is flying: out, across the arc at full range, and home.</summary>
public enum SearchLegType
{
    InitialLeg = 0,
    CrossLeg = 1,
    ReturnLeg = 2,
    None = 3,
}
