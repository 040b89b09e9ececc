/*
 * Checks how air bases on land, on the water and aboard task forces handle landings, fuel,
 * evacuation, saving and copying for prediction. The game state is static, so AirGame.Begin builds
 * a fresh war before each test and AirGame.Leave clears it afterwards. Within a test, ships must
 * sail before their force can be looked up as a base. Tests set fields and fill boxes directly,
 * call the base, then compare its answer or its changed state. The copy test runs through
 * WorkWithACopy and Describe, which compare whole bases as XML text.
 */
using System.Runtime.CompilerServices;
using System.Xml.Linq;

namespace Zorvik.Tests;

public sealed class AirBaseTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => AirGame.Leave();

    /// <summary>A scout that may fly so many hexes too far comes down by day or, three phases from now, by night.</summary>
    [TestCase("Midway", 0, false, ExpectedResult = 0)]
    [TestCase("Midway", 5, false, ExpectedResult = 100)]
    [TestCase("Midway", 0, true, ExpectedResult = 20)]
    [TestCase("Force1", 4, true, ExpectedResult = 82)]
    [TestCase("cratered", 1, false, ExpectedResult = 37)]
    [TestCase("cratered", 2, true, ExpectedResult = 60)]
    [TestCase("Midway-SandIsland", 0, true, ExpectedResult = 0)]
    public int CrashesOf100(string place, int hexesTooFar, bool atNight)
    {
        AirGame.Sail(AirGame.OpenSea, "Yorktown");
        if (place == "cratered") AirGame.Midway.damage = 5;
        // One turn before dark: the call is made in daylight, but the landing it judges falls at
        // night.
        if (atNight) GD.GameSequence().turn = GD.GameSequence().FirstNightTurn() - 1;
        // Must follow Sail, since "Force1" is the Yorktown's force and exists only once it is in
        // play. "cratered" names no base; it means Midway with damage 5.
        var airBase = GD.AirBaseByName(place == "cratered" ? "Midway" : place)!;
        return airBase.ChancesOfCrashingDuringLanding(AirGame.Unit("PBY"), 4, 48 + hexesTooFar, 0, null);
    }

    /// <summary>A returning strike belongs to both answers; a patrol does not land soon, and seaplanes look after themselves.</summary>
    [Test]
    public void UnitsInTheAirAreFoundByTheNameOfTheirBase()
    {
        var midway = AirGame.Midway;
        var (patrol, scout) = (AirGame.Unit("F4F"), AirGame.Unit("PBY"));
        midway.capBox.Add(patrol);
        midway.searchBox.Add(scout);
        var (raid, transfer) = (AirGame.Unit("B17"), AirGame.Unit("B26"));
        // A second object with the same name, as after loading a game. The strikes below are found
        // only if bases are compared by name and not by reference.
        var sameBaseReadAgain = new LandAirBase { name = "Midway" };
        foreach (var unit in new[] { raid, transfer })
        {
            var strike = new AirStrike { startAirBase = sameBaseReadAgain, returnAirBase = sameBaseReadAgain, isTransferMission = unit == transfer };
            strike.Add(unit);
            GD.SetNewAirStrike(strike);
        }

        // The transfer is missing here though it names Midway as its return base, and so is the
        // patrol. The next answer takes both in and drops the PBY.
        Assert.That(midway.AirborneUnits(), Is.EquivalentTo(new[] { raid, scout }));
        Assert.That(midway.AirBorneUnitsButSeaPlanes(), Is.EquivalentTo(new[] { raid, transfer, patrol }));
    }

    /// <summary>What two carriers can do after this has happened to the Yorktown, the only one with radar.</summary>
    [TestCase("", ExpectedResult = "48 places, 48 later, radar")]
    [TestCase("CriticalHit_DamagedFlightDeck", ExpectedResult = "24 places, 48 later, radar")]
    [TestCase("CriticalHit_DestroyedFlightDeck", ExpectedResult = "24 places, 24 later, radar")]
    [TestCase("sunk", ExpectedResult = "24 places, 24 later, no radar")]
    public string ATaskForceIsWorthItsDecks(string damage)
    {
        var airBase = AirGame.Sail(AirGame.OpenSea, "Yorktown", "Hornet").airBase;
        var yorktown = GD.GetShip("Yorktown")!;
        // Each carrier brings 24 places. A damaged deck costs the Yorktown hers only for now (24,
        // later 48), a destroyed one for good (24, later 24), and sinking takes the radar as well.
        if (damage == "sunk") yorktown.Sink();
        else if (damage != "") yorktown._CriticalDamage.Add(damage);

        // Without this the Hornet's radar would still answer for the force in the "sunk" case.
        GD.GetShip("Hornet")!._CriticalDamage.Add("CriticalHit_AirRadar");
        int now = airBase.OperationalFlightDeckCapacity(false), later = airBase.OperationalFlightDeckCapacityIgnoringTempIssues(false);
        return $"{now} places, {later} later, {(airBase.HasAirRadar() ? "radar" : "no radar")}";
    }

    [TestCase("Midway")]
    [TestCase("Force1")]
    public void ACopyLeavesTheBaseAlone(string name)
    {
        // The state below is set to uncommon values, so that a field the copy forgets shows up as
        // a difference in the XML.
        var yorktown = GD.GetShip("Yorktown")!;
        yorktown.hangarBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 9));
        AirGame.Sail(AirGame.OpenSea, "Yorktown");
        var midway = AirGame.Midway;
        midway.runways = 2;
        midway.initialShoreDefenseGuns = 10;
        midway.shoreDefenseGuns = 8;
        midway.GetDamage(3);
        midway.SetFuelPoints(40);
        midway.hangarBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 9));
        midway.readyBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 6));
        midway.readyBox.nbAirUnitsLaunched = 2;

        var airBase = GD.AirBaseByName(name)!;
        string before = Describe(airBase);
        var copy = WorkWithACopy(airBase, before);

        // Ten phases of work on the copy must leave no trace in the real base, nor enter its
        // losses in the shared list.
        Assert.That(Describe(airBase), Is.EqualTo(before));
        Assert.That(GD.shared.airUnitsLost, Is.Empty);
        // A weak reference does not keep its target alive, so after a full collection the copy
        // survives only if a list, event or cache of the game still refers to it.
        GC.Collect();
        Assert.That(copy.IsAlive, Is.False, "something still holds the copy");
    }

    // On its own, so that no variable of the test keeps the copy.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference WorkWithACopy(AirBase airBase, string before)
    {
        // Prediction mode has to be on before the copy is made and stay on until the crew has
        // finished.
        GD.shared.StartPredictionMode();
        var copy = airBase.CloneForPrediction()!;
        Assert.That(Describe(copy), Is.EqualTo(before));

        DiceUtil.Seed(1942);
        // For a land base the cast gives null, so the crew gets no carrier; for a force it works
        // on the first one.
        var crew = new Crew(copy, (copy as CarrierAirBase)?.Carriers()[0]);
        for (int phase = 0; phase < 10; phase++)
        {
            crew.WorkOnePhase(deckPlaces: 8);
            crew.EndPhase();
        }
        // Guards the test itself: a crew that launched nothing would leave the real base unchanged
        // without proving anything.
        Assert.That(crew.WorkDone, Does.Contain(Work.Launch));
        GD.shared.StopPredictionMode();
        return new WeakReference(copy);
    }

    /// <summary>All that is saved of the base, without the number by which a copied force is told from its original.</summary>
    static string Describe(AirBase airBase)
    {
        // A land base is described by its own XML. For a force, the hangar, servicing, ready and
        // unready boxes of each carrier are appended, so that a change aboard a ship is noticed
        // too.
        if (airBase is not CarrierAirBase ships) return airBase.ToXML();

        var decks = ships.Carriers().Select(ship => ship.hangarBox.ToXML() + ship.servicingBox.ToXML() + ship.readyBox.ToXML() + ship.unreadyBox.ToXML());
        return ships.ToXML().Replace($"forceNumber=\"{ships.forceNumber}\"", "") + string.Concat(decks);
    }

    [Test]
    public void HostileNamesSurviveSaving()
    {
        // Holds the characters XML reserves: double quote, apostrophe, ampersand and both angle
        // brackets.
        const string hostile = "\"Salt & Pepper\" <Lagoon> 'A'";
        var land = new LandAirBase { name = hostile, type = hostile, linkedSeaPlaneBaseName = hostile, status = hostile };
        var sea = new SeaPlaneBase { name = hostile };
        var ships = AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase;
        foreach (var airBase in new AirBase[] { land, sea, ships })
        {
            var unit = AirGame.Unit("SBD");
            unit.originCV = hostile;
            foreach (var box in new[] { airBase.strikeBox, airBase.strikeBox2 })
            {
                box.targetAirBaseName = box.returnAirBaseName = hostile;
                box.waypointAirBase = box.returnWaypointAirBase = land;
            }
            foreach (var box in new AirBaseBox[] { airBase.capBox, airBase.landingBox, airBase.strikeBox, airBase.searchBox, airBase.aswBox })
                box.Add(unit);
            (airBase as FixedAirBase)?.readyBox.Add(unit);

            // Parsing throws if a name was written unescaped, and it turns escapes back into
            // characters, so the values can be compared with the plain string.
            var element = XElement.Parse(airBase.ToXML());
            string[] names = ["name", "type", "status", "linkedSeaPlaneBaseName", "targetAirBaseName", "returnAirBaseName", "waypointAirBase", "returnWaypointAirBase", "ocv"];
            var saved = element.DescendantsAndSelf().Attributes().Where(attribute => names.Contains(attribute.Name.LocalName)).ToList();
            // The count shows that nothing was left out. Land: 4 attributes of its own, 4 for each
            // of two strike boxes and 6 units' ocv, 18 in all. The seaplane base has 2 of its own,
            // so 16. The force adds none of its own and has no ready box here: 8 + 5 = 13.
            Assert.That(saved, Has.Count.EqualTo(airBase == land ? 18 : airBase == sea ? 16 : 13));
            // "OK" is let through for a status this test has not set.
            Assert.That(saved.Where(attribute => attribute.Value != hostile && attribute.Value != "OK"), Is.Empty);
        }
    }

    [Test]
    public void AnAbandonedBaseSendsAwayWhoeverFindsAPlace()
    {
        var midway = AirGame.Midway;
        var (fighter, bomber, wreck) = (AirGame.Unit("F4F"), AirGame.Unit("SBD"), AirUnit.BuildAirUnitDamaged("F4F")!);
        midway.hangarBox.Add(new AirUnitGroup(new[] { fighter, bomber, wreck }));
        midway.status = "Abandonned";
        DiceUtil.Seed(1942);

        midway.Evacuate();
        Assert.That((fighter.missionType, bomber.missionType), Is.EqualTo((AirOpMissionType.HangarBox, AirOpMissionType.SearchBox)),
            "with nowhere to go, bombers look out");

        var strip = new LandAirBase { name = "Kure", hexNumber = AirGame.Atoll + 4, type = "Fighter", isActive = true };
        GD.map.AddLandAirBase(strip);
        midway.preferredLandAirBaseNamesToRebaseTo.Add("Kure");
        // The first call sent the bomber out to search, so it is reset before the base is asked
        // again.
        bomber.ResetMissionNumber();
        GD.GameSequence().turn = 1;
        midway.Evacuate();
        Assert.That(midway.strikeBox.targetAirBaseName, Is.Null, "nobody leaves at night");

        GD.GameSequence().turn = 8;
        midway.Evacuate();
        Assert.That(midway.strikeBox.targetAirBaseName, Is.EqualTo("Kure"));
        // The strip is of type "Fighter": the healthy fighter leaves for it, while the bomber and
        // the damaged fighter get no mission.
        Assert.That(new[] { fighter, bomber, wreck }.Select(unit => unit.missionType),
            Is.EqualTo(new[] { AirOpMissionType.StrikeBox, AirOpMissionType.None, AirOpMissionType.None }));
        Assert.That(fighter.targetPayLoad, Is.EqualTo(PayLoadType.AirUnitPayload_Transfer));
    }

    [TestCase(AirOpMissionType.StrikeBox2, null, ExpectedResult = 2)]
    [TestCase(AirOpMissionType.StrikeBox2, "at sea", ExpectedResult = 0)]
    [TestCase(AirOpMissionType.StrikeBox2, "gone", ExpectedResult = 2)]
    [TestCase(AirOpMissionType.CAPBox, null, ExpectedResult = 0)]
    public int UnitsThatWaitForATarget(AirOpMissionType mission, string? target)
    {
        var enemy = AirGame.Sail(AirGame.OpenSea, "Akagi");
        enemy.hasBeenRemovedFromPlay = target == "gone";
        foreach (var unit in AirUnit.BuildAirUnitQuantity("SBD", 2))
        {
            unit.missionType = mission;
            // The units still stand in the hangar; their mission type alone says which box they
            // are meant for.
            AirGame.Midway.hangarBox.Add(unit);
        }
        // The target is kept by name, so a force removed from play can still be named here. It
        // counts as no target, and both units wait again.
        AirGame.Midway.strikeBox2.SetTargetAirBaseName(target == null ? null : enemy.airBase.name);
        return AirGame.Midway.CountUnitsWithoutTarget();
    }

    [Test]
    public void PatrolsTakeOffInPairsOnOneMeasureOfFuel()
    {
        var midway = AirGame.Midway;
        midway.SetFuelPoints(10);
        var fighter = AirGame.Unit("F4F");
        // The spread runs the lambda once per entry, in order, so the array is the fuel level
        // after each step.
        int[] afterEach = [.. new[] { false, false, false, true, true, true, true, false }.Select(takenBack =>
        {
            midway.ExpandFuelToTakeOff(fighter, CAPMission: true, takenBack);
            return midway.fuelPoints;
        })];
        // The first and third take-offs cost a point, the second flies on the first one's. Taking
        // back three returns both points; a fourth, with nothing left to undo, gives nothing, and
        // the take-off after it is free.
        Assert.That(afterEach, Is.EqualTo(new[] { 9, 9, 8, 9, 9, 10, 10, 10 }));

        // Outside a patrol the fighter is charged without a partner; the three together use 6 of
        // the 10 points.
        midway.ExpandFuelToTakeOff(AirGame.Unit("B17"), CAPMission: false, reverse: false);
        midway.ExpandFuelToTakeOff(AirGame.Unit("SBD"), CAPMission: false, reverse: false);
        midway.ExpandFuelToTakeOff(fighter, CAPMission: false, reverse: false);
        Assert.That(midway.fuelPoints, Is.EqualTo(4));
    }

    [Test]
    public void NamesMatchExactlyOrNotAtAll()
    {
        Assert.That(LandAirBase.BuildLandAirbase("Port Moresby"), Is.TypeOf<PortMoresby>());
        // TypeOf demands the exact class, so a name in the wrong case must give the plain base and
        // not the special one.
        Assert.That(LandAirBase.BuildLandAirbase("port moresby"), Is.TypeOf<LandAirBase>());
        Assert.That(SeaPlaneBase.BuildSeaPlaneBase("Tulagi"), Is.TypeOf<Tulagi>());
        // An existing type that is no seaplane base must not be built from its name.
        Assert.That(SeaPlaneBase.BuildSeaPlaneBase("System.String"), Is.Null);
    }
}
