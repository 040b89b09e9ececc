using Zorvik.Engine;

namespace Zorvik;

/// <summary>Something that a button does. Several may stand beside its <see cref="UIButtonActionHandler"/>.</summary>
public abstract class UIButtonAction : Component
{
    public virtual void OnAction() { }

    public virtual void OnLongClick() { }
}

/// <summary>
/// Has a button run all actions on its object, unless the interface is blocked. The button's screen binds
/// <see cref="OnAction"/> to its click, and <see cref="OnLongClick"/> where there is something to do.
/// </summary>
public sealed class UIButtonActionHandler : Component
{
    public PushButton? _TargetButton;

    /// <summary>Marks the button while what it opens is open, and while the player's eye is led to it.</summary>
    public Component? _SelectedGraphic, _EmphasizedGraphic;

    bool _IsEmphasized;

    public bool IsEmphasized => _IsEmphasized;

    /// <summary>The player can still use a button that is pointed out to him.</summary>
    public bool IsActionBlocked => GD.hud is { isUIInteractionsBlocked: true } && !_IsEmphasized;

    UIButtonAction[] Actions => [.. Node.All<UIButtonAction>().Where(action => action.Node == Node)];

    protected override void OnShow() => _TargetButton ??= Node.Find<PushButton>();

    public void OnAction()
    {
        if (IsActionBlocked || Actions is not { Length: > 0 } actions) return;

        foreach (var action in actions) action.OnAction();
        UISounds.Press();
    }

    public void OnLongClick()
    {
        if (IsActionBlocked) return;

        foreach (var action in Actions) action.OnLongClick();
    }

    public void SetSelected(bool state) => _SelectedGraphic?.Show(state);

    /// <summary>Without a mark to show, it can't be.</summary>
    public void SetEmphasize(bool state)
    {
        if (_EmphasizedGraphic == null) return;

        _EmphasizedGraphic.Show(state);
        _IsEmphasized = state;
    }
}

/// <summary>Goes to another scene.</summary>
public sealed class UIButtonActionLoadScene : UIButtonAction
{
    public SceneReference sceneToLoad = new();
    public LoadSceneMode mode = LoadSceneMode.Additive;

    public override void OnAction() => SM.LoadScene(sceneToLoad, mode);
}

/// <summary>Opens a window, or closes it when it is open. Without one it goes back to the map.</summary>
public sealed class UIButtonActionShowView : UIButtonAction
{
    public BaseViewController? _ViewToLoad;

    public bool ViewVisible => _ViewToLoad != null && GD.hud?.CurrentWindow() == _ViewToLoad;

    public bool IsActionBlocked => GD.hud is { isUIInteractionsBlocked: true } && Node.Get<UIButtonActionHandler>() is null or { IsActionBlocked: true };

    public override void OnAction()
    {
        if (IsActionBlocked || GD.hud is not { } hud) return;

        if (_ViewToLoad == null || ViewVisible) hud.HideCurrentWindow();
        else hud.ShowWindow(_ViewToLoad);
    }
}
