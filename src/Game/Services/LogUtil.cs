namespace Zorvik;

public enum LogType
{
    Error,
    Assertion,
    Warning,
    Message,
    Exception,
}

/// <summary>The technical log: the program's one diagnostic record, kept in memory for the whole run.</summary>
public sealed class LogUtil
{
    /// <summary>One entry, with the game's day and hour at its time.</summary>
    public readonly record struct Logs(
        string condition, string stackTrace, LogType type, string dateTime, int day = 0, string hour = "00:00");

    static readonly LogUtil instance = new();

    readonly List<Logs> logInfoList = [];

    LogUtil() { }

    public static LogUtil Instance => instance;

    public static void LogMessage(string text, LogType logType = LogType.Message) => AddLog(new Logs(text, "", logType, ""));

    public static void LogException(Exception e) =>
        AddLog(new Logs($"{e.GetType().Name},{e.Message}", e.StackTrace ?? "", LogType.Exception, ""));

    public static void AddLog(Logs entry) =>
        Instance.logInfoList.Add(entry with { dateTime = DateTime.Now.ToString("yyyy-MM-ddTHH:mm:ss.fff") });
}
