namespace Zorvik;

/// <summary>Who must come home, and who can land.</summary>
public partial class PostActionSegment
{
    public static void PrepareForLanding() { }

    /// <summary>True when the base is full and nobody else need try this phase.</summary>
    public static bool AttemptLandingOfUnitOnFromBox(AirUnit unit, AirBase airBase, AirBaseBox originBox) => false;
}
