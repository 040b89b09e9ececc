using static Zorvik.CampaignMonth;
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Anti-aircraft fire at a strike.</summary>
public static class AA
{
    const int MaximumPoints = 100;

    /// <summary>Fires at the strike of a battle. Answers the units shot down; null for a battle without aircraft.</summary>
    public static List<AirUnit>? UnitsEliminatedByAAAaValueLongRangeAAIsRevengeKillAgainstTorpedoPlanes(
        Battle battle, int aaValue, bool longRangeAA, bool isRevengeKillAgainstTorpedoPlanes)
    {
        if (battle.AirStrike is not { } strike) return null;

        var targets = strike.GetAll(Targets(battle.IsA2SBattle(), longRangeAA, isRevengeKillAgainstTorpedoPlanes));
        var weather = GD.map.WeatherAtHex(battle.hexNumber, false);
        int losses = AATableLosseForAAValueLongRangeAAWeather(
            battle.defendingSide, Math.Min(aaValue, MaximumPoints), longRangeAA, weather);

        var shotDown = new List<AirUnit>();
        for (; losses > 0 && targets.GetRandomUnit() is { } target; losses--)
        {
            if (!target.Hit(AircraftLossCause_AA)) continue;

            shotDown.Add(target);
            targets.Remove(target);
        }
        return shotDown;
    }

    /// <summary>Escorts stay out of the fire, and strategic bombers fly above the light guns.</summary>
    static Predicate<AirUnit> Targets(bool atShips, bool longRangeAA, bool onlyTorpedoPlanes)
    {
        if (atShips && onlyTorpedoPlanes && !longRangeAA) return unit => unit.isOperativeWithTorpedo;

        return unit => (atShips ? unit.isOperativeA2SPlane : unit.isOperativeA2GPlane) && (longRangeAA || unit is not StrategicBomber);
    }

    public static List<AirUnit>? UnitsEliminatedByAAAaValueLongRangeAA(Battle battle, int aaValue, bool longRangeAA) =>
        UnitsEliminatedByAAAaValueLongRangeAAIsRevengeKillAgainstTorpedoPlanes(battle, aaValue, longRangeAA, false);

    public static List<AirUnit>? UnitsEliminatedByAAAaValueIsRevengeKillAgainstTorpedoPlanes(
        Battle battle, int aaValue, bool isRevengeKillAgainstTorpedoPlanes) =>
        UnitsEliminatedByAAAaValueLongRangeAAIsRevengeKillAgainstTorpedoPlanes(battle, aaValue, false, isRevengeKillAgainstTorpedoPlanes);

    /// <summary>The losses that so many points inflict: one roll for each.</summary>
    public static int AATableLosseForAAValueLongRangeAAWeather(SideType side, int aaValue, bool longRangeAA, WeatherType weather)
    {
        int chance = AA_chanceToHitPer100AAPoints - (weather, longRangeAA) switch
        {
            (WeatherType.Storm, true) => 2,
            (WeatherType.Storm, false) or (WeatherType.Rain, true) => 1,
            _ => 0,
        };

        // Proximity fuses, and radar to direct the guns.
        if (longRangeAA && side == SideType.US) chance += IsBefore("194301") ? 0 : IsBefore("194401") ? 1 : 2;
        return DiceUtil.DieRollTest(100, aaValue, chance);
    }
}
