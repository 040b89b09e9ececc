namespace Zorvik;

/// <summary>A strike against a task force.</summary>
public class A2SBattleSequence : Sequence
{
    public override void LoadSegments() => segments = new() { [100] = new A2SBattleInitSegment(), [500] = new A2SBattleEndSegment() };
}

public class A2SBattleInitSegment() : BattleInitSegment(BattleModeType.A2S)
{
    protected override Battle Battle => GD.currentA2SBattle;

    protected override void Fight() => throw new NotImplementedException();

    public static void RecordBattleData() => throw new NotImplementedException();

    public void CheckStrategicSurprise() => throw new NotImplementedException();
}

public class A2SBattleEndSegment : BattleEndSegment;
