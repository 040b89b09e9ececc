using Zorvik.WholeGames;
using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>A player who looks at everything, as the screens do whenever they are drawn.</summary>
public sealed class LookingTests
{
    [TestCase(ScenarioTitle.Midway, SideType.US)]
    [TestCase(ScenarioTitle.Watchtower, SideType.Japanese)]
    public void NoQuestionChangesTheGame(ScenarioTitle title, SideType player)
    {
        using var game = new PlayersGame(title, player, seed: 1, ScenarioOption_AdvancedFogOfWar, ScenarioOption_Submarines, ScenarioOption_Wind);
        var probes = new HashSet<string>();
        for (int phase = 0; game.WaitsForPlayer(); phase++)
        {
            if (phase % 7 == 0)
            {
                string save = GD.shared.ToXML(updateAppVersion: true);
                var answers = Answers(player).ToList();
                Assert.That(Answers(player), Is.EqualTo(answers));
                Assert.That(GD.shared.ToXML(updateAppVersion: true), Is.EqualTo(save));
                probes.UnionWith(answers.Where(answer => answer.StartsWith("strike", StringComparison.Ordinal)));
            }
            PlayersGame.EndPhase();
        }
        Assert.That(probes, Has.Count.GreaterThan(20), "each phase draws anew");
    }

    /// <summary>Each target that the map offers, for each box and each strike in the air, and what the clocks and the crews tell of all missions.</summary>
    [Test]
    public void AskingForAForecastGivesNoOrder()
    {
        var asked = new HashSet<string>();
        AskInAGame(ScenarioTitle.Midway, SideType.Japanese, asked);
        AskInAGame(ScenarioTitle.SantaCruz, SideType.US, asked);
        Assert.That(asked, Is.EquivalentTo(new[] { "strike", "transfer", "patrol", "new target" }));
    }

    static void AskInAGame(ScenarioTitle title, SideType player, HashSet<string> asked)
    {
        using var game = new PlayersGame(title, player, seed: 1, ScenarioOption_Submarines, ScenarioOption_Wind);
        var orders = new RandomOrders(new GameSetup(title, 1) { Human = player, GivesOrders = true });
        for (int phase = 0; game.WaitsForPlayer(); phase++)
        {
            while (orders.GiveNext()) { }
            if (phase % 3 == 0 && GD.GameSequence().SetUpDone())
            {
                // A force keeps the number that it gets when somebody first names it.
                foreach (var force in GD.GetForces()) force.TaskForceName();
                string save = GD.shared.ToXML(updateAppVersion: true);
                asked.UnionWith(Forecasts(player));
                Assert.That(GD.shared.ToXML(updateAppVersion: true), Is.EqualTo(save), PlayedGame.Clock());
            }
            PlayersGame.EndPhase();
        }
    }

    static IEnumerable<string> Forecasts(SideType player)
    {
        var targets = GD.AllActiveLandAndCarrierAirbases().FindAll(target => target.VisibleHexNumberForSide(player) > 0);
        foreach (var airBase in GD.AllActiveLandAndCarrierAirbases().FindAll(airBase => airBase.side == player))
        {
            foreach (var mission in Enum.GetValues<AirOpMissionType>().Where(mission => airBase.GroundedAirUnits().Has(unit => unit.missionType == mission)))
                if (mission < AirOpMissionType.ViaHangarBox && AirBaseBox.AirBaseBoxByName(mission, airBase) is { isAirborne: true }) airBase.PriorityOf(mission);
            airBase.OutOfFuel();
            airBase.HeldUpPatrol();
            foreach (var box in (AirBaseBox[])[airBase.strikeBox, airBase.strikeBox2, airBase.capBox])
            {
                if (box.isEmpty && airBase.CountOnTheGround(box.MissionType) == 0) continue;
                foreach (var target in targets)
                {
                    StrikeForecast.Of(box, target);
                    yield return box is CAPBox ? "patrol" : target.side == player ? "transfer" : "strike";
                }
            }
        }
        foreach (var strike in GD.GetAirStrikes(player))
        {
            foreach (var target in targets) StrikeForecast.Of(strike, target);
            yield return "new target";
        }
    }

    static IEnumerable<string> Answers(SideType player)
    {
        foreach (var force in GD.GetForces().ToList())
            yield return $"{force.number}: {force.DisplayedIntelligence_NumberOfships()} ships of {force.MainNation()?.nationType}, {force.DisplayedAsSurface()} {force.DisplayedAsCarrier()}";

        foreach (var force in Force.Forces(player).ToList())
        {
            yield return $"{force.number}: {string.Join(" ", MoveManager.ReachableHexesByNavalMovement(force))}, {force.MayMove()}, {force.MoveDistance()}";
            foreach (var objective in GD.map.GetObjectives() ?? []) yield return $"{force.number}: {force.EstimatedTimeToReachTargertHex(objective.transportHexNumber)} phases to {objective.name}";
        }

        var enemies = GD.GetForces().With(force => force.side != player && !force.IsSubmarine()).ToList();
        foreach (var airBase in GD.AllActiveAirBases().FindAll(airBase => airBase.side == player))
        {
            foreach (var (mission, prediction) in airBase.AveragePredictionsForMissionsOnThisBaseUsingCarrier(null)) yield return $"{airBase.name}, {mission}: {prediction.firstPhase} to {prediction.totalPhases}";
            if (airBase is not FixedAirBase { hangarBox.count: > 1 } field || enemies.Count == 0) continue;

            var strike = AirStrike.InitiateStrikeFrom(field.hangarBox, enemies[0].airBase, isSimulation: true, longRangeCAP: false, ignoreSeaPlanes: false, numberOfUnits: 2)!;
            yield return $"strike of {string.Join(" ", strike.AirUnits.Select(unit => unit.number))}: {strike.SafeReturnProbabilityString()} {string.Join(" ", strike.WarningsWhenLaunchingFromStrikeBox())}";
        }
    }
}
