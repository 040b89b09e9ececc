using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class EscapeTests
{
    // What is opened, and what each press then leaves.
    [TestCase("", "menu, ")]
    [TestCase("log", ", menu")]
    [TestCase("log, message", "log, , menu")]
    [TestCase("log, hours", "log, ")]
    [TestCase("log, report, ship", "log report, log, ")]
    [TestCase("notice, hours", "hours, ")]
    [TestCase("hex", ", menu")]
    [TestCase("target", ", menu")]
    [TestCase("target, hex", "target, ")]
    [TestCase("drag", ", menu")]
    [TestCase("log, drag", "log, , menu")]
    public void EachPressTakesOneStepBack(string opened, string expected)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0840");
        var hud = game.Hud;
        foreach (string step in opened.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            switch (step)
            {
                case "log": hud.ShowWindow<LogViewController>(); break;
                case "message": hud.ShowMessage("News", "The fleet has sailed."); break;
                case "hours": hud.ShowSubWindow<NextPhasePassWindow>(); break;
                case "report": ShowDamage(hud); break;
                case "ship": game.Click(hud.CurrentSubWindow()!.Node.Find<MapPieceUIShip>(inactive: false)!, button: 1); break;
                case "notice": hud.GetHUDInGameEvents().OnSelectEvent(GD.GetLogEvents()[0]); break;
                case "hex": hud.ShowContextualMenu(HexWithStack(game), false); break;
                case "target": GD.mapView!.mapSelector.Start("Where to?"); break;
                case "drag":
                    game.Host.PointerMoved(new(800, 450));
                    game.Host.PointerDown();
                    game.Host.Run();
                    game.Host.PointerMoved(new(800, 350));
                    break;
            }

            game.Host.Run(2);
        }

        var left = new List<string>();
        foreach (string _ in expected.Split(", "))
        {
            game.Press(Key.Escape);
            game.Host.PointerUp();
            game.Host.Run();
            left.Add(string.Join(" ", Open(hud)));
        }

        Assert.That(string.Join(", ", left), Is.EqualTo(expected));
    }

    static void ShowDamage(HUDManager hud)
    {
        var report = hud.GetSubWindow<DamageReportWindow>()!;
        report.SetMode(DamageReportModeType.Ship);
        report.Set(GD.GetShip("Yorktown")!);
        hud.ShowSubWindow(report);
    }

    static HexCellView HexWithStack(GameOnScreen game) => game.Host.Scene.World.All<MapPiece>(inactive: false)
        .GroupBy(static piece => piece.Node.FindUp<HexCellView>()).First(static stack => stack.Key != null && stack.Count() > 1).Key!;

    static IEnumerable<string> Open(HUDManager hud)
    {
        if (hud.CurrentWindow() is LogViewController) yield return "log";
        if (hud.CurrentSubWindow() is NextPhasePassWindow) yield return "hours";
        if (hud.CurrentSubWindow() is DamageReportWindow) yield return "report";
        if (hud.CurrentSubWindow() is InGameMenuViewController) yield return "menu";
        if (hud.GetHUDInGameEvents().isVisible) yield return "notice";
        if (hud.IsContextMenuVisible()) yield return "hex";
        if (GD.mapView!.mapSelector.running) yield return "target";
    }
}
