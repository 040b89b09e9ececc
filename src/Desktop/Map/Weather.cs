using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The weather over a hex. Its clouds lie in the <see cref="CloudLayer"/>, with those of all others.</summary>
public sealed class Weather
{
    static readonly Vector2[] lightning = [new(5, 5), new(3.9f, 2.6f), new(5.4f, 2.9f), new(4, -0.4f)];
    static readonly Vector4 ink = new(1, 0.95f, 0.62f, 0.95f);

    public WeatherType Type { get; private set; }

    public void Set(WeatherType type) => Type = type;

    /// <summary>Marks a storm. Dark as it is, it would else be lost on the sea of the night.</summary>
    /// <param name="centre">Of the hex, in world units.</param>
    public void Paint(Painter painter, Vector2 centre)
    {
        if (Type < WeatherType.Storm) return;

        for (int i = 1; i < lightning.Length; i++) painter.Line(centre + lightning[i - 1], centre + lightning[i], ink, 0.45f);
    }
}
