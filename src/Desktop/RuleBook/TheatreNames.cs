using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The names on the chart of the introduction, in the player's language. Those that a narrow page cuts off are left out.</summary>
sealed class TheatreNames : Component, IDraw
{
    public const string Painting = "Introduction_Theatre";

    static readonly Vector2 size = new(2010, 870);

    /// <summary>Their middles, in pixels from the chart's lower left corner.</summary>
    static readonly (string Name, Vector2 Middle)[] names =
    [
        ("New Guinea", new(190, 400)), ("Bismarck Sea", new(580, 700)), ("Rabaul", new(790, 640)),
        ("New Britain", new(800, 385)), ("Solomon Sea", new(1080, 250)), ("Solomon Islands", new(1205, 560)),
    ];

    static readonly Vector2[] around = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)];

    public void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        float scale = MathF.Min(size.X / area.Width, size.Y / area.Height);
        var corner = (size - area.Size * scale) * new Vector2(PaintingFocus.Of(Painting), 0.5f);
        foreach (var (name, middle) in names)
        {
            var text = new TextBlock(L.Name(name), new(Typefaces.Title, 28, Scene.Scale) { Bold = true, Rich = false });
            var place = new Vector2(area.X, area.Y) + (middle - corner) / scale - text.Size / 2;
            if (place.X < area.X || place.X + text.Size.X > area.Right) continue;

            foreach (var way in around) painter.Write(text, place + way * Scene.Scale, Scene.Theme.Room with { W = 0.5f });
            painter.Write(text, place, Scene.Theme.Ink);
        }
    }
}
