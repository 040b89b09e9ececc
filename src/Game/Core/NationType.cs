namespace Zorvik;

public enum NationType
{
    Undefined = 0,
    Australia = 1,

    /// <summary>The Commonwealth.</summary>
    CW = 2,
    France = 3,
    Italy = 4,
    Germany = 5,
    Japan = 6,
    Netherlands = 7,
    NewZealand = 8,
    Prussia = 9,
    Russia = 10,
    USA = 11,
}
