namespace Zorvik;

/// <summary>Air units that are late to land.</summary>
/// <param name="Short">Their tanks are all but empty, and some will crash.</param>
/// <param name="Lost">Their last drops don't take them so far.</param>
public readonly record struct FuelShortage(int Short, int Lost)
{
    internal static FuelShortage Of(IReadOnlyCollection<AirUnit> units) =>
        new(units.Count, units.Count(IsLost));

    internal static bool IsLost(AirUnit unit) => !unit.isDestroyed && unit.RemainingEndurance() < -AirUnit.FuelReserve;

    public int WorseThan(FuelShortage other) => Math.Max(0, Math.Max(Short - other.Short, Lost - other.Lost));
}
