namespace Zorvik;

/// <summary>
/// The month in which the game plays, as "194206". Months compare as texts. Menus and the rule book ask before there is a
/// scenario: then the war has just begun.
/// </summary>
static class CampaignMonth
{
    const string Outbreak = "194112";

    public static string Now => GD.scenario?.YYYYMM ?? Outbreak;

    public static bool IsMonth(string month) => Now == month;

    public static bool IsBefore(string month) => string.CompareOrdinal(Now, month) < 0;

    public static bool IsUpTo(string month) => string.CompareOrdinal(Now, month) <= 0;

    /// <summary>Both months included.</summary>
    public static bool IsMonthWithin(string first, string last) => !IsBefore(first) && IsUpTo(last);
}
