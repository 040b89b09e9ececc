using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Which length of a node gives way so that it keeps its shape.</summary>
public enum AspectRule
{
    /// <summary>As large as fits into the room.</summary>
    Inside,

    /// <summary>As small as covers the room.</summary>
    Cover,

    /// <summary>The height stays; the width follows it.</summary>
    WidthFollows,

    /// <summary>The width stays; the height follows it.</summary>
    HeightFollows,
}

/// <summary>Keeps the node's width and height in one proportion. Its pivot stays where it is in the room.</summary>
public sealed class KeepAspect : Component, IShape
{
    float ratio = 1;
    AspectRule rule;

    /// <summary>Width divided by height.</summary>
    public float Ratio
    {
        get => ratio;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            if (ratio == value) return;

            ratio = value;
            Node?.Reshape();
        }
    }

    public AspectRule Rule
    {
        get => rule;
        set
        {
            if (rule == value) return;

            rule = value;
            Node?.Reshape();
        }
    }

    Rect IShape.Shape(Rect room)
    {
        bool widthFollows = rule switch
        {
            AspectRule.WidthFollows => true,
            AspectRule.HeightFollows => false,
            AspectRule.Inside => room.Height * ratio <= room.Width,
            _ => room.Height * ratio >= room.Width,
        };
        var size = widthFollows ? new Vector2(room.Height * ratio, room.Height) : new Vector2(room.Width, room.Width / ratio);
        return new(room.Corner + (room.Size - size) * Node.Pivot, size);
    }
}
