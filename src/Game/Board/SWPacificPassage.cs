using static Zorvik.SWPacificMap;

namespace Zorvik;

/// <summary>
/// One line of the South-West Pacific's distance tables: a start hex, a great port, and with or without carriers, which
/// keep off the coasts. A table goes by the sea area of the start: so many hexes by way of a turning point, or a fixed
/// number where straits and reefs make the way crooked.
/// </summary>
readonly struct SWPacificPassage(
    SWPacificMap map, string area, int start, int destination, bool isCarrier, int forceHex)
{
    const int NoRule = HexGrid.NoRule;

    static readonly Dictionary<int, int> LouisiadesToPortMoresby = HexRuns.Values("""
        3965+2=19 3967=21 3968+2=22 3970=23 3971=24 3972=25 4063=19 4065+3=18 4068=22 4069=21 4070=22 4071=23
        4162=19 4163=18 4164+3=17 4167=18 4168=20 4169=21 4262=19 4263=18 4264=17 4265+2=16 4267=18 4268=19
        4269=20 4361=19 4362=18 4363=17 4364=16 4365=15 4462=19 4465=14 4560+2=18 4564=14 4565=13 4566=12
        """);

    static readonly Dictionary<int, int> LouisiadesToJomardPassage = HexRuns.Values("""
        3965+2=5 3967=7 3968+2=8 3970=9 3971=10 3972=11 4063=5 4065+3=4 4068=8 4069=7 4070=8 4071=9 4162=5 4163=4
        4164+3=3 4167=4 4168=6 4169=7 4262=5 4263=4 4264=3 4265+2=2 4267=4 4268=5 4269=6 4361=5 4362=4 4363=3
        4364=2 4365=1 4462=4 4465=0 4560=7 4561=6 4564=2 4565=1 4566=2
        """);

    static readonly Dictionary<int, int> LouisiadesToRabaul = HexRuns.Values("""
        3963=11 3965+2=11 4065=12 4067=12 4162=13 4164+3=13 4163=14 4262+5=14
        """);

    // Only for forces without carriers.
    static readonly Dictionary<int, int> LouisiadesCoastsToRabaul = HexRuns.Values("""
        3967+3=11 3970=12 3971=13 3972=14 4063=13 4066=13 4068+3=12 4071=13 4167+3=13 4267+3=14 4462=16 4465=16
        4564=18 4565=17 4566=18
        """);

    int Row => map.RowFromHex(start);
    int Column => map.ColumnFromHex(start);

    int To(int hex) => map.AirDistance(start, hex);

    int Between(int hex1, int hex2) => map.AirDistance(hex1, hex2);

    // The shortest way by one of these turning points.
    int Via(params ReadOnlySpan<int> turningPoints)
    {
        int shortest = int.MaxValue;
        foreach (int hex in turningPoints) shortest = Math.Min(shortest, To(hex) + Between(hex, destination));
        return shortest;
    }

    static int Min(params ReadOnlySpan<int> distances)
    {
        int shortest = int.MaxValue;
        foreach (int distance in distances) shortest = Math.Min(shortest, distance);
        return shortest;
    }

    static int OneIf(bool condition) => condition ? 1 : 0;

    // North of the Solomons the way around their end grows longer with each row.
    int DetourSouthOfRow40 => Math.Max(0, Row - 40);

    int DetourFromCoralSea => DetourAroundNewGuinea(Row, Column);

    public static int DetourAroundNewGuinea(int row, int column) => Math.Max(0, 46 - row) + Math.Max(0, column - 81);

    int DetourAroundNewIreland =>
        OneIf(Row > 28) + OneIf(Row is 28 or 30 or 31 && Column < 50) - OneIf(start is 2959 or 2960);

    public int ToLae() => area switch
    {
        BismarckSea when isCarrier => To(3274) + 2,
        BismarckSea => start switch
        {
            3167 or 3168 or 2375 => To(3274) + 5,
            2964 => To(3274) + 3,
            _ => To(3274) + 4,
        },
        SolomonSea => start switch
        {
            3273 or 3373 => To(destination) + 1,
            3457 when isCarrier => To(destination) + 2,
            3357 when isCarrier => To(destination) + 1,
            _ => To(destination),
        },
        _ => To(destination),
    };

    public int ToPortMoresby() => area switch
    {
        CoralSea when start == destination => 0,
        CoralSea when isCarrier => Min(To(4076), To(3976)) + 1 + OneIf(start is 4377 or 4478 or 4578 or 4679 or 4779 or 4880),
        CoralSea => To(destination),
        Louisiades when isCarrier => start switch
        {
            4560 => 20,
            4564 => 15,
            4565 => 14,
            4566 => 13,
            _ => To(4460) + (map.RowFromHex(forceHex) == 45 ? 20 : 21),
        },
        Louisiades => LouisiadesToPortMoresby.GetValueOrDefault(start, NoRule),
        SolomonSea when isCarrier => Min(To(4460), To(4559)) + 21,
        SolomonSea => Min(To(4460), To(4559), To(3865), To(3866), To(3867)) + 20,
        NewHebrides => Via(4572) + OneIf(isCarrier),
        Pacific when isCarrier => CarriersFromPacificToPortMoresby(),
        Pacific => Via(3161, 3458, 3354, 3850, 4147, 4348),
        _ => NoRule,
    };

    int CarriersFromPacificToPortMoresby()
    {
        int behindNewIreland = start switch
        {
            2962 or 2963 => -3,
            2863 => -2,
            2566 or 2665 => 1,
            _ => 0,
        };
        return start switch
        {
            3946 => 38,
            4046 => 37,
            4146 => 36,
            4245 => 40,
            _ => Min(
                DetourSouthOfRow40 + To(4146) + 36,
                DetourAroundNewIreland + Min(To(3061) + 35, To(2762) + 38 + behindNewIreland),
                To(4343) + 38,
                To(3357) + 32,
                To(3356) + 32),
        };
    }

    public int ToJomardPassage() => area switch
    {
        SolomonSea => Min(To(4360) + 6, To(3965) + 5, To(3966) + 5),
        Louisiades => LouisiadesToJomardPassage.GetValueOrDefault(start, NoRule),
        CoralSea => To(destination),
        _ => NoRule,
    };

    public int ToGuadalcanal() => area switch
    {
        SolomonSea when isCarrier || destination == 4051 || Row < 41 => To(destination),
        SolomonSea => Via(4051, 4049),
        BismarckSea => ByRabaul(),
        Louisiades when isCarrier => To(destination) + OneIf(Row is 39 or 40 || start is 4564 or 4565 or 4566),
        Louisiades => To(destination) + start switch
        {
            (>= 4065 and <= 4067) or (>= 3900 and <= 3999) => 1,
            >= 4068 and <= 4071 => 2,
            (>= 4564 and <= 4566) or 4465 or 4168 or 4169 => 1,
            _ => 0,
        },
        CoralSea when Column < 41 => Min(To(6741) + 28, To(7136) + 33),
        CoralSea => To(destination) + (destination == 4050 ? 1 : DetourFromCoralSea),
        NewHebrides => Via(4148) + OneIf(start == 5436 || isCarrier && start is 5435 or 5534 or 5633 or 5732),
        Pacific when isCarrier => To(destination),
        Pacific => Via(4146, 3748, 3749, 3750),
        _ => NoRule,
    };

    // Out of the Bismarck Sea the way leads around Rabaul.
    int ByRabaul() => start switch
    {
        2864 => Between(2865, destination),
        2865 or 2964 => To(destination),
        _ => Via(2865) + OneIf(start is 2071 or 2170) + (isCarrier ? CarrierDetourInBismarckSea() : 0),
    };

    int CarrierDetourInBismarckSea() => OneIf(start is 3274 or 2377 or 2966 or 3067 or 3167) + OneIf(Row > 27);

    public int ToKahili() => area switch
    {
        SolomonSea or NewHebrides => To(destination),
        CoralSea => DetourFromCoralSea + To(destination),
        Pacific => Min(Via(4047, 3273, 3749, 3750), To(3556) + 2, To(3557) + 1),
        _ => NoRule,
    };

    public int ToRussell() => area switch
    {
        SolomonSea or NewHebrides => To(destination),
        CoralSea => DetourFromCoralSea + To(destination),
        Pacific => Via(4047, 3273, 3749, 3750, 3554, 3553),
        _ => StraightForCarriers(),
    };

    int StraightForCarriers() => isCarrier ? To(destination) : NoRule;

    public int ToNoumea() => area switch
    {
        SolomonSea => Min(To(5149) + 22, To(4747) + 25),
        BismarckSea => ByRabaul(),
        Louisiades => Via(4659) + start switch
        {
            >= 3967 and <= 3972 => 1,
            4068 => 3,
            (>= 4069 and <= 4071) or 4168 or 4169 or (>= 4267 and <= 4269) => 1,
            _ => 0,
        },
        CoralSea when Row > 63 => To(destination),
        CoralSea => Min(To(6540) + 9 + OneIf(isCarrier && start == 4650), To(6453) + 19),
        NewHebrides when Row == 72 || Row == 71 && !isCarrier => To(7036) + 1,
        NewHebrides => To(7036) + 2 + (isCarrier ? CarrierDetourInNewHebrides() : 0),
        Pacific when isCarrier => To(5438) + 18 + CarrierDetourFromPacificToNoumea(),
        Pacific => To(5639) + 16,
        _ => NoRule,
    };

    int CarrierDetourInNewHebrides()
    {
        if (start == 5534) return 3;
        return OneIf(start is 5235 or 5236 or 5334 || IsOnLine(6232, DirectionType.NE, 8));
    }

    int CarrierDetourFromPacificToNoumea()
    {
        bool isBehindTheSolomons =
            IsOnLine(3151, DirectionType.NW, 11) || IsOnLine(3150, DirectionType.NW, 11) ||
            IsOnLine(3050, DirectionType.NW, 10) || IsOnLine(2850, DirectionType.NW, 8);
        return OneIf(start is 2566 or 2668 or 2863 or 2962 or 2963 or 4146 or 4238) + OneIf(isBehindTheSolomons);
    }

    bool IsOnLine(int from, DirectionType direction, int hexes) =>
        map.HexesFromHexDirectionNumberOfHex(from, direction, hexes, false).Contains(start);

    public int ToBuka() => area switch
    {
        SolomonSea or NewHebrides => To(destination),
        BismarckSea => Min(To(3274) + 15, Via(2964)),
        Pacific => Min(To(destination), Via(4047, 3749, 3357)),
        _ => StraightForCarriers(),
    };

    public int ToBougainville() => area switch
    {
        SolomonSea or NewHebrides => To(destination),
        BismarckSea => Via(2964, 3748, 3749, 3750, 3554, 3553),
        Pacific => Via(4047, 3160, 3749, 3357),
        _ => StraightForCarriers(),
    };

    public int ToRabaul()
    {
        if (start == destination) return 0;
        if (start == 5436) return 43;
        if (start == 5712) return 68;
        return area switch
        {
            BismarckSea => To(destination) + OneIf(isCarrier && (start is 2071 or 2170 or 2377 or 3274 || Row == 28)),
            Pacific => FromPacificToRabaul(),
            NewHebrides when isCarrier => To(destination) + start switch
            {
                5534 => 2,
                5435 or 5633 or 5732 or 6313 => 1,
                _ => 0,
            },
            NewHebrides => To(destination),
            Louisiades => FromLouisiadesToRabaul(),
            SolomonSea => FromSolomonSeaToRabaul(),
            CoralSea when isCarrier => DetourFromCoralSea + Via(3957),
            CoralSea => Min(DetourFromCoralSea + Via(3957), Via(4565)),
            _ => NoRule,
        };
    }

    int FromPacificToRabaul()
    {
        if (start == 2962) return 4;
        if (start == 2963) return 3;
        if (!isCarrier) return Min(To(2863) + 4, To(2468) + 6, To(2961) + 5, To(3061) + 5);
        if (start == 3946 || start == 4146) return 26;
        if (start == 4046) return 27;
        if (start == 4245) return 30;

        int aroundNewIreland = Min(Via(2762), To(2170) + 10) + OneIf(start == 2665);
        int aroundTheSolomons = Min(
            To(3357) + 32,
            To(4343) + 30,
            DetourSouthOfRow40 + To(4146) + 36,
            DetourAroundNewIreland + Min(To(3061) + 35, aroundNewIreland));
        return DetourSouthOfRow40 + Min(To(3356) + 32, DetourSouthOfRow40 + aroundTheSolomons);
    }

    int FromLouisiadesToRabaul()
    {
        if (LouisiadesToRabaul.TryGetValue(start, out int distance)) return distance;
        if (Row == 43) return To(destination);
        if (start is 4560 or 4561) return 17;
        if (!isCarrier) return LouisiadesCoastsToRabaul.GetValueOrDefault(start, NoRule);
        return start switch
        {
            4564 => 22,
            4565 => 23,
            4566 => 24,
            _ => NoRule,
        };
    }

    int FromSolomonSeaToRabaul()
    {
        bool isOffFinschhafen = start is 3474 or 3475 or 3574;
        int throughVitiazStrait = isCarrier ? isOffFinschhafen ? 3 : 2 : OneIf(isOffFinschhafen);
        int throughStGeorgesChannel = !isCarrier ? 0 : start switch
        {
            3557 => 2,
            3457 => 1,
            _ => 0,
        };
        return Min(Via(3274) + throughVitiazStrait, Via(2964) + throughStGeorgesChannel);
    }
}
