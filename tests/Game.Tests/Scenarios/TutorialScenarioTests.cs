namespace Zorvik.Tests;

/// <summary>The two lessons, and the game behind the examples of the rule book.</summary>
public sealed class TutorialScenarioTests
{
    [TearDown]
    public void Leave() => ScenarioGame.Leave();

    static string Describe(AirUnitGroup units) => string.Join(", ",
        units.GroupBy(unit => unit.name).OrderBy(group => group.Key, StringComparer.Ordinal).Select(group => $"{group.Count()} {group.Key}"));

    [Test]
    public void TheSearchOfficerHasScoutsAndNothingElse([Range(1, 10)] int seed)
    {
        using var game = new PlayersGame(ScenarioTitle.Tutorial_Search, SideType.US, seed);
        Assert.That(game.WaitsForPlayer(), Is.True);

        var lexington = ScenarioGame.ForceOf("Lexington");
        var aircraft = lexington.airBase.GroundedAirUnits();
        Assert.Multiple(() =>
        {
            Assert.That(Describe(aircraft), Is.EqualTo("4 SBD, 2 TBD"));
            Assert.That(GD.ActiveLandAirBases().Select(airfield => airfield.name), Is.EqualTo(["Port Moresby"]));
            Assert.That(GD.LandAirBaseByName("Port Moresby")!.hangarBox.GetAll(), Is.Not.Empty.And.All.Property("name").EqualTo("A29"));
            Assert.That(Force.Forces(SideType.Japanese), Is.Not.Empty);
            Assert.That(Enum.GetValues<AirOpMissionType>().Where(mission => !GD.scenario.MayAssignMissionToAirUnit(mission, aircraft[0]!)),
                Is.EquivalentTo([AirOpMissionType.StrikeBox, AirOpMissionType.StrikeBox2, AirOpMissionType.CAPBox, AirOpMissionType.ASWBox,
                    AirOpMissionType.ReadyBox]));
        });
    }

    [Test]
    public void TheFirstCarrierBattleIsFoughtByCarriersInSight([Range(1, 10)] int seed)
    {
        using var game = new PlayersGame(ScenarioTitle.Tutorial_CarrierBattle, SideType.US, seed);
        Assert.That(game.WaitsForPlayer(), Is.True);

        Assert.Multiple(() =>
        {
            Assert.That(GD.ActiveLandAirBases(), Is.Empty);
            Assert.That(GD.GetForces(), Has.Exactly(3).Matches<Force>(force => force!.IsCarrier() && force.IsLocated() && force.DisplayedLevel() == 4));
            Assert.That(Describe(ScenarioGame.ForceOf("Enterprise").airBase!.capBox.GetAll()), Is.EqualTo("6 F4F"));
        });
    }

    [TestCase(ScenarioTitle.Tutorial_Search, 5, 7)]
    [TestCase(ScenarioTitle.Tutorial_CarrierBattle, 9, 12)]
    public void ALessonIsOverOnTheSameDay(ScenarioTitle title, int firstTurn, int lastTurn)
    {
        using var game = new PlayersGame(title, SideType.US);
        var turns = new List<int>();
        while (game.WaitsForPlayer())
        {
            turns.Add(GD.GameSequence().turn);
            PlayersGame.EndPhase();
        }
        Assert.That(turns.Distinct(), Is.EqualTo(Enumerable.Range(firstTurn, lastTurn - firstTurn + 1)));
    }

    /// <summary>The end uncovers everybody.</summary>
    [Test]
    public void WhoHasSearchedNothingHasFoundNothing()
    {
        using var game = new PlayersGame(ScenarioTitle.Tutorial_Search, SideType.US);
        while (game.WaitsForPlayer()) PlayersGame.EndPhase();

        Assert.That(Force.Forces(SideType.Japanese), Is.Not.Empty.And.All.Matches<Force>(force => force!.IsLocated()));
        Assert.That((GD.scenario.TotalVPForSide(SideType.US), GD.scenario.Result()), Is.EqualTo((0, Constants.Victory_Draw)));
    }

    [Test]
    public void ExamplesOfTheRuleBookStandInAGameOfTheirOwn()
    {
        GD.NewGame(ScenarioTitle.Help);
        Assert.Multiple(() =>
        {
            Assert.That(GD.GetForces().Select(force => force.count), Is.EqualTo([6, 5, 4, 5, 11, 6, 6]));
            Assert.That(GD.GetForces().Where(force => force.IsUS()).Select(force => force.taskForceName_Major), Is.EqualTo([18, 17]));
            Assert.That(GD.LandAirBaseByName("Guadalcanal")!.fuelPoints, Is.EqualTo(24));
            Assert.That(GD.scenario.AvailableOptions(), Is.Empty);
        });
    }
}
