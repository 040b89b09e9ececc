using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Hands;

/// <summary>Plays by the clock of a film: what a subtitle says, the hand does while it is read.</summary>
/// <param name="page">Has the subtitles.</param>
abstract class FilmingHand(GameOnScreen game, FilmReel reel, RuleFilmPage page) : Hand(game, seed: 1)
{
    /// <summary>In seconds: between a press and what it changes, and for the way of the pointer besides its length.</summary>
    const float Reaction = 0.2f, Way = 0.4f;

    /// <summary>Of the pointer, as the eye can follow it.</summary>
    const float PixelsPerSecond = 900, PixelsPerSecondOfDrag = 350;

    static readonly TimeSpan untilTooltipIsGone = TimeSpan.FromSeconds(0.5), untilBattleStands = TimeSpan.FromSeconds(10);

    Vector2 pointer = game.Host.Size / 2;
    float now;
    int middle;

    /// <summary>What the film needs. Other dice may give it.</summary>
    protected static void Require(bool isSo, string otherwise)
    {
        if (!isSo) throw new FaultException(otherwise);
    }

    /// <summary>Nothing happens until so many seconds after the beginning of a subtitle.</summary>
    protected void Wait(string subtitle, float seconds)
    {
        float next = page.Lines.First(line => line.Key == subtitle).From + seconds;
        Require(next >= now, $"{subtitle}: the film is at {now} seconds already, not at {next}.");
        now = next;
    }

    protected void Rest(float seconds) => now += seconds;

    /// <summary>Goes to a part of the chart, and stays there.</summary>
    protected void LookAt(int hex, float height)
    {
        middle = hex;
        CM.main!.SetHeight(height);
        Look();
    }

    /// <summary>A clear view: no briefing, and no clouds over what matters.</summary>
    protected void ClearChart()
    {
        ReturnToMap();
        Press(Hud.Node.Find<CommandPanelFilterWeather>()!);
    }

    // Gestures

    protected void Point(Component at) => Point(at.Node, new(0.5f));

    /// <param name="share">Of its width and height.</param>
    protected void Point(Node at, Vector2 share) => Point(at.Bounds.At(share));

    /// <summary>To what is printed on a counter.</summary>
    protected void Point<T>(MapPieceUI<AirUnitGroup> stack) where T : MapPieceComponent => Point(stack.Node, stack.GetMapPieceComponent<T>()!.place.At(new(0.5f, 0.3f)));

    protected void Point(int hex) => Point(Game.PlaceOf(hex));

    protected void Point(Vector2 at, float pixelsPerSecond = PixelsPerSecond)
    {
        reel.Add(new(now) { Pointer = pointer });
        now += Way + Vector2.Distance(at, pointer) / pixelsPerSecond;
        pointer = at;
        reel.Add(new(now) { Pointer = pointer });
    }

    protected void Click(Component on, int button = 0)
    {
        Require(MayPress(on), $"{on.Node} can't be pressed.");
        Click(on.Node.Bounds.Centre, button);
    }

    protected void Click(int hex) => Click(Game.PlaceOf(hex));

    protected void Click(Vector2 place, int button = 0)
    {
        Point(place);
        reel.Add(new(now) { Press = button });
        Game.Click(place, button);
        now += Reaction;
        Look();
    }

    protected void Drag(Component from, Component to)
    {
        Point(from);
        var host = Game.Host;
        host.PointerMoved(pointer);
        host.PointerDown();
        host.Run(2);
        host.PointerMoved(pointer + new Vector2(0, 20));
        host.Run(untilTooltipIsGone);
        var dragged = Hud.Node.Find<AirOperationDraggedItem>(inactive: false) ?? throw new FaultException($"{from.Node} can't be dragged.");
        reel.Add(new(now) { Press = 0 });
        reel.Add(new(now) { Drag = reel.CutOut(dragged.Node) });
        dragged.Node.Alpha = 0;
        reel.Look(now);
        dragged.Node.Alpha = 1;

        Point(to.Node.Bounds.Centre, PixelsPerSecondOfDrag);
        host.PointerMoved(pointer);
        host.Run(2);
        host.PointerUp();
        host.Run(5);
        reel.Add(new(now) { Drag = "" });
        Look();
    }

    protected void PassPhase() => ClickAndWait(Command<CommandPanelNextPhase>());

    /// <summary>Until the player can act, or his aircraft attack. What the enemy does meanwhile isn't filmed.</summary>
    protected void ClickAndWait(Component on)
    {
        Point(on);
        reel.Add(new(now) { Press = 0 });
        Game.Click(on);
        while (!IsActing && !IsOver)
        {
            if (Hud.CurrentWindow() is not BattleViewController battle) Game.Host.Run();
            else if (GD.currentA2SBattle.airStrike.side == Player) break;
            else Game.Press(Key.Escape);
        }
        Require(!IsOver, "The game is over before its film.");
        if (!IsActing) Game.Host.Run(untilBattleStands);

        now += Reaction;
        Look();
    }

    /// <summary>A picture that has been taken elsewhere.</summary>
    protected void Show(string picture) => reel.Show(now, picture);

    /// <summary>What shines below the pointer isn't seen: it may be elsewhere soon.</summary>
    protected void Look()
    {
        Game.Host.PointerLeft();
        if (!GD.mapView!.mapSelector.running) CM.main!.CenterOn(GD.map.HexWithNumber(middle)!.view!);
        reel.Look(now);
    }

    // Places

    protected AirOpViewController AirOps => Hud.CurrentWindow() as AirOpViewController ?? throw new FaultException($"The air operations aren't open. {Front()}");

    protected AirOperationBoxPanel Box(AirOpMissionType mission) => AirOps.PanelForMission(mission)!;

    protected T In<T>(AirOpMissionType box) where T : Component => Box(box).Node.Find<T>(inactive: false) ?? throw new FaultException($"{box} has no {typeof(T).Name}.");

    protected MapPieceUI<AirUnitGroup> Stack<T>(AirOpMissionType box) where T : AirUnit =>
        Box(box).scrollRect.Get<MapPieceUI<AirUnitGroup>>().FirstOrDefault(static stack => stack.Node.Active && stack.Get()?.First() is T)
        ?? throw new FaultException($"{box} has no {typeof(T).Name}.");

    protected T Command<T>() where T : CommandPanelButton => Hud.Node.Find<T>()!;

    protected Component Confirm => Hud.CurrentSubWindow()!.Node.Find<UIButtonValidate>()!;
}
