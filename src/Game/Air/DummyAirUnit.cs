namespace Zorvik;

/// <summary>A placeholder counter without an aircraft. It has no name, so no copy can be made of it.</summary>
public class DummyAirUnit : AirUnit
{
    static readonly AircraftSpec spec = AnyAirUnit with
    {
        NickName = "",
        ImageName = "",
        DisplayOrder = 99,
        Side = SideType.Japanese,
        DamageControl = 0,
        PayLoads = [CAP, Fuel, Transfer],
        NameLabel = new(40, 33),
    };

    public DummyAirUnit() => name = "";

    protected override AircraftSpec Spec => spec;
    public override bool isDummy => true;
}
