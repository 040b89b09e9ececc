namespace Zorvik;

/// <summary>Carriers turn into the wind to launch and land, and lose way by it.</summary>
public class Option_Wind() : Module(Constants.ScenarioOption_Wind)
{
    public override bool SelectedBydefault() => !UD.shared.noWind;

    public override void Select(bool state) => UD.shared.noWind = !state;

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
