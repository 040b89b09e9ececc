namespace Zorvik;

/// <summary>What goes out one after the other, each again and again until its fate is known.</summary>
/// <param name="next">Null when nothing waits.</param>
/// <param name="send">False when nobody answers.</param>
sealed class DispatchLine<T>(Func<T?> next, Func<T, Task<bool>> send) where T : class
{
    static readonly TimeSpan firstPause = TimeSpan.FromSeconds(0.2), longestPause = TimeSpan.FromSeconds(30);

    bool isPersevering;
    Task? attempt;

    public async void Persevere()
    {
        if (isPersevering) return;

        isPersevering = true;
        for (var pause = firstPause; next() != null; pause = pause * 2 < longestPause ? pause * 2 : longestPause)
        {
            await Attempt();
            if (next() != null) await Task.Delay(pause);
        }
        isPersevering = false;
    }

    /// <summary>The main loop that the last attempt would come back to has ended.</summary>
    public void BeginAnew()
    {
        attempt = null;
        isPersevering = false;
    }

    /// <summary>Tries to send everything now. Done when nothing waits any more, or nobody answers.</summary>
    public Task Attempt() => attempt ??= SendAll();

    async Task SendAll()
    {
        // So that it is known as the attempt before it can end.
        await Task.Yield();
        try
        {
            while (next() is { } waiting && await send(waiting)) { }
        }
        finally
        {
            attempt = null;
        }
    }
}
