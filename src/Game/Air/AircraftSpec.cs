using System.Numerics;

namespace Zorvik;

/// <summary>The numbers of one aircraft type. A type states only what differs from its family.</summary>
public sealed record AircraftSpec
{
    /// <summary>What crews called the type; null when it never got a name.</summary>
    public string? NickName { get; init; }

    /// <summary>The type's short name on its counter; null when that is the name of the type.</summary>
    public string? DisplayedName { get; init; }

    /// <summary>The type's picture; null when it is named like the type.</summary>
    public string? ImageName { get; init; }

    /// <summary>A unit with a torpedo has a picture of its own.</summary>
    public bool HasTorpedoImage { get; init; }

    /// <summary>Where the type's name and its carrier's name stand on the counter's picture.</summary>
    public Vector2 NameLabel { get; init; } = new(4, 20);
    public Vector2 CarrierLabel { get; init; } = new(4, 3);

    /// <summary>Types with a lower number are listed first.</summary>
    public int DisplayOrder { get; init; }

    public SideType Side { get; init; } = SideType.US;

    /// <summary>Undefined for types of their side's main nation.</summary>
    public NationType Nation { get; init; }

    /// <summary>The time period that brings the advanced model; null when there is none, or another rule tells.</summary>
    public string? AdvancedFrom { get; init; }

    /// <summary>Air-to-air rating.</summary>
    public int Cap { get; init; }

    /// <summary>Air-to-ship rating, and what it becomes with each payload where that matters.</summary>
    public int BaseA2s { get; init; }
    public RatingByPayLoad? A2s { get; init; }

    /// <summary>Air-to-ground rating, and what it becomes with each payload where that matters.</summary>
    public int BaseA2g { get; init; }
    public RatingByPayLoad? A2g { get; init; }

    /// <summary>Hexes flown before the fuel runs short.</summary>
    public int Endurance { get; init; }

    /// <summary>Percentage of a fighter's fuel that it carries inside, without drop tanks: the share left to a patrol.</summary>
    public int InternalFuel { get; init; } = 50;

    /// <summary>0 to 3: how well the type survives hits.</summary>
    public int DamageControl { get; init; } = 2;

    public int Engines { get; init; } = 1;

    public IReadOnlyList<PayLoadType> PayLoads { get; init; } = [];
    public PayLoadType DefaultPayLoad { get; init; } = PayLoadType.AirUnitPayload_Fuel;

    public bool MayCAP { get; init; }
    public bool HasSurfaceSearchRadar { get; init; }
    public bool CanOperateOnCV { get; init; }

    /// <summary>A floatplane small enough for the catapult of a cruiser.</summary>
    public bool CanOperateOnCA { get; init; }

    public bool IsSeaPlane { get; init; }
    public bool IsReco { get; init; }
    public bool IsGoodScout { get; init; }

    /// <summary>Hexes that the search radius grows in a phase.</summary>
    public int MissionSpeed { get; init; } = 2;
}
