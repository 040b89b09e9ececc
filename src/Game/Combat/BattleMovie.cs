namespace Zorvik;

/// <summary>A recorded battle: a copy of its record at each named step, "Start" first.</summary>
public abstract partial class BattleMovie
{
    /// <summary>Its key among the game's movies; -1 until the battle is over.</summary>
    public int battleNumber = -1;

    /// <summary>In the order in which they were recorded.</summary>
    public Dictionary<string, Battle> _BattleSteps => field ??= ReadSteps();

    public void AddBattle(string name, Battle battle) => _BattleSteps[name] = battle;

    /// <summary>Null for a step that was not recorded.</summary>
    public Battle? Battle(string name) => _BattleSteps.GetValueOrDefault(name);

    /// <summary>Makes the first step the current battle of the movie's kind, ready to be shown.</summary>
    public abstract void InitBattleSequenceForReplay();

    /// <summary>Null for a battle of another kind.</summary>
    protected abstract Battle? NewBattle(string kind);
}

/// <summary>The movie of one kind of battle.</summary>
public abstract class BattleMovie<TBattle> : BattleMovie where TBattle : Battle, new()
{
    protected override Battle? NewBattle(string kind) => kind == typeof(TBattle).Name ? new TBattle() : null;

    /// <summary>The game's battle of this kind.</summary>
    protected abstract TBattle Current { get; set; }

    protected abstract Sequence NewSequence();

    public TBattle? GetBattle(string step) => Battle(step) as TBattle;

    public List<TBattle> GetBattles() => [.. _BattleSteps.Values.OfType<TBattle>()];

    /// <summary>Keeps a copy of the battle as it is now.</summary>
    public virtual void RecordStep(string step) => AddBattle(step, Current.Clone());

    public override void InitBattleSequenceForReplay()
    {
        if (!GD.shared.IsReplayingABattle()) return;

        var sequence = NewSequence();
        foreach (var battle in _BattleSteps.Values) battle.sequence = sequence;
        Current = GetBattle("Start")!;
    }
}

/// <summary>The movie of a strike. Its copies also hold those who defended the target, wrecks included.</summary>
public abstract class AirBattleMovie<TBattle> : BattleMovie<TBattle> where TBattle : AirBattle, new()
{
    public override void RecordStep(string step)
    {
        base.RecordStep(step);
        GetBattle(step)!.defendingAirBase!.capBox.Set(Current.isCAPCommitted ? Current.defenders.Clone() : new AirUnitGroup());
    }
}

public class A2GBattleMovie : AirBattleMovie<A2GBattle>
{
    protected override A2GBattle Current { get => GD.currentA2GBattle; set => GD.currentA2GBattle = value; }

    protected override Sequence NewSequence() => new A2GBattleSequence();
}

public class A2SBattleMovie : AirBattleMovie<A2SBattle>
{
    protected override A2SBattle Current { get => GD.currentA2SBattle; set => GD.currentA2SBattle = value; }

    protected override Sequence NewSequence() => new A2SBattleSequence();
}

public class SurfaceBattleMovie : BattleMovie<SurfaceBattle>
{
    protected override SurfaceBattle Current { get => GD.currentSurfaceBattle; set => GD.currentSurfaceBattle = value; }

    protected override Sequence NewSequence() => new SurfaceBattleSequence();

    public override void RecordStep(string step)
    {
        base.RecordStep(step);
        var copy = GetBattle(step)!;
        copy.attackingForceDesorganizationPoints = Current.attackingForce!.surfaceBattleExhaust;
        copy.defendingForceDesorganizationPoints = Current.defendingForce!.surfaceBattleExhaust;
    }
}
