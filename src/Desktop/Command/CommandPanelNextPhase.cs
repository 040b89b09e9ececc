using Zorvik.Engine;

namespace Zorvik;

/// <summary>Ends the player's phase. While time passes, it fills up to his next one.</summary>
public sealed class CommandPanelNextPhase : CommandPanelButton
{
    PhaseProgress _ImagePlayerPhase = null!;

    /// <summary>How many phases the next command passes at once; 0 for as many as the player says.</summary>
    public int enforcedPhaseAdvance { get; private set; }

    protected override void Furnish()
    {
        _ImagePlayerPhase = new Node("Progress", Node) { Free = true, PassPointer = true }.Fill().Add<PhaseProgress>();
        base.Furnish();
        Word!.Bold = true;
    }

    protected override void OnShow() => GE.GetOrCreate<RuntimeGameEvent>().onNextSegment += SetSymbolImage;

    protected override void OnHide() => GE.GetOrCreate<RuntimeGameEvent>().onNextSegment -= SetSymbolImage;

    public override void UpdateView()
    {
        SetSymbolImage();

        // Who reads the briefing hasn't even seen the map.
        this.Show(!GD.GameSequence().GameEnds() && !GD.ReadOnlyMode() && GD.hud?.CurrentWindow() is not ScenarioInfoViewController);
        SetHint(string.Join("\n", Hints()));
    }

    IEnumerable<string> Hints()
    {
        var clock = GD.GameSequence();
        bool isPlayed = clock.SetUpDone();
        var moves = CommandPanelMap.Moves;
        int waiting = !isPlayed ? moves.ToPlace : clock.IsLastPhaseOfTurn ? moves.Ready : 0;
        if (waiting > 0) yield return L.Str(isPlayed ? "CommandPanelNextPhase_LostMoves" : "CommandPanelNextPhase_NotPlaced", waiting);
        if (GE.GetOrCreate<TutorialGameEvent>().isActive) yield break;

        if (isPlayed && enforcedPhaseAdvance == 0) yield return L.Str("CommandPanelNextPhase_Hours");
        yield return L.Str("CommandPanelNextPhase_Key");
    }

    public void SetSymbolImage()
    {
        // Something else comes first: then the button is there, but doesn't call.
        float share = !GD.GameSequence().isPlayerActing ? HUDProgress.Share : CommandPanelMap.IsNextStep ? 0 : 1;
        _ImagePlayerPhase.Share = share;
        Picture!.Tint = share > 0.75f ? Theme.AccentInk : Theme.Ink;
        Word?.Colour = share > 0.25f ? Theme.AccentInk : Theme.Ink;
    }

    public void SchedulePhaseAdvance(int phases) => enforcedPhaseAdvance = phases;

    public override void OnLeftClick()
    {
        // Whoever presses beside an open menu means to leave it.
        if (GD.hud is { IsAsking: true } hud && !GE.GetOrCreate<TutorialGameEvent>().isActive)
        {
            if (!hud.IsAskingForOrder) hud.HideAllSubWindows();
            return;
        }

        GD.hud?.GoToNextPhase();
        enforcedPhaseAdvance = 0;
    }

    /// <summary>Asks how many hours are to pass.</summary>
    public override void OnRightClick()
    {
        if (enforcedPhaseAdvance != 0 || GD.hud?.IsAskingForOrder == true) return;

        base.OnRightClick();
        Open<NextPhasePassWindow>();
    }
}

/// <summary>The surface of the next-phase button: brass as far as time has passed.</summary>
sealed class PhaseProgress : Component, IDraw
{
    public float Share { get; set; } = 1;

    public void Draw(Painter painter)
    {
        var theme = Scene.Theme;
        var area = Node.Rect.Sharp;
        float radius = theme.Radius * Scene.Scale;
        var button = Node.FindUp<PushButton>()!;
        var accent = button is { Enabled: true, Hovered: true } ? theme.AccentLit : theme.Accent;

        // While time passes it fills up. When it is full and can't be pressed, something else comes first.
        if (!button.Enabled && Share == 1) accent.W = theme.DisabledAlpha;
        painter.Fill(area, theme.Well, radius);
        painter.Fill(area with { Height = MathF.Round(area.Height * Share) }, accent, radius);
        // Brass calls the player.
        painter.Frame(area, Share == 0 ? theme.FaintInk : accent, MathF.Max(1, MathF.Round(Scene.Scale)), radius);
    }
}
