using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

public sealed class TargetSelectionTests
{
    /// <summary>Sends the bombers of an American carrier to the strike box. It finds the enemies that they can attack, too.</summary>
    static (Ship Carrier, List<CarrierAirBase> Enemies) PrepareStrike(GameOnScreen game)
    {
        game.Hud.HideHUDInGameEvents(); // It would take the first Escape.
        var carrier = GD.GetForces().SelectMany(static force => force.Carriers()).First(static ship => ship.side == SideType.US);
        var airBase = carrier.Force()!.airBase;
        airBase.strikeBox.CleanTarget();
        new AirUnitDrop(airBase, carrier, Mission.HangarBox, Mission.StrikeBox).CarryOut(carrier.hangarBox.GetAll(static unit => unit is Bomber { isOperative: true }));
        return (carrier, GD.GetForces().Where(static force => force.MayBeStrikedByHumanPlayer(null, null) && GD.mapView!.GetMapPiece(force) != null).Select(static force => force.airBase).ToList());
    }

    /// <summary>A warning that goes takes nothing along, and a click beside the window drops no choice.</summary>
    [Test]
    public void TheAnswersStayUnderThePointer()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        var (carrier, enemies) = PrepareStrike(game);
        var airBase = carrier.Force()!.airBase;
        foreach (var bomber in carrier.hangarBox.GetAll(static unit => unit.missionType == Mission.StrikeBox).Skip(carrier.LaunchDeckLimit() - carrier.readyBox.count)) bomber.AbortMissionOnTheGround();
        var onDeck = carrier.hangarBox.GetAll(static unit => unit.missionType == Mission.StrikeBox);
        carrier.hangarBox.Remove(onDeck);
        carrier.readyBox.Add(onDeck);
        foreach (var bomber in onDeck) bomber.payLoad = bomber.targetPayLoad;
        airBase.landingBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 24));
        foreach (var fighter in airBase.landingBox.AirUnits) fighter.originCV = carrier.name;
        var enemy = enemies.MinBy(enemy => GD.map.AirDistance(airBase.hexNumber, enemy.hexNumber))!;
        game.OpenAirOps(airBase, carrier);
        game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, enemy);
        game.Host.Run(TimeSpan.FromSeconds(0.3));

        var window = game.TargetWindow.Node;
        var answer = window.Find<UIButtonValidate>()!.Node.Bounds;
        int warnings = window.All<AirOperationRaidTargetWindowWarning>().Count();
        game.Click(window.All<PushButton>().First(static button => button.Node.Name == nameof(AirOperationPriorityButton)));
        Assert.That(window.All<AirOperationRaidTargetWindowWarning>().Count(), Is.LessThan(warnings));
        Assert.That(window.Find<UIButtonValidate>()!.Node.Bounds, Is.EqualTo(answer));

        game.Click(new System.Numerics.Vector2(game.Host.Size.X / 2, 8));
        game.Click(answer.Centre);
        Assert.That(airBase.strikeBox.targetAirBaseName, Is.EqualTo(enemy.name));
    }

    /// <summary>What the player leaves behind must not be attacked in place of what he chooses next.</summary>
    [Test]
    public void EachWayOutLeadsBack()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        var (carrier, enemies) = PrepareStrike(game);
        var airBase = carrier.Force()!.airBase;
        var box = airBase.strikeBox;
        var choice = GD.mapView!.mapSelector;

        (string Name, Action Leave, bool IsStillChoosing, bool IsBack)[] ways =
        [
            ("the cancel button of the window", () => game.Click(game.TargetWindow.Node.Find<UIButtonCancel>()!), true, false),
            ("Escape", () => game.Press(Key.Escape), true, false),
            ("a press beside the window", () => game.Click(new System.Numerics.Vector2(game.Host.Size.X / 2, 8)), true, false),
            ("Escape twice", () =>
            {
                game.Press(Key.Escape);
                game.Press(Key.Escape);
            }, false, true),
            ("the cancel button of the bar", () =>
            {
                game.Press(Key.Escape);
                game.Click(game.Hud.Node.Find<HUDMapSelector>()!.Node.Find<PushButton>()!);
            }, false, true),
            ("another window", game.Hud.ShowWindow<LogViewController>, false, false),
        ];
        Assert.Multiple(() =>
        {
            for (int i = 0; i < ways.Length; i++)
            {
                var (name, leave, isStillChoosing, isBack) = ways[i];
                var (refused, chosen) = (enemies[i % enemies.Count], enemies[(i + 1) % enemies.Count]);
                box.SetTargetAirBaseName(null);
                game.OpenAirOps(airBase, carrier);
                game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, refused);
                Assert.That(game.TargetWindow.isVisible, name);
                game.Host.Run(TimeSpan.FromSeconds(0.3));
                leave();
                Assert.That(game.TargetWindow.isVisible, Is.False, name);
                Assert.That(choice.running, Is.EqualTo(isStillChoosing), name);
                Assert.That(game.Hud.CurrentWindow() is AirOpViewController, Is.EqualTo(isBack), name);
                Assert.That(box.targetAirBaseName, Is.Null.Or.Empty, name);

                if (isStillChoosing) game.Pick(chosen);
                else
                {
                    game.OpenAirOps(airBase, carrier);
                    game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, chosen);
                }
                game.TargetWindow.Node.Find<UIButtonValidate>()!.OnAction();
                Assert.That(box.targetAirBaseName, Is.EqualTo(chosen.name), name);
                Assert.That(game.Hud.CurrentWindow(), Is.InstanceOf<AirOpViewController>(), name);
            }
        });

        // Neither does the end of the game bring them back.
        game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, enemies[0]);
        GE.GetOrCreate<RuntimeGameEvent>().SendEndGame();
        game.Host.Run(3);
        Assert.That(game.Hud.CurrentWindow(), Is.Not.InstanceOf<AirOpViewController>());
        Assert.That(choice.running, Is.False);
    }

    /// <summary>Nobody has to count hexes, or to pick one enemy after the other.</summary>
    [Test]
    public void TheMapShowsAtOnceWhoIsOutOfReach()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        var (carrier, enemies) = PrepareStrike(game);
        game.OpenAirOps(carrier.Force()!.airBase, carrier);
        game.AirOps.PanelForMission(Mission.StrikeBox)!.Node.Find<AirOperationRaidTargetButton>()!.OnAction();
        var dimmed = enemies.FindAll(IsDimmed);
        Assert.That(dimmed, Is.Not.Empty.And.Count.LessThan(enemies.Count));

        foreach (var enemy in enemies)
        {
            game.Pick(enemy);
            Assert.That(game.TargetWindow.Forecast!.MayLaunch, Is.EqualTo(!dimmed.Contains(enemy)), enemy.name);
            game.Press(Key.Escape);
        }

        game.Press(Key.Escape);
        Assert.That(enemies.Exists(IsDimmed), Is.False);

        static bool IsDimmed(CarrierAirBase enemy) => GD.HexWithNumber(enemy.VisibleHexNumberForSide(SideType.US))!.view!.stack!.Node.Alpha < 1;
    }

    /// <summary>Whoever only seeks another base doesn't fly back.</summary>
    [TestCase(PayLoadType.AirUnitPayload_Bombs, ExpectedResult = "Hexes to an enemy and back, at most: 12 (SBD Bombs)")]
    [TestCase(PayLoadType.AirUnitPayload_Transfer, ExpectedResult = "Hexes to another base, at most: 24 (SBD Transfer)")]
    public string TheBarTellsHowFarTheyCanFly(PayLoadType load)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0900");
        var midway = GD.LandAirBaseByName("Midway")!;
        var bomber = AirUnit.BuildAirUnit("SBD")!;
        bomber.payLoad = bomber.targetPayLoad = load;
        midway.strikeBox.Empty();
        midway.strikeBox.Add(bomber);
        game.OpenAirOps(midway);
        game.AirOps.PanelForMission(Mission.StrikeBox)!.Node.Find<AirOperationRaidTargetButton>()!.OnAction();
        return GD.mapView!.mapSelector.messageHUD.Split('\n')[1];
    }

    /// <summary>The only enemy may lie due north, where the bar asks for a target, or another one than the nearest.</summary>
    [Test]
    public void TheBarHidesNobodyWhoMayBeChosen([Values(4, 5, 8)] int hexes, [Values(50, 120)] float height, [Values] bool isAnotherNearer)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        game.Host.Resize(1280, 720);
        var (carrier, enemies) = PrepareStrike(game);
        var airBase = carrier.Force()!.airBase;
        var here = PlaceOf(airBase.hexNumber);
        int north = GD.map.AllOnMapNavalHexes().Where(hex => GD.map.AirDistance(airBase.hexNumber, hex) == hexes).MaxBy(hex => PlaceOf(hex).Z - MathF.Abs(PlaceOf(hex).X - here.X));
        foreach (var enemy in enemies.ConvertAll(static enemy => enemy.Force()!))
        {
            enemy.hexNumber = enemy.lastKnownHex = isAnotherNearer && enemy == enemies[0].Force() ? airBase.hexNumber + 2 : north;
            ForceDisplayManager.Synchronize(enemy);
        }
        CM.main!.SetHeight(height);
        CM.main.CenterOn(here);
        game.Host.Run(3);
        bool isOnWindow = CM.main.camera.ToScreen(PlaceOf(north)).Y < game.Host.Size.Y;
        game.OpenAirOps(airBase, carrier);
        game.AirOps.PanelForMission(Mission.StrikeBox)!.Node.Find<AirOperationRaidTargetButton>()!.OnAction();
        game.Host.Run(TimeSpan.FromSeconds(0.5));

        float bar = game.Hud.Node.Find<HUDMapSelector>()!.Node.Child("Bar")!.Bounds.Y;
        float half = MapPiece.Width * GD.HexWithNumber(north)!.view!.stack!.Node.Scale.X / 2;
        if (isOnWindow || !isAnotherNearer) Assert.That(CM.main.camera.ToScreen(PlaceOf(north) + new System.Numerics.Vector3(0, 0, half)).Y, Is.LessThan(bar));
        Assert.That(CM.main.camera.ToScreen(here).Y, Is.Positive);

        static System.Numerics.Vector3 PlaceOf(int hex) => GD.HexWithNumber(hex)!.view!.position;
    }

    /// <summary>Else whoever quits amid the choice, or loses power, finds orders that he never gave.</summary>
    [Test]
    public void OnlyWhoConfirmsATargetGivesOrders()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-1200");
        var midway = GD.ActiveLandAirBases().First(static airBase => airBase.side == SideType.US);
        midway.strikeBox.CleanTarget();
        new AirUnitDrop(midway, null, Mission.HangarBox, Mission.StrikeBox).CarryOut(midway.GroundedAirUnits().GetAll(static unit => unit is Bomber { isOperative: true }));
        var carriers = GD.GetForces().First(static force => force.side == SideType.US && force.Carriers().Count > 0).airBase;
        var enemy = GD.GetForces().First(static force => force.MayBeStrikedByHumanPlayer(null, null) && GD.mapView!.GetMapPiece(force) != null).airBase;
        string before = Plans();
        game.OpenAirOps(midway);
        game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, enemy);
        game.TargetWindow.Node.Find<AirOperationRaidTargetWindowWaveChoice>()!.Node.Find<ToggleButton>()!.Value ^= true;
        var waves = game.TargetWindow.Forecast!.LaunchMode;
        Assert.That(waves, Is.Not.EqualTo(midway.strikeBox.launchMode));
        Assert.That(Plans(), Is.EqualTo(before));

        game.Press(Key.Escape);
        game.Pick(carriers);
        Assert.That(Plans(), Is.EqualTo(before));

        game.Press(Key.Escape);
        game.Pick(enemy);
        game.TargetWindow.Node.Find<AirOperationRaidTargetWindowWaveChoice>()!.Node.Find<ToggleButton>()!.Value ^= true;
        game.TargetWindow.Node.Find<UIButtonValidate>()!.OnAction();
        Assert.That((midway.strikeBox.targetAirBaseName, midway.strikeBox.launchMode), Is.EqualTo((enemy.name, waves)));

        string Plans() => string.Join('\n', midway.GroundedAirUnits().Select(static unit => $"{unit.name} {unit.missionType} {unit.targetPayLoad}"))
            + $" {midway.priorityMissionNumber} {midway.strikeBox.launchMode} {midway.strikeBox.targetAirBaseName}";
    }

    /// <summary>The base where they land is no target, and who comes back to his own forgets the other.</summary>
    [Test]
    public void WhoLandsElsewhereKeepsHisTarget()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        var carrier = GD.GetForces().SelectMany(static force => force.Carriers()).First(static ship => ship.side == SideType.US);
        var box = carrier.Force()!.airBase.strikeBox;
        box.CleanTarget();
        new AirUnitDrop(box.airBase!, carrier, Mission.HangarBox, Mission.StrikeBox).CarryOut(carrier.hangarBox.GetAll(static unit => unit is Bomber { isOperative: true }));
        var enemy = GD.GetForces().Where(static force => force.MayBeStrikedByHumanPlayer(null, null) && GD.mapView!.GetMapPiece(force) != null)
            .MinBy(force => GD.map.AirDistance(box.airBase!.hexNumber, force.hexNumber))!.airBase;
        CM.main!.SetHeight(320);
        CM.main.CenterOn(GD.HexWithNumber(box.airBase!.hexNumber)!.view!);
        game.Host.Run();
        var view = CM.main.Node.Position;
        game.OpenAirOps(box.airBase!, carrier);
        game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, enemy);
        game.Host.Run(TimeSpan.FromSeconds(0.3));
        Assert.That(System.Numerics.Vector3.Distance(CM.main.Node.Position, view), Is.LessThan(0.01f), "The player finds the map as he has left it.");
        string lastSeen = $"Last seen at {GameSequence.HourFromAbsoluteTurnPhase(enemy.Force()!.lastKnownHexAbsoluteTurnPhase)}";
        Assert.That(game.TargetWindow.Node.Find<AirOperationRaidTargetWindowMission>()!.Node.All<TextLabel>().Select(static label => label.Text), Does.Contain(lastSeen));
        game.Click(game.TargetWindow.Node.Find<AirOperationRaidTargetWindowReturnBaseChoose>()!.Node.Find<ToggleButton>()!);
        var others = Listed().Select(static counter => counter.Get()!.airBase).Where(airBase => airBase != box.airBase).ToList();
        Assert.That(others, Is.Not.Empty);

        Land(others[0], box.airBase!, others[^1]);
        Assert.That((box.targetAirBaseName, box.returnAirBaseName), Is.EqualTo((enemy.name, others[^1].name)));

        game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, enemy);
        game.Host.Run(TimeSpan.FromSeconds(0.3));
        Land(box.airBase!);
        Assert.That((box.targetAirBaseName, box.returnAirBaseName), Is.EqualTo((enemy.name, "")));

        void Land(params AirBase[] bases)
        {
            foreach (var airBase in bases)
            {
                float place = CounterOf(airBase).Node.Bounds.Y;
                game.Click(CounterOf(airBase));
                Assert.That(game.TargetWindow.GetAirStrike().returnAirBase, Is.EqualTo(airBase));
                Assert.That(CounterOf(airBase).Node.Bounds.Y, Is.EqualTo(place).Within(1), "What speaks against a base pushes none away from the pointer.");
            }
            game.Click(game.TargetWindow.Node.Find<UIButtonValidate>()!);
        }

        MapPieceUIForce CounterOf(AirBase airBase) => Listed().First(counter => counter.Get()!.airBase == airBase);

        List<MapPieceUIForce> Listed() => [.. game.TargetWindow.Node.Find<AirOperationRaidTargetWindowReturnBaseList>()!.Node.All<MapPieceUIForce>()];
    }

    /// <summary>The second wave needn't wait for the first to land, and the player reads it while he chooses.</summary>
    [Test]
    public void AnotherDeckChangesTheHours()
    {
        using var game = new GameOnScreen(ScenarioTitle.Hailstone, until: "1-0540");
        var mili = GD.AirBaseByName("Mili")!;
        int sea = GD.map.NavalHexesWithinRangeFrom(2, 2, mili.hexNumber).First(static hex => !GD.map.IsCoastalHex(hex));
        var (own, other) = (GD.GetShip("Saratoga")!.Force()!, GD.GetShip("Essex")!.Force()!);
        own.hexNumber = other.hexNumber = sea;
        var box = own.airBase.strikeBox;
        foreach (var bomber in own.airBase.GroundedAirUnits().GetAll(static unit => unit is Bomber { isSeaPlane: false })) bomber.missionType = Mission.StrikeBox;
        box.launchMode = AirStrikeLaunchModeType.AirStrike_LaunchMode_TwoWaves;

        var window = game.TargetWindow;
        window.SetDisplay(ConfirmTargetViewModeType.RaidAirOp);
        window.Set(box);
        window.SetTarget(mili);
        game.Hud.ShowSubWindow(window);
        var atHome = window.Forecast!.Waves;
        var choice = window.Node.Find<AirOperationRaidTargetWindowReturnBaseChoose>()!;
        choice.Node.Find<ToggleButton>()!.Value = true;
        choice.Choose(other.airBase);
        var elsewhere = window.Forecast!.Waves;
        window.OnConfirm();
        Assert.That(elsewhere[1].TakeOff, Is.LessThan(atHome[1].TakeOff));
        Assert.That(StrikeForecast.Of(box, mili).Waves, Is.EqualTo(elsewhere));
    }

    /// <summary>Landing aircraft hold up a strike that stands ready on deck.</summary>
    [Test]
    public void TheWindowGivesThePriorityThatItAdvises()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
        var (carrier, enemy) = StrikeOrders.HoldUpStrikeByLandings(hexesFlown: 1);
        var airBase = carrier.Force()!.airBase;
        game.OpenAirOps(airBase, carrier);
        game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, enemy.airBase);
        game.Host.Run(TimeSpan.FromSeconds(0.3));

        int late = game.TargetWindow.ReadHour<AirOperationRaidTargetWindowWaveTakeOff>()!.Value;
        var advice = game.TargetWindow.Node.All<AirOperationRaidTargetWindowWarning>().Single(static warning => warning.Node.Find<PushButton>() != null);
        game.Click(advice.Node.Find<PushButton>()!);
        Assert.That(game.TargetWindow.ReadHour<AirOperationRaidTargetWindowWaveTakeOff>(), Is.LessThan(late));
        Assert.That(game.TargetWindow.ReadWarnings(), Has.None.Contains("priority"));

        game.Click(game.TargetWindow.Node.Find<UIButtonValidate>()!);
        Assert.That(airBase.priorityMissionNumber, Is.EqualTo(Mission.StrikeBox));
    }
}
