using Zorvik.Engine;

namespace Zorvik;

/// <summary>A counter in a window. It shows one thing of the game and can be marked as selected.</summary>
public interface ICounterView<out T> where T : class
{
    T? Entity { get; }

    void SetSelected(bool selected);
}

/// <summary>The air units that follow the pointer from one box of the air-operations window to another.</summary>
public interface IDraggedAirUnits
{
    /// <summary>Takes the counter's units: the counter itself, or a second one that shows the same.</summary>
    void Set(ICounterView<AirUnitGroup> mapPiece, bool duplicate);

    void Set(AirUnitGroup group, Component? boxFrom);

    void BeginDrag();

    /// <summary>Ends the drag without a place to drop on.</summary>
    void EndDrag();

    void Reset();
}

public enum AirOpModeType
{
    Default,
    TF,
    SeaPlaneBases,
}

/// <summary>The last drop in the air-operations window, so that it can be taken back.</summary>
public sealed record AirOpUndo(AirUnitDrop Drop, Component OriginPanel, Component DestinationPanel);

/// <summary>
/// What the many views of the air-operations window share: the base that they show, the units being dragged and the
/// outlook for each mission. It outlives a game; the window removes it when it is destroyed.
/// </summary>
public sealed class AirOperationGameEvent : GameEvent
{
    public HandlerList? onReadyToUndo, onAirBaseChanged, onPriorityChanged, onItemBeginDragged, onItemEndDragged,
        onValidateTargetWindow, onRepeatMissionChange, onHints, onAirBasesPanelUpdateRect, onPredictionUpdated;

    /// <summary>The drop under way must ask which payload the units take.</summary>
    public bool choosePayload;

    public AirOpUndo? undo;

    /// <summary>The air-operations window while it stands.</summary>
    public Component? controller;

    // The base shown: a land or seaplane base, or one carrier of a task force

    public ICounterView<FixedAirBase>? selectedFixedAirBase { get; private set; }

    public Force? selectedForce { get; private set; }

    /// <summary>The counter by which the carrier was chosen.</summary>
    public ICounterView<Ship>? carrierView { get; private set; }

    public Ship? selectedCarrier => carrierView?.Entity;

    public AirBase? selectedAirBase => selectedFixedAirBase != null ? selectedFixedAirBase.Entity : selectedForce?.airBase;

    /// <summary>Selects a carrier of a task force. Without the carrier's counter the force selected last stays.</summary>
    public void SetAirBase(Force? force, ICounterView<Ship>? carrier)
    {
        if (force == null) return;

        carrierView?.SetSelected(false);
        if (carrier != null)
        {
            carrierView = carrier;
            carrier.SetSelected(true);
            selectedForce = force;
        }
        selectedFixedAirBase?.SetSelected(false);
        selectedFixedAirBase = null;
        draggedItem?.Reset();
        AirbaseSelected();
    }

    public void SetAirBase(ICounterView<FixedAirBase>? airbase)
    {
        if (airbase == null) return;

        selectedFixedAirBase?.SetSelected(false);
        selectedFixedAirBase = airbase;
        airbase.SetSelected(true);
        selectedForce = null;
        carrierView?.SetSelected(false);
        carrierView = null;
        AirbaseSelected();
    }

    public void ResetSelection()
    {
        selectedFixedAirBase = null;
        selectedForce = null;
        carrierView = null;
        onAirBaseChanged.Tell();
    }

    /// <summary>The force has lost ships or left play: its carriers can't stay selected.</summary>
    public void ReleaseSelection(Force force)
    {
        if (selectedForce == force || selectedAirBase == force.airBase) ResetSelection();
    }

    public void AirbaseSelected()
    {
        LogUtil.LogBeta("AirbaseSelected");
        UpdatePrediction();
        onAirBaseChanged.Tell();
    }

    // The outlook for its missions

    public Dictionary<AirOpMissionType, AirOpPrediction>? predictions { get; private set; }

    public void UpdatePrediction()
    {
        if (selectedAirBase is { } airBase)
            UpdatePrediction(airBase.AveragePredictionsForMissionsOnThisBaseUsingCarrier(selectedCarrier));
    }

    public void UpdatePrediction(Dictionary<AirOpMissionType, AirOpPrediction>? predictions)
    {
        this.predictions = predictions;
        onPredictionUpdated.Tell();
    }

    // Dragging

    /// <summary>The one object that shows dragged units. Without it nothing can be dragged.</summary>
    public IDraggedAirUnits? draggedItem { get; private set; }

    /// <summary>The box panel that was last selected.</summary>
    public Component? selectedPanel { get; private set; }

    /// <summary>What a drag moves.</summary>
    public AirOperationCommandType commandType { get; private set; } = UD.shared.airOpDragDropMode;

    public void SetDragged(IDraggedAirUnits dragged) => draggedItem ??= dragged;

    public void SelectBoxPanel(Component? panel) => selectedPanel = panel;

    public void BeginDrag(ICounterView<AirUnitGroup> mapPiece, bool duplicate)
    {
        if (draggedItem == null) return;

        draggedItem.Set(mapPiece, duplicate);
        draggedItem.BeginDrag();
        onItemBeginDragged.Tell();
    }

    public void BeginDrag(AirUnitGroup group, Component? boxFrom)
    {
        if (draggedItem == null) return;

        draggedItem.Set(group, boxFrom);
        draggedItem.BeginDrag();
        onItemBeginDragged.Tell();
    }

    /// <summary>Begins a drag that the window's boxes need not prepare for, such as one that ends overboard.</summary>
    public void SetDragInfoOutsideAirOp(AirUnitGroup group)
    {
        draggedItem?.Set(group, selectedPanel);
        draggedItem?.BeginDrag();
    }

    public void EndDrag()
    {
        if (draggedItem == null) return;

        draggedItem.EndDrag();
        draggedItem.Reset();
        onItemEndDragged.Tell();
    }

    /// <summary>Also for the next run of the program.</summary>
    public void SetCommandType(AirOperationCommandType type)
    {
        commandType = type;
        UD.SetCommandType(type);
    }

    // The window

    public AirOpModeType mode { get; private set; }

    public bool hintsVisible { get; private set; }

    public bool ReadyToUndo { get; private set; }

    public void SetMode(AirOpModeType mode) => this.mode = mode;

    public void SetHintsVisible(bool state)
    {
        hintsVisible = state;
        onHints.Tell();
    }

    public void SetReadyToUndo(bool state)
    {
        ReadyToUndo = state;
        onReadyToUndo.Tell();
    }

    public void RepeatMissionChange() => onRepeatMissionChange.Tell();

    public void ValidateTargetWindow() => onValidateTargetWindow.Tell();

    public void ChangePriority() => onPriorityChanged.Tell();

    public void SendonAirBasesPanelUpdateRect() => onAirBasesPanelUpdateRect.Tell();
}
