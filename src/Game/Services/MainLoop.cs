using System.Collections.Concurrent;

namespace Zorvik;

/// <summary>
/// The main loop where there is no window: what follows an <c>await</c> comes back to the thread that turns it.
/// </summary>
public sealed class MainLoop : SynchronizationContext
{
    readonly BlockingCollection<(SendOrPostCallback call, object? state)> posts = [];

    /// <summary>Takes the place of whatever this thread had before.</summary>
    public static MainLoop Begin()
    {
        var loop = new MainLoop();
        SetSynchronizationContext(loop);
        return loop;
    }

    public override void Post(SendOrPostCallback d, object? state) => posts.Add((d, state));

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Turns until the task is done. False when the time is up before.</summary>
    public bool Run(Task task, TimeSpan patience)
    {
        long end = Environment.TickCount64 + (long)patience.TotalMilliseconds;

        // Something to wake up for, should nothing else come back.
        task.ContinueWith(_ => Post(_ => { }, null), TaskScheduler.Default);
        while (!task.IsCompleted)
        {
            int left = (int)Math.Clamp(end - Environment.TickCount64, 0, int.MaxValue);
            if (!posts.TryTake(out var post, left)) return false;
            post.call(post.state);
        }
        return true;
    }

    /// <summary>Runs what has come back so far. False when nothing had.</summary>
    public bool Turn()
    {
        bool hasTurned = false;
        for (int count = posts.Count; count > 0 && posts.TryTake(out var post); count--)
        {
            post.call(post.state);
            hasTurned = true;
        }
        return hasTurned;
    }
}
