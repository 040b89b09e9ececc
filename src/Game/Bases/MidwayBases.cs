/*
 * Sets up Midway, its anchorage Sand Island and the Japanese sea plane base Kure in the Hawai
 * area. Midway's history is a list of steps by month, and the step for June 1942 can also take in
 * aircraft from a Yorktown built for that purpose. Constructor values come first, and the history
 * then works on top of them.
 */
using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

public class Midway : LandAirBase
{
    public Midway() : base("Mi", Area_Hawai, US)
    {
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Midway-SandIsland";
    }

    public override int LongRangeAA() => 6;
    public override int ShortRangeAA() => 20;

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open, Guns(8, caliber: 5));
        From("194201", Runways(2), For(HeavyBombers));
        In("194206",
            Units(("F2A", 5, 6), ("F4F", 1, 2), ("TBF", 1, 2)),
            Normally(Drawn(1, "TBF", "F4F")),
            Units(("SB2U", 3, 4), ("SBD", 5), ("B17", 4, 5), ("B26", 1)),
            With(ScenarioOption_Midway_Yorktown, TakeInYorktownsAirGroup));
        // The fuel below goes to a human player, whatever the month.
        if (IsPlayedByComputer) return;

        Always(Fuel(Large), With(ScenarioOption_Midway_Yorktown, () => AddFuelPoints(20)));
    }

    /// <summary>The carrier is out of the battle. With "Saratoga" at sea, half of the aircraft fly to her.</summary>
    void TakeInYorktownsAirGroup()
    {
        // Each unit rolls its own die, so 50 gives about half of them, not an exact half; at 100
        // no roll can fail and the whole complement lands here.
        int percent = IsPlayed(ScenarioOption_Midway_Saratoga) ? 50 : 100;
        var yorktown = (Carrier)Ship.BuildShipFromName("Yorktown")!;
        foreach (var unit in yorktown.CarrierComplement())
            if (DiceUtil.D100() <= percent)
                hangarBox.Add(unit);
    }
}

public class SandIsland : SeaPlaneBase
{
    public SandIsland() : base("SI", Area_Hawai, US) { }

    public override void InitAirBaseWithHistoricalData() => In("194206", Open, Units(("PBY", 7, 8)));
}

public class Kure : SeaPlaneBase
{
    public Kure() : base("Ku", Area_Hawai, Japanese)
    {
        baseMaintenanceCapacity = 0;
    }

    public override void InitSearchPattern() => searchBox.Sweep(6, DirectionType.W, 32);
}
