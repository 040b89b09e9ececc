using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A search sector as it lies on the chart: from its first direction on clockwise.</summary>
public sealed class SearchSector : Component, IDraw
{
    public const int LongestRange = 32;

    const int HexesBetweenRings = 10, LargestWedge = 180, DegreesPerCorner = 5;

    /// <summary>Seen on what is searched as on what isn't.</summary>
    static readonly Vector4 ring = new(0.42f, 0.47f, 0.52f, 1);

    (int First, int Degrees, int Range) shown;

    /// <summary>Whether rings tell how far it reaches.</summary>
    public bool HasRings { get; init; }

    protected override void OnCreate() => Node.PassPointer = true;

    /// <param name="range">In hexes.</param>
    public void Show(DirectionType start, int degrees, int range = LongestRange) => shown = (60 * (int)start, degrees, range);

    public void Draw(Painter painter)
    {
        var (area, theme) = (Node.Rect, Scene.Theme);
        // On brass it would be lost.
        bool isOnBrass = Node.FindUp<PushButton>() is { Look: ButtonLook.Accent, Enabled: true };
        var colour = isOnBrass ? theme.AccentInk : theme.Accent;
        painter.Fill(area, isOnBrass ? theme.AccentInk with { W = 0.25f } : theme.Well, area.Width / 2);
        if (shown.Degrees == 360) painter.Fill(Circle(shown.Range), colour, Circle(shown.Range).Width / 2);
        else
        {
            // Wider ones aren't convex.
            for (int turned = 0; turned < shown.Degrees; turned += LargestWedge) DrawWedge(painter, colour, shown.First + turned, Math.Min(shown.Degrees - turned, LargestWedge));
        }

        for (int hexes = HexesBetweenRings; HasRings && hexes < LongestRange; hexes += HexesBetweenRings)
            painter.Frame(Circle(hexes), ring, MathF.Max(1, Scene.Scale), Circle(hexes).Width / 2);
    }

    /// <param name="first">In degrees from the east, clockwise.</param>
    void DrawWedge(Painter painter, Vector4 colour, int first, int degrees)
    {
        var circle = Circle(shown.Range);
        Span<Vector2> corners = stackalloc Vector2[degrees / DegreesPerCorner + 2];
        corners[0] = circle.Centre;
        for (int i = 1; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians((i - 1) * DegreesPerCorner - first - degrees));
            corners[i] = circle.Centre + new Vector2(cos, sin) * circle.Width / 2;
        }
        painter.Polygon(corners, colour);
    }

    Rect Circle(int hexes) => Node.Rect.Inset(Node.Rect.Width / 2 * (1 - (float)hexes / LongestRange));
}
