namespace Zorvik.Engine;

/// <summary>What an entry of the engine's log is about. The numbers are stored with the entries.</summary>
public enum LogKind
{
    Error = 0,
    Assertion = 1,
    Warning = 2,
    Message = 3,
    Exception = 4,
}

/// <summary>Everything the engine has to report goes through here; who keeps it listens to <see cref="Written"/>.</summary>
public static class EngineLog
{
    /// <summary>Text, stack trace (empty when there is none) and kind of an entry. Sent on the thread that reports.</summary>
    public static event Action<string, string, LogKind>? Written;

    public static void Write(string text, LogKind kind = LogKind.Message) => Written?.Invoke(text, "", kind);

    public static void Write(Exception exception)
    {
        // What lies within one exception is what went wrong.
        string trace = exception.InnerException != null ? exception.ToString() : exception.StackTrace ?? "";
        Written?.Invoke($"{exception.GetType().Name}: {exception.Message}", trace, LogKind.Exception);
    }
}
