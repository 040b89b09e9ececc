namespace Zorvik.Engine;

/// <summary>Keeps the node within <see cref="Host.SafeArea"/>.</summary>
public sealed class KeepSafe : Component, IShape
{
    Rect IShape.Shape(Rect room)
    {
        var corner = Node.Parent!.Rect.Corner;
        return room.Moved(corner).Common(Scene.Host.SafeArea).Moved(-corner);
    }
}
