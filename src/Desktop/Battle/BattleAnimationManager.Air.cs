using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// Aircraft against ships or a base: the patrol takes off, the guns open fire, the bombers attack.
public sealed partial class BattleAnimationManager
{
    /// <summary>What the counters of both sides leave free, in pixels.</summary>
    Rect Air
    {
        get
        {
            float bottom = _DefendSide.Node.Rect.Top, top = _AttackSide.LowerEdge;
            return new(Node.Rect.X, bottom, Node.Rect.Width, top - bottom);
        }
    }

    public void StartCAPAnimation(AirBattle battle, AirBattle? next, Action onEnd) => Begin(battle, onEnd, () =>
    {
        const float Climb = 2.4f, TakeOff = 1.8f;

        if (!battle.isCAPCommitted) return;

        var patrol = battle.defendingAirBase!.capBox.AirUnits.AsKnownToPlayer();
        var fighters = patrol.GetAll(unit => unit.isOperative);
        var losses = Losses(patrol, next?.defendingAirBase!.capBox.AirUnits.AsKnownToPlayer());
        float gap = Gap(fighters.count, TakeOff, 0.3f), cell = 110 * Scene.Scale;
        var grid = new BattleAnimationGrid(Air.Inset(cell, 0, cell, 0), cell);
        for (int i = 0; i < fighters.count; i++)
        {
            // From the middle outwards, and again when the columns are used up.
            int column = i % Math.Max(1, grid.colCount), aside = (column + 1) / 2 * (column % 2 == 0 ? 1 : -1);
            float x = grid.X4ColFromLeft(Math.Max(0, grid.colCount / 2 + aside));
            var fighter = fighters[i]!;
            var flight = new Flight(PlaceAt(new(x, Air.Y)), PlaceAt(new(x, Air.Top)), Climb) { EndSize = 0.55f, Height = 0.6f, IsShotDown = TakeOne(losses, fighter) };
            At(i * gap, flight.Lasts, () =>
            {
                HearEngines(Patrol);
                Launch(fighter, flight);
            });
        }
    });

    public void StartDCAAnimation(AirBattle battle, AirBattle? next, Action onEnd) => Begin(battle, onEnd, () =>
    {
        const float Approach = 3.6f, FirstBurst = 0.4f, Firing = 2.6f;

        // Without guns, the attackers may still have lost some to the patrol.
        int bursts = Bursts(battle.longRangeAA);
        var attackers = battle.airStrike.AirUnits.AsKnownToPlayer();
        var losses = Losses(attackers, next?.airStrike.AirUnits.AsKnownToPlayer());
        if (bursts < 1 && losses.Values.Sum() == 0) return;

        SendThroughFlak(attackers.GetAll(unit => unit.isOperative), losses, Approach);
        var grid = new BattleAnimationGrid(Air.Inset(Air.Width * 0.14f, Air.Height * 0.15f, Air.Width * 0.14f, 0), 100 * Scene.Scale);
        float gap = Gap(bursts, Firing, 0.16f);
        for (int i = 0; i < bursts; i++)
        {
            var place = PlaceAt(grid.Draw(chance));
            At(FirstBurst + i * gap, 0.5f, () => _FXAir.Add(new FlakBurst(place, chance)));
        }
    });

    /// <summary>More guns fire more, but nobody could tell hundreds of bursts apart.</summary>
    public static int Bursts(int antiAircraft) => antiAircraft switch
    {
        <= 20 => antiAircraft,
        <= 60 => 20 + (antiAircraft - 20) / 2,
        _ => 40 + (antiAircraft - 60) / 3,
    };

    /// <summary>The attackers come in from afar, in ranks, each a little behind the one beside it.</summary>
    void SendThroughFlak(AirUnitGroup flying, Dictionary<string, int> losses, float seconds)
    {
        const float Spacing = 118, StartSize = 0.5f, EndSize = 0.74f;

        var air = Air;
        float spacing = Spacing * Scene.Scale, speed = air.Height * 1.1f / seconds;
        int columns = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(flying.count * 6f)), 1, Math.Max(1, (int)(air.Width * 0.8f / spacing)));
        for (int i = 0; i < flying.count; i++)
        {
            float aside = i % columns - (Math.Min(columns, flying.count) - 1) / 2f, behind = (i / columns * 0.9f + MathF.Abs(aside) * 0.24f) * spacing / speed;
            var start = new Vector2(air.Centre.X + aside * spacing, air.Top);
            float left = MathF.Max(1, seconds - behind);
            var aircraft = flying[i]!;
            var flight = new Flight(PlaceAt(start), PlaceAt(start - new Vector2(0, speed * left)), left)
            {
                StartSize = StartSize, EndSize = float.Lerp(StartSize, EndSize, left / seconds), Height = 0.8f, IsShotDown = TakeOne(losses, aircraft),
            };
            At(behind, flight.Lasts, () => Launch(aircraft, flight));
        }
    }

    // The bombers

    const float AttackSeconds = 1.9f, OverTarget = 1.5f, TorpedoRun = 1.3f;

    /// <summary>By type, the bombers that the guns of their targets still get.</summary>
    Dictionary<string, int> shotDown = [];

    /// <summary>Where the last bomber came from, as a part of the sky that they share: the next one keeps well away.</summary>
    float apart;

    /// <summary>Of the ships that nobody attacks.</summary>
    Tween? dimming;

    /// <summary>Each group attacks its own ship, and one press skips the attack with all that it does.</summary>
    public void StartBombingAnimation(AirBattle battle, AirBattle? next, Action onEnd) => Begin(battle, onEnd, () =>
    {
        shotDown = Losses(battle.airStrike.AirUnits.AsKnownToPlayer(), next?.airStrike.AirUnits.AsKnownToPlayer());
        apart = 0;
        if (battle is A2SBattle) BombingA2S(battle, next);
        else if (battle is A2GBattle ashore) BombingA2G(ashore, next as A2GBattle);
    });

    void BombingA2S(AirBattle battle, AirBattle? next)
    {
        const float Groups = 1.2f, Group = 1.3f;

        var targets = _DefendSide.ShipList.FindAll(view => view.Get()!.attackedByAirUnitGroup.count > 0).ToArray();
        Dim([.. _DefendSide.ShipList.Except(targets)]);
        chance.Shuffle(targets);
        float groupGap = Gap(targets.Length, Groups, 0.4f);
        for (int i = 0; i < targets.Length; i++)
        {
            var (view, ship) = (targets[i], targets[i].Get()!);
            var (torpedoHits, bombHits, _) = NewHits(ship, battle, next);
            var bombers = ship.attackedByAirUnitGroup.ToList();
            var torpedoPlanes = bombers.FindAll(unit => unit.isOperativeWithTorpedo);
            if (torpedoPlanes.Count == 0) (bombHits, torpedoHits) = (bombHits + torpedoHits, 0);
            if (torpedoPlanes.Count == bombers.Count) (torpedoHits, bombHits) = (bombHits + torpedoHits, 0);
            int[] torpedoes = Share(torpedoHits, torpedoPlanes.Count), bombs = Share(bombHits, bombers.Count - torpedoPlanes.Count);

            float gap = Gap(bombers.Count, Group, 0.28f);
            for (int j = 0, fromBelow = 0, fromAbove = 0; j < bombers.Count; j++)
            {
                bool isTorpedoPlane = torpedoPlanes.Contains(bombers[j]);
                int hits = isTorpedoPlane ? torpedoes[fromBelow++] : bombs[fromAbove++];
                Attack(bombers[j], i * groupGap + j * gap, hits > 0 ? new(view.Node, new(0.5f, 0.6f)) : Beside(view), isTorpedoPlane, hits, () => ShowHit(ship, view.Node));
            }
        }
    }

    /// <summary>Until the stage ends, one sees at a glance whom the bombers are after.</summary>
    void Dim(List<MapPieceUIShip> others)
    {
        const float Left = 0.42f, Seconds = 0.3f;

        dimming = Animate(1, Left, Seconds, alpha => others.ForEach(view => view.Node.Get<CounterFace>()!.Alpha = alpha));
    }

    void LightUp()
    {
        dimming?.Kill();
        _DefendSide.ShipList.ForEach(static view => view.Node.Get<CounterFace>()!.Alpha = 1);
    }

    void BombingA2G(A2GBattle battle, A2GBattle? next)
    {
        const float All = 2.6f, Width = 1100, Depth = 190;

        if (_DefendSide.landAirBase?.Node is not { } counter) return;

        var bombers = battle.airStrike.AirUnits.AsKnownToPlayer().GetAll(unit => unit.isOperative);
        int[] hits = Share(Math.Max(0, (next?.airbase.damage ?? 0) - battle.airbase.damage), bombers.count);
        float gap = Gap(bombers.count, All, 0.3f);
        for (int i = 0; i < bombers.count; i++)
        {
            // Those that miss plough up the airfield.
            var around = new Vector2(Air.Centre.X + (chance.NextSingle() - 0.5f) * Width * Scene.Scale, Air.Y + chance.NextSingle() * Depth * Scene.Scale);
            var target = hits[i] > 0 ? new(counter, new(0.5f, 0.6f)) : PlaceAt(around);
            Attack(bombers[i]!, i * gap, target, false, hits[i], () => ShowHit(battle.airbase, counter));
        }
    }

    /// <summary>Spreads hits over those who may have scored them.</summary>
    int[] Share(int hits, int attackers)
    {
        int[] shares = [.. Enumerable.Range(0, attackers).Select(i => hits / attackers + (i < hits % attackers ? 1 : 0))];
        chance.Shuffle(shares);
        return shares;
    }

    /// <summary>An aircraft comes in, lets go of what it carries, and is over its target when that hits or misses. All come from different
    /// sides, so that they fill the sea.</summary>
    void Attack(AirUnit unit, float begin, BattlePlace target, bool hasTorpedo, int hits, Action showHit)
    {
        const float Side = 60, Spread = 1150, GoldenRatio = 0.618f;

        var (goal, air) = (target.Point, Air.Inset(Side * Scene.Scale, 0, Side * Scene.Scale, 0));
        apart = (apart + GoldenRatio) % 1;
        float x = (goal.X + air.Centre.X) / 2 + (apart - 0.5f) * Spread * Scene.Scale;
        var from = new Vector2(Math.Clamp(x, air.X, air.Right), air.Top);
        var way = goal - from;
        var flight = new Flight(PlaceAt(from), PlaceAt(from + way * AttackSeconds / OverTarget), AttackSeconds)
        {
            StartSize = 0.56f, EndSize = 0.8f, Height = hasTorpedo ? 0.14f : 0.45f, IsShotDown = TakeOne(shotDown, unit),
        };
        At(begin, flight.Lasts, () =>
        {
            HearEngines(hasTorpedo ? TorpedoBombers : unit is DiveBomber ? DiveBombers : OtherAircraft);
            Launch(unit, flight);
        });

        float run = hasTorpedo ? TorpedoRun : Bomb.Fall, impact = begin + OverTarget + (hasTorpedo ? 0.4f : 0);
        var release = PlaceAt(from + way * (impact - run - begin) / OverTarget);
        At(impact - run, run, () => _FXSea.Add(hasTorpedo ? new Torpedo(release, target, run) : new Bomb(release, target)));
        for (int i = 0; i < hits; i++) At(impact + i * Gap(hits, 0.5f, 0.15f), 1, showHit);
        if (hits == 0) At(impact, SplashSeconds, () => ShowMiss(target));
    }
}
