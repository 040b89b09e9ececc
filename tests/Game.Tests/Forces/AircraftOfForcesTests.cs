namespace Zorvik.Tests;

/// <summary>Ships change their force, forces leave, and nobody forgets the aircraft.</summary>
[NonParallelizable]
public sealed class AircraftOfForcesTests
{
    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        DiceUtil.Seed(1942);
    }

    [TearDown]
    public void Leave()
    {
        DiceUtil.Use(new Random());
        GD.Clear();
    }

    /// <summary>What is aboard or circles above goes along. Only raids have to find another base.</summary>
    [Test]
    public void AForceLeavesTheMapWithItsAircraft()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Yorktown", "Astoria", "Hammann");
        var enterprise = AirGame.Sail(AirGame.OpenSea + 3, "Enterprise");
        var anchorage = GD.SeaPlaneBaseByName("Midway-SandIsland")!;
        (anchorage.isActive, anchorage.side) = (true, SideType.US);
        var airBase = force.airBase;
        AirBaseBox[] boxes =
        [
            GD.GetShip("Yorktown")!.hangarBox, airBase.capBox, airBase.landingBox, airBase.searchBox, airBase.strikeBox, airBase.strikeBox2,
        ];
        foreach (var box in boxes) box.Add(AirGame.Unit("SBD"));
        var raid = OnTheWayHome("SBD");
        var scout = OnTheWayHome("SOC");
        GD.GetShip("Hammann")!.Sink();
        force.CleanUp(false);

        GD.shared.RetireForce(force);
        Assert.That(boxes.Select(box => (box.count, box[0]!.isDestroyed)), Is.All.EqualTo((1, false)));
        foreach (var strike in new[] { raid, scout })
        {
            Assert.That(strike.returnAirBase, Is.EqualTo(enterprise.airBase).Or.EqualTo(AirGame.Midway).Or.EqualTo(anchorage));
            Assert.That((strike.AirUnits[0]!.isDestroyed, AirGame.PlacesOf(strike.AirUnits[0]!)), Is.EqualTo((false, 1)));
        }
        Assert.That(GD.shared.airUnitsLost, Is.Empty);

        AirStrike OnTheWayHome(string type)
        {
            var strike = new AirStrike
            {
                side = SideType.US,
                hexNumber = AirGame.OpenSea,
                startAirBase = airBase,
                returnAirBase = airBase,
                targetAirBase = AirGame.Midway,
                isReturning = true,
            };
            strike.Add(AirGame.Unit(type));
            GD.SetNewAirStrike(strike);
            return strike;
        }
    }
}
