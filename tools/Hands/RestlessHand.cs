using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Hands;

/// <summary>Plays like <see cref="PlayingHand"/>, but something comes between every third gesture. Then it takes up the next thing.</summary>
public sealed class RestlessHand(GameOnScreen game, int seed) : PlayingHand(game, seed)
{
    const int GesturesUntilDisturbed = 3;

    static readonly Vector2[] sizes = [new(1600, 900), new(1280, 720), new(1024, 768), new(1920, 1080)];

    /// <summary>Something has come between, and what it had in mind is no longer possible.</summary>
    sealed class UpsetException : Exception;

    bool isCalm;

    protected override void Try(Action step)
    {
        try
        {
            if (!IsOver) step();
        }
        catch (UpsetException)
        {
            // It goes on with something else.
        }
    }

    /// <summary>Whatever can't be done any more is the disturber's fault.</summary>
    protected override void Report(string fault) => throw new UpsetException();

    /// <summary>However the screens were left, Escape and Space lead on.</summary>
    protected override void EndPhase() => InPeace(() => Try(base.EndPhase));

    // Nobody disturbs it on its way through the menu.

    public override void BeginNext(ScenarioTitle title) => InPeace(() => base.BeginNext(title));

    public override void ReturnToMenu() => InPeace(base.ReturnToMenu);

    void InPeace(Action action)
    {
        bool wasCalm = isCalm;
        isCalm = true;
        Game.Host.PointerUp();
        Game.Host.Run();
        action();
        isCalm = wasCalm;
    }

    protected override void Begin(object on)
    {
        base.Begin(on);
        if (isCalm || Presses % GesturesUntilDisturbed != 0) return;

        isCalm = true;
        Disturb();
        isCalm = false;
        if (!IsActing && Hud.CurrentWindow() is not BattleViewController) throw new UpsetException();
    }

    void Disturb()
    {
        var host = Game.Host;
        switch (Dice.Next(12))
        {
            case 0: Press(Key.Escape); break;
            case 1: Press(Key.Space); break;
            case 2: Press(Key.Tab); break;
            case 3: Press(Key.Enter); break;
            case 4: PressAnything(0); break;
            case 5: PressAnything(1); break;
            case 6: Game.Click(host.Scene.Input.Position); break;
            case 7: host.Wheel(Dice.Next(-3, 4)); break;
            case 8: Resize(Pick(sizes)); break;
            case 9: host.Deactivated(); break;
            case 10: DragAnything(); break;
            case 11: Press(Hud.Node.All<CommandPanelButton>(inactive: false).ElementAtOrDefault(Dice.Next(8))); break;
        }
        host.Run(Dice.Next(4));
    }

    /// <summary>With the next frame: a window takes its size only from its own thread.</summary>
    void Resize(Vector2 size) => Game.Host.Scene.Post(() => Game.Host.Resize(size.X, size.Y));

    void Press(CommandPanelButton? button)
    {
        if (button != null && IsReachable(button.Node)) Game.Click(button);
    }

    void PressAnything(int button)
    {
        if (Pick(Controls()) is { } control) Game.Click(control, button);
    }

    List<Control> Controls() => [.. Hud.Node.All<Control>(inactive: false).Where(control => IsReachable(control.Node) && !Leads(control.Node))];

    /// <summary>Out of the game, or into a letter to its makers.</summary>
    static bool Leads(Node node) =>
        node.FindUp<UIButtonQuitCurrentGame>() != null || node.FindUp<FeedbackFormWindow>() != null || node.FindUp<RulePageViewController>() != null;

    /// <summary>Takes hold of something, and thinks better of it in one way or another.</summary>
    void DragAnything()
    {
        var host = Game.Host;
        Vector2 from = Somewhere(), to = Somewhere();
        host.PointerMoved(from);
        host.PointerDown();
        host.Run();
        host.PointerMoved((from + to) / 2);
        host.Run(2);
        switch (Dice.Next(5))
        {
            case 0: Press(Key.Escape); break;
            case 1: Press(Key.Space); break;
            case 2: host.Deactivated(); break;
            case 3: Resize(Pick(sizes)); break;
        }
        host.PointerMoved(to);
        host.Run();
        host.PointerUp();
        host.Run(2);
    }

    /// <summary>Counters are worth more than the sea.</summary>
    Vector2 Somewhere()
    {
        if (Dice.Next(4) > 0 && GD.mapView is { } map && Hud.CurrentWindow() == null
            && Pick(map.Node.All<MapPieceForce>(inactive: false).Where(piece => piece.Get()?.side == Player).ToList()) is { } piece)
        {
            var place = CM.main!.camera.ToScreen(piece.Node.Position);
            return new(place.X, place.Y);
        }
        return new Vector2(Dice.NextSingle(), Dice.NextSingle()) * Game.Host.Size;
    }
}
