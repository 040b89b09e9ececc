using static Zorvik.Constants;

namespace Zorvik;

public static partial class Intelligence
{
    /// <summary>The surface ships of a drawn force. The row needs a number of destroyers that can still be drawn.</summary>
    readonly record struct SurfaceRow(int NeededDDs, int BB, int CA, int CL, int DD);

    /// <param name="LastResort">For rolls whose rows need more destroyers than there are.</param>
    /// <param name="Rolls">From 1 to 10; of several rows the first that can be had counts.</param>
    sealed record SurfaceTable(SurfaceRow LastResort, SurfaceRow[][] Rolls);

    static readonly Dictionary<string, SurfaceTable> surfaceForces = new()
    {
        [L3_LargeBB] = new(new(0, 3, 3, 1, 2),
        [
            [new(5, 0, 2, 0, 6), new(3, 2, 4, 0, 4)],
            [new(3, 0, 4, 0, 4)],
            [new(5, 2, 3, 0, 6), new(3, 2, 4, 0, 4)],
            [new(5, 2, 3, 0, 6), new(3, 2, 4, 0, 4)],
            [new(3, 2, 4, 0, 4)],
            [new(3, 2, 4, 0, 4)],
            [new(5, 2, 4, 1, 6)],
            [new(1, 3, 1, 0, 2)],
            [new(2, 3, 2, 0, 3)],
            [new(2, 4, 2, 0, 3)],
        ]),
        [L3_MediumBB] = new(new(0, 1, 3, 1, 2),
        [
            [new(3, 0, 1, 0, 4)],
            [new(5, 0, 1, 1, 6)],
            [new(5, 0, 2, 0, 6)],
            [new(2, 1, 0, 0, 3)],
            [new(5, 1, 1, 0, 6)],
            [new(3, 1, 2, 0, 4)],
            [new(5, 1, 2, 1, 6)],
            [new(2, 2, 1, 0, 3)],
            [new(3, 2, 1, 0, 4)],
            [new(4, 2, 2, 0, 5)],
        ]),
        [L3_LargeCA] = new(new(0, 0, 6, 1, 2),
        [
            [new(1, 0, 3, 0, 2)],
            [new(2, 0, 4, 0, 3)],
            [new(0, 0, 5, 0, 1)],
            [new(1, 0, 5, 0, 2)],
            [new(4, 0, 5, 0, 5)],
            [new(0, 0, 5, 1, 1)],
            [new(2, 0, 6, 0, 3)],
            [new(3, 0, 6, 0, 4)],
            [],
            [new(4, 0, 6, 1, 5)],
        ]),
        [L3_MediumCA] = new(new(0, 0, 4, 1, 2),
        [
            [new(4, 0, 0, 1, 5), new(2, 0, 3, 0, 3)],
            [new(3, 0, 2, 0, 4), new(2, 0, 3, 0, 3)],
            [new(1, 0, 3, 0, 2)],
            [new(2, 0, 3, 0, 3)],
            [new(2, 0, 3, 0, 3)],
            [new(3, 0, 3, 0, 4)],
            [new(1, 0, 4, 0, 2)],
            [new(2, 0, 4, 0, 3)],
            [new(2, 0, 4, 0, 4)],
            [new(0, 0, 5, 1, 1)],
        ]),
        [L3_SmallCA] = new(new(0, 0, 1, 2, 3),
        [
            [new(3, 0, 0, 0, 4)],
            [new(4, 0, 0, 0, 5)],
            [new(5, 0, 0, 0, 6)],
            [new(5, 0, 0, 0, 6)],
            [new(4, 0, 0, 1, 5)],
            [new(5, 0, 0, 1, 6)],
            [new(5, 0, 1, 0, 6)],
            [new(5, 0, 1, 0, 6)],
            [new(4, 0, 1, 1, 5)],
            [new(4, 0, 1, 1, 5)],
        ]),
        [L3_MediumDD] = new(new(0, 0, 0, 1, 4),
        [
            [new(3, 0, 0, 0, 4)],
            [new(3, 0, 0, 0, 4)],
            [new(4, 0, 0, 0, 5)],
            [new(4, 0, 0, 0, 5)],
            [new(4, 0, 0, 0, 5)],
            [new(5, 0, 0, 0, 6)],
            [new(5, 0, 0, 0, 6)],
            [new(6, 0, 0, 1, 7)],
            [new(7, 0, 0, 1, 8)],
            [new(9, 0, 0, 1, 10)],
        ]),
        [L3_SmallDD] = new(new(0, 0, 0, 1, 2),
        [
            [new(1, 0, 0, 0, 2)],
            [new(1, 0, 0, 0, 2)],
            [new(1, 0, 0, 0, 2)],
            [new(2, 0, 0, 0, 3)],
            [new(2, 0, 0, 0, 3)],
            [new(2, 0, 0, 0, 3)],
            [new(2, 0, 0, 0, 3)],
            [new(3, 0, 0, 0, 4)],
            [new(4, 0, 0, 0, 5)],
            [new(3, 0, 0, 1, 4)],
        ]),
    };
}
