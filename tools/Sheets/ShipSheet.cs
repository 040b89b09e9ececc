/*
 * Prints the roster, then puts a table of questions to each ship for each month and prints how the
 * answers change. Print sets the shared scenario to a bare one of that month before Ask runs,
 * because the answers may depend on it. A ship's histories stand in the order of the questions, so
 * one index serves both. PrintClass then joins ships of a class whose histories read the same.
 */
namespace Zorvik.Sheets;

/// <summary>
/// The roster of named ships, then every class with the values of its ships and the months in which they change. What
/// is 0, false or empty all through the war is left out.
/// </summary>
static class ShipSheet
{
    /// <summary>
    /// The name is the label on the sheet. Questions for carriers or submarines only give null or 0
    /// for other ships, and History turns both into an empty text that PrintClass skips.
    /// </summary>
    static readonly (string Name, Func<Ship, object?> Of)[] questions =
    [
        ("Class", ship => ship.Class()), ("Side", ship => ship.side), ("NationType", ship => ship.nation.nationType),
        ("ShipNationType", ship => ship.ShipNationType()), ("DisplayName", ship => ship.DisplayName() == ship.name ? "" : ship.DisplayName()),
        ("ImageName", ship => ship._ImageName), ("Cost", ship => ship._Cost), ("Length", ship => ship._Length),
        ("Hp", ship => ship.HpInitial()), ("DamageControl", ship => ship._DamageControl), ("MaxSpeed", ship => ship.MaxSpeed()),
        ("InitialSurfaceFactors", ship => ship.InitialSurfaceFactors()), ("ShoreBombardment", ship => ship.ShoreBombardment()),
        ("Turrets", ship => ship.InitialNumberOfTurrets()), ("HeavyAA", ship => ship.HeavyAA()), ("LightAA", ship => ship.LightAA()),
        ("HasAirRadar", ship => ship.HasAirRadar()), ("HasSurfaceRadar", ship => ship.HasSurfaceRadar()),
        ("HasFireControl", ship => ship.HasFireControl()), ("HasTorpedoes", ship => ship.HasTorpedoes()),
        ("TorpedoAmmo", ship => ship.TorpedoAmmo()), ("InitialDepthCharges", ship => ship.InitialDepthCharges()),
        ("CargoCapacity", ship => ship.CargoCapacity()), ("CargoLoaded", ship => ship._CargoLoaded),
        ("HangarCapacity", ship => ship.HangarCapacity()), ("SeaPlaneComplement", ship => Units(ship.SeaPlaneComplement())),
        ("MayOperateSeaPlanesAtSea", ship => ship.MayOperateSeaPlanesAtSea(false)),
        ("MayTenderSeaPlanes", ship => ship.MayTenderSeaPlanes(false)),
        ("Elevators", ship => ship is Carrier ? ship.InitialNumberOfelevators() : 0), ("HasSideElevator", ship => ship.HasSideElevator()),
        ("DeckLength", ship => (ship as Carrier)?.DeckLength()), ("ServicingLimit", ship => ship is Carrier ? ship.ServicingLimit() : 0),
        ("LandingDeckLimit", ship => ship is Carrier ? ship.LandingDeckLimit() : 0),
        ("LaunchAndRaiseLowerLimit", ship => ship is Carrier ? ship.LaunchAndRaiseLowerLimit() : 0),
        ("armoredFlightDeck", ship => (ship as Carrier)?.armoredFlightDeck),
        ("shouldOperateDiveBombers", ship => (ship as Carrier)?.shouldOperateDiveBombers),
        ("shouldOperateTorpedoBombers", ship => (ship as Carrier)?.shouldOperateTorpedoBombers),
        ("coastal", ship => (ship as Submarine)?.coastal), ("SunkDate", ship => ship.SunkDate()),
    ];

    public static void Print(TextWriter paper)
    {
        PrintRoster(paper);

        // A class without named ships is represented by one ship built from it. The list fixes
        // these objects: the query would build new ones at each pass, yet they serve as keys of
        // the histories.
        var ships = Ship.AllShips().Values.Concat(ClassesWithoutNamedShips()).ToList();
        var histories = ships.ToDictionary(ship => ship, _ => Array.ConvertAll(questions, _ => new History()));
        foreach (string month in Months())
        {
            GD.shared.scenario = new Scenario { YYYYMM = month };
            // A clone answers, while the listed ship stays the key to its histories.
            foreach (var ship in ships) Ask(ship.Clone(), month, histories[ship]);
        }
        foreach (var shipClass in ships.GroupBy(ship => ship.className)) PrintClass(shipClass.Key, [.. shipClass], histories, paper);
    }

    static void PrintRoster(TextWriter paper)
    {
        // An availability is written after the ships that share it, so it must be remembered until
        // the next ship shows that the group has ended. Ships A and B with one availability and C
        // with another give: class: "A", "B" first; "C" second. A class needs its ships side by
        // side in AllShips, or it would start a second line.
        string? lastClass = null, lastAvailability = null;
        foreach (var ship in Ship.AllShips().Values)
        {
            if (ship.className != lastClass) paper.Write($"{(lastClass == null ? "" : $" {lastAvailability}\n")}{ship.className}: ");
            else paper.Write(ship._Availability == lastAvailability ? ", " : $" {lastAvailability}; ");
            paper.Write($"\"{ship.name}\"");
            (lastClass, lastAvailability) = (ship.className, ship._Availability);
        }
        // No further ship follows to close the last group, so it is closed here.
        paper.WriteLine($" {lastAvailability}");
    }

    /// <summary>
    /// Except works on sets, so a class name that occurs twice is still built once.
    /// </summary>
    internal static IEnumerable<Ship> ClassesWithoutNamedShips()
    {
        var named = Ship.AllShips().Values.Select(ship => ship.className);
        return Ship.ClassNames().Except(named).Select(name => Ship.BuildShipFromClass(name)!);
    }

    static IEnumerable<string> Months()
    {
        // Both ends count, which makes 45 months.
        for (var month = new DateOnly(1941, 12, 1); month <= new DateOnly(1945, 8, 1); month = month.AddMonths(1))
            yield return month.ToString("yyyyMM");
    }

    static void Ask(Ship ship, string month, History[] histories)
    {
        for (int i = 0; i < questions.Length; i++) histories[i].Add(month, questions[i].Of(ship));
    }

    static void PrintClass(string className, List<Ship> ships, Dictionary<Ship, History[]> histories, TextWriter paper)
    {
        paper.WriteLine();
        for (int i = 0; i < questions.Length; i++)
        {
            // Grouping by the written history puts ships on one line only if they agree in all
            // months, not just at the start.
            foreach (var alike in ships.GroupBy(ship => histories[ship][i].ToString()))
            {
                if (alike.Key == "") continue;

                // Names appear only where the class is divided. Of three ships, two with 10 and
                // one with 12 give two lines with names; three with 10 give one line without.
                string names = alike.Count() == ships.Count ? "" : string.Join(", ", alike.Select(ship => $"\"{ship.name}\"")) + " ";
                paper.WriteLine($"{className} {names}{questions[i].Name} {alike.Key}");
            }
        }
    }

    /// <summary>
    /// As text, two complements are equal when their contents are. Two units of class A and one of
    /// B give "2 A, 1 B", and no units give an empty text.
    /// </summary>
    static string Units(AirUnitGroup airUnits) =>
        string.Join(", ", airUnits.GroupBy(unit => unit.className).Select(type => $"{type.Count()} {type.Key}"));

    /// <summary>One value through the war, written as "10; 23 from 194205".</summary>
    sealed class History
    {
        readonly List<string> changes = [];
        object? last;

        public void Add(string month, object? value)
        {
            // The count is checked because last begins as null: a first answer of null would
            // otherwise be dropped, and a later value would pass for the one from the start.
            if (changes.Count > 0 && Equals(value, last)) return;

            changes.Add(changes.Count == 0 ? $"{value}" : $"{value} from {month}");
            last = value;
        }

        /// <summary>
        /// Only a lone entry can be left out. A value that begins at 0 and rises later keeps its 0,
        /// as in "0; 3 from 194305".
        /// </summary>
        public override string ToString() => changes is ["" or "0" or "False"] ? "" : string.Join("; ", changes);
    }
}
