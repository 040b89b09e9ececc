namespace Zorvik.Tests;

/// <summary>Patrols end at nightfall, whatever the player has ordered.</summary>
[NonParallelizable]
public sealed class NightfallTests
{
    const int LastTurnOfTheDay = 16;

    [TearDown]
    public void Leave() => AirGame.Leave();

    [TestCase("on patrol", 3, ExpectedResult = 1)]
    [TestCase("on patrol", 2, ExpectedResult = 0)]
    [TestCase("on patrol", 4, ExpectedResult = 0)]
    [TestCase("about to take off", 3, ExpectedResult = 1)]
    [TestCase("in the hangar", 3, ExpectedResult = 0)]
    [TestCase("of the computer", 3, ExpectedResult = 0)]
    public int ThePlayerReadsOnceThatHisPatrolsEnd(string fighters, int phase)
    {
        AirGame.Begin(turn: LastTurnOfTheDay);
        GD.GameSequence().segmentNumber = 100 * phase;
        if (fighters == "of the computer") GD.scenario.aiSide = SideType.Both;
        var unit = AirGame.Unit("F4F");
        if (fighters == "about to take off") unit.missionType = AirOpMissionType.CAPBox;
        (fighters is "about to take off" or "in the hangar" ? AirGame.Midway.hangarBox : (AirBaseBox)AirGame.Midway.capBox).Add(unit);

        PostActionSegment.ManageMissions();
        return GD.GetLogEventsForSide(SideType.US).Count(static entry => entry is TipLogEvent { code: "Tip_Nightfall" });
    }
}
