using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// Replays a battle, step by step. All has been fought before: the view only chooses which step of the movie is the current battle of
/// its kind, and shows that. Whatever closes the view ends the battle, and the war goes on.
/// </summary>
public sealed partial class BattleViewController : BaseViewController
{
    const float Head = 88, Foot = 92, Margin = 32;

    BattleViewAttackSide _AttackSide = null!;
    BattleViewDefendSide _DefendSide = null!;
    BattleViewCAP _CAP = null!;
    BattleViewBackground _Background = null!;
    BattleViewNextButton _Button = null!;
    BattleAnimationManager _BattleAnimation = null!;
    BattleViewStages _Stages = null!;
    BattleViewResult _Result = null!;
    TextLabel _Title = null!, _HexInfo = null!, _NextPhaseInfo = null!, nextText = null!;
    Node nextSign = null!, close = null!;

    /// <summary>What ends the battle that is being watched; null when that has been done.</summary>
    Sequence? ending;

    public BattleViewController() => hideCommandPanel = true;

    public BattleModeType battleMode { get; private set; }

    protected override void OnCreate()
    {
        _Background = new Node("Wash", Node).Fill().Add<BattleViewBackground>();
        _AttackSide = Band("Attacking side", 1, Head + 16, 310).Add<BattleViewAttackSide>();
        _CAP = new Node("Patrol", Node).Dock(Vector2.One, default, new(-Margin, -Head - 16)).Add<BattleViewCAP>();
        _DefendSide = Band("Defending side", 0, Foot + 40, 204).Add<BattleViewDefendSide>();
        _BattleAnimation = new Node("Animations", Node).Fill().Add<BattleAnimationManager>();
        _BattleAnimation.Set(_AttackSide, _DefendSide);
        _AttackSide.WriteTitle(Band("Attacking title", 1, Head + 16, BattleViewSide.TitleHeight));
        _DefendSide.WriteTitle(Band("Defending title", 0, Foot + 204, BattleViewSide.TitleHeight));
        _Result = new Node("Result", Node) { Fit = Fit.Height }.Dock(new(0.5f), default).Add<BattleViewResult>();
        WriteHead(Bar("Head", 1, Head));
        WriteFoot(Bar("Foot", 0, Foot));

        GE.GetOrCreate<HUDGameEvent>().onShowOrHideView += EndWhenClosed;
    }

    protected override void OnDestroy()
    {
        if (GE.TryGet<HUDGameEvent>(out var windows)) windows.onShowOrHideView -= EndWhenClosed;
    }

    /// <summary>Room for one side along the lower edge, 0, or the upper one, 1.</summary>
    Node Band(string name, int edge, float distance, float height)
    {
        var band = new Node(name, Node).Dock(new(0, edge), new(-2 * Margin, height), new(Margin, edge == 1 ? -distance : distance));
        band.AnchorMax = new(1, edge);
        return band;
    }

    Node Bar(string name, int edge, float height)
    {
        var bar = new Node(name, Node).Dock(new(0, edge), new(0, height));
        bar.AnchorMax = new(1, edge);
        bar.Add(new Backdrop { Colour = Scene.Theme.Room with { W = 0.94f }, Edge = Vector4.Zero, Radius = 0 });
        return bar;
    }

    void WriteHead(Node head)
    {
        const float Hex = 220, Aside = Margin + Hex;

        head.Add<Hairline>();
        _HexInfo = new Node("Hex", head).Dock(new(0, 0.5f), new(Hex, 64), new(Margin, 0)).Add(new TextLabel { Size = 19, Align = new(0, 0.5f) });
        var column = new Node("Title", head).Fill(Aside, 0, Aside, 0);
        column.Add(new Column { Align = new(0.5f), Stretch = true });
        _Title = column.Write("", 32);
        (_Title.IsHeading, _Title.Colour, _Title.Align) = (true, Scene.Theme.Ink, new(0.5f));
        var stages = column.Write("", 19);
        (stages.Colour, stages.Align) = (Scene.Theme.FaintInk, new(0.5f));
        _Stages = stages.Node.Add<BattleViewStages>();
    }

    void WriteFoot(Node foot)
    {
        foot.Add(new Row { Padding = new(Margin, 0, Margin, 0), Spacing = 16, Align = new(1, 0.5f) });
        _NextPhaseInfo = foot.Put(new TextLabel { Size = 19, Align = new(1, 0.5f) }, height: 64);
        close = foot.Put(new PushButton { Text = "BattleViewCloseButton" }, 200, 58).Node;
        close.Add<BattleViewCloseButton>();
        var next = foot.Put(new PushButton { Look = ButtonLook.Accent }, 230, 58);
        var words = new Node("Words", next.Node).Fill();
        words.Add(new Row { Spacing = 20, Align = new(0.5f) });
        nextText = new Node("Text", words) { Fit = Fit.Both }.Add(new TextLabel { Bold = true, MaxLines = 1 });
        nextSign = new Node("Sign", words) { Size = new(20) };
        nextSign.Add(Signs.Of("BattleViewNextButton"));
        _Button = next.Node.Add<BattleViewNextButton>();
        _Button.onChangeSegment = OnChangeSegment;
    }

    // Its opening and its end

    /// <summary>Takes up the battle of this kind that has just been fought, or that is replayed.</summary>
    public void Set(BattleModeType mode)
    {
        battleMode = mode;
        ending = Current?.sequence;
        GE.GetOrCreate<HUDGameEvent>().SendBattleStart();
        Begin();
    }

    /// <summary>Replays the last battle of the game. Without one, there is nothing to show.</summary>
    public static void ReplayNewest()
    {
        var newest = GD.shared.battleMovies.Values.MaxBy(movie => movie.battleNumber);
        GD.shared.currentBattleViewMode = newest == null ? Constants.BattleView_Mode_Live : Constants.BattleView_Mode_RecentActionReport;
        switch (newest)
        {
            case A2SBattleMovie: GD.SetCurrentA2SBattleMovie(newest.battleNumber, true); break;
            case A2GBattleMovie: GD.SetCurrentA2GBattleMovie(newest.battleNumber, true); break;
            case SurfaceBattleMovie: GD.SetCurrentSurfaceBattleMovie(newest.battleNumber, true); break;
        }
    }

    /// <summary>A new game knows nothing of the last one's battles.</summary>
    public override void InitData()
    {
        (battleMode, ending) = (BattleModeType.None, null);

        // While it begins, so that the first battle opens as quickly as all others.
        _AttackSide.MakeCounters();
        _DefendSide.MakeCounters();
        _Result.MakeCards();
    }

    public override void Show(bool state)
    {
        base.Show(state);
        if (!state)
        {
            _BattleAnimation?.Clear();
            return;
        }

        _Button.Activate();
        TakeKeys();
    }

    protected override void OnFrame() => TakeKeys();

    /// <summary>The next button has the keys, unless it waits or something lies over the battle.</summary>
    void TakeKeys()
    {
        if (_Button.IsActive && Scene.Input.Focus == null && GD.hud?.CurrentSubWindow() == null) Scene.Input.Focus = _Button.Node.Get<PushButton>();
    }

    public override bool AllowsKeyShortcuts() => false;

    /// <summary>Leads to the result of a battle that the player hasn't seen yet, and out of it.</summary>
    public override void OnEscape()
    {
        SoundManager.Instance.StopAudioClip(); // Buttons end what can be heard with their own sound.
        if (step != Steps[^1] && !GD.shared.IsReplayingABattle()) JumpToEnd();
        else if (_Button.IsActive) Leave();
    }

    /// <summary>The player has seen enough.</summary>
    public void Leave()
    {
        const float UntilNextBattle = 0.05f;

        // Another battle may follow at once, and the map would only flash up between them.
        _BattleAnimation.Clear();
        End();
        Call("Close", UntilNextBattle, () =>
        {
            if (isVisible && ending == null) GD.hud?.HideCurrentWindow();
        });
    }

    /// <summary>Whoever has closed the view. Only who leaves the game leaves the battle unfinished.</summary>
    void EndWhenClosed()
    {
        if (isVisible) return;

        if (GD.hud?.CurrentWindow() is LoadingScreenViewController) ending = null;
        End();
    }

    /// <summary>Once: a second time would play the phase again.</summary>
    void End()
    {
        var sequence = ending;
        ending = null;
        sequence?.Run();
    }
}
