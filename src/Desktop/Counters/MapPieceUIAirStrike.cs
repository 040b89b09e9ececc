using Zorvik.Engine;

namespace Zorvik;

/// <summary>The counter of an air strike, or of aircraft that wait to land.</summary>
public sealed class MapPieceUIAirStrike : MapPieceUI<AirStrike>
{
    /// <summary>What it shows in place of a strike.</summary>
    public LandingBox? LandingBox { get; private set; }

    protected override void Furnish(CounterFace face)
    {
        face.Field<MapPieceComponentOrientation>(CounterFace.Whole);
        face.Field<MapPieceComponentStamp>(CounterFace.Whole);
        face.Field<MapPieceComponentErrand>(MapPieceComponentErrand.Below);
        face.Field<MapPieceComponentWarning>(new(0.72f, 0.72f, 0.26f, 0.26f));
    }

    public override void Set(AirStrike? entity, bool? friendlyDisplay = null, bool flip = false)
    {
        if (entity != null) LandingBox = null;
        base.Set(entity, friendlyDisplay, flip);
    }

    public void Set(LandingBox? box)
    {
        if (box == null) return;

        LandingBox = box;
        Unvalidate();
        UpdateUI();
    }

    public override void UpdateUI()
    {
        if (LandingBox != null) Face.Set(LandingBox);
        else base.UpdateUI();
    }

    public override void OnRightClick(PointerEvent? e = null)
    {
        base.OnRightClick(e);
        if (LandingBox is { } box) ExplainBesideHex<SubWindowAirStrikeInfo>(window => window.Set(box));
        else if (Entity is { } strike) ExplainBesideHex<SubWindowAirStrikeInfo>(window => window.Set(strike));
    }
}
