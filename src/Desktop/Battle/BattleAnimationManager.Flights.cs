using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// Aircraft on their way.
public sealed partial class BattleAnimationManager
{
    const float AircraftSize = 176, FadeShare = 0.12f;

    /// <summary>When an aircraft is shot down, as a part of its way, and how long it falls: by then, bombers have dropped their bombs.</summary>
    const float FirstShotDown = 0.56f, LastShotDown = 0.7f, FallSeconds = 0.9f;

    /// <summary>An aircraft's way across the battle.</summary>
    readonly record struct Flight(BattlePlace From, BattlePlace To, float Seconds)
    {
        /// <summary>Parts of an aircraft's full size. Those far away are small.</summary>
        public float StartSize { get; init; } = 1;
        public float EndSize { get; init; } = 1;

        /// <summary>How far above the sea it flies, as a part of its size.</summary>
        public float Height { get; init; } = 0.35f;
        public bool IsShotDown { get; init; }

        /// <summary>Until nothing more is seen of it, in seconds.</summary>
        public float Lasts => IsShotDown ? MathF.Max(Seconds, Seconds * LastShotDown + FallSeconds + SplashSeconds) : Seconds;
    }

    void Launch(AirUnit unit, Flight flight)
    {
        var token = new Node("Aircraft", _AirStrikeRoot).Add<BattleViewUIAirUnit>();
        token.Set(unit);
        token.Height = flight.Height;
        Fly(0);
        token.Animate(0, 1, flight.Seconds, Fly).Then(() => token.Node.Destroy());
        if (flight.IsShotDown) token.Call("Shot down", flight.Seconds * float.Lerp(FirstShotDown, LastShotDown, chance.NextSingle()), () => ShootDown(token));

        void Fly(float share)
        {
            Vector2 from = flight.From.Point, to = flight.To.Point;
            token.Heading = to - from;
            token.SetSize(AircraftSize * float.Lerp(flight.StartSize, flight.EndSize, share));
            token.SetAlpha(MathF.Min(1, MathF.Min(share, 1 - share) / FadeShare));
            token.position = new(Vector2.Lerp(from, to, share), 0);
        }
    }

    /// <summary>It turns out of its way and goes down, with its smoke behind it.</summary>
    void ShootDown(BattleViewUIAirUnit hit)
    {
        if (hit.Get() is not { } unit) return;

        var falling = new Node("Falling", _AirStrikeRoot).Add<BattleViewUIAirUnit>();
        falling.Set(unit);
        var (start, ahead, size, height) = (new Vector2(hit.position.X, hit.position.Y), Vector2.Normalize(hit.Heading), hit.Node.Rect.Width / Scene.Scale, hit.Height);
        var end = start + (ahead * 70 + new Vector2(ahead.Y, -ahead.X) * 60) * Scene.Scale;
        hit.Node.Destroy();
        Hear(ShotDown);
        _FXAir.Add(new FlakBurst(PlaceAt(start), chance));
        _FXSea.Add(new SmokeTrail(PlaceAt(start), PlaceAt(end), FallSeconds));
        Go(0);
        falling.Animate(0, 1, FallSeconds, Go).Then(() =>
        {
            falling.Node.Destroy();
            ShowMiss(PlaceAt(end));
        });

        void Go(float share)
        {
            falling.Heading = Vector2.Transform(ahead, Matrix3x2.CreateRotation(-5 * share * share));
            falling.Height = height * (1 - share);
            falling.SetSize(size * (1 - 0.5f * share));
            falling.position = new(Vector2.Lerp(start, end, share), 0);
        }
    }

    /// <summary>How many of each type have been shot down between two steps, as far as the player knows.</summary>
    static Dictionary<string, int> Losses(AirUnitGroup before, AirUnitGroup? after)
    {
        var losses = (after ?? before).Where(unit => unit.isDestroyed).CountBy(unit => unit.name).ToDictionary();
        foreach (var unit in before)
            if (unit.isDestroyed && losses.ContainsKey(unit.name)) losses[unit.name]--;
        return losses;
    }

    static bool TakeOne(Dictionary<string, int> losses, AirUnit unit)
    {
        if (losses.GetValueOrDefault(unit.name) < 1) return false;

        losses[unit.name]--;
        return true;
    }
}
