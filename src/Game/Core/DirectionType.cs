namespace Zorvik;

/// <summary>The six hex directions, clockwise from east, and the four screen directions, clockwise from up.</summary>
public enum DirectionType
{
    E,
    SE,
    SW,
    W,
    NW,
    NE,
    Up,
    Right,
    Down,
    Left,
    None,
    Random,
}

/// <summary>How two directions lie to each other: one step apart is Ortho, two steps are Meta, more are Para.</summary>
public enum DirectionAlignmentType
{
    Same,
    Ortho,
    Meta,
    Para,
}
