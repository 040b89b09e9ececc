using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Two rows of units that fire at each other on demand, with the effects of the battles.</summary>
public sealed class UnitBattleBench : Component
{
    readonly Random chance = new(1);

    internal BattleEffects Effects { get; private set; } = null!;

    protected override void OnCreate()
    {
        Effects = new Node("Effects", Node) { Order = 1, PassPointer = true, Free = true }.Fill().Add<BattleEffects>();
    }

    internal void Burn(UnitBattle unit)
    {
        unit.damaged = true;
        Effects.Add(new Fire(unit.Place, () => unit.Node.Rect.Width, unit.Node.Index));
    }

    internal void ShowHit(UnitBattle unit) => Effects.Add(new Blast(unit.Place, 22, chance));

    internal void ShowMiss(UnitBattle unit) => Effects.Add(new Splash(unit.Place.Moved(new(40 * (chance.NextSingle() - 0.5f), -34)), 44, Splash.Water, chance));
}

/// <summary>One of the two rows.</summary>
public sealed class UnitBattleAnimatorHandler : Component
{
    const float TorpedoSeconds = 1.6f, ShellSeconds = 1.5f, NextShellSeconds = 0.1f, ShakeSeconds = 0.5f;
    const int ShellsOfAUnit = 4, ChanceToHit = 10;

    readonly List<UnitBattle> UnitToShoot = [];

    /// <summary>The opposing row.</summary>
    public UnitBattleAnimatorHandler? _Enemies;
    public TextLabel? _Title, _Description;

    UnitBattleBench Bench => Node.FindUp<UnitBattleBench>()!;

    List<UnitBattle> Units => [.. Node.All<UnitBattle>()];

    public int count => Units.Count;

    /// <summary>Null outside of the row.</summary>
    public UnitBattle? this[int index] => Units.ElementAtOrDefault(index);

    public UnitBattle? RandomUnit => this[Random.Shared.Next(Math.Max(1, count))];

    /// <summary>A salvo that surprises the enemy.</summary>
    public void TorpedoTest()
    {
        Say("Torpedo Salvo", "The Japenese surprise the enemy TF");
        (int Attacker, int Target, bool Hits)[] torpedoes = [(0, 5, true), (0, 6, false), (1, 3, false), (1, 4, false), (6, 0, true), (6, 3, true), (7, 1, false), (7, 3, false)];
        foreach (var (attacker, target, hits) in torpedoes)
            if (this[attacker] is { } from && _Enemies?[target] is { } to) ShootTorpedo(from, to, hits);
    }

    public void ShootTorpedo(UnitBattle attacker, UnitBattle defender, bool hit)
    {
        Bench.Effects.Add(new Torpedo(attacker.Place, defender.Place, TorpedoSeconds));
        Call("Torpedo", TorpedoSeconds, () =>
        {
            if (hit) Hit(defender);
        });
    }

    /// <summary>All units of both rows fire, each once.</summary>
    public void ShellTest()
    {
        Say("Surface Battle", "Gunfire");
        InitShootShell();
        _Enemies?.InitShootShell();
    }

    public void InitShootShell()
    {
        UnitToShoot.Clear();
        UnitToShoot.AddRange(Units);
        ShootShell();
    }

    public void ShootShell()
    {
        if (UnitToShoot.Count == 0) return;

        var unit = UnitToShoot[Random.Shared.Next(UnitToShoot.Count)];
        UnitToShoot.Remove(unit);
        Bench.Effects.Add(new Muzzle(unit.Place));
        Call("Shells fall", ShellSeconds, ShellHit);
        Call("Next shot", NextShellSeconds, ShootShell);
    }

    public void ShellHit()
    {
        for (int shell = 0; shell < ShellsOfAUnit; shell++)
        {
            if (_Enemies?.RandomUnit is not { } target) return;

            if (Random.Shared.Next(100) < ChanceToHit) Hit(target);
            else Bench.ShowMiss(target);
        }
    }

    void Hit(UnitBattle target)
    {
        Bench.ShowHit(target);
        target.Animate(1, 0, ShakeSeconds, left => target.Node.LocalPosition = new Vector3(MathF.Sin(left * 40), MathF.Cos(left * 33), 0) * 4 * left);
        target.Hit(1);
    }

    void Say(string title, string description)
    {
        _Title?.Text = title;
        _Description?.Text = description;
    }
}
