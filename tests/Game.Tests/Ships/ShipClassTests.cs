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
            var ships = GD.GetShips().Concat(Ship.ClassNames().Select(name => Ship.BuildShipFromClass(name)!)).ToList();
            if (ships.Count != 596 + 139) faults.Add($"{month}: {ships.Count} ships");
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

    [TestCase("Washington", nameof(Ship.LightAA), "194208 21, 194209 31, 194211 24, 194304 38")]
    [TestCase("North Carolina", nameof(Ship.LightAA), "194208 32, 194209 32, 194211 33, 194304 33")]
    [TestCase("Honolulu", nameof(Ship.LightAA), "194209 6, 194210 4, 194310 12")]
    [TestCase("Zuikaku", nameof(Ship.LightAA), "194407 35, 194408 53")]
    [TestCase("Shokaku", nameof(Ship.LightAA), "194407 35, 194408 35")]
    [TestCase("Nachi", nameof(Ship.TorpedoAmmo), "194406 6, 194409 4")]
    [TestCase("Myoko", nameof(Ship.HasSurfaceRadar), "194405 True, 194406 False")]
    [TestCase("Mogami", nameof(Ship.HangarCapacity), "194303 1, 194304 3")]
    [TestCase("Suzuya", nameof(Ship.HangarCapacity), "194303 1, 194304 1")]
    [TestCase("Yamagumo", nameof(Ship.MaxSpeed), "194405 5, 194406 4")]
    [TestCase("Trever", nameof(Ship.InitialNumberOfTurrets), "194212 5, 194301 3")]
    [TestCase("Hopkins", nameof(Ship.InitialNumberOfTurrets), "194212 2, 194301 2")]
    [TestCase("Kashima", nameof(Ship.HasTorpedoes), "194412 True, 194501 False")]
    [TestCase("Zuiho", nameof(Carrier.DeckLength), "194308 6, 194309 7")]
    [TestCase("Gato", nameof(Ship.HasSurfaceRadar), "194212 False, 194301 True")]
    public void ValuesChangeInTheirMonth(string ship, string value, string history)
    {
        Assert.That(string.Join(", ", history.Split(", ").Select(entry => Answer(entry.Split(' ')[0]))), Is.EqualTo(history));

        string Answer(string month)
        {
            SetMonth(month);
            var built = Ship.BuildShipFromName(ship) ?? Ship.BuildShipFromClass(ship)!;
            return $"{month} {built.GetType().GetMethod(value, [])!.Invoke(built, [])}";
        }
    }

    [TestCase("Shokaku", "194210", new int[0], "5 A6M 5 D3A 6 B5N 1 D4Y", TestName = "A historical air group")]
    [TestCase("Lexington II", "194311", new int[0], "", TestName = "A ship that history left out")]
    [TestCase("Formidable", "194207", new[] { 2 }, "4 Martlet 5 Albacore 1 Swordfish", TestName = "The computer gets what the die refused")]
    [TestCase("Wasp", "194209", new[] { 4, 2 }, "7 F4F 4 TBD 9 SBD", TestName = "A US air group drawn to fit the hangar")]
    [TestCase("Ryuho", "194212", new[] { 1, 1 }, "5 A6M 2 D3A 2 B5N", TestName = "A Japanese one")]
    [TestCase("Kamikawa Maru", "194209", new int[0], "3 A6MN", TestName = "A seaplane tender with fighters")]
    [TestCase("Kamikawa Maru", "194211", new int[0], "2 E13A 1 F1M2", TestName = "The same ship with scouts again")]
    [TestCase("Albatross", "194208", new int[0], "2 Walrus", TestName = "An Australian tender")]
    public void ShipsBringTheirAircraft(string name, string month, int[] rolls, string expected)
    {
        SetMonth(month);
        GD.scenario.aiSide = SideType.US;
        var ship = Ship.BuildShipFromName(name)!;

        using (new ScriptedDice(rolls))
        {
            if (ship is Carrier carrier) carrier.InitCarrierComplement();
            else ship.InitSeaPlaneComplement();
        }

        var aboard = ship.hangarBox.GetAll(unit => unit.originCV == name);
        Assert.That(string.Join(" ", aboard.GroupBy(unit => unit.className).Select(type => $"{type.Count()} {type.Key}")), Is.EqualTo(expected));
    }

    [Test]
    public void BlanksKeepTwoShipsApart()
    {
        Ship.LoadAllShips();
        Ship carrier = GD.GetShip(" Chitose ")!, tender = GD.GetShip("Chitose")!;

        Assert.That((carrier.Class(), tender.Class()), Is.EqualTo(("CVL", "TRS")));
        Assert.That(carrier.DisplayName(), Is.EqualTo("Chitose"));
        Assert.That(Ship.BuildShipFromShip(carrier), Is.TypeOf<Zuiho>());
        Assert.That(carrier.Clone().name, Is.EqualTo(" Chitose "));
        Assert.That(ShipRecordTests.Parse(carrier.ToXMLForLog()).GetAttribute("n"), Is.EqualTo(" Chitose "));
    }

    [Test]
    public void ShipsAreDrawnWhileTheyLast()
    {
        GD.shared.scenario = new Scenario { timePeriod = new TimePeriod("Aug-Sept 42") };
        Ship.LoadAllShips();
        Assert.That(Available("CV"), Is.EqualTo(["Shokaku", "Zuikaku"]), "not those that were lost before");

        foreach (string name in new[] { "Shokaku", "Zuikaku", "Long Island" }) GD.GetShip(name)!._HasBeenBroughtIntoPlay = true;
        Assert.That(Available("CV"), Is.Empty);
        using (new ScriptedDice(3))
        {
            Assert.That(Ship.DrawShipByClassSideMixCVECVL("CV", SideType.Japanese, false)!.name, Is.EqualTo("Ryujo"), "a smaller one instead");
            Assert.That(Ship.DrawShipByClassSideMixCVECVL("CVE", SideType.US, false), Is.Null);
        }

        static IEnumerable<string> Available(string shipClass) =>
            Ship.AvailableShipsForCurrentPeriodClassAndCostSide(shipClass, 0, SideType.Japanese).Select(ship => ship.name);
    }

    [Test]
    public void OnlyShipsAreBuiltFromText()
    {
        // The texts come from saved games, also from an opponent's.
        foreach (string? name in new[] { "Taiho", "", null }) Assert.That(Ship.BuildShipFromName(name), Is.Null);
        foreach (string? name in new[] { "System.IO.FileInfo", "Zorvik.AirUnit", "Zorvik.Ship", "gato", "", null })
            Assert.That(Ship.BuildShipFromClass(name), Is.Null, name);
        Assert.That(Ship.BuildShipFromClass("Zorvik.Gato"), Is.TypeOf<Gato>());
    }
}
