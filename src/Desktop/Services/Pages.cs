using System.Text.Json;

namespace Zorvik;

/// <summary>
/// The addresses of the game's pages, as <c>assets/Pages.json</c> tells them. All are empty as shipped: who publishes the game names his own.
/// </summary>
public static class Pages
{
    static readonly Lazy<Dictionary<string, string>> addresses = new(Read);

    /// <summary>Empty for a page that there isn't; then nothing leads to it.</summary>
    public static string Address(string page) => addresses.Value.GetValueOrDefault(page, "");

    static Dictionary<string, string> Read()
    {
        string path = PathUtil.Combine(PathUtil.StreamingAssetsPath(), "Pages.json");
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) ?? [];
        }
        catch (Exception e) when (FileManager.IsRefusal(e) || e is JsonException)
        {
            LogUtil.LogMessage($"{path} not read, no page can be opened: {e.Message}", LogType.Warning);
            return [];
        }
    }
}
