using Zorvik.Engine;

namespace Zorvik;

/// <summary>Base of the components of which the scene holds exactly one. It is made when somebody first asks for it.</summary>
public abstract class MonoSingleton<T> : Component, IQuit where T : MonoSingleton<T>, new()
{
    static readonly Lock gate = new();
    static T? instance;
    static bool applicationIsQuitting;

    /// <summary>The one object; null when the program is ending, so that nothing is made anew in its last moments.</summary>
    public static T? Instance
    {
        get
        {
            if (applicationIsQuitting)
            {
                Debugger.LogWarning($"[Singleton] Instance '{typeof(T).FullName}' already destroyed on application quit. Won't create again - returning null.");
                return null;
            }

            lock (gate) return Stage.Holds(instance) ? instance : instance = FindOrCreate();
        }
    }

    static T FindOrCreate()
    {
        var present = Stage.All<T>().ToList();
        if (present.Count == 0) return Create();

        if (present.Count > 1)
            Debugger.LogError("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopenning the scene might fix it.");
        else
            Debugger.Log("[Singleton] Using instance already created: " + present[0].Node.Name);
        return present[0];
    }

    static T Create()
    {
        var node = new Node("(singleton) " + typeof(T).FullName, Stage.Scene.World);
        Debugger.Log($"[Singleton] An instance of {typeof(T).FullName} is needed in the scene, so '{node}' was created and stays when scenes change.");
        return node.Add<T>();
    }

    public virtual void OnApplicationQuit() => applicationIsQuitting = true;
}
