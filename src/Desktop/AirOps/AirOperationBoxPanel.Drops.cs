using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// While aircraft are dragged, each box says yes, or no and why.
public partial class AirOperationBoxPanel : IDrop
{
    TextLabel? _Text;

    /// <summary>Whether what is being dragged may be dropped here; null for the box that it came from, and while nothing is.</summary>
    public bool? Accepts { get; private set; }

    /// <summary>Whether a drop here asks what the aircraft are to carry.</summary>
    protected virtual bool _ChoosePayload => false;

    protected virtual string ValidateDropSoundName => "SND_Aircraft_Takeoff";

    public void SetDropColor(bool accept) => Accepts = accept;

    public void ResetDropColor() => Accepts = null;

    public void HideForbiddenMoveText() => _Text?.Node.Parent!.Active = false;

    public void SetForbiddenMoveText(string text)
    {
        if (_Text == null) return;

        _Text.Text = text;
        _Text.Node.Parent!.Active = true;
    }

    void FurnishReason()
    {
        var plate = new Node("Reason", Node) { Fit = Fit.Both, PassPointer = true };
        plate.Add(new Backdrop { Shadow = 8 });
        plate.Add(new Row { Padding = new(16, 10, 16, 10) });
        _Text = new Node("Text", plate) { Fit = Fit.Both, MaxWidth = 420 }.Add(new TextLabel { Size = 18, MaxLines = 2, Align = new(0.5f) });
        HideForbiddenMoveText();
    }

    /// <summary>What a drop of the dragged aircraft here means; null when it means nothing.</summary>
    AirUnitDrop? DropHere()
    {
        if (SelectedAirBase is not { } airBase || box == null || AirOperations.DraggedItem?.panelFrom is not { } from) return null;

        return from.missionType == missionType ? null : new(airBase, SelectedCarrier, from.missionType, missionType, from is AirOperationTransitPanel);
    }

    protected virtual void OnBeginDragPiece(PointerEvent e)
    {
        if (e.Dragged?.Get<MapPieceUI<AirUnitGroup>>() is not { } counter || counter.Get() is not { count: > 0 } stack) return;

        if (AirOperations.commandType == AirOperationCommandType.MoveUnit) AirOperations.BeginDrag(new AirUnitGroup(stack.First()), this);
        else AirOperations.BeginDrag(counter, duplicate: true);
    }

    void OnEndDragPiece() => AirOperations.EndDrag();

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
    }

    protected virtual void EnableUnits(bool state)
    {
        foreach (var counter in scrollRect.Get<MapPieceUI<AirUnitGroup>>()) counter.SetInteractable(state);
    }

    public void OnDrop(PointerEvent e) => FinalizeDrop();

    /// <summary>The player has let the dragged aircraft go here.</summary>
    public virtual void FinalizeDrop()
    {
        if (Accepts == false || AirOperations.DraggedItem is not { isActive: true } dragged || dragged.Get() is not { count: > 0 } || DropHere() == null) return;

        dragged.DropTo(this);
        AirOperations.choosePayload = _ChoosePayload;
        ValidateDrop();
    }

    protected virtual void ValidateDrop()
    {
        if (AirOperations.DraggedItem is not { panelFrom: { } from } dragged || dragged.Get() is not { } units || DropHere() is not { } drop) return;

        drop.CarryOut(units);
        AirOperations.undo = new(drop, from, this);
        AirOperations.SetReadyToUndo(true);
        SoundManager.Instance.PlayAudioClip(ValidateDropSoundName, 5, "AudioClipEntity_AirOp");
        UpdateView();
        from.UpdateView();
        AirOperations.EndDrag();
        AirOperations.UpdatePrediction();
    }
}

/// <summary>The surface of a box. While something is dragged, it tells whether that may be dropped here.</summary>
sealed class BoxPlate(AirOperationBoxPanel panel) : Component, IDraw
{
    static readonly Vector4
        Rest = new(0.055f, 0.105f, 0.15f, 0.88f),
        Yes = new(0.13f, 0.32f, 0.23f, 0.92f), YesEdge = new(0.36f, 0.75f, 0.5f, 1),
        No = new(0.25f, 0.12f, 0.13f, 0.92f), NoEdge = new(0.6f, 0.27f, 0.24f, 1);

    public void Draw(Painter painter)
    {
        var theme = Scene.Theme;
        float unit = Scene.Scale, radius = theme.Radius * unit;
        var area = Node.Rect.Sharp;
        bool isAimedAt = panel.Accepts == true && Node.Contains(Scene.Input.Position);
        var (surface, edge) = panel.Accepts switch
        {
            null => (Rest, theme.Edge),
            true => (Yes, YesEdge),
            false => (No, NoEdge),
        };
        painter.Fill(area, surface, radius);
        painter.Frame(area, edge, MathF.Max(1, MathF.Round((isAimedAt ? 3 : 1) * unit)), radius);
    }
}
