namespace Zorvik;

/// <summary>A run of consecutive numbers, such as the hexes 1040 to 1056 of one map row.</summary>
public readonly struct NSRange(uint location, uint length)
{
    public readonly uint length = length;

    /// <summary>The first number of the run.</summary>
    public readonly uint location = location;

    /// <summary>The number at a position of the run; 0 outside of it.</summary>
    public uint this[int index] => index >= 0 && index < length ? location + (uint)index : 0;
}
