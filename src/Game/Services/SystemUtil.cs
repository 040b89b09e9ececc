using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Zorvik;

public enum DeviceKind
{
    Unknown,
    Handheld,
    Console,
    Desktop,
}

/// <summary>What the program knows about the machine that it runs on.</summary>
public static class SystemUtil
{
    /// <summary>The one place that says which kind of device the program is built for.</summary>
    public static readonly DeviceKind deviceType = DeviceKind.Desktop;

    public static bool isOnHandledDevice => deviceType == DeviceKind.Handheld;

    public static bool isOnDesktopDevice => deviceType == DeviceKind.Desktop;

    public static bool isOnMobileDevice => isOnHandledDevice;

    // The program's phones and tablets all run Android.
    public static bool isOnAndroidDevice => isOnMobileDevice;

    public static bool isOnIOSDevice => false;

    public static bool isOnWebPlayer => false;

    public static bool isOnFlashPlayer => false;

    public static bool isIPad => RuntimeInformation.OSDescription.Contains("iPad");

    // The window is drawn through OpenGL on every system.
    public static bool useD3D11 => false;

    /// <summary>The system's own word for its language, such as "fr-FR". The window asks for it; without one it is empty.</summary>
    public static string deviceCulture = "";

    /// <summary>The language in which the player uses the device.</summary>
    public static LanguageType systemLanguage => LanguageCodes.LanguageOfCulture(
        new[] { deviceCulture, Environment.GetEnvironmentVariable("LC_ALL"), Environment.GetEnvironmentVariable("LANG") }.FirstOrDefault(name => name.IsNotNullOrEmpty()) ?? "");

    public static bool TestInternetConnection() => NetworkInterface.GetIsNetworkAvailable();

    const string AndroidPackage = "jar:file://";

    public static string Path2AndroidPath(string path) =>
        path.StartsWith(AndroidPackage, StringComparison.Ordinal) ? path : AndroidPackage + path;

    public static string RessourceFilePath2WWW(string path) => Path2AndroidPath(
        TextParserUtil.EscapeFilePath(path).Replace("/jar:file:/", "jar:file:///").Replace(".apk/", ".apk!/"));

    /// <summary>Joins the names of a resource with slashes. An empty third name still counts when a fourth follows.</summary>
    public static string CombineResourcesPath(string path1, string path2, string path3 = "", string path4 = "")
    {
        if (path4.IsNotNullOrEmpty()) return $"{path1}/{path2}/{path3}/{path4}";
        return path3.IsNotNullOrEmpty() ? $"{path1}/{path2}/{path3}" : $"{path1}/{path2}";
    }

    /// <summary>A uniform draw from the dice of the game, both ends included.</summary>
    public static int RandomRange(int min, int max) => max < int.MaxValue ? DiceUtil.Next(min, max + 1) : DiceUtil.Next(min - 1, max) + 1;

    /// <summary>As with whole numbers, in steps of a 16-millionth of the range.</summary>
    public static float RandomRange(float min, float max)
    {
        const int steps = 1 << 24;
        return float.Lerp(min, max, DiceUtil.Next(0, steps + 1) / (float)steps);
    }

    public static int RandomRangeMaxEx(int min, int max) => DiceUtil.Next(min, max);

    /// <summary>Whether something of that chance in percent happens.</summary>
    public static bool ShouldBeDone(int percent) => percent >= 0 && (percent >= 100 || percent >= RandomRange(1, 100));

    /// <summary>Whether a name is that of a side file which an asset tool keeps beside its assets.</summary>
    public static bool IsMetaFile(string fileName) => fileName.EndsWith(".meta", StringComparison.Ordinal);

    /// <summary>SHA-1 digest of a text in upper-case hexadecimal; null for an empty text.</summary>
    public static string? Hash(string? s) =>
        s.IsNullOrEmpty() ? null : Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(s)));
}
