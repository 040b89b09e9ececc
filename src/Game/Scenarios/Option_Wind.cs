namespace Zorvik;

/// <summary>Carriers turn into the wind to launch and land, and lose way by it.</summary>
public class Option_Wind() : Module(Constants.ScenarioOption_Wind)
{
    public override bool SelectedBydefault() => !UD.shared.noWind;

    public override void Select(bool state) => UD.shared.noWind = !state;

    /// <summary>
    /// What a course costs or gives each ship of a carrier force in speed, by the most air-operation points among its
    /// carriers. Flying means steaming into the wind, which only helps on the way there.
    /// </summary>
    public static int SpeedModifier(int carrierHex, DirectionType direction, int airOpPts, SideType side)
    {
        if (direction == DirectionType.None) return 0;

        int points = GD.IsSidePlayedByComputer(side) ? airOpPts - 1 : airOpPts;
        if (points < 1) return 0;

        // For 1, 2 ... 8 and more points
        ReadOnlySpan<int> modifiers = MathUtil.DirectionAlignment(direction, GD.map.WindDirectionAtHex(carrierHex)) switch
        {
            DirectionAlignmentType.Same => [0, -1, -1, -2, -2, -3, -3, -4],
            DirectionAlignmentType.Ortho => [0, 0, -1, -1, -2, -2, -2, -3],
            DirectionAlignmentType.Meta => [0, 0, 0, 1, 1, 1, 1, 2],
            _ => [0, 0, 1, 1, 1, 2, 2, 2],
        };
        return modifiers[Math.Min(points, modifiers.Length) - 1];
    }

    /// <summary>Air units that the carrier may land, or launch, in a phase. A force that holds its place has time to turn.</summary>
    public static int LandingTakeOffLimit(Carrier? carrier, Force? force, bool landing)
    {
        if (carrier == null) return 0;

        int deck = carrier.DeckLength();
        if (force is not { hasMoved: true } || force.previousHexNumber == force.hexNumber) return deck;

        var course = GD.map.DirectionFromAnd(force.previousHexNumber, force.hexNumber);
        return MathUtil.DirectionAlignment(course, GD.map.WindDirectionAtHex(force.hexNumber)) switch
        {
            DirectionAlignmentType.Same => landing ? Math.Min(2, (deck + 1) / 2) : 1,
            DirectionAlignmentType.Ortho => GD.IsSidePlayedByComputer(force.side) ? (deck + 1) / 2 : deck / 2,
            DirectionAlignmentType.Meta => deck,
            _ => deck + 1,
        };
    }
}
