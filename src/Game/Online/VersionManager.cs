using System.Globalization;
using System.Text.Json;

namespace Zorvik;

/// <summary>The program's own version, and what the server knows of the others.</summary>
public static class VersionManager
{
    const int PartsOfVersion = 4;

    /// <summary>What the server tells of the versions, by their keys.</summary>
    public static Dictionary<string, Version> allVersions = [];

    public static string AppVersion() => "2.0.0";

    public static bool IsBetaVersion() => GameApp.ProductName.Contains("BETA");

    public static string AppVersionVariant(bool useSuffix) => AppVersion() + (useSuffix && IsBetaVersion() ? "-BETA" : "");

    public static string DisplayedVersionString() => "v " + AppVersionVariant(useSuffix: true);

    /// <summary>A part that is missing or no number counts as 0.</summary>
    public static int VersionPartialNumber(string version, int pos) => version.Split('.').ElementAtOrDefault(pos).ToInt();

    /// <summary>
    /// 1 when the first version is newer, -1 when it is older. The <paramref name="depth"/> tells how many parts count, 1 to 4.
    /// </summary>
    public static int CompareVersions(string vA, string vB, int depth)
    {
        if (depth is < 1 or > PartsOfVersion) return 0;

        return Enumerable.Range(0, depth)
            .Select(part => VersionPartialNumber(vA, part).CompareTo(VersionPartialNumber(vB, part)))
            .FirstOrDefault(order => order != 0);
    }

    public static string MajorVersion(string version) => $"{RevolutionVersion(version)}.{VersionPartialNumber(version, 1)}";

    public static string RevolutionVersion(string version) => VersionPartialNumber(version, 0).ToString(CultureInfo.InvariantCulture);

    public static string AppMajorVersion() => MajorVersion(AppVersion());

    public static string AppRevolutionVersion() => RevolutionVersion(AppVersion());

    /// <summary>As a key of the server's file, "2-0".</summary>
    public static string AppMajorVersionKey() => AppMajorVersion().Replace('.', '-');

    /// <summary>One number that grows with the version.</summary>
    public static int VersionToInt(string version) =>
        VersionPartialNumber(version, 0) * 10_000_000 + VersionPartialNumber(version, 1) * 100_000 + VersionPartialNumber(version, 2) * 1_000 + VersionPartialNumber(version, 3);

    public static string iOSBuildNumber() => VersionPartialNumber(AppVersion(), 3).ToString(CultureInfo.InvariantCulture);

    public static bool IsSteamVersion() => false;

    /// <summary>Whether the server no longer wants to see this program.</summary>
    public static bool IsAppVersionObsolete() => allVersions.Values.Any(entry =>
        entry.GetRevolutionVersion() == AppRevolutionVersion() && IsAppVersionObsolete(entry.minimumVersion, PartsOfVersion));

    public static bool IsAppVersionObsolete(string? minimumVersion, int depth) =>
        minimumVersion != null && CompareVersions(AppVersion(), minimumVersion, depth) < 0;

    /// <summary>Whether no program can play the saved games of that version any more.</summary>
    public static bool IsGameDataObsolete(string? dataVersion) => dataVersion != null && allVersions.Values.Any(entry =>
        entry.isObsolete && CompareVersions(dataVersion, entry.GetMajorVersion(), 2) <= 0);

    // What the server tells all players

    static bool inAppMessagesChecked;

    public static string CloudDataBaseURL() => CloudUtil.FireBaseDatabaseURL() + "versions";

    public static string CloudDataBaseURL_InAppMessages() => CloudUtil.FireBaseDatabaseURL() + "messages";

    /// <summary>Asks the server for its versions, unless it has told them.</summary>
    public static async void GetAllVersions()
    {
        if (allVersions.Count > 0 || !CloudUtil.IsServerKnown()) return;

        LogUtil.LogMessage($"GetAllVersions RestURL :{CloudDataBaseURL()}.json");
        if (await Read<Version>(CloudDataBaseURL()) is not { } versions) return;

        foreach (var (key, version) in versions) version.majorKey = key;
        allVersions = versions;
    }

    /// <summary>What the server tells of one version; null when it tells nothing.</summary>
    public static async void GetVersion(string majorKey, Action<Version?> callback)
    {
        var versions = await Read<Version>(CloudDataBaseURL());
        var version = versions?.GetValueOrDefault(majorKey);
        version?.majorKey = majorKey;
        callback(version);
    }

    /// <summary>Announces the newest message of the makers that the player hasn't read, once in a run.</summary>
    public static async void CheckForInAppMessage()
    {
        if (inAppMessagesChecked || !CloudUtil.IsServerKnown()) return;
        if (await Read<InAppMessage>(CloudDataBaseURL_InAppMessages()) is not { } messages) return;

        foreach (var (key, message) in messages) message.key = key;
        var unread = messages.Values.Where(message => message.IsRelevantToVersion(AppVersion()) && !UD.AchievementDone(message.key));
        if (MostRecentInAppMessage(unread) is { } newest) GE.GetOrCreate<UserGameEvent>().NewMessage(newest);
        inAppMessagesChecked = true;
    }

    /// <summary>The one about the highest version; of several the first. Null for none.</summary>
    public static InAppMessage? MostRecentInAppMessage(IEnumerable<InAppMessage> messages)
    {
        InAppMessage? newest = null;
        foreach (var message in messages)
            if (CompareVersions(message.version, newest?.version ?? "0.0.0.0", PartsOfVersion) == 1) newest = message;
        return newest;
    }

    /// <summary>The entries of a file by their keys; null when it can't be read.</summary>
    static async Task<Dictionary<string, T>?> Read<T>(string uri) where T : class
    {
        try
        {
            var answer = await CloudUtil.Request("GET", uri + ".json");
            var entries = answer.Deserialize<Dictionary<string, T?>>(json) ?? [];
            return entries.Where(entry => entry.Value != null).ToDictionary(entry => entry.Key, entry => entry.Value!);
        }
        catch (Exception e) when (e is RequestFailure or JsonException)
        {
            LogUtil.LogException(e);
            return null;
        }
    }

    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web) { IncludeFields = true };
}

/// <summary>What the server tells of the versions 4.1, whatever follows.</summary>
public class Version
{
    /// <summary>"4-1" for 4.1.</summary>
    public string majorKey = "";

    /// <summary>Saved games of this version and of older ones can't be played any more.</summary>
    public bool isObsolete;

    /// <summary>The oldest program that is still welcome.</summary>
    public string? minimumVersion;

    public string GetMajorVersion() => majorKey.Replace('-', '.');

    public string GetRevolutionVersion() => GetMajorVersion() is { Length: > 0 } version ? version[..1] : "";
}
