using static Zorvik.Constants;

namespace Zorvik.Tests;

public class ShipDamageTests
{
    [SetUp]
    public void StartAgainstJapaneseComputer()
    {
        GD.Clear();
        var scenario = new Scenario { YYYYMM = "194206", aiSide = SideType.Japanese };
        scenario.options["Option_AdvancedFogOfWar"] = new Option("Option_AdvancedFogOfWar");
        GD.shared.scenario = scenario;
    }

    [TearDown]
    public void Leave()
    {
        GD.SetGameHeader(null);
        GD.Clear();
    }

    static string Short(IEnumerable<string> criticalHits) => string.Join(" ", criticalHits).Replace("CriticalHit_", "");

    static string Short(DamageAndRepairLogEvent log) => Short(log.effect.Split(Separator2, StringSplitOptions.RemoveEmptyEntries));

    // The first roll is the crew's, the second picks the effect.
    [TestCase("Yamato", Weapon_Shell, new[] { 7 }, "", "", "", "", "", TestName = "The crew masters the hit")]
    [TestCase("Yamato", Weapon_Shell, new[] { 8, 3 }, "Turret", "", "turrets 1", "Turret", "", TestName = "A turret is counted, not listed")]
    [TestCase("Hudson", Weapon_Shell, new[] { 10, 3 }, "", "", "AA 20", "", "", TestName = "A destroyer loses light guns and has no critical hit")]
    [TestCase("Hudson", Weapon_Torpedo, new[] { 10, 4, 10 }, "UncontroledFlooding", "UncontroledFlooding", "pending 1", "UncontroledFlooding", "",
        TestName = "A torpedo goes on below the waterline")]
    [TestCase("Haguro", Weapon_Bomb, new[] { 10, 10 }, "MajorFire", "MajorFire AmmunitionExplosion", "pending 1", "AmmunitionExplosion", "MajorFire",
        TestName = "Only the ship's own log knows of the explosion")]
    [TestCase("Haguro", Weapon_Fire, new[] { 10, 7 }, "MajorFire", "MajorFire TorpedoesExplosion", "pending 1", "TorpedoesExplosion", "",
        TestName = "What a fire causes is not seen")]
    [TestCase("Zeilin", Weapon_Bomb, new[] { 10, 13 }, "StructuralDamage", "StructuralDamage", "pending 1", "StructuralDamage", "",
        TestName = "The general table replaces a transport's key")]
    [TestCase("Zeilin", Weapon_Bomb, new[] { 10, 18, 2 }, "ReducedUnloadingCapacity", "ReducedUnloadingCapacity", "", "ReducedUnloadingCapacity", "",
        TestName = "Nothing in the general table leaves it")]
    [TestCase("Enterprise", Weapon_Torpedo, new[] { 10, 6, 1, 8, 12 }, "OilLeak", "OilLeak", "", "OilLeak", "",
        TestName = "Without an effect the hit is drawn anew")]
    [TestCase("Enterprise", Weapon_Torpedo, new[] { 10, 2, 4 }, "", "", "", "", "", TestName = "A hit among the aircraft ends the search")]
    [TestCase("Enterprise", Weapon_Bomb, new[] { 10, 9, 75, 50 }, "DestroyedElevator", "DamagedFlightDeck", "elevators 1", "DestroyedElevator", "",
        TestName = "A lost elevator may take the deck with it")]
    [TestCase("Enterprise", Weapon_Bomb, new[] { 10, 6, 1 }, "MinorFire", "MinorFire", "", "MinorFire", "MajorFire",
        TestName = "A small fire looks large from afar")]
    public void CriticalHitsFallThrough(
        string name, string weapon, int[] rolls, string answer, string list, string counters, string ownLog, string enemyLog)
    {
        var ship = Ship.BuildShipFromName(name)!;
        DamageAndRepairLogEvent own = new(), enemy = new();

        using (new ScriptedDice(rolls))
        {
            string? effect = Ship.CheckCriticalHitAgainstShipCauseFriendlyLogEnemyLog(ship, weapon, own, enemy);
            Assert.That(Short([effect ?? ""]), Is.EqualTo(answer));
        }

        var counted = new (string Name, int Value)[]
        {
            ("pending", ship.tempDamage), ("turrets", ship._DestroyedTurrets), ("elevators", ship.destroyedElevators), ("AA", ship.RatioAADestroyed()),
        };
        Assert.That(Short(ship._CriticalDamage), Is.EqualTo(list));
        Assert.That(string.Join(", ", counted.Where(c => c.Value > 0).Select(c => $"{c.Name} {c.Value}")), Is.EqualTo(counters));
        Assert.That((Short(own), Short(enemy)), Is.EqualTo((ownLog, enemyLog)));
        Assert.That(Short(ship._ObservedCriticalDamage), Is.EqualTo(enemyLog));
    }

    [Test]
    public void AFullDeckExplodesBeforeItIsEmpty()
    {
        var carrier = (Carrier)Ship.BuildShipFromName("Akagi")!;
        var aircraft = AirUnit.BuildAirUnitQuantity("B5N", 3);
        foreach (var unit in aircraft) unit.payLoad = PayLoadType.AirUnitPayload_Torpedo;
        carrier.readyBox.Add(aircraft);

        // The deck is hit. Of its two explosions the first finds the same aircraft again, and theirs do no further harm.
        using (new ScriptedDice(2, 10, 3, 4, 1, 1, 10, 13)) carrier.AircraftHitOnCarrier(Weapon_Shell);

        Assert.That(aircraft.NonDestroyedUnits().count, Is.Zero);
        Assert.That(Short(carrier._CriticalDamage), Is.EqualTo("MajorFire StructuralDamage"));
        Assert.That(GD.GetLogEvents().OfType<DamageAndRepairLogEvent>().Select(Short), Is.EqualTo(["StructuralDamage"]));
    }

    [Test]
    public void AShipLoggedAsRepairedWorksAgain()
    {
        var carrier = Ship.BuildShipFromName("Enterprise")!;
        carrier._IsUsingFullSpeed = true;
        using (new ScriptedDice(10, 6, 50, 10, 15, 10, 15))
        {
            foreach (string weapon in new[] { Weapon_Fire, Weapon_Shell, Weapon_Shell })
                Ship.CheckCriticalHitAgainstShipCauseFriendlyLogEnemyLog(carrier, weapon, new(), new());
        }
        Assert.That((carrier.IsOperative(false), carrier.Speed(false)), Is.EqualTo((false, 2)));

        using (new ScriptedDice(1, 1))
        {
            carrier.PhaseRepair();
            carrier.TurnRepair();
        }
        Assert.That(GD.GetLogEvents().OfType<DamageAndRepairLogEvent>().Select(Short),
            Is.EqualTo(["DamagedFlightDeck_Repaired", "DamagedPropulsion_Repaired"]));
        Assert.That(GD.GetLogEvents().Select(static entry => entry.isMajor), Is.EqualTo([true, false]), "that she can launch again is news");
        Assert.That((carrier.IsOperative(false), carrier.Speed(false)), Is.EqualTo((true, 5)));
    }

    [TestCase(new[] { 1, 2 }, "", false, "MajorFire_Repaired", TestName = "Two good rolls put a major fire out")]
    [TestCase(new[] { 10, 2, 10, 16 }, "MajorFire OilLeak", false, "MajorFire OilLeak", TestName = "One bad roll lets it spread")]
    [TestCase(new[] { 10, 10 }, "MajorFire", true, "Scuttled_Fire", TestName = "Two bad rolls scuttle the ship")]
    public void FireIsFoughtAtTheEndOfTheTurn(int[] rolls, string list, bool isSunk, string told)
    {
        GD.scenario.aiSide = SideType.US;
        var ship = Ship.BuildShipFromName("Haguro")!;
        ship.SetFire(true);

        using (new ScriptedDice(rolls)) ship.TurnRepair();
        Assert.That((Short(ship._CriticalDamage), ship.IsSunk()), Is.EqualTo((list, isSunk)));
        Assert.That(Short(GD.GetLogEvents().OfType<DamageAndRepairLogEvent>().Single()), Is.EqualTo(told));
    }

    /// <summary>It happens on the device of the one player, and is news for the other.</summary>
    [Test]
    public void BothPlayersLearnWhichOfTheirShipsWereScuttled()
    {
        GD.SetGameHeader(new GameHeader { players = [ThisDevice.Plays(SideType.US)] });
        foreach (string name in new[] { "Haguro", "Portland" })
        {
            var ship = Ship.BuildShipFromName(name)!;
            ship.SetFire(true);
            using (new ScriptedDice(10, 10)) ship.TurnRepair();
        }
        Assert.That(GD.GetLogEvents().Select(static entry => (entry.side, entry.isMajor)), Is.EqualTo([(SideType.Japanese, true), (SideType.US, true)]));
    }

    [TestCase(3, 3, 1)]
    [TestCase(5, 2, 0)]
    [TestCase(4, 0, 0)]
    public void DamageCountsUpToTheLastHitPoint(int before, int pending, int counted)
    {
        var carrier = Ship.BuildShipFromName("Akagi")!;
        carrier.hangarBox.Add(AirUnit.BuildAirUnit("A6M"));
        carrier.GetDamage(before);
        carrier.GetTempDamage(pending);

        Assert.That(carrier.ApplyTempDamage(), Is.EqualTo(counted));
        Assert.That((carrier.damage, carrier.tempDamage), Is.EqualTo((before + pending, 0)));
        Assert.That(carrier.GroundedAirUnits().count, Is.Zero, "the aircraft go down with the ship");
    }

    [TestCase("Haguro", "", false, 3, 5)]
    [TestCase("Maryland", "", false, 2, 2)]
    [TestCase("Haguro", CriticalHit_DamagedPropulsion, false, 2, 2)]
    [TestCase("Maryland", CriticalHit_DamagedPropulsion, false, 1, 1)]
    [TestCase("Haguro", CriticalHit_DestroyedPropulsion, false, 0, 0)]
    [TestCase("Gato", "", true, 3, 3)]
    [TestCase("Gato", CriticalHit_DestroyedPropulsion, false, 1, 1, TestName = "By day a submarine creeps, whatever has hit it")]
    public void EnginesGiveSpeed(string name, string criticalHit, bool atNight, int cruising, int full)
    {
        GD.scenario.startTurn = atNight ? 1 : 8;
        var ship = Ship.BuildShipFromName(name) ?? Ship.BuildShipFromClass(name)!;
        ship._CriticalDamage.Add(criticalHit);

        int atCruisingSpeed = ship.Speed(false);
        ship._IsUsingFullSpeed = true;
        Assert.That((atCruisingSpeed, ship.Speed(false)), Is.EqualTo((cruising, full)));
    }

    [Test]
    public void LostCarriersMakeTheComputersFleetThinkOfHome()
    {
        Ship.LoadAllShips();
        Ship akagi = GD.GetShip("Akagi")!, kaga = GD.GetShip("Kaga")!, enterprise = GD.GetShip("Enterprise")!;
        foreach (var carrier in new[] { akagi, kaga, enterprise }) carrier._HasBeenBroughtIntoPlay = true;
        kaga._CriticalDamage.Add(CriticalHit_DestroyedFlightDeck);

        Ship.SnapshotStateOfCarriers();
        foreach (var carrier in new[] { akagi, kaga, enterprise }) carrier.Sink();
        Ship.CheckFleetRetirementIncreaseFromCarrierStateSnapshot();

        // Kaga was lost to the fleet before, and the player decides for himself.
        Assert.That(GD.scenario.fleetRetirementIndex, Is.EqualTo(new Dictionary<SideType, int> { [SideType.Japanese] = 34, [SideType.US] = 0 }));
    }

    [Test]
    public void WithTheLastDeckStrikesHaveToLandElsewhere()
    {
        AirGame.Begin();
        var airBase = AirGame.Sail(AirGame.OpenSea, "Akagi", "Kaga").airBase;
        airBase.strikeBox.Add(AirGame.Unit("B5N"));

        var akagi = GD.GetShip("Akagi")!;
        akagi.GetTempDamage(akagi.HP());
        akagi.ApplyTempDamage();
        Assert.That((airBase.strikeBox.count, airBase.landingBox.count), Is.EqualTo((1, 0)), "Kaga still has a deck");

        using (new ScriptedDice(10, 6, 10))
            Ship.CheckCriticalHitAgainstShipCauseFriendlyLogEnemyLog(GD.GetShip("Kaga")!, Weapon_Shell, new(), new());
        Assert.That((airBase.strikeBox.count, airBase.landingBox.count), Is.EqualTo((0, 1)));
    }

    [Test]
    public void TheEnemySeesWhatItBelieves()
    {
        var cruiser = Ship.BuildShipFromName("Haguro")!;
        cruiser.observedName = "Kongo";
        cruiser.observedDamage = 4;
        cruiser._CriticalDamage.AddRange([CriticalHit_OilLeak, CriticalHit_DestroyedPropulsion]);

        Assert.That((cruiser.DisplayedAsClass<BB>(), cruiser.ObservedClone()!.name, cruiser.ObservedHP()), Is.EqualTo((true, "Kongo", 1)));
        Assert.That((cruiser.IsCrippled(true), cruiser.IsCrippled(false)), Is.EqualTo((false, true)));
        cruiser.UpdateObservedCriticalDamage();
        Assert.That(Short(cruiser.VisibleCriticalDamageObservableByside(SideType.US)), Is.EqualTo("DestroyedPropulsion"));

        cruiser.SinkObserved();
        Assert.That((cruiser.IsObservedAsSunk(), cruiser.IsSunk()), Is.EqualTo((true, false)));
        Assert.That(cruiser.Silouhette(), Does.EndWith("Sunk"));
    }

    [Test]
    public void WithoutFogEverybodySeesAShipGoDown()
    {
        GD.scenario.options.Clear();
        var cruiser = Ship.BuildShipFromName("Haguro")!;
        cruiser.GetDamage(1);
        Assert.That((cruiser.ObservedClone()!.HP(), cruiser.SeenByEnemy()!.HP()), Is.EqualTo((cruiser.HpInitial(), cruiser.HpInitial())));

        cruiser.Sink();
        Assert.That((cruiser.ObservedClone()!.IsSunk(), cruiser.SeenByEnemy()!.IsSunk()), Is.EqualTo((true, true)));
    }

    // The computer's own ships: hit points lost, points claimed by the enemy, who looks, and both answers.
    [TestCase("Akagi", 0, 9, SideType.US, true, false)]
    [TestCase("Akagi", 0, 9, SideType.Japanese, true, true)]
    [TestCase("Akizuki", 1, 0, SideType.US, false, true)]
    [TestCase("Akizuki", 1, 0, SideType.Japanese, false, false)]
    [TestCase("Akizuki", 0, 1, SideType.US, true, false)]
    public void BeliefSinksNoShip(string name, int damage, int claims, SideType viewer, bool isOperative, bool isSeenAsOperative)
    {
        var ship = Ship.BuildShipFromName(name)!;
        ship.GetDamage(damage);
        ship.observedDamage = claims;

        using (GD.SeenBy(viewer))
            Assert.That((ship.IsOperative(false), ship.IsOperative(true)), Is.EqualTo((isOperative, isSeenAsOperative)));
    }

    [Test]
    public void WhoPlaysBothSidesSeesShipsAsTheyAre()
    {
        GD.SetGameHeader(new GameHeader { gameType = GameType.Online, activeSide = SideType.Both });
        var cruiser = Ship.BuildShipFromName("Haguro")!;
        cruiser.observedName = "Kongo";
        cruiser._CriticalDamage.Add(CriticalHit_DestroyedPropulsion);

        Assert.That(cruiser.ObservedClone(), Is.SameAs(cruiser));
        Assert.That(cruiser.IsCrippled(true), Is.True);

        // Heavy damage is the exception: it goes by what the enemy has counted.
        cruiser._CriticalDamage.Clear();
        cruiser.GetDamage(3);
        Assert.That((cruiser.IsHeavyDamaged(true), cruiser.IsHeavyDamaged(false)), Is.EqualTo((false, true)));
    }

    [TestCase("Maryland", 2, 50, 8, 8, TestName = "Half of the turrets")]
    [TestCase("Maryland", 4, 0, 5, 5, TestName = "Secondary guns alone")]
    [TestCase("Maryland", 4, 90, 1, 1, TestName = "The last secondary guns")]
    [TestCase("Tama", 0, 50, 3, 2, TestName = "A small ship needs both")]
    [TestCase("Haguro", 0, 0, 8, 6, TestName = "A cruiser ashore")]
    [TestCase("Swan", 0, 0, 0, 0, TestName = "No guns at all")]
    public void GunsFadeWithTurretsAndLightGuns(string name, int turretsLost, int lightGunsLost, int atSea, int ashore)
    {
        var ship = Ship.BuildShipFromName(name)!;
        ship._DestroyedTurrets = turretsLost;
        ship.SetRatioAADestroyed(lightGunsLost);

        Assert.That((ship.SurfaceFactors(), ship.ShoreBombardment()), Is.EqualTo((atSea, ashore)));
    }

    [Test]
    public void CopiesShareWhatABattleStillFills()
    {
        foreach (string name in new[] { "Haguro", "Akagi" })
        {
            var ship = Ship.BuildShipFromName(name)!;
            ship.GetDamage(2);
            ship.propulsionDamage = 1;
            ship._CriticalDamage.Add(CriticalHit_List);

            var copy = ship.Clone();
            ship._TargetedByShips.Add("Hudson");
            ship._CriticalDamage.Clear();

            Assert.That((copy.damage, Short(copy._CriticalDamage)), Is.EqualTo((2, "List")));
            Assert.That(copy._TargetedByShips, Is.EqualTo(["Hudson"]));
            Assert.That(copy.propulsionDamage, Is.EqualTo(ship is Carrier ? 0 : 1));
        }
    }
}
