using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Carries what lies below its node along with the pointer, in front of everything. The pointer goes through it and sees
/// where it could be dropped. It vanishes with the drag, also when nobody is left to hide it.</summary>
public sealed class DragGhost : Component
{
    Vector2 grip;

    public bool IsShown => Node.Active;

    /// <summary>Shows it, held at this distance from its pivot; in pixels.</summary>
    public void Show(Vector2 grip = default)
    {
        this.grip = grip;
        Node.Active = true;
        Follow();
    }

    public void Hide() => Node.Active = false;

    internal override void OnAttach()
    {
        Node.Order = Front.Ghost;
        Node.PassPointer = true;
        Node.Active = false;
    }

    protected internal override void OnLateFrame()
    {
        if (Scene.Input.Drags) Follow();
        else Hide();
    }

    void Follow() => Node.Position = new(Scene.Input.Position - grip, 0);
}
