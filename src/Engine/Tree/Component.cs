using System.Collections;

namespace Zorvik.Engine;

/// <summary>A behaviour of a <see cref="Engine.Node"/>: what it shows, or what it does.</summary>
/// <remarks>The callbacks come in this order. <see cref="OnCreate"/> and <see cref="OnShow"/> run as soon as the node is
/// visible in the scene, which may be within <see cref="Node.Add{T}"/>. <see cref="OnFirstFrame"/> comes before the first
/// <see cref="OnFrame"/>. <see cref="OnHide"/> and <see cref="OnShow"/> alternate. <see cref="OnDestroy"/> comes last, and
/// only after an <see cref="OnCreate"/>. An exception in a callback is reported, and the frame goes on.</remarks>
public abstract class Component
{
    internal bool created;
    internal bool shown;
    internal bool hadFirstFrame;
    internal HashSet<string>? faults;

    /// <summary>The node that carries the component. Set before the first callback; not yet in the constructor.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>The scene of the node. Asking while the node is in no scene is a mistake.</summary>
    public Scene Scene => Node.Scene ?? throw new InvalidOperationException($"{GetType().Name} on '{Node.Name}' is not in a scene.");

    public bool Destroyed { get; internal set; }

    /// <summary>Takes the component off its node, which stays. Hides and destroys it first.</summary>
    public void Remove() => Node.Remove(this);

    /// <summary>The component has its node, which may not be in a scene yet. Controls give it the parts that they need.</summary>
    internal virtual void OnAttach() { }

    /// <summary>Once, when the node is visible in the scene for the first time.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>Each time the node becomes visible.</summary>
    protected internal virtual void OnShow() { }

    /// <summary>Once, in the first frame in which the node is visible, before any <see cref="OnFrame"/> of that frame.</summary>
    protected internal virtual void OnFirstFrame() { }

    /// <summary>Once a frame while the node is visible.</summary>
    protected internal virtual void OnFrame() { }

    /// <summary>Once a frame while the node is visible, after all tweens, routines and delayed calls.</summary>
    protected internal virtual void OnLateFrame() { }

    /// <summary>Each time the node is no longer visible: hidden, with a hidden ancestor, moved out of the scene, destroyed.</summary>
    protected internal virtual void OnHide() { }

    /// <summary>Once, when the node or the component is destroyed.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>Runs the action after so many seconds of the scene's time, also while the node is hidden; never after its
    /// destruction. Several calls may wait under one name.</summary>
    public void Call(string name, float delay, Action action) => Scene.Calls.Add(this, name, delay, action);

    /// <summary>Whether a call of this name is waiting.</summary>
    public bool Pending(string name) => Node.Scene?.Calls.Pending(this, name) ?? false;

    /// <summary>Forgets all waiting calls of this name.</summary>
    public void Cancel(string name) => Node.Scene?.Calls.Cancel(this, name);

    /// <summary>Runs steps that spread over frames, up to the first yield at once. It goes on while the node is hidden and
    /// ends with its destruction. <see cref="Routine"/> tells what a step may yield.</summary>
    public Routine Run(IEnumerator steps) => Scene.Run(this, steps);

    /// <summary>As <see cref="Scene.Animate"/>, and it ends with the component's destruction.</summary>
    public Tween Animate(float from, float to, float seconds, Action<float> set, Ease ease = Ease.Linear) =>
        Scene.Animate(from, to, seconds, set, ease).As(this);

    /// <summary>Calls the component's method for the moment. Without a delegate, so that a frame allocates nothing.</summary>
    internal void Tell(Moment moment)
    {
        try
        {
            switch (moment)
            {
                case Moment.Create: OnCreate(); break;
                case Moment.Show: OnShow(); break;
                case Moment.FirstFrame: OnFirstFrame(); break;
                case Moment.Frame: OnFrame(); break;
                case Moment.LateFrame: OnLateFrame(); break;
                case Moment.Hide: OnHide(); break;
                case Moment.Destroy: OnDestroy(); break;
            }
        }
        catch (Exception e)
        {
            Guard.Report(e, this);
        }
    }
}
