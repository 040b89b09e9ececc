namespace Zorvik.Engine;

/// <summary>Runs what belongs to others, so that their mistake costs an entry in the log and not the frame.</summary>
static class Guard
{
    public static void Run(Action action, Component? owner = null)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Report(e, owner);
        }
    }

    /// <summary>Writes the exception to the log. What a component does wrong again and again at one place is written once.</summary>
    public static void Report(Exception e, Component? owner = null)
    {
        if (owner == null || (owner.faults ??= []).Add(e.GetType() + e.StackTrace)) EngineLog.Write(e);
    }
}
