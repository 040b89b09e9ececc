/*
 * Sets up the land and sea plane bases around New Guinea for both sides, month by month through
 * 1942 and 1943. InitSearchPattern aims a base's search boxes, and InitAirBaseWithHistoricalData
 * lists its state, runways, aircraft and fuel. A From entry carries on into later months, while an
 * In entry covers a single one. Entries stand in order of effect: one that sets a value comes
 * before those that add to it or replace it. Scenario options can touch more than one base, so a
 * change to an option's effect may concern several classes.
 */
using static Zorvik.Constants;
using static Zorvik.DirectionType;
using static Zorvik.SideType;

namespace Zorvik;

public class PortMoresby : LandAirBase
{
    /// <summary>
    /// Runways and type match the first entry of the history, so the field has them even before the
    /// history is applied. The gun count and its initial value start out equal.
    /// </summary>
    public PortMoresby() : base("PM", Area_NewGuinea, US)
    {
        runways = 3;
        type = HeavyBombers;
        shoreDefenseGuns = initialShoreDefenseGuns = 4;
    }

    /// <summary>
    /// Worked out from the month without reading hasAirRadar, the field that other bases set in
    /// their constructors; setting it here would not change this answer. 194309 gives false, 194310
    /// gives true.
    /// </summary>
    public override bool HasAirRadar() => !CampaignMonth.IsBefore("194310");
    public override void InitSearchPattern() => searchBox.Sweep(5, NW, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        // Runways sets the count and MoreRunways adds to it: 3 at first, 4 from 194206, 6 from
        // 194207, 7 from 194208 and 9 from 194212. The setting step has to stay ahead of the
        // others, or it would wipe out their additions.
        Always(Open, Runways(3), For(HeavyBombers));
        From("194206", MoreRunways(1));
        From("194207", MoreRunways(2));
        From("194208", MoreRunways(1));
        From("194212", MoreRunways(2));

        // The fuel entries cover the months up to May 1942. The reinforcement option adds its 10
        // points in 194204 and 194205, on top of the large stock.
        Before("194204", Fuel(Small));
        Within("194204", "194205", Fuel(Large), With(ScenarioOption_CoralSea_PortMoresbyAirReinforcement, () => AddFuelPoints(10)));

        // Each monthly line restates the full strength and is no change against the month before,
        // so a type that is left out is gone for that month. The P40, for instance, is missing
        // from 194206 to 194208 and comes back with 1 squadron in 194209.
        In("194202", Squadrons(("A29", 0.5)));
        In("194203", Squadrons(("P40", 0.5), ("SBD", 0.25), ("B25", 0.25), ("A29", 1)));
        In("194204", Squadrons(("P40", 1), ("SBD", 0.5), ("B25", 0.5), ("A29", 1)));
        In("194205", Units(("B25", 3, 4), ("SBD", 2), ("P39", 6, 8), ("P40", 1), ("A29", 1)));
        In("194206", Squadrons(("P39", 0.5), ("A29", 1)));
        In("194207", Squadrons(("P39", 1.5), ("A29", 1)));
        In("194208", Squadrons(("P39", 2), ("A29", 0.5)));
        In("194209", Squadrons(("P39", 2), ("P40", 1), ("Beaufighter", 0.5), ("A20", 1)));
        In("194210", Squadrons(("P39", 1), ("P40", 1), ("Beaufighter", 1), ("A20", 1), ("A29", 0.5)));
        In("194211", Squadrons(("P39", 1), ("P40", 1), ("P38", 0.5), ("Beaufighter", 0.5), ("A20", 1), ("A29", 1), ("B25", 0.5)));
        In("194212", Squadrons(("P39", 2), ("P40", 3), ("P38", 1), ("Beaufighter", 0.5), ("A20", 3), ("A29", 1), ("B25", 2.5)));
        In("194301", Squadrons(("P39", 2), ("P40", 3), ("P38", 1), ("Beaufighter", 1), ("A20", 3), ("A29", 1), ("B25", 3.5),
            ("B17", 1.5)));
        In("194302", Squadrons(("P39", 2), ("P40", 3), ("P38", 1), ("Beaufighter", 1), ("A20", 3), ("A29", 1), ("B25", 4),
            ("B17", 3), ("B24", 0.5)));
        // What stands under AgainstHuman comes on top of the month's list: P39 2.5 + 0.5 = 3
        // squadrons, B25 3.5 + 1 = 4.5, and A29 1 + 1 = 2 squadrons and one unit more.
        In("194303",
            Squadrons(("P39", 2.5), ("P40", 2.5), ("P38", 1), ("Beaufighter", 1), ("A20", 3), ("A29", 1), ("B25", 3.5),
                ("B17", 3), ("B24", 1)),
            AgainstHuman(
                Squadrons(("P39", 0.5), ("P40", 0.5), ("A20", 0.75), ("A29", 1), ("B25", 1), ("B17", 0.75)),
                Units(("B24", 1), ("P38", 1), ("A29", 1), ("Beaufighter", 1))));
        In("194304", Squadrons(("P39", 3), ("P40", 1), ("P38", 1), ("Beaufighter", 1), ("A20", 2.5), ("A29", 1), ("B25", 3),
            ("B17", 3), ("B24", 1)));
        In("194305", Squadrons(("P39", 3.5), ("P40", 0.5), ("CA12", 0.5), ("P38", 1), ("Beaufighter", 1), ("A20", 1.5), ("A29", 1),
            ("B25", 2), ("B17", 1.5), ("B24", 2.5)));
        In("194306", Squadrons(("P39", 3.5), ("P40", 1), ("CA12", 1), ("P38", 1), ("P47", 1.5), ("Beaufighter", 1), ("A20", 1),
            ("A29", 1), ("B25", 2), ("B17", 1.5), ("B24", 4.5)));
        In("194307", Squadrons(("P39", 3), ("P40", 1), ("CA12", 1), ("P38", 1), ("P47", 3), ("Beaufighter", 0.5), ("A20", 1),
            ("A29", 1), ("B25", 3), ("B17", 1.5), ("B24", 4.5), ("Beaufort", 0.5)));
        In("194308", Squadrons(("P39", 2), ("P40", 1), ("CA12", 1), ("P38", 1.5), ("P47", 3), ("A20", 1), ("A29", 0.5), ("B25", 3),
            ("B17", 1.5), ("B24", 4.5), ("Beaufort", 1)));
        In("194309", Squadrons(("P39", 1), ("P40", 1), ("CA12", 1), ("P38", 2), ("P47", 3), ("A20", 1), ("A29", 0.5), ("B25", 3),
            ("B17", 1.5), ("B24", 4.5), ("Beaufort", 1)));
        // The B17 drops out from this month on, while the B24 goes from 4.5 to 5.5 squadrons.
        In("194310", Squadrons(("P39", 1), ("P40", 1), ("CA12", 1), ("P38", 2), ("P47", 3), ("A20", 0.5), ("A29", 0.5), ("B25", 3),
            ("B24", 5.5), ("Beaufort", 1)));
        In("194312", Squadrons(("P39", 0.5), ("P40", 0.5), ("CA12", 1), ("P38", 1.5), ("P47", 1.5), ("A29", 0.5), ("B25", 3),
            ("B24", 3)));
    }
}

public class Lae : LandAirBase
{
    public Lae() : base("L", Area_NewGuinea, Japanese) { }

    public override void InitSearchPattern()
    {
        searchBox.Sweep(3, E, 32);
        searchBox2.Sweep(6, E, 32);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        // Both ends of Within count: 194309 is the last open month, and the entry for 194310
        // follows without a gap, closing the field and changing its side. Runways(2) replaces the
        // 1 from 194301 on, so it has to come after this line.
        Within("194203", "194309", Open, Runways(1), For(LightBombers), InTwoPlayerGame(Fuel(Large)));
        From("194301", Runways(2));
        From("194310", Close, HeldBy(US));
    }
}

public class Buna : LandAirBase
{
    public Buna() : base("B", Area_NewGuinea, Japanese) { }

    /// <summary>
    /// Open for four months, August to November 1942. No other entry touches the field, so outside
    /// them it keeps what the base class gives.
    /// </summary>
    public override void InitAirBaseWithHistoricalData() =>
        Within("194208", "194211", Open, Runways(1), For(LightBombers));
}

public class Dobodura : LandAirBase
{
    public Dobodura() : base("D", Area_NewGuinea, US)
    {
        hasAirRadar = true;
    }

    public override void InitSearchPattern() => searchBox.Sweep(4, NW, 20);

    public override void InitAirBaseWithHistoricalData()
    {
        // The runways grow from 2 to 4 in 194305, 5 in 194310 and 7 in 194311. The type is
        // replaced and not added to, so the last entry that applies wins: in 194311 all three For
        // steps apply, and HeavyBombers stands because it is listed last.
        From("194303", Open, HeldBy(US), Runways(2), For(Fighters));
        From("194305", MoreRunways(2), For(LightBombers));
        From("194310", MoreRunways(1));
        From("194311", MoreRunways(2), For(HeavyBombers));

        In("194303", Squadrons(("P40", 1), ("P38", 0.5)), Fuel(Medium), AgainstHuman(Units(("P38", 1), ("P40", 1))));
        In("194304", Squadrons(("P40", 2), ("P38", 1), ("B25", 0.25), ("A20", 0.25)), Fuel(Medium));
        In("194305", Squadrons(("P40", 2), ("P38", 1), ("B25", 2), ("A20", 0.5)), Fuel(Medium));
        Within("194306", "194307", Squadrons(("P47", 0.5), ("P40", 2), ("P38", 0.5), ("B25", 3.5), ("A20", 0.5)), Fuel(Large));
        In("194308", Squadrons(("P47", 0.5), ("P40", 2), ("P38", 2), ("B25", 3.5), ("A20", 0.5)), Fuel(Large));
        In("194309", Squadrons(("P47", 0.5), ("P40", 2), ("P38", 3.5), ("B25", 3.5), ("A20", 0.5)));
        In("194310", Squadrons(("P47", 0.5), ("P40", 2), ("P38", 3), ("B25", 3.5), ("B26", 1.5), ("A20", 0.5)));
        // This month counts in Units, so its numbers can't be compared with the lines around it:
        // B25 19, 22 here stands between 3.5 squadrons in 194310 and 3.5 in 194312.
        In("194311", Units(("B25", 19, 22), ("P38", 20, 24), ("B24", 15, 18), ("P47", 6, 7), ("P40", 4), ("A29", 2),
            ("Beaufort", 1), ("Beaufighter", 3)));
        In("194312", Squadrons(("P47", 1.5), ("P38", 2.5), ("B24", 2.5), ("B25", 3.5), ("B26", 3), ("A20", 0.5)));
    }
}

public class MilneBay : LandAirBase
{
    public MilneBay() : base("MB", Area_NewGuinea, US)
    {
        hasAirRadar = true;
    }

    public override void InitSearchPattern()
    {
        searchBox.Sweep(6, W, 20);
        searchBox2.Sweep(5, NW, 20);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        // There are 2 runways, and 2 + 1 = 3 from 194211. The change to HeavyBombers falls in the
        // month in which the first B17 are listed, so the two have to move together.
        From("194208", Open, Runways(2), For(LightBombers));
        From("194211", MoreRunways(1), For(HeavyBombers));

        In("194208", Squadrons(("A29", 0.5), ("P40", 1)), Fuel(Medium));
        In("194209", Squadrons(("P40", 2), ("P39", 0.5), ("A29", 0.5), ("Beaufort", 0.5)), Fuel(Medium));
        In("194210", Squadrons(("P40", 1), ("P39", 0.5), ("Beaufort", 1)), Fuel(Medium));
        In("194211", Squadrons(("P40", 1), ("P39", 0.25), ("P38", 0.25), ("B17", 0.5), ("Beaufort", 1)), Fuel(Medium));
        In("194212", Squadrons(("P40", 2), ("P39", 1.5), ("P38", 0.5), ("B17", 1), ("Beaufort", 1)), Fuel(Large));
        // The option chooses between two cases that exclude each other: without it the field is
        // closed for the month, with it aircraft and fuel come. Close has to stand after the From
        // entry that opens the field, or Open would undo it. Since it is bound to January 1943,
        // the field is open again in 194302.
        In("194301",
            Without(ScenarioOption_Ke_Intelligence, Close),
            With(ScenarioOption_Ke_Intelligence,
                Squadrons(("P40", 0.5), ("P39", 0.5), ("P38", 0.5), ("B17", 0.5), ("Beaufort", 1)), Fuel(Large)));
        In("194302", Squadrons(("P40", 1.5), ("P39", 0.75), ("P38", 0.25), ("Beaufort", 1)));
        In("194303", Squadrons(("P40", 1), ("Beaufort", 1)), AgainstHuman(Units(("Beaufort", 1), ("P40", 1))));
        Within("194304", "194306", Squadrons(("P40", 1), ("Beaufort", 1)));
        In("194307", Squadrons(("P40", 0.5), ("Beaufort", 1)));
        Within("194308", "194310", Squadrons(("Beaufort", 1)));
    }
}

public class Goodenough : LandAirBase
{
    public Goodenough() : base("Go", Area_NewGuinea, US)
    {
        hasAirRadar = true;
    }

    public override void InitSearchPattern() => searchBox.Sweep(3, NW, 12);

    public override void InitAirBaseWithHistoricalData()
    {
        // Runways(2) in the next entry sets the total, so there are 2 from 194310 and not 1 + 2 =
        // 3. The A20 first appears in that same month, together with the larger type it needs.
        From("194306", Open, Runways(1), For(Fighters));
        From("194310", Runways(2), For(LightBombers));

        In("194307", Squadrons(("P40", 1), ("Spitfire", 0.5), ("Beaufighter", 0.5)));
        In("194308", Squadrons(("P40", 1), ("Spitfire", 0.5), ("Beaufighter", 1), ("Beaufort", 0.5)));
        In("194309", Squadrons(("Beaufighter", 1), ("Beaufort", 1), ("P40", 0.5)));
        In("194310", Squadrons(("Beaufighter", 1), ("Beaufort", 1), ("A20", 0.5), ("P40", 1)));
        In("194311", Units(("P40", 2), ("Beaufort", 4)));
        In("194312", Squadrons(("Beaufort", 2), ("P40", 1)));
        // Not tied to a month, so a human player has this fuel on any date, even before the field
        // opens in 194306.
        Always(ByHuman(Fuel(Medium)));
    }
}

public class Kiriwina : LandAirBase
{
    public Kiriwina() : base("Ki", Area_NewGuinea, US)
    {
        hasAirRadar = true;
    }

    public override void InitSearchPattern() => searchBox.Sweep(3, NW, 12);

    public override void InitAirBaseWithHistoricalData()
    {
        // This type carries on into every later month unless another For follows it, which is why
        // the entry for 194311 needs its own.
        From("194308", Open, Runways(1), For(Fighters));
        From("194311", Runways(2));

        In("194308", Squadrons(("P40", 1), ("Spitfire", 0.5)));
        Within("194309", "194310", Squadrons(("P40", 1), ("Spitfire", 1)));

        // A fighter strip would never take the A-20s back.
        In("194311", For(LightBombers), Squadrons(("P40", 1), ("Spitfire", 1), ("A20", 0.5), ("Beaufighter", 0.5)));
        // The larger type above was bound to 194311, so from here the field is back to Fighters;
        // the A20 and the Beaufighter are off the list again.
        From("194312", Squadrons(("P40", 1.5), ("Spitfire", 1)));
        Always(ByHuman(Fuel(Large)));
    }
}

public class Woodlark : LandAirBase
{
    public Woodlark() : base("W", Area_NewGuinea, US) { }

    public override void InitSearchPattern() => searchBox.Sweep(4, W, 12);

    public override void InitAirBaseWithHistoricalData()
    {
        // No runway count is given before 194309, so the inherited one stands for the first two
        // months.
        From("194307", Open, For(Fighters));
        From("194309", Runways(2));

        In("194307", Squadrons(("P39", 0.5)));
        Within("194308", "194309", Squadrons(("P39", 0.5), ("P38", 0.5)));
        In("194310", Squadrons(("P38", 0.5)));
        In("194312", Squadrons(("P38", 0.5)));
        // Here the fuel is not wrapped in ByHuman, as it is for Goodenough and Kiriwina, so the
        // computer gets it too.
        Always(Fuel(Small));
    }
}

public class Gasmata : LandAirBase
{
    public Gasmata() : base("Ga", Area_NewGuinea, Japanese) { }

    public override void InitSearchPattern()
    {
        searchBox.Sweep(6, SE, 32);
        searchBox2.Sweep(3, SE, 32);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        // Neither runways nor type is set for this field, so both stay as the base class gives
        // them.
        From("194202", Open);
        Always(InTwoPlayerGame(Fuel(Medium)));
    }
}

public class Kavieng : LandAirBase
{
    public Kavieng() : base("Kv", Area_NewGuinea, Japanese)
    {
        hasAirRadar = true;
    }

    public override void InitSearchPattern()
    {
        searchBox.Sweep(4, NE, 32);
        searchBox2.Sweep(6, NE, 32);
    }

    /// <summary>
    /// The fuel hangs on two conditions at once: the month must be 194301 or later, and the game
    /// must have two players.
    /// </summary>
    public override void InitAirBaseWithHistoricalData() =>
        From("194301", Open, Runways(1), For(LightBombers), InTwoPlayerGame(Fuel(Large)));
}

public class Cairns : LandAirBase
{
    public Cairns() : base("C", Area_NewGuinea, US)
    {
        mayBeAbandonned = false;
    }

    public override void InitSearchPattern() => searchBox.Sweep(4, NW, 20);

    public override void InitAirBaseWithHistoricalData()
    {
        // Every monthly list below holds B17, so the field has to keep the HeavyBombers type.
        // Their strength climbs from 1.5 squadrons in 194207 to 7 in 194209 and falls to 0.5 by
        // 194305.
        Always(Open, Runways(3), For(HeavyBombers));
        In("194207", Squadrons(("B17", 1.5)));
        In("194208", Squadrons(("B17", 5)));
        In("194209", Squadrons(("B17", 7)));
        In("194210", Squadrons(("B17", 5.5)));
        In("194211", Squadrons(("B17", 3.5)));
        In("194212", Squadrons(("B17", 3)));
        In("194301", Squadrons(("B17", 2), ("P39", 0.5)));
        In("194302", Squadrons(("B17", 1), ("P39", 1), ("P40", 0.5)));
        In("194302", Squadrons(("B17", 1), ("P39", 0.5), ("P40", 1)));
        In("194303", Squadrons(("B17", 1), ("P40", 1)), AgainstHuman(Units(("B17", 1), ("P40", 1))));
        In("194304", Squadrons(("B17", 1), ("P40", 1)));
        In("194305", Squadrons(("B17", 0.5), ("P40", 0.5)));
    }
}

public class Townsville : LandAirBase
{
    public Townsville() : base("T", Area_NewGuinea, US)
    {
        hasAirRadar = true;
        mayBeAbandonned = false;
    }

    public override void InitSearchPattern() => searchBox.Sweep(3, NW, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open, Runways(10), For(HeavyBombers));
        // The computer starts with 3 + 1 = 4 B17, a human player with 3.
        In("194202", Units(("B17", 3)), ByComputer(Units(("B17", 1))));
        In("194203", Squadrons(("B17", 1), ("B26", 0.5)));
        In("194204", Squadrons(("B17", 1), ("B26", 2.5)));
        In("194205", Units(("B17", 4, 5), ("B26", 4, 5), ("P39", 3, 4), ("P40", 1)));
        In("194206", Squadrons(("B17", 1), ("B26", 5), ("P40", 2), ("P39", 1)));
        In("194207", Squadrons(("B17", 2.5), ("B26", 5), ("P40", 0.5), ("P39", 2.5)));
        In("194208", Squadrons(("B17", 4), ("B26", 5), ("P39", 3)));
        In("194209", Squadrons(("B17", 4), ("B26", 5), ("P39", 2), ("B25", 0.5), ("A20", 0.5)));
        In("194210", Squadrons(("B17", 2.5), ("B26", 2.5), ("P38", 0.5), ("B25", 0.5), ("A20", 0.5)));
        In("194211", Squadrons(("B17", 0.5), ("B26", 2)));
        Within("194212", "194304", Squadrons(("B26", 4)));
        In("194302", Squadrons(("B26", 4)));
        In("194305", Squadrons(("P38", 1.5), ("B26", 4)));
        Within("194306", "194307", Squadrons(("P38", 3), ("B26", 4)));
        In("194308", Squadrons(("P38", 1.5), ("B26", 4)));
        In("194309", Squadrons(("B26", 4)));
        In("194310", Squadrons(("B26", 2.5)));
        Within("194311", "194312", Squadrons(("B26", 1)));
        // Bound to the option and not to a month, so these squadrons come on top of whatever the
        // month has listed. In 194205, for instance, the P40 has 1 from Units and a squadron from
        // here. The same option gives Port Moresby its extra fuel in 194204 and 194205.
        Always(With(ScenarioOption_CoralSea_PortMoresbyAirReinforcement,
            Squadrons(("Beaufort", 0.5), ("Beaufighter", 0.5), ("A29", 1), ("P40", 1), ("Anson", 0.5))));
    }
}

public class Samarai : SeaPlaneBase
{
    public Samarai() : base("Sa", Area_NewGuinea, US)
    {
        baseMaintenanceCapacity = 1;
    }

    public override void InitSearchPattern() => searchBox.Sweep(6, W, 32);
    /// <summary>
    /// One From entry carries both the opening and the aircraft, so the squadron is there in each
    /// month from July 1943 on.
    /// </summary>
    public override void InitAirBaseWithHistoricalData() => From("194307", Open, Squadrons(("PBY", 1)));
}

/// <summary>
/// Without a history of its own, this base keeps the state and aircraft that the base class gives
/// it.
/// </summary>
public class Deboyne : SeaPlaneBase
{
    public Deboyne() : base("De", Area_NewGuinea, Japanese)
    {
        baseMaintenanceCapacity = 0;
    }
}

public class Bowen : SeaPlaneBase
{
    public Bowen() : base("Bo", Area_NewGuinea, US) { }

    public override void InitAirBaseWithHistoricalData()
    {
        // Open sits in an In entry, so it holds for May 1942 alone; in a From entry it would keep
        // the anchorage open for the later squadrons as well.
        In("194205", Open, Squadrons(("PBY", 1)));

        // More of them come, but the anchorage is closed again.
        From("194206", Squadrons(("PBY", 2)));
    }
}
