namespace Zorvik;

/// <summary>Large ships that historically sailed together. Drawn fleets are made up of such divisions.</summary>
public partial class FleetDivision
{
    public string shipClass = "";
    public List<string> shipNames = [];

    public static FleetDivision DivisionWithClassShips(string theClass, List<string> names) =>
        new() { shipClass = theClass, shipNames = names };

    List<Ship> AvailableShips() => shipNames.Select(GD.GetShip).OfType<Ship>().ToList()
        .FindAll(ship => !ship._HasBeenBroughtIntoPlay && ship.IsAvailableForCurrentPeriod());

    public int NumberOfAvailableShips() => AvailableShips().Count;

    public int ValueOfAvailableShips() => AvailableShips().Sum(ship => shipClass == "CV" ? ValueOf(ship.Class()) : 1);

    /// <summary>What a carrier of a class is worth among carriers.</summary>
    public static int ValueOf(string carrierClass) => carrierClass switch { "CV" => 3, "CVL" => 2, "CVE" => 1, _ => 0 };

    public bool ContainAFleetCV() => AvailableShips().Exists(ship => ship is CV);

    public bool ContainASlowShip() => AvailableShips().Exists(ship => ship.Speed(false) <= 2);

    /// <summary>
    /// The ships of those divisions of a side that together come closest to a value, then to a number of ships, with as
    /// few divisions as possible. Fleet carriers don't wait for slow ships.
    /// </summary>
    public static List<Ship> BestCombinationOfShipDivisionsWithClassValueNumberOfShipsIsScreen(
        SideType side, string shipClass, int targetValue, int targetNumberOfships, bool isScreen)
    {
        const int WorstScore = 999;

        var divisions = Divisions(shipClass, side);
        var values = divisions.ConvertAll(division => division.ValueOfAvailableShips());
        var ships = divisions.ConvertAll(division => division.NumberOfAvailableShips());
        int withFleetCV = MaskOf(division => division.ContainAFleetCV());
        int withSlowShip = MaskOf(division => division.ContainASlowShip());

        // A bit for each division: the US has at most 15 of a class.
        int best = 0, bestScore = WorstScore;
        for (int chosen = 1; chosen < 1 << divisions.Count; chosen++)
        {
            if ((chosen & withFleetCV) != 0 && (chosen & withSlowShip) != 0) continue;

            int value = 0, number = 0;
            for (int rest = chosen; rest != 0; rest &= rest - 1)
            {
                int division = int.TrailingZeroCount(rest);
                value += values[division];
                number += ships[division];
            }
            if (number == 0) continue;

            int score = int.PopCount(chosen) + 10 * Math.Abs(value - targetValue) - (number == targetNumberOfships ? 10 : 0);
            if (score > bestScore || score == WorstScore || score == bestScore && DiceUtil.DX(2) != 1) continue;

            best = chosen;
            bestScore = score;
        }
        return [.. divisions.Where((_, i) => (best >> i & 1) != 0).SelectMany(division => division.AvailableShips())];

        int MaskOf(Predicate<FleetDivision> has) => divisions.Select((division, i) => has(division) ? 1 << i : 0).Sum();
    }
}
