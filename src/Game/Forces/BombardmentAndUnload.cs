namespace Zorvik;

/// <summary>The fire of ships at a coast.</summary>
public class BombardmentAndUnload
{
    const int SmallestChance = 5;

    /// <summary>
    /// Rolls once for each point of the ship's bombardment. Without a base the guns fire at troops on the beach.
    /// </summary>
    public static int BombardmentHits(Ship firingShip, int hex, FixedAirBase? airbase, bool targetAircraft)
    {
        int chance = GD.map.WeatherAtHex(hex, false) switch
        {
            WeatherType.Rain => 20,
            WeatherType.Storm => 15,
            _ => 25,
        };

        // Crowded aircraft burn more easily.
        if (targetAircraft && airbase != null) chance += airbase.GroundedAirUnits().count / 8 * 5;

        int hits = DiceUtil.DieRollTest(100, firingShip.ShoreBombardment(), Math.Max(SmallestChance, chance));

        // Only the heaviest shells break runways.
        return airbase != null && !targetAircraft && firingShip is not BB ? hits / 2 : hits;
    }
}
