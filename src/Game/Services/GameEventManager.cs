using System.Diagnostics.CodeAnalysis;

namespace Zorvik;

/// <summary>The game-event bus: one event object for each event class, in the order of their registration.</summary>
public sealed class GameEventManager
{
    static readonly GameEventManager instance = new();

    readonly List<GameEvent> events = [];

    GameEventManager() { }

    public static GameEventManager Instance => instance;

    public int count => events.Count;

    public int Count => count;

    public GameEvent? this[int index] => index >= 0 && index < events.Count ? events[index] : null;

    /// <summary>Registers an event, unless one of exactly the same class is there already.</summary>
    public void Add(GameEvent gameEvent)
    {
        foreach (var registered in events)
        {
            if (registered.GetType() == gameEvent.GetType()) return;
        }
        events.Add(gameEvent);
    }

    /// <summary>Registers an event in place of the one of its class. Who listened to that one won't hear the new one.</summary>
    public void Replace(GameEvent gameEvent)
    {
        events.RemoveAll(registered => registered.GetType() == gameEvent.GetType());
        events.Add(gameEvent);
    }

    public void Reset()
    {
        // By index: what an event clears may register another one.
        for (int i = 0; i < events.Count; i++) events[i].Reset();
    }

    public T? Get<T>() where T : GameEvent
    {
        foreach (var registered in events)
        {
            if (registered is T found) return found;
        }
        return null;
    }

    public T GetOrCreate<T>() where T : GameEvent, new()
    {
        var found = Get<T>();
        if (found == null)
        {
            found = new T();
            Add(found);
        }
        return found;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : GameEvent => (found = Get<T>()) != null;

    public bool Remove<T>() where T : GameEvent
    {
        int index = events.FindLastIndex(registered => registered is T);
        if (index >= 0) events.RemoveAt(index);
        return index >= 0;
    }
}

/// <summary>Short road to the game-event bus.</summary>
public static class GE
{
    public static void Add(GameEvent gameEvent) => GameEventManager.Instance.Add(gameEvent);

    public static void Replace(GameEvent gameEvent) => GameEventManager.Instance.Replace(gameEvent);

    public static void Reset() => GameEventManager.Instance.Reset();

    public static T? Get<T>() where T : GameEvent => GameEventManager.Instance.Get<T>();

    public static T GetOrCreate<T>() where T : GameEvent, new() => GameEventManager.Instance.GetOrCreate<T>();

    public static bool TryGet<T>([NotNullWhen(true)] out T? found) where T : GameEvent =>
        GameEventManager.Instance.TryGet(out found);

    public static bool Remove<T>() where T : GameEvent => GameEventManager.Instance.Remove<T>();
}
