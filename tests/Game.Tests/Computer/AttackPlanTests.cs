using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>What the computer's bases strike at, how hard and with whom: the US on Midway, the Japanese at sea.</summary>
public sealed class AttackPlanTests
{
    const int Near = AirGame.OpenSea;

    static LandAirBase Midway => AirGame.Midway;

    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        GD.scenario.aiSide = SideType.Both;
        DiceUtil.Seed(1942);
    }

    [TearDown]
    public void Leave()
    {
        DecisionLog.isOn = false;
        DiceUtil.Seed(1942);
        GD.Clear();
    }

    static void Station(params string[] types)
    {
        foreach (string type in types) Midway.hangarBox.Add(AirGame.Unit(type));
    }

    static Force Seen(int hex, params string[] ships)
    {
        var force = AirGame.Sail(hex, ships);
        force.UpdateLastKnownPositionandDirection();
        force.displayedIntelligence = L4;
        return force;
    }

    // A base with few bombers rolls for carriers (3 dice), transports (2), gun ships (1), nobody in the way, airfields (2), whoever is
    // closest (2) and nothing (2), then for both ranges.
    [TestCase(new[] { 6, 6, 6, 5, 5, 1, 1, 1, 2, 2, 3, 3, 4, 20 }, ExpectedResult = "CV to 14 hexes, then TRS to 30, in part")]
    [TestCase(new[] { 1, 1, 1, 2, 1, 2, 1, 6, 6, 2, 5, 5, 1, 7, 7 }, ExpectedResult = "Airfield to 17 hexes, then Closest to 17, in part")]
    [TestCase(new[] { 1, 1, 1, 1, 1, 1, 1, 1, 2, 2, 1, 1, 6, 6, 1, 1 }, ExpectedResult = "None to 11 hexes, then Closest to 11, in part")]
    public string TheHighestSumTellsWhatToLookFor(int[] rolls)
    {
        using var dice = new ScriptedDice(rolls);
        var table = AirStrike.LandAirBaseAirAttackTableDieRollRange(Midway, 0, 0);
        return $"{table.Priority(1)} to {table.MaxRange(1)} hexes, then {table.Priority(2)} to {table.MaxRange(2)}{(table.Partial(2) ? ", in part" : "")}";
    }

    // The patrol is expected to cost one bomber, the guns two: nobody sets out with less than 4.
    [TestCase(3, ExpectedResult = 0)]
    [TestCase(7, ExpectedResult = 7)]
    [TestCase(12, 6, 4, 1, ExpectedResult = 6.04)]
    [TestCase(12, 1, 2, 1, ExpectedResult = 4.04)]
    [TestCase(12, 7, 8, 1, ExpectedResult = 8)]
    [TestCase(12, 11, 12, 1, ExpectedResult = 12)]
    public double AStrikeIsStrongEnoughOrStaysAtHome(int bombers, params int[] rolls)
    {
        Midway.airAttacksOnThisAirbase = 1;
        Midway.fightersEncounteredWhenAttackingThisAirbase = 2;
        var akagi = Seen(Near, "Akagi").airBase;
        using var dice = new ScriptedDice(rolls);
        return AirStrike.AirAttackStrengthTableL3L4AdjustedAirValueIsPartialTargetAirBaseMinimumEnduranceRequired(akagi, bombers, false, Midway, 12);
    }

    // There and back. A heavy bomber with bombs flies half as far as with fuel, and fuel sinks no ship.
    [TestCase("Akagi", 16, ExpectedResult = 3)]
    [TestCase("Akagi", 24, ExpectedResult = 1)]
    [TestCase("Akagi", 26, ExpectedResult = 0)]
    [TestCase("airfield", 26, ExpectedResult = 1)]
    public int WhoCannotHitTheTargetAddsNoStrength(string target, int endurance)
    {
        Station("SBD", "TBF", "B17", "F4F", "PBY");
        return Midway.AdjustedAirValueForMinimumEndurance(endurance, target == "airfield" ? Midway : Seen(Near, target).airBase);
    }

    /// <summary>The seaplanes of its cruisers don't make a wrecked carrier fit for strikes.</summary>
    [TestCase("", ExpectedResult = true)]
    [TestCase(CriticalHit_DamagedFlightDeck, ExpectedResult = false)]
    public bool OnlyAWorkingDeckSendsAStrike(string damage)
    {
        var carriers = Seen(Near, "Akagi", "Tone");
        if (damage != "") carriers[0]!._CriticalDamage.Add(damage);
        return AirStrike.ForceCouldStrike(carriers);
    }

    /// <summary>For a strike of two bombers. All stay where they are until it takes off.</summary>
    [TestCase("ships", "SBD SBD SBD TBF F4F F4F F4F", 0, ExpectedResult = "SBD TBF")]
    [TestCase("ships", "SBD SBD SBD TBF F4F F4F F4F", 1, ExpectedResult = "F4F SBD TBF")]
    [TestCase("ships", "SBD SBD SBD F4F", 0, ExpectedResult = "SBD SBD")]
    [TestCase("ships", "B17 B26 F4F", 0, ExpectedResult = "B17 B26")]
    [TestCase("ships", "F4F F4F", 1, ExpectedResult = "")]
    [TestCase("ships out of reach", "SBD SBD TBF", 0, ExpectedResult = "")]
    [TestCase("ships, nobody on search", "SBD SBD TBF TBF", 0, ExpectedResult = "TBF")]
    public string AStrikeTakesWhoIsOfUse(string target, string stationed, int patrolExpected)
    {
        Station(stationed.Split(' '));
        if (!target.Contains("search")) Midway.searchBox.Add(AirGame.Unit("SBD"));
        var akagi = Seen(target.Contains("reach") ? Near - 4 : Near, "Akagi").airBase;
        akagi.airAttacksOnThisAirbase = 1;
        akagi.fightersEncounteredWhenAttackingThisAirbase = 2 * patrolExpected;
        Midway.strikeBox.targetAirBaseName = akagi.name;

        DiceUtil.Use(new LoadedDice(1));
        var strike = AirStrike.InitiateStrikeFrom(Midway.strikeBox, akagi, isSimulation: true, longRangeCAP: false)!;
        strike.strikeBox = Midway.strikeBox;
        strike.strength = 2;
        strike.InitiateAirUnits(isProbe: false);

        Assert.That(Midway.hangarBox.count, Is.EqualTo(stationed.Split(' ').Length));
        return string.Join(" ", strike.AirUnits.Select(unit => unit.name).Order());
    }

    /// <summary>At dusk: from the first orders to the last landing it takes eight phases, of which carriers want none in the dark.</summary>
    [Test]
    public void NoPlanCostsAnAircraft()
    {
        const int phasesToLanding = 8;
        int plans = 0;
        for (int turn = 10; turn <= 17; turn++)
        {
            for (int seed = 1; seed <= 20; seed++)
            {
                AirGame.Begin(turn: turn);
                GD.scenario.aiSide = SideType.Both;
                Seen(Near, "Yorktown");
                var akagi = AirGame.Sail(Near - 6, "Akagi").airBase;
                for (int i = 0; i < 6; i++) akagi.Carriers()[0].hangarBox.Add([AirGame.Unit("D3A"), AirGame.Unit("B5N"), AirGame.Unit("A6M")]);

                DiceUtil.Seed(seed);
                AirStrike.CheckAirStrikeFromMandaotyrTarget(akagi, null);
                if (akagi.strikeBox.CountWaitingUnits() == 0) continue;

                Assert.That(GD.GameSequence().WillBeNight(phasesToLanding), Is.False, $"turn {turn}, seed {seed}");
                plans++;
            }
        }
        Assert.That(plans, Is.GreaterThan(0));
    }
}
