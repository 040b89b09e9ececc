namespace Zorvik.Tests;

/// <summary>The computer leads the Japanese fleet and decides who is of no more use.</summary>
public sealed class RetirementTests
{
    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        DiceUtil.Seed(1942);
    }

    [TearDown]
    public void Leave() => GD.Clear();

    [Test]
    public void StragglersGoHomeWithEscortsOfTheirOwn()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Kirishima", "Tone", "Chikuma", "Nowaki", "Arashi", "Hagikaze", "Maikaze", "Kazagumo");
        force.SetTaskForce(17);
        force.autopilotHexNumber = AirGame.Atoll;
        Ship tone = GD.GetShip("Tone")!, nowaki = GD.GetShip("Nowaki")!;
        tone._IsVerySlow = nowaki._IsVerySlow = true;

        Assert.That(force.AICheckForRetiring());
        var home = GD.GetForces().With(other => other != force);
        Assert.That(home.count, Is.EqualTo(1), "both make the same speed");
        Assert.That((home[0]!.isRetiring, force.isRetiring), Is.EqualTo((true, false)));
        Assert.That(home[0]!.autopilotHexNumber, Is.Zero);
        Assert.That((home[0]!.Contains(tone), home[0]!.Contains(nowaki), home[0]!.count), Is.EqualTo((true, true, 4)));
        Assert.That(force.count, Is.EqualTo(4), "nobody sails with both");
        Assert.That((force.TaskForceName(), home[0]!.TaskForceName()), Is.EqualTo(("TF 17", "TG 17.1")));

        Assert.That(force.AICheckForRetiring(), Is.False, "those who stay haven't lost the others in battle");
    }

    [TestCase("Kirishima, Nowaki, Arashi", 6, ExpectedResult = "home")]
    [TestCase("Kirishima, Nowaki, Arashi", 5, ExpectedResult = "stays")]
    [TestCase("Kirishima, Nowaki, Arashi", 6, "Brazil Maru", ExpectedResult = "escorts")]
    [TestCase("Akagi, Nowaki, Arashi", 2, ExpectedResult = "home")]
    public string BeatenForcesGoHome(string ships, int shipsAtFirst, string? convoy = null)
    {
        var force = AirGame.Sail(AirGame.OpenSea, ships.Split(", "));
        force.initialSurfaceShipsNumber = shipsAtFirst;
        if (convoy != null) AirGame.Sail(AirGame.OpenSea + 2, convoy);

        force.AICheckForRetiring();
        return force.isRetiring ? "home" : force.IsEscortingAnotherForce() ? "escorts" : "stays";
    }

    /// <summary>Without bombers only carriers that guard convoys are of use.</summary>
    [TestCase("Akagi", "B5N", ExpectedResult = "stays")]
    [TestCase("Akagi", "A6M", ExpectedResult = "home")]
    [TestCase("Taiyo", "A6M", ExpectedResult = "stays")]
    public string CarriersStayWhileTheyCanStrike(string carrier, string aircraft)
    {
        var force = AirGame.Sail(AirGame.OpenSea, carrier, "Tone", "Nowaki");
        GD.GetShip(carrier)!.hangarBox.Add(AirGame.Unit(aircraft));
        GD.GetShip("Tone")!.hangarBox.Add(AirGame.Unit("E13A"));

        force.AICheckForRetiring();
        return force.isRetiring ? "home" : "stays";
    }

    [Test]
    public void TheEscortGoesToTheLoadedConvoyNearby()
    {
        var escort = AirGame.Sail(AirGame.OpenSea, "Kirishima", "Nowaki");
        AirGame.Sail(AirGame.OpenSea + 8, "Brazil Maru");
        var near = AirGame.Sail(AirGame.OpenSea + 2, "Argentina M.");
        escort.AICheckForEscorting();
        Assert.That((escort.EscortedForce(), near.IsEscortedByAnotherForce()), Is.EqualTo((near, true)));

        near.AICheckForEscorting();
        Assert.That(near.EscortedForce(), Is.Not.EqualTo(near), "whoever escorts himself goes nowhere");

        near.isRetiring = true;
        Assert.That((escort.AICheckForRetiring(), escort.EscortedForce()), Is.EqualTo((true, (Force?)null)));

        escort.initialSurfaceShipsNumber = 4;
        for (int turn = 0; turn < 2; turn++) escort.AICheckForRetiring();
        Assert.That(escort.EscortedForce(), Is.Not.Null, "whoever is beaten goes home with it");
    }

    // In phases: two companies a ship and turn, and a turn to get ready.
    [TestCase(5, true, ExpectedResult = 12)]
    [TestCase(5, false, ExpectedResult = 16)]
    [TestCase(0, true, ExpectedResult = 0)]
    [TestCase(5, true, "in a storm", ExpectedResult = -1)]
    public int UnloadingTakesItsTime(int companies, bool isReady, string circumstance = "")
    {
        var convoy = AirGame.Sail(AirGame.Atoll, "Brazil Maru");
        convoy._Ships[0]._CargoLoaded = companies;
        convoy.readyToUnload = isReady;
        convoy.objective = GD.map.GetObjective("Midway");
        if (circumstance == "in a storm") AirGame.Storm(AirGame.Atoll);
        return convoy.EstimatedUnloadingTime(loading: false);
    }
}
