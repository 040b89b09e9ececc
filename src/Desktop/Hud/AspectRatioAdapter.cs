using Zorvik.Engine;

namespace Zorvik;

/// <summary>Marks a picture whose shape changes with what it shows. The layout keeps that shape by itself.</summary>
public sealed class AspectRatioAdapter : Component
{
    public void UpdateRatio() { }
}
