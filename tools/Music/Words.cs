namespace Zorvik.Music;

static class Words
{
    /// <summary>What a name stands for. One that nothing has is a mistake in the texts.</summary>
    public static T Known<T>(this Dictionary<string, T> all, string name) =>
        all.TryGetValue(name, out var known) ? known : throw new FormatException($"Nobody knows \"{name}\".");
}
