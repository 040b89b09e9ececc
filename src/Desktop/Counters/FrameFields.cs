using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// What a counter itself consists of, whatever is printed on it.

/// <summary>The card, in the colour that tells whose unit it is.</summary>
public sealed class MapPieceComponentBackground : MapPieceComponent
{
    /// <summary>Over full colours, so that they don't shout.</summary>
    static readonly Vector4 wash = new(0.243f, 0.204f, 0.18f, 1);
    const float Wash = 0.15f, WashOnRed = 0.24f;

    static readonly Color paleSky = new(0.8f, 0.86f, 0.91f);
    static readonly Vector4 haze = new(1, 0.98f, 0.9f, 0.75f);

    Color colour = Colors.White;

    public Color Colour => colour;

    internal override bool IsOnCard => false;

    /// <summary>The colour of a force's counter.</summary>
    public static Color Color(Force force) =>
        ForceDisplayManager.BackgroundColor(force, GD.IsFriendlyDisplay(force) ? 4 : force.DisplayedLevel());

    protected override void Set(Force force) => Print(ref colour, Color(force));

    protected override void Set(Ship ship) => Print(ref colour,
        DisplayedShip(ship) is { } seen ? ForceDisplayManager.BackgroundColor(seen, 4) : ForceDisplayManager.BackgroundColor(ship.side, 4));

    /// <summary>A placeholder has no card.</summary>
    protected override void Set(AirUnit airUnit)
    {
        Show(!airUnit.isDummy);
        Print(ref colour, paleSky);
    }

    protected override void Set(FixedAirBase fab) =>
        Print(ref colour, fab.side == SideType.Japanese ? ImageUtil.landAirBaseJapaneseColor : ImageUtil.landAirBaseUSColor);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        float edge = CounterEdge.Width(unit), radius = CounterEdge.Radius * unit;
        var paper = colour.ToVector();
        paper = paper.Towards(wash, colour == Colors.Red ? WashOnRed : Wash);
        painter.Shadow(area.Moved(new(0, -2 * unit)), new(0, 0, 0, 0.5f), 5 * unit, radius);
        painter.Plate(area, paper, edge, radius);

        // A little light from above.
        var inner = area.Inset(edge);
        if (colour == paleSky) painter.Gradient(inner, haze, haze with { W = 0 });
        painter.Gradient(inner with { Y = inner.Centre.Y, Height = inner.Top - inner.Centre.Y }, new(1, 1, 1, 0), new(1, 1, 1, 0.1f));
        painter.Gradient(inner with { Height = inner.Height / 3 }, new(0, 0, 0, 0.1f), new(0, 0, 0, 0));
    }
}

/// <summary>The dark edge of the card, over all that reaches so far.</summary>
sealed class CounterEdge : MapPieceComponent
{
    /// <summary>How far corners are rounded, in hundredths of the counter.</summary>
    public const float Radius = 5.5f;

    /// <summary>In pixels: as much as hides the corners of what is painted within.</summary>
    public static float Width(float unit) => MathF.Max(1, MathF.Ceiling(MathF.Round(Radius * unit) * (1 - MathF.Sqrt(0.5f)) - 0.05f));

    internal override bool IsOnCard => false;

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        float edge = Width(unit), line = CounterInk.Line(unit, 1), corner = Radius * unit;
        painter.Fill(new(area.X + corner, area.Top - edge - line, area.Width - 2 * corner, line), new(1, 1, 1, 0.35f));
        painter.Fill(new(area.X + corner, area.Y + edge, area.Width - 2 * corner, line), new(0, 0, 0, 0.15f));
        painter.Frame(area, CounterInk.Dark, edge, corner);
    }
}

/// <summary>A red line around enemies on the map, whatever colour their cards have.</summary>
sealed class CounterOfEnemy : MapPieceComponent
{
    public static readonly Rect Around = new(-0.06f, -0.06f, 1.12f, 1.12f);

    protected override bool IsShownAtFirst => false;

    internal override bool IsOnCard => false;

    protected override void Set(Force force) => Show(IsOnMap && FriendlyDisplay == false);

    protected override void Set(FixedAirBase fab) => Show(IsOnMap && FriendlyDisplay == false);

    internal override void Paint(Painter painter, Rect area, float unit) => painter.Frame(area, Face.Scene.Theme.Alarm, MathF.Max(2, 6 * unit), 9 * unit);
}

/// <summary>The frame around a counter that is chosen.</summary>
public sealed class MapPieceComponentSelection : MapPieceComponent
{
    public static readonly Rect Around = new(-0.065f, -0.065f, 1.13f, 1.13f);

    public bool isSelected => isVisible;

    public void Set(bool state) => Show(state);

    protected override bool IsShownAtFirst => false;

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        float line = MathF.Max(2, MathF.Round(3.2f * unit)), radius = 9 * unit;
        painter.Frame(area.Inset(-1), CounterInk.Dark, line + 2, radius + 1);
        painter.Frame(area, Face.Scene.Theme.AccentLit, line, radius);
    }
}

/// <summary>The units of a stack below the one on top, of which a few are seen.</summary>
sealed class CounterStack : MapPieceComponent
{
    const int MostLayers = 4;

    /// <summary>How far each lies from the next, in hundredths of the counter.</summary>
    const float Step = 2.4f;

    public static readonly Rect Around = new(-0.1f, -0.1f, 1.1f, 1.1f);

    int layers;

    protected override void Set(AirUnitGroup airUnitGroup) => Print(ref layers, Math.Clamp(airUnitGroup.count - 1, 0, MostLayers));

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        var top = new Rect(area.Right - 100 * unit, area.Top - 100 * unit, 100 * unit, 100 * unit);
        for (int layer = layers; layer > 0; layer--)
            painter.Plate(top.Moved(new(-layer * Step * unit)).Sharp, new(0.6f, 0.64f, 0.66f, 1), CounterInk.Line(unit, 0.8f), CounterEdge.Radius * unit);
    }
}

/// <summary>A pale strip at the foot, for print on a strong colour.</summary>
sealed class CounterFoot : MapPieceComponent
{
    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Fill(area, CounterInk.Light with { W = 0.42f });
        painter.Fill(area with { Y = area.Top, Height = CounterInk.Line(unit, 0.8f) }, CounterInk.Dark with { W = 0.4f });
    }
}
