using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A host without a window, with a clock that only its caller moves.</summary>
public sealed class HeadlessHost(float width = 1920, float height = 1080) : Host
{
    readonly Painter painter = new();
    Vector2 size = new(width, height);
    Edges insets;
    bool isFullScreen;

    public override Vector2 Size => size;
    public override Rect SafeArea => base.SafeArea.Inset(insets.Left, insets.Bottom, insets.Right, insets.Top);
    public override string Clipboard { get; set; } = "";
    public override IReadOnlyList<ScreenMode> Modes => Offered;
    public override ScreenMode Desktop => Offered is [var first, ..] ? first : new((int)size.X, (int)size.Y, (int)FrameRate);
    public override bool IsFullScreen => isFullScreen;

    internal override bool IsMac => HasCommandKey;

    /// <summary>Whether it counts as a Mac.</summary>
    public bool HasCommandKey { get; init; }

    /// <summary>What <see cref="Modes"/> answers; the first is the desktop's.</summary>
    public List<ScreenMode> Offered { get; } = [];

    /// <summary>Whether the program was told to end.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>The links that were opened.</summary>
    public List<string> Links { get; } = [];

    /// <summary>Gives the window another size; the edges are what notches cover, in pixels.</summary>
    public void Resize(float width, float height, Edges covered = default)
    {
        size = new(width, height);
        insets = covered;
    }

    public override void SetScreen(int width, int height, bool fullScreen)
    {
        Resize(width, height, insets);
        isFullScreen = fullScreen;
    }

    public override void Close() => IsClosed = true;

    /// <summary>Lets frames pass at the host's frame rate.</summary>
    public void Run(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Scene.Tick(1 / FrameRate);
    }

    /// <summary>Lets at least this time pass, frame by frame.</summary>
    public void Run(TimeSpan time) => Run((int)Math.Ceiling(time.TotalSeconds * FrameRate - 0.001));

    /// <summary>Draws the scene for nobody. What is wrong in a component's drawing then stands in the log, and what gets ready only while it
    /// is drawn, such as a map, gets ready.</summary>
    public void Paint() => painter.Draw(Scene, size);

    /// <summary>Draws the scene and reads what is written on it, from back to front. Pictures, counters among them, aren't read.</summary>
    public List<WrittenText> Read()
    {
        var reader = painter.Reader = new();
        Paint();
        painter.Reader = null;
        return reader.Texts;
    }

    /// <summary>Draws the scene as it is now into a PNG file. No time passes for it.</summary>
    /// <exception cref="IOException">The file can't be written.</exception>
    public void SavePicture(string path)
    {
        painter.ForgetPaintings();
        HiddenWindow.Run(renderer => renderer.Save(Scene, painter, path));
    }

    protected override bool Open(Uri address)
    {
        Links.Add(address.OriginalString);
        return true;
    }
}
