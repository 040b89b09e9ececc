using System.Runtime.InteropServices;

namespace Zorvik.Engine;

/// <summary>The few calls that MonoGame doesn't pass on, to the same SDL library.</summary>
static partial class Sdl
{
    const string Library = "SDL2";

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, (name, _, path) => name == Library ? Load(path) : 0);

    /// <summary>MonoGame looks beside the program, and under a test runner in the wrong folder. What is already there it finds anywhere.</summary>
    public static nint Load(DllImportSearchPath? path = null)
    {
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(file, typeof(Sdl).Assembly, path);
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct Mode
    {
        public uint Format;
        public int Width, Height, RefreshRate;
        public nint Driver;
    }

    public enum EventKind : uint
    {
        Window = 0x200,
        KeyDown = 0x300,
        KeyUp = 0x301,
        Text = 0x303,
        MouseMotion = 0x400,
        MouseDown = 0x401,
        MouseUp = 0x402,
        Wheel = 0x403,
        FingerDown = 0x700,
        FingerUp = 0x701,
        FingerMotion = 0x702,
    }

    /// <summary>What any kind of event may hold. Its fields lie over one another; <see cref="Kind"/> tells which ones count.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 56)]
    public unsafe struct Event
    {
        public const byte Left = 11, FocusGained = 12, FocusLost = 13;

        [FieldOffset(0)] public EventKind Kind;
        [FieldOffset(12)] public byte WindowChange;
        [FieldOffset(13)] public byte Repeat;
        [FieldOffset(16)] public int ScanCode;
        [FieldOffset(20)] public int KeyCode;
        [FieldOffset(12)] public fixed byte Text[32];
        [FieldOffset(12)] public uint Mouse;
        [FieldOffset(16)] public byte Button;
        [FieldOffset(20)] public int X;
        [FieldOffset(24)] public int Y;
        [FieldOffset(32)] public float Notches;
        [FieldOffset(16)] public long Finger;
        [FieldOffset(24)] public float FingerX;
        [FieldOffset(28)] public float FingerY;
    }

    /// <summary>Has every event told as it happens, also those that are over before the next frame.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static unsafe partial void AddEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> watch, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static unsafe partial void RemoveEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> watch, nint data);

    /// <summary>The buttons that SDL has heard to be down, a bit for each.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetMouseState")]
    public static partial uint GetHeardButtons(nint x, nint y);

    /// <summary>Those that are down.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetGlobalMouseState")]
    public static partial uint GetButtons(nint x, nint y);

    [LibraryImport(Library, EntryPoint = "SDL_StartTextInput")]
    public static partial void StartText();

    [LibraryImport(Library, EntryPoint = "SDL_StopTextInput")]
    public static partial void StopText();

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetClipboard(string text);

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int ShowMessage(uint kind, string title, string message, nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetNumDisplayModes")]
    public static partial int CountModes(int display);

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayMode")]
    public static partial int GetMode(int display, int index, out Mode mode);

    [LibraryImport(Library, EntryPoint = "SDL_GetDesktopDisplayMode")]
    public static partial int GetDesktopMode(int display, out Mode mode);

    [StructLayout(LayoutKind.Sequential)]
    public struct Area
    {
        public int X, Y, Width, Height;
    }

    /// <summary>What the desktop leaves to windows.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    public static partial int GetRoom(int display, out Area room);

    [LibraryImport(Library, EntryPoint = "SDL_MaximizeWindow")]
    public static partial void Maximize(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    public static partial int DisplayOf(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowSize")]
    public static partial void GetWindowSize(nint window, out int width, out int height);

    /// <summary>A position: with a screen's number in its lowest bits, the middle of that screen.</summary>
    public const int Centred = 0x2FFF0000;

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowSize")]
    public static partial void SetWindowSize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowPosition")]
    public static partial void SetWindowPosition(nint window, int x, int y);

    [LibraryImport(Library, EntryPoint = "SDL_HideWindow")]
    public static partial void HideWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowMinimumSize")]
    public static partial void SetLeastSize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_GL_GetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindDrawing(string function);

    /// <summary>What OpenGL calls the name of the graphics card.</summary>
    const uint CardName = 0x1F01;

    static nint? finish;

    /// <summary>Waits until all that the program has told to draw is drawn, if it is the processor that draws.</summary>
    public static unsafe void FinishSoftwareDrawing()
    {
        finish ??= IsSoftware() ? FindDrawing("glFinish") : 0;
        if (finish != 0) ((delegate* unmanaged[Stdcall]<void>)finish)();

        static bool IsSoftware() => FindDrawing("glGetString") is var name and not 0
            && Marshal.PtrToStringUTF8(((delegate* unmanaged[Stdcall]<uint, nint>)name)(CardName)) is { } card && card.Contains("llvmpipe");
    }

    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetHint(string name, string value);

    // Pairs of texts, the player's first choice first: the language, and its country or nothing.
    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial nint GetLocales();

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial nint GetClipboardText();

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(nint memory);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static partial nint GetDriver();

    /// <summary>Whether windows appear on a screen. Where there is none, SDL draws for nobody.</summary>
    public static bool HasScreen => Marshal.PtrToStringUTF8(GetDriver()) is not (null or "offscreen" or "dummy");

    public static string GetLanguage()
    {
        nint locales = GetLocales();
        if (locales == 0) return "";

        string? language = Marshal.PtrToStringUTF8(Marshal.ReadIntPtr(locales));
        string? country = Marshal.PtrToStringUTF8(Marshal.ReadIntPtr(locales, nint.Size));
        Free(locales);
        return country == null ? language ?? "" : $"{language}-{country}";
    }

    public static string GetClipboard()
    {
        nint text = GetClipboardText();
        string copy = Marshal.PtrToStringUTF8(text) ?? "";
        Free(text);
        return copy;
    }
}
