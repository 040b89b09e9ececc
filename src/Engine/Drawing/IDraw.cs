namespace Zorvik.Engine;

/// <summary>A component of an interface node that shows something. It draws within <see cref="Node.Rect"/>; the painter turns
/// and scales it as the node is, and calls it once a frame while the node is visible: parents first, then siblings in order.</summary>
public interface IDraw
{
    void Draw(Painter painter);
}
