namespace Zorvik.Engine;

/// <summary>Distances from the four edges of a rectangle, in design units.</summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top)
{
    public static implicit operator Edges(float all) => new(all, all, all, all);
}
