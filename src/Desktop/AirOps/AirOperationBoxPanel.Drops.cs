using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// While aircraft are dragged, each box says yes, or no and why.
public partial class AirOperationBoxPanel : IDrop
{
    const float UnderWay = 0.35f;

    AirOperationForbiddenMoveText reason = null!;

    /// <summary>The counter whose whole stack is being dragged.</summary>
    MapPieceUI<AirUnitGroup>? dimmed;

    /// <summary>Whether what is being dragged may be dropped here; null for the box that it came from, and while nothing is.</summary>
    public bool? Accepts { get; private set; }

    /// <summary>Whether a drop here asks what the aircraft are to carry.</summary>
    protected virtual bool _ChoosePayload => false;

    /// <summary>What the player has chosen by the place of his drop.</summary>
    protected virtual PayLoadType ChosenPayLoad => PayLoadType.None;

    protected virtual string ValidateDropSoundName => "SND_Aircraft_Takeoff";

    public void SetDropColor(bool accept) => Accepts = accept;

    public void ResetDropColor() => Accepts = null;

    /// <summary>Whether somebody speaks of the box. It shows as long as no drag asks for its verdict.</summary>
    public bool IsTinted { get; private set; }

    public void Tint(bool state) => IsTinted = state;

    public void HideForbiddenMoveText() => reason.Show(false);

    public void SetForbiddenMoveText(string text)
    {
        reason.SetText(text);
        reason.Node.Index = Node.Children.Count - 1; // Above the target of a strike.
        reason.Show(true);
    }

    // Dragging from here

    protected virtual void OnBeginDragPiece(PointerEvent e)
    {
        if (!AirOpViewController.MayCommand || e.Dragged?.Get<MapPieceUI<AirUnitGroup>>() is not { } counter || counter.Get() is not { count: > 0 } stack) return;

        TM.Hide();
        if (AirOperations.commandType == AirOperationCommandType.MoveUnit && stack.count > 1)
        {
            AirOperations.BeginDrag(new AirUnitGroup(stack.First()), this);
            counter.Set(new AirUnitGroup(stack.ToList()[1..]));
        }
        else
        {
            // The drag would end with a hidden counter.
            AirOperations.BeginDrag(counter, duplicate: true);
            counter.SetAlpha(UnderWay);
            dimmed = counter;
        }
    }

    void OnEndDragPiece(PointerEvent e)
    {
        if (AirOperations.DraggedItem is { isActive: true }) AirOperations.EndDrag();
    }

    // Dropping here

    /// <summary>What a drop of the dragged aircraft here would do; null when it would do nothing.</summary>
    protected AirUnitDrop? DropHere()
    {
        if (SelectedAirBase is not { } airBase || box == null || AirOperations.DraggedItem is not { panelFrom: { } from } dragged) return null;

        return from.missionType == missionType ? null
            : new(airBase, SelectedCarrier, from.missionType, missionType, from.IsOnTheWay(dragged.Get()?.First()));
    }

    protected virtual void OnItemBeginDragged()
    {
        HideForbiddenMoveText();
        if (DropHere() is not { } drop || AirOperations.DraggedItem?.Get() is not { count: > 0 } units) return;

        string? refusal = drop.Refusal(units);
        SetDropColor(refusal == null);
        if (refusal != null) SetForbiddenMoveText(refusal);
        EnableUnits(false);
    }

    protected virtual void OnItemEndDragged()
    {
        HideForbiddenMoveText();
        ResetDropColor();
        EnableUnits(true);
        dimmed?.SetInteractable(true);
        dimmed = null;
        if (AirOperations.DraggedItem?.panelFrom == this) UpdateView();
    }

    protected virtual void EnableUnits(bool state)
    {
        foreach (var counter in scrollRect.Get<MapPieceUI<AirUnitGroup>>()) counter.SetInteractable(state);
    }

    public void OnDrop(PointerEvent e) => FinalizeDrop();

    /// <summary>The player has let the dragged aircraft go here. What he leaves open, a window asks.</summary>
    public void FinalizeDrop()
    {
        if (Accepts == false || AirOperations.DraggedItem is not { isActive: true, panelFrom: { } from } dragged || DropHere() is not { } drop) return;
        if (dragged.Get() is not { count: > 0 } units) return;

        dragged.DropTo(this);
        AirOperations.choosePayload = _ChoosePayload;
        bool asksNumber = AirOperations.commandType == AirOperationCommandType.MoveXUnit && units.count > 1;
        if ((asksNumber || _ChoosePayload) && GD.hud is { } hud && hud.GetSubWindow<AirOperationVariableUnitPayloadWindow>() is { } window)
        {
            var chosen = ChosenPayLoad;
            hud.ShowSubWindow<AirOperationVariableUnitPayloadWindow>(() => ValidateDrop(drop, from, dragged.Get()!, _ChoosePayload ? window.payLoad : chosen));
        }
        else
        {
            ValidateDrop(drop, from, units, ChosenPayLoad);
        }
    }

    void ValidateDrop(AirUnitDrop drop, AirOperationBoxPanel from, AirUnitGroup units, PayLoadType payLoad)
    {
        drop.CarryOut(units, payLoad);
        AirOperations.undo = new(drop, from, this);
        AirOperations.SetReadyToUndo(true);
        SoundManager.Instance.PlayAudioClip(ValidateDropSoundName, 5, "AudioClipEntity_AirOp");
        if (AirOperations.DraggedItem is { isActive: true }) AirOperations.EndDrag();
        AirOperations.UpdatePrediction();
        AirOperations.Window?.UpdateBoxes();
        if (units.First() is { } first) Call(nameof(Reveal), 0, () => Reveal(first)); // Once its counter has its place.
    }
}

/// <summary>The surface of a box. While something is dragged, it tells whether that may be dropped here.</summary>
sealed class BoxPlate(AirOperationBoxPanel panel) : Component, IDraw
{
    public static readonly Vector4 Yes = new(0.13f, 0.32f, 0.23f, 0.92f), YesEdge = new(0.36f, 0.75f, 0.5f, 1);

    static readonly Vector4 rest = new(0.055f, 0.105f, 0.15f, 1), no = new(0.25f, 0.12f, 0.13f, 0.92f);

    public void Draw(Painter painter)
    {
        float solidity = panel.Solidity;
        var verdict = panel.Accepts ?? (panel.IsTinted ? true : null);
        if (verdict == null && solidity == 0) return;

        var theme = Scene.Theme;
        float unit = Scene.Scale, radius = theme.Radius * unit;
        var area = Node.Rect.Sharp;
        bool isAimedAt = panel.Accepts == true && Node.Contains(Scene.Input.Position);
        var (surface, edge) = verdict switch
        {
            null => (rest with { W = solidity }, theme.Edge with { W = solidity < 0.5f ? 0 : 1 }),
            true => (Yes, YesEdge),
            false => (no, AirOperationForbiddenMoveText.Edge),
        };
        painter.Fill(area, surface, radius);
        painter.Frame(area, edge, MathF.Max(1, MathF.Round((isAimedAt ? 3 : 1) * unit)), radius);
    }
}
