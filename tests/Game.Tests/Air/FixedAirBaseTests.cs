using System.Text;

namespace Zorvik.Tests;

public sealed class FixedAirBaseTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => GD.Clear();

    static LandAirBase Midway => AirGame.Midway;

    [Test]
    public void AttackersExpectFewerFightersWhereFuelIsShort()
    {
        // The computer's Midway brings nothing of its own in that month.
        GD.scenario.aiSide = SideType.US;
        GD.scenario.YYYYMM = "194207";
        GD.scenario.useSeaPlaneBases = false;
        Midway.hangarBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 10));
        Midway.hangarBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 10));
        using (new ScriptedDice(21)) FixedAirBase.InitAirBases();
        Assert.That(Midway.ExpectedCAPFighters(), Is.EqualTo(8));

        Midway.SetFuelPoints(10);
        using (new ScriptedDice(21, 6)) FixedAirBase.InitAirBases();
        Assert.That(Midway.ExpectedCAPFighters(), Is.EqualTo(2), "2.5, to the even number");
    }

    [TestCase("F4F", 14, false, ExpectedResult = 7)]
    [TestCase("F4F", 1, false, ExpectedResult = 1)]
    [TestCase("SBD", 50, false, ExpectedResult = 25)]
    [TestCase("PBY", 50, false, ExpectedResult = 0)]
    [TestCase("A6MN", 50, true, ExpectedResult = 26)]
    [TestCase("PBY", 50, true, ExpectedResult = 25)]
    public int Of50UnitsMove(string type, int percent, bool seaPlanes)
    {
        var kure = new LandAirBase { name = "Kure", isActive = true };
        Midway.hangarBox.Add(AirUnit.BuildAirUnitQuantity(type, 50));
        Midway.TransfertAirUnitsToAirBasePrivilegiateShortEnduranceSeaPlanes(percent, kure, privilegiateShortEndurance: true, seaPlanes);
        Assert.That(Midway.hangarBox.count + kure.hangarBox.count, Is.EqualTo(50));
        return kure.hangarBox.count;
    }

    [TestCase(SideType.Japanese, 20, 9, ExpectedResult = "Abandonned")]
    [TestCase(SideType.Japanese, 20, 10, ExpectedResult = "OK")]
    [TestCase(SideType.Japanese, 5, 1, ExpectedResult = "Abandonned")]
    [TestCase(SideType.Japanese, 3, 1, ExpectedResult = "OK")]
    [TestCase(SideType.US, 20, 0, ExpectedResult = "OK")]
    public string UnderAThreat(SideType side, int threat, int roll)
    {
        Midway.side = side;
        Midway.mayBeAbandonned = true;
        Midway.threatIndex = threat;
        using (roll > 0 ? new ScriptedDice(roll) : new ScriptedDice()) Midway.UpdateStatus();
        return Midway.status;
    }

    [Test]
    public void BombsStopWhenNothingIsLeftToHit()
    {
        Midway.readyBox.Add(AirUnit.BuildAirUnitQuantity("A6M", 2));
        using (new ScriptedDice(2, 1, 1, 1, 1, 100, 90, 80, 1, 1, 1, 1))
            Assert.That(Midway.DamageToGroundedAircrafts(10), Is.EqualTo(3), "one lost at once, one aborted first");
        Assert.That(Midway.GroundedAirUnits(), Is.Empty);
    }

    [Test]
    public void TendersKeepAnAnchorageWorking()
    {
        var anchorage = GD.SeaPlaneBaseByName("Kure")!;
        anchorage.baseMaintenanceCapacity = 2;
        anchorage.side = SideType.US;
        anchorage.damage = 2;
        Assert.That(anchorage.IsInoperative());

        AirGame.Sail(anchorage.hexNumber, "Ballard");
        Assert.That((anchorage.ServicingLimit(), anchorage.IsInoperative()), Is.EqualTo((1, false)));
    }

    /// <summary>Nor does a load change what the log shows.</summary>
    [Test]
    public void TroopsThatLandLaterLeaveEarlierReportsAsTheyWere()
    {
        ScenarioGame.Begin(ScenarioTitle.Midway, SideType.Japanese);
        var midway = GD.LandAirBaseByName("Midway")!;
        int runways = midway.NumberOfOperativeRunways();
        var report = midway.CloneForPrediction();
        var xml = new StringBuilder();
        report.WriteXML(xml, forLog: true);
        GD.map.GetObjective("Midway")!.UnloadTroopsForSide(29, SideType.Japanese);

        var read = (LandAirBase)FixedAirBaseXMLParser.ReadCopy(ShipRecordTests.Parse(xml.ToString()))!;
        Assert.That((report.NumberOfOperativeRunways(), read.NumberOfOperativeRunways(), midway.NumberOfOperativeRunways()), Is.EqualTo((runways, runways, 0)));
    }

    [TestCase(29, ExpectedResult = "Midway, Midway-SandIsland")]
    [TestCase(30, ExpectedResult = "")]
    public string AnAnchorageFallsWithItsAtoll(int companiesAshore)
    {
        ScenarioGame.Begin(ScenarioTitle.Midway, SideType.Japanese);
        var scout = AirGame.Unit("PBY");
        var anchorage = GD.SeaPlaneBaseByName("Midway-SandIsland")!;
        anchorage.searchBox.Add(scout);
        GD.map.GetObjective("Midway")!.UnloadTroopsForSide(companiesAshore, SideType.Japanese);

        EndOfTurn2Segment.UpdateAirBaseStatus();
        Assert.That((scout.isDestroyed, anchorage.GroundedAirUnits().count == 0), Is.EqualTo((!anchorage.isActive, !anchorage.isActive)));
        Assert.That(GD.GetLogEvents().OfType<AirfieldNeutralizedLogEvent>().Count(), Is.EqualTo(anchorage.isActive ? 0 : 1));
        GD.UpdateLogAircraftLosses();
        Assert.That(GD.GetLogEvents().OfType<AircraftLossLogEvent>().Where(static loss => loss.boundFor != "").Select(static loss => loss.boundFor), Is.EqualTo(anchorage.isActive ? [] : new[] { anchorage.name }));
        return string.Join(", ", GD.ActiveFixedAirBases().Where(place => place.hexNumber == anchorage.hexNumber).Select(place => place.name));
    }

    [Test]
    public void APlayerIsWarnedOfLandingsThatFail()
    {
        L.SetLocale(LanguageType.English);
        var ships = AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase;
        GD.GetShip("Yorktown")!.hangarBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 20));
        ships.landingBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 4));
        Assert.That(ships.landingBox.Warnings(), Is.Empty);

        ships.landingBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 1));
        ships.landingBox.Add(AirUnit.BuildAirUnitQuantity("B17", 1));
        ships.landingBox.Add(AirUnit.BuildAirUnitQuantity("PBY", 1)); // flies by itself, and says nothing
        var warnings = ships.landingBox.Warnings();
        Assert.That(warnings, Has.Count.EqualTo(2));
        Assert.That(warnings[0], Does.StartWith("1 "));
        Assert.That(warnings[1], Does.EndWith(" 25 / 24"));

        var field = AirGame.Midway;
        field.landingBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 1));
        Assert.That(field.landingBox.Warnings(), Is.Empty);
        field.damage = 100;
        Assert.That(field.landingBox.Warnings(), Is.EqualTo(new[] { "All runways of this airfield are out of action." }));
    }
}
