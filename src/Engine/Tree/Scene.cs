using System.Collections;
using System.Numerics;

namespace Zorvik.Engine;

/// <summary>All that a window shows: the world, and the interface in front of it. Time passes here only in <see cref="Tick"/>,
/// once for each frame drawn.</summary>
public sealed class Scene
{
    readonly List<Routine> routines = [];
    readonly List<Node> doomed = [];
    readonly FrameList frames = new();
    Theme? theme;
    WorldCamera? camera;

    internal Scene(Host host)
    {
        Host = host;
        Input = new(this);
        Layout = new(this);
        Calls = new(this);
        World = new("World");
        Interface = new("Interface");
        WorldOrder = new(World);
        InterfaceOrder = new(Interface);
        World.Root(this, flat: false);
        Interface.Root(this, flat: true);
    }

    /// <summary>What the scene is shown on.</summary>
    public Host Host { get; }

    /// <summary>The root of what stands in space.</summary>
    public Node World { get; }

    /// <summary>The root of what lies on the window; as large as the window.</summary>
    public Node Interface { get; }

    public Input Input { get; }

    /// <summary>Seconds since the scene began, as <see cref="TimeScale"/> made them pass.</summary>
    public float Time => (float)Clock;

    /// <summary>The same seconds that this frame took.</summary>
    public float Delta { get; private set; }

    /// <summary>How fast time passes: 1 as on the clock, 0 not at all.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>How many frames have begun.</summary>
    public int Frame { get; private set; }

    /// <summary>Pixels for a design unit: 1 on a window of 1920 × 1080, and on others the root of how much larger their area is. Wide windows
    /// show more beside each other, never less below each other, so their height decides alone.
    /// The layout multiplies by it; screens need it only for pixels that they count themselves.</summary>
    public float Scale => MathF.Min(MathF.Sqrt(Window.X / 1920 * (Window.Y / 1080)), Window.Y / 1080);

    /// <summary>The window's size in pixels; at least one, also while there is nothing to see.</summary>
    internal Vector2 Window => Vector2.Max(Host.Size, Vector2.One);

    /// <summary>Through which the world is seen: the first visible camera in it, or null.</summary>
    public WorldCamera? Camera => camera is { shown: true } ? camera : camera = World.Find<WorldCamera>(inactive: false);

    /// <summary>Whether something hides all of the world: it lives on, but isn't drawn.</summary>
    public bool IsWorldCovered { get; set; }

    /// <summary>How the controls look.</summary>
    public Theme Theme { get => theme ??= new(); set => theme = value; }

    internal double Clock { get; private set; }
    internal Posts Posts { get; } = new();
    internal LayoutPass Layout { get; }
    internal Calls Calls { get; }
    internal TweenList Tweens { get; } = new();
    internal List<WorldCanvas> Canvases { get; } = [];
    internal DrawOrder WorldOrder { get; }
    internal DrawOrder InterfaceOrder { get; }

    /// <summary>One frame: input to its handlers; first frames, then frames; posted actions, routines, delayed calls, tweens; late
    /// frames; destructions; layout. What any of them does wrong goes to the log, and the rest goes on.</summary>
    public void Tick(float seconds)
    {
        var outside = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Posts);
        try
        {
            Frame++;
            Delta = seconds * TimeScale;
            Clock += Delta;

            Input.Take(seconds);
            frames.Run();
            Posts.Run();
            RunRoutines();
            Calls.Run();
            Tweens.Run();
            frames.RunLate();
            DestroyDoomed();
            Layout.Update();
            PlaceCanvases();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outside);
        }
    }

    /// <summary>Runs the action in the next frame, or later in this one when its time has not yet come. Any thread may call.</summary>
    public void Post(Action action) => Posts.Post(action);

    /// <summary>Moves a value from one number to another.</summary>
    public Tween Animate(float from, float to, float seconds, Action<float> set, Ease ease = Ease.Linear) =>
        new ValueTween(this, from, to, seconds, set, ease);

    /// <summary>Plays the tweens one after the other.</summary>
    public Tween InTurn(params Tween[] tweens) => new GroupTween(this, tweens, inTurn: true);

    /// <summary>Plays the tweens side by side; the longest one decides when it is over.</summary>
    public Tween Together(params Tween[] tweens) => new GroupTween(this, tweens, inTurn: false);

    /// <summary>Kills all tweens of this <see cref="Tween.Id"/>.</summary>
    public void Kill(object id, bool complete = false) => Tweens.Kill(id, complete);

    internal Routine Run(Component owner, IEnumerator steps)
    {
        var routine = new Routine(this, owner, steps);
        if (!routine.Done) routines.Add(routine);
        return routine;
    }

    internal bool IsRoot(Node node) => node == World || node == Interface;

    /// <param name="at">Where: a window that opens leaves the thousands of hexes in their order.</param>
    internal void TreeChanged(Node at)
    {
        Input.LookAgain();
        if (WorldOrder.IsStale && InterfaceOrder.IsStale) return;

        (at.IsWithin(World) ? WorldOrder : InterfaceOrder).MarkStale();
    }

    internal void Created(Component component) => frames.Add(component);

    /// <summary>Ends what a destroyed component has begun.</summary>
    internal void Forget(Component component) => Calls.Cancel(component, name: null);

    internal void DestroyLater(Node node) => doomed.Add(node);

    void RunRoutines()
    {
        // Those started meanwhile have just taken their first step.
        int count = routines.Count;
        for (int i = 0; i < count; i++) routines[i].Advance();
        if (count > 0) routines.RemoveAll(static routine => routine.Done);
    }

    void PlaceCanvases()
    {
        if (Canvases.Count == 0 || Camera is not { } eye) return;

        bool moved = false;
        foreach (var canvas in Canvases) moved |= canvas.Follow(eye);
        if (moved) Input.LookAgain();
    }

    void DestroyDoomed()
    {
        for (int i = 0; i < doomed.Count; i++) doomed[i].Destroy();
        doomed.Clear();
    }
}
