using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The shape and the colour of an arrow; in world units.</summary>
public sealed record ArrowModel
{
    /// <summary>The ribbon lies across this: pointing down, it is flat on the board.</summary>
    public Vector3 intersectionVector { get; init; } = -Vector3.UnitY;

    /// <summary>From the middle of the shaft to its edge.</summary>
    public float width { get; init; } = 0.9f;

    /// <summary>How long the head is.</summary>
    public float head_size { get; init; } = 7.5f;

    /// <summary>The part of a section over which the ribbon turns into its direction.</summary>
    public float transitionSize { get; init; } = 0.3f;

    /// <summary>From one pair of points to the next.</summary>
    public float precision { get; init; } = 1;

    public Color color { get; init; } = new(1, 0.83f, 0.27f);
}

/// <summary>An arrow laid along a smooth curve through points of the world, with its head at the first.</summary>
public sealed class Arrow(ArrowModel model) : Component, IDraw
{
    const float EdgeWidth = 0.35f;

    /// <summary>Half the width of the head for each unit of its length.</summary>
    const float Bluntness = 0.38f;

    static readonly Vector4 edge = new(0.06f, 0.08f, 0.1f, 1);

    readonly List<Vector3> controlPoints = [];

    /// <summary>Of the ribbon's two sides, from the tip on.</summary>
    readonly List<Vector3> pairs = [];

    public ArrowModel model { get; } = model;

    /// <summary>How much of it is there, from the head on: 0 to 1.</summary>
    public float perCent { get; set; } = 1;

    public int count => controlPoints.Count;

    /// <summary>(0, 0, 0) outside of the list.</summary>
    public Vector3 getAt(int index) => controlPoints.ElementAtOrDefault(index);

    /// <summary>Leads it through these points to the last of them. Without any it vanishes.</summary>
    public void set(IEnumerable<Vector3> points)
    {
        controlPoints.Clear();
        controlPoints.AddRange(points.Reverse());
        update();
    }

    public void setHeadPos(Vector3 position)
    {
        if (count == 0) return;

        controlPoints[0] = position;
        update();
    }

    public void update()
    {
        Node.Active = count > 0;
        if (count == 0) return;

        Node.Position = controlPoints[0];
        pairs.Clear();
        float length = 0;
        for (int section = 0; section < count - 1; section++) Add(section, ref length);
    }

    void Add(int section, ref float length)
    {
        Vector3 from = ClampedAt(section), to = ClampedAt(section + 1);
        float way = Vector3.Distance(from, to);
        if (way <= 0) return;

        var after = Aside(from, to);
        var before = section == 0 ? after : Aside(ClampedAt(section - 1), from);
        for (float t = 0; t <= 1; t += model.precision / way, length += model.precision)
        {
            var aside = t < model.transitionSize ? Vector3.Lerp(before, after, t / model.transitionSize) : after;
            var point = ReturnCatmullRom(t, ClampedAt(section - 1), from, to, ClampedAt(section + 2)) - controlPoints[0];
            aside *= HalfWidthAt(length);
            pairs.AddRange([point + aside, point - aside]);
        }
    }

    /// <summary>The head grows from its tip to its barbs, then the shaft begins.</summary>
    float HalfWidthAt(float length) => length <= model.head_size ? length * Bluntness : model.width;

    Vector3 Aside(Vector3 from, Vector3 to) => from == to ? Vector3.Zero : Vector3.Cross(Vector3.Normalize(to - from), model.intersectionVector);

    Vector3 ClampedAt(int index) => controlPoints[Math.Clamp(index, 0, count - 1)];

    /// <summary>The point of the curve between the second and the third of four points.</summary>
    public static Vector3 ReturnCatmullRom(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) =>
        0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t + (-p0 + 3 * p1 - 3 * p2 + p3) * t * t * t);

    public void Draw(Painter painter)
    {
        int seen = (int)(pairs.Count / 2 * Math.Clamp(perCent, 0, 1)) * 2;
        if (seen < 4) return;

        var triangles = new int[(seen / 2 - 1) * 6];
        for (int i = 0; i < seen / 2 - 1; i++)
            ((ReadOnlySpan<int>)[2 * i + 2, 2 * i, 2 * i + 1, 2 * i + 2, 2 * i + 1, 2 * i + 3]).CopyTo(triangles.AsSpan(i * 6));
        painter.Triangles(pairs.GetRange(0, seen).ToArray(), Enumerable.Repeat(model.color.ToVector(), seen).ToArray(), triangles);

        // Triangles have steps at their edges, lines don't.
        for (int i = 2; i < seen; i++) painter.Line(new(pairs[i - 2].X, pairs[i - 2].Z), new(pairs[i].X, pairs[i].Z), edge, EdgeWidth);
    }
}
