using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The largest page that a screen may ask for: 4,000 small nodes in a hundred groups, half of them texts.</summary>
sealed class CrowdedPage
{
    public CrowdedPage(Scene scene)
    {
        var page = new Node("Page", scene.Interface).Fill();
        page.Add(new Grid { Cell = new(192, 108), Columns = 10 });
        for (int i = 0; i < 100; i++) AddGroup(page, i);
    }

    /// <summary>The hundred groups of 40 nodes each.</summary>
    public List<Node> Groups { get; } = [];

    /// <summary>Half of the nodes, group by group.</summary>
    public List<TextLabel> Labels { get; } = [];

    void AddGroup(Node page, int number)
    {
        var group = new Node($"Group {number}", page);
        group.Add(new Grid { Cell = new(23, 20), Spacing = new(1, 1), Columns = 8 });
        group.Add(new Fills { Colour = new(0.1f, 0.15f, 0.2f, 1) });
        Groups.Add(group);
        for (int i = 0; i < 39; i++)
        {
            var node = new Node("", group);
            if (i % 2 == 0) Labels.Add(node.Add(new TextLabel { Text = $"{number}", Size = 14 }));
            else node.Add(new PictureView { Picture = pictures[i % pictures.Length] });
        }
    }

    readonly Picture[] pictures =
        [.. Enumerable.Range(1, 20).Select(i => Picture.FromPixels(20, 20, [.. Enumerable.Repeat((byte)(i * 12), 1600)]))];

    sealed class Fills : Component, IDraw
    {
        public Vector4 Colour { get; init; }

        public void Draw(Painter painter) => painter.Fill(Node.Rect, Colour);
    }
}
