using System.Diagnostics;

namespace Zorvik;

/// <summary>Whoever has asked for a text that no table has. Players read its key instead, so every test and every tried game ends with a
/// look at this list.</summary>
public static class MissingTexts
{
    /// <summary>Of one text. A screen may ask again in each frame, and to find out who asks takes a while.</summary>
    const int MostAsked = 20;

    /// <summary>Who asks may be a small function that many share.</summary>
    const int Callers = 3;

    static readonly Lock gate = new();
    static readonly Dictionary<string, int> timesAsked = [];
    static readonly List<string> noted = [];

    /// <param name="place">On the screen, where no code has named the key; else whoever calls is named.</param>
    public static void Note(string key, string? place = null)
    {
        lock (gate)
        {
            int times = timesAsked[key] = timesAsked.GetValueOrDefault(key) + 1;
            if (times > MostAsked) return;

            string asked = $"There is no text \"{key}\" for {place ?? WhoAsks()}";
            if (noted.Contains(asked)) return;

            noted.Add(asked);
            LogUtil.LogMessage(asked, LogType.Warning);
        }
    }

    /// <summary>What has been missing since somebody looked last, each with the places in the code that asked.</summary>
    public static List<string> Take()
    {
        lock (gate)
        {
            List<string> taken = [.. noted];
            noted.Clear();
            timesAsked.Clear();
            return taken;
        }
    }

    static string WhoAsks()
    {
        var callers = from frame in new StackTrace(fNeedFileInfo: true).GetFrames()
                      let method = frame.GetMethod()
                      let type = method?.DeclaringType
                      where type != null && type != typeof(MissingTexts) && type != typeof(LocalizeManager) && type != typeof(L)
                      select $"{type.Name}.{method!.Name} ({Path.GetFileName(frame.GetFileName())}:{frame.GetFileLineNumber()})";
        return string.Join(", called by ", callers.Take(Callers));
    }
}
