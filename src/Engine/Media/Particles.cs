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
        float pause = Duration / Count;
        int first = pause > 0 ? Math.Max(0, (int)((age - Life) / pause)) : 0;
        int end = pause > 0 ? (int)(age / pause) + 1 : Count;
        if (!Lasting) end = Math.Min(end, Count);

        painter.IsLight = IsLight;
        for (int i = first; i < end; i++) Draw(painter, i, age - i * pause);
    }

    protected internal override void OnCreate() => begin = Scene.Time;

    void Draw(Painter painter, int number, float age)
    {
        float life = Life * (0.5f + Chance(number, 0) / 2);
        if (age >= life) return;

        float angle = float.DegreesToRadians(Direction + Spread * (Chance(number, 1) * 2 - 1));
        var (sin, cos) = MathF.SinCos(angle);
        var way = new Vector2(cos, sin) * Speed * (0.5f + Chance(number, 2) / 2) * age + Pull * age * age / 2;
        float share = age / life, size = float.Lerp(Size, EndSize, share) * Scene.Scale;
        var area = new Rect(Node.Rect.At(Node.Pivot) + way * Scene.Scale - new Vector2(size / 2), new(size));
        var colour = Vector4.Lerp(Colour, EndColour, share);
        if (Picture == null) painter.Spot(area, colour);
        else painter.Draw(Picture, area, colour);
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
