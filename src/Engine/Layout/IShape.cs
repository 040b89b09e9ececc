namespace Zorvik.Engine;

/// <summary>A component that takes only a part of the room that the layout gives its node.</summary>
interface IShape
{
    /// <summary>The part to take. Both are in pixels, from the corner of the parent.</summary>
    Rect Shape(Rect room);
}
