using static Zorvik.Constants;

namespace Zorvik;

/// <summary>How the fixed bases of the map get their first air units.</summary>
public abstract partial class FixedAirBase
{
    const int ShortEndurance = 35;
    const int Redraws = 100;

    /// <summary>Sets up all fixed bases for the scenario. Each step runs over all bases before the next one begins.</summary>
    public static void InitAirBases()
    {
        if (GD.scenario.useSeaPlaneBases) InitWithHistoricalData(GD.map.GetSeaPlaneBases());

        var landBases = GD.map.GetLandAirBases();
        InitWithHistoricalData(landBases);
        foreach (var land in landBases) land.DispatchAirUnits();
        foreach (var land in landBases) land.GuessWhatAttackersExpect();
    }

    static void InitWithHistoricalData(IEnumerable<FixedAirBase> bases)
    {
        foreach (var airBase in bases)
        {
            airBase.InitAirBaseWithHistoricalData();
            airBase.InitSearchPattern();
        }
    }

    /// <summary>The enemy knows about how many fighters are here. Without fuel he expects fewer in the air.</summary>
    void GuessWhatAttackersExpect()
    {
        airAttacksOnThisAirbase = 1;
        int fighters = hangarBox.GetAll(unit => unit is Fighter).count;
        fightersEncounteredWhenAttackingThisAirbase = Percent(fighters, DiceUtil.DX(21) + 59);
        if (isHavingFuelLimits) fightersEncounteredWhenAttackingThisAirbase = Percent(fighters, DiceUtil.DX(21) + 19);
    }

    static int Percent(int number, int percent) => (int)Math.Round(number * percent / 100f);

    /// <summary>Sends a part of the hangar, in percent, to another base of the side.</summary>
    public void TransfertAirUnitsToAirBasePrivilegiateShortEnduranceSeaPlanes(
        double ratio, FixedAirBase? airBase, bool privilegiateShortEndurance, bool seaPlanes)
    {
        if (airBase is not { isActive: true } || airBase.side != side) return;

        var fighters = CountAndTest(unit => unit is Fighter);
        var bombers = CountAndTest(unit => unit is Bomber);
        if (seaPlanes)
        {
            Transfer(Share(bombers.count), bombers.test);
            Transfer(Share(fighters.count) + (ratio >= 50 ? 1 : 0), fighters.test);
        }
        else
        {
            Transfer(Share(fighters.count), fighters.test);
            if (airBase is LandAirBase { type: not AirBaseType_Fighter }) Transfer(Share(bombers.count), bombers.test);
        }

        (int count, Predicate<AirUnit> test) CountAndTest(Predicate<AirUnit> isOfKind)
        {
            bool IsEligible(AirUnit unit) => isOfKind(unit) && (seaPlanes ? unit.isSeaPlane : unit.isOperativeNonSeaPlane);
            return (hangarBox.GetAll(IsEligible).count, IsEligible);
        }

        int Share(int units) => (int)Math.Ceiling(units * ratio / 100);

        void Transfer(int units, Predicate<AirUnit> isEligible)
        {
            for (int i = 0; i < units; i++)
            {
                if (DrawFromHangar(isEligible, privilegiateShortEndurance) is not { } unit) return;

                hangarBox.Remove(unit);
                airBase.hangarBox.Add(unit);
            }
        }
    }

    AirUnit? DrawFromHangar(Predicate<AirUnit> isEligible, bool preferShortEndurance)
    {
        var eligible = hangarBox.GetAll(isEligible);
        var unit = eligible.GetRandomUnit();
        for (int draws = 1; preferShortEndurance && unit?.endurance > ShortEndurance && draws < Redraws; draws++)
            unit = eligible.GetRandomUnit();
        return unit;
    }
}
