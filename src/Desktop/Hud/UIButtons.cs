using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A button of which its window says what it does.</summary>
public abstract class UIButtonAnswer : Component
{
    protected PushButton? _Target;

    public Action? onPointerClick;

    /// <summary>In seconds of the scene, when its window opened.</summary>
    internal float ShownAt { get; private set; }

    public bool interactable
    {
        get => _Target is { Enabled: true };
        set => _Target?.Enabled = value;
    }

    protected override void OnShow()
    {
        ShownAt = Scene.Time;
        if (_Target != null) return;

        _Target = Node.Find<PushButton>(inactive: false);
        _Target?.Clicked += OnAction;
    }

    public void OnAction()
    {
        UISounds.Press();
        onPointerClick?.Invoke();
    }
}

/// <summary>Confirms what stands in its window.</summary>
public sealed class UIButtonValidate : UIButtonAnswer;

/// <summary>Leaves its window as if it had never been opened.</summary>
public sealed class UIButtonCancel : UIButtonAnswer;

/// <summary>Hides the window around it and nothing else. It suits windows beside the command panel.</summary>
public sealed class UIButtonCloseViewController : Component
{
    protected override void OnCreate() => Node.Find<PushButton>(inactive: false)?.Clicked += OnAction;

    public void OnAction() => Node.FindUp<BaseViewController>()?.Hide();
}

/// <summary>Ends the program.</summary>
public sealed class UIButtonQuit : Component
{
    public void OnAction()
    {
        UISounds.Press();
        Scene.Host.Close();
    }
}

/// <summary>Grows a little while the pointer is on it.</summary>
public sealed class UIButtonScaleOnMouseOver : Component, IEnter, ILeave
{
    const float Seconds = 0.1f;

    public Vector3 _ScaleExit = Vector3.One, _ScaleEnter = new(1.1f, 1.1f, 1);
    public PushButton? _Target;

    Tween? scaling;

    protected override void OnCreate() => _Target ??= Node.Find<PushButton>(inactive: false);

    public void OnEnter(PointerEvent e)
    {
        if (_Target is { Enabled: true }) ScaleTo(_ScaleEnter);
    }

    public void OnLeave(PointerEvent e) => ScaleTo(_ScaleExit);

    void ScaleTo(Vector3 end)
    {
        scaling?.Kill();
        var start = Node.Scale;
        scaling = Animate(0, 1, Seconds, share => Node.Scale = Vector3.Lerp(start, end, share));
    }
}
