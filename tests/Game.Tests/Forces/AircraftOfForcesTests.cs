namespace Zorvik.Tests;

/// <summary>Ships change their force, forces leave, and nobody forgets the aircraft.</summary>
public sealed class AircraftOfForcesTests
{
    [SetUp]
    public void Begin()
    {
        AirGame.Begin("194208", "Aug-Sept 42");
        DiceUtil.Seed(1942);
    }

    [TearDown]
    public void Leave() => AirGame.Leave();

    /// <summary>Whoever moves a ship moves its hangar. Cargo stays aboard, and pictures of a force take nothing over.</summary>
    [Test]
    public void AircraftAnswerToTheForceTheySailWith()
    {
        var carriers = AirGame.Sail(AirGame.OpenSea, "Yorktown", "Hornet", "Astoria", "Vincennes", "Hammann", "Morris");
        AssertAllAnswer("placed");

        carriers.AddTRS(2, ignoringSeaPlanesCapables: true);
        carriers.AddDD(7, withFullLoad: false);
        GD.GetShip("Morris")!._CargoLoaded = 1;
        carriers.GetAllShips(ship => ship is TRS)[0]._CargoLoaded = 2;
        string cargo = Cargo();
        AssertAllAnswer("drawn");

        Assert.That(carriers.ComplyWithMaxShipsPerForceRule(), Is.False);
        Assert.That(GD.GetForces().Select(force => force.count), Is.EquivalentTo(new[] { 12, 1, 1, 1 }));
        AssertAllAnswer("split by the rule of twelve");

        var others = GD.GetForces().Remove(force => force == carriers);
        carriers.MergeTaskForcesIntoThisOne(others);
        Assert.That((GD.GetForces().count, carriers.count), Is.EqualTo((1, 15)));
        AssertAllAnswer("merged");

        var detached = new Force();
        foreach (string name in new[] { "Hornet", "Vincennes", "Morris" }) carriers.GiveShipTo(detached, GD.GetShip(name)!);
        carriers.DetachTaskForces(new ForceGroup { detached, carriers });
        AssertAllAnswer("detached");

        _ = carriers.Clone();
        _ = carriers.CloneForLog();
        _ = new Force(carriers, true);
        _ = new Force(carriers, false);
        AssertAllAnswer("shown");

        Assert.That(GD.GetForces().Sum(force => force.initialSurfaceShipsNumber), Is.EqualTo(11), "no ship counts as lost");
        Assert.That(Cargo(), Is.EqualTo(cargo));

        static string Cargo() => string.Join(", ", GD.GetShips()
            .Where(ship => ship._HasBeenBroughtIntoPlay && ship._CargoLoaded > 0)
            .Select(ship => $"{ship.name} {ship._CargoLoaded}"));

        static void AssertAllAnswer(string after)
        {
            foreach (var force in GD.GetForces())
                foreach (var ship in force._Ships)
                    Assert.That(ship.GroundBoxes().Select(box => box.airBase), Is.All.SameAs(force.airBase), $"{ship.name}, {after}");
            Assert.That(GD.GetForces().Select(force => force.airBase.Force()), Is.EqualTo(GD.GetForces()), after);
        }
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
        Assert.That(new VictoryItem_DD().Score(SideType.Japanese), Is.EqualTo(1), "the destroyer left behind");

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
