using static Zorvik.Constants;
using static Zorvik.DirectionType;
using static Zorvik.SideType;

namespace Zorvik;

public class Apamana : LandAirBase
{
    public Apamana() : base("Ap", Area_CentralPacific, US)
    {
        linkedSeaPlaneBaseName = "Makin";
    }

    public override void InitSearchPattern() => searchBox2.Sweep(3, W, 32);

    public override void InitAirBaseWithHistoricalData() =>
        From("194401", Open, Runways(1), HeldBy(US), For(HeavyBombers), Squadrons(("B25", 2), ("B24", 1), ("P40", 1)));
}

public class Baker : LandAirBase
{
    public Baker() : base("Ba", Area_CentralPacific, US) { }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Runways(1), For(HeavyBombers));
        In("194309", With(ScenarioOption_Essex_USAirbases, Open, Units(("B24", 2))));
        From("194310", Open, Units(("B24", 4)));
    }
}

public class Butaritari : LandAirBase
{
    public Butaritari() : base("Bu", Area_CentralPacific, US)
    {
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Makin";
    }

    public override void InitSearchPattern() => searchBox2.Sweep(3, W, 32);

    public override void InitAirBaseWithHistoricalData() =>
        From("194401", Open, Runways(1), HeldBy(US), For(HeavyBombers), Squadrons(("P39", 3), ("SBD", 2)));
}

public class Eniwetok : LandAirBase
{
    public Eniwetok() : base("Ew", Area_CentralPacific, Japanese)
    {
        linkedSeaPlaneBaseName = "Parry";
    }

    public override void InitSearchPattern() => searchBox2.Sweep(3, NE, 32);
    public override void InitAirBaseWithHistoricalData() => Always(Open, Guns(2, caliber: 5));
}

public class Funafuti : LandAirBase
{
    public Funafuti() : base("Fu", Area_CentralPacific, US)
    {
        mayBeAbandonned = false;
    }

    public override void InitAirBaseWithHistoricalData() =>
        From("194304", Open, Runways(1), For(HeavyBombers), Units(("B24", 4)), ByComputer(Units(("B24", 1))));
}

public class Kusaie : LandAirBase
{
    public Kusaie() : base("Ko", Area_CentralPacific, Japanese) { }

    public override void InitSearchPattern() => searchBox2.Sweep(3, NE, 32);
    public override void InitAirBaseWithHistoricalData() => Always(Open, Fuel(Small));
}

public class Kwajalein : LandAirBase
{
    public Kwajalein() : base("Kw", Area_CentralPacific, Japanese)
    {
        mayBeAbandonned = !CampaignMonth.IsBefore("194401");
        linkedSeaPlaneBaseName = "Ebeye";
    }

    public override int LongRangeAA() => 2 * base.LongRangeAA();
    public override int ShortRangeAA() => 2 * base.ShortRangeAA();
    public override void InitSearchPattern() => searchBox2.Sweep(4, NE, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Runways(4), Open, Guns(6, caliber: 8));
        In("194112", Units(("G3M", 9), ("A5M", 6)), ByComputer(Units(("G4M", 1))), ByHuman(Fuel(Large)));
        Within("194309", "194312", () => RandomSelectionOfPlanes(36, 14, damagedPercentage: 10));
        From("194401", () => RandomSelectionOfPlanes(30, 7, damagedPercentage: 20));
    }

    static void RandomSelectionOfPlanes(int nbNonSeaPlanes, int nbSeaPlanes, int damagedPercentage)
    {
        bool holdsTheGilberts = CampaignMonth.IsBefore("194312");
        var fields = holdsTheGilberts
            ? new Lots(("Kwajalein", 3), ("Wake", 2), ("Nauru", 2), ("Tarawa", 5), ("Mili", 2), ("Maloelap", 4))
            : new Lots(("Kwajalein", 7), ("Eniwetok", 3), ("Maloelap", 10));
        var anchorages = holdsTheGilberts
            ? new Lots(("Ebeye", 3), ("Wotje", 5), ("Majuro", 2), ("Jaluit", 5), ("Makin", 3))
            : new Lots(("Ebeye", 5), ("Wotje", 5), ("Majuro", 1), ("Jaluit", 1), ("Parry", 1));

        Lots.Station(nbNonSeaPlanes, damagedPercentage, new Lots(("A6M3", 6), ("B5N", 2), ("G4M", 2)), fields);
        Lots.Station(nbSeaPlanes, damagedPercentage, Lots.SeaPlanes, anchorages);
    }
}

public class Maloelap : LandAirBase
{
    public Maloelap() : base("Ma", Area_CentralPacific, Japanese)
    {
        linkedSeaPlaneBaseName = "Wotje";
    }

    public override bool HasAirRadar() => !CampaignMonth.IsBefore("194301");
    public override void InitSearchPattern() => searchBox2.Sweep(5, NW, 32);

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open, Guns(4, caliber: 6));
        In("194112", Units(("A5M", 3)), ByComputer(Units(("A5M", 1))), ByHuman(Fuel(Large)));
    }
}

public class Mili : LandAirBase
{
    public Mili() : base("Mi", Area_CentralPacific, Japanese) { }

    public override bool HasAirRadar() => true;
    public override void InitAirBaseWithHistoricalData() => From("194309", Open, Runways(3), For(LightBombers), Guns(8, caliber: 6));
}

public class Nanumea : LandAirBase
{
    public Nanumea() : base("Na", Area_CentralPacific, US)
    {
        mayBeAbandonned = false;
    }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Runways(1), For(HeavyBombers));
        In("194309", With(ScenarioOption_Essex_USAirbases, Open, Units(("B24", 2))));
        From("194310", Open, Units(("PBY", 4)));
    }
}

public class Nauru : LandAirBase
{
    public Nauru() : base("N", Area_CentralPacific, Japanese) { }

    public override void InitAirBaseWithHistoricalData() => From("194301", Open, Runways(1), For(LightBombers), Guns(4, caliber: 6));
}

public class Nukufetau : LandAirBase
{
    public Nukufetau() : base("Nu", Area_CentralPacific, US)
    {
        mayBeAbandonned = false;
    }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Runways(1), For(HeavyBombers));
        In("194309", With(ScenarioOption_Essex_USAirbases, Open, Units(("B24", 2))));
        From("194310", Open, Units(("B24", 4)));
    }
}

public class Ponape : LandAirBase
{
    public Ponape() : base("Po", Area_CentralPacific, Japanese)
    {
        runways = 3;
    }

    public override void InitSearchPattern() => searchBox2.Sweep(3, NE, 32);
    public override void InitAirBaseWithHistoricalData() => Always(Open, Guns(3, caliber: 6), Fuel(Medium));
}

public class Tarawa : LandAirBase
{
    public Tarawa() : base("Ta", Area_CentralPacific, Japanese)
    {
        linkedSeaPlaneBaseName = "Makin";
    }

    public override void InitAirBaseWithHistoricalData()
    {
        Within("194304", "194312", Open, Runways(1), Guns(8, caliber: 8));
        From("194401", Open, Runways(1), HeldBy(US), For(HeavyBombers), Squadrons(("B25", 2), ("B24", 3), ("F6F", 1)));
    }
}

public class Truk : LandAirBase
{
    public Truk() : base("T", Area_CentralPacific, Japanese)
    {
        runways = 4;
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Moen";
    }

    public override int LongRangeAA() => 2 * base.LongRangeAA();
    public override int ShortRangeAA() => 2 * base.ShortRangeAA();
    public override void InitSearchPattern() => searchBox2.Sweep(3, NE, 32);

    public override void InitAirBaseWithHistoricalData() =>
        Always(Open, Guns(14, caliber: 6), () => RandomSelectionOfPlanes(75, 10, damagedPercentage: 45));

    static void RandomSelectionOfPlanes(int nbNonSeaPlanes, int nbSeaPlanes, int damagedPercentage)
    {
        var types = IsPlayed(ScenarioOption_AdvancedUnitsJapan)
            ? new Lots(("A6M3", 3), ("B5N", 2), ("D3A", 1), ("G4M", 1), ("N1K", 3))
            : new Lots(("A6M3", 6), ("B5N", 2), ("D3A", 1), ("G4M", 1));

        Lots.Station(nbNonSeaPlanes, damagedPercentage, types, new Lots(("Truk", 18), ("Ponape", 1), ("Kusaie", 1)));
        Lots.Station(nbSeaPlanes, damagedPercentage, Lots.SeaPlanes, new Lots(("Moen", 1)));
    }
}

public class Wake : LandAirBase
{
    public Wake() : base("Wa", Area_CentralPacific, US)
    {
        mayBeAbandonned = false;
    }

    public override int LongRangeAA() => 3;
    public override int ShortRangeAA() => 10;

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Runways(1), Open, For(LightBombers));
        In("194112",
            Units(("F4F", 3)), ByComputer(Units(("F4F", 1))),
            With(ScenarioOption_Wake_SB2U, Units(("SB2U", 4)), ByComputer(Units(("SB2U", 1)))),
            Guns(6, caliber: 5), ByHuman(Fuel(Small)));
        From("194201", HeldBy(Japanese));
        From("194301", Guns(4, caliber: 8));
    }
}

public class Bokak : SeaPlaneBase
{
    public Bokak() : base("Bk", Area_CentralPacific, Japanese)
    {
        baseMaintenanceCapacity = 1;
        isActive = CampaignMonth.IsBefore("194303");
    }
}

public class Ebeye : SeaPlaneBase
{
    public Ebeye() : base("Eb", Area_CentralPacific, Japanese)
    {
        isActive = true;
    }
}

public class FunafutiSeaPlaneBase : SeaPlaneBase
{
    public FunafutiSeaPlaneBase() : base("Tu", Area_CentralPacific, US)
    {
        baseMaintenanceCapacity = 1;
        mayBeAbandonned = false;
    }

    public override void InitAirBaseWithHistoricalData() => From("194304", Open, Units(("PBY", 6)));
}

public class Jaluit : SeaPlaneBase
{
    public Jaluit() : base("Ja", Area_CentralPacific, Japanese)
    {
        isActive = true;
        shoreDefenseGuns = initialShoreDefenseGuns = shoredefenseCaliber = 1;
    }

    public override void InitSearchPattern() => searchBox2.Sweep(5, SW, 32);
}

public class Majuro : SeaPlaneBase
{
    public Majuro() : base("Mj", Area_CentralPacific, Japanese)
    {
        isActive = true;
        shoreDefenseGuns = initialShoreDefenseGuns = shoredefenseCaliber = 1;
    }
}

public class Makin : SeaPlaneBase
{
    public Makin() : base("Mk", Area_CentralPacific, Japanese) { }

    public override void InitAirBaseWithHistoricalData()
    {
        Within("194201", "194312", Open, Guns(4, caliber: 6));
        From("194401", HeldBy(US), Open, Squadrons(("PBY", 4)));
    }
}

public class Moen : SeaPlaneBase
{
    public Moen() : base("Mo", Area_CentralPacific, Japanese)
    {
        isActive = true;
        baseMaintenanceCapacity = 3;
    }

    public override void InitSearchPattern() => searchBox2.Sweep(3, NE, 32);
}

public class Parry : SeaPlaneBase
{
    public Parry() : base("Pa", Area_CentralPacific, Japanese)
    {
        isActive = true;
    }

    public override void InitSearchPattern() => searchBox2.Sweep(3, NE, 32);
}

public class Wotje : SeaPlaneBase
{
    public Wotje() : base("Wo", Area_CentralPacific, Japanese)
    {
        isActive = true;
    }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Guns(6, caliber: 6));
        In("194301", Guns(11, caliber: 6));
    }
}

/// <summary>Names to draw from, each as often in the pot as its number says.</summary>
sealed class Lots(params (string Name, int Number)[] lots)
{
    public static readonly Lots SeaPlanes = new(("A6MN", 1), ("F1M2", 3), ("E13A", 4), ("H6K", 1), ("H8K", 1));

    readonly string[] pot = [.. lots.SelectMany(lot => Enumerable.Repeat(lot.Name, lot.Number))];

    /// <summary>Spreads aircraft of drawn types over drawn bases. An island off this map takes none.</summary>
    public static void Station(int units, int damagedPercentage, Lots types, Lots bases)
    {
        for (int i = 0; i < units; i++)
        {
            bool isDamaged = DiceUtil.D100() <= damagedPercentage;
            string type = types.Draw();
            var unit = isDamaged ? AirUnit.BuildAirUnitDamaged(type) : AirUnit.BuildAirUnit(type);
            GD.FixedAirBaseByName(bases.Draw())?.hangarBox.Add(unit!);
        }
    }

    string Draw() => pot[DiceUtil.DX(pot.Length) - 1];
}
