using static Zorvik.SideType;

namespace Zorvik.Tests;

public sealed class CommitmentTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => ScenarioGame.Leave();

    [TestCase(60, 59, ExpectedResult = "still large")]
    [TestCase(60, 60, ExpectedResult = "reached")]
    [TestCase(0, 0, ExpectedResult = "still large, reached", Description = "nothing to commit")]
    [TestCase(-18, 99, ExpectedResult = "", Description = "options have taken away more than there was")]
    public string ASideCommitsUpToItsLimit(int limit, int index)
    {
        GD.scenario.surfaceCommitmentLimit[US] = GD.scenario.carrierCommitmentLimit[US] = limit;
        GD.scenario.surfaceCommitmentIndex[US] = GD.scenario.carrierCommitmentIndex[US] = index;
        Assert.That(GD.scenario.IsCarrierCommitmentAbouttoBeReachedForSide(US),
            Is.EqualTo(GD.scenario.IsSurfaceCommitmentAbouttoBeReachedForSide(US)));
        return string.Join(", ",
        [
            .. GD.scenario.IsSurfaceCommitmentStillLargeForSide(US) ? ["still large"] : Array.Empty<string>(),
            .. GD.scenario.IsSurfaceCommitmentAbouttoBeReachedForSide(US) ? ["reached"] : Array.Empty<string>(),
        ]);
    }

    [Test]
    public void CarriersBeyondTheLimitDontCount()
    {
        GD.scenario.carrierCommitmentLimit[US] = 30;
        Assert.That(GD.scenario.IncreaseCarrierCommitmentIndexForSide(24, US), Is.EqualTo(24));
        Assert.That(GD.scenario.IncreaseCarrierCommitmentIndexForSide(24, US), Is.EqualTo(24));
        Assert.That(GD.scenario.IncreaseCarrierCommitmentIndexForSide(24, US), Is.Zero);
        Assert.That(GD.scenario.CarrierCommitmentIndex(US), Is.EqualTo(48));
    }

    [TestCase(123, 1, ExpectedResult = "0 % stays")]
    [TestCase(124, 50, ExpectedResult = "50 % retires")]
    [TestCase(124, 51, ExpectedResult = "50 % stays")]
    [TestCase(248, 90, ExpectedResult = "90 % retires")]
    public string ABeatenFleetGoesHome(int index, int roll)
    {
        GD.scenario.fleetRetirementLimit[Japanese] = 124;
        GD.scenario.IncreaseFleetRetirementIndexForSide(index, Japanese);
        int chances = GD.scenario.RetirementChancesForSide(Japanese);
        using (new ScriptedDice(roll)) GD.scenario.CheckForAIRetirementForSide(Japanese);
        using (new ScriptedDice()) GD.scenario.CheckForAIRetirementForSide(US);
        return $"{chances} % {(GD.scenario.fleetRetires[Japanese] ? "retires" : "stays")}";
    }

    /// <summary>What steaming on a course with the wind, across it and so on costs or gives a carrier force of the computer or a human.</summary>
    [TestCase(9, US, ExpectedResult = "-4 -3 2 2")]
    [TestCase(5, US, ExpectedResult = "-2 -2 1 1")]
    [TestCase(5, Japanese, ExpectedResult = "-2 -1 1 1", Description = "the computer flies one point for nothing")]
    [TestCase(1, US, ExpectedResult = "0 0 0 0")]
    [TestCase(1, Japanese, ExpectedResult = "0 0 0 0")]
    public string FlyingCostsWay(int points, SideType side)
    {
        GD.map.windDirection[GD.map.GetSeaArea(AirGame.OpenSea)!.name] = DirectionType.E;
        DirectionType[] courses = [DirectionType.E, DirectionType.SE, DirectionType.SW, DirectionType.W];
        Assert.That(Option_Wind.SpeedModifier(AirGame.OpenSea, DirectionType.None, points, side), Is.Zero);
        return string.Join(" ", courses.Select(course => Option_Wind.SpeedModifier(AirGame.OpenSea, course, points, side)));
    }
}
