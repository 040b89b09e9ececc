namespace Zorvik.Engine;

/// <summary>The delayed calls that wait in a scene.</summary>
sealed class Calls(Scene scene)
{
    sealed record Waiting(Component Owner, string Name, double Time, Action Action)
    {
        public bool Over { get; set; }
    }

    readonly List<Waiting> waiting = [];

    public void Add(Component owner, string name, float delay, Action action) =>
        waiting.Add(new(owner, name, scene.Clock + delay, action));

    public bool Pending(Component owner, string name)
    {
        foreach (var call in waiting)
            if (!call.Over && call.Owner == owner && call.Name == name) return true;
        return false;
    }

    /// <summary>Forgets the component's calls of this name, or all of them.</summary>
    public void Cancel(Component owner, string? name)
    {
        foreach (var call in waiting)
            if (call.Owner == owner && (name == null || call.Name == name)) call.Over = true;
    }

    /// <summary>Runs what is due, the earliest first. What is added meanwhile waits for the next frame.</summary>
    public void Run()
    {
        if (waiting.Count == 0) return;

        waiting.RemoveAll(static call => call.Over);
        foreach (var call in waiting.Where(call => call.Time <= scene.Clock).OrderBy(call => call.Time).ToArray())
        {
            if (call.Over) continue;

            call.Over = true;
            Guard.Run(call.Action, call.Owner);
        }
    }
}
