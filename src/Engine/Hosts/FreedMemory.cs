using System.Runtime.InteropServices;

namespace Zorvik.Engine;

/// <summary>What becomes of memory that libraries beneath the program no longer need.</summary>
static unsafe class FreedMemory
{
    /// <summary>In bytes: smaller pieces are kept for the next that asks.</summary>
    const int LeastReturned = 128 << 10;

    /// <summary>What the C library calls the setting.</summary>
    const int MapThreshold = -3;

    /// <summary>Has pictures returned to the system. Left to itself, the C library of most Linuxes raises its limit with each of them and
    /// then keeps them all: with software drawing, a program would double within an evening.</summary>
    public static void Return()
    {
        if (!NativeLibrary.TryLoad("libc.so.6", out nint library) || !NativeLibrary.TryGetExport(library, "mallopt", out nint option)) return;

        ((delegate* unmanaged[Cdecl]<int, int, int>)option)(MapThreshold, LeastReturned);
    }
}
