using System.Diagnostics.CodeAnalysis;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The scene that the program shows, for services and screens that are reached from anywhere.</summary>
public static class Stage
{
    static Scene? scene;

    public static Scene Scene => scene ?? throw new InvalidOperationException("The program shows no scene yet.");

    /// <summary>Shows this scene from now on. What an earlier one held counts as gone.</summary>
    public static void Open(Scene opened) => scene = opened;

    /// <summary>Tells all who want to know that the program ends.</summary>
    public static void Quit()
    {
        foreach (var listener in All<IQuit>()) listener.OnApplicationQuit();
    }

    /// <summary>Whether a component is in the scene: neither destroyed nor of an earlier one.</summary>
    public static bool Holds([NotNullWhen(true)] Component? component) => component is { Destroyed: false } && component.Node.Scene == scene;

    /// <summary>The component of which the scene must hold one from the start; it is looked for only once.</summary>
    public static T Single<T>() where T : Component
    {
        if (!Holds(Known<T>.single)) Known<T>.single = All<T>().FirstOrDefault();
        return Known<T>.single ?? throw new InvalidOperationException($"The scene holds no {typeof(T).Name}.");
    }

    static class Known<T> where T : Component
    {
        public static T? single;
    }

    /// <summary>All components of this kind, hidden ones included.</summary>
    public static IEnumerable<T> All<T>() where T : class =>
        Scene.World.All<T>().Concat(Scene.Interface.All<T>());
}

/// <summary>A component that hears of the program's end while everything still stands.</summary>
public interface IQuit
{
    void OnApplicationQuit();
}
