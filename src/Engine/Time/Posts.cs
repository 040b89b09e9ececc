using System.Collections.Concurrent;

namespace Zorvik.Engine;

/// <summary>Brings what other threads have finished back to the main loop: whatever follows an await in a handler runs in a
/// later frame of the scene.</summary>
sealed class Posts : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();
    readonly int thread = Environment.CurrentManagedThreadId;

    public void Post(Action action) => Post(static action => ((Action)action!)(), action);

    public override void Post(SendOrPostCallback call, object? state) => queue.Enqueue((call, state));

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (Environment.CurrentManagedThreadId == thread)
        {
            call(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                call(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what was waiting when the frame came here; what that posts in turn is for the next frame.</summary>
    public void Run()
    {
        for (int count = queue.Count; count > 0 && queue.TryDequeue(out var post); count--)
        {
            try
            {
                post.Call(post.State);
            }
            catch (Exception e)
            {
                Guard.Report(e);
            }
        }
    }
}
