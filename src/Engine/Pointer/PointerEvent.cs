using System.Numerics;

namespace Zorvik.Engine;

/// <summary>What a pointer does, from one press to its release. Handlers of one gesture all get the same object,
/// so one of them may keep it and read the latest state.</summary>
public sealed class PointerEvent
{
    /// <summary>Where the pointer is, in pixels from the window's bottom left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where the button went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>How far the pointer has moved since the previous frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>0 the primary button or a finger, 1 the secondary, 2 the middle one.</summary>
    public int Button { get; internal set; }

    /// <summary>The number of the finger; <see cref="Input.Mouse"/> for the mouse.</summary>
    public int Touch { get; internal set; } = Input.Mouse;

    /// <summary>How many presses followed one another quickly at this place: 2 for a double click.</summary>
    public int Clicks { get; internal set; }

    /// <summary>How far the wheel turned in <see cref="IWheel.OnWheel"/>, in notches; up and away from the player is positive.</summary>
    public float Wheel { get; internal set; }

    /// <summary>Whether the button was held long enough for a long press, without a drag.</summary>
    public bool LongPressed { get; internal set; }

    /// <summary>The topmost node under the pointer now, whether it handles events or not.</summary>
    public Node? Over { get; internal set; }

    /// <summary>The node that took the press; it gets the release, wherever that happens.</summary>
    public Node? Pressed { get; internal set; }

    /// <summary>The node being dragged; null until the drag starts. A handler may set another one: that node gets
    /// the drags that follow and the drag's end, but no start.</summary>
    public Node? Dragged { get; set; }

    /// <summary>Whether the drag was broken off: everything stays where it was before.</summary>
    public bool Cancelled { get; internal set; }
}
