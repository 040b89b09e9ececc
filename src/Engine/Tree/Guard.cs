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

    /// <summary>Writes the exception to the log. One that a component repeats frame after frame is written once.</summary>
    public static void Report(Exception e, Component? owner = null)
    {
        string fault = e.Message + e.StackTrace;
        if (owner?.lastFault == fault) return;

        owner?.lastFault = fault;
        EngineLog.Write(e);
    }
}
