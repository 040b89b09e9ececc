namespace Zorvik.Engine;

/// <summary>What <see cref="Row"/> and <see cref="Column"/> have in common.</summary>
public abstract class Line : Arrangement
{
    float spacing;
    bool stretch;

    /// <summary>The room between two children in design units; below 0 they overlap.</summary>
    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Whether each child takes the whole height of the row, or the whole width of the column.</summary>
    public bool Stretch { get => stretch; set => Set(ref stretch, value); }

    private protected float Gap => spacing * Unit;

    /// <summary>What each child gets of the length that is left over, for 1 of its <see cref="Node.Grow"/>.</summary>
    private protected float Share(float spare)
    {
        float grow = 0;
        foreach (var child in Node.ChildList)
            if (Takes(child)) grow += child.Grow;
        return grow > 0 && float.IsFinite(spare) ? MathF.Max(0, spare) / grow : 0;
    }
}
