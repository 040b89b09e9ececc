using System.Collections.Concurrent;
using System.Reflection;

namespace Zorvik.Engine;

/// <summary>A moment in a component's life that it is told of.</summary>
enum Moment { Create, Show, FirstFrame, Frame, LateFrame, Hide, Destroy }

/// <summary>The components that want to hear of frames, in the order of their creation. Most don't, and cost nothing here.</summary>
sealed class FrameList
{
    static readonly ConcurrentDictionary<Type, (bool First, bool Each, bool Late)> wishes = new();

    readonly List<Component> first = [], each = [], late = [];

    public void Add(Component component)
    {
        var wish = wishes.GetOrAdd(component.GetType(), static type =>
            (Overrides(type, nameof(Component.OnFirstFrame)), Overrides(type, nameof(Component.OnFrame)), Overrides(type, nameof(Component.OnLateFrame))));
        component.hadFirstFrame = !wish.First;
        if (wish.First) first.Add(component);
        if (wish.Each) each.Add(component);
        if (wish.Late) late.Add(component);
    }

    public void Run()
    {
        // A first frame may create components whose first frame is this one, too.
        for (int i = 0; i < first.Count; i++)
        {
            if (!first[i].shown) continue;

            first[i].hadFirstFrame = true;
            first[i].Tell(Moment.FirstFrame);
        }

        first.RemoveAll(static component => component.hadFirstFrame || component.Destroyed);
        Tell(each, Moment.Frame);
    }

    public void RunLate() => Tell(late, Moment.LateFrame);

    static void Tell(List<Component> components, Moment moment)
    {
        // Who comes in meanwhile has to wait: the first frame comes before all others.
        int count = components.Count;
        bool gone = false;
        for (int i = 0; i < count; i++)
        {
            gone |= components[i].Destroyed;
            if (components[i] is { shown: true, hadFirstFrame: true }) components[i].Tell(moment);
        }

        if (gone) components.RemoveAll(static component => component.Destroyed);
    }

    static bool Overrides(Type type, string callback) =>
        type.GetMethod(callback, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
}
