using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Tells over a box why what is dragged can't be dropped there.</summary>
public sealed class AirOperationForbiddenMoveText : Component
{
    public static readonly Vector4 Edge = new(0.6f, 0.27f, 0.24f, 1);

    TextLabel _Text = null!;

    protected override void OnCreate()
    {
        Node.Fit = Fit.Both;
        Node.PassPointer = true;
        Node.Add(new Backdrop { Colour = new(0.13f, 0.06f, 0.07f, 1), Edge = Edge, Shadow = 8 });
        Node.Add(new Row { Padding = new(16, 10, 16, 10) });
        _Text = new Node("Text", Node) { Fit = Fit.Both, MaxWidth = 640 }.Add(new TextLabel { Size = 18, MaxLines = 2, Align = new(0.5f) });
    }

    public void SetText(string text) => _Text.Text = text;
}
