namespace Zorvik;

/// <summary>A strike against an air base.</summary>
public class A2GBattleSequence : Sequence
{
    public override void LoadSegments() => segments = new() { [100] = new A2GBattleInitSegment(), [500] = new A2GBattleEndSegment() };
}

public class A2GBattleInitSegment() : BattleInitSegment(BattleModeType.A2G)
{
    protected override Battle Battle => GD.currentA2GBattle;

    protected override void Fight() => throw new NotImplementedException();

    public static void RecordBattleData() => throw new NotImplementedException();
}

public class A2GBattleEndSegment : BattleEndSegment;
