namespace Zorvik;

/// <summary>Whose damage a report lists.</summary>
public enum DamageReportModeType
{
    Ship,
    TaskForce,
    Full,
    Final,
}
