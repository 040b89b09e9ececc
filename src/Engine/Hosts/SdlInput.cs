using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zorvik.Engine;

/// <summary>
/// Hands what the player does to a host, event by event. Asking for the state of mouse and keyboard once a frame would miss
/// every press that is shorter than a frame.
/// </summary>
sealed unsafe class SdlInput : IDisposable
{
    /// <summary>The mouse that SDL makes of a finger, for programs that know no fingers.</summary>
    const uint FingerAsMouse = uint.MaxValue;

    readonly WindowHost host;
    readonly GCHandle self;

    // Let go while the window was away. SDL takes them to be down still, and keeps their next press to itself.
    uint unheard;

    public SdlInput(WindowHost host)
    {
        this.host = host;
        self = GCHandle.Alloc(this);
        Sdl.AddEventWatch(&Watch, GCHandle.ToIntPtr(self));
    }

    public void Dispose()
    {
        Sdl.RemoveEventWatch(&Watch, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Watch(nint data, Sdl.Event* input)
    {
        try
        {
            ((SdlInput)GCHandle.FromIntPtr(data).Target!).Take(*input);
        }
        catch (Exception e)
        {
            // It can't pass through the library's own code.
            EngineLog.Write(e);
        }

        return 0;
    }

    void Take(in Sdl.Event input)
    {
        if (input.Kind == Sdl.EventKind.Window) host.Uncovered();

        int touch = (int)(input.Finger & 0x7fffffff);
        switch (input.Kind)
        {
            case Sdl.EventKind.Window when input.WindowChange == Sdl.Event.Left: host.PointerLeft(); break;
            case Sdl.EventKind.Window when input.WindowChange == Sdl.Event.FocusLost: host.Deactivated(); break;
            case Sdl.EventKind.Window when input.WindowChange == Sdl.Event.FocusGained: unheard = Sdl.GetHeardButtons(0, 0) & ~Sdl.GetButtons(0, 0); break;

            case Sdl.EventKind.KeyDown: host.KeyDown(SdlKeys.Find(input.KeyCode, input.ScanCode), repeat: input.Repeat != 0, SdlKeys.AtPlace(input.ScanCode)); break;
            case Sdl.EventKind.KeyUp: host.KeyUp(SdlKeys.Find(input.KeyCode, input.ScanCode)); break;
            case Sdl.EventKind.Text: host.Typed(TextOf(input)); break;

            case Sdl.EventKind.MouseMotion when input.Mouse != FingerAsMouse: host.PointerMoved(host.FromWindow(input.X, input.Y)); break;
            case Sdl.EventKind.MouseDown when input.Mouse != FingerAsMouse:
                host.PointerMoved(host.FromWindow(input.X, input.Y));
                host.PointerDown(ButtonOf(input));
                break;
            case Sdl.EventKind.MouseUp when input.Mouse != FingerAsMouse:
                uint bit = 1u << input.Button - 1;
                if ((unheard & bit) != 0) host.PointerDown(ButtonOf(input));
                unheard &= ~bit;
                host.PointerUp(ButtonOf(input));
                break;
            case Sdl.EventKind.Wheel: host.Wheel(input.Notches); break;

            case Sdl.EventKind.FingerDown:
                host.PointerMoved(FingerOf(input), touch);
                host.PointerDown(touch: touch);
                break;
            case Sdl.EventKind.FingerMotion: host.PointerMoved(FingerOf(input), touch); break;
            case Sdl.EventKind.FingerUp: host.PointerUp(touch: touch); break;
        }
    }

    /// <summary>SDL counts left, middle, right from 1; the scene primary, secondary, middle from 0.</summary>
    static int ButtonOf(in Sdl.Event input) => input.Button switch { 1 => 0, 3 => 1, 2 => 2, _ => input.Button };

    static string TextOf(in Sdl.Event input)
    {
        fixed (byte* text = input.Text) return Marshal.PtrToStringUTF8((nint)text) ?? "";
    }

    Vector2 FingerOf(in Sdl.Event input) => host.FromShare(input.FingerX, input.FingerY);
}
