using System.Numerics;

namespace Zorvik.Engine;

/// <summary>What a screen can show: its size in pixels, and pictures a second.</summary>
public readonly record struct ScreenMode(int Width, int Height, int RefreshRate);

/// <summary>What a scene is shown on: a window, or nothing at all in tests. It hands on what the player does, and each frame it
/// calls <see cref="Scene.Tick"/> once.</summary>
public abstract class Host
{
    protected Host() => Scene = new(this);

    public Scene Scene { get; }

    private protected Painter Painter { get; } = new();

    /// <summary>Width and height in real pixels, however dense the screen is.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>How dense the screen is; 96 when it doesn't tell.</summary>
    public virtual float DotsPerInch => 96;

    /// <summary>The part of the window that nothing covers: no notch, no rounded corner.</summary>
    public virtual Rect SafeArea => new(Vector2.Zero, Size);

    /// <summary>How many frames a second to draw, when the machine keeps up.</summary>
    public virtual float FrameRate { get; set; } = 30;

    /// <summary>The system's clipboard; empty when it holds no text.</summary>
    public abstract string Clipboard { get; set; }

    /// <summary>The language in which the player uses the system, such as "fr-FR"; empty when it doesn't tell.</summary>
    public virtual string Language => "";

    /// <summary>What the screen offers for the full screen, in the system's order.</summary>
    public abstract IReadOnlyList<ScreenMode> Modes { get; }

    /// <summary>How the screen shows the desktop. Only a picture of that size fills it without being enlarged or shrunk.</summary>
    public abstract ScreenMode Desktop { get; }

    public abstract bool IsFullScreen { get; }

    /// <summary>Gives the window this size, or fills the screen with a picture of this size.</summary>
    public abstract void SetScreen(int width, int height, bool fullScreen);

    /// <summary>Gives the window another size, in pixels.</summary>
    public void Resize(float width, float height) => SetScreen((int)width, (int)height, fullScreen: false);

    /// <summary>Lets frames pass, and comes back.</summary>
    public abstract void Run(int frames = 1);

    /// <summary>Lets at least this time pass, frame by frame.</summary>
    public void Run(TimeSpan time) => Run((int)Math.Ceiling(time.TotalSeconds * FrameRate - 0.001));

    /// <summary>Draws the scene for nobody. What is wrong in a component's drawing then stands in the log, and what gets ready only while it
    /// is drawn, such as a map, gets ready.</summary>
    public void Paint() => Painter.Draw(Scene, Size);

    /// <summary>Gives back the room of all letters. Those in sight are drawn anew, but of the others an evening leaves thousands.</summary>
    public void ForgetLetters() => Painter.ForgetGlyphs();

    /// <summary>Draws the scene and reads what is written on it, from back to front. Pictures, counters among them, aren't read,
    /// and neither is what lies on the world's plane.</summary>
    public List<WrittenText> Read()
    {
        var reader = Painter.Reader = new();
        Paint();
        Painter.Reader = null;
        return reader.Texts;
    }

    /// <summary>Draws the scene as it is now into a PNG file. No time passes for it.</summary>
    /// <exception cref="IOException">The file can't be written.</exception>
    public abstract void SavePicture(string path);

    /// <summary>Ends the program after this frame.</summary>
    public virtual void Close() => IsClosed = true;

    /// <summary>Whether the program was told to end.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Whether shortcuts are pressed with Command instead of Control.</summary>
    internal virtual bool IsMac => OperatingSystem.IsMacOS();

    /// <summary>Whether sounds are heard.</summary>
    internal virtual bool HasSound => false;

    /// <summary>Opens a link outside of the program. Only http, https and mailto are opened; the answer tells whether it was.</summary>
    public bool OpenLink(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address)) return false;
        if (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps && address.Scheme != Uri.UriSchemeMailto) return false;

        return Open(address);
    }

    /// <summary>Hands an address that has been checked to the system.</summary>
    protected abstract bool Open(Uri address);

    // What the player does, in the order in which it happens. Any thread may tell; the scene hears of it in its next frame.

    /// <summary>The pointer is at this point, in pixels from the bottom left. A finger is told before it goes down.</summary>
    public void PointerMoved(Vector2 position, int touch = Input.Mouse) =>
        Scene.Input.Enqueue(new(InputKind.Move, touch, Position: position));

    /// <summary>The mouse has left the window.</summary>
    public void PointerLeft() => Scene.Input.Enqueue(new(InputKind.Leave));

    /// <summary>0 is the primary button or a finger, 1 the secondary, 2 the middle one; others are ignored.</summary>
    public void PointerDown(int button = 0, int touch = Input.Mouse) => Scene.Input.Enqueue(new(InputKind.Down, touch, button));

    public void PointerUp(int button = 0, int touch = Input.Mouse) => Scene.Input.Enqueue(new(InputKind.Up, touch, button));

    /// <summary>The wheel turned; away from the player is positive.</summary>
    public void Wheel(float notches) => Scene.Input.Enqueue(new(InputKind.Wheel, Notches: notches));

    /// <param name="place">The key that an American keyboard has there; None where it has the same.</param>
    public void KeyDown(Key key, bool repeat = false, Key place = Key.None) =>
        Scene.Input.Enqueue(new(repeat ? InputKind.KeyRepeat : InputKind.KeyDown, Key: key, Place: place == Key.None ? key : place));

    public void KeyUp(Key key) => Scene.Input.Enqueue(new(InputKind.KeyUp, Key: key));

    /// <summary>The keyboard's layout made characters of the keys.</summary>
    public void Typed(string text) => Scene.Input.Enqueue(new(InputKind.Text, Text: text));

    /// <summary>The window is no longer the active one: no key or button counts as held, as its release may not come.</summary>
    public void Deactivated() => Scene.Input.Enqueue(new(InputKind.Lost));
}
