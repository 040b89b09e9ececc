using Zorvik.Engine;

namespace Zorvik;

/// <summary>Takes back the last drop, until the next phase.</summary>
public sealed class AirOperationUndoButton : Component
{
    PushButton _Button = null!;

    static AirOperationGameEvent AirOperations => GE.GetOrCreate<AirOperationGameEvent>();

    protected override void OnCreate()
    {
        _Button = Node.Add(new PushButton());
        _Button.AddSign(nameof(AirOperationUndoButton));
        _Button.Clicked += UndoLastMove;
        Node.Add(new UITooltipComponent { position = TooltipManagerEntity.PositionType.Down }).Add(L.Str(nameof(AirOperationUndoButton)));
        AirOperations.onReadyToUndo += UpdateView;
        GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase += Forget;
        UpdateView();
    }

    protected override void OnDestroy()
    {
        if (GE.TryGet<AirOperationGameEvent>(out var airOperations)) airOperations.onReadyToUndo -= UpdateView;
        if (GE.TryGet<RuntimeGameEvent>(out var runtime)) runtime.onPlayerPhase -= Forget;
    }

    void UpdateView() => _Button.Enabled = AirOperations.ReadyToUndo;

    /// <summary>What was done then has been carried out, or belongs to another game.</summary>
    public static void Forget()
    {
        AirOperations.undo = null;
        AirOperations.SetReadyToUndo(false);
    }

    public void UndoLastMove()
    {
        if (!AirOperations.ReadyToUndo || AirOperations.undo is not { } undo || !AirOpViewController.MayCommand) return;

        UISounds.Press();
        undo.Drop.TakeBack();
        Forget();
        AirOperations.UpdatePrediction();
        AirOperations.Window?.UpdateBoxes();
    }
}
