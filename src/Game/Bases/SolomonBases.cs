/*
 * Sets up the land and seaplane bases of the Solomon area: their holder, runways, fuel, aircraft,
 * anti-aircraft strength and search patterns. A constructor fixes what is known at once, such as
 * name, side and linked seaplane base. The history method then lists month windows whose effects
 * may be nested in conditions on scenario, option or map. Where windows overlap, the later entry
 * has the last word, so the order of entries and of effects carries meaning. Some bases depend on
 * each other through a shared option or through names kept as text, and Efate also sends aircraft
 * on to three other fields.
 */
using static Zorvik.Constants;
using static Zorvik.DirectionType;
using static Zorvik.ScenarioTitle;
using static Zorvik.SideType;

namespace Zorvik;

public class Guadalcanal : LandAirBase
{
    public Guadalcanal() : base("G", Area_Solomon, US)
    {
        mayBeAbandonned = false;
        // The link is a name and not a reference, so this base can be built before Tulagi exists.
        linkedSeaPlaneBaseName = "Tulagi";
    }

    /// <summary>
    /// The first month with radar is 194209 itself, since a month is not before itself; 194208 has
    /// none.
    /// </summary>
    public override bool HasAirRadar() => !CampaignMonth.IsBefore("194209");
    public override int LongRangeAA() => 2 * base.LongRangeAA();
    public override int ShortRangeAA() => 2 * base.ShortRangeAA();

    public override void InitSearchPattern()
    {
        // The holder is read when this runs. If the side changes afterwards, as the Watchtower
        // option can make it do, the pattern stays as it was until this is called again.
        if (IsUS()) searchBox.Sweep(4, SW, 12);
        else searchBox.Sweep(4, NE, 32);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        // The effects build on each other from left to right. With Watchtower and its airfield
        // option the field is opened, closed, then opened again under the Japanese, and the ban on
        // abandoning it set by the constructor is lifted. Moving the option ahead of Close would
        // leave the field shut.
        From("194208",
            Open, Runways(1), For(LightBombers),
            At(Watchtower, Close),
            With(ScenarioOption_WatchTower_OperativeAirfield, Open, HeldBy(Japanese), () => mayBeAbandonned = true));
        // MoreRunways adds to the count while Runways sets it. The windows have no end, so a start
        // in 194301 passes through four of them: 1 + 1 + 1 + 1 = 4 runways.
        From("194211", MoreRunways(1));
        From("194212", MoreRunways(1));
        From("194301", MoreRunways(1), For(HeavyBombers));
        From("194302", MoreRunways(1));
        From("194306", MoreRunways(1));

        In("194209", Units(("F4F", 5, 6), ("P39", 1, 2), ("SBD", 3), ("TBF", 1, 2)));
        In("194210", Units(("F4F", 11, 13), ("P39", 3, 4), ("SBD", 6), ("TBF", 1, 2)));
        In("194211",
            Units(("F4F", 10, 12)), Damaged(("F4F", 1)),
            Units(("SBD", 4, 5)), Damaged(("SBD", 2)),
            Units(("TBF", 1), ("P39", 1)), AgainstHuman(Damaged(("P39", 2))));
        In("194212", Squadrons(("P39", 1.5), ("P40", 0.5), ("P38", 1), ("B26", 0.5), ("F4F", 2.5), ("TBF", 2), ("SBD", 2), ("A29", 0.5)));
        // Die is called while the arguments are built, before In looks at the month, so these
        // throws are made in other months too. Adding or removing one shifts the random numbers
        // that follow. A throw of 3 on the first die gives 28 F4F.
        In("194301",
            Units(("F4F", Die(7) + 25), ("P39", Die(4) + 10), ("P40", Die(3) + 5)), Damaged(("P40", Die(2) + 2)),
            Units(("P38", 2), ("TBF", 4), ("SBD", 4)),
            Units(("B26", Die(2) + 1)), Damaged(("B26", 2)),
            Units(("A29", Die(2) + 1), ("B17", Die(2) + 3)));
        // A type can stand twice in one list, here F4F with 1 and again with 0.25, so the type
        // can't serve as a unique key.
        In("194302", Squadrons(("P39", 2.5), ("P40", 1), ("P38", 1), ("B25", 0.5), ("B26", 0.5), ("B24", 0.5), ("F4F", 1), ("F4U", 2),
            ("TBF", 1.5), ("SBD", 2.5), ("F4F", 0.25), ("TBF", 0.25), ("A29", 0.5)));
        In("194303", Squadrons(("P39", 2.5), ("P40", 1), ("P38", 1), ("B25", 1), ("F4F", 1), ("F4U", 3), ("TBF", 1), ("SBD", 2),
            ("TBF", 0.5), ("A29", 0.5), ("B24", 0.5), ("B24", 1.5), ("F4F", 2)));
        In("194304", Squadrons(("P39", 3), ("P40", 2), ("P38", 0.5), ("B25", 1), ("B24", 3.5), ("F4U", 4), ("TBF", 1.5), ("SBD", 1.5),
            ("F4F", 2.5), ("TBF", 0.5), ("A29", 0.5), ("B24", 1)));
        In("194305", Squadrons(("P39", 3), ("P40", 3), ("B25", 1.5), ("B24", 4), ("F4U", 4), ("TBF", 2), ("SBD", 2), ("F4F", 1.5),
            ("TBF", 0.5), ("A29", 0.5), ("B24", 1)));
        In("194306", Squadrons(("P39", 3), ("P40", 3), ("B25", 2), ("B24", 4), ("F4U", 3), ("TBF", 1.5), ("SBD", 2.5), ("F4F", 2.5),
            ("TBF", 0.5), ("SBD", 0.5), ("A29", 0.5), ("B24", 1)));
        In("194307", Squadrons(("P39", 2.5), ("P40", 4), ("B25", 2), ("B24", 4), ("F4U", 1.5), ("TBF", 1), ("SBD", 3), ("F4F", 3.25),
            ("TBF", 0.75), ("SBD", 1), ("A29", 0.5), ("B24", 1.5)));
        In("194308", Squadrons(("P39", 2), ("P40", 4), ("B25", 2.5), ("B24", 4.5), ("F4U", 0.5), ("TBF", 2), ("SBD", 3.5), ("F4F", 1.5),
            ("TBF", 1), ("SBD", 0.5), ("A29", 0.5), ("B24", 2)));
        // The two map conditions exclude each other, so one list applies. Whatever both maps
        // should share has to be written in both.
        In("194309",
            On(MapType.Marshall, Squadrons(("P39", 1), ("P40", 1), ("B24", 2))),
            NotOn(MapType.Marshall, Squadrons(("P39", 2), ("P40", 4), ("B25", 2.5), ("B24", 5), ("F4U", 0.5), ("TBF", 3), ("SBD", 3.5),
                ("F6F", 0.5), ("TBF", 1), ("A29", 0.5), ("B24", 2))));
        In("194310", Squadrons(("P39", 1), ("P40", 3), ("P38", 0.5), ("B25", 1.5), ("B24", 6), ("F4U", 0.5), ("TBF", 1.5), ("SBD", 2.5),
            ("F6F", 0.5), ("TBF", 1), ("SBD", 0.5), ("A29", 0.5), ("B24", 3)));
        In("194311", Units(("B24", 6, 7), ("B25", 8, 10), ("P38", 1, 4)));
        In("194312", Squadrons(("P40", 1), ("B24", 6.5), ("SBD", 1), ("TBF", 1), ("SBD", 1), ("A29", 0.5), ("B24", 2)));
        Refuel();
    }

    /// <summary>The field lives from what ships bring, until the island is safe.</summary>
    void Refuel()
    {
        // This case goes first and returns, so the month's own fuel below can't replace the large
        // stock. The extra aircraft of 194211 are skipped with it.
        if (GD.IsMultiPlayerGame() && IsPlayed(ScenarioOption_WatchTower_OperativeAirfield))
        {
            Always(Fuel(Large));
            return;
        }
        // For a Japanese computer player nothing is set here, and the fuel stays as it was before
        // the call.
        if (IsJapanese() && IsPlayedByComputer) return;

        Before("194208", Fuel(Small));
        In("194208", With(ScenarioOption_EasternSolomons_NoSavo, Fuel(Large)), Without(ScenarioOption_EasternSolomons_NoSavo, Fuel(Small)));
        In("194209", Fuel(Large));
        In("194210", Fuel(Huge));
        // The option brings aircraft as well as fuel, so this method changes more than the stock.
        // No entry follows 194211: from 194212 on, the fuel is left alone here.
        In("194211",
            Without(ScenarioOption_Guadalcanal_NoNavalBombardmentOnHendersonField, Fuel(Large)),
            With(ScenarioOption_Guadalcanal_NoNavalBombardmentOnHendersonField,
                Fuel(Huge), Units(("P39", 3), ("F4F", 5), ("SBD", 3), ("TBF", 1))));
    }
}

public class Tulagi : SeaPlaneBase
{
    /// <summary>
    /// The side is chosen once, while the base is being built, so the scenario must be known by
    /// then.
    /// </summary>
    public Tulagi() : base("Tu", Area_Solomon, IsScenario(Watchtower, CoralSea, OperationFS) ? Japanese : US) { }

    public override void InitSearchPattern() => searchBox.Sweep(6, W, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        // In OperationFS the base starts Japanese and is opened as such. If the Solomons are
        // bypassed, the last line hands it to the US with two PBY. Maintains returns an action, so
        // the capacity stays untouched where the option isn't played.
        Always(
            At(Watchtower, Open),
            At(OperationFS, Open),
            With(ScenarioOption_OperationFS_SolomonBypassed, Open, HeldBy(US), Units(("PBY", 2)), Maintains(1)));
        From("194212", Open);
        In("194212", Squadrons(("PBY", 0.5)));
        // Both ends of the window count: 194301 and 194302 are covered here, and 194303 has its
        // own entry next. Stretching a window over a neighbouring month would give that month two
        // entries.
        Within("194301", "194302", Squadrons(("PBY", 1)));
        In("194303", Squadrons(("PBY", 2)));
        Within("194304", "194306", Squadrons(("PBY", 3)));
        In("194307", Squadrons(("PBY", 3.5)));
        In("194308", Squadrons(("PBY", 4.5)));
        In("194309", On(MapType.Marshall, Squadrons(("PBY", 1))), NotOn(MapType.Marshall, Squadrons(("PBY", 4))));
        In("194310", Squadrons(("PBY", 6)));
        In("194311", Squadrons(("PBY", 5.5)));
        In("194312", Squadrons(("PBY", 4)));
    }
}

public class Russell : LandAirBase
{
    public Russell() : base("Ru", Area_Solomon, US) { }

    public override void InitSearchPattern() => searchBox.Sweep(4, W, 12);

    public override void InitAirBaseWithHistoricalData()
    {
        From("194304", Open, For(Fighters));
        // In 194306 both windows apply, and this one must come second so that light bombers
        // replace the limit to fighters.
        From("194306", Runways(2), For(LightBombers));
        In("194306", Squadrons(("F4U", 1.5), ("SBD", 0.5)));
        In("194307", Squadrons(("F4U", 3), ("SBD", 0.5)));
        In("194308", Squadrons(("F4U", 3.5)));
        In("194309", Squadrons(("F4U", 3)));
        In("194310", Squadrons(("B25", 1), ("F4U", 3), ("B26", 0.5)));
        In("194311", Squadrons(("B25", 2.5), ("B26", 1), ("B34", 1), ("F4U", 3.5)));
        In("194312", Squadrons(("B25", 3), ("B26", 1), ("F4U", 2.5), ("B34", 2)));
    }
}

public class Segi : LandAirBase
{
    public Segi() : base("S", Area_Solomon, US) { }

    public override void InitSearchPattern() => searchBox.Sweep(3, W, 12);

    public override void InitAirBaseWithHistoricalData()
    {
        From("194308", Open, Runways(1), For(Fighters));
        In("194310", Squadrons(("F6F", 1)));
        In("194311", Squadrons(("F6F", 2.5)));
        In("194312", Squadrons(("F6F", 2)));
    }
}

public class NewGeorgia : LandAirBase
{
    /// <summary>
    /// The month splits the sides just as the history below does: 194307 is still Japanese, 194308
    /// is American. If the date of the change moves, the constructor and both windows have to move
    /// together.
    /// </summary>
    public NewGeorgia() : base("NG", Area_Solomon, CampaignMonth.IsBefore("194308") ? Japanese : US)
    {
        linkedSeaPlaneBaseName = "Rekata";
    }

    public override bool HasAirRadar() => IsUS();
    /// <summary>
    /// The Japanese value is fixed at 14 and ignores whatever the base class would work out; the
    /// American one still follows it.
    /// </summary>
    public override int LongRangeAA() => IsJapanese() ? 14 : base.LongRangeAA();

    public override void InitAirBaseWithHistoricalData()
    {
        Within("194212", "194307", Open, Runways(1), HeldBy(Japanese), For(Fighters));
        // This overlaps the window above from 194301 on and raises the field from fighters to
        // light bombers. In 194212 the first window stands alone, so fighters remain the limit.
        Within("194301", "194307", For(LightBombers), At(OperationKe, Fuel(Large)));
        // Runways(1) sets the count afresh for the new holder. The next two windows then bring it
        // to 2 in 194310 and 3 in 194311.
        From("194308", Open, HeldBy(US), Runways(1), For(Fighters));
        From("194310", MoreRunways(1), For(LightBombers));
        From("194311", MoreRunways(1));

        In("194308", Squadrons(("F4U", 1.5)));
        In("194309", Squadrons(("F4U", 3)));
        In("194310",
            Squadrons(("P39", 1.5)), Units(("P38", 1)), Squadrons(("F4U", 3), ("SBD", 3.5), ("TBF", 1.5), ("P40", 1.5)));
        // The option's three F4U squadrons are the ones Vella Lavella would otherwise list for
        // this month. That base leaves its own history out under the same option, so they aren't
        // counted twice.
        In("194311",
            Squadrons(("P39", 2.5)), Units(("P38", 2)), Squadrons(("F4UCV", 2), ("SBD", 5.5), ("TBF", 3), ("F6F", 0.5), ("P40", 4)),
            With(ScenarioOption_Rabaul_VellaLavella, Squadrons(("F4U", 3))));
        In("194312", Squadrons(("P39", 2), ("F4UCV", 2), ("SBD", 4.5), ("TBF", 3), ("P40", 4.5)));
    }
}

public class VellaLavella : LandAirBase
{
    public VellaLavella() : base("VL", Area_Solomon, US) { }

    public override void InitAirBaseWithHistoricalData()
    {
        // Returning here keeps the field from being opened or filled by this history, because New
        // Georgia takes in its F4U under this option. Both places must test the same option.
        if (IsPlayed(ScenarioOption_Rabaul_VellaLavella)) return;

        From("194310", Open, Runways(1), For(Fighters));
        In("194310", Squadrons(("F4U", 1.5)), Fuel(Large));
        Within("194311", "194312", Squadrons(("F4U", 3)));
    }
}

public class Vila : LandAirBase
{
    public Vila() : base("V", Area_Solomon, Japanese)
    {
        // New Georgia names the same seaplane base, so a link doesn't belong to one land base
        // alone.
        linkedSeaPlaneBaseName = "Rekata";
    }

    public override void InitSearchPattern()
    {
        searchBox.Sweep(4, NE, 20);
        searchBox2.Sweep(6, NE, 32);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        From("194301", Open, HeldBy(Japanese), Runways(1), For(LightBombers), Fuel(Medium));
        // The window above has no end and still applies in 194310. Closing must therefore come
        // after it, or the field would be opened again.
        From("194310", Close);
    }
}

public class Kahili : LandAirBase
{
    public Kahili() : base("Ka", Area_Solomon, Japanese)
    {
        linkedSeaPlaneBaseName = "Shortland";
    }

    public override void InitSearchPattern()
    {
        searchBox.Sweep(2, E, 32);
        searchBox2.Sweep(6, E, 32);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        From("194211", Open, Runways(1), For(LightBombers), Fuel(Medium));
        // From here on both windows apply: the runways add up to 2, while Huge replaces the Medium
        // set just before.
        From("194301", MoreRunways(1), Fuel(Huge));
        From("194309", MoreRunways(1));
    }
}

public class Buka : LandAirBase
{
    public Buka() : base("Bu", Area_Solomon, Japanese) { }

    public override bool HasAirRadar() => !CampaignMonth.IsBefore("194303");

    public override void InitSearchPattern()
    {
        searchBox.Sweep(4, NE, 32);
        searchBox2.Sweep(6, NE, 32);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        From("194210", Open, Runways(1), For(Fighters), Fuel(Medium));
        // Runways sets the total, so the field still has one runway in 194211 and gains light
        // bombers and fuel. The additions below make it 2 in 194302 and 3 in 194310.
        From("194211", Runways(1), For(LightBombers), Fuel(Large));
        From("194302", MoreRunways(1), Fuel(Huge));
        From("194310", MoreRunways(1));
    }
}

public class Shortland : SeaPlaneBase
{
    public Shortland() : base("Sh", Area_Solomon, Japanese) { }

    public override void InitSearchPattern() => searchBox.Sweep(3, W, 32);
    /// <summary>
    /// Month and scenario must both agree: in OperationFS this history doesn't open the base,
    /// however late the month.
    /// </summary>
    public override void InitAirBaseWithHistoricalData() => From("194209", NotAt(OperationFS, Open));
}

public class Rekata : SeaPlaneBase
{
    public Rekata() : base("Re", Area_Solomon, Japanese)
    {
        // The base constructor has already run, so this replaces any capacity it may have set.
        baseMaintenanceCapacity = 1;
    }

    /// <summary>
    /// The earlier limit has to be tested first, since 194208 also lies within the second. The
    /// values are 1 up to 194208, 2 up to 194212 and 3 afterwards, which makes the short range
    /// value below 5, 10 and 15.
    /// </summary>
    public override int LongRangeAA() => CampaignMonth.IsUpTo("194208") ? 1 : CampaignMonth.IsUpTo("194212") ? 2 : 3;
    public override int ShortRangeAA() => 5 * LongRangeAA();
    public override void InitSearchPattern() => searchBox.Sweep(5, NE, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        Within("194205", "194309", NotAt(OperationFS, Open));
        In("194205", Units(("F1M2", 2), ("E13A", 1)));
    }
}

public class Malaita : SeaPlaneBase
{
    public Malaita() : base("Ma", Area_Solomon, US)
    {
        baseMaintenanceCapacity = 0;
    }
}

public class IndispensableReefs : SeaPlaneBase
{
    public IndispensableReefs() : base("IR", Area_Solomon, Japanese)
    {
        baseMaintenanceCapacity = 1;
    }

    public override void InitAirBaseWithHistoricalData() => Within("194210", "194212", Open, Units(("E13A", 1)));
}

public class Ndeni : SeaPlaneBase
{
    public Ndeni() : base("Nd", Area_Solomon, US)
    {
        baseMaintenanceCapacity = 0;
    }

    public override void InitSearchPattern() => searchBox.Sweep(5, W, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        // The && binds more tightly than the ||: OperationFS counts in any month, EasternSolomons
        // in 194208 alone. In its other months EasternSolomons falls to the else branch. With the
        // Santa Cruz option the base turns Japanese and gets no PBY.
        if (IsScenario(OperationFS) || IsScenario(EasternSolomons) && CampaignMonth.IsMonth("194208"))
            Always(
                Open,
                With(ScenarioOption_OperationFS_SantaCruz, HeldBy(Japanese)),
                Without(ScenarioOption_OperationFS_SantaCruz, Units(("PBY", 3))));
        else In("194209", Open, Units(("PBY", 2)));
    }
}

public class Vanikoro : SeaPlaneBase
{
    public Vanikoro() : base("Va", Area_Solomon, US)
    {
        baseMaintenanceCapacity = 0;
    }

    public override void InitSearchPattern() => searchBox.Sweep(5, SW, 32);
}

public class EspirituSanto : LandAirBase
{
    public EspirituSanto() : base("ES", Area_Solomon, US)
    {
        linkedSeaPlaneBaseName = "Luganville";
    }

    public override void InitSearchPattern() => searchBox.Sweep(3, W, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        From("194207", Open, Runways(2), For(HeavyBombers));
        // Adds to the two runways above, making 4; the next line brings them to 5 from 194305.
        From("194211", MoreRunways(2));
        From("194305", MoreRunways(1));

        // The fuel stands outside the scenario condition, so OperationFS loses the B17 but keeps
        // the Huge stock.
        In("194207", NotAt(OperationFS, Squadrons(("B17", 0.5))), Fuel(Huge));
        In("194208", Units(("B17", 6, 7), ("P39", 4, 6)), NotAt(Watchtower, Units(("SBD", 3, 4))));
        In("194209",
            Squadrons(("B17", 1.5), ("SBD", 1), ("F4F", 1)),
            At(OperationFS, Units(("P39", 4, 6), ("SBD", 3, 4))));
        In("194210", Units(("SBD", 4, 5)), Damaged(("F4F", 4, 5), ("SBD", 4, 5)), Units(("B17", 10)));
        In("194211", Units(("B17", 9, 10)), Damaged(("B17", 2, 3)));
        In("194212", Squadrons(("B17", 0.5)));
        // The dice inside the option are thrown as well when it isn't played, because arguments
        // are evaluated before With decides.
        In("194301",
            Damaged(("P38", 1)),
            Units(("SBD", Die(2) + 3)), Damaged(("SBD", Die(2) + 4), ("TBF", 7)),
            Units(("B17", Die(2) + 3)), Damaged(("B24", Die(2))),
            With(ScenarioOption_Ke_AdvancedUnitsUS, Units(("F4U", 3), ("B25", Die(2) + 1), ("B24", 2))));
        In("194302", Squadrons(("B17", 1.5), ("B24", 1.5)));
        In("194303", Squadrons(("B17", 1), ("B24", 1.5), ("F4U", 0.5)));
        In("194304", Squadrons(("B17", 0.5), ("B24", 0.5), ("F4U", 1), ("P40", 0.5)));
        In("194305", Squadrons(("B17", 0.5), ("B24", 0.5), ("F4U", 1), ("P40", 1)));
        In("194306", Squadrons(("B24", 1), ("F4U", 0.5), ("P40", 0.5)));
        In("194307", Squadrons(("B24", 1), ("TBF", 0.5)));
        In("194308", Squadrons(("B24", 2), ("TBF", 1)));
        In("194309", Squadrons(("B24", 3), ("TBF", 1)));
        In("194310", Squadrons(("B24", 2), ("TBF", 0.5), ("A29", 0.5)));
        In("194311", Squadrons(("B24", 1), ("TBF", 1), ("SBD", 0.5), ("A29", 1), ("F4F", 0.5)));
        In("194312", Squadrons(("B24", 1.5), ("F4U", 0.5)));
    }
}

public class Luganville : SeaPlaneBase
{
    public Luganville() : base("Lu", Area_Solomon, US) { }

    public override void InitSearchPattern() => searchBox.Sweep(3, NW, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        Within("194208", "194308", Open);
        In("194208", Squadrons(("PBY", 2)));
        In("194209", Squadrons(("PBY", 1)));
        In("194210", Units(("PBY", 4)));
        In("194211", Squadrons(("PBY", 2)));
        Within("194212", "194301", Squadrons(("PBY", 1)));
        In("194302", Squadrons(("PBY", 1.75)));
        In("194303", Squadrons(("PBY", 2)));
        Within("194304", "194306", Squadrons(("PBY", 2.5)));
        In("194307", Squadrons(("PBY", 3)));
        In("194308", Squadrons(("PBY", 2.5)));
        In("194309", Squadrons(("PBY", 1.5)));
        In("194310", Squadrons(("PBY", 0.5)));
    }
}

public class HavannahHarbor : SeaPlaneBase
{
    public HavannahHarbor() : base("HH", Area_Solomon, US) { }

    public override void InitSearchPattern() => searchBox.Sweep(4, SW, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        // The two options exclude each other, leaving either three PBY or one. Before 194208 the
        // line below has a further squadron for the same scenario.
        Always(At(OperationFS,
            Open,
            Without(ScenarioOption_OperationFS_SolomonBypassed, Units(("PBY", 3))),
            With(ScenarioOption_OperationFS_SolomonBypassed, Units(("PBY", 1)))));
        Before("194208", At(OperationFS, Squadrons(("PBY", 1))));
    }
}

public class NoumeaHarbor : SeaPlaneBase
{
    public NoumeaHarbor() : base("NH", Area_Solomon, US)
    {
        baseMaintenanceCapacity = 1;
    }

    public override void InitSearchPattern() => searchBox.Sweep(3, W, 32);

    /// <summary>
    /// The base is opened for two scenarios; in others this history leaves it as the constructor
    /// made it.
    /// </summary>
    public override void InitAirBaseWithHistoricalData() => Always(
        At(CoralSea, Open, Units(("PBY", 3))),
        At(OperationFS, Open, Units(("PBY", 2))));
}

public class PlaineDesGaiacs : LandAirBase
{
    public PlaineDesGaiacs() : base("PG", Area_Solomon, US)
    {
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Noumea Harbor";
    }

    public override void InitSearchPattern() => searchBox.Sweep(3, SW, 20);

    /// <summary>
    /// Runways, holder and bomber limit are set in every scenario, so the field is ready even where
    /// it isn't opened. Opening and patrols belong to OperationFS.
    /// </summary>
    public override void InitAirBaseWithHistoricalData() =>
        Always(Runways(2), HeldBy(US), For(HeavyBombers), At(OperationFS, Open, PatrolOverFleets));
}

public class Fiji : LandAirBase
{
    public Fiji() : base("F", Area_Solomon, US)
    {
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Saweni Bay";
    }

    public override void InitSearchPattern() => searchBox.Sweep(4, SW, 32);

    public override void InitAirBaseWithHistoricalData() =>
        Always(Runways(2), HeldBy(US), For(HeavyBombers), At(OperationFS, Open, PatrolOverFleets));
}

public class SaweniBay : SeaPlaneBase
{
    public SaweniBay() : base("SB", Area_Solomon, US) { }

    public override void InitSearchPattern() => searchBox.Sweep(4, SW, 32);
    public override void InitAirBaseWithHistoricalData() => Always(At(OperationFS, Open, Units(("PBY", 1, 2))));
}

public class Efate : LandAirBase
{
    public Efate() : base("Ef", Area_Solomon, US)
    {
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Havannah Harbor";
    }

    public override void InitSearchPattern() => searchBox.Sweep(4, SW, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        // Read once and used for two choices below. Either way the first group has 17 aircraft: 7
        // + 10 modern ones, or 2 + 5 + 5 + 5 with the older types. Without modern aircraft the P38
        // squadron becomes a second P39 entry.
        bool hasModernAircraft = !IsPlayed(ScenarioOption_OperationFS_ObsoleteAircrafts);
        Always(Runways(1), HeldBy(US), For(HeavyBombers), At(OperationFS,
            Open, Fuel(Huge), Squadrons(("B17", 1), ("P40", 1), ("F4F", 1)),
            Without(ScenarioOption_OperationFS_Midway,
                hasModernAircraft ? Units(("F4F", 7), ("SBD", 10)) : Units(("F4F", 2), ("F2A", 5), ("SBD", 5), ("SB2U", 5)),
                Units(("B17", 4))),
            Squadrons(("B17", 1)), Units(("B26", 1)), Squadrons(("A29", 1), ("A29", 1), ("P39", 1), ("B17", 1), ("B26", 1)),
            With(ScenarioOption_OperationFS_NoCoralSea,
                Squadrons((hasModernAircraft ? "P38" : "P39", 1), ("P39", 1), ("B17", 1), ("B26", 1)))));
        // Sets the total to 2, where MoreRunways(2) would have made 3.
        From("194212", Runways(2));
    }

    /// <summary>The dice fall in every scenario, also when nothing is here to send.</summary>
    public override void DispatchAirUnits()
    {
        // Each share is thrown before its field is looked up, so the three throws don't depend on
        // what is stationed here. A throw of 10 gives 39 percent here; a throw of 4 gives 13 in
        // the lines below. Changing the order changes which field gets which throw.
        SendTo("Espiritu Santo", DiceUtil.DX(31) + 29, shortEndurance: true);
        SendTo("Plaine des Gaiacs", DiceUtil.DX(6) + 9, shortEndurance: false);
        SendTo("Fiji", DiceUtil.DX(6) + 9, shortEndurance: false);
    }

    /// <summary>
    /// Fields are found by name, so the texts above must match the names under which the bases are
    /// registered. Seaplanes are excluded for all three.
    /// </summary>
    void SendTo(string field, int percent, bool shortEndurance) => TransfertAirUnitsToAirBasePrivilegiateShortEnduranceSeaPlanes(
        percent, GD.LandAirBaseByName(field), shortEndurance, seaPlanes: false);
}
