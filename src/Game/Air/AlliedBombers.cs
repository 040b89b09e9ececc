namespace Zorvik;

public class B25 : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Mitchell",
        DisplayOrder = 60,
        AdvancedFrom = "Early 43",
        Cap = 2,
        BaseA2s = 1,
        A2s = Rated(bombs: 1, other: 0),
        A2g = Rated(bombs: 2, other: 1),
        Endurance = 40,
        DamageControl = 3,
        Engines = 2,
        PayLoads = [Bombs, Transfer],
        DefaultPayLoad = Bombs,
    };

    static readonly AircraftSpec advanced = spec with
    {
        PayLoads = [Fuel, Bombs, Transfer],
        DefaultPayLoad = Fuel,
        A2s = Rated(bombs: 2, other: 1),
        A2g = Rated(bombs: 3, other: 2),
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;
}

public class A20 : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Boston",
        DisplayOrder = 65,
        AdvancedFrom = "Aug-Sept 42",
        BaseA2s = 1,
        A2g = Rated(bombs: 3, other: 2),
        Endurance = 15,
        Engines = 2,
        PayLoads = [Bombs, Transfer],
    };

    static readonly AircraftSpec advanced = spec with
    {
        Endurance = 22,
        PayLoads = [Fuel, Bombs, Transfer],
        A2s = Rated(bombs: 2, other: 1),
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;
}

public class B26 : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Marauder",
        DisplayOrder = 67,
        AdvancedFrom = "Aug-Sept 42",
        Cap = 2,
        BaseA2s = 1,
        A2s = Rated(bombs: 1, torpedo: 1, other: 0),
        A2g = Rated(bombs: 4, torpedo: 0, other: 2),
        Endurance = 36,
        Engines = 2,
        HasTorpedoImage = true,
    };

    static readonly AircraftSpec advanced = spec with
    {
        PayLoads = [Fuel, Bombs, Torpedo, Transfer],
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;

    // Its crews learned to drop torpedoes in time for Midway.
    public override bool IsAdvancedModel() => !CampaignMonth.IsBefore("194206");
}

public class B24 : StrategicBomber
{
    static readonly AircraftSpec spec = AnyStrategicBomber with
    {
        NickName = "Liberator",
        DisplayOrder = 70,
        AdvancedFrom = "Late 43",
        Cap = 3,
        A2s = Rated(bombs: 1, other: 0),
        A2g = Rated(bombs: 3, other: 2),
        Endurance = 52,
        Engines = 4,
    };

    static readonly AircraftSpec advanced = spec with
    {
        Cap = 4,
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;
}

public class B17 : StrategicBomber
{
    static readonly AircraftSpec spec = AnyStrategicBomber with
    {
        NickName = "Flying Fortress",
        DisplayOrder = 75,
        Cap = 3,
        A2s = Rated(bombs: 1, other: 0),
        A2g = Rated(bombs: 2, other: 1),
        Endurance = 48,
        DamageControl = 3,
        Engines = 4,
    };

    protected override AircraftSpec Spec => spec;
}

public class PB4Y : StrategicBomber
{
    static readonly AircraftSpec spec = AnyStrategicBomber with
    {
        DisplayOrder = 78,
        Cap = 2,
        A2s = Rated(2),
        A2g = Rated(1),
        Endurance = 52,
        Engines = 4,
        PayLoads = [Fuel, Transfer],
        IsReco = true,
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;

    public override int SquadronSize(SideType side) => DiceUtil.DX(2) + 1;
}

public class A29 : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Hudson",
        DisplayOrder = 80,
        BaseA2s = 1,
        BaseA2g = 1,
        Endurance = 36,
        Engines = 2,
        PayLoads = [Fuel, Transfer],
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class Anson : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Anson",
        DisplayOrder = 82,
        Cap = 0,
        BaseA2s = 1,
        BaseA2g = 1,
        Endurance = 16,
        DamageControl = 1,
        Engines = 2,
        PayLoads = [Fuel, Transfer],
    };

    protected override AircraftSpec Spec => spec;
}

public class Blenheim : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Blenheim",
        DisplayedName = "Blen",
        DisplayOrder = 83,
        BaseA2s = 1,
        BaseA2g = 1,
        Endurance = 24,
        Engines = 2,
        PayLoads = [Fuel, Transfer],
    };

    protected override AircraftSpec Spec => spec;
}

public class SBD : DiveBomber
{
    static readonly AircraftSpec spec = AnyDiveBomber with
    {
        NickName = "Dauntless",
        DisplayOrder = 32,
        AdvancedFrom = "Late 43",
        Cap = 2,
        BaseA2s = 3,
        BaseA2g = 2,
        A2s = Rated(cap: 0, scout: 0, bombs: 3, other: 2),
        A2g = Rated(cap: 0, bombs: 2, other: 1),
        Endurance = 13,
        PayLoads = [CAP, Fuel, Bombs, Transfer, Scout],
        MayCAP = true,
        CanOperateOnCV = true,
        IsGoodScout = true,
    };

    static readonly AircraftSpec advanced = spec with
    {
        A2s = Rated(cap: 0, scout: 0, bombs: 4, other: 2),
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;

    public override int MissionEnduranceByPayLoad() => targetPayLoad switch
    {
        Fuel when IsOnSearchOrASW => 20,
        Fuel => IsAdvancedModel() ? 18 : 16,
        Bombs => IsAdvancedModel() ? 9 : 12,
        Transfer => 24,
        CAP => 8,
        Scout => 20,
        _ => base.MissionEnduranceByPayLoad(),
    };

    bool IsOnSearchOrASW => missionType
        is AirOpMissionType.SearchBox or AirOpMissionType.SearchBox2 or AirOpMissionType.ASWBox;
}

public class SB2C : DiveBomber
{
    static readonly AircraftSpec spec = AnyDiveBomber with
    {
        NickName = "Helldiver",
        DisplayOrder = 30,
        Cap = 2,
        BaseA2s = 3,
        BaseA2g = 2,
        A2s = Rated(fuel: 3, bombs: 5, other: 3),
        A2g = Rated(bombs: 2, other: 1),
        Endurance = 18,
        CanOperateOnCV = true,
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class SB2U : DiveBomber
{
    static readonly AircraftSpec spec = AnyDiveBomber with
    {
        NickName = "Vindicator",
        DisplayOrder = 37,
        Cap = 0,
        BaseA2s = 2,
        BaseA2g = 2,
        A2s = Rated(bombs: 2, other: 1),
        A2g = Rated(1),
        Endurance = 20,
        DamageControl = 1,
    };

    protected override AircraftSpec Spec => spec;
}

public class TBF : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Avenger",
        DisplayOrder = 40,
        BaseA2s = 1,
        A2s = Rated(bombs: 1, other: 0),
        A2g = Rated(bombs: 2, fuel: 1, other: 0),
        Endurance = 18,
        DamageControl = 3,
        PayLoads = [Fuel, Bombs, Torpedo, Transfer],
        HasTorpedoImage = true,
        CanOperateOnCV = true,
        IsGoodScout = true,
    };

    static readonly AircraftSpec advanced = spec with
    {
        BaseA2s = 2,
        DisplayedName = "TBM",
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;

    public override bool IsAdvancedModel() => !CampaignMonth.IsBefore("194401");

    public override int A2sByPayload() => targetPayLoad == Torpedo ? baseA2s : base.A2sByPayload();

    public override int MissionEnduranceByPayLoad() =>
        targetPayLoad == Bombs ? (endurance + 1) / 2 : base.MissionEnduranceByPayLoad();
}

public class TBD : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Devastator",
        DisplayOrder = 50,
        Cap = 0,
        A2s = Rated(bombs: 0, other: 1),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 12,
        DamageControl = 1,
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;

    public override int MissionEnduranceByPayLoad() => targetPayLoad switch
    {
        Bombs => 14,
        Torpedo => 12,
        Transfer => 20,
        _ => endurance,
    };
}

public class Beaufort : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Beaufort",
        DisplayedName = "Beau",
        DisplayOrder = 47,
        BaseA2s = 2,
        A2s = Rated(bombs: 1, other: 2),
        A2g = Rated(bombs: 2, other: 0),
        Endurance = 24,
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class B34 : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Ventura",
        DisplayOrder = 46,
        A2s = Rated(1),
        A2g = Rated(bombs: 2, torpedo: 0, other: 1),
        Endurance = 24,
        Engines = 2,
        PayLoads = [Fuel, Bombs, Torpedo, Transfer],
        HasTorpedoImage = true,
    };

    protected override AircraftSpec Spec => spec;

    public override int MissionEnduranceByPayLoad() =>
        targetPayLoad == Bombs ? (endurance + 1) / 2 : base.MissionEnduranceByPayLoad();
}

public class Albacore : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Albacore",
        DisplayedName = "Alba",
        DisplayOrder = 53,
        Nation = NationType.CW,
        Cap = 0,
        A2s = Rated(bombs: 0, other: 2),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 18,
        DamageControl = 1,
        HasSurfaceSearchRadar = true,
        CanOperateOnCV = true,
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class Swordfish : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Swordfish",
        DisplayedName = "Sword",
        DisplayOrder = 52,
        Nation = NationType.CW,
        Cap = 0,
        A2s = Rated(bombs: 0, other: 2),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 11,
        DamageControl = 1,
        HasSurfaceSearchRadar = true,
        CanOperateOnCV = true,
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class PBY : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Black Cat",
        DisplayOrder = 81,
        Endurance = 48,
        Engines = 2,
        PayLoads = [Scout, Transfer],
        DefaultPayLoad = Scout,
        IsSeaPlane = true,
        IsGoodScout = true,
        MissionSpeed = 1,
    };

    protected override AircraftSpec Spec => spec;

    public override int SquadronSize(SideType side) => BetterRollForHuman(SideType.US, 3);
}

public class SOC : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Seagull",
        DisplayOrder = 80,
        Cap = 0,
        Endurance = 13,
        PayLoads = [Scout, Transfer],
        DefaultPayLoad = Scout,
        CanOperateOnCA = true,
        IsSeaPlane = true,
        MissionSpeed = 1,
    };

    protected override AircraftSpec Spec => spec;
}

public class Walrus : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Walrus",
        DisplayOrder = 81,
        Cap = 0,
        Endurance = 12,
        PayLoads = [Scout, Transfer],
        DefaultPayLoad = Scout,
        CanOperateOnCA = true,
        IsSeaPlane = true,
        MissionSpeed = 1,
    };

    protected override AircraftSpec Spec => spec;
}
