using static Zorvik.Constants;

namespace Zorvik;

public class P38 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Lightning",
        DisplayOrder = 11,
        Cap = 4,
        A2s = Rated(bombs: 1, other: 0),
        A2g = Rated(bombs: 2, other: Guns),
        Endurance = 26,
        InternalFuel = 67,
        Engines = 2,
    };

    protected override AircraftSpec Spec => spec;
}

public class P39 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Airacobra",
        DisplayOrder = 20,
        Endurance = 14,
        InternalFuel = 54,
        NameLabel = new(45, 37),
    };

    protected override AircraftSpec Spec => spec;
}

public class P40 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Kittyhawk",
        DisplayOrder = 18,
        Cap = 2,
        A2s = Rated(bombs: 1, other: Guns),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 22,
        InternalFuel = 75,
    };

    protected override AircraftSpec Spec => spec;
}

public class P47 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Thunderbolt",
        DisplayOrder = 9,
        Cap = 4,
        Endurance = 18,
        InternalFuel = 59,
        DamageControl = 3,
    };

    protected override AircraftSpec Spec => spec;
}

public class P82 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Dummy",
        ImageName = "",
        DisplayOrder = 99,
        Cap = 0,
        A2g = Rated(0),
        Endurance = 0,
        InternalFuel = 54,
        DamageControl = 0,
        NameLabel = new(45, 37),
    };

    protected override AircraftSpec Spec => spec;
}

public class CA12 : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Boomerang",
        DisplayOrder = 22,
        Endurance = 15,
        PayLoads = [CAP, Fuel, Transfer],
        NameLabel = new(36, 35),
    };

    protected override AircraftSpec Spec => spec;
}

public class Beaufighter : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Beaufighter",
        DisplayedName = "Beau",
        DisplayOrder = 13,
        Cap = 2,
        A2s = Rated(bombs: 2, other: 1),
        A2g = Rated(bombs: 2, other: Guns),
        Endurance = 26,
        InternalFuel = 80,
        Engines = 2,
        NameLabel = new(38, 35),
    };

    protected override AircraftSpec Spec => spec;
}

public class Spitfire : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Spitfire",
        DisplayedName = "Spit",
        DisplayOrder = 10,
        AdvancedFrom = "Late 43",
        Cap = 5,
        Endurance = 11,
        PayLoads = [CAP, Fuel, Transfer],
    };

    protected override AircraftSpec Spec => spec;

    public override int CapByPayload() => IsAdvancedModel() ? 5 : 4;
}

public class F2A : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Buffalo",
        DisplayOrder = 19,
        Endurance = 15,
        InternalFuel = 100,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class F4F : Fighter
{
    protected static readonly AircraftSpec Wildcat = AnyFighter with
    {
        NickName = "Wildcat",
        DisplayOrder = 15,
        AdvancedFrom = "Oct-Dec 42",
        Cap = 2,
        Endurance = 13,
        InternalFuel = 100,
        DamageControl = 3,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCV = true,
    };

    static readonly AircraftSpec advanced = WithBellyTank(Wildcat);

    protected static AircraftSpec WithBellyTank(AircraftSpec basic) => basic with { Endurance = 20, InternalFuel = 65 };

    protected override AircraftSpec Spec => Wildcat;
    protected override AircraftSpec AdvancedSpec => advanced;

    // The tank stays with the unit, and some scenarios bring it early.
    protected override AircraftSpec SpecWhenBuilt() => HasBellyTank ? AdvancedSpec : Spec;

    static bool HasBellyTank => GD.scenario != null
        && (GD.scenario.timePeriod.IsPosteriorOrEqualToPeriodName("Oct-Dec 42")
            || GD.scenario.IsOptionPlayed(ScenarioOption_EasternSolomons_BellyTank));
}

public class F4FLand : F4F
{
    static readonly AircraftSpec spec = Wildcat with
    {
        ImageName = "F4F-Land",
        DisplayedName = "F4F",
        DisplayOrder = 16,
        AdvancedFrom = "Early 43",
        CanOperateOnCV = false,
    };

    static readonly AircraftSpec advanced = WithBellyTank(spec);

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;
}

public class Martlet : F4F
{
    static readonly AircraftSpec spec = Wildcat with
    {
        NickName = "Martlet",
        DisplayedName = "Mart",
        DisplayOrder = 17,
        Nation = NationType.CW,
    };

    static readonly AircraftSpec advanced = WithBellyTank(spec);

    protected override AircraftSpec Spec => spec;
    protected override AircraftSpec AdvancedSpec => advanced;
}

public class F6F : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Hellcat",
        DisplayOrder = 5,
        Cap = 5,
        Endurance = 22,
        InternalFuel = 63,
        DamageControl = 3,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class F4U : Fighter
{
    protected static readonly AircraftSpec Corsair = AnyFighter with
    {
        NickName = "Corsair",
        DisplayOrder = 7,
        Cap = 5,
        A2s = Rated(1),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 22,
        InternalFuel = 66,
        DamageControl = 3,
    };

    protected override AircraftSpec Spec => Corsair;
}

public class F4UCV : F4U
{
    static readonly AircraftSpec spec = Corsair with
    {
        ImageName = "F4U",
        DisplayedName = "F4U",
        DisplayOrder = 8,
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class Fulmar : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Fulmar",
        ImageName = "Spitfire",
        DisplayedName = "Fulm",
        DisplayOrder = 12,
        Nation = NationType.CW,
        A2s = Rated(bombs: 1, other: 0),
        A2g = Rated(bombs: 1, other: 0),
        Endurance = 12,
        DamageControl = 3,
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;
}

public class Hurricane : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Hurricane",
        ImageName = "SeaHurricane",
        DisplayedName = "Hur",
        DisplayOrder = 12,
        Nation = NationType.CW,
        Cap = 2,
        Endurance = 7,
        PayLoads = [CAP, Fuel, Transfer],
    };

    protected override AircraftSpec Spec => spec;
}

public class SeaHurricane : Fighter
{
    static readonly AircraftSpec spec = AnyFighter with
    {
        NickName = "Sea Hurricane",
        DisplayedName = "SHur",
        DisplayOrder = 11,
        Nation = NationType.CW,
        Cap = 3,
        Endurance = 7,
        PayLoads = [CAP, Fuel, Transfer],
        CanOperateOnCV = true,
    };

    protected override AircraftSpec Spec => spec;
}
