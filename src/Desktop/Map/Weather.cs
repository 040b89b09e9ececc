using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The weather over a hex. Its clouds lie in the <see cref="CloudLayer"/>, with those of all others.</summary>
public sealed class Weather
{
    // Close below the hex's own number, where few names pass.
    static readonly Vector2[] lightning = [new(5.4f, 5.6f), new(4.3f, 3.6f), new(5.8f, 3.9f), new(4.4f, 1.7f)];
    static readonly Vector4 flash = new(1, 0.95f, 0.62f, 0.95f);

    static readonly Vector2[] drops = [new(3.5f, 5.2f), new(5, 4.6f), new(6.5f, 5.2f)];
    static readonly Vector2 fall = new(-0.8f, -2.1f);
    static readonly Vector4 water = new(0.8f, 0.93f, 1, 1), edge = new(0.03f, 0.14f, 0.32f, 0.85f);

    public WeatherType Type { get; private set; }

    public void Set(WeatherType type) => Type = type;

    /// <summary>Marks rain and storms. On a shallow sea or by night, their clouds alone could be missed.</summary>
    /// <param name="centre">Of the hex, in world units.</param>
    public void Paint(Painter painter, Vector2 centre)
    {
        if (Type == WeatherType.Rain)
        {
            foreach (var drop in drops) painter.Line(centre + drop - fall * 0.1f, centre + drop + fall * 1.1f, edge, 1);
            foreach (var drop in drops) painter.Line(centre + drop, centre + drop + fall, water, 0.5f);
        }
        else if (Type >= WeatherType.Storm)
        {
            for (int i = 1; i < lightning.Length; i++) painter.Line(centre + lightning[i - 1], centre + lightning[i], edge, 1);
            for (int i = 1; i < lightning.Length; i++) painter.Line(centre + lightning[i - 1], centre + lightning[i], flash, 0.45f);
        }
    }
}
