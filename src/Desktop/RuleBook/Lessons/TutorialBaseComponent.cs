using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// A step of a lesson on the screen: what to do, and beside it the controls to do it with. What a panel joins, lights and allows for
/// its step is taken back when the step or the lesson ends, however that comes.
/// </summary>
public class TutorialBaseComponent : Component
{
    const float Width = 560, WidthOnDeck = 1000;

    /// <summary>So many letters need more lines than the deck has room for.</summary>
    const int LongOnDeck = 170;

    readonly List<Action> joined = [];
    readonly PanelPlace place = new();
    Dictionary<object, Action<bool>> lent = [], lentBefore = [];
    Node card = null!;
    TextLabel text = null!, progress = null!;
    PushButton? _Target;

    /// <summary>The step that it answers to.</summary>
    public TutorialStepType _stepID { get; init; } = TutorialStepType.None;

    /// <summary>The boxes of air operations that it speaks of. With any, its step happens in that window.</summary>
    public AirOpMissionType[] Boxes { get; init; } = [];

    /// <summary>More to say, as keys: what players ask themselves here.</summary>
    public string[] Also { get; init; } = [];

    protected static TutorialGameEvent Tutorial => GE.GetOrCreate<TutorialGameEvent>();

    protected static AirOperationGameEvent AirOperations => GE.GetOrCreate<AirOperationGameEvent>();

    protected static AirOpViewController? AirOps => GD.hud?.GetWindow<AirOpViewController>();

    protected static bool IsChoosingTarget => GD.mapView is { mapSelector.running: true };

    protected virtual bool HappensInAirOps => Boxes.Length > 0;

    /// <summary>Whether the player can still do what the step asks for. If not, he may go on without it.</summary>
    protected virtual bool IsActionOpen => true;

    /// <summary>The line with what leads on.</summary>
    protected Node Foot { get; private set; } = null!;

    protected override void OnCreate()
    {
        Node.PassPointer = false;
        card = new Node("Card", Node) { Size = new(Width, 0), Fit = Fit.Height };
        card.Dock(Vector2.Zero, new(Width, 0));
        card.Add(new Backdrop { Edge = Scene.Theme.Accent, Shadow = 40 });
        card.Add(new Column { Padding = new(28, 20, 20, 20), Spacing = 12, Stretch = true });
        text = card.Write("", 21);
        Foot = card.Line();
        progress = Foot.Put(new TextLabel { Size = 17, Colour = Scene.Theme.FaintInk, Align = new(0, 0.5f), Plain = true });
        var next = Foot.Put(new PushButton { Text = "TutorialBaseComponent_Next", Look = ButtonLook.Accent }, 150);
        next.Node.Add(new UILocalizedText { key = next.Text });

        _Target = Node.Find<PushButton>();
        _Target?.Clicked += GoOn;
        Tutorial.onNextStep += OnNextTutorialStep;
        Tutorial.onEnd += OnEndTutorial;
        Hide();
    }

    protected override void OnDestroy()
    {
        TakeBack();
        Tutorial.onNextStep -= OnNextTutorialStep;
        Tutorial.onEnd -= OnEndTutorial;
    }

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    public virtual void SetText(string text) => this.text.Text = text;

    /// <summary>What he had explained would lie in front of the next step.</summary>
    void GoOn()
    {
        TakeBack();
        if (GD.hud is { } hud && hud.CurrentSubWindow() is CounterInfoWindow) hud.HideAllSubWindows();
        GoToNextStep();
    }

    public virtual void GoToNextStep()
    {
        SoundManager.Instance.PlayAudioClip("SND_UI_Button_Press1");
        TakeBack();
        UpDateUIBeforeGoingToNextStep();
        Tutorial.NextStep();
    }

    /// <summary>The step is done, and the next one hasn't begun.</summary>
    protected virtual void UpDateUIBeforeGoingToNextStep() { }

    public virtual void ShowHideButtonNext()
    {
        bool state = !IsElsewhere && Tutorial.GetCurrentStep() is { } step && (!step.requiredAction || !IsActionOpen);
        _Target?.Show(state);
        Foot.Size = new(0, state ? 44 : 22);
    }

    protected virtual void OnNextTutorialStep()
    {
        if (Tutorial.GetCurrentStep() is not { } step || step.stepID != _stepID)
        {
            Hide();
            return;
        }

        Show();
        progress.Text = $"{Tutorial.StepNumber} / {Tutorial.StepCount}";
        UpDateTutorialStepUI();
        Follow();
    }

    /// <summary>The step begins: what the panel has to hear of, and where the map looks.</summary>
    protected virtual void UpDateTutorialStepUI() { }

    protected virtual void OnEndTutorial()
    {
        TakeBack();
        Hide();
    }

    protected void Join(Action<HandlerList> join, Action<HandlerList> leave, HandlerList handler)
    {
        join(handler);
        joined.Add(() => leave(handler));
    }

    protected void OnLeaving(Action takeBack) => joined.Add(takeBack);

    void TakeBack()
    {
        foreach (var leave in joined) Callback.Run(leave);
        foreach (var set in lent.Values) Callback.Run(() => set(false));
        joined.Clear();
        lent.Clear();
    }

    // What leads on changes with each order, and with each window that the player opens or closes.

    protected override void OnLateFrame() => Follow();

    /// <summary>The window of air operations can be closed at any time. Then the way back there comes first.</summary>
    bool IsElsewhere => HappensInAirOps && GD.hud?.CurrentWindow() is not AirOpViewController && !IsChoosingTarget;

    void Follow()
    {
        if (Tutorial.GetCurrentStep() is not { } step || step.stepID != _stepID) return;

        // Battles may come between.
        bool isPlayersTurn = GD.GameSequence().isPlayerActing
            && GD.hud is { } hud && hud.CurrentWindow() is not (BattleViewController or OrganizeTaskForceViewController) && hud.CurrentSubWindow() is not DamageReportWindow;
        card.Active = isPlayersTurn;
        (lent, lentBefore) = (lentBefore, lent);
        lent.Clear();
        place.Clear();
        if (isPlayersTurn)
        {
            SetText(IsElsewhere ? L.Str("Tutorial_Map_GotoAirOp") : TextOf(step));
            if (IsElsewhere) PointOut<CommandPanelAirOp>();
            else PointOut();
            StandBeside(GD.hud?.CurrentSubWindow()?.Node); // It may ask how many are to go.
            ShowHideButtonNext();
        }

        foreach (var (what, set) in lentBefore)
            if (!lent.ContainsKey(what)) set(false);
        if (!isPlayersTurn) return;

        card.Size = new(text.Text.Length > LongOnDeck && GD.hud?.CurrentWindow() is AirOpViewController && !HasRoomBesideSubWindow ? WidthOnDeck : Width, 0);
        SpareWhatIsSeen();
        place.Find(card);
    }

    bool HasRoomBesideSubWindow => GD.hud is { } hud && hud.CurrentSubWindow() is { Node.Bounds: var open }
        && MathF.Max(open.X - hud.CommandPanelWidth, Scene.Host.Size.X - open.Right) > (Width + PanelPlace.Gap * 2) * Scene.Scale;

    protected virtual string TextOf(TutorialStep step) => string.Join("\n\n", [step.text, .. Also.Select(static key => L.Str(key))]);

    /// <summary>Shows what the player needs for the step, as things are now.</summary>
    protected virtual void PointOut()
    {
        // Where aircraft are, there is more to see.
        var used = Boxes.Where(static box => AirOps?.PanelForMission(box)?.StacksHere.Any() == true).ToArray();
        foreach (var box in used.Length > 0 ? used : Boxes) PointOut(box);
    }

    /// <param name="set">Lights or allows it, and takes that back.</param>
    protected void Lend(object what, Action<bool> set)
    {
        lent[what] = set;
        set(true);
    }

    /// <summary>Lights a command and lets the player use it.</summary>
    protected void PointOut<T>() where T : CommandPanelButton
    {
        if (GD.hud?.Node.Find<HUDCommandPanel>() is not { } panel || panel.GetCommandPanelButton<T>() is not { } button) return;

        Lend(button, state =>
        {
            button.SetEmphasize(state);
            panel.EnableInteractions<T>(state || GD.hud is { isUIInteractionsBlocked: false });
            button.SetNextStep(state);
        });
        StandBeside(button.Node);
    }

    protected void Allow(HUDAuthorizationType action) => Lend(action, state =>
    {
        if (state) GD.hud?.AddAuthorization(action);
        else GD.hud?.RemoveAuthorization(action);
    });

    /// <summary>The one of the second box when somebody gets ready there, else that of the first.</summary>
    protected static T? ButtonOf<T>(AirOpMissionType first, AirOpMissionType second) where T : AirOpMissionButton
    {
        bool isSecond = AirOperations.selectedAirBase?.RemainingUnitsOnTheGroundWithMissionNumber(second)?.count > 0;
        return AirOps?.PanelForMission(isSecond ? second : first)?.Node.Find<T>();
    }

    protected void PointOut(AirOpMissionButton button)
    {
        Lend(button, state =>
        {
            button.SetEmphasize(state);
            Fill(button, state);
        });
        StandBeside(button.Node.FindUp<AirOperationBoxPanel>()?.Node);
    }

    /// <summary>Only what the player is to press is filled with brass.</summary>
    protected static void Fill(Component button, bool state) => button.Node.Find<PushButton>()?.Look = state ? ButtonLook.Accent : ButtonLook.Plate;

    protected void PointOut(AirOpMissionType box)
    {
        if (AirOps?.PanelForMission(box) is not { } panel) return;

        Lend(panel, panel.Tint);
        StandBeside(panel.Node);
    }

    protected void PointOut(Force force)
    {
        Lend(force, state => ForceDisplayManager.SetEmphasize(force.number, state));
        if (GD.hud?.CurrentWindow() is null or MapTutorialStepsViewController) StandBeside(HexOf(force));
    }

    /// <summary>The panel covers none of these, and stands as near to them as it can.</summary>
    protected void StandBeside(Node? node)
    {
        if (node is { Visible: true }) place.Add(node.Bounds);
    }

    protected void StandBeside(int hex)
    {
        if (PlaceOf(hex) is { } area) place.Add(area);
    }

    /// <summary>Counters, texts and buttons, in windows as on the map. Of air operations, only the deck has nothing to tell.</summary>
    void SpareWhatIsSeen()
    {
        if (GD.hud is not { } hud) return;

        foreach (var thing in hud.Node.All<Component>(inactive: false))
            if (thing is Control or TextLabel { Text: not "" } or ICounterView<object> or AirOperationBoxPanel and not AirOperationOnDeckPanel && !thing.Node.IsWithin(Node))
                place.Spare(thing.Node.Bounds);
        if (hud.CurrentWindow() is not (null or MapTutorialStepsViewController)) return;

        foreach (int hex in GD.GetForces().Select(HexOf).Concat(GD.shared.VisibleAirStrikes().Values.Select(static strike => strike.hexNumber)))
            if (PlaceOf(hex) is { } area) place.Spare(area);
    }

    static int HexOf(Force force) => force.VisibleHexNumberForSide(GD.SidePlayedByHumanPlayerOnThisDevice());

    static Rect? PlaceOf(int hex)
    {
        const float Room = 30; // for the counter and the hexes around it, in world units
        if (CM.main is not { } main || GD.HexWithNumber(hex)?.view is not { } view) return null;

        Vector3 centre = main.camera.ToScreen(view.position), aside = main.camera.ToScreen(view.position + new Vector3(Room, 0, 0));
        float half = MathF.Abs(aside.X - centre.X);
        return new(centre.X - half, centre.Y - half, 2 * half, 2 * half);
    }
}
