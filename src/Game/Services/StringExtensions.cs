using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Zorvik;

/// <summary>
/// Tolerant conversions of stored texts. What doesn't convert gives the default, but a null text gives 0 or false:
/// stored games tell an absent value from a broken one by it.
/// </summary>
public static class StringExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? s) => string.IsNullOrEmpty(s);

    public static bool IsNotNullOrEmpty([NotNullWhen(true)] this string? s) => !string.IsNullOrEmpty(s);

    public static int ToInt(this string? s, int defaultValue = 0)
    {
        if (s == null) return 0;
        return int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;
    }

    public static float ToFloat(this string? s, float defaultValue = 0)
    {
        if (s == null) return 0;
        return float.TryParse(WithDecimalPoint(s), RealNumber, CultureInfo.InvariantCulture, out float value)
            && float.IsFinite(value) ? value : defaultValue;
    }

    public static double ToDouble(this string? s, double defaultValue = 0)
    {
        if (s == null) return 0;
        return double.TryParse(WithDecimalPoint(s), RealNumber, CultureInfo.InvariantCulture, out double value)
            && double.IsFinite(value) ? value : defaultValue;
    }

    public static bool ToBoolean(this string? s, bool defaultValue = false)
    {
        if (s == null) return false;
        return bool.TryParse(s, out bool value) ? value : defaultValue;
    }

    public static Guid ToGuid(this string? s, Guid defaultValue = default) =>
        Guid.TryParse(s, out var value) ? value : defaultValue;

    public static T ToEnum<T>(this string? s, T defaultValue = default) where T : struct, Enum =>
        EnumUtil.Str2EnumType(s, defaultValue);

    const NumberStyles RealNumber = NumberStyles.Float | NumberStyles.AllowThousands;

    // Old texts were written in the format of the player's device. A single comma in them is a decimal comma:
    // nothing ever wrote digit groups.
    static string WithDecimalPoint(string s) =>
        !s.Contains('.') && s.IndexOf(',') is >= 0 and var comma && comma == s.LastIndexOf(',') ? s.Replace(',', '.') : s;
}
