using Zorvik.Engine;

namespace Zorvik;

/// <summary>Sends the ships that are picked on one side over to the other.</summary>
public abstract class OrganizeForceTransferButton : Component
{
    PushButton Button = null!;

    private protected static OrganizeForceGameEvent Organisation => GE.GetOrCreate<OrganizeForceGameEvent>();

    private protected abstract List<Ship>? Picked { get; }

    private protected abstract void Transfer();

    protected override void OnCreate()
    {
        Button = Node.Get<PushButton>()!;
        Button.AddSign(GetType().Name, 18);
        Node.Add(new UITooltipComponent()).Node.Add(new UITooltipComponentData { textOrLocalizedKey = GetType().Name });
        Button.Clicked += OnTransfer;
    }

    protected override void OnFrame() => Button.Enabled = Picked is { Count: > 0 };

    public void OnTransfer()
    {
        UISounds.Click();
        Transfer();
    }
}

public sealed class OrganizeForceLeftToRightButton : OrganizeForceTransferButton
{
    private protected override List<Ship>? Picked => Organisation.selectedShipsFromLeft;

    private protected override void Transfer() => Organisation.ConfirmTransfertFromLeft();
}

public sealed class OrganizeForceRightToLeftButton : OrganizeForceTransferButton
{
    private protected override List<Ship>? Picked => Organisation.selectedShipsFromRight;

    private protected override void Transfer() => Organisation.ConfirmTransfertFromRight();
}

/// <summary>Lets the forces sail as they are now.</summary>
public sealed class OrganizeForceValidate : Component
{
    protected override void OnCreate() => Node.Find<PushButton>()!.Clicked += OnAction;

    public void OnAction()
    {
        Node.FindUp<OrganizeTaskForceViewController>()?.Validate();
        UISounds.Press();
    }
}

/// <summary>Leaves the forces as they were.</summary>
public sealed class OrganizeForceCancel : Component
{
    protected override void OnCreate() => Node.Find<PushButton>()!.Clicked += OnAction;

    public void OnAction()
    {
        GD.hud?.HideCurrentWindow();
        UISounds.Press();
    }
}
