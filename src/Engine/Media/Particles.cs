using System.Numerics;

namespace Zorvik.Engine;

/// <summary>
/// Smoke, fire, splashes: many small pictures that fly away from the node's pivot on the window, each on a way of its own.
/// It begins when the node is first seen. Lengths are in design units, times in seconds, directions in degrees
/// counter-clockwise from the right.
/// </summary>
public sealed class Particles : Component, IDraw
{
    readonly uint seed = (uint)Random.Shared.Next();
    float? begin;

    // On the ground: where each set out, as long as it is seen, and how far that has been kept.
    Vector2[]? starts;
    Vector2 place;
    float keptAge = float.NegativeInfinity;
    int kept;

    /// <summary>What flies; null is a soft round spot.</summary>
    public Picture? Picture { get; init; }

    /// <summary>How many fly in all. With <see cref="Lasting"/>, as many again in each <see cref="Duration"/>.</summary>
    public int Count { get; init; } = 20;

    /// <summary>The time over which they set out; 0 for all at once.</summary>
    public float Duration { get; init; }

    /// <summary>Whether new ones set out for as long as the node is there.</summary>
    public bool Lasting { get; init; }

    /// <summary>How long after the beginning the first one sets out.</summary>
    public float StartDelay { get; set; }

    /// <summary>How long each is seen. Each takes between half of this and all of it.</summary>
    public float Life { get; init; } = 1;

    public float Direction { get; init; } = 90;

    /// <summary>How far each may turn off the direction to either side; 180 lets them fly everywhere.</summary>
    public float Spread { get; init; } = 180;

    /// <summary>A second's way. Each has between half of this and all of it.</summary>
    public float Speed { get; init; } = 60;

    /// <summary>Where they stay once they have set out, as a torpedo's wake stays on the sea. Without it, the own node takes them along.</summary>
    public Node? Ground { get; init; }

    /// <summary>What pulls them, as a change of speed for each second: smoke drifts, water falls.</summary>
    public Vector2 Pull { get; init; }

    /// <summary>Width and height when they set out and when they vanish.</summary>
    public float Size { get; init; } = 16;
    public float EndSize { get; init; } = 32;

    public Vector4 Colour { get; init; } = Vector4.One;
    public Vector4 EndColour { get; init; } = new(1, 1, 1, 0);

    /// <summary>Whether they shine instead of covering what lies below.</summary>
    public bool IsLight { get; init; }

    /// <summary>Whether the last one has vanished.</summary>
    public bool IsOver => !Lasting && Age > Duration + Life;

    float Age => begin is { } start && Node.Scene is { } scene ? scene.Time - start - StartDelay : float.NegativeInfinity;

    public void Draw(Painter painter)
    {
        float age = Age;
        if (age < 0 || IsOver) return;

        // Nothing is kept about any of them: its number alone tells when it set out and where it is by now.
        int first = Pause > 0 ? Math.Max(0, (int)((age - Life) / Pause)) : 0, end = CountAt(age);
        painter.IsLight = IsLight;
        for (int i = first; i < end; i++) Draw(painter, i, age - i * Pause);
    }

    protected internal override void OnCreate() => begin = Scene.Time;

    protected internal override void OnLateFrame()
    {
        if (Ground is not { Destroyed: false } ground) return;

        starts ??= new Vector2[Pause > 0 ? (int)(Life / Pause) + 2 : Count];
        var (before, now) = (place, (ground.OnRect(new(Node.Position.X, Node.Position.Y)) - ground.Rect.Corner) / Scene.Scale);
        float age = Age;
        for (int end = CountAt(age); kept < end; kept++)
        {
            // Evenly along the way, however few frames there are.
            float since = age - kept * Pause, passed = age - keptAge;
            starts[kept % starts.Length] = Vector2.Lerp(now, before, float.IsFinite(passed) && passed > 0 ? MathF.Min(1, since / passed) : 0);
        }

        (place, keptAge) = (now, age);
    }

    /// <summary>The time between two of them.</summary>
    float Pause => Duration / Count;

    /// <summary>How many have set out by then.</summary>
    int CountAt(float age)
    {
        if (age < 0) return 0;

        int count = Pause > 0 ? (int)(age / Pause) + 1 : Count;
        return Lasting ? count : Math.Min(count, Count);
    }

    void Draw(Painter painter, int number, float age)
    {
        float life = Life * (0.5f + Chance(number, 0) / 2);
        if (age >= life) return;

        float angle = float.DegreesToRadians(Direction + Spread * (Chance(number, 1) * 2 - 1));
        var (sin, cos) = MathF.SinCos(angle);
        var way = new Vector2(cos, sin) * Speed * (0.5f + Chance(number, 2) / 2) * age + Pull * age * age / 2;
        float share = age / life, size = float.Lerp(Size, EndSize, share) * Scene.Scale;
        var area = new Rect(StartOf(number) + way * Scene.Scale - new Vector2(size / 2), new(size));
        var colour = Vector4.Lerp(Colour, EndColour, share);
        if (Picture == null) painter.Spot(area, colour);
        else painter.Draw(Picture, area, colour);
    }

    Vector2 StartOf(int number)
    {
        if (starts == null || Ground is not { Destroyed: false } ground) return Node.Rect.At(Node.Pivot);

        var start = ground.Rect.Corner + starts[number % starts.Length] * Scene.Scale;
        return Node.OnRect(Vector2.Transform(start, ground.Transform));
    }

    /// <summary>A number from 0 to 1 that is always the same for the same particle and question.</summary>
    float Chance(int number, uint question)
    {
        uint mixed = (uint)number * 0x9e3779b9 + question * 0x85ebca6b + seed;
        mixed = (mixed ^ mixed >> 16) * 0x7feb352d;
        mixed = (mixed ^ mixed >> 15) * 0x846ca68b;
        return (mixed ^ mixed >> 16) / (float)uint.MaxValue;
    }
}
