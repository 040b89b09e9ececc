namespace Zorvik.Tests;

public class CarrierTests
{
    [SetUp]
    public void StartAgainstJapaneseComputer()
    {
        GD.Clear();
        GD.shared.scenario = new Scenario { YYYYMM = "194206", aiSide = SideType.Japanese };
    }

    [TearDown]
    public void Leave() => GD.Clear();

    static Carrier Carrier(string name) => (Carrier)Ship.BuildShipFromName(name)!;

    [TestCase("Essex", 9, 14, 14, TestName = "Crash barriers and a side elevator")]
    [TestCase("Enterprise", 8, 12, 8, TestName = "Crash barriers alone")]
    [TestCase("Ranger", 7, 7, 7, TestName = "A deck too short for barriers")]
    [TestCase("Akagi", 8, 8, 8, TestName = "A Japanese deck")]
    public void DeckLimitsFollowFromTheDeck(string name, int launch, int landingDeck, int launchAndRaise)
    {
        var carrier = Carrier(name);

        Assert.That((carrier.LaunchLimit(), carrier.LandingDeckLimit(), carrier.LaunchAndRaiseLowerLimit()),
            Is.EqualTo((launch, landingDeck, launchAndRaise)));
    }

    [TestCase(1, 0, new int[0], 0, TestName = "One launch costs nothing")]
    [TestCase(0, 2, new int[0], 0, TestName = "Nor do two landings")]
    [TestCase(1, 1, new[] { 3 }, 1, TestName = "A launch and a landing in the dark")]
    [TestCase(1, 1, new[] { 2 }, 2, TestName = "They take longer after a lower roll")]
    public void AirOperationsCostSpeed(int launched, int landed, int[] rolls, int points)
    {
        var carrier = Carrier("Enterprise");
        carrier.readyBox.nbAirUnitsLaunched = launched;
        carrier.unreadyBox.nbAirUnitsLanded = landed;

        using (new ScriptedDice(rolls)) carrier.IncreaseAirOperationPts();
        Assert.That(carrier.airOpPts, Is.EqualTo(points));
    }

    [TestCase("Akagi", 1, true)]
    [TestCase("Akagi", 2, false, TestName = "Half of a fleet carrier ends the surprise")]
    [TestCase("Zuiho", 2, true, TestName = "A whole light carrier does not")]
    public void HitsOnFleetCarriersEndTheSurprise(string name, int damage, bool lasts)
    {
        GD.scenario.strategicSurprise = true;
        var carrier = Carrier(name);
        carrier.GetTempDamage(damage);

        carrier.ApplyTempDamage();
        Assert.That(GD.scenario.strategicSurprise, Is.EqualTo(lasts));
    }

    [TestCase("Kamoi", "", "AirOp_NoOpAtSea")]
    [TestCase("Haguro", "", null)]
    [TestCase("Akagi", "MajorFire DestroyedPropulsion", "AirOp_CrippledCarrier")]
    [TestCase("Akagi", "MajorFire DamagedFlightDeck", "AirOp_InopFlightDeck")]
    [TestCase("Akagi", "List", "AirOp_List")]
    public void PlayersLearnWhyNoMissionCanStart(string name, string criticalHits, string? reason)
    {
        var ship = Ship.BuildShipFromName(name)!;
        foreach (string hit in criticalHits.Split(' ')) ship._CriticalDamage.Add("CriticalHit_" + hit);

        Assert.That(ship.ReasonNotToInitMissionsOnThisShip(), Is.EqualTo(reason == null ? null : L.Str(reason)));
    }

    [TestCase("Enterprise", false, 4, 0)]
    [TestCase("Akagi", false, 2, 0)]
    [TestCase("Akagi", true, 1, 0)]
    [TestCase("Zuiho", false, 2, 1)]
    [TestCase("Sangamon", false, 3, 2)]
    public void FightersStayBehind(string name, bool strategicSurprise, int overTheForce, int farAhead)
    {
        GD.scenario.strategicSurprise = strategicSurprise;
        var carrier = Carrier(name);

        Assert.That((carrier.FightersKeptInReserveForCAP(), carrier.FightersKeptForLongRangeCAP()), Is.EqualTo((overTheForce, farAhead)));
    }
}
