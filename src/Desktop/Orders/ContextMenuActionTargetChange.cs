using Zorvik.Engine;

namespace Zorvik;

/// <summary>Sends a strike to another target or, on its way home, to another base.</summary>
public sealed class ContextMenuActionTargetChange : ContextMenuStrikeAction
{
    protected override void OnCreate() => AddButton(OnClick);

    protected override bool Concerns(AirStrike strike) => IsOwn(strike) && strike.MayChangeOfTarget() && Exists<AirOperationRaidTargetWindow>();

    /// <summary>While the player chooses, panels open for what he points at. The order stays with its strike.</summary>
    public override void Set(AirStrike airStrike)
    {
        if (GD.mapView is not { mapSelector.running: true }) base.Set(airStrike);
    }

    protected override void Tell(AirStrike strike) => Write(ContextMenuActionRecall.RadioChance(strike));

    void OnClick() { }
}
