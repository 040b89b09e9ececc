using Zorvik.Engine;

namespace Zorvik;

/// <summary>A button for the mission of a box. It stands below the title of the box.</summary>
public abstract class AirOpMissionButton : Component
{
    public AirOpMissionType missionType;

    Component? _EmphasizedGraphic;

    public bool IsEmphasized { get; private set; }

    protected static AirOperationGameEvent AirOperations => GE.GetOrCreate<AirOperationGameEvent>();

    protected static AirBase? SelectedAirBase => AirOperations.selectedAirBase;

    protected static Ship? SelectedCarrier => AirOperations.selectedCarrier;

    protected AirBaseBox? Box => AirBaseBox.AirBaseBoxByName(missionType, SelectedAirBase, SelectedCarrier);

    /// <summary>The key of its tooltip, and the name of its sign.</summary>
    protected string Key => GetType().Name;

    protected sealed override void OnCreate()
    {
        Furnish();
        Node.Add(new UITooltipComponent { position = Node.FindUp<AirOperationBoxPanel>()?.TooltipSide ?? TooltipManagerEntity.PositionType.Up }).Add(L.Str(Key));
        _EmphasizedGraphic = Node.AddEmphasis();
    }

    protected virtual void Furnish() => AddButton().AddSign(Key);

    protected PushButton AddButton()
    {
        var button = Node.Add(new PushButton());
        button.Clicked += () =>
        {
            UISounds.Press();
            OnAction();
        };
        return button;
    }

    protected override void OnShow()
    {
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        if (runtime.gameBegan || runtime.gameEnded) AirOperations.onHints += OnHints;
    }

    protected override void OnHide()
    {
        if (GE.TryGet<AirOperationGameEvent>(out var airOperations)) airOperations.onHints -= OnHints;
    }

    /// <summary>The box has changed.</summary>
    public virtual void UpdateView() { }

    public virtual void OnAction() { }

    public virtual void OnHints() { }

    public void SetEmphasize(bool state)
    {
        if (_EmphasizedGraphic == null) return;

        _EmphasizedGraphic.Show(state);
        IsEmphasized = state;
    }

    /// <summary>Even opening the window of an order changes the game.</summary>
    protected void ShowFor(bool isOfUse)
    {
        this.Show(isOfUse);
        Node.Find<Control>()!.Enabled = AirOpViewController.MayCommand;
    }
}
