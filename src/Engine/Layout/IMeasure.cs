using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A component that has a natural size: a text, a picture.</summary>
/// <remarks>It calls <see cref="Node.Invalidate"/> when that size changes, and only then. The layout asks it for
/// nodes whose <see cref="Node.Fit"/> is set; other nodes keep the size that they were given.</remarks>
public interface IMeasure
{
    /// <summary>The size in real pixels, with <see cref="Scene.Scale"/> in it, when it may be at most so wide.
    /// <paramref name="maxWidth"/> is infinite when nothing limits it. At the width that it answers, the content must fit
    /// without breaking anew: round up.</summary>
    Vector2 Measure(float maxWidth);
}
