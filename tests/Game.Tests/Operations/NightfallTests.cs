namespace Zorvik.Tests;

/// <summary>Patrols end at nightfall, whatever the player has ordered, decks are cleared, and enemies soon vanish from the map.</summary>
public sealed class NightfallTests
{
    const int LastTurnOfTheDay = 16;

    [TearDown]
    public void Leave() => AirGame.Leave();

    [TestCase("fighters on patrol", 3, ExpectedResult = "notice")]
    [TestCase("fighters on patrol", 2, ExpectedResult = "")]
    [TestCase("fighters on patrol", 4, ExpectedResult = "")]
    [TestCase("fighters on patrol, hours pass", 3, ExpectedResult = "log")]
    [TestCase("fighters on patrol on the last day", 3, ExpectedResult = "")]
    [TestCase("fighters on patrol for the computer", 3, ExpectedResult = "")]
    [TestCase("fighters about to take off", 3, ExpectedResult = "notice")]
    [TestCase("fighters ready on deck", 3, ExpectedResult = "notice")]
    [TestCase("fighters in the hangar", 3, ExpectedResult = "")]
    [TestCase("enemies in sight", 3, ExpectedResult = "notice")]
    [TestCase("enemies out of sight", 3, ExpectedResult = "")]
    public string ThePlayerReadsOnceWhatTheNightEnds(string situation, int phase)
    {
        AirGame.Begin(turn: LastTurnOfTheDay);
        GD.GameSequence().segmentNumber = 100 * phase;
        GD.scenario.numberOfDays = situation.EndsWith("on the last day") ? 1 : 2;
        if (situation.EndsWith("for the computer")) GD.scenario.aiSide = SideType.Both;
        if (situation.EndsWith("hours pass")) GD.GameSequence().skipActionPhases[SideType.US] = 3;
        if (situation.StartsWith("enemies"))
        {
            var enemy = AirGame.Sail(AirGame.OpenSea, "Akagi", "Tone");
            if (situation == "enemies in sight") enemy.Locate();
        }
        else
        {
            var unit = AirGame.Unit("F4F");
            if (situation == "fighters about to take off") unit.missionType = AirOpMissionType.CAPBox;
            if (situation == "fighters ready on deck") unit.missionType = AirOpMissionType.Wait;
            (situation.StartsWith("fighters on patrol") ? (AirBaseBox)AirGame.Midway.capBox : AirGame.Midway.hangarBox).Add(unit);
        }

        PostActionSegment.ManageMissions();
        var told = GD.GetLogEventsForSide(SideType.US).Where(static entry => entry is TipLogEvent { code: "Tip_Nightfall" });
        return string.Join(", ", told.Select(static entry => entry.isMajor ? "notice" : "log"));
    }

    /// <summary>A phase later it would be called home, and land in the dark.</summary>
    [TestCase(2, ExpectedResult = "CAPBox")]
    [TestCase(3, ExpectedResult = "HangarBox")]
    public string NoPatrolTakesOffAtSunset(int phase)
    {
        AirGame.Begin(turn: LastTurnOfTheDay);
        GD.GameSequence().segmentNumber = 100 * phase;
        var fighter = AirGame.Unit("F4F");
        fighter.missionType = AirOpMissionType.CAPBox;
        AirGame.Midway.hangarBox.Add(fighter);
        PostActionSegment.ManageMissions();
        return $"{fighter.missionType}";
    }
}
