using System.Buffers;

namespace Zorvik.Engine;

/// <summary>Pixels that the graphics card has, for the next pictures. A flight over a map decodes hundreds of equal tiles: with new
/// memory for each, the program would be twice as large.</summary>
static class SparePixels
{
    /// <summary>Larger pictures are rare: <see cref="large"/> keeps theirs.</summary>
    const int MostPixels = 512 * 512;

    /// <summary>Of about the same size; more seldom wait for the graphics card.</summary>
    const int MostArrays = 8;

    static ArrayPool<uint> spare = MakeRoom();

    /// <summary>Pixels of whole scenes, until the runtime clears them away.</summary>
    static readonly List<WeakReference<uint[]>> large = [];

    /// <summary>Room for at least so many pixels, with anything in it.</summary>
    public static uint[] Take(int count)
    {
        if (count <= MostPixels) return spare.Rent(count);

        lock (large)
        {
            large.RemoveAll(known => !known.TryGetTarget(out _));
            foreach (var known in large)
            {
                if (!known.TryGetTarget(out var pixels) || pixels.Length < count || pixels.Length / 2 > count) continue;

                large.Remove(known);
                return pixels;
            }
        }

        return GC.AllocateUninitializedArray<uint>(count);
    }

    static ArrayPool<uint> MakeRoom() => ArrayPool<uint>.Create(MostPixels, MostArrays);

    /// <summary>Keeps none of them any longer.</summary>
    public static void Clear() => spare = MakeRoom();

    /// <summary>Nobody may look at them from now on.</summary>
    public static void Give(uint[] pixels)
    {
        if (pixels.Length <= MostPixels) spare.Return(pixels);
        else lock (large) large.Add(new(pixels));
    }
}
