namespace Zorvik;

public partial class StrikeBox
{
    Way? knownWay;

    /// <summary>The way to the target, worked out once for all units that are loaded for it in a phase; null without a target.</summary>
    public Way? WayToTarget()
    {
        if (knownWay?.IsStillTrue() != true) knownWay = TargetAirBase() is { } target ? new Way(this, target) : null;
        return knownWay;
    }

    /// <summary>The way from the box to its target, as the box's side sees it.</summary>
    public sealed class Way
    {
        readonly StrikeBox box;
        readonly string? targetName;
        readonly double phase;
        readonly int start, end;
        readonly object? clouds;
        readonly int distance, stormPenalty;

        public AirBase Target { get; }

        internal Way(StrikeBox box, AirBase target)
        {
            this.box = box;
            Target = target;
            (targetName, phase, start, end, clouds) = Circumstances();
            distance = GD.map.AirDistance(start, end);
            if (GD.map.IsStormy(end)) stormPenalty += 5;
            if (GD.map.HexesByAirBetweenAnde(start, end).Exists(hex => hex != start && GD.map.IsStormy(hex))) stormPenalty += 10;
        }

        internal bool IsStillTrue() => (targetName, phase, start, end, clouds) == Circumstances();

        (string?, double, int, int, object?) Circumstances() => (
            box.targetAirBaseName,
            GD.GameSequence().AbsoluteTurnPhase(),
            box.airBase!.hexNumber,
            Target.VisibleHexNumberForSide(box.airBase.side),
            GD.map.cloudHexes);

        /// <summary>Whether a unit with that endurance gets there from its present box and comes back.</summary>
        public bool IsWithinReach(int endurance, AirBaseBox currentBox)
        {
            // A task force sails on while a unit is still in the hangar.
            int percentForWayOut = Target is CarrierAirBase && currentBox.missionType != AirOpMissionType.ReadyBox ? 45 : 50;
            return (percentForWayOut - stormPenalty) * endurance >= distance * 100;
        }
    }
}
