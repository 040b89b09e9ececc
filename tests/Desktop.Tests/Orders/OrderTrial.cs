using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Gives every order that the panels offer, and holds them to what they say.</summary>
sealed class OrderTrial(GameOnScreen game)
{
    /// <summary>How much later than foretold a force may arrive: it sails once a turn.</summary>
    const int Patience = 4;

    readonly HexMenu menu = new(game);
    readonly Random dice = new(1942);
    readonly Dictionary<Force, (int Hex, int Phases)> voyages = [];
    readonly Dictionary<AirUnit, AirBase> flights = [];

    /// <summary>How often an item of each class was pressed.</summary>
    public Dictionary<Type, int> Pressed { get; } = [];

    /// <summary>Orders that were followed to a good end.</summary>
    public int Kept { get; private set; }

    static MapSelector Choice => GD.mapView!.mapSelector;

    public void PressAll(GameEntity unit)
    {
        // Who hears an order flies on in another strike.
        var crew = (unit as AirStrike)?.GetAll().First();
        menu.Open(unit);
        foreach (var type in menu.Items.Select(item => item.GetType()).ToList())
        {
            if (menu.Items.FirstOrDefault(item => item.GetType() == type) is not { } item || item.Node.Get<PushButton>() is not { Enabled: true }) continue;

            // Most forces may arrive.
            if (item is ContextMenuActionAutoPilot && voyages.ContainsKey((Force)unit) && dice.Next(10) > 0) continue;

            Pressed[type] = Pressed.GetValueOrDefault(type) + 1;
            if (crew != null) Press(crew, item);
            else Press((Force)unit, item);
            game.Hud.HideAllSubWindows();
            game.Hud.HideAllWindows();
            game.Host.Run(3);
            if (!game.Hud.IsContextMenuVisible()) menu.Open(crew == null ? unit : StrikeOf(crew)!);
        }
    }

    void Press(Force force, ContextMenuActionComponent item)
    {
        string what = $"{item.Node.Name} of {force.TaskForceName()}";
        bool wasFlipped = game.Hud.Node.Find<MapPieceUIShip>(inactive: false)!.backSide;
        game.Click(item);
        switch (item)
        {
            case ContextMenuActionAutoPilot: Steer(force, what); break;
            case ContextMenuActionAirOp:
                Assert.That(game.Hud.CurrentWindow(), Is.InstanceOf<AirOpViewController>(), what);
                Assert.That(GE.GetOrCreate<AirOperationGameEvent>().selectedForce, Is.EqualTo(force), what);
                break;
            case ContextMenuActionFlip:
                Assert.That(game.Hud.Node.Find<MapPieceUIShip>(inactive: false)!.backSide, Is.Not.EqualTo(wasFlipped), what);
                break;
            case ContextMenuActionUndoMove:
                Assert.That((force.hexNumber, force.hasMoved, game.Hud.IsContextMenuVisible()), Is.EqualTo((force.hexBeforePlayerNavalMove, false, false)), what);
                break;
            case ContextMenuActionMerge or ContextMenuActionDetach:
                Assert.That(game.Hud.CurrentWindow(), Is.InstanceOf<OrganizeTaskForceViewController>(), what);
                break;
            case ContextMenuActionCreateSeaplaneBase:
                Assert.That(force.readyToCreateSeaPlaneBase, Is.False, what);
                break;
            default:
                Assert.That(game.Hud.CurrentSubWindow(), Is.Not.Null, what);
                game.Press(Key.Escape);
                Assert.That(game.Hud.IsContextMenuVisible(), $"The menu stays away after {what}.");
                break;
        }
    }

    void Steer(Force force, string what)
    {
        int before = force.autopilotHexNumber;
        if (force.IsCarrier())
        {
            int coast = GD.map.GetLandAirBases().First(airBase => GD.map.IsCoastalHex(airBase.hexNumber)).hexNumber; // Carriers need sea room.
            Pick(coast);
            Assert.That((Choice.running, force.autopilotHexNumber), Is.EqualTo((true, before)), what);
            Assert.That(GD.HexWithNumber(coast)!.view!.Tooltip!.entries!.Select(static entry => entry.text), Has.Member(force.ReasonNotToSteerFor(coast)), "told before the click");
            AssertReason(what);
        }

        if (before > 0 && dice.Next(2) == 0)
        {
            game.Host.Run(TimeSpan.FromSeconds(0.5)); // The menu was opened by a click on that hex.
            Pick(force.hexNumber);
            Assert.That((Choice.running, force.autopilotHexNumber), Is.EqualTo((false, 0)), what);
            voyages.Remove(force);
            return;
        }

        // The northernmost hexes may lie behind the bar.
        var open = GD.map.NavalHexesWithinRangeFrom(1, 3, force.hexNumber).FindAll(hex => hex > 1400 && force.ReasonNotToSteerFor(hex) == null);
        int goal = open[dice.Next(open.Count)];
        Pick(goal);
        Assert.That((Choice.running, force.autopilotHexNumber, game.Hud.IsContextMenuVisible()), Is.EqualTo((false, goal, true)), what);
        voyages[force] = (goal, force.EstimatedTimeToReachTargertHex(goal) + Patience);
    }

    void AssertReason(string what) =>
        Assert.That(game.Hud.Node.Find<HUDMapSelector>()!.Node.Find<TextLabel>()!.Text, Is.Not.EqualTo(Choice.messageHUD), $"No reason is given by {what}.");

    /// <summary>A click may be the first half of a double click, and the bar covers some hexes.</summary>
    void Pick(int hex)
    {
        CM.main!.CenterOn(GD.HexWithNumber(hex)!.view!);
        game.Click(hex);
        game.Host.Run(TimeSpan.FromSeconds(0.5));
    }

    void Press(AirUnit unit, ContextMenuActionComponent item)
    {
        string what = $"{item.Node.Name} of strike {StrikeOf(unit)!.number}";
        bool wasAlert = StrikeOf(unit)!.alertWhenLanded;
        game.Click(item);
        switch (item)
        {
            case ContextMenuActionRecall:
                Assert.That(StrikeOf(unit)!.isReturning, Is.False, $"{what} asks first");
                game.Press(Key.Enter);
                bool isRefused = game.Hud.Node.Find<UIGameMessageBox>(inactive: false) != null;
                Assert.That(StrikeOf(unit)!.isReturning, Is.Not.EqualTo(isRefused), what);
                if (isRefused) game.Press(Key.Escape);
                Assert.That(menu.Find<ContextMenuActionRecall>()!.Node.Get<PushButton>()!.Enabled, Is.False, what);
                break;
            case ContextMenuActionLandingAlert:
                Assert.That(StrikeOf(unit)!.alertWhenLanded, Is.Not.EqualTo(wasAlert), what);
                break;
            case ContextMenuActionTargetChange:
                Redirect(unit, what);
                Assert.That(game.Hud.IsContextMenuVisible(), $"The menu stays away after {what}.");
                break;
            default:
                Assert.That(game.Hud.CurrentSubWindow(), Is.Not.Null, what);
                break;
        }

        // With all others who fly with it.
        if (StrikeOf(unit) is { isReturning: true, returnAirBase: { } home } strike) strike.GetAll().ForEach(flying => flights[flying] = home);
    }

    /// <summary>To another base of its own side on its way home, as a transfer or patrol; else to another enemy.</summary>
    void Redirect(AirUnit unit, string what)
    {
        var strike = StrikeOf(unit)!;
        bool isForFriends = strike.isReturning || strike.IsStrikeMission();
        var (target, home) = (strike.targetAirBase, strike.returnAirBase);
        Pick(GD.map.NavalHexesWithinRangeFrom(1, 9, GD.GetForces().First().hexNumber).First(hex => hex > 1400 && GD.HexWithNumber(hex)!.view is { stack: null }));
        Assert.That((Choice.running, game.Hud.CurrentSubWindow()), Is.EqualTo((true, (SubWindowViewController?)null)), $"{what}: {Choice.messageHUD}");
        AssertReason(what);

        var goal = GD.ActiveLandAirBases().FirstOrDefault(airBase => airBase.side == strike.side == isForFriends && airBase != target && airBase != home
            && unit.MayOperateOnAirBase(airBase) && GD.HexWithNumber(airBase.hexNumber)!.view!.GetAll<MapPiece>().Count == 1);
        if (goal == null)
        {
            game.Press(Key.Escape);
            return;
        }

        Pick(goal.hexNumber);
        Assert.That(game.Hud.CurrentSubWindow(), Is.InstanceOf<AirOperationRaidTargetWindow>(), $"{what} to {goal.Name()}: {game.Hud.Node.Find<HUDMapSelector>()!.Node.Find<TextLabel>()!.Text}");
        game.Hud.CurrentSubWindow()!.OnConfirm();
        game.Host.Run(5);
        var now = StrikeOf(unit)!;
        if (game.Hud.Node.Find<UIGameMessageBox>(inactive: false) != null)
        {
            Assert.That((now.targetAirBase, now.returnAirBase), Is.EqualTo((target, home)), $"{what}, unheard");
            game.Press(Key.Escape);
        }
        else Assert.That(now.isReturning ? now.returnAirBase : now.targetAirBase, Is.EqualTo(goal), what);
    }

    static AirStrike? StrikeOf(AirUnit unit) => GD.GetAirStrikes().Values.FirstOrDefault(strike => strike.Contains(unit));

    /// <summary>A phase later. What battles upset is forgotten.</summary>
    public void FollowOrders()
    {
        foreach (var (force, voyage) in voyages.ToList())
        {
            bool isUpset = force.hasBeenRemovedFromPlay || force.autopilotHexNumber != voyage.Hex && force.hexNumber != voyage.Hex || force.surfaceBattleExhaust > 0
                || GD.GetForces().Has(enemy => enemy.side != force.side && enemy.IsLocated() && GD.map.AirDistance(enemy.hexNumber, voyage.Hex) < 3); // It keeps clear of them.
            if (!isUpset && force.hexNumber != voyage.Hex)
            {
                Assert.That(voyage.Phases, Is.Positive, $"{force.TaskForceName()} has not reached {voyage.Hex}.");
                voyages[force] = voyage with { Phases = voyage.Phases - 1 };
                continue;
            }

            voyages.Remove(force);
            if (!isUpset) Kept++;
        }

        foreach (var (unit, home) in flights.ToList())
        {
            if (StrikeOf(unit) is { } strike)
            {
                // Its carriers may have been sunk.
                flights[unit] = strike.returnAirBase!;
                continue;
            }

            flights.Remove(unit);
            if (unit.isDestroyed) continue;

            Assert.That(home.landingBox.AirUnits.Contains(unit) || home.GroundedAirUnits().Contains(unit), $"{unit.name} has not landed at {home.Name()}.");
            Kept++;
        }
    }
}
