using System.Collections;

namespace Zorvik;

/// <summary>Hex sides in the order they were added, each once. Two groups with the same sides are equal.</summary>
public sealed class HexDirectionGroup : IEnumerable<HexDirection>, IEquatable<HexDirectionGroup>
{
    readonly List<HexDirection> directions = [];

    public HexDirectionGroup() { }

    public HexDirectionGroup(IEnumerable<HexDirection> directions)
    {
        foreach (var direction in directions) Add(direction);
    }

    /// <summary>All six sides and <see cref="HexDirection.None"/>: a hex that shows no border.</summary>
    public static HexDirectionGroup DummyDirection() => new(Enum.GetValues<HexDirection>());

    public static HexDirectionGroup NoDirection() => [HexDirection.None];

    public int count => directions.Count;

    public HexDirection this[int index] =>
        index >= 0 && index < directions.Count ? directions[index] : HexDirection.None;

    public bool Contains(HexDirection direction) => directions.Contains(direction);

    public int NumberOfRealDirections() => directions.Count(direction => direction is >= HexDirection.NE and < HexDirection.None);

    public List<HexDirection> ToList() => [.. directions];

    public void Add(HexDirection direction)
    {
        if (!directions.Contains(direction)) directions.Add(direction);
    }

    public void Add(HexDirectionGroup other)
    {
        foreach (var direction in other.ToList()) Add(direction);
    }

    public void Remove(HexDirection direction) => directions.Remove(direction);

    public void Remove(HexDirectionGroup other)
    {
        for (int index = other.count - 1; index >= 0; index--) Remove(other[index]);
    }

    public void RemoveAt(int index) => directions.RemoveAt(index);

    public void Empty() => directions.Clear();

    // The operators change their left operand: "sides += HexDirection.E" adds to the group that others hold too.

    public static HexDirectionGroup operator +(HexDirectionGroup? group, HexDirection direction)
    {
        group ??= [];
        group.Add(direction);
        return group;
    }

    public static HexDirectionGroup operator +(HexDirectionGroup? group, HexDirectionGroup? other)
    {
        group ??= [];
        if (other is not null) group.Add(other);
        return group;
    }

    public static HexDirectionGroup? operator -(HexDirectionGroup? group, HexDirection direction)
    {
        group?.Remove(direction);
        return group;
    }

    public static HexDirectionGroup? operator -(HexDirectionGroup? group, HexDirectionGroup? other)
    {
        if (other is not null) group?.Remove(other);
        return group;
    }

    public static bool operator ==(HexDirectionGroup? left, HexDirectionGroup? right) =>
        left is null ? right is null : left.Equals(right);

    public static bool operator !=(HexDirectionGroup? left, HexDirectionGroup? right) => !(left == right);

    public bool Equals(HexDirectionGroup? other) =>
        other is not null && count == other.count && directions.TrueForAll(other.Contains);

    public override bool Equals(object? other) => Equals(other as HexDirectionGroup);

    public override int GetHashCode()
    {
        int sides = 0;
        foreach (var direction in directions)
        {
            if (direction != HexDirection.None) sides |= 1 << (int)direction;
        }
        return sides;
    }

    public IEnumerator<HexDirection> GetEnumerator() => directions.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
