using static Zorvik.AirStrikeLaunchModeType;

namespace Zorvik.Tests;

/// <summary>Bombers wait on Yorktown's deck, which holds eight, for those of their strike that are still below.</summary>
[NonParallelizable]
public sealed class GatheringTests
{
    [TearDown]
    public void Leave() => AirGame.Leave();

    [TestCase(AirStrike_LaunchMode_SingleWave, 5, 3, ExpectedResult = "wait", Description = "all fit on deck together")]
    [TestCase(AirStrike_LaunchMode_SingleWave, 5, 4, ExpectedResult = "take off")]
    [TestCase(AirStrike_LaunchMode_SingleWave, 5, 0, ExpectedResult = "take off")]
    [TestCase(AirStrike_LaunchMode_TwoWaves, 2, 6, ExpectedResult = "wait")]
    [TestCase(AirStrike_LaunchMode_TwoWaves, 3, 5, ExpectedResult = "take off", Description = "a wave of its own")]
    [TestCase(AirStrike_LaunchMode_TwoWaves, 2, 6, "and six fighters", ExpectedResult = "take off", Description = "a full deck has to launch")]
    [TestCase(AirStrike_LaunchMode_SingleWave, 5, 3, "to an own base", ExpectedResult = "take off")]
    public string BombersOnDeck(AirStrikeLaunchModeType mode, int ready, int inServicing, string circumstance = "")
    {
        AirGame.Begin();
        DiceUtil.Seed(7);
        var ship = GD.GetShip("Yorktown")!;
        var airBase = AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase;
        var enemy = AirGame.Sail(AirGame.OpenSea + 3, "Akagi").airBase;
        airBase.strikeBox.launchMode = mode;
        airBase.strikeBox.targetAirBaseName = circumstance == "to an own base" ? AirGame.Midway.name : enemy.name;
        Arm(ship.readyBox, ready);
        Arm(ship.servicingBox, inServicing);
        if (circumstance == "and six fighters") ship.readyBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 6));

        PostActionSegment.AdvanceMissionsUnitsFromOriginBoxToDestinationBoxFromAirBaseOnCVTopPriorityMandatoryMissionNumber(
            ship.readyBox, airBase.strikeBox, airBase, ship, topPriority: false, AirOpMissionType.None);
        return airBase.strikeBox.count == 0 ? "wait" : "take off";
    }

    static void Arm(AirBaseBox box, int bombers)
    {
        foreach (var bomber in AirUnit.BuildAirUnitQuantity("SBD", bombers))
        {
            bomber.missionType = AirOpMissionType.StrikeBox;
            bomber.payLoad = bomber.targetPayLoad = PayLoadType.AirUnitPayload_Bombs;
            box.Add(bomber);
        }
    }
}
