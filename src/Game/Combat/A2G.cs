namespace Zorvik;

/// <summary>Bombs on an air base.</summary>
public static class A2G
{
    const int LowestChance = 5;

    /// <summary>Hits on the airfield, and in the hundredths those on parked aircraft. From a hundred on these would run over.</summary>
    public static double HitsOnAirfieldAndGroundedAircrafts(AirUnitGroup attackingPlanes)
    {
        var (airfield, aircraft) = Hits(attackingPlanes);
        return airfield + aircraft / 100.0;
    }

    /// <summary>The hits that the strike of the game's current battle scores.</summary>
    public static (int Airfield, int Aircraft) Hits(AirUnitGroup attackingPlanes)
    {
        var battle = GD.currentA2GBattle;
        int chance = Chance(battle.airbase);
        int longRangeAA = battle.LongRangeAA(), allAA = longRangeAA + battle.airbase.ShortRangeAA();
        var weather = GD.map.WeatherAtHex(battle.hexNumber, false);

        int airfield = 0, aircraft = 0;
        foreach (var unit in attackingPlanes.OperativeUnits())
        {
            bool fliesHigh = unit is StrategicBomber;
            int toHit = Math.Max(chance - (fliesHigh ? longRangeAA : allAA) / 5 - Hindrance(weather, fliesHigh), LowestChance);
            bool onlyStrafes = unit is Fighter fighter && fighter.MayOnlyStrafe();
            for (int dice = unit.A2g(); dice > 0; dice--)
            {
                if (!onlyStrafes && DiceUtil.D100() <= toHit) airfield++;
                if (DiceUtil.D100() <= toHit) aircraft++;
            }
            if (onlyStrafes && DiceUtil.D100() <= toHit) aircraft++;
        }
        return (airfield, aircraft);
    }

    /// <summary>A field without a patrol, and one that is crowded, is easier to hit.</summary>
    static int Chance(FixedAirBase airbase)
    {
        int unprotected = airbase.CAPUnitsOverTheBaseIncludingDestroyedUnits(false).count == 0 ? 5 : 0;
        return 20 + unprotected
            + AirBaseBox.GetAll([airbase.unreadyBox, airbase.readyBox, airbase.servicingBox], unit => !unit.isDestroyed).count;
    }

    static int Hindrance(WeatherType weather, bool fliesHigh) => weather switch
    {
        WeatherType.Cloud when fliesHigh => 5,
        WeatherType.Rain => 5,
        WeatherType.Storm => 15,
        _ => 0,
    };
}
