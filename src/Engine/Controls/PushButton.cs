using System.Numerics;

namespace Zorvik.Engine;

/// <summary>How loud a button speaks.</summary>
public enum ButtonLook
{
    Plate,

    /// <summary>The one button that most players press here.</summary>
    Accent,

    /// <summary>Without a surface of its own until the pointer comes: for pictures, and in rows of many.</summary>
    Bare,
}

/// <summary>A button with a text, or with whatever lies below its node. Enter and the space key press it, too.</summary>
public sealed class PushButton : Control, IClick, ILongPress
{
    readonly Caption caption = new() { SpareMargin = 8 };
    PointerEvent? steadyPress, longPress;

    public event Action? Clicked;

    /// <summary>The secondary button of the mouse, or any held for a long press, which then doesn't click any more. While nobody
    /// listens, a long press clicks like a short one.</summary>
    public event Action? RightClicked;

    public ButtonLook Look { get; set; }

    public string Text { get => caption.Text; set => caption.Write(value, Node); }

    internal override Vector4 Ink => IsAccent ? Theme.AccentInk : Theme.Ink;

    // A disabled one has nothing to recommend any more.
    bool IsAccent => Look == ButtonLook.Accent && Enabled;

    public override void OnPress(PointerEvent e)
    {
        base.OnPress(e);
        steadyPress = e;
    }

    public override void OnLeave(PointerEvent e)
    {
        base.OnLeave(e);
        steadyPress = null;
    }

    public void OnLongPress(PointerEvent e)
    {
        if (!Enabled || e != steadyPress || RightClicked == null) return;

        longPress = e;
        OnRelease(e); // Letting go does nothing more, and it looks like that.
        RightClicked();
    }

    public void OnClick(PointerEvent e)
    {
        if (!Enabled || e == longPress) return;

        if (e.Button == 1) RightClicked?.Invoke();
        else Clicked?.Invoke();
    }

    public override bool OnKey(KeyStroke key)
    {
        if (!key.Presses) return false;

        if (!key.Repeat) Clicked?.Invoke();
        return true;
    }

    internal override void OnAttach() => caption.Place(Node);

    public override void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        float radius = Theme.Radius * Unit;
        var (colour, edge) = IsAccent
            ? (IsLit && !IsHeld ? Theme.AccentLit : Theme.Accent, Theme.Accent)
            : (IsHeld ? Theme.Well : IsLit ? Theme.PlateLit : Theme.Plate, IsLit ? Theme.Accent : Theme.Edge);
        if (Look != ButtonLook.Bare || IsLit) DrawPlate(painter, area, colour, edge, radius);
        else if (Focused) DrawFocus(painter, area, radius);
    }
}
