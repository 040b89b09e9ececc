using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class BoxPanelTests
{
    /// <summary>The carriers of a force share their boxes in the air.</summary>
    [Test]
    public void EachAirUnitIsShownOnce([Values(ScenarioTitle.Midway, ScenarioTitle.BismarckSea)] ScenarioTitle title, [Values("2-0600", "2-1400", "2-2340")] string hour)
    {
        using var game = new GameOnScreen(title, until: hour);
        game.OpenAirOps();
        var places = new Dictionary<AirUnit, HashSet<string>>();
        foreach (var counter in game.AirOps.airBasePanel.Node.All<Component>().Where(component => component is MapPieceUIShip or MapPieceUIFixedAirBase).ToList())
        {
            game.Click(counter);
            string deck = game.AirOps.selectedCarrier?.name ?? "";
            foreach (var panel in game.AirOps.Node.All<AirOperationBoxPanel>(inactive: false))
            {
                bool isShared = panel is not (AirOperationHangarPanel or AirOperationOnDeckPanel);
                var shown = panel.ShownUnits().ToLookup(panel.IsOnTheWay);
                Note(shown[false], isShared ? $"{panel}" : $"{panel} of {deck}");
                Note(shown[true], panel is AirOperationHangarPanel ? "landing" : $"on the way to {panel} of {deck}");
                Assert.That(shown[true].Count(), Is.EqualTo(panel.transitButton?.UnitsInTransit()?.count ?? 0), $"{panel}");
            }
        }

        bool commandsSeaPlanes = GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();
        var commanded = GD.AllActiveAirBases().Where(airBase => airBase.side == SideType.US && (airBase is LandAirBase || airBase is CarrierAirBase { } ships && ships.Carriers().Count > 0))
            .SelectMany(airBase => AirBaseBox.GetAll([airBase.capBox, airBase.aswBox, airBase.searchBox, airBase.searchBox2, airBase.strikeBox, airBase.strikeBox2, airBase.landingBox], _ => true)
                .Concat(airBase.GroundedAirUnits()))
            .Where(unit => !unit.isDestroyed && (commandsSeaPlanes || !unit.isSeaPlane)).ToList();
        Assert.That(commanded, Is.Not.Empty);
        Assert.That(commanded.Where(unit => places.GetValueOrDefault(unit)?.Count != 1)
            .Select(unit => $"{unit.name}, {unit.missionType}: {string.Join(" and ", places.GetValueOrDefault(unit) ?? ["nowhere"])}"), Is.Empty);

        void Note(IEnumerable<AirUnit> units, string place)
        {
            foreach (var unit in units)
            {
                if (!places.TryGetValue(unit, out var known)) places[unit] = known = [];
                known.Add(place);
            }
        }
    }

    /// <summary>Midway saves fuel: unlike those of carriers, its patrols aren't relieved unless the player says so.</summary>
    [Test]
    public void TheTooltipOfAPatrolTellsItsNameAndWhetherItGoesOn()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0840");
        foreach (var unit in GD.LandAirBaseByName("Midway")!.capBox.AirUnits) unit.SetRepeatMission(false);
        game.OpenAirOps();
        game.Click(game.AirOps.airBasePanel.Node.Find<MapPieceUIFixedAirBase>()!);

        var counter = game.Box<AirOperationCAPPanel>().Counters()[0];
        game.Host.PointerMoved(counter.Node.Bounds.Centre);
        game.Host.Run(2);
        Assert.That(Tooltip(), Does.StartWith(counter.Get()!.First()!.DisplayedName()).And.Contains(L.Str("AirOp_Tooltip_Once_Fuel")));
        game.Click(counter);
        Assert.That(Tooltip(), Does.Contain(L.Str("AirOp_Tooltip_Repeated")).And.Not.Contains(L.Str("AirOp_Tooltip_Once_Fuel")));

        static string Tooltip() => string.Join("\n", TooltipManager.Instance!.tooltip.Node.All<TextLabel>(inactive: false).Select(static label => label.Text));
    }
}
