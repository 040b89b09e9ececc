using System.Runtime.InteropServices;

namespace Zorvik.Engine;

/// <summary>Memory that nobody needs any more, and that would otherwise stay with the program.</summary>
public static unsafe class FreedMemory
{
    /// <summary>In bytes: smaller pieces are kept for the next that asks.</summary>
    const int LeastReturned = 128 << 10;

    /// <summary>What the C library calls the setting.</summary>
    const int MapThreshold = -3;

    /// <summary>How much refuse may pile up, in bytes.</summary>
    const long MostRefuse = 16 << 20;

    /// <summary>What was in use when all else had been returned.</summary>
    static long used;

    /// <summary>Has pictures returned to the system as they go. Left to itself, the C library of most Linuxes raises its limit with each of
    /// them and then keeps them all: with software drawing, a program would double within an evening.</summary>
    internal static void ReturnPictures()
    {
        if (Find("mallopt") is var option and not 0) ((delegate* unmanaged[Cdecl]<int, int, int>)option)(MapThreshold, LeastReturned);
    }

    /// <summary>Returns all of it to the system. That takes a moment, in which nothing moves.</summary>
    public static void Return()
    {
        SparePixels.Clear();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (Find("malloc_trim") is var trim and not 0) ((delegate* unmanaged[Cdecl]<nuint, int>)trim)(0);
        used = GC.GetTotalMemory(forceFullCollection: false);
    }

    /// <summary>The same, if much has piled up since the last time.</summary>
    public static void ReturnMuch()
    {
        if (GC.GetTotalMemory(forceFullCollection: false) > used + MostRefuse) Return();
    }

    /// <summary>0 where there is no such C library.</summary>
    static nint Find(string function) =>
        NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, function, out nint found) ? found : 0;
}
