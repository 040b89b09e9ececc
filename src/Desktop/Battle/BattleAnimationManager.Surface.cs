using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// Ships against ships: who has surprised the other launches torpedoes, then the guns open fire.
public sealed partial class BattleAnimationManager
{
    /// <summary>What one ship has fired at another.</summary>
    readonly record struct Fired(MapPieceUIShip From, MapPieceUIShip At, int Hits, int Misses);

    public void StartTorpedoAnimation(SurfaceBattle battle, SurfaceBattle? next, Action onEnd) => Begin(battle, onEnd, () =>
    {
        const float Launching = 1.8f, Run = 2.4f;

        var salvoes = SalvoesBetweenShips(battle, next);
        float gap = Gap(salvoes.Sum(fired => fired.Hits + fired.Misses), Launching, 0.2f), begin = 0;
        foreach (var fired in salvoes)
        {
            var from = Side(fired.From);
            for (int i = 0; i < fired.Hits + fired.Misses; i++, begin += gap)
            {
                bool hits = i < fired.Hits;
                var end = hits ? new(fired.At.Node, new(0.5f, 0.5f)) : Beside(fired.At);
                var start = from.Moved(new((i - 1) * 14, 0));
                At(begin, Run, () => _FXSea.Add(new Torpedo(start, end, Run)));
                At(begin + Run, SplashSeconds, () =>
                {
                    if (hits) ShowHit(fired.At.Get()!, fired.At.Node);
                    else ShowMiss(end);
                });
            }
        }
    });

    public void StartSurfaceGunFireAnimation(SurfaceBattle battle, SurfaceBattle? next, Action onEnd) => Begin(battle, onEnd, () =>
    {
        const float Firing = 2.3f, Falling = 1.1f;

        var salvoes = SalvoesBetweenShips(battle, next).ToArray();
        chance.Shuffle(salvoes);
        float pause = Gap(salvoes.Length, Firing, 0.3f);
        for (int i = 0; i < salvoes.Length; i++)
        {
            var fired = salvoes[i];
            float begin = i * pause, bend = (chance.NextSingle() - 0.5f) * 90;
            At(begin, Salvo.Flight, () =>
            {
                Hear(fired.From.Get()!.DisplayedAsClass<BB>() ? HeavyGuns : FastGuns);
                _FXSea.Add(new Muzzle(Side(fired.From)));
                _FXAir.Add(new Salvo(Side(fired.From), Side(fired.At), bend));
            });

            bool[] shots = [.. Enumerable.Repeat(true, fired.Hits), .. Enumerable.Repeat(false, fired.Misses)];
            chance.Shuffle(shots);
            float gap = Gap(shots.Length, Falling, 0.2f);
            for (int shot = 0; shot < shots.Length; shot++)
            {
                bool hits = shots[shot];
                At(begin + Salvo.Flight + shot * gap, SplashSeconds, () =>
                {
                    if (hits) ShowHit(fired.At.Get()!, fired.At.Node);
                    else ShowMiss(Beside(fired.At));
                });
            }
        }
    });

    /// <summary>By the real names of the ships: the player may take two for the same. Hits that he can't know of look like misses.</summary>
    List<Fired> SalvoesBetweenShips(SurfaceBattle battle, SurfaceBattle? next)
    {
        var salvoes = new List<Fired>();
        var views = _AttackSide.ShipList.Concat(_DefendSide.ShipList).ToList();
        foreach (var view in views)
        {
            var ship = view.Get()!;
            var (torpedoes, bombs, shells) = NewHits(ship, battle, next);
            int known = torpedoes + bombs + shells;
            foreach (string name in ship._TargetedByShips.Concat(ship._TargetedMissedByShips).Distinct())
            {
                if (views.Find(other => other.Get()!.name == name) is not { } from) continue;

                int hits = ship._TargetedByShips.Count(name.Equals), seen = Math.Min(hits, known);
                known -= seen;
                salvoes.Add(new(from, view, seen, hits - seen + ship._TargetedMissedByShips.Count(name.Equals)));
            }
        }
        return salvoes;
    }

    /// <summary>Just outside of a ship's counter, where it faces the enemy.</summary>
    BattlePlace Side(MapPieceUIShip view) => view.Node.IsWithin(_AttackSide.Node) ? new(view.Node, new(0.5f, 0), new(0, -12)) : new(view.Node, new(0.5f, 1), new(0, 12));
}
