using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class DragTests
{
    const float PaleWhileDragging = 0.5f;

    // Who drags, thinks better of it in one of these ways.
    static readonly Dictionary<string, Action<GameOnScreen>> ends = new()
    {
        ["Escape"] = game => game.Press(Key.Escape),
        ["a drop on the list of bases"] = game => LetGo(game, game.AirOps.airBasePanel.Node.Bounds.Centre),
        ["a drop on a box that refuses"] = game => LetGo(game, game.Box<AirOperationSearchAPanel>().Node.Bounds.Centre),
        ["a drop outside of the window"] = game => LetGo(game, new(-50, 300)),
        ["a drop on its own box"] = game => LetGo(game, game.Box<AirOperationHangarPanel>().Node.Bounds.Centre),
        ["another window"] = game => game.Hud.ShowWindow<ScenarioInfoViewController>(),
        ["a cancelled question"] = game =>
        {
            LetGo(game, game.Box<AirOperationOnDeckPanel>().Node.Bounds.Centre);
            Assert.That(game.Hud.CurrentSubWindow(), Is.InstanceOf<AirOperationVariableUnitPayloadWindow>());
            game.Press(Key.Escape);
        },
    };

    static IEnumerable<string> Ends => ends.Keys;

    [TestCaseSource(nameof(Ends))]
    public void WhateverEndsADragLeavesNothingBehind(string end)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0900");
        game.OpenAirOps();
        string before = GD.shared.ToXML(updateAppVersion: false);
        Lift(game);

        ends[end](game);
        game.Host.PointerUp();
        game.Host.Run(3);
        Assert.That(GD.shared.ToXML(updateAppVersion: false), Is.EqualTo(before));
        AssertNothingIsLeft(game);
    }

    /// <summary>The phase goes on with what was ordered before.</summary>
    [Test]
    public void TheNextPhaseEndsADrag()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0900");
        game.OpenAirOps();
        Lift(game);
        game.Press(Key.Space);
        game.Wait();
        game.Host.PointerUp();
        game.Host.Run(3);
        AssertNothingIsLeft(game);
    }

    /// <summary>Scouts that are out can't be called to a strike, but those who still get ready can.</summary>
    [Test]
    public void WhoIsOnHisWayCanBeSentElsewhere()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0900");
        game.OpenAirOps();
        var (search, strike) = (game.Box<AirOperationSearchBPanel>(), game.Box<AirOperationStrikeBPanel>());
        Assert.That(search.Counters(), Is.Empty);

        game.Drag(game.Box<AirOperationHangarPanel>().Counters().First(static counter => counter.Get()!.First() is DiveBomber { isOperative: true }), search);
        var units = search.ShownUnits().ToList();
        Assert.That(units, Is.Not.Empty.And.All.Matches<AirUnit>(search.IsOnTheWay));

        game.Drag(search.Counters()[0], strike);
        Assert.That((search.ShownUnits(), strike.ShownUnits()), Is.EqualTo((Enumerable.Empty<AirUnit>(), units)));
        Assert.That(units, Is.All.Matches<AirUnit>(static unit => unit is { missionType: AirOpMissionType.StrikeBox2 }));
    }

    [TestCase("a click on what is chosen")]
    [TestCase("Enter")]
    public void AllGoWithWhatTheyHaveUnlessThePlayerSaysOtherwise(string answer)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0900");
        game.OpenAirOps();
        var counter = game.Box<AirOperationHangarPanel>().Counters().First(static counter => counter.Get()!.First() is DiveBomber { isOperative: true });
        var (units, load) = (counter.Get()!.ToList(), counter.Get()!.First()!.payLoad);
        game.Drag(counter, game.Box<AirOperationOnDeckPanel>());
        var question = game.Hud.CurrentSubWindow()!;
        if (answer == "Enter") game.Press(Key.Enter);
        else game.Click(question.Node.All<ToggleButton>(inactive: false).Single(static toggle => toggle.Value));
        Assert.That(question.isVisible, Is.False);
        Assert.That(units, Is.All.Matches<AirUnit>(unit => unit!.missionType == AirOpMissionType.ReadyBox && unit.targetPayLoad == load));
    }

    /// <summary>A list stays open while somebody is dragged out of it.</summary>
    [Test]
    public void WhoIsOnHisWayCanBeLiftedAgain()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0900");
        game.OpenAirOps();
        var patrol = game.Box<AirOperationCAPPanel>();
        game.Drag(game.Box<AirOperationHangarPanel>().Counters().First(counter => counter.Get()!.First() is Fighter), patrol);
        game.Click(patrol.transitButton!);
        Lift(game, game.Box<AirOperationTransitPanel>());
        game.Press(Key.Escape);
        game.Host.PointerUp();
        game.Host.Run();
        Assert.That(game.Box<AirOperationTransitPanel>().Counters(), Is.Not.Empty.And.All.Matches<MapPieceUI<AirUnitGroup>>(static counter => counter!.Node.Alpha == 1));
    }

    [Test]
    public void TheListBehindAClockClosesBeforeItsWindowAndWithIt()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0900");
        game.OpenAirOps();
        var (patrol, list) = (game.Box<AirOperationCAPPanel>(), game.Box<AirOperationTransitPanel>());
        game.Drag(game.Box<AirOperationHangarPanel>().Counters().First(counter => counter.Get()!.First() is Fighter), patrol);
        game.Click(patrol.transitButton!);
        Assert.That(list.Node.Visible);
        game.Press(Key.Escape);
        Assert.That((list.Node.Visible, game.AirOps.isVisible), Is.EqualTo((false, true)));

        game.Click(patrol.transitButton!);
        game.Hud.HideCurrentWindow();
        game.OpenAirOps();
        Assert.That(list.Node.Visible, Is.False);
    }

    /// <summary>On the title, the buttons, the clock, the target, on who is there already, and on the two loads of fighters.</summary>
    [Test]
    public void ABoxThatLightsUpTakesAircraftAnywhere()
    {
        using var game = new GameOnScreen(ScenarioTitle.BismarckSea, until: "1-0900");
        var airfield = GD.LandAirBaseByName("Port Moresby")!;
        airfield.hangarBox.Add(AirUnit.BuildAirUnitQuantity("P40", 6));
        foreach (var strike in (StrikeBox[])[airfield.strikeBox, airfield.strikeBox2]) strike.SetTargetAirBaseName("Lae");
        game.OpenAirOps(airfield);
        game.Host.Run(3);
        var dice = new Random(1);
        var refused = new List<string>();
        var taken = new Dictionary<AirOpMissionType, int>();
        for (int i = 0; i < 300; i++)
        {
            var counter = Any([.. game.AirOps.Node.All<AirOperationBoxPanel>(inactive: false).SelectMany(static panel => panel.Counters()).Where(static counter => counter.Node.FindUp<ScrollView>()!.Node.Bounds.Contains(counter.Node.Bounds.Centre))]);
            string unit = $"{counter.Get()!.First()}";
            var from = counter.Node.Bounds.Centre;
            Pull(game, from);
            List<AirOperationBoxPanel> accepting = [.. game.AirOps.Node.All<AirOperationBoxPanel>(inactive: false).Where(static panel => panel.Accepts == true)];
            var box = accepting.Count > 0 ? Any(accepting) : null;
            var place = box?.Node.Bounds.At(new(dice.NextSingle(), dice.NextSingle()));
            LetGo(game, place ?? from);
            if (game.Hud.CurrentSubWindow() is AirOperationVariableUnitPayloadWindow) game.Press(Key.Enter);
            game.Hud.HideAllSubWindows(); // Scouts that are out say that they can't be called.
            if (box == null) continue;

            if (((AirOperationDraggedItem)GE.GetOrCreate<AirOperationGameEvent>().draggedItem!).panelTo == box) taken[box.missionType] = taken.GetValueOrDefault(box.missionType) + 1;
            else refused.Add($"{unit} on {box.missionType} at {place}");
        }

        Assert.That(refused, Is.Empty, $"{refused.Count}");
        Assert.That(taken.Count(static box => box.Value > 5), Is.GreaterThanOrEqualTo(7), string.Join(", ", taken));

        T Any<T>(List<T> things) => things[dice.Next(things.Count)];
    }

    static void Lift(GameOnScreen game, AirOperationBoxPanel? from = null)
    {
        var counter = (from ?? game.Box<AirOperationHangarPanel>()).Counters().First(counter => counter.Get()!.First() is Fighter);
        Pull(game, counter.Node.Bounds.Centre);
        Assert.That(Accepting(game), Does.Contain(true).And.Contain(false));
    }

    static void Pull(GameOnScreen game, Vector2 from)
    {
        game.Host.PointerMoved(from);
        game.Host.PointerDown();
        game.Host.Run();
        game.Host.PointerMoved(from + new Vector2(0, 60));
        game.Host.Run(2);
    }

    static void LetGo(GameOnScreen game, Vector2 place)
    {
        game.Host.PointerMoved(place);
        game.Host.Run();
        game.Host.PointerUp();
        game.Host.Run(3);
    }

    static IEnumerable<bool?> Accepting(GameOnScreen game) => game.AirOps.Node.All<AirOperationBoxPanel>().Select(panel => panel.Accepts);

    static void AssertNothingIsLeft(GameOnScreen game)
    {
        Assert.That(game.Hud.Node.All<DragGhost>().Any(ghost => ghost.IsShown), Is.False, "A counter hangs on the pointer.");
        Assert.That(Accepting(game), Is.All.Null);

        game.OpenAirOps();
        var counters = game.AirOps.Node.All<AirOperationBoxPanel>().SelectMany(AirOpsOnScreen.Counters).ToList();
        Assert.That(counters, Is.Not.Empty.And.All.Matches<MapPieceUI<AirUnitGroup>>(static counter => counter!.interactable && counter.Node.Alpha > PaleWhileDragging));
        Lift(game);
        game.Press(Key.Escape);
        game.Host.PointerUp();
        game.Host.Run();
    }
}
