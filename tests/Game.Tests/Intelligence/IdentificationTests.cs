using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Looks that tell more of an enemy, and looks that deceive.</summary>
public sealed class IdentificationTests
{
    Force carriers = null!;

    [SetUp]
    public void BeginGame()
    {
        DiceUtil.Seed(1942);
        AirGame.Begin();
        carriers = AirGame.Sail(AirGame.OpenSea, "Akagi", "Kaga", "Tone");
        carriers.intelligenceHistory = string.Join(Separator, L0, L1_Large, L2_2_3Carrier, L3_2CV, L4);
        carriers.Locate();
    }

    // The lowest of as many dice as the enemy knows levels, and one more.
    [TestCase("a scout", 5, 10, ExpectedResult = L2_2_3Carrier)]
    [TestCase("a scout", 4, 10, ExpectedResult = L1_Large)]
    [TestCase("a shadowing scout", 3, 9, ExpectedResult = L2_2_3Carrier)]
    [TestCase("a scout in a storm", 7, 10, ExpectedResult = L1_Large)]
    [TestCase("a scout in a storm", 8, 10, ExpectedResult = L2_2_3Carrier)]
    [TestCase("a scout by night", 8, 10, ExpectedResult = L2_2_3Carrier)]
    [TestCase("another force", 8, 9, ExpectedResult = L2_2_3Carrier)]
    [TestCase("another force", 7, 9, ExpectedResult = L1_Large)]
    [TestCase("its own radio", 8, 9, ExpectedResult = L1_Large)]
    [TestCase("its own radio", 9, 9, ExpectedResult = L2_2_3Carrier)]
    public string ACloserLookFollowsItsDice(string seenBy, int die, int otherDie)
    {
        Assert.That(carriers.displayedIntelligence, Is.EqualTo(L1_Large), "whoever finds a force knows at least something of it");

        var scout = AirGame.Unit("PBY");
        var ship = AirGame.Sail(AirGame.OpenSea, "Hammann");
        if (seenBy == "a shadowing scout") scout.shadowedTFNumber = carriers.number;
        if (seenBy == "a scout in a storm") AirGame.Storm(AirGame.OpenSea);
        if (seenBy == "a scout by night")
        {
            GD.GameSequence().turn = 17;
            carriers.UpdateLastKnownPositionandDirection();
        }
        using (new ScriptedDice(otherDie, die))
        {
            Intelligence.CheckIntelligenceIncreaseOnDetectingAirUnitDetectingForce(
                carriers, seenBy.Contains("scout") ? scout : null, seenBy == "another force" ? ship : null, true);
        }
        return carriers.displayedIntelligence;
    }

    [TestCase(1, 1, ExpectedResult = "L0, L1 Single Engined")]
    [TestCase(6, 1, ExpectedResult = "L1 Medium, L1 Single Engined")]
    [TestCase(10, 10, ExpectedResult = "L2 Size Numbers -- 9, L2 Models")]
    public string TheFirstReportOfARaidTellsSomething(int sizeDie, int modelsDie)
    {
        var raid = new AirStrike { side = SideType.Japanese, hexNumber = AirGame.OpenSea };
        raid.InitIntelligenceLevels();
        for (int i = 0; i < 12; i++) raid.Add(AirGame.Unit("D3A"));

        // Where a label becomes better, smaller dice tell how it is put: 1 x 6 units, then 3 x 3, and a threshold.
        int[] details = sizeDie switch { 10 => [1, 1, 1], 6 => [1, 1], _ => [1] };
        using (new ScriptedDice([sizeDie, modelsDie, .. details]))
            Intelligence.CheckIntelligenceIncreaseOnAirStrike(raid, true, AirGame.Midway, 0);
        return $"{raid._DisplayedIntelligence_Size}, {raid._DisplayedIntelligence_Models}";
    }

    [Test]
    public void NoTwoShipsGoByOneName()
    {
        GD.scenario.options[ScenarioOption_AdvancedFogOfWar] = new Option_AdvancedFogOfWar();
        var cruisers = AirGame.Sail(AirGame.OpenSea, "Chikuma", "Mogami", "Mikuma", "Suzuya", "Kumano", "Myoko", "Nachi", "Haguro");
        for (int look = 0; look < 20; look++)
        {
            foreach (var ship in cruisers.GetShips()) ship.observedName = "";
            Intelligence.DetermineObservedShips(cruisers, null);
            Assert.That(cruisers.GetShips().Select(ship => ship.observedName), Is.Unique);
        }
    }

    /// <summary>Else the losses would tell of another ship than the battle did.</summary>
    [TestCase("Haruna", true)]
    [TestCase("", true)]
    [TestCase("Haruna", false)]
    public void ACloserLookSinksNobodyAndChangesNobodyWhoHasSunk(string observedName, bool isReportedSunk)
    {
        GD.scenario.options[ScenarioOption_AdvancedFogOfWar] = new Option_AdvancedFogOfWar();
        var tone = GD.GetShip("Tone")!;
        for (int look = 0; look < 100; look++)
        {
            tone.observedName = observedName;
            tone.observedDamage = tone.HpInitialObserved() - (isReportedSunk ? 0 : 1);
            var believed = tone.SeenByEnemy()!;
            Intelligence.DetermineObservedShips(carriers, null);
            Assert.That(tone.IsObservedAsSunkBySide(SideType.US), Is.EqualTo(isReportedSunk));
            if (isReportedSunk) Assert.That(tone.SeenByEnemy()!.name, Is.EqualTo(believed.name));
        }
    }

    /// <summary>Mistakes are possible until a ship has been recognised once.</summary>
    [Test]
    public void WhoeverHasRecognisedAShipKnowsIt()
    {
        GD.scenario.options[ScenarioOption_AdvancedFogOfWar] = new Option_AdvancedFogOfWar();
        var mistakes = new HashSet<string>();
        for (int look = 0; look < 200; look++)
        {
            string[] before = Names();
            Intelligence.DetermineObservedShips(carriers, null);
            string[] after = Names();
            for (int i = 0; i < after.Length; i++)
            {
                string name = carriers.GetShips()[i].name;
                if (after[i] != name) mistakes.Add($"{name} {GD.GetShip(after[i])!.Class()}");
                if (before[i] == name) Assert.That(after[i], Is.EqualTo(name));
            }
        }
        Assert.That(Names(), Is.EqualTo(new[] { "Akagi", "Kaga", "Tone" }));
        Assert.That(mistakes, Is.Not.Empty);

        string[] Names() => [.. carriers.GetShips().Select(ship => ship.observedName)];
    }
}
