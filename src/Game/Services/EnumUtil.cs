using System.Globalization;

namespace Zorvik;

/// <summary>
/// Conversions and steps through an enumeration, in ascending order of its values. <c>excludeNone</c> skips the first
/// one, the None with which many of the game's enumerations begin.
/// </summary>
public static class EnumUtil
{
    public static T[] Enum2ValuesArray<T>() where T : struct, Enum => Enum.GetValues<T>();

    public static Array ToArray<T>() where T : struct, Enum => Enum.GetValues(typeof(T));

    public static List<string> ToString<T>(bool excludeNone = true) where T : struct, Enum =>
        [.. Enum.GetNames<T>().Skip(excludeNone ? 1 : 0)];

    public static Dictionary<int, string> Enum2Dictionary<T>() where T : struct, Enum
    {
        var names = new Dictionary<int, string>();
        foreach (var (value, name) in Enum.GetValues<T>().Zip(Enum.GetNames<T>())) names[EnumType2Int(value)] = name;
        return names;
    }

    public static int EnumType2Int<T>(T v) where T : struct, Enum => Convert.ToInt32(v, CultureInfo.InvariantCulture);

    /// <summary>The value with that integer, also when no name has it.</summary>
    public static T Int2EnumType<T>(int v) where T : struct, Enum => (T)Enum.ToObject(typeof(T), v);

    /// <summary>Reads a name exactly as written, several joined by commas, or an integer.</summary>
    public static T Str2EnumType<T>(string? v, T defaultVal = default) where T : struct, Enum =>
        Enum.TryParse(v, out T value) ? value : defaultVal;

    public static T Next<T>(T current, bool excludeNone = true) where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        int position = Math.Max(Array.IndexOf(values, current), 0);
        if (position < values.Length - 1) return values[position + 1];
        return values[excludeNone ? 1 : 0];
    }

    public static T Previous<T>(T current, bool excludeNone = true) where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        int position = Array.IndexOf(values, current);
        int first = excludeNone ? 1 : 0;
        return position <= first ? values[^1] : values[position - 1];
    }

    public static T Random<T>() where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        return values[SystemUtil.RandomRange(0, values.Length - 1)];
    }
}
