using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Zorvik;

/// <summary>Writes to the program's message log, which the window joins with its own messages.</summary>
public static class Debugger
{
    const string defaultSeparator = "\n";
    const int DefaultSize = 11;

    static readonly Color grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Called with the text, the stack trace and the kind of every message.</summary>
    public static event Action<string, string, LogType>? logMessageReceived;

    public static bool debugBuild =>
#if DEBUG
        true;
#else
        false;
#endif

    public static void Log(string msg) => Send(msg, "", LogType.Message);

    public static void LogWarning(string msg) => Send(msg, "", LogType.Warning);

    public static void LogError(string msg) => Send(msg, "", LogType.Error);

    public static void Send(string msg, string stackTrace, LogType type) => logMessageReceived?.Invoke(msg, stackTrace, type);

    public static void QuickLog(object value) => Log(Text(value));

    // Messages in rich text

    public static void Log(string msg, bool bold, bool italic) => Log(msg, grey, bold, italic);

    public static void Log(string msg, Color color, bool bold, bool italic) => Log(msg, DefaultSize, color, bold, italic);

    public static void Log(string msg, int size, Color color, bool bold, bool italic) =>
        Log(FormatedLog(msg, size, color, bold, italic));

    public static string FormatedLog(string msg, int size, Color color, bool bold, bool italic)
    {
        string text = (bold ? "<b>" : "") + (italic ? "<i>" : "") + msg + (italic ? "</i>" : "") + (bold ? "</b>" : "");
        return $"<color=#{Hex(color.R)}{Hex(color.G)}{Hex(color.B)}{Hex(color.A)}><size={size}>{text}</size></color>";
    }

    static string Hex(float channel) => ((int)MathF.Round(Math.Clamp(channel, 0, 1) * 255)).ToString("X2");

    // Dumps

    public static void Log(string? separator, params string[] texts) => Log(string.Join(separator ?? defaultSeparator, texts));

    public static string ExceptionDetails(Exception e) =>
        $"{e}\nInnerException: {e.InnerException}\nMessage: {e.Message}\nSource: {e.Source}\nStackTrace: {e.StackTrace}\nTargetSite: {e.TargetSite}";

    /// <summary>The object's public properties with their values; one that can't be read is left out.</summary>
    public static string LogObject(object o, string infos = "")
    {
        var dump = new StringBuilder();
        if (infos != "") dump.Append(infos).Append('\n');
        dump.Append($"[{o.GetType().FullName}]\n");
        foreach (var property in o.GetType().GetProperties())
        {
            object? value;
            try
            {
                value = property.GetValue(o);
            }
            catch (Exception e) when (e is TargetInvocationException or TargetParameterCountException or ArgumentException)
            {
                continue;
            }
            if (value is Array array) dump.Append($" ARRAY OF LENGTH {array.Length}");
            dump.Append($" {property.Name} --> {(value == null ? "Null" : Text(value))} ({property.PropertyType})\n");
        }
        return dump.ToString();
    }

    public static void Array(Array array, string? separator = null)
    {
        var texts = array.Cast<object?>().Select(Text);
        Log(string.Join(separator ?? defaultSeparator, texts));
    }

    public static void List(IList list, string separator = "") =>
        Log(string.Join(separator, list.Cast<object?>().Select(item => Text(item) + " ")));

    public static void Dictionary(IDictionary dictionary, string separator = "")
    {
        var entries = dictionary.Keys.Cast<object>().Select(key => $"{Text(key)}, {Text(dictionary[key])} ");
        Log(string.Join(separator, entries));
    }

    /// <summary>One line of text for each row.</summary>
    public static void Array2D(Array array, string separator = " ")
    {
        var rows = Enumerable.Range(0, array.GetLength(0)).Select(row => string.Join(separator,
            Enumerable.Range(0, array.GetLength(1)).Select(column => Text(array.GetValue(row, column)))));
        Log(string.Join('\n', rows));
    }

    public static void Array3D(Array array, string separator = defaultSeparator)
    {
        var dump = new List<string>();
        for (int x = 0; x < array.GetLength(0); x++)
        {
            for (int y = 0; y < array.GetLength(1); y++)
            {
                for (int z = 0; z < array.GetLength(2); z++)
                    dump.Add($"{dump.Count + 1}. [{x}, {y}, {z}] ={Text(array.GetValue(x, y, z))}");
            }
        }
        Log(string.Join(separator, dump));
        Log(Text(dump.Count));
    }

    static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
