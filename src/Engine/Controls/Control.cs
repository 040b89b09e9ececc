using System.Numerics;

namespace Zorvik.Engine;

/// <summary>What buttons, fields and their like have in common: they can be disabled, they know whether the pointer is on them or
/// holds them, and Tab reaches them. Texts and pictures below their node fade with them.</summary>
public abstract class Control : Component, IDraw, IFocus, IEnter, ILeave, IPress, IRelease
{
    PointerEvent? press;
    bool enabled = true;

    /// <summary>Whether the player can use it. A disabled control still keeps the pointer from what lies underneath.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            if (!enabled && Focused) Scene.Input.Focus = null;
        }
    }

    /// <summary>Whether the pointer is on it.</summary>
    public bool Hovered { get; private set; }

    /// <summary>Whether it gets the keys.</summary>
    public bool Focused { get; private set; }

    bool IFocus.Focusable => enabled;

    public virtual bool Typing => false;

    /// <summary>Whether it is pressed right now, and letting go would click it.</summary>
    protected bool IsHeld => press is { Dragged: null } && Hovered;

    protected bool IsLit => enabled && (Hovered || press != null);

    protected Theme Theme => Scene.Theme;

    /// <summary>Pixels for a design unit.</summary>
    protected float Unit => Scene.Scale;

    /// <summary>The colour of the texts on it.</summary>
    internal virtual Vector4 Ink => Theme.Ink;

    /// <summary>What a colour becomes on the control: much paler when it is disabled.</summary>
    protected Vector4 Shade(Vector4 colour) => enabled ? colour : colour with { W = colour.W * Theme.DisabledAlpha };

    /// <summary>The control that a text or a picture belongs to, or null.</summary>
    internal static Control? Around(Node node)
    {
        for (var above = node; above != null; above = above.Parent)
            foreach (var component in above.Components)
                if (component is Control control) return control;
        return null;
    }

    public abstract void Draw(Painter painter);

    public virtual void OnFocus(bool focused)
    {
        Focused = focused;
        if (focused) Node.FindUp<ScrollView>()?.Reveal(Node);
    }

    public virtual bool OnKey(KeyStroke key) => false;
    public virtual void OnTyped(string text) { }

    public void OnEnter(PointerEvent e) => Hovered = true;
    public virtual void OnLeave(PointerEvent e) => Hovered = false;

    public virtual void OnPress(PointerEvent e)
    {
        if (enabled && e.Button == 0) press = e;
    }

    public void OnRelease(PointerEvent e)
    {
        if (e == press) press = null;
    }

    protected internal override void OnHide()
    {
        if (Focused) Scene.Input.Focus = null;
    }

    /// <summary>Draws a surface with a thin edge, and around it the mark of the focus.</summary>
    protected void DrawPlate(Painter painter, Rect area, Vector4 colour, Vector4 edge, float radius)
    {
        painter.Fill(area, Shade(colour), radius);
        painter.Frame(area, Shade(edge), MathF.Max(1, MathF.Round(Unit)), radius);
        if (Focused) DrawFocus(painter, area, radius);
    }

    protected void DrawFocus(Painter painter, Rect area, float radius) => Theme.DrawFocus(painter, area, radius, Unit);
}
