using Zorvik.Engine;

namespace Zorvik;

/// <summary>Beside the rule book's entry in the menu: how many of its chapters are announced and not yet read.</summary>
public sealed class MainMenuRulesButton : UIMenuButtonBase
{
    protected override void OnCreate()
    {
        PM.Get<CommandPanelButtonNotification>(Node)!.Node.Free = false;
        base.OnCreate();
    }

    protected override void OnShow()
    {
        UpdateView();
        GE.GetOrCreate<UserGameEvent>().onAchievement += UpdateView;
    }

    protected override void OnHide() => GE.GetOrCreate<UserGameEvent>().onAchievement -= UpdateView;

    public override void UpdateView() => SetNotification(RulePageViewController.NotificationValue);
}
