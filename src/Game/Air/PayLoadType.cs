namespace Zorvik;

public enum PayLoadType
{
    None = 0,
    AirUnitPayload_Fuel = 1,
    AirUnitPayload_Bombs = 2,
    AirUnitPayload_Torpedo = 3,
    AirUnitPayload_Transfer = 4,
    AirUnitPayload_CAP = 5,
    AirUnitPayload_Scout = 6,
}
