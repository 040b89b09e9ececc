/*
 * Checks who defends a base from the air, when the computer sends its patrol against a raid, and
 * where units without a base find refuge. Each test places ships and units in the war built by
 * AirGame.Begin, asks one base or the static search, and compares the answer. Rolls come from
 * ScriptedDice in a using block, so the script ends with the call that needed it.
 */
namespace Zorvik.Tests;

public sealed class AirDefenceTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => GD.Clear();

    /// <summary>Escorts that have just taken off and a port's own patrol defend the ships too; who has no ammunition left does not.</summary>
    [Test]
    public void WhoeverIsAboveDefendsTheBase()
    {
        var ships = AirGame.Sail(AirGame.Atoll, "Yorktown").airBase;
        var (patrol, empty, escort, bomber) = (AirGame.Unit("F4F"), AirGame.Unit("F4F"), AirGame.Unit("F4F"), AirGame.Unit("TBF"));
        empty.isOutOfA2AAmmunition = true;
        ships.capBox.Add(new AirUnitGroup(new[] { patrol, empty }));
        ships.strikeBox2.Add(new AirUnitGroup(new[] { escort, bomber }));

        var (portPatrol, visitor, wreck) = (AirGame.Unit("F4F"), AirGame.Unit("P38"), AirUnit.BuildAirUnitDamaged("P38")!);
        AirGame.Midway.capBox.Add(portPatrol);
        var longRangePatrol = new AirStrike { side = SideType.US, hexNumber = AirGame.Atoll, targetAirBase = ships, isLongRangeCAPMission = true };
        longRangePatrol.Add(visitor);
        longRangePatrol.Add(wreck);
        GD.SetNewAirStrike(longRangePatrol);

        // Order matters in this comparison: own patrol, escorts from the strike box, long-range
        // patrol, then the port's patrol in the same hex. The bomber is in neither list; true adds
        // only the unit without ammunition and the damaged visitor.
        Assert.That(ships.CAPUnitsOverTheBaseIncludingDestroyedUnits(false), Is.EqualTo(new[] { patrol, escort, visitor, portPatrol }));
        Assert.That(ships.CAPUnitsOverTheBaseIncludingDestroyedUnits(true), Is.EqualTo(new[] { patrol, empty, escort, visitor, wreck, portPatrol }));
        Assert.That(AirGame.Midway.CAPUnitsOverTheBaseIncludingDestroyedUnits(false), Is.EqualTo(new[] { portPatrol }), "the ships keep theirs");
    }

    /// <summary>The computer may hold its fighters back from a raid with many more; a human player decides for himself.</summary>
    [TestCase("Midway", 4, 1, 75, ExpectedResult = false)]
    [TestCase("Midway", 4, 1, 76, ExpectedResult = true)]
    [TestCase("Midway", 3, 1, 50, ExpectedResult = false)]
    [TestCase("Midway", 5, 2, 25, ExpectedResult = false)]
    [TestCase("Midway", 3, 2, 1, ExpectedResult = true)]
    [TestCase("Midway", 1, 0, 75, ExpectedResult = false)]
    [TestCase("Midway", 0, 1, 0, ExpectedResult = true)]
    [TestCase("Atago", 4, 1, 51, ExpectedResult = true)]
    [TestCase("Atago", 3, 1, 25, ExpectedResult = false)]
    [TestCase("Akagi", 9, 1, 0, ExpectedResult = true)]
    [TestCase("Yorktown", 9, 1, 0, ExpectedResult = true)]
    public bool ThePatrolEngages(string place, int attackers, int defenders, int roll)
    {
        // The computer plays the Japanese, so Midway must change sides before its patrol can be
        // held back.
        AirGame.Midway.side = SideType.Japanese;
        AirBase airBase = place == "Midway" ? AirGame.Midway : AirGame.Sail(AirGame.OpenSea, place).airBase;
        // The bombers on both sides are the same in every case; only the numbers of fighters vary.
        var raid = AirUnit.BuildAirUnitQuantity("F6F", attackers) + AirUnit.BuildAirUnitQuantity("TBF", 3);
        var patrol = AirUnit.BuildAirUnitQuantity("A6M", defenders) + AirUnit.BuildAirUnitQuantity("D4Y", 1);

        // Roll 0 scripts no dice, for cases decided without one. At four to one Midway holds back
        // on 75 and engages on 76, while the Atago already engages on 51.
        using (roll > 0 ? new ScriptedDice(roll) : new ScriptedDice())
            return airBase.ShouldCommitCAPWithDefendingAirUnitsAgainstAttackingAirUnits(patrol, raid);
    }

    /// <summary>Units without a base look for the nearest: ships before a field, and neither when it is wrecked.</summary>
    [TestCase("", 20, ExpectedResult = "Force1")]
    [TestCase("deck under repair", 20, ExpectedResult = "Midway")]
    [TestCase("decks lost", 20, ExpectedResult = "Midway")]
    [TestCase("decks lost", 2, ExpectedResult = "none")]
    [TestCase("decks lost, field cratered", 20, ExpectedResult = "Midway")]
    public string TheNearestRefuge(string when, int range)
    {
        // The search starts in this very hex, three from Midway. The Akagi lies here too, and must
        // be passed over as an enemy.
        AirGame.Sail(AirGame.Atoll - 3, "Yorktown");
        AirGame.Sail(AirGame.Atoll - 3, "Akagi");
        if (when.StartsWith("deck under")) GD.GetShip("Yorktown")!._CriticalDamage.Add("CriticalHit_DamagedFlightDeck");
        // The prefix also matches the last case, which loses the decks and craters the field.
        // Midway is still the answer there: damage 5 does not rule it out.
        if (when.StartsWith("decks lost")) GD.GetShip("Yorktown")!._CriticalDamage.Add("CriticalHit_DestroyedFlightDeck");
        if (when.EndsWith("cratered")) AirGame.Midway.damage = 5;

        // One roll at range 2, where Midway is out of reach, and two at range 20. All are 50, so
        // no place is favoured by luck.
        using (new ScriptedDice([.. Enumerable.Repeat(50, range < 3 ? 1 : 2)]))
            return AirBase.NearestFriendlyAirBaseWithinRangeFromHexIgnoreThisSide(range, AirGame.Atoll - 3, null, SideType.US)?.name ?? "none";
    }
}
