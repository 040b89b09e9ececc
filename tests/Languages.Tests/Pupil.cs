using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Somebody who does what a lesson says. He presses and drags only what it shows him, and no panel may cover that.</summary>
sealed class Pupil(Evening evening)
{
    HeadlessHost Host => evening.Host;
    HUDManager Hud => evening.Hud;

    static TutorialGameEvent Lesson => GE.GetOrCreate<TutorialGameEvent>();

    public bool IsTaught => Lesson.isActive;

    public int Step => Lesson.StepNumber;

    public bool UsesKeys { get; init; }

    /// <summary>From the menu, or from a book that is open.</summary>
    public void Begin(ScenarioTitle title, int seed = 1)
    {
        if (evening.IsAtMenu) evening.Press("MainMenuRulesButton");
        else if (Hud.CurrentWindow() is not RulePageViewController) evening.Click(Hud.Node.Find<CommandPanelRules>()!);
        evening.Press("Help_Title_Tutorial");
        var menu = Host.Scene.Interface.Find<TutorialTopMenu>(inactive: false)!;
        evening.Click(menu.Node.Child($"Lesson/Lessons/{title}")!.Get<PushButton>()!);
        if (!evening.IsInGame) DiceUtil.Seed(seed);
        evening.Press("TutorialTopMenu_Start");
        if (Host.Scene.Interface.Find<UIGameMessageBox>(inactive: false) is { } message) evening.Click(message.Node.Find<UIButtonValidate>()!);
        evening.RunUntil(() => IsTaught && GD.GameSequence().isPlayerActing, $"{title}");
    }

    public void PlayTo(int step)
    {
        while (IsTaught && Step < step) DoWhatIsSaid();
    }

    /// <summary>One action.</summary>
    public void DoWhatIsSaid()
    {
        Host.Run(2);
        var panel = Host.Scene.Interface.All<TutorialBaseComponent>(inactive: false).Single();
        var goOn = panel.Node.Find<PushButton>(inactive: false);
        if (UsesKeys && (goOn is { Look: ButtonLook.Accent } || Hud.CurrentSubWindow()?.Node.Find<UIButtonValidate>() != null)) evening.Press(Key.Enter);
        else if (goOn != null) Press(goOn);
        else if (Lit<CommandPanelButton>(static button => button.IsEmphasized) is { } command) Press(command);
        else if (Hud.CurrentSubWindow()?.Node.Find<UIButtonValidate>() is { } confirm) Press(confirm);
        else if (Lit<AirOpMissionButton>(static button => button.IsEmphasized) is { } button) Press(button);
        else if (Lit<AirOperationTransitButton>(static clock => clock.IsEmphasized) is { } clock) Press(clock);
        else if (GD.mapView!.mapSelector.running) Press(PlaceOf(ForceOf(SideType.Japanese).lastKnownHex), null);
        else if (Lesson.GetCurrentStep()!.stepID == TutorialStepType.Search_Map_NavalMove) MoveForce();
        else UseCounter();
        WaitForTurn();
    }

    /// <summary>Right-clicks the enemy who has been found.</summary>
    public void AskAboutEnemy()
    {
        Host.Run(2);
        Ask(PlaceOf(GD.GetNonSubmarineForces().First(static force => force.side == SideType.Japanese && force.IsLocated()).lastKnownHex));
    }

    /// <summary>Right-clicks a counter.</summary>
    public void Ask(Vector2 place)
    {
        Host.PointerMoved(place);
        Host.PointerDown(1);
        Host.Run(2);
        Host.PointerUp(1);
        Host.Run(5);
    }

    T? Lit<T>(Func<T, bool> isLit) where T : Component => Hud.Node.All<T>(inactive: false).FirstOrDefault(isLit);

    void UseCounter()
    {
        var counters = Hud.CurrentWindow()!.Node.All<Component>(inactive: false).Where(static counter => counter switch
        {
            MapPieceUIAirUnitGroup stack => stack.IsSelected(),
            MapPieceUIShip ship => ship.IsSelected() && ship.Get() != GE.GetOrCreate<AirOperationGameEvent>().selectedCarrier,
            MapPieceUIFixedAirBase airfield => airfield.IsSelected() && airfield.Get() != GE.GetOrCreate<AirOperationGameEvent>().selectedAirBase,
            _ => false,
        });
        var counter = counters.FirstOrDefault() ?? throw new AssertionException($"Step {Step} shows nothing to do.");
        var box = Hud.Node.All<AirOperationBoxPanel>(inactive: false).FirstOrDefault(static box => box.IsTinted);
        if (box == null || counter.Node.IsWithin(box.Node)) Press(counter);
        else Drag(counter.Node.Bounds.Centre, box.Node.Bounds.Centre);
    }

    void MoveForce()
    {
        var force = ForceOf(SideType.US);
        var next = GD.map.HexWithNumber(force.hexNumber)!.GetNeighbors().First(hex => hex != null && force.MayMove(hex))!;
        Drag(PlaceOf(force.hexNumber), PlaceOf(next.hexNumber));
    }

    static Force ForceOf(SideType side) => GD.GetNonSubmarineForces().First(force => force.side == side);

    static Vector2 PlaceOf(int hex) => CM.main!.camera.ToScreen(GD.map.HexWithNumber(hex)!.view!.position) is var place ? new(place.X, place.Y) : default;

    void Press(Component control) => Press(control.Node.Bounds.Centre, control.Node);

    void Press(Vector2 place, Node? wanted)
    {
        Check(place, wanted);
        evening.Click(place);
        Host.Run(15); // On the map, a second click might follow.
    }

    void Drag(Vector2 from, Vector2 to)
    {
        Check(from, null);
        Check(to, null);
        Host.PointerMoved(from);
        Host.PointerDown();
        Host.Run(2);
        Host.PointerMoved((from + to) / 2);
        Host.Run(2);
        Host.PointerMoved(to);
        Host.Run(2);
        Host.PointerUp();
        Host.Run(5);
    }

    void Check(Vector2 place, Node? wanted)
    {
        var there = Host.Scene.Input.At(place);
        if (wanted != null) Assert.That(there?.IsWithin(wanted), Is.True, $"Step {Step}: {there} covers {wanted}.");
        else Assert.That(there?.FindUp<TutorialBaseComponent>(), Is.Null, $"Step {Step}: its panel is in the way.");
    }

    /// <summary>Time passes, and the enemy may attack meanwhile.</summary>
    public void WaitForTurn() => evening.RunUntil(() =>
    {
        if (Hud.CurrentWindow() is BattleViewController) evening.Press(Key.Escape);
        return GD.GameSequence().isPlayerActing;
    }, "The player's turn");
}
