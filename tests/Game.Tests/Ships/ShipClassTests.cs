namespace Zorvik.Tests;

public class ShipClassTests
{
    [SetUp]
    public void StartWithoutAGame() => GD.Clear();

    static void SetMonth(string month) =>
        GD.shared.scenario = new Scenario { YYYYMM = month, timePeriod = new TimePeriod("Jan-Jul 42") };

    static IEnumerable<string> Months()
    {
        for (int year = 1941; year <= 1945; year++)
            for (int month = 1; month <= 12; month++)
                yield return $"{year}{month:00}";
    }

    static readonly Func<Ship, object?>[] questions =
    [
        ship => ship.nationType, ship => ship.nation.nationType, ship => ship.DisplayName(), ship => ship.DisplayedSunkDate(),
        ship => ship.Silouhette(), ship => ship.HpInitial(), ship => ship.DamageControl(), ship => ship.MaxSpeed(),
        ship => ship.Speed(false), ship => ship.SurfaceFactors(), ship => ship.ShoreBombardment(), ship => ship.OperativeTurrets(),
        ship => ship.LongRangeAA(), ship => ship.ShortRangeAA(), ship => ship.HasOperativeTorpedoes(), ship => ship.HasDepthCharges(),
        ship => ship.HasAnOperationalAirRadar(), ship => ship.HasAnOperationalSurfaceRadar(), ship => ship.HasAnOperationalFireControl(),
        ship => ship.HangarCapacityLeft(), ship => ship.CargoCapacity(), ship => ship.MayOperateSeaPlanesAtSea(false),
        ship => ship.OptimalCapabilityToOperateAirUnitsPerPhase(), ship => ship.IsOperative(false),
    ];

    [Test]
    public void EveryShipAnswersInEveryMonth()
    {
        var faults = new List<string>();

        AskAllShips("no scenario");
        foreach (string month in Months())
        {
            SetMonth(month);
            AskAllShips(month);
        }
        Assert.That(faults, Is.Empty);

        void AskAllShips(string month)
        {
            Ship.LoadAllShips();
            var submarines = ShipClasses().Where(name => Ship.BuildShipFromClass(name) is Submarine);
            var ships = GD.GetShips().Concat(submarines.Select(name => Ship.BuildShipFromClass(name)!)).ToList();
            if (ships.Count != 596 + 25) faults.Add($"{month}: {ships.Count} ships");
            foreach (var ship in ships) Ask(ship, month);
        }

        void Ask(Ship ship, string month)
        {
            string label = $"{ship.className} \"{ship.name}\" in {month}";
            try
            {
                foreach (var question in questions)
                    if (question(ship) is null or < 0)
                        faults.Add($"{label}: an answer is missing or below 0");
            }
            catch (Exception exception)
            {
                faults.Add($"{label}: {exception}");
            }

            // "CMN" are the merchant ships of every nation.
            string flag = ship._ImageName[..3];
            if (flag != "CMN" && flag == "JAP" != ship.IsJapanese()) faults.Add($"{label} looks like {ship._ImageName}");
        }
    }

    static IEnumerable<string> ShipClasses() =>
        typeof(Ship).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Ship)) && !type.IsAbstract).Select(type => type.Name);
}
