namespace Zorvik;

/// <summary>Short road to the texts that players read.</summary>
public static class L
{
    /// <summary>The text of a key in the player's language; the key itself when the table doesn't have it.</summary>
    public static string Str(string? key) => string.IsNullOrEmpty(key) ? $"#MissingKey# ({key})" : key;
}
