namespace Zorvik;

/// <summary>The damage that the enemy believes to have done to an air unit.</summary>
public enum AirUnitDamageStatus
{
    None = 0,
    Confused = 1,
    Aborted = 2,
    Damaged = 3,
    Destroyed = 4,
}
