using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A bomb on its way down.</summary>
sealed class Bomb(BattlePlace from, BattlePlace to) : BattleEffect
{
    public const float Fall = 0.55f;

    public override float Length => Fall;

    public override void Draw(Painter painter, float age, float unit)
    {
        Vector2 start = from.Point, end = to.Point;
        if (start == end) return;

        float share = age / Length;
        var (place, ahead) = (Vector2.Lerp(start, end, share), Vector2.Normalize(end - start) * (9 - 4 * share) * unit);
        painter.Line(place - ahead, place + ahead, new(0.75f, 0.8f, 0.85f, 0.6f), (7 - 3 * share) * unit);
        painter.Line(place - ahead, place + ahead, new(0.05f, 0.06f, 0.08f, 1), (5 - 2.4f * share) * unit);
    }
}

/// <summary>A torpedo with the wake that it leaves behind.</summary>
/// <param name="from">Where it is launched.</param>
/// <param name="to">Where it hits, or where it is lost from sight.</param>
/// <param name="run">How long it takes, in seconds.</param>
sealed class Torpedo(BattlePlace from, BattlePlace to, float run) : BattleEffect
{
    const float Fading = 1.3f, Step = 11;

    public override float Length => run + Fading;

    public override void Draw(Painter painter, float age, float unit)
    {
        Vector2 start = from.Point, end = to.Point, way = end - start;
        int steps = (int)(way.Length() / (Step * unit));
        for (int i = 0; i < steps; i++)
        {
            float since = age - run * i / steps;
            if (since is > 0 and < Fading) painter.Spot(start + way * i / steps, (4 + 5 * since) * unit, new(0.86f, 0.94f, 1, 0.75f * (1 - since / Fading)));
        }

        if (age >= run || steps == 0) return;

        var (head, ahead) = (start + way * age / run, Vector2.Normalize(way) * 9 * unit);
        painter.Line(head - ahead, head + ahead, new(0.1f, 0.13f, 0.16f, 0.9f), 5 * unit);
    }
}

/// <summary>A ship fires: a flash and a little smoke at her side.</summary>
sealed class Muzzle(BattlePlace place) : BattleEffect
{
    const float Flash = 0.3f;

    public override float Length => 1.2f;

    public override void Draw(Painter painter, float age, float unit) =>
        painter.Spot(place.Point + Smoke.Wind * age * unit, (10 + 20 * age) * unit, new(0.45f, 0.42f, 0.4f, 0.55f * (1 - age / Length)));

    public override void Shine(Painter painter, float age, float unit)
    {
        if (age > Flash) return;

        float left = 1 - age / Flash;
        painter.Spot(place.Point, 38 * unit, new(1, 0.55f, 0.2f, 0.6f * left));
        painter.Spot(place.Point, 20 * unit, new(1, 0.9f, 0.6f, left));
    }
}

/// <summary>The shells of one ship on their way to another, seen by the light of their tracers.</summary>
/// <param name="from">Their muzzles.</param>
/// <param name="to">Their target.</param>
/// <param name="bend">How far they leave the straight way, in design units.</param>
sealed class Salvo(BattlePlace from, BattlePlace to, float bend) : BattleEffect
{
    public const float Flight = 0.9f;

    const float Trail = 0.45f, Gap = 7;
    const int Shells = 3, Pieces = 7;

    public override float Length => Flight * (1 + Trail);

    public override void Shine(Painter painter, float age, float unit)
    {
        Vector2 start = from.Point, end = to.Point, way = end - start;
        if (way == Vector2.Zero) return;

        Vector2 aside = Vector2.Normalize(new(-way.Y, way.X)) * unit, across = aside * Gap;
        float head = age / Flight;
        for (int shell = 0; shell < Shells; shell++)
        {
            var offset = across * (shell - (Shells - 1) / 2f);
            for (int piece = 0; piece < Pieces; piece++)
            {
                float first = head - Trail * (piece + 1) / Pieces, last = head - Trail * piece / Pieces;
                if (last <= 0 || first >= 1) continue;

                float strength = 1 - (float)piece / Pieces;
                painter.Line(At(MathF.Max(0, first)) + offset, At(MathF.Min(1, last)) + offset, new(1, 0.84f, 0.52f, 0.85f * strength * strength), 2.4f * unit);
            }
        }

        Vector2 At(float share) => start + way * share + aside * bend * 4 * share * (1 - share);
    }
}

/// <summary>A shot has missed: water, or earth, rises in a column and falls back.</summary>
/// <param name="place">The foot of the column.</param>
/// <param name="height">In design units.</param>
/// <param name="colour">Of what is thrown up.</param>
/// <param name="chance">Makes each column another one.</param>
sealed class Splash(BattlePlace place, float height, Vector4 colour, Random chance) : BattleEffect
{
    public static readonly Vector4 Water = new(0.92f, 0.97f, 1, 1), WaterByNight = new(0.6f, 0.67f, 0.73f, 1), Earth = new(0.34f, 0.29f, 0.22f, 1);

    const int Drops = 9;

    /// <summary>How far its parts are thrown aside.</summary>
    readonly float[] aside = [.. Enumerable.Range(0, Drops).Select(_ => chance.NextSingle() - 0.5f)];

    public override float Length => 1.3f;

    public override void Draw(Painter painter, float age, float unit)
    {
        float share = age / Length, left = MathF.Min(1, 2.2f * (1 - share)), size = height * unit;
        var foot = place.Point;

        // Foam around the foot, which spreads.
        var ring = new Vector2(0.32f + 0.5f * share, 0.1f + 0.14f * share) * size;
        painter.Spot(new(foot - ring, 2 * ring), colour with { W = 0.8f * (1 - share) });

        for (int i = 0; i < Drops; i++)
        {
            // Up fast and down again, as all that is thrown. The highest are the finest.
            float top = (float)(i + 1) / Drops, time = 0.08f + share, rise = 4 * time * (1 - time) * top;
            if (rise < 0) continue;

            float radius = (0.21f - 0.09f * top + 0.07f * share) * size;
            painter.Spot(foot + new Vector2(aside[i] * top * (0.16f + 0.5f * share), rise) * size, radius, colour with { W = 0.6f * left });
        }
    }
}
