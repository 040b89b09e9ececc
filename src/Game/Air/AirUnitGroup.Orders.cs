namespace Zorvik;

/// <summary>The orders in which groups are sorted.</summary>
public sealed partial class AirUnitGroup
{
    /// <summary>By type and damage. It does not look at names.</summary>
    public sealed class CompareAirUnitByName : IComparer<AirUnit>
    {
        public static readonly CompareAirUnitByName Instance = new();

        public int Compare(AirUnit? a, AirUnit? b) => CompareStates(a!, b!);
    }

    /// <summary>The order of the counters on the screen.</summary>
    public sealed class CompareAirUnitBydisplayOrder : IComparer<AirUnit>
    {
        public static readonly CompareAirUnitBydisplayOrder Instance = new();

        public int Compare(AirUnit? a, AirUnit? b)
        {
            int order = CompareStates(a!, b!);
            if (order == 0) order = a!.missionType.CompareTo(b!.missionType);
            if (order == 0) order = a!.isOutOfA2AAmmunition.CompareTo(b!.isOutOfA2AAmmunition);
            if (order == 0) order = CompareBattles(a!, b!);
            return order != 0 ? order : a!.RemainingEndurance().CompareTo(b!.RemainingEndurance());
        }
    }

    public sealed class CompareAirUnitByAscendingTimeALoftOrder : IComparer<AirUnit>
    {
        public int Compare(AirUnit? a, AirUnit? b) => a!.timeAloft.CompareTo(b!.timeAloft);
    }

    /// <summary>Who must land first: moved units, then those with the least fuel.</summary>
    public sealed class CompareAirUnitByEnduranceLeftOrder : IComparer<AirUnit>
    {
        public static readonly CompareAirUnitByEnduranceLeftOrder Instance = new();

        public int Compare(AirUnit? a, AirUnit? b) =>
            a is null || b is null ? 0 : CompareByEndurance(a, b, a.RemainingEndurance().CompareTo(b.RemainingEndurance()));
    }

    /// <summary>Who can fly farthest: moved units, then those with the most fuel.</summary>
    public sealed class CompareAirUnitByEnduranceLeftDescOrder : IComparer<AirUnit>
    {
        public static readonly CompareAirUnitByEnduranceLeftDescOrder Instance = new();

        public int Compare(AirUnit? a, AirUnit? b)
        {
            if (a is not null && b is not null)
                return CompareByEndurance(a, b, b.RemainingEndurance().CompareTo(a.RemainingEndurance()));

            Debugger.LogError($"{nameof(CompareAirUnitByEnduranceLeftDescOrder)} : A1 Null ? {a is null} / A2 Null ? {b is null}");
            return 0;
        }
    }

    static int CompareByEndurance(AirUnit a, AirUnit b, int byEndurance)
    {
        int order = b.moved.CompareTo(a.moved);
        if (order == 0) order = byEndurance;
        if (order == 0) order = CompareStates(a, b);
        return order != 0 ? order : CompareBattles(a, b);
    }

    static int CompareStates(AirUnit a, AirUnit b)
    {
        int order = a.DisplayOrder().CompareTo(b.DisplayOrder());
        if (order == 0) order = a.isDamaged.CompareTo(b.isDamaged);
        return order != 0 ? order : a.isAborted.CompareTo(b.isAborted);
    }

    /// <summary>Units that have fought on this mission come before the others.</summary>
    static int CompareBattles(AirUnit a, AirUnit b) =>
        (b.battlesFoughtThisMission >= 1).CompareTo(a.battlesFoughtThisMission >= 1);
}
