using Zorvik.Engine;

namespace Zorvik;

/// <summary>Leads to the next step of a battle, or cuts short what is shown on the way there.</summary>
public sealed class BattleViewNextButton : Component
{
    PushButton? _Button;
    UITooltipComponent? _Tooltip;

    public Action? onChangeSegment;

    protected override void OnShow()
    {
        if (_Button != null) return;

        _Button = Node.Find<PushButton>();
        _Button?.Clicked += OnAction;
    }

    protected override void OnDestroy() => onChangeSegment = null;

    public bool IsActive => _Button is { Enabled: true };

    public void Activate() => _Button?.Enabled = true;

    public void Deactivate() => _Button?.Enabled = false;

    public void OnAction()
    {
        UISounds.Press();
        onChangeSegment?.Invoke();
    }

    public void AddTooltipData(string text)
    {
        _Tooltip ??= Node.Get<UITooltipComponent>() ?? Node.Add<UITooltipComponent>();
        Node.Add(new UITooltipComponentData { textOrLocalizedKey = text, identifier = 1 });
    }
}

/// <summary>Leaves out what the player doesn't want to watch. How the battle has ended he sees in any case.</summary>
public sealed class BattleViewCloseButton : Component
{
    protected override void OnCreate() => Node.Find<PushButton>()?.Clicked += OnAction;

    public void OnAction()
    {
        UISounds.Press();
        Node.FindUp<BattleViewController>()?.JumpToEnd();
    }
}
