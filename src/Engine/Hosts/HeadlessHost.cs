using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A host without a window, with a clock that only its caller moves.</summary>
public sealed class HeadlessHost(float width = 1920, float height = 1080) : Host
{
    Vector2 size = new(width, height);

    public override Vector2 Size => size;
    public override string Clipboard { get; set; } = "";

    /// <summary>The links that were opened.</summary>
    public List<string> Links { get; } = [];

    public void Resize(float width, float height) => size = new(width, height);

    /// <summary>Lets frames pass at the host's frame rate.</summary>
    public void Run(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Scene.Tick(1 / FrameRate);
    }

    /// <summary>Lets at least this time pass, frame by frame.</summary>
    public void Run(TimeSpan time) => Run((int)Math.Ceiling(time.TotalSeconds * FrameRate - 0.001));

    protected override bool Open(Uri address)
    {
        Links.Add(address.OriginalString);
        return true;
    }
}
