using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed partial class LeavingTests
{
    /// <summary>Whatever the player has ordered is in the save to the letter.</summary>
    [TestCase("a phase", "by the menu")]
    [TestCase("a phase", "by the window's cross")]
    [TestCase("a phase", "by the menu's last button")]
    [TestCase("a phase", "as the machine fails after the command")]
    [TestCase("a phase", "as the machine fails ten seconds later")]
    [TestCase("a regrouping", "as the machine fails ten seconds later")]
    [TestCase("a set-up", "as the machine fails ten seconds later")]
    [TestCase("a regrouping", "by the menu")]
    [TestCase("a regrouping", "by the window's cross")]
    [TestCase("a set-up", "by the menu")]
    [TestCase("a set-up", "by the window's cross")]
    [TestCase("an advance", "by the menu")]
    [TestCase("an advance", "by the window's cross")]
    public void NoOrderIsLost(string amid, string leaves)
    {
        bool isSetUp = amid == "a set-up";
        using var game = new GameOnScreen(isSetUp ? ScenarioTitle.RevengeRaids : ScenarioTitle.Midway, until: isSetUp ? null : "2-0800");
        GD.shared.nickName = "<b>\"Big E\"</b>\n& Co.";
        GD.SetGameHeader(new GameHeader { gameType = GameType.Solo }); // He has looked at online games before.
        if (isSetUp) PlaceForce();
        else GD.GetNonSubmarineForces().First(static force => force.side == SideType.US && force.MayMove()).autopilotHexNumber = 1650;

        int slot = GD.shared.saveSlot1P;
        string ordered = GD.shared.ToXML(true);
        if (amid == "a regrouping") DetachShip(game);
        if (amid == "an advance")
        {
            game.Hud.GoToNextPhase(12);
            game.Host.Run(3);
            ordered = SavedDigest.Remove(FileManager.ReadGame(FileManager.PathForSaveSlot(slot)));
        }

        Leave(game, leaves);
        GD.shared.screen = new NoGameScreen();
        Assert.That(GD.LoadGame(slot), Is.True, GD.shared.loadProblem);
        Assert.That(WithoutNextName(GD.shared.ToXML(true)), Is.EqualTo(WithoutNextName(ordered)));
    }

    /// <summary>A force that was never formed has still used up a name.</summary>
    static string WithoutNextName(string game) => NextName().Replace(game, "");

    [GeneratedRegex(" tma=\"[0-9]*\"")]
    private static partial Regex NextName();

    /// <summary>It is in no force that is in play, until the player confirms.</summary>
    static void DetachShip(GameOnScreen game)
    {
        var force = GD.GetForces().First(static force => force.side == SideType.US && force.MayDetach());
        var organisation = GE.GetOrCreate<OrganizeForceGameEvent>();
        organisation.SetMode(OrganizeTFModeType.Detach);
        organisation.SetDetachingForce(force);
        game.Hud.ShowWindow<OrganizeTaskForceViewController>();
        game.Host.Run(2);
        organisation.AddTransferShipFromLeft(force.GetShips()[^1]);
        organisation.ConfirmTransfertFromLeft();
    }

    static void PlaceForce()
    {
        var force = GD.GetNonSubmarineForces().First(static force => force.side == SideType.US && GD.scenario.ForceSetUpHexes(force).Count > 1);
        MoveManager.MoveOnMapByPlayer(force, GD.scenario.ForceSetUpHexes(force).First(hex => hex != force.hexNumber));
    }

    static void Leave(GameOnScreen game, string way)
    {
        switch (way)
        {
            case "by the menu":
                game.Hud.QuitCurrentGame();
                game.Host.Run(200);
                Assert.That(game.Hud.CurrentWindow(), Is.TypeOf<MainMenuViewController>());
                break;
            case "by the window's cross": game.Hud.SaveOrders(); break;
            case "by the menu's last button":
                game.Hud.QuitProgram();
                Assert.That(game.Host.IsClosed, Is.True);
                break;
            case "as the machine fails ten seconds later":
                GD.shared.AwaitOrders(); // These seconds pass at once, so the disk may still be busy with what was ordered before.
                game.Host.Run(TimeSpan.FromSeconds(10));
                GD.shared.AwaitOrders();
                break;
            default: game.Hud.GoToNextPhase(12); break;
        }
    }
}
