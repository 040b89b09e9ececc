using System.Collections;

namespace Zorvik;

/// <summary>A list of components that takes no room until it holds one. Its filters give lists of its own type.</summary>
public class ListComp<TEntity, TComponent> : IEnumerable<TComponent>
    where TEntity : ListComp<TEntity, TComponent>, new()
    where TComponent : class
{
    List<TComponent>? _Components;

    public int count => _Components?.Count ?? 0;

    /// <summary>Null for an index outside the list.</summary>
    public TComponent? this[int index] => index >= 0 && index < count ? _Components![index] : null;

    public void Add(TComponent component) => (_Components ??= []).Add(component);

    public void Add(TEntity list) => (_Components ??= []).AddRange(list);

    public void Remove(TComponent component) => _Components?.Remove(component);

    public void RemoveAll(Predicate<TComponent> predicate) => _Components?.RemoveAll(predicate);

    public TEntity GetAll(Predicate<TComponent> predicate)
    {
        var all = new TEntity();
        foreach (var component in this)
            if (predicate(component))
                all.Add(component);
        return all;
    }

    public TComponent? Get(Predicate<TComponent> predicate) => _Components?.Find(predicate);

    public void ForEach(Action<TComponent> action) => _Components?.ForEach(action);

    public bool Contains(Predicate<TComponent> predicate) => _Components?.Exists(predicate) == true;

    public IEnumerator<TComponent> GetEnumerator() => (_Components ?? []).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
