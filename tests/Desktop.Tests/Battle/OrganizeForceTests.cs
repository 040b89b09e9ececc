using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed partial class OrganizeForceTests
{
    static readonly (string Name, Action<GameOnScreen> Leave)[] waysOut =
    [
        ("cancel", game => game.Click(game.Hud.CurrentWindow()!.Node.Find<OrganizeForceCancel>()!)),
        ("Escape", game => game.Press(Key.Escape)),
        ("another window", game => game.Hud.ShowWindow<LogViewController>()),
        ("a save", game => game.Hud.SaveOrders()),
    ];

    /// <summary>Ships change over at random, also so that rules are broken. The game as it is saved afterwards is the same.</summary>
    [Test]
    public void OnlyValidateChangesTheGame([Values] OrganizeTFModeType mode)
    {
        using var game = new GameOnScreen(ScenarioTitle.BombingOfRabaul, until: "1-1340");
        var chance = new Random(1);
        string before = Saved();
        int broken = 0;
        for (int i = 0; i < 24; i++)
        {
            Open(game, mode, chance);
            var cancel = game.Hud.CurrentWindow()!.Node.Find<OrganizeForceCancel>()!.Node;
            var place = cancel.Rect;
            for (int move = chance.Next(4); move >= 0; move--) MoveShips(game, chance);
            Assert.That(cancel.Rect, Is.EqualTo(place), "no other button comes to lie where the confirming one was");
            if (!game.Hud.CurrentWindow()!.Node.Find<OrganizeForceRulesHandler>()!.AllValid()) broken++;

            var (name, leave) = waysOut[i % waysOut.Length];
            leave(game);
            Assert.That(game.Hud.CurrentWindow(), Is.Not.InstanceOf<OrganizeTaskForceViewController>(), name);
            game.Hud.HideAllWindows();
            Assert.That(Saved(), Is.EqualTo(before), name);
        }
        Assert.That(broken, Is.InRange(1, 23));

        var ships = Ships();
        Open(game, mode, chance);
        game.Click(Validate(game));
        Assert.That(Saved(), Is.EqualTo(before), "confirmed without a move");

        while (game.Hud.CurrentWindow() != null || Saved() == before)
        {
            game.Hud.HideAllWindows();
            Open(game, mode, chance);
            MoveShips(game, chance);
            if (Validate(game).Node.Visible) game.Click(Validate(game));
        }
        Assert.That(Ships(), Is.EquivalentTo(ships), "each ship is in one force");
    }

    /// <summary>The menu of a force stays open while the player reads something else, and presses the open sea to close that.</summary>
    [Test]
    public void TheButtonOfAForceJoinsThatForce()
    {
        const int OpenSea = 2860;

        using var game = new GameOnScreen(ScenarioTitle.BombingOfRabaul, until: "1-1340");
        var menu = new HexMenu(game);
        foreach (var force in GD.GetForces().With(force => force.side == SideType.US && force.MayMerge()))
        {
            menu.Open(force);
            Select(OpenSea);
            game.Click(menu.Find<ContextMenuActionMerge>()!);
            var sides = game.Hud.CurrentWindow()!.Node.All<OrganizeForceShipList>().Select(static side => side.Force).ToList();
            Assert.That((sides[0], sides[1] == null || sides[1] == force), Is.EqualTo(((Force?)force, false)), "with another one on the right");
            game.Hud.HideAllWindows();
        }

        game.Hud.HideAllWindows();
        Select(OpenSea);
        game.Hud.ShowWindow<OrganizeTaskForceViewController>();
        Assert.That((game.Hud.CurrentWindow(), game.Hud.IsCommandPanelVisible()), Is.EqualTo(((BaseViewController?)null, true)), "where no forces lie");
    }

    /// <summary>The player goes on with the force where he has left it, whatever he has decided.</summary>
    [Test]
    public void TheMenuOfTheForceComesBack()
    {
        using var game = new GameOnScreen(ScenarioTitle.BombingOfRabaul, until: "1-1340");
        var menu = new HexMenu(game);
        var force = GD.GetForces().First(static force => force.side == SideType.US && force.MayDetach() && force.MayMerge());
        menu.Open(force);
        game.Click(menu.Find<ContextMenuActionDetach>()!);
        game.Press(Key.Escape); // What is marked on the map behind the window has to wait.
        game.Host.Run(3);
        Assert.That(menu.SeaPanel.force, Is.EqualTo(force));

        game.Click(menu.Find<ContextMenuActionMerge>()!);
        game.Click(Validate(game));
        game.Host.Run(3);
        Assert.That(menu.SeaPanel.force, Is.EqualTo(force));

        game.Click(menu.Find<ContextMenuActionMerge>()!);
        game.Hud.ShowWindow<LogViewController>();
        game.Host.Run(3);
        game.Hud.HideCurrentWindow();
        game.Host.Run(3);
        Assert.That(game.Hud.IsContextMenuVisible(), Is.False, "he has gone on to something else");
    }

    /// <summary>Joining ends their move for this turn. Nobody else's.</summary>
    [Test]
    public void ThePlayerReadsFirstWhoCannotMoveAfterwards()
    {
        using var game = new GameOnScreen(ScenarioTitle.BombingOfRabaul, until: "1-1340");
        foreach (var force in GD.GetForces())
        {
            force.hasMoved = false;
            foreach (var ship in force.GetShips()) ship._CriticalDamage.Clear(); // A cripple couldn't move before either.
        }
        Open(game, OrganizeTFModeType.Merge, new Random(1));
        var window = game.Hud.CurrentWindow()!.Node;
        Assert.That(Told(), Is.Empty);

        var movable = GD.GetForces().With(static force => force.side == SideType.US && force.MayMove()).ToList();
        var place = (HexCellView)GD.HexWithNumber(movable[0].hexNumber)!.view!;
        place.UpdateNavalMoveHexes();
        Assert.That(IsMarked(), Is.True);
        game.Click(window.Find<OrganizeForceShipList>()!.Node.All<MapPieceUIShip>(inactive: false).Last());
        game.Click(window.Find<OrganizeForceLeftToRightButton>()!);
        string told = Told();
        game.Click(Validate(game));

        var stopped = movable.FindAll(static force => !force.MayMove());
        Assert.That(stopped, Has.Count.EqualTo(2));
        Assert.That(IsMarked(), Is.False, "where they could sail before");
        Assert.That(told, Does.EndWith($": {L.List(stopped.Select(static force => force.DisplayName()).Order())}"));

        bool IsMarked() => Enumerable.Range(0, 6).Any(side => GD.HexWithNumber(place.hexNumber)!.GetNeighbor(side) is { } next && Constants.IsOKMoveStatus(next.moveStatus));

        string Told() => window.All<TextLabel>().First(static label => label.Node.Name == "Price").Text;
    }

    [Test]
    public void ADetachedForceCountsAmongThoseThatWaitForAMove()
    {
        using var game = new GameOnScreen(ScenarioTitle.Guadalcanal, SideType.Japanese);
        int waiting = Waiting();
        var organisation = GE.GetOrCreate<OrganizeForceGameEvent>();
        organisation.SetMode(OrganizeTFModeType.Detach);
        organisation.SetDetachingForce(GD.GetForces().First(static force => force.WaitsForPlayer && force.MayDetach()));
        game.Hud.ShowWindow<OrganizeTaskForceViewController>();
        game.Host.Run(2);
        var window = game.Hud.CurrentWindow()!.Node;
        foreach (var ship in window.Find<OrganizeForceShipList>()!.Node.All<MapPieceUIShip>(inactive: false).TakeLast(2).ToList()) game.Click(ship);
        game.Click(window.Find<OrganizeForceLeftToRightButton>()!);
        game.Click(Validate(game));
        game.Host.Run(2);

        Assert.That(Waiting(), Is.EqualTo(waiting + 1));
        Assert.That(game.Hud.Node.Find<CommandPanelMap>()!.Node.All<TextLabel>().Select(static label => label.Text), Has.Member(L.Str("CommandPanelMap_Moves", waiting + 1)));

        static int Waiting() => GD.GameSequence().MovesOf(SideType.Japanese).Ready;
    }

    static void Select(int hex) => GE.GetOrCreate<SelectedMapPieceGameEvent>().SetCurrentCell(GD.map.HexWithNumber(hex)!.GetOrCreateView());

    static List<string> Ships() => [.. GD.GetForces().SelectMany(force => force.GetShips()).Select(ship => ship.name)];

    /// <summary>The number that naming a force may give it is no change.</summary>
    static string Saved() => NoChange().Replace(GD.shared.ToXML(updateAppVersion: false), "");

    [GeneratedRegex(" tma=\"[0-9]*\"| unread=\"YES\"")]
    private static partial Regex NoChange();

    static PushButton Validate(GameOnScreen game) => game.Hud.CurrentWindow()!.Node.Find<OrganizeForceValidate>()!.Node.Find<PushButton>()!;

    static void Open(GameOnScreen game, OrganizeTFModeType mode, Random chance)
    {
        var own = GD.GetForces().With(force => force.side == SideType.US && (mode == OrganizeTFModeType.Merge ? force.MayMerge() : force.MayDetach()));
        var force = own[chance.Next(own.count)]!;
        var organisation = GE.GetOrCreate<OrganizeForceGameEvent>();
        organisation.SetMode(mode);
        if (mode == OrganizeTFModeType.Detach) organisation.SetDetachingForce(force);
        else Select(force.hexNumber);
        game.Hud.ShowWindow<OrganizeTaskForceViewController>();
        game.Host.Run(2);
    }

    static void MoveShips(GameOnScreen game, Random chance)
    {
        var window = game.Hud.CurrentWindow()!.Node;
        foreach (var forces in window.All<OrganizeForceTaskForceList>()) game.Click(forces.mpUIForces[chance.Next(forces.mpUIForces.Count)]);

        bool isLeft = chance.Next(2) == 0;
        var ships = window.All<OrganizeForceShipList>().First(list => list.ListType == OrganizeTaskForceListType.Left == isLeft).Node.All<MapPieceUIShip>(inactive: false).ToList();
        foreach (var ship in ships.Where(_ => chance.Next(2) == 0)) game.Click(ship);
        game.Click(isLeft ? window.Find<OrganizeForceLeftToRightButton>()! : window.Find<OrganizeForceRightToLeftButton>()!);
    }
}
