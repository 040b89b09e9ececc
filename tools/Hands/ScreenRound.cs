using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Hands;

/// <summary>The way through all screens: the map, each window with its sample, and the pages of the rule book.</summary>
static class ScreenRound
{
    const int MostFramesOfAChart = 500, MillisecondsPerFrame = 10, FramesOfCounters = 5;

    /// <param name="size">Of the screen, in pixels.</param>
    /// <param name="isWanted">By the name of the screen: a window's class, or a page's chapter, number and class.</param>
    /// <param name="look">What is done with each that is wanted.</param>
    public static void Go(Vector2 size, Predicate<string> isWanted, Action<GameOnScreen, string> look)
    {
        using (var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0840"))
        {
            game.Host.Resize(size.X, size.Y);
            if (isWanted("Map")) look(game, "Map");
            OpenPanels(game);
            ShowWindows(game, ScreenTemplate.Windows.Except(MenuScreens.Windows), game.Hud.ShowSample);
            TurnPages(game);
        }
        using (var game = GameOnScreen.AtMenu(new HeadlessHost(size.X, size.Y))) ShowWindows(game, MenuScreens.Windows, game.Hud.ShowMenu);

        void OpenPanels(GameOnScreen game)
        {
            foreach (var counter in GD.mapView!.Node.All<MapPieceForce>(inactive: false).Where(static counter => counter.HexCellView()!.GetAll<MapPiece>().Count == 1)
                .DistinctBy(static counter => counter.Get()!.side).ToList())
            {
                string name = $"Force of {counter.Get()!.side}";
                if (!isWanted(name)) continue;

                game.Click(counter.HexCellView()!.hexNumber);
                look(game, name);
                game.Hud.HideContextualMenu();
            }
        }

        void ShowWindows(GameOnScreen game, IEnumerable<ScreenTemplate> windows, Action<ScreenTemplate> show)
        {
            foreach (var template in windows.Where(template => isWanted(template.Class.Name)))
            {
                show(template);
                look(game, template.Class.Name);
                game.Hud.HideAllSubWindows();
                game.Hud.HideAllWindows();
            }
        }

        void TurnPages(GameOnScreen game)
        {
            game.Hud.ShowWindow<RulePageViewController>();
            game.Host.Run(2);
            var book = game.Hud.CurrentWindow()!.Node.Find<RuleMainPage>()!;
            foreach (var chapter in Enum.GetValues<RuleType>().Where(type => Rule.BuildRule(type).scenes.Count > 0))
            {
                book.GoToRule(chapter);
                for (; book.currentRule is { } rule; book.GoNextPage())
                    if ($"Rules {chapter} {rule.currentPageNumber + 1:00} {rule.scenes[rule.currentPageNumber]}" is var page && isWanted(page)) look(game, page);
            }
        }
    }

    /// <summary>Until a picture can be taken. The chart asks for its pictures only while it is drawn, and counters for those of their new size.</summary>
    public static void Draw(Host host)
    {
        for (int frame = 0; frame < FramesOfCounters || (frame < MostFramesOfAChart && !host.Scene.IsWorldCovered && GD.mapView is { IsSettled: false }); frame++)
        {
            host.Paint();
            host.Run();
            Thread.Sleep(MillisecondsPerFrame);
        }
    }
}
