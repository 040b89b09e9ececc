using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Raids off Midway find their target, another one, or nothing.</summary>
public sealed class RaidTests
{
    const int Goal = AirGame.OpenSea, NextHex = Goal + 1, FarAway = Goal - 20;

    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        DiceUtil.Seed(7);
    }

    [TearDown]
    public void Leave() => AirGame.Leave();

    static Force Enemy(int hex, string ship, int seenAt)
    {
        var force = AirGame.Sail(hex, ship);
        force.displayedIntelligence = L1_Surface;
        force.lastKnownHex = seenAt;
        force.lastKnownHexAbsoluteTurnPhase = seenAt > 0 ? GD.GameSequence().AbsoluteTurnPhase() : -1;
        force.lastKnownDirection = DirectionType.W;
        return force;
    }

    static AirStrike Raid(AirBase target, int hex = Goal)
    {
        var strike = new AirStrike
        {
            side = SideType.US,
            startAirBase = AirGame.Midway,
            returnAirBase = AirGame.Midway,
            targetAirBase = target,
            hexNumber = hex,
            targetLastKnownPosition = Goal,
        };
        strike.Add(AirUnit.BuildAirUnitQuantity("SBD", 4));
        GD.SetNewAirStrike(strike);
        return strike;
    }

    public sealed record Case(string Name, int TargetHex, int SeenAt, string Outcome, int Turn = 8, int OtherSeenAt = 0, int Pursuit = 0, bool Returning = false)
    {
        public override string ToString() => Name;
    }

    static readonly Case[] cases =
    [
        new("over its target", Goal, Goal, "contact"),
        new("over its target, reported elsewhere", Goal, FarAway, "contact"),
        new("target in the next hex", NextHex, NextHex, $"on to {NextHex}"),
        new("target reported here, but gone", NextHex, Goal, "contact, SuccessFulContact"),
        new("lost, for the first time", FarAway, 0, $"on to {NextHex}"),
        new("lost, for the third time", FarAway, 0, "home, FailedToContact", Pursuit: 2),
        new("misled by another force", FarAway, 0, "contact, WrongTarget", OtherSeenAt: Goal),
        new("lured away by another force", FarAway, 0, $"on to {NextHex}", OtherSeenAt: NextHex),
        new("lost at dawn", FarAway, 0, $"on to {NextHex}", Turn: 4),
        new("lost before night", FarAway, 0, "home, FailedToContact", Turn: 16),
        new("found before night", Goal, Goal, "contact", Turn: 16),
        new("on its way home over another force", FarAway, 0, "contact, WrongTarget", OtherSeenAt: Goal - 1, Returning: true),
        new("on its way home over open sea", FarAway, 0, "on to " + Goal, Returning: true),
    ];

    [TestCaseSource(nameof(cases))]
    public void EveryRaidIsTested(Case raid)
    {
        GD.GameSequence().turn = raid.Turn;
        GD.GameSequence().segmentNumber = 470;
        var target = Enemy(raid.TargetHex, "Akagi", raid.SeenAt);
        if (raid.OtherSeenAt != 0) Enemy(raid.OtherSeenAt, "Kaga", raid.OtherSeenAt);
        var strike = Raid(target.airBase, raid.Returning ? Goal - 1 : Goal);
        strike.pursuit = raid.Pursuit;
        strike.isReturning = raid.Returning;

        bool contact = PostActionSegment.AirStrikeContactStep(strike, triggerImmediateFight: false);

        string outcome = contact ? "contact" : strike.isReturning && !raid.Returning ? "home" : $"on to {strike.targetLastKnownPosition}";
        if (strike.contactResult != null) outcome += ", " + strike.contactResult;
        Assert.That(outcome, Is.EqualTo(raid.Outcome));
    }

    /// <summary>Two raids give up together, for the same reason: one piece of news, told once. Who has attacked says nothing.</summary>
    [TestCase("target", ExpectedResult = "Our aircraft haven't found their target and are flying home.\n8 air units")]
    [TestCase("daylight", ExpectedResult = "Night falls, and our aircraft turn back before their attack.\n8 air units")]
    [TestCase("fuel", ExpectedResult = "Short of fuel, our aircraft turn back before their attack.\n8 air units")]
    [TestCase("bombs", ExpectedResult = "")]
    public string WhoGivesUpSaysWhatHeLacks(string lacking)
    {
        var target = Enemy(FarAway, "Akagi", 0).airBase;
        AirStrike[] raids = [Raid(target), Raid(target)];
        foreach (var raid in raids.Concat(raids))
        {
            raid.hasAttacked = lacking == "bombs";
            raid.pursuit = 2;
            if (lacking == "target") PostActionSegment.AirStrikeContactStep(raid, triggerImmediateFight: true);
            else if (lacking == "fuel") GoOnWithoutReserve(raid);
            else raid.ReturnToBaseAtNight();
        }
        Assert.That(GD.GetLogEvents().TrueForAll(static entry => entry.isMajor));
        return string.Join("; ", GD.GetLogEvents().Select(static entry => entry.Message()));

        static void GoOnWithoutReserve(AirStrike raid)
        {
            const int Missing = 3;
            int wayHome = GD.map.AirDistance(raid.hexNumber, AirGame.Midway.hexNumber);
            foreach (var unit in raid.AirUnits) unit.timeAloft += unit.RemainingEndurance() - wayHome + Missing;
            raid.CheckPathForAirborneStrike();
        }
    }

    /// <summary>A strike that is wiped out must not take the place of one that still waits for its test.</summary>
    [Test]
    public void EveryRaidOfThePhaseHasItsBattle()
    {
        Raid(Enemy(Goal, "Hiryu", Goal).airBase, hex: FarAway); // still on its way, and the first to be asked
        var strikes = new List<AirStrike>();
        foreach (string ship in new[] { "Akagi", "Kaga", "Soryu" }) strikes.Add(Raid(Enemy(Goal, ship, Goal).airBase));
        var misled = Raid(Enemy(FarAway, "Ryujo", 0).airBase);
        strikes.Add(misled);

        var clock = GD.GameSequence();
        clock.segmentNumber = 170;
        clock.segments[170].Run();
        int battles = 0;
        while (clock.segmentNumber == 170)
        {
            battles++;
            GD.GetAirStrikes().Values.FirstOrDefault(strike => strike.hasAttacked)?.Disband();
            Assert.That(SegmentScheduler.Step(), "the game goes on after the battle");
        }
        Assert.That(battles, Is.EqualTo(4));
        Assert.That(strikes.TrueForAll(strike => strike.hasAttacked));
        Assert.That(misled.contactResult, Is.EqualTo("WrongTarget"));
    }
}
