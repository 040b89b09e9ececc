namespace Zorvik;

public class A6M : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Zero",
        DisplayOrder = 10,
        Side = SideType.Japanese,
        Cap = 3,
        Endurance = 42,
        InternalFuel = 68,
        DamageControl = 1,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCV = true,
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;
}

public class A6M3 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Hamp",
        DisplayOrder = 11,
        Side = SideType.Japanese,
        AdvancedFrom = "Late 43",
        Cap = 3,
        Endurance = 34,
        InternalFuel = 68,
        DamageControl = 1,
        PayLoads = [CAP, Fuel, Transfer],
        NameLabel = new(40, 33),
    };

    static readonly AircraftSpec advanced = spec with
    {
        Endurance = 42,
    };

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;
}

public class A6MN : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Rufe",
        DisplayOrder = 20,
        Side = SideType.Japanese,
        Cap = 2,
        Endurance = 24,
        InternalFuel = 100,
        DamageControl = 1,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCA = true,
        IsSeaPlane = true,
        NameLabel = new(24, 50),
    };

    protected override AircraftSpec Spec => spec;
}

public class F1M2 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Pete",
        DisplayOrder = 22,
        Side = SideType.Japanese,
        Endurance = 10,
        InternalFuel = 100,
        DamageControl = 1,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCA = true,
        IsSeaPlane = true,
        NameLabel = new(24, 50),
    };

    protected override AircraftSpec Spec => spec;
}

public class A5M : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Claude",
        DisplayOrder = 19,
        Side = SideType.Japanese,
        Endurance = 16,
        InternalFuel = 64,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCV = true,
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;
}

public class Ki43 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Oscar",
        DisplayOrder = 13,
        Side = SideType.Japanese,
        Cap = 3,
        Endurance = 22,
        InternalFuel = 73,
        DamageControl = 1,
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;

    public override int SquadronSize(SideType side) => JapaneseSquadron(side, faces: 9, atLeast: 7);
}

public class Ki44 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Tojo",
        DisplayOrder = 14,
        Side = SideType.Japanese,
        Cap = 4,
        Endurance = 13,
        InternalFuel = 73,
        DamageControl = 1,
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;

    public override int SquadronSize(SideType side) => JapaneseSquadron(side, faces: 9, atLeast: 7);
}

public class Ki61 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Tony",
        DisplayOrder = 17,
        Side = SideType.Japanese,
        Cap = 3,
        Endurance = 13,
        PayLoads = [CAP, Fuel, Transfer],
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;
}

public class Ki45 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Nick",
        DisplayOrder = 15,
        Side = SideType.Japanese,
        Cap = 2,
        BaseA2s = 1,
        BaseA2g = 2,
        A2g = Rated(bombs: 2, other: Guns),
        Endurance = 22,
        Engines = 2,
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;
}

public class Ki84 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Franck",
        DisplayOrder = 16,
        Side = SideType.Japanese,
        Cap = 5,
        A2s = Rated(bombs: 1, other: 0),
        Endurance = 39,
        InternalFuel = 64,
        DamageControl = 3,
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;
}

public class N1K : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "George",
        DisplayOrder = 15,
        Side = SideType.Japanese,
        Cap = 4,
        Endurance = 34,
        InternalFuel = 64,
        PayLoads = [CAP, Fuel, Transfer],
        NameLabel = new(40, 33),
    };

    protected override AircraftSpec Spec => spec;
}
