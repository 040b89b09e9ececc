using System.Collections;

namespace Zorvik.Engine;

/// <summary>Steps that spread over frames, written as an iterator. What a step yields tells when the next one comes:</summary>
/// <remarks><list type="bullet">
/// <item><c>null</c>: in the next frame</item>
/// <item>a number: after so many seconds</item>
/// <item>a <see cref="Func{TResult}"/> of bool: when it answers true</item>
/// <item>a <see cref="Tween"/>, another <see cref="Routine"/> or a <see cref="Task"/>: when that is over, however it ended</item>
/// <item>an <see cref="IEnumerator"/>: after all its steps</item>
/// </list></remarks>
public sealed class Routine
{
    readonly Scene scene;
    readonly Component owner;
    readonly Stack<IEnumerator> steps = new();
    object? awaited;
    double wake;

    internal Routine(Scene scene, Component owner, IEnumerator first)
    {
        this.scene = scene;
        this.owner = owner;
        steps.Push(first);
        Step();
    }

    /// <summary>Whether all steps are done, or it was stopped.</summary>
    public bool Done => steps.Count == 0;

    public void Stop()
    {
        while (steps.TryPop(out var stopped))
            if (stopped is IDisposable unfinished) Guard.Run(unfinished.Dispose, owner);
    }

    internal void Advance()
    {
        if (owner.Destroyed) Stop();
        if (!Done && IsReady()) Step();
    }

    bool IsReady() => awaited switch
    {
        null => scene.Clock >= wake,
        Func<bool> condition => Answer(condition),
        Tween tween => !tween.Playing,
        Routine routine => routine.Done,
        Task task => task.IsCompleted,
        _ => true,
    };

    bool Answer(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception e)
        {
            Fail(e);
            return false;
        }
    }

    void Step()
    {
        awaited = null;
        wake = 0;
        try
        {
            while (steps.TryPeek(out var current))
            {
                if (current.MoveNext())
                {
                    // The step itself may have stopped the routine, or destroyed its owner.
                    if (Done || owner.Destroyed || !Nest(current.Current)) return;
                }
                else if (steps.Count > 0)
                {
                    steps.Pop();
                }
            }
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    /// <summary>Takes what a step yielded. Returns whether it is steps of its own, which go on at once.</summary>
    bool Nest(object? yielded)
    {
        switch (yielded)
        {
            case IEnumerator inner:
                steps.Push(inner);
                return true;
            case float or double or int:
                wake = scene.Clock + Convert.ToDouble(yielded);
                return false;
            default:
                awaited = yielded;
                return false;
        }
    }

    void Fail(Exception e)
    {
        Guard.Report(e, owner);
        steps.Clear();
    }
}
