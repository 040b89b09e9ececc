using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A host without a window, with a clock that only its caller moves.</summary>
public sealed class HeadlessHost(float width = 1920, float height = 1080) : Host
{
    Vector2 size = new(width, height);
    Edges insets;
    bool isFullScreen;

    public override Vector2 Size => size;
    public override Rect SafeArea => base.SafeArea.Inset(insets.Left, insets.Bottom, insets.Right, insets.Top);
    public override string Clipboard { get; set; } = "";
    public override IReadOnlyList<ScreenMode> Modes => Offered;
    public override ScreenMode Desktop => Offered is [var first, ..] ? first : new((int)size.X, (int)size.Y, (int)FrameRate);
    public override bool IsFullScreen => isFullScreen;
    public override string Language => "en-GB";

    internal override bool IsMac => HasCommandKey;

    /// <summary>Whether it counts as a Mac.</summary>
    public bool HasCommandKey { get; init; }

    /// <summary>What <see cref="Modes"/> answers; the first is the desktop's.</summary>
    public List<ScreenMode> Offered { get; } = [];

    /// <summary>The links that were opened.</summary>
    public List<string> Links { get; } = [];

    /// <summary>Gives it another size; the edges are what notches cover, in pixels.</summary>
    public void Resize(float width, float height, Edges covered)
    {
        size = new(width, height);
        insets = covered;
    }

    public override void SetScreen(int width, int height, bool fullScreen)
    {
        Resize(width, height, insets);
        isFullScreen = fullScreen;
    }

    /// <summary>Lets frames pass at the host's frame rate.</summary>
    public override void Run(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Scene.Tick(1 / FrameRate);
    }

    public override void SavePicture(string path)
    {
        Painter.ForgetPaintings();
        HiddenWindow.Run(renderer => renderer.Save(Scene, Painter, path));
    }

    protected override bool Open(Uri address)
    {
        Links.Add(address.OriginalString);
        return true;
    }
}
