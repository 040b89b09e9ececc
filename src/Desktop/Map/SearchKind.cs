using System.Numerics;

namespace Zorvik;

/// <summary>From where aircraft search the sea.</summary>
public enum SearchKind
{
    Carrier,
    LandBase,
    Floatplane,
    SeaPlaneBase,
}

public static class SearchKinds
{
    static readonly Vector4
        blue = new(0.47f, 0.82f, 1, 0.95f),
        green = new(0.66f, 0.92f, 0.45f, 0.95f),
        orange = new(1, 0.72f, 0.27f, 0.95f),
        white = new(0.93f, 0.97f, 1, 0.82f);

    extension(SearchKind kind)
    {
        /// <summary>The colour of the line around the searched sea.</summary>
        public Vector4 Ink => kind switch
        {
            SearchKind.Carrier => blue,
            SearchKind.LandBase => green,
            SearchKind.Floatplane => orange,
            _ => white,
        };

        /// <summary>Whether that line has gaps: to many players, green and orange look the same.</summary>
        public bool IsBroken => kind == SearchKind.Floatplane;
    }

    extension(SearchBox search)
    {
        public SearchKind Kind => search.airBase switch
        {
            SeaPlaneBase => SearchKind.SeaPlaneBase,
            LandAirBase => SearchKind.LandBase,
            CarrierAirBase ships when ships.Force()?.IsCarrier() != true || search.GetAll(static unit => !unit.isSeaPlane).count == 0 => SearchKind.Floatplane,
            _ => SearchKind.Carrier,
        };
    }
}
