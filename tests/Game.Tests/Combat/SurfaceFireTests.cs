using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Guns and torpedoes between ships, and the guns of the shore.</summary>
public sealed class SurfaceFireTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => AirGame.Leave();

    static SurfaceBattle Meet(string attackers, string defenders)
    {
        var battle = new SurfaceBattle { hexNumber = AirGame.OpenSea, closeReaction = CloseReaction_E };
        battle.SetAttackingForce(AirGame.Sail(AirGame.OpenSea, attackers.Split(' ')));
        battle.SetDefendingForce(AirGame.Sail(AirGame.OpenSea, defenders.Split(' ')));
        return GD.currentSurfaceBattle = battle;
    }

    /// <summary>The Japanese are trained for the night; radar and the enemy's position help, exhaustion doesn't.</summary>
    [TestCase("by day", 6, 4, ExpectedResult = "Japanese 0")]
    [TestCase("by day", 5, 4, ExpectedResult = "Both 0")]
    [TestCase("by day", 1, 10, ExpectedResult = "US 3")]
    [TestCase("by day, Japanese exhausted", 6, 4, ExpectedResult = "Both 0")]
    [TestCase("at night", 3, 4, ExpectedResult = "Japanese 0")]
    [TestCase("at night", 2, 4, ExpectedResult = "Both 0")]
    [TestCase("at night", 10, 1, ExpectedResult = "Japanese 10")]
    public string WhoIsSurprised(string when, int japaneseRoll, int usRoll)
    {
        var battle = Meet("Tone Arashi", "Astoria Hammann");
        if (when.StartsWith("at night")) GD.GameSequence().turn = 17;
        if (when.EndsWith("exhausted")) battle.attackingForce!.surfaceBattleExhaust = 1;

        using (new ScriptedDice(japaneseRoll, usRoll))
            return $"{SurfaceFire.DetermineTheSideWithSurprise()} {battle.surprisePointsAboveThreshold}";
    }

    public sealed record Shot(string From, string At, string Hits, string When = "", Action<SurfaceBattle>? Given = null)
    {
        public override string ToString() => $"{From} at {At} {When}";
    }

    static readonly Shot[] shots =
    [
        new("Haruna", "Astoria", "1-25"),
        new("Arashi", "Astoria", "1-15"),
        new("Nagara", "Astoria", "1-20"),
        new("Haruna", "Astoria", "1-35", "that can't move", battle => battle.defendingForce![0]!._CriticalDamage.Add(CriticalHit_DestroyedPropulsion)),
        new("Haruna", "Astoria", "1-35", "that burns at night", battle =>
        {
            battle.defendingForce![0]!.SetFire(true);
            GD.GameSequence().turn = 17;
        }),
        new("Haruna", "Astoria", "1-15", "that evades", battle => battle.closeReaction = CloseReaction_EV),
        new("Haruna", "Astoria", "1-15", "in a storm", _ => AirGame.Storm(AirGame.OpenSea)),
        new("Haruna", "Astoria", "1-25", "after one battle", battle => battle.attackingForce!.surfaceBattleExhaust = 1),
        new("Haruna", "Astoria", "1-20", "exhausted", battle => battle.attackingForce!.surfaceBattleExhaust = 2),
        new("Arashi", "Astoria", "1-5", "in a storm while it evades", battle =>
        {
            battle.closeReaction = CloseReaction_EV;
            AirGame.Storm(AirGame.OpenSea);
        }),

        // Whatever the last battle was like.
        new("the shore", "Astoria", "1-20", "after a battle in a storm", battle =>
        {
            battle.closeReaction = CloseReaction_EV;
            AirGame.Storm(AirGame.OpenSea);
        }),
        new("the shore", "Hammann", "1-25", "after a replay", battle => GD.currentSurfaceBattle = battle.Clone()),
    ];

    /// <summary>The rolls with which a gun hits.</summary>
    [TestCaseSource(nameof(shots))]
    public void TheGunHits(Shot shot)
    {
        bool isFromShore = shot.From == "the shore";
        var battle = Meet(isFromShore ? "Arashi" : shot.From, shot.At);
        var target = battle.defendingForce![0]!;
        var gunner = isFromShore ? null : battle.attackingForce![0];
        shot.Given?.Invoke(battle);

        Assert.That(RollsOfHundred.With(Hits), Is.EqualTo(shot.Hits));

        bool Hits(int roll)
        {
            DiceUtil.Use(new LoadedDice(roll));
            return SurfaceFire.InflictedDamageToTargetShipByGunFrom(target.Clone(), gunner) > 0;
        }
    }

    /// <summary>Astoria is taken for a destroyer. Her own side knows better, but doesn't fire at her.</summary>
    [Test]
    public void OnBothDevicesTheOddsAreThoseOfWhoeverFires([Values(SideType.US, SideType.Japanese)] SideType device)
    {
        GD.scenario.LoadOptionsFromString(ScenarioOption_AdvancedFogOfWar);
        var battle = Meet("Arashi", "Astoria Hammann");
        var target = battle.defendingForce![0]!;
        target.observedName = "Amatsukaze";
        using var eyes = GD.SeenBy(device);

        Assert.That(SurfaceFire.ChanceforAShipToFireOnAnotherWithTactic(battle.attackingForce![0], target, ""), Is.EqualTo(7));
        string hits = RollsOfHundred.With(roll =>
        {
            DiceUtil.Use(new LoadedDice(roll));
            return SurfaceFire.InflictedDamageToTargetShipByGunFrom(target, battle.attackingForce[0]) > 0;
        });
        Assert.That(hits, Is.EqualTo("1-25"));
    }

    /// <summary>A destroyer with four loads makes its surprise attack at night. The rolls: a second load, less risk, then the hits.</summary>
    [TestCase("Hammann", 4, new[] { 100, 36, 36 }, ExpectedResult = "fired 2, hit 0", Description = "four points always give the second")]
    [TestCase("Hammann", 3, new[] { 76, 30 }, ExpectedResult = "fired 1, hit 1")]
    [TestCase("Hammann", 3, new[] { 76, 31 }, ExpectedResult = "fired 1, hit 0")]
    [TestCase("Hammann Morris Russell", 4, new[] { 100, 50, 31 }, ExpectedResult = "fired 1, hit 0")]
    [TestCase("Hammann Morris Russell", 4, new[] { 100, 51, 31, 31 }, ExpectedResult = "fired 2, hit 0")]
    [TestCase("Hammann Morris Russell Hughes Anderson Gwin Monssen", 4, new[] { 100 }, ExpectedResult = "fired 0, hit 0")]
    public string TheDestroyerFiresTorpedoes(string enemies, int surprisePoints, int[] rolls)
    {
        var battle = Meet("Arashi", enemies);
        GD.GameSequence().turn = 17;
        battle.surprisePointsAboveThreshold = surprisePoints;
        var (destroyer, target) = (battle.attackingForce![0]!, battle.defendingForce![0]!);

        int hits;
        using (new ScriptedDice(rolls)) hits = SurfaceFire.InflictedDamageToTargetShipWithTorpedoFrom(target, destroyer);
        return $"fired {4 - destroyer.TorpedoAmmoLeft()}, hit {hits}";
    }
}
