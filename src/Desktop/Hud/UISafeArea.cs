using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>How an element gives way to notches and rounded corners.</summary>
public enum SafeAreaBehavior
{
    /// <summary>Moves without changing its size.</summary>
    Translate,

    /// <summary>Grows at each edge by what it met at the opposite one.</summary>
    Expand,

    /// <summary>Draws back the edges that are covered.</summary>
    Shrink,
    None,
}

/// <summary>Keeps an element of the interface clear of what covers the screen, or of a part of that.</summary>
public sealed class UISafeArea : Component
{
    public SafeAreaBehavior behavior = SafeAreaBehavior.None;

    /// <summary>An ignored edge may reach to the end of the screen.</summary>
    public bool ignoreSafeArea_Top, ignoreSafeArea_Bottom, ignoreSafeArea_Left, ignoreSafeArea_Right;

    /// <summary>How much of the covered margin counts at the bottom and on the left. At the top and on the right it is the rest.</summary>
    public int safeAreaPercent = 60;

    Rect LastSafeArea;
    Vector2 LastScreenSize;

    /// <summary>The part of the screen that nothing covers, in pixels.</summary>
    public static Rect GetSafeArea() => Stage.Scene.Host.SafeArea;

    protected override void OnCreate()
    {
        if (!Node.IsFlat)
        {
            Debugger.LogError($"{Node} has no place on the window that could be kept safe.");
            Node.Destroy(atFrameEnd: true);
            return;
        }

        Refresh();
    }

    protected override void OnFrame() => Refresh();

    public void Refresh()
    {
        Rect area = GetSafeArea();
        Vector2 screen = Scene.Host.Size;
        if (area == LastSafeArea && screen == LastScreenSize) return;
        if (screen.X * screen.Y == 0) return; // Nothing is seen of a minimized window.

        LastScreenSize = screen;
        ApplySafeArea(area);
    }

    public void ApplySafeArea(Rect r)
    {
        LastSafeArea = r;
        Vector2 min = r.Corner / LastScreenSize, max = new Vector2(r.Right, r.Top) / LastScreenSize;
        float share = safeAreaPercent / 100f;
        Vector2 lowest = new(ignoreSafeArea_Left ? 0 : min.X * share, ignoreSafeArea_Bottom ? 0 : min.Y * share);
        Vector2 highest = new(ignoreSafeArea_Right ? 1 : max.X + (1 - max.X) * share, ignoreSafeArea_Top ? 1 : max.Y + (1 - max.Y) * share);

        // How far the element reaches over them.
        var low = Vector2.Max(Vector2.Zero, lowest - Node.AnchorMin);
        var high = Vector2.Min(Vector2.Zero, highest - Node.AnchorMax);
        if (behavior > SafeAreaBehavior.Shrink || low == Vector2.Zero && high == Vector2.Zero) return;

        var (minOffset, maxOffset) = behavior switch
        {
            SafeAreaBehavior.Translate => (low + high, low + high),
            SafeAreaBehavior.Expand => (high, low),
            _ => (low, high),
        };
        Node.AnchorMin += minOffset;
        Node.AnchorMax += maxOffset;
        GE.GetOrCreate<SafeAreaGameEvent>().SendOffset(minOffset, maxOffset);
    }
}
