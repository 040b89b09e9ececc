/*
 * Clicks through the screens as a player would: the menu of a US carrier force, its air operations
 * window, the counter of a stack, the order to push aircraft overboard and the question that
 * follows. Three aircraft are put into the first carrier's emptied hangar, and the result is how
 * many of them end up destroyed. The command type set on the shared AirOperationGameEvent decides
 * whether that is the stack, one aircraft or a chosen number.
 */
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Aircraft that the player pushes off the deck of a carrier.</summary>
public sealed class OverboardTests
{
    [TestCase(AirOperationCommandType.MoveStack, true, ExpectedResult = 3)]
    [TestCase(AirOperationCommandType.MoveUnit, true, ExpectedResult = 1)]
    [TestCase(AirOperationCommandType.MoveXUnit, true, ExpectedResult = 2)]
    [TestCase(AirOperationCommandType.MoveStack, false, ExpectedResult = 0)]
    public int SoManyAreLost(AirOperationCommandType mode, bool isSure)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0840");
        var menu = new HexMenu(game);
        var force = GD.GetForces().First(force => force.side == SideType.US && force.IsCarrier());
        var hangar = force.Carriers()[0].hangarBox;
        // Emptied first, so that the three new aircraft don't share the hangar with others.
        hangar.Remove(hangar.GetAll(_ => true));
        var stack = AirUnit.BuildAirUnitQuantity("SB2U", 3);
        hangar.Add(stack);

        menu.Open(force);
        game.Click(menu.Find<ContextMenuActionAirOp>()!);
        GE.GetOrCreate<AirOperationGameEvent>().SetCommandType(mode);
        var counter = game.Hud.CurrentWindow()!.Node.All<MapPieceUIAirUnitGroup>(inactive: false).First(view => view.Get()!.Contains(stack[0]));
        game.Click(counter, button: 1);
        game.Click(game.Hud.CurrentSubWindow()!.Node.Find<MapPieceInfoActionPushAirUnitOverboard>(inactive: false)!);
        // MoveXUnit asks for a number before the question appears. The answer "2" is why that case
        // expects 2 of 3.
        if (mode == AirOperationCommandType.MoveXUnit) game.Click(game.Hud.CurrentSubWindow()!.Node.All<ToggleButton>(inactive: false).First(answer => answer.Text == "2"));

        var question = game.Hud.Node.Find<UIGameMessageBox>(inactive: false)!.Node;
        game.Click(isSure ? question.Find<UIButtonValidate>()! : question.Find<UIButtonCancel>()!);
        // Holds after a cancel as well as after a confirmation.
        Assert.That(game.Hud.Node.Find<DragGhost>(inactive: false), Is.Null, "Something hangs on the pointer.");
        return stack.ToList().Count(unit => unit.isDestroyed);
    }
}
