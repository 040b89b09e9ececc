namespace Zorvik;

/// <summary>The handlers of one kind of notification. Join with a method, not a lambda, so that it can leave again.</summary>
public delegate void HandlerList();

/// <summary>
/// Base of the event classes. An event holds what its subscribers need to read, and a public handler list for each
/// kind of notification; a sender stores the new state first, then calls one list.
/// </summary>
public abstract class GameEvent
{
    /// <summary>Clears what must not outlive a game. Handlers stay.</summary>
    public virtual void Reset() { }
}

public static class HandlerListExtensions
{
    /// <summary>Calls each handler. One that fails is written to the log, and the others and the sender go on.</summary>
    public static void Tell(this HandlerList? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception e)
            {
                LogUtil.LogException(e);
            }
        }
    }
}
