namespace Zorvik;

// How far a force is from leaving the map. Straight south or north it is a matter of rows; from the seas behind New
// Guinea and the Solomons the way first leads out of them.
public sealed partial class SWPacificMap
{
    const int RowBeyondNorthEdge = 19;
    const int RowBeyondSouthEdge = 73;

    public override int SeaDistanceToNorthEdgeFrom(Force force)
    {
        int hex = force.hexNumber;
        bool isCarrier = force.IsCarrier();
        int rows = RowFromHex(hex) - RowBeyondNorthEdge;
        return GetSeaArea(hex)?.name switch
        {
            BismarckSea => rows + (hex == 2567 ? 1 : 0) + (isCarrier ? CarrierDetourAroundNewIreland(hex) : 0),
            Pacific => hex == 3251 ? rows + 1 : rows,
            Louisiades => FromLouisiadesToNorthEdge(hex, rows, isCarrier),
            SolomonSea => FromSolomonSeaToNorthEdge(hex, rows, isCarrier),
            CoralSea => FromCoralSeaToNorthEdge(hex, isCarrier),
            NewHebrides => rows,
            _ => 0,
        };
    }

    static int CarrierDetourAroundNewIreland(int hex) => hex switch
    {
        3177 or 2574 or 2575 or 2576 or 2668 or 2767 or 2867 or 2966 => 1,
        2667 or 2766 or 2964 => 2,
        2666 or 2765 or 2865 => 3,
        2864 => 4,
        _ => 0,
    };

    int FromLouisiadesToNorthEdge(int hex, int rows, bool isCarrier)
    {
        if (hex is 4063 or 4066 or 4163) rows++;
        if (!isCarrier) return hex == 4564 ? rows + 1 : rows;
        return RowFromHex(hex) == 45 && hex != 4560 ? rows + AirDistance(hex, 4560) + 1 : rows;
    }

    int FromSolomonSeaToNorthEdge(int hex, int rows, bool isCarrier)
    {
        switch (hex)
        {
            case 3273 or 3261: return 13;
            case 3161: return 12;
            case 3061 or 3062: return 11;
            case 4147 when isCarrier: return 23;
        }

        if (isCarrier) return ShortestVia(hex, (3373, 14), (3064, 11), (3063, 11), (4248, 24), (3658, 17));
        if (ColumnFromHex(hex) < 61) return hex == 4149 ? rows + 1 : rows;
        return ShortestVia(hex, (3372, 14), (3373, 14), (2862, 9));
    }

    int FromCoralSeaToNorthEdge(int hex, bool isCarrier)
    {
        int aroundTheSolomons = SWPacificPassage.DetourAroundNewGuinea(RowFromHex(hex), ColumnFromHex(hex)) + ShortestVia(hex, (3957, 20));
        return isCarrier ? aroundTheSolomons : Math.Min(aroundTheSolomons, ShortestVia(hex, (4565, 26)));
    }

    public override int SeaDistanceToSouthEdgeFrom(Force force)
    {
        int hex = force.hexNumber;
        bool isCarrier = force.IsCarrier();
        int rows = RowBeyondSouthEdge - RowFromHex(hex);
        return GetSeaArea(hex)?.name switch
        {
            BismarckSea or Pacific or CoralSea => rows,
            NewHebrides => rows + DetourAroundNewHebrides(hex, isCarrier),
            Louisiades => FromLouisiadesToSouthEdge(hex, isCarrier),
            SolomonSea when ColumnFromHex(hex) > 62 => isCarrier
                ? ShortestVia(hex, (4559, 28), (4658, 27))
                : ShortestVia(hex, (3966, 34), (3965, 34), (3962, 34)),
            SolomonSea => hex == 4050 ? rows + 1 : rows,
            _ => 0,
        };
    }

    static int DetourAroundNewHebrides(int hex, bool isCarrier)
    {
        int aroundCoasts = !isCarrier ? 0 : hex switch
        {
            5514 => 1,
            5513 => 2,
            5512 => 3,
            5511 => 4,
            5510 => 5,
            5534 => 6,
            5435 => 4,
            5334 => 2,
            5235 or 5236 => 1,
            _ => 0,
        };
        return aroundCoasts > 0 ? aroundCoasts : hex switch
        {
            5612 or 5536 or 6440 or 6539 or 6639 or 6738 or 6838 or 6937 => 1,
            6540 or 6640 or 6739 or 6839 => 2,
            6641 => 3,
            _ => 0,
        };
    }

    int FromLouisiadesToSouthEdge(int hex, bool isCarrier)
    {
        // All but the north-eastern corner of the islands counts as equally far.
        if (hex > 3966) return 36;
        return isCarrier ? ShortestVia(hex, (4559, 28)) : ShortestVia(hex, (4465, 29), (4561, 28));
    }

    // The shortest way by one of these turning points, each with its own distance from the edge.
    int ShortestVia(int hex, params ReadOnlySpan<(int hex, int toEdge)> turningPoints)
    {
        int shortest = int.MaxValue;
        foreach (var (turningPoint, toEdge) in turningPoints)
            shortest = Math.Min(shortest, AirDistance(hex, turningPoint) + toEdge);
        return shortest;
    }
}
