/*
 * Sets up the land and sea plane bases of the Indian Ocean area, for the US and the Japanese side.
 * Each constructor hands a short name, the area and the side to the base class, and
 * InitAirBaseWithHistoricalData lists what holds in which months, written as year and month in one
 * string. The steps in those lists are passed as actions to the month and option helpers, so a
 * step takes effect where its helper's condition holds. A land base points to its anchorage by a
 * name string, not by a reference.
 */
using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

public class Colombo : LandAirBase
{
    public Colombo() : base("Co", Area_IndianOcean, US)
    {
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Koggala";
        hasAirRadar = true;
    }

    public override int LongRangeAA() => 13;
    public override int ShortRangeAA() => 16;

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open, Runways(2), For(HeavyBombers));
        // The computer gets 5 + 1 = 6 Fulmars, a human player 5. Spitfire stands twice among the
        // four names of the draw, so an even pick lands on it half the time.
        From("194204",
            Units(("Fulmar", 5)),
            ByComputer(Units(("Fulmar", 1))),
            Units(("Hurricane", 6)),
            With(ScenarioOption_Ceylon_AirAssets, Drawn(8, "Spitfire", "Spitfire", "Beaufighter", "Beaufort")));
    }
}

public class Trincomalee : LandAirBase
{
    public Trincomalee() : base("Tr", Area_IndianOcean, US)
    {
        hasAirRadar = true;
    }

    public override int LongRangeAA() => 4;
    public override int ShortRangeAA() => 30;

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open, Runways(1), For(HeavyBombers));
        From("194204", Units(("Fulmar", 6), ("Hurricane", 6)));
    }
}

public class Gan : LandAirBase
{
    public Gan() : base("G", Area_IndianOcean, US)
    {
        linkedSeaPlaneBaseName = "Addu";
    }

    public override void InitAirBaseWithHistoricalData() => Always(Open, Runways(1));
}

public class Koggala : SeaPlaneBase
{
    public Koggala() : base("Kg", Area_IndianOcean, US) { }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open);
        From("194204", Units(("PBY", 2)));
    }
}

public class Addu : SeaPlaneBase
{
    public Addu() : base("A", Area_IndianOcean, US) { }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open);
        From("194204", Units(("PBY", 1)));
    }
}

public class PortBlair : LandAirBase
{
    public PortBlair() : base("PB", Area_IndianOcean, Japanese)
    {
        // The link goes by the base's name, which differs from the class name
        // PortBlairSeaPlaneBase.
        linkedSeaPlaneBaseName = "Port Blair SeaPlane Base";
    }
}

public class PortBlairSeaPlaneBase : SeaPlaneBase
{
    public PortBlairSeaPlaneBase() : base("PS", Area_IndianOcean, Japanese) { }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open);
        // Each In gives the whole strength of its month: July 1942 has 2 H6K and 1 H8K, not 4 H6K.
        In("194204", Units(("H6K", 2)));
        In("194207", Units(("H6K", 2), ("H8K", 1)));
    }
}

public class Padang : LandAirBase
{
    public Padang() : base("Pa", Area_IndianOcean, Japanese) { }
}

public class Sabang : LandAirBase
{
    public Sabang() : base("Sb", Area_IndianOcean, Japanese) { }

    public override void InitAirBaseWithHistoricalData()
    {
        Always(Open, Runways(1));
        From("194204", Units(("G3M", 4), ("G4M", 2), ("A5M", 3)));
        // A second batch on top of the first. In 194205 the computer has 2 + 1 = 3 G4M and a human
        // player 2; from 194206 on both have 3.
        if (IsPlayedByComputer || !CampaignMonth.IsBefore("194206"))
            From("194204", Units(("G3M", Die(2)), ("G4M", 1), ("A5M", 1)));
    }
}

public class Singapore : LandAirBase
{
    public Singapore() : base("S", Area_IndianOcean, Japanese)
    {
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Seletar";
    }

    public override void InitAirBaseWithHistoricalData() => Always(Close, Runways(8));
}

public class Seletar : SeaPlaneBase
{
    public Seletar() : base("Se", Area_IndianOcean, Japanese) { }
}
