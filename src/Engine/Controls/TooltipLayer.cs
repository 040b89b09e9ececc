using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A panel in front of everything that tells more about what lies underneath; the pointer goes through. Its node takes
/// any content and is as large as that.</summary>
public sealed class TooltipLayer : Component
{
    Vector2 anchor;
    Tween? fade;

    /// <summary>How long it takes to appear or to vanish.</summary>
    public float FadeSeconds { get; set; } = 0.15f;

    /// <summary>The part of the window in which it stays; null for all that the window can use.</summary>
    public Rect? Limits { get; set; }

    /// <summary>Whether it is there, be it on its way out.</summary>
    public bool IsShown => Node.Active;

    /// <summary>Shows it with its pivot at a point of the window, or as near as its limits allow.</summary>
    public void Show(Vector2 point)
    {
        anchor = point;
        Node.Active = true;
        Place();
        Fade(1);
    }

    public void Hide() => Fade(0)?.Then(() => Node.Active = false);

    internal override void OnAttach()
    {
        Node.Order = Front.Tooltip;
        Node.PassPointer = true;
        Node.Active = false;
        Node.Alpha = 0;
        Node.Fit = Fit.Both;
    }

    // The content may change while it is seen.
    protected internal override void OnLateFrame() => Place();

    Tween? Fade(float end)
    {
        if (!IsShown) return null;

        fade?.Kill();
        return fade = Animate(Node.Alpha, end, FadeSeconds, alpha => Node.Alpha = alpha);
    }

    void Place()
    {
        Rect usable = Limits ?? Scene.Host.SafeArea, own = Node.Rect;
        var corner = anchor - own.Size * Node.Pivot;
        var least = usable.Corner;
        corner = Vector2.Max(least, Vector2.Min(corner, new Vector2(usable.Right, usable.Top) - own.Size));
        Node.Position = new(corner + own.Size * Node.Pivot, 0);
    }
}
