using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A track beside a <see cref="ScrollView"/>, with a handle that shows which part is seen and can be dragged. A press
/// beside the handle moves it there. The track vanishes while everything is seen.</summary>
public sealed class ScrollBar : Component, IDraw, IPress, IRelease, IDrag, IEnter, ILeave
{
    /// <summary>The handle never gets shorter than this part of the track.</summary>
    const float ShortestHandle = 0.06f;

    Node? handle;
    float grip;
    bool isHeld, isHovered;

    public ScrollView? View { get; set; }

    /// <summary>Whether the bar lies below or above the view instead of beside it.</summary>
    public bool Horizontal { get; set; }

    /// <summary>The child that is dragged. What it shows by itself takes the place of the plain handle.</summary>
    public Node Handle => handle ??= new Node("Handle", Node).Fill();

    protected internal override void OnCreate() => _ = Handle;

    protected internal override void OnLateFrame()
    {
        if (View is not { Destroyed: false } view) return;

        float length = MathF.Max(ShortestHandle, Along(view.Share));
        float start = Along(view.Position) * (1 - length);
        Node.PassPointer = Along(view.Share) >= 1;
        Node.Alpha = Node.PassPointer ? 0 : 1;
        Handle.AnchorMin = Horizontal ? new(start, 0) : new(0, start);
        Handle.AnchorMax = Horizontal ? new(start + length, 1) : new(1, start + length);
    }

    public void OnPress(PointerEvent e)
    {
        if (e.Button != 0) return;

        isHeld = true;
        // Where the handle is held; beside it, it jumps to the pointer by its middle.
        grip = Handle.Contains(e.Position) ? Along(Handle.OnRect(e.Position) - Handle.Rect.Corner) : Along(Handle.Rect.Size) / 2;
        Follow(e.Position);
    }

    public void OnRelease(PointerEvent e) => isHeld = false;
    public void OnDrag(PointerEvent e) => Follow(e.Position);
    public void OnEnter(PointerEvent e) => isHovered = true;
    public void OnLeave(PointerEvent e) => isHovered = false;

    public void Draw(Painter painter)
    {
        if (Handle.Components.Count > 0) return;

        var theme = Scene.Theme;
        Rect track = Node.Rect.Sharp, grasp = Handle.Rect.Sharp;
        painter.Fill(track, theme.Well with { W = 0.5f }, MathF.Min(track.Width, track.Height) / 2);
        painter.Fill(grasp, isHeld ? theme.Accent : isHovered ? theme.FaintInk : theme.Edge, MathF.Min(grasp.Width, grasp.Height) / 2);
    }

    void Follow(Vector2 pointer)
    {
        float room = Along(Node.Rect.Size - Handle.Rect.Size);
        if (View == null || room <= 0) return;

        float position = Math.Clamp((Along(Node.OnRect(pointer) - Node.Rect.Corner) - grip) / room, 0, 1);
        View.Position = Horizontal ? new(position, View.Position.Y) : new(View.Position.X, position);
    }

    float Along(Vector2 both) => Horizontal ? both.X : both.Y;
}
