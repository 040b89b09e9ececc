namespace Zorvik;

/// <summary>The damage of an air unit as the enemy believes it.</summary>
public enum AirUnitDamageStatus
{
    None = 0,
    Confused = 1,
    Aborted = 2,
    Damaged = 3,
    Destroyed = 4,
}
