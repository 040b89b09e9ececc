namespace Zorvik;

/// <summary>The counter of an air strike, or of aircraft that wait to land.</summary>
public sealed class MapPieceUIAirStrike : MapPieceUI<AirStrike>
{
    /// <summary>What it shows in place of a strike.</summary>
    public LandingBox? LandingBox { get; private set; }

    public override void Set(AirStrike? entity, bool? friendlyDisplay = null, bool flip = false)
    {
        if (entity != null) LandingBox = null;
        base.Set(entity, friendlyDisplay, flip);
    }

    public void Set(LandingBox? box)
    {
        if (box != null) LandingBox = box;
    }
}
