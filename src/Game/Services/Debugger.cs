namespace Zorvik;

/// <summary>Writes to the program's message log, which the window joins with its own messages.</summary>
public static class Debugger
{
    /// <summary>Called with the text, the stack trace and the kind of every message.</summary>
    public static event Action<string, string, LogType>? logMessageReceived;

    public static void Log(string msg) => Send(msg, "", LogType.Message);

    public static void LogWarning(string msg) => Send(msg, "", LogType.Warning);

    public static void LogError(string msg) => Send(msg, "", LogType.Error);

    public static void Send(string msg, string stackTrace, LogType type) => logMessageReceived?.Invoke(msg, stackTrace, type);
}
