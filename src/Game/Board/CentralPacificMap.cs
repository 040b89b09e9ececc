using static Zorvik.SideType;

namespace Zorvik;

/// <summary>What the maps from Midway to Truk have in common. There the war goes east and west.</summary>
public abstract class CentralPacificMap : HexGrid
{
    protected CentralPacificMap() =>
        retreatDirectionPerSide = new() { [Japanese] = DirectionType.Left, [US] = DirectionType.Right };

    public override string DeterminePrimaryObjective(int dieRoll) => "Midway-20-6";

    public override string DetermineSecondaryObjective(int dieRoll) => "None";

    // Columns grow westward. Leaving in the west takes a step more than in the east.

    public override int SeaDistanceToEasternEdgeFrom(Force force) =>
        ColumnFromHex(force.hexNumber) - ColumnFromHex(hexOffset) + 1;

    public override int SeaDistanceToWesternEdgeFrom(Force force) =>
        ColumnFromHex(hexOffset) + numberOfHexesInWidth - ColumnFromHex(force.hexNumber) + 1;
}
