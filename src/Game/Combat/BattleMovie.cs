namespace Zorvik;

/// <summary>A recorded battle: a picture of its record at each named step, "Start" first.</summary>
public abstract class BattleMovie
{
    public int battleNumber;

    /// <summary>Makes the first step the current battle of the movie's kind.</summary>
    public virtual void InitBattleSequenceForReplay() => throw new NotImplementedException();
}

public class A2GBattleMovie : BattleMovie
{
    public A2GBattle GetBattle(string step) => throw new NotImplementedException();
}

public class A2SBattleMovie : BattleMovie
{
    public A2SBattle GetBattle(string step) => throw new NotImplementedException();
}

public class SurfaceBattleMovie : BattleMovie
{
    public SurfaceBattle GetBattle(string step) => throw new NotImplementedException();
}
