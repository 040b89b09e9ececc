namespace Zorvik;

/// <summary>What the air operations add to the tables of <see cref="ScreenTemplate"/>.</summary>
static class AirOpsScreens
{
    public static readonly ScreenTemplate[] Templates =
    [
        ScreenTemplate.Of<AirOperationDraggedItem>(AirOperationDraggedItem.Furnish),
        ScreenTemplate.Of<AirOperationRaidTarget>(AirOperationRaidTarget.Furnish),
    ];

    public static readonly ScreenTemplate[] Windows =
    [
        ScreenTemplate.Of<AirOpViewController>(),
        ScreenTemplate.Of<AirOperationVariableUnitPayloadWindow>(sample: static window =>
        {
            if (OwnAircraft.MaxBy(static stack => stack.First()!.AvailablePayLoads().Count) is { } stack) window.Ask(stack.count, stack.First());
        }),
        ScreenTemplate.Of<AirOperationRaidTargetWindow>(sample: static window => window.ShowExample(OwnAirBase)),
        ScreenTemplate.Of<AirOperationSearchWindow>(sample: static window => window.Set(OwnAirBase.searchBox)),
        ScreenTemplate.Of<AirStrikeAttackPatternWindow>(sample: static window => window.Set(OwnAirBase.strikeBox)),
        ScreenTemplate.Of<ASWBehaviorWindow>(sample: static window => window.Set(OwnForces.First())),
        ScreenTemplate.Of<SurfaceCommitmentWindow>(sample: static window => window.Set(OwnForces.First())),
        ScreenTemplate.Of<SubmarineMissionWindow>(sample: static window => window.Set(OwnForces.FirstOrDefault(static force => force.IsSubmarine()) ?? OwnForces.First())),
        ScreenTemplate.Of<SetUpWindow>(),
    ];

    static IEnumerable<Force> OwnForces => GD.GetForces().Where(static force => force.side == GD.SidePlayedByHumanPlayerOnThisDevice() && force.count > 0);

    static IEnumerable<AirUnitGroup> OwnAircraft => GD.AllActiveAirBases().Where(static airBase => airBase.side == GD.SidePlayedByHumanPlayerOnThisDevice())
        .SelectMany(static airBase => airBase.GroundedAirUnits().AllStacks());

    static FixedAirBase OwnAirBase => GD.ActiveFixedAirBases().First(static airBase => airBase.side == GD.SidePlayedByHumanPlayerOnThisDevice());
}
