using static Zorvik.DirectionType;

namespace Zorvik;

// The ways to the four great atolls. They are answered whatever the bound, and differ from the true way by some hexes
// here and there: the game is balanced on them. They go by the sea area of the start: "1" is the north, "3" the
// south-east, "4" the centre.
public sealed partial class MarshallMap
{
    CarrierDetours? carrierDetours;

    public override Dictionary<int, int> SeaDistance(
        HexCellGroup startHexes, int destinationHexNumber, int maxDistance, Force startForce)
    {
        bool isCarrier = startForce.IsCarrier();
        return ByRuleOrSearch(startHexes, destinationHexNumber, maxDistance, startForce, start =>
            DistanceByTable(start, destinationHexNumber, isCarrier));
    }

    int DistanceByTable(int start, int destination, bool isCarrier)
    {
        if (GetSeaArea(start) is not { } area) return NoRule;

        carrierDetours ??= new CarrierDetours(this);
        if (destination == HexOf("Wake")) return ToWake();
        if (destination == HexOf("Funafuti")) return ToFunafuti();
        if (destination == HexOf("Kwajalein")) return ToKwajalein();
        if (destination == HexOf("Tarawa")) return ToTarawa();
        return NoRule;

        int HexOf(string objective) => GetObjective(objective)!.combatHexNumber;

        int To(int hex) => AirDistance(start, hex);

        int Detour(Dictionary<int, int> detours) => detours.GetValueOrDefault(start);

        int ToWake() => To(destination) + (isCarrier && area.name == "4" ? Detour(carrierDetours.CentreToWake) : 0);

        int ToFunafuti() => To(destination) + (isCarrier && area.name == "3" ? Detour(carrierDetours.AmongTheGilberts) : 0);

        int ToKwajalein() => !isCarrier ? To(destination) : area.name switch
        {
            "1" => To(destination) + Detour(carrierDetours.NorthToKwajalein),
            "3" => Math.Min(Math.Min(To(5640) + 11, To(5535) + 15), Math.Min(To(5235) + 15, To(4335) + 13)) +
                Detour(carrierDetours.AmongTheGilberts),
            "4" => To(destination) + Detour(carrierDetours.CentreToKwajalein),
            _ => To(destination),
        };

        int ToTarawa() => !isCarrier ? To(destination) : area.name switch
        {
            "3" => Math.Min(To(6330), To(6333)) + 2 + Detour(carrierDetours.SouthEastToTarawa),
            "4" => Math.Min(To(5935), To(5933)) + 6 + Detour(carrierDetours.CentreToTarawa),
            _ => To(destination),
        };
    }

    /// <summary>How many hexes carriers sail further than others from a start hex, because they keep off the atolls.</summary>
    sealed class CarrierDetours(MarshallMap map)
    {
        public readonly Dictionary<int, int> CentreToWake = Detours(
            (1, [4050, 4145, 4246, 4339, 4540, 4645, 5141, 5236, 5242, 5336, 5435, 5540]));

        public readonly Dictionary<int, int> AmongTheGilberts = Detours(
            (2, [5834, 5933, 5934, 6034, 6133, 7225]),
            (1,
            [
                5833, 6035, 6132, 6134, 6232, 6233, 6234, 6333, 6431, 6433, 6530, 6532, 6632, 6829, 6830, 7025, 7124,
                7125, 7224,
            ]));

        public readonly Dictionary<int, int> NorthToKwajalein = Detours(
            (1,
            [
                .. map.Line(3951, NW, 29), .. map.Line(3950, NW, 29), .. map.Line(4047, NW, 30), .. map.Line(3947, NW, 29),
                .. map.Line(3946, NW, 29),
            ]));

        public readonly Dictionary<int, int> CentreToKwajalein = Detours(
            (1,
            [
                .. map.Line(3950, NW, 29), .. map.Line(4047, NW, 30), .. map.Line(4844, SE, 11), .. map.Line(3946, NW, 29),
                4743, .. map.Line(4940, SE, 10), .. map.Line(5039, SE, 8), .. map.Line(5237, SE, 5),
                .. map.Line(5335, SE, 3), .. map.Line(4239, E, 12),
            ]),
            (2,
            [
                .. map.Line(5042, SE, 10), .. map.Line(5041, SE, 10), .. map.Line(5237, E, 5),
                5533, 5433, 5332, 5333, 5131, 5132, 3946,
                .. map.Line(5034, E, 3), .. map.Line(4934, E, 4), .. map.Line(4835, E, 5), .. map.Line(4735, E, 6),
                .. map.Line(4636, E, 7), .. map.Line(4538, E, 10), .. map.Line(4439, E, 11), .. map.Line(4341, E, 14),
            ]),
            (3, [4538, 4735, 4835, 4934, 5133, 5134]),
            (4, [4836, 4935, 5035]),
            (5, [5036]));

        public readonly Dictionary<int, int> CentreToTarawa = Detours(
            (1,
            [
                .. map.Line(3950, NW, 6), .. map.Line(4347, NW, 10), .. map.Line(4844, NW, 15), 5242, 5341,
                .. map.Line(3947, NW, 6), .. map.Line(4940, NW, 16), .. map.Line(5039, NW, 17), .. map.Line(4640, NW, 13),
                4241, 5036, 5235, 4139, 4140, 4536,
            ]),
            (3, [3946]),
            (2, [3947, 4340]));

        public readonly Dictionary<int, int> SouthEastToTarawa = Detours(
            (1,
            [
                .. map.Line(6731, SE, 23), .. map.Line(6630, SE, 24), .. map.Line(7324, SE, 17), .. map.Line(7323, SE, 17),
                .. map.Line(6631, SW, 5), .. map.Line(5039, NW, 17), .. map.Line(4640, NW, 13),
            ]),
            (2, map.Line(6730, SW, 23)));

        // A hex named twice counts where it comes first.
        static Dictionary<int, int> Detours(params (int detour, List<int> starts)[] lists)
        {
            var detours = new Dictionary<int, int>();
            foreach (var (detour, starts) in lists)
            {
                foreach (int start in starts) detours.TryAdd(start, detour);
            }
            return detours;
        }
    }

    List<int> Line(int start, DirectionType direction, int hexes) =>
        HexesFromHexDirectionNumberOfHex(start, direction, hexes, false);
}
