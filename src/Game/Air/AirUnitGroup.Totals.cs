namespace Zorvik;

/// <summary>What a group of air units is worth together.</summary>
public sealed partial class AirUnitGroup
{
    /// <summary>The least endurance of a group in which nobody flies.</summary>
    const int NoLimit = 999;

    /// <summary>The highest value among the units that count; the given one when none does.</summary>
    int Highest(Predicate<AirUnit> counts, Func<AirUnit, int> value, int none = 0)
    {
        int highest = none;
        foreach (var unit in units)
        {
            if (counts(unit)) highest = Math.Max(highest, value(unit));
        }
        return highest;
    }

    public int BestPureFighterA2A() => Highest(unit => unit.IsOperativePureFighter(), unit => unit.A2a());

    /// <summary>Fighters that can still shoot do the fighting; without them every crew defends itself.</summary>
    public int BestCombatA2A() => units.Exists(IsArmedFighter)
        ? Highest(unit => !unit.isDestroyed && unit.IsPureFighter(), unit => unit.A2a())
        : Highest(IsAlive, unit => unit.A2a());

    public int MaximumEnduranceAmongNonDestroyedBombersForAirstrike(AirStrike airstrike) =>
        Highest(unit => unit is Bomber && !unit.isDestroyed, unit => unit.MaxMissionEnduranceforAirStrike(airstrike));

    public int MaximumEnduranceLeftAmongNonDestroyedUnitsForAirstrike(AirStrike airstrike) =>
        Highest(IsAlive, unit => EnduranceLeft(unit, airstrike));

    /// <summary>999 when no unit lives.</summary>
    public int MinimumEnduranceLeftAmongNonDestroyedUnitsForAirstrike(AirStrike airstrike)
    {
        int lowest = NoLimit;
        foreach (var unit in units)
        {
            if (!unit.isDestroyed) lowest = Math.Min(lowest, EnduranceLeft(unit, airstrike));
        }
        return lowest;
    }

    static int EnduranceLeft(AirUnit unit, AirStrike airstrike) =>
        unit.MaxMissionEnduranceforAirStrike(airstrike) - unit.timeAloft;

    /// <summary>-1 for a group without units.</summary>
    public int MaxSearchRadiusReachableByAirUnitsBeforeNightFall() =>
        Highest(_ => true, unit => unit.MaxSearchRadiusReachable(), none: -1);

    public int A2SFactors() => units.Sum(unit => unit.isOperative ? unit.A2s() : 0);
    public int A2GFactors() => units.Sum(unit => unit.isOperative ? unit.A2g() : 0);

    /// <summary>Air-to-ship factors of the units that can fly so far with a payload that still hits.</summary>
    public int A2SFactorsWithMinEndurance(int enduranceMin) => units.Sum(unit =>
        FactorsWith(unit, unit.BestA2SPayLoadForMinimumEndurance(enduranceMin), enduranceMin, unit.A2s));

    public int A2GFactorsWithMinEndurance(int enduranceMin) => units.Sum(unit =>
        FactorsWith(unit, unit.BestA2GPayLoadForMinimumEndurance(enduranceMin), enduranceMin, unit.A2g));

    static int FactorsWith(AirUnit unit, PayLoadType payLoad, int enduranceMin, Func<int> rating) =>
        unit.isOperative && unit.With(payLoad, unit.RemainingEndurance) >= enduranceMin ? unit.With(payLoad, rating) : 0;

    public int AverageTimeAloft() => AverageOfLivingUnits(unit => unit.timeAloft);
    public int AverageEndurance() => AverageOfLivingUnits(unit => unit.MissionEndurance());

    int AverageOfLivingUnits(Func<AirUnit, int> value)
    {
        var living = units.FindAll(IsAlive);
        return living.Count == 0 ? 0 : (int)Math.Round(living.Average(value));
    }
}
