using static Zorvik.Constants;

namespace Zorvik;

/// <summary>One exchange of fire between two task forces.</summary>
public class SurfaceBattleSequence : Sequence
{
    public override void LoadSegments() => segments = new() { [100] = new SurfaceBattleInitSegment(), [400] = new SurfaceBattleEndSegment() };

    /// <summary>Fights the battle now. The game goes on once it has been watched.</summary>
    public static void InitSurfaceBattle(SurfaceBattle battle) => throw new NotImplementedException();
}

public class SurfaceBattleInitSegment() : BattleInitSegment(BattleModeType.Surface)
{
    protected override Battle Battle => GD.currentSurfaceBattle;

    protected override void Fight() => throw new NotImplementedException();

    public static void RecordBattleData() => throw new NotImplementedException();

    public static void CheckVictory() => throw new NotImplementedException();
}

public class SurfaceBattleEndSegment : BattleEndSegment;
