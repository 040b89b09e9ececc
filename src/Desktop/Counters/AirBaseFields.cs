using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// What is printed on the counter of an airfield or an anchorage, in light letters on its dark card.

/// <summary>An abbreviation of its name.</summary>
public sealed class MapPieceComponentShortName : MapPieceComponentText
{
    protected override void Set(FixedAirBase fab) => SetLight(fab.shortName ?? "");
}

/// <summary>Its guns against ships.</summary>
public sealed class MapPieceComponentCoastalDefense : MapPieceComponentText
{
    protected override void Set(FixedAirBase fab)
    {
        int factors = fab.ShoreDefenseFactors();
        SetLight($"{factors}");
        Show(factors >= 1);
    }
}

/// <summary>Its guns against aircraft, heavy and light.</summary>
public sealed class MapPieceComponentDCA : MapPieceComponentText
{
    protected override void Set(FixedAirBase fab) => SetLight($"{fab.LongRangeAA()}-{fab.ShortRangeAA()}");
}

/// <summary>The runways in use, or how many seaplanes an anchorage can maintain.</summary>
public sealed class MapPieceComponentOpRunways : MapPieceComponentText
{
    protected override void Set(FixedAirBase fab)
    {
        if (fab is LandAirBase airfield) SetText($"{airfield.NumberOfOperativeRunways()}");
        else if (fab is SeaPlaneBase anchorage) SetText($"{anchorage.DisplayedMaintenanceCapacity()}");
    }

    /// <summary>Clear of the plate's edge, with which it would else run together on small counters.</summary>
    internal override void Paint(Painter painter, Rect area, float unit) => painter.Letters(Text, area, area.Height * 0.66f, Ink);
}

/// <summary>The plate behind that number.</summary>
public sealed class MapPieceComponentOpRunwaysMaintenanceImage : MapPieceComponent
{
    Color colour;

    protected override void Set(FixedAirBase fab) => Print(ref colour, fab is LandAirBase ? Colors.LightGreen : Colors.White);

    internal override void Paint(Painter painter, Rect area, float unit) => painter.Plate(area, colour.ToVector(), CounterInk.Line(unit, 0.8f), 3 * unit);
}

/// <summary>Ships can load and unload there.</summary>
public sealed class MapPieceComponentPort : MapPieceComponentSign
{
    protected override void Set(FixedAirBase fab) => Show(fab.IsLandBase() && fab.IsPort());
}

/// <summary>Its radar looks out for aircraft.</summary>
public sealed class MapPieceComponentRadar : MapPieceComponentSign
{
    protected override void Set(FixedAirBase fab) => Show(fab.HasAirRadar());
}
