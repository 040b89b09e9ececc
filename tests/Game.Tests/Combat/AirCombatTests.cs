namespace Zorvik.Tests;

/// <summary>The patrol and the guns that meet a raid before it attacks.</summary>
public sealed class AirCombatTests
{
    const int NothingHappens = 100;

    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => AirGame.Leave();

    /// <summary>The rolls with which the patrol hits somebody. Those below them would cost two units, which spares a single one.</summary>
    [TestCase("SBD", "A6M", ExpectedResult = "1-40")]
    [TestCase("SBD", "A6M", 1, ExpectedResult = "1-35", Description = "in clouds")]
    [TestCase("SBD", "A6M", 2, ExpectedResult = "1-25", Description = "in rain")]
    [TestCase("SBD", "A6M", 4, ExpectedResult = "1-40", Description = "in a storm, as in clear weather")]
    [TestCase("SBD F4F", "A6M", ExpectedResult = "1-40")]
    [TestCase("SBD SBD F4F F4F", "A6M", ExpectedResult = "1-35", Description = "all escorts go where the patrol is")]
    [TestCase("SBD", "A6M A6M", ExpectedResult = "11-55")]
    [TestCase("SBD SBD", "A6M A6M", ExpectedResult = "1-40", Description = "one for each bomber")]
    [TestCase("SBD", "A6M A6M:empty", ExpectedResult = "1-40")]
    [TestCase("SBD", "SBD", ExpectedResult = "1-15", Description = "a patrol of bombers")]
    [TestCase("F4F", "A6M", ExpectedResult = "1-40", Description = "a sweep")]
    [TestCase("SBD", "A6M:empty", ExpectedResult = "none")]
    public string ThePatrolHits(string raid, string patrol, int clouds = 0)
    {
        AirGame.Storm(AirGame.OpenSea, clouds);
        return RollsOfHundred.With(patrolsRoll =>
        {
            var (attackers, defenders) = (Group(raid), Group(patrol));
            Fight(attackers, defenders, patrolsRoll, NothingHappens);
            return attackers.Has(WasHit);
        });
    }

    [TestCase("SBD", "A6M", ExpectedResult = "hits 11-25, loses formation 26-45")]
    [TestCase("SBD F4F", "A6M", ExpectedResult = "hits 1-25, loses formation 26-45")]
    [TestCase("F4F", "A6M", ExpectedResult = "hits 1-25, loses formation none")]
    public string TheRaidDefendsItself(string raid, string patrol)
    {
        string hits = RollsOfHundred.With(raidsRoll => Patrol(raidsRoll).Defenders.Has(WasHit));
        return $"hits {hits}, loses formation {RollsOfHundred.With(raidsRoll => Patrol(raidsRoll).Attackers.Has(unit => unit.isConfused))}";

        (AirUnitGroup Attackers, AirUnitGroup Defenders) Patrol(int raidsRoll)
        {
            var (attackers, defenders) = (Group(raid), Group(patrol));
            Fight(attackers, defenders, NothingHappens, raidsRoll);
            return (attackers, defenders);
        }
    }

    /// <summary>The patrol's table is read first. Whatever is rolled later only decides how badly somebody was hit.</summary>
    static void Fight(AirUnitGroup attackers, AirUnitGroup defenders, int patrolsRoll, int raidsRoll)
    {
        DiceUtil.Use(new PairsOfTableRolls(patrolsRoll, raidsRoll));
        CAP.ResolveAirBattleBetweenAndInBattle(attackers, defenders, new Battle { hexNumber = AirGame.OpenSea });
    }

    sealed class PairsOfTableRolls(int first, int second) : Random
    {
        int rolled;

        public override int Next(int from, int end) => end <= 100 ? from : ++rolled switch { 1 => first, 2 => second, _ => 100 };
    }

    static AirUnitGroup Group(string units)
    {
        var group = new AirUnitGroup();
        foreach (string[] unit in units.Split(' ').Select(text => text.Split(':')))
        {
            group.Add(AirGame.Unit(unit[0]));
            group[group.count - 1]!.isOutOfA2AAmmunition = unit.Length > 1;
        }
        return group;
    }

    static bool WasHit(AirUnit unit) => unit.isAborted || unit._IsDamaged || unit.isDestroyed;
}
