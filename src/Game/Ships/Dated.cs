namespace Zorvik;

/// <summary>The names that share one value of a class; one name alone converts.</summary>
public sealed class ShipNames : List<string>
{
    public static implicit operator ShipNames(string name) => [name];
}

/// <summary>A value that changes over the war and may differ between the ships of one class.</summary>
public sealed class Dated<T>
{
    readonly T first;
    readonly (string From, T Value)[] changes;
    readonly Dictionary<string, Dated<T>>? byName;

    internal Dated(T first, (string From, T Value)[] changes)
    {
        this.first = first;
        this.changes = changes;
    }

    internal Dated(Dated<T> other, (ShipNames Names, Dated<T> Value)[] ships) : this(other.first, other.changes)
    {
        byName = [];
        foreach (var (names, value) in ships)
            foreach (string name in names)
                byName.Add(name, value);
    }

    public static implicit operator Dated<T>(T always) => new(always, []);

    /// <summary>The value for one ship in a month "YYYYMM".</summary>
    public T For(string name, string month)
    {
        if (byName != null && byName.TryGetValue(name, out var own)) return own.For(name, month);

        var value = first;
        foreach (var change in changes)
        {
            if (string.CompareOrdinal(month, change.From) < 0) break;
            value = change.Value;
        }
        return value;
    }
}

/// <summary>The words in which the ship classes tell their history.</summary>
public static class Dated
{
    /// <summary>The first value, then each later one with the month "YYYYMM" from which it holds, in order.</summary>
    public static Dated<T> ByMonth<T>(T first, params (string From, T Value)[] changes) => new(first, changes);

    /// <summary>False at first, true from that month on.</summary>
    public static Dated<bool> From(string month) => ByMonth(false, (month, true));

    /// <summary>Values of the ships named, and the one of every other ship of the class.</summary>
    public static Dated<T> ByName<T>(Dated<T> other, params (ShipNames Names, Dated<T> Value)[] ships) => new(other, ships);
}
