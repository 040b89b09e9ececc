using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Where the player's aircraft fly: an arrow of dashes from each strike to its target, and a paler line to the deck or field to which it
/// returns.</summary>
public sealed class StrikeWays : Component
{
    /// <summary>In world units. A way ends beside the counters at its target.</summary>
    const float Dash = 3, Gap = 1.8f, Thickness = 0.7f, ShadowThickness = 1.5f, HeadLength = 3.4f, HalfHeadWidth = 1.7f, ToEdgeOfCounters = 8;

    static readonly Vector4 shadow = new(0.03f, 0.08f, 0.12f, 0.7f);

    List<(int Hex, Vector2 From, Vector2 To, bool IsHome)> ways = [];

    /// <summary>The hexes over which those strikes fly that go to attack.</summary>
    public IEnumerable<int> Starts => ways.Where(static way => !way.IsHome).Select(static way => way.Hex);

    HexLayer layer = null!;

    protected override void OnCreate() => layer = Node.Add(new HexLayer(Paint) { IsPrompt = true });

    /// <summary>Looks at all strikes again.</summary>
    public void UpdateView()
    {
        var now = GD.GetAirStrikes().Values.Where(strike => !strike.IsStrikeMission() && GD.IsFriendlyDisplay(strike) && strike.IsVisibleOnMap()).SelectMany(WayOf).Distinct().ToList();
        if (now.SequenceEqual(ways)) return;

        ways = now;
        layer.Redraw();
    }

    static IEnumerable<(int, Vector2, Vector2, bool)> WayOf(AirStrike strike)
    {
        int goal = strike.isReturning ? strike.returnAirBase?.hexNumber ?? 0 : strike.TargetHexNumber();
        if (GD.HexWithNumber(strike.hexNumber)?.view is not { Centre: var from } || GD.HexWithNumber(goal)?.view is not { Centre: var to }) return [];

        float length = Vector2.Distance(from, to);
        return length > 2 * ToEdgeOfCounters ? [(strike.hexNumber, from, Vector2.Lerp(to, from, ToEdgeOfCounters / length), strike.isReturning)] : [];
    }

    void Paint(Painter painter)
    {
        foreach (var (_, from, to, isHome) in ways)
        {
            var ink = isHome ? Scene.Theme.Ink with { W = 0.75f } : Scene.Theme.AccentLit;
            Vector2 along = Vector2.Normalize(to - from), aside = new(-along.Y, along.X), neck = to - along * HeadLength;
            float length = Vector2.Distance(from, neck);
            foreach (var (colour, thickness) in new[] { (shadow, ShadowThickness), (ink, Thickness) })
                for (float way = 0; way < length; way += Dash + Gap)
                    painter.Line(from + along * way, from + along * MathF.Min(way + Dash, length), colour, thickness);
            Point(1.35f, shadow);
            Point(1, ink);

            void Point(float size, Vector4 colour) => painter.Triangles(
                [On(to + along * (size - 1) * 2), On(neck + aside * HalfHeadWidth * size), On(neck - aside * HalfHeadWidth * size)], [colour, colour, colour], [0, 1, 2]);
        }

        static Vector3 On(Vector2 point) => new(point.X, 0, point.Y);
    }
}
