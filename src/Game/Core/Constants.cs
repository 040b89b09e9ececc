namespace Zorvik;

/// <summary>The vocabulary that rules, scenarios and screens share.</summary>
public static partial class Constants
{
    /// <summary>Between the entries of a list written as text, between the parts of an entry, and within a part.</summary>
    public const string Separator = " -- ", Separator2 = " ; ", Separator3 = ",";

    public const int INFINITE = 99999;

    public static SideType Opposite(SideType side) => Side.Opposite(side);
}
