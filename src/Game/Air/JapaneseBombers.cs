namespace Zorvik;

public class B5N : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Kate",
        DisplayOrder = 41,
        Side = SideType.Japanese,
        Cap = 0,
        BaseA2s = 2,
        BaseA2g = 2,
        A2s = Rated(bombs: 0, other: 2),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 20,
        DamageControl = 1,
        CanOperateOnCV = true,
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class B6N : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Jill",
        DisplayOrder = 40,
        Side = SideType.Japanese,
        BaseA2s = 2,
        BaseA2g = 2,
        A2s = Rated(bombs: 0, other: 2),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 30,
        CanOperateOnCV = true,
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class B4Y : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Jean",
        DisplayOrder = 42,
        Side = SideType.Japanese,
        Cap = 0,
        BaseA2s = 1,
        BaseA2g = 1,
        A2s = Rated(bombs: 0, other: 1),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 15,
        DamageControl = 1,
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class D3A : DiveBomber
{
    static readonly AircraftSpec spec = AnyDiveBomber with
    {
        NickName = "Val",
        DisplayOrder = 31,
        Side = SideType.Japanese,
        BaseA2s = 2,
        BaseA2g = 2,
        A2g = Rated(1),
        Endurance = 20,
        DamageControl = 1,
        PayLoads = [Fuel, Transfer],
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class D4Y : DiveBomber
{
    static readonly AircraftSpec spec = AnyDiveBomber with
    {
        NickName = "Judy",
        DisplayOrder = 30,
        Side = SideType.Japanese,
        AdvancedFrom = "Late 43",
        Cap = 3,
        BaseA2s = 2,
        BaseA2g = 2,
        A2s = Rated(0),
        A2g = Rated(0),
        Endurance = 30,
        DamageControl = 1,
        PayLoads = [Fuel, Transfer],
        CanOperateOnCV = true,
        IsReco = true,
        IsGoodScout = true,
    };

    static readonly AircraftSpec advanced = spec with
    {
        IsReco = false,
        MayCAP = true,
        PayLoads = [CAP, Fuel, Bombs, Transfer],
        A2s = Rated(cap: 0, bombs: 3, other: 2),
        A2g = Rated(cap: 0, bombs: 2, other: 1),
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;

    public override int MissionEnduranceByPayLoad() =>
        targetPayLoad == CAP ? endurance * 1060 / 1720 : base.MissionEnduranceByPayLoad();
}

public class G4M : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Betty",
        DisplayOrder = 45,
        Side = SideType.Japanese,
        Cap = 0,
        BaseA2s = 3,
        BaseA2g = 1,
        A2s = Rated(torpedo: 2, bombs: 1, other: 0),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 52,
        DamageControl = 1,
        Engines = 2,
        PayLoads = [Bombs, Torpedo, Transfer],
        HasTorpedoImage = true,
        IsGoodScout = true,
    };

    static readonly AircraftSpec withoutTorpedoes = WithoutTorpedoes(spec);

    protected override AircraftSpec Spec => IsShortOfTorpedoes ? withoutTorpedoes : spec;
}

public class G3M : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Nell",
        DisplayOrder = 47,
        Side = SideType.Japanese,
        Cap = 0,
        BaseA2s = 2,
        BaseA2g = 1,
        A2s = Rated(torpedo: 2, bombs: 1, other: 0),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 50,
        DamageControl = 1,
        Engines = 2,
        PayLoads = [Bombs, Torpedo, Transfer],
        IsGoodScout = true,
    };

    static readonly AircraftSpec withoutTorpedoes = WithoutTorpedoes(spec);

    protected override AircraftSpec Spec => IsShortOfTorpedoes ? withoutTorpedoes : spec;
}

public class Ki51 : DiveBomber
{
    static readonly AircraftSpec spec = AnyDiveBomber with
    {
        NickName = "Sonia",
        DisplayOrder = 35,
        Side = SideType.Japanese,
        Cap = 0,
        BaseA2s = 1,
        BaseA2g = 1,
        Endurance = 11,
        PayLoads = [Fuel, Transfer],
    };

    protected override AircraftSpec Spec => spec;
}

public class Ki48 : DiveBomber
{
    static readonly AircraftSpec spec = AnyDiveBomber with
    {
        NickName = "Lily",
        DisplayOrder = 64,
        Side = SideType.Japanese,
        BaseA2s = 1,
        BaseA2g = 2,
        A2s = Rated(bombs: 2, other: 1),
        A2g = Rated(bombs: 2, other: 1),
        Endurance = 22,
    };

    protected override AircraftSpec Spec => spec;
}

public class Ki49 : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Helen",
        DisplayOrder = 63,
        Side = SideType.Japanese,
        BaseA2s = 1,
        BaseA2g = 2,
        A2g = Rated(bombs: 2, other: 1),
        Endurance = 22,
        Engines = 2,
    };

    protected override AircraftSpec Spec => spec;
}

public class Ki21 : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Sally",
        DisplayOrder = 62,
        Side = SideType.Japanese,
        BaseA2s = 1,
        BaseA2g = 2,
        A2g = Rated(bombs: 2, other: 1),
        Endurance = 26,
        Engines = 2,
    };

    protected override AircraftSpec Spec => spec;
}

public class KI46 : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        ImageName = "Ki46",
        DisplayedName = "Ki-46",
        DisplayOrder = 85,
        Side = SideType.Japanese,
        Cap = 3,
        Endurance = 20,
        PayLoads = [Fuel, Transfer],
        IsGoodScout = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class E13A : Bomber
{
    static readonly AircraftSpec spec = AnyBomber with
    {
        NickName = "Jake",
        DisplayOrder = 82,
        Side = SideType.Japanese,
        Endurance = 20,
        PayLoads = [Scout, Transfer],
        DefaultPayLoad = Scout,
        CanOperateOnCA = true,
        IsSeaPlane = true,
        IsGoodScout = true,
        MissionSpeed = 1,
    };

    protected override AircraftSpec Spec => spec;
}

public class H6K : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Mavis",
        DisplayOrder = 81,
        Side = SideType.Japanese,
        Cap = 0,
        Endurance = 54,
        Engines = 4,
        PayLoads = [Scout, Transfer],
        DefaultPayLoad = Scout,
        IsSeaPlane = true,
        IsReco = true,
        IsGoodScout = true,
        MissionSpeed = 1,
    };

    protected override AircraftSpec Spec => spec;

    public override int SquadronSize(SideType side) => JapaneseSquadron(side, faces: 3, atLeast: 2);
}

public class H8K : TorpedoBomber
{
    static readonly AircraftSpec spec = AnyTorpedoBomber with
    {
        NickName = "Emily",
        DisplayOrder = 80,
        Side = SideType.Japanese,
        Cap = 2,
        Endurance = 64,
        Engines = 4,
        PayLoads = [Scout, Transfer],
        DefaultPayLoad = Scout,
        IsSeaPlane = true,
        IsReco = true,
        IsGoodScout = true,
        MissionSpeed = 1,
    };

    protected override AircraftSpec Spec => spec;

    public override int SquadronSize(SideType side) => JapaneseSquadron(side, faces: 3, atLeast: 2);
}
