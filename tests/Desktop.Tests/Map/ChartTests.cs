using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class ChartTests
{
    const SideType Player = SideType.Japanese;

    readonly Random dice = new(1942);
    Host host = null!;
    Eyes? eyes;

    /// <summary>From the set-up to the verdict, with random orders. Some of what happens, nobody tells the chart.</summary>
    [Test]
    public void CountersTellTheTruthForAWholeGame()
    {
        using var game = new GameOnScreen(ScenarioTitle.OperationFS, Player);
        host = game.Host;
        eyes = new(game);
        foreach (var force in OwnForces()) Order("set-up", () => SetUp(force));

        for (int phase = 0; !GD.GameSequence().GameEnds(); phase++)
        {
            game.NextPhase();
            Check("a new phase");
            foreach (var force in OwnForces().OrderBy(_ => dice.Next()).Take(3)) GiveOrders(force);
            if (phase == 8)
            {
                Reload(game);
                Check("a loaded game");
            }
            if (phase is 4 or 12) ChangeAnAirfield();
        }

        void Order(string order, Action give)
        {
            give();
            game.Host.Run();
            Check(order);
        }

        void GiveOrders(Force force)
        {
            var open = MoveManager.ReachableHexesByNavalMovement(force).Where(hex => Constants.IsOKMoveStatus(hex.Value)).Select(hex => hex.Key).ToList();
            if (open.Count > 0) Order("a move", () => MoveManager.MoveOnMapByPlayer(force, Any(open)));
            if (force.mayUndoMove && dice.Next(3) == 0) Order("a move taken back", () => MoveManager.UndoMove(force));

            Order("an autopilot", () =>
            {
                force.autopilotHexNumber = Any(GD.map.NavalHexesWithinRangeFrom(1, 12, force.hexNumber));
                GD.screen.Synchronize(force, true);
            });
            Order("a counter brought to the top", () => BringToTop(force));
            if (force.MayMerge() && OwnForces().Find(other => other != force && other.hexNumber == force.hexNumber && other.MayMerge()) is { } partner)
                Order("merged forces", () => Merge(force, partner));
        }
    }

    /// <summary>It stays there when the counters of its hex are refreshed.</summary>
    void BringToTop(Force force)
    {
        if (GD.mapView!.GetMapPiece(force)?.HexCellView() is not { } view) return; // Sunk by the orders before.

        view.stack!.SetOnTop(force);
        foreach (var other in view.GetForces()) GD.screen.Synchronize(other, true);
        host.Run();
        Assert.That(view.GetTop()!.GetEntity(), Is.EqualTo(force));
    }

    static void SetUp(Force force)
    {
        var hexes = GD.scenario.ForceSetUpHexes(force);
        if (hexes.Count > 0) MoveManager.SetUpMove(force, hexes[^1]);
    }

    static void Merge(Force force, Force partner)
    {
        var ships = partner.GetShips();
        partner.RemoveShips(ships);
        force.AddShips(ships);
        Force.MergeTaskForcesCleanUp(new ForceGroup { force, partner });
    }

    /// <summary>Shells one, and gives up another.</summary>
    void ChangeAnAirfield()
    {
        var fields = GD.ActiveLandAirBases();
        Any(fields).damage += 3;
        Any(fields).isActive = false;
    }

    void Reload(GameOnScreen game)
    {
        GD.Save();
        GE.Replace(new ScenarioLoadEvent(GD.shared.saveSlot1P, null, false));
        OpenedGame.Load();
        while (!GD.mapView!.hexCellsCreated) game.Host.Run();
        game.Host.Run(2);
    }

    T Any<T>(IReadOnlyList<T> items) => items[dice.Next(items.Count)];

    static List<Force> OwnForces() => [.. GD.GetForces().Where(force => force.side == Player && !force.IsSubmarine())];

    void Check(string after)
    {
        var clock = GD.GameSequence();
        Assert.That(eyes!.Look(), Is.Empty, $"{after}, day {clock.day}, turn {clock.turn}, phase {clock.Phase()}");
    }

    [Test]
    public void ALoadedGameBeginsWithACleanChart()
    {
        using var game = new GameOnScreen(ScenarioTitle.Guadalcanal, until: "1-0820");
        var map = GD.mapView!;
        var steered = GD.GetForces().First(force => force.side == SideType.US && force.MayMove());
        steered.autopilotHexNumber = Any(GD.map.NavalHexesWithinRangeFrom(3, 6, steered.hexNumber));
        map.GetMapPiece(steered)!.HexCellView()!.stack!.SetOnTop(steered);
        map.ShowSearch(false);
        Assert.That((ShownWay(), map.searchView.Node.Active), Is.EqualTo((steered, false)));

        Reload(game);
        Assert.That((ShownWay(), map.searchView.Node.Active), Is.EqualTo(((Force?)null, true)));

        Force? ShownWay() => map.Node.Find<MapPieceForceAutopilot>()!.force;
    }

    [Test]
    public void ShelterForSeaplanesIsMarkedForWhoeverSteersThem()
    {
        using var game = new GameOnScreen(ScenarioTitle.Guadalcanal);
        bool usual = UD.shared.automaticSeaPlanes;
        Assert.That((SpotsWhen(areAutomatic: false) > 0, SpotsWhen(areAutomatic: true), SpotsWhen(areAutomatic: false) > 0), Is.EqualTo((true, 0, true)));
        UD.shared.SetAutomaticSeaPlanes(usual);

        int SpotsWhen(bool areAutomatic)
        {
            UD.shared.SetAutomaticSeaPlanes(areAutomatic);
            game.Host.Run();
            return Enumerable.Range(0, GD.map.hexCount).Count(index => GD.map[index]!.HasStatus(CellStatusType.SeaPlaneSpot));
        }
    }

    [Test]
    public void EachGameOpensOverOwnForces()
    {
        const float Hex = 110;
        var blind = new List<string>();
        foreach (var title in Scenario.ListOfScenariosAvailabaleToThePlayer().Select(scenario => scenario.title))
            foreach (var side in (SideType[])[SideType.Japanese, SideType.US])
            {
                using var game = new GameOnScreen(title, side);
                game.Host.Run(TimeSpan.FromSeconds(0.5)); // The set-up has placed forces anew, and their counters glide there.
                var seen = new Rect(new(game.Hud.CommandPanelWidth, 0), game.Host.Size - new Vector2(game.Hud.CommandPanelWidth, 0));
                bool hasForces = GD.GetForces().Has(force => force.side == side && !force.IsSubmarine());
                if (hasForces && !GD.GetForces().Has(force => force.side == side && GD.mapView!.GetMapPiece(force) is { } piece && seen.Contains(Place(piece)))) blind.Add($"{title}, {side}");
                var foot = seen.Inset(Hex); // Its corners; further up, more is seen.
                if (!IsOnMap(foot.Corner) || !IsOnMap(foot.Corner with { X = foot.Right })) blind.Add($"{title}, {side}: past the edge of the map");
            }
        Assert.That(blind, Is.Empty);

        static Vector2 Place(MapPiece piece) => CM.main!.camera.ToScreen(piece.mapPosition) is var point ? new(point.X, point.Y) : default;
        static bool IsOnMap(Vector2 point) => GD.HexWithNumber(GD.mapView!.HexNumberCorrespondingToScreenPoint(point)) != null;
    }

    /// <summary>What a player must take, hold or supply has its sign, its name beside it, and a way there from the briefing.</summary>
    [Test]
    public void TheMapShowsWhatTheBriefingNames()
    {
        const float Near = 32; // Less than two hexes.
        var missing = new List<string>();
        int places = 0;
        foreach (var title in Scenario.ListOfScenariosAvailabaleToThePlayer().ConvertAll(static scenario => scenario.title))
            foreach (var side in (SideType[])[SideType.US, SideType.Japanese])
            {
                using var game = new GameOnScreen(title, side);
                game.Hud.ShowWindow<ScenarioInfoViewController>();
                game.Host.Run(2);
                string briefing = GD.scenario.ScenarioObjectiveForSide(side) ?? "", links = string.Concat(game.Hud.CurrentWindow()!.Node.All<TextLabel>(inactive: false).Select(static label => label.Text));
                var signs = game.Host.Scene.World.All<MapSign>().Select(static sign => sign.Node.Parent!.Name).ToList();
                foreach (var place in GD.map.GetObjectives()!.Where(place => place.isActive && place.TaskFor(side) is ObjectiveTask.Take or ObjectiveTask.Hold or ObjectiveTask.Supply))
                {
                    places++;
                    string name = place.LandingPlace(), where = $"{title}, {side}: {name}";
                    var middle = GD.HexWithNumber(place.transportHexNumber)!.view!.position;
                    if (!briefing.Contains(name)) missing.Add($"{where} in the briefing");
                    if (!links.Contains($"<link=\"{place.transportHexNumber}\">{name}")) missing.Add($"{where}, the way there");
                    if (!signs.Contains($"{place.transportHexNumber}")) missing.Add($"{where}, its sign");
                    if (!GD.mapView!.Node.Child("Names")!.Children.SelectMany(static names => names.Children).Any(shown => shown.Name == name && Vector3.Distance(shown.Position, middle) < Near)) missing.Add($"{where} on the chart");
                }
            }

        Assert.That(missing, Is.Empty, string.Join("\n", missing));
        Assert.That(places, Is.GreaterThan(35));
    }
}
