namespace Zorvik;

/// <summary>A recorded battle: a copy of its record at each named step, "Start" first.</summary>
public abstract class BattleMovie
{
    /// <summary>Its key among the game's movies; -1 until the battle is over.</summary>
    public int battleNumber = -1;

    /// <summary>In the order in which they were recorded.</summary>
    public Dictionary<string, Battle> _BattleSteps = [];

    public void AddBattle(string name, Battle battle) => _BattleSteps[name] = battle;

    /// <summary>Null for a step that was not recorded.</summary>
    public Battle? Battle(string name) => _BattleSteps.GetValueOrDefault(name);

    /// <summary>Makes the first step the current battle of the movie's kind.</summary>
    public abstract void InitBattleSequenceForReplay();

    public abstract string ToXML();
}

/// <summary>The movie of one kind of battle.</summary>
public abstract class BattleMovie<TBattle> : BattleMovie where TBattle : Battle
{
    /// <summary>The game's battle of this kind.</summary>
    protected abstract TBattle Current { get; set; }

    protected abstract Sequence NewSequence();

    public TBattle? GetBattle(string step) => Battle(step) as TBattle;

    public List<TBattle> GetBattles() => [.. _BattleSteps.Values.OfType<TBattle>()];

    /// <summary>Keeps a copy of the battle being fought.</summary>
    public void RecordStep(string step) => AddBattle(step, Snapshot());

    protected virtual TBattle Snapshot() => (TBattle)Current.Clone();

    public override void InitBattleSequenceForReplay()
    {
        if (!GD.shared.IsReplayingABattle()) return;

        var sequence = NewSequence();
        foreach (var battle in _BattleSteps.Values) battle.sequence = sequence;
        Current = GetBattle("Start")!;
    }

    public override string ToXML() => throw new NotImplementedException();
}

public class A2GBattleMovie : BattleMovie<A2GBattle>
{
    protected override A2GBattle Current { get => GD.currentA2GBattle; set => GD.currentA2GBattle = value; }

    protected override Sequence NewSequence() => new A2GBattleSequence();
}

public class A2SBattleMovie : BattleMovie<A2SBattle>
{
    protected override A2SBattle Current { get => GD.currentA2SBattle; set => GD.currentA2SBattle = value; }

    protected override Sequence NewSequence() => new A2SBattleSequence();
}

public class SurfaceBattleMovie : BattleMovie<SurfaceBattle>
{
    protected override SurfaceBattle Current { get => GD.currentSurfaceBattle; set => GD.currentSurfaceBattle = value; }

    protected override Sequence NewSequence() => new SurfaceBattleSequence();
}
