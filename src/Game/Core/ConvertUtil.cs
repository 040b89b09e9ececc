namespace Zorvik;

/// <summary>Small conversions of numbers, times and texts.</summary>
public static class ConvertUtil
{
    const int SecondsPerDay = 86400;

    /// <summary>Minutes and seconds, such as "01:15" for 75.</summary>
    public static string TimeToString(double seconds) => $"{(int)(seconds / 60):00}:{(int)(seconds % 60):00}";

    // Saved games travel as texts inside other texts. These take the quotes off and put them on again.

    public static string RemoveEscapedStrings(string text) => text.Replace("\"", "");

    public static string DoubleEscapedStrings(string text) => text.Replace("\"", "\\\"");

    public static string RemoveEscapedStringsXML(string text) => text
        .Replace("\"<", "<")
        .Replace(">\"", ">")
        .Replace(">\n\"", ">\n")
        .Replace('\v', '\n');

    public static string UnDoubleEscapeStrings(string text) => text.Replace(@"\\\", "");

    public static string AddXMLTags(string text) => "<?xml version=\"1.0\" encoding=\"UTF-8\" ?>" + text;

    public static string BOOLToString(bool value) => value ? "YES" : "NO";

    public static double DegreesToRadians(double degrees) => degrees * (Math.PI / 180);

    public static bool IsEven(int value) => (value & 1) == 0;

    public static bool IsOdd(int value) => !IsEven(value);

    /// <summary>The quotient by a positive divisor, rounded up.</summary>
    public static int DivideUp(int dividend, int divisor) =>
        dividend / divisor + (dividend % divisor > 0 ? 1 : 0);

    /// <summary>
    /// The number with only its first digits, the others 0: of 1234 two digits leave 1200. A minus sign counts as one.
    /// </summary>
    public static int ArrSignificatifSignificatifs(int value, int significatifs)
    {
        int characters = value < 0 ? 1 : 0;
        for (int rest = value; rest != 0 || characters == 0; rest /= 10) characters++;
        if (significatifs < 1 || significatifs >= characters) return value;
        if (value < 0 && significatifs == 1) return 0;

        int unit = 1;
        for (int i = significatifs; i < characters; i++) unit *= 10;
        return value - value % unit;
    }

    /// <summary>Now, in seconds since 1970.</summary>
    public static long UTSTimeStamp() => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public static long DaysToUTS(int days) => (long)days * SecondsPerDay;

    /// <summary>The same list in a random order.</summary>
    public static List<T> RandomSortThisArray<T>(List<T> list)
    {
        list.Shuffle();
        return list;
    }

    /// <summary>Puts one before the other by the toss of a coin. Shuffle a list; sorting it with this may fail.</summary>
    public sealed class CompareRandomly : System.Collections.IComparer
    {
        public int Compare(object? x, object? y) => DiceUtil.DX(2) == 1 ? -1 : 1;
    }
}
