namespace Zorvik;

/// <summary>What an air unit carries. The saved game writes the names without their first word.</summary>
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
