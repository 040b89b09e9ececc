using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The weather over a hex. Its clouds lie in the <see cref="CloudLayer"/>, with those of all others.</summary>
public sealed class Weather
{
    // Along the eastern side of the hex, where no counter covers them.
    static readonly Vector2[] lightning = [new(7.9f, 4.6f), new(6.9f, 2.7f), new(8.2f, 2.9f), new(7, 0.7f)];
    static readonly Vector4 flash = new(1, 0.95f, 0.62f, 0.95f);

    static readonly Vector2[] drops = [new(8, 4.9f), new(8, 3.2f), new(8, 1.5f)];
    static readonly Vector2 fall = new(-1, -1.3f);
    static readonly Vector4 water = new(0.8f, 0.93f, 1, 1), edge = new(0.03f, 0.14f, 0.32f, 0.85f);

    public WeatherType Type { get; private set; }

    public void Set(WeatherType type) => Type = type;

    /// <summary>Marks rain and storms. On a shallow sea or by night, their clouds alone could be missed.</summary>
    /// <param name="centre">Of the hex, in world units.</param>
    public void Paint(Painter painter, Vector2 centre)
    {
        if (Type == WeatherType.Rain)
        {
            foreach (var drop in drops) painter.Line(centre + drop - fall * 0.1f, centre + drop + fall * 1.1f, edge, 0.8f);
            foreach (var drop in drops) painter.Line(centre + drop, centre + drop + fall, water, 0.4f);
        }
        else if (Type >= WeatherType.Storm)
        {
            for (int i = 1; i < lightning.Length; i++) painter.Line(centre + lightning[i - 1], centre + lightning[i], edge, 0.8f);
            for (int i = 1; i < lightning.Length; i++) painter.Line(centre + lightning[i - 1], centre + lightning[i], flash, 0.45f);
        }
    }
}
