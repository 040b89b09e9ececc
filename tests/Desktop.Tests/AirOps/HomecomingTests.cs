using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>Aircraft have flown as far as they could, and are told what comes next before they have landed.</summary>
public sealed class HomecomingTests
{
    const int FuelForTwoHexes = 2, MostPhases = 5;

    static readonly string[] carrierTypes = ["F4F", "SBD", "TBD"], fieldTypes = ["F4F", "SBD", "TBF", "B17", "B26"], japaneseTypes = ["A6M", "D3A", "B5N"];

    static readonly object[] bases =
    [
        new object[] { "Enterprise", SideType.US, carrierTypes },
        new object[] { "Midway", SideType.US, fieldTypes },
        new object[] { "Akagi", SideType.Japanese, japaneseTypes },
    ];

    /// <summary>One of each type waits, after the longest flight that it can make. All are dragged to one box after the other, for the load that takes them least far.</summary>
    [TestCaseSource(nameof(bases))]
    public void WhateverTheyAreToldAllLand(string name, SideType player, string[] types)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, player, until: "1-0700");
        var carrier = GD.GetShip(name);
        AirBase airBase = carrier != null ? carrier.Force()!.airBase : GD.LandAirBaseByName(name)!;
        game.OpenAirOps(airBase, carrier);
        var done = new HashSet<(string, Mission)>();
        foreach (var panel in game.AirOps.Node.All<AirOperationBoxPanel>(inactive: false).Where(static panel => panel is not AirOperationHangarPanel).ToList())
        {
            foreach (var box in carrier?.GroundBoxes() ?? []) box.Empty(); // Else there would be no room for them.
            var waiting = Array.ConvertAll(types, type => ComesHome(type, airBase, carrier));
            game.OpenAirOps(airBase, carrier);
            game.Host.Run(3);
            foreach (var unit in waiting)
            {
                int fuel = unit.RemainingEndurance();
                game.Drag(game.Box<AirOperationHangarPanel>().Counters().Single(counter => counter.Get()!.Contains(unit)), panel);
                if (unit.missionType != panel.missionType && game.Hud.CurrentSubWindow() == null) continue; // The box has said why not.

                ChooseShortest(game, unit);
                Assert.That(unit.missionType, Is.EqualTo(panel.missionType), unit.name);
                Assert.That(ShownEndurance(game, unit), Is.EqualTo($"{fuel}"), $"{unit.name} for {panel.missionType}");
                done.Add((unit.name, panel.missionType));
            }

            for (int phase = 0; phase < MostPhases && waiting.Any(IsAloft); phase++) game.NextPhase();
            Assert.That(waiting.Where(unit => unit.isDestroyed || IsAloft(unit)).Select(unit => $"{unit.name} for {panel.missionType}: {unit.RemainingEndurance()}"), Is.Empty);

            bool IsAloft(AirUnit unit) => !unit.isDestroyed && airBase.AirborneBoxContainingAirUnit(unit) != null && unit.timeAloft > FuelForTwoHexes;
        }

        Mission[] openToAll = [Mission.ReadyBox, Mission.StrikeBox, Mission.StrikeBox2];
        Assert.That(done, Is.SupersetOf(from type in types from mission in openToAll select (type, mission)).And.Contains((types[0], Mission.CAPBox)));
    }

    /// <summary>Fresh from a search, a patrol or a strike, with the load that takes it farthest.</summary>
    static AirUnit ComesHome(string type, AirBase airBase, Ship? carrier)
    {
        var unit = AirUnit.BuildAirUnit(type)!;
        unit.originCV = carrier?.name;
        unit.missionType = unit.MayScout() ? Mission.SearchBox : Mission.StrikeBox;
        unit.payLoad = unit.targetPayLoad = unit.AvailablePayLoads().Where(static load => load != PayLoadType.AirUnitPayload_Transfer).MaxBy(load => With(unit, load));
        unit.timeAloft = unit.MissionEndurance() - FuelForTwoHexes;
        airBase.landingBox.TakeIn(unit);
        return unit;
    }

    static int With(AirUnit unit, PayLoadType load)
    {
        unit.targetPayLoad = load;
        return unit.MissionEndurance();
    }

    static void ChooseShortest(GameOnScreen game, AirUnit unit)
    {
        if (game.Hud.CurrentSubWindow() is not AirOperationVariableUnitPayloadWindow question) return;

        var shortest = unit.AvailablePayLoads().MinBy(load => With(AirUnit.BuildAirUnit(unit.name)!, load));
        game.Click(question.Node.All<ToggleButton>(inactive: false).Single(toggle => toggle.Node.Name == $"{shortest}"));
    }

    static string ShownEndurance(GameOnScreen game, AirUnit unit) =>
        game.AirOps.Node.All<AirOperationBoxPanel>(inactive: false).SelectMany(AirOpsOnScreen.Counters).Single(counter => counter.Get()!.Contains(unit))
            .Node.All<CounterFace>(inactive: false).Select(static face => face.Find<MapPieceComponentEndurance>()).First(static number => number != null)!.Text;
}
