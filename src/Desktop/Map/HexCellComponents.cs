using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A mark on a hex, painted with all others of the map.</summary>
public abstract class HexCellComponent
{
    public bool Shown { get; set; } = true;

    /// <summary>The colour of a ring around the hex; null without one.</summary>
    public virtual Vector4? Ring => null;

    /// <summary>From the hex's centre to where it is free to the east of its counters, below the weather.</summary>
    protected static Vector2 BesideCounters => new(7.4f, -2.5f);

    /// <param name="centre">Of the hex, in world units.</param>
    public abstract void Paint(Painter painter, Vector2 centre);

    /// <summary>Draws a picture of the map upright, so many units wide and high.</summary>
    protected static void Paint(Painter painter, string picture, Vector2 middle, float size, Vector4? tint = null) =>
        painter.Draw(AM.LoadResource<Picture>(PathData.PathToMap(picture)), new(middle - new Vector2(size / 2), new(size)), tint);
}

/// <summary>An arrow that points where the wind blows to. It stands in every hex of the sea, so it is a faint one.</summary>
public sealed class HexCellComponentWind : HexCellComponent
{
    const float Length = 5, HeadLength = 1.4f, Thickness = 0.28f;

    static readonly Vector2 place = new(0, -5.6f);
    static readonly Vector4 ink = new(1, 1, 1, 0.3f);

    float angle;

    /// <summary>None outside of every sea area, and before the first wind of the game.</summary>
    public static DirectionType Direction(int hex) => GD.map.WindDirectionAtHex(hex);

    public void Set(DirectionType direction)
    {
        Shown = direction != DirectionType.None;
        angle = float.DegreesToRadians(MathUtil.DirectionToDegrees_Middle(direction));
    }

    public override void Paint(Painter painter, Vector2 centre)
    {
        Vector2 forward = new(MathF.Sin(angle), MathF.Cos(angle)), aside = new(forward.Y, -forward.X);
        Vector2 middle = centre + place, tip = middle + forward * Length / 2;
        painter.Line(middle - forward * Length / 2, tip, ink, Thickness);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            painter.Line(tip, tip - forward * HeadLength + aside * side * HeadLength * 0.6f, ink, Thickness);
    }
}

/// <summary>Seaplanes may find shelter here.</summary>
public sealed class HexCellComponentSeaPlaneBaseSpot : HexCellComponent
{
    public override void Paint(Painter painter, Vector2 centre) => Paint(painter, "SeaPlaneSpot", centre + BesideCounters, 2.6f);
}

/// <summary>Close to land, where carriers don't go.</summary>
public sealed class HexCellComponentCoastal : HexCellComponent
{
    public override void Paint(Painter painter, Vector2 centre) => Paint(painter, "Coastal", centre + BesideCounters, 2);
}

/// <summary>One of the player's forces is steered to this hex. The flag stands to the west of its counters.</summary>
public sealed class HexCellComponentAutopilot : HexCellComponent
{
    public override void Paint(Painter painter, Vector2 centre) => Paint(painter, "Flag_Yellow", centre + new Vector2(-7.1f, -3.9f), 4.2f);
}

/// <summary>A place to take or to hold: a ring, gold for the side that plays first, silver for the other. Its star is one of <see cref="MapSigns"/>.</summary>
public sealed class HexCellComponentObjective : HexCellComponent
{
    static readonly Vector4 gold = new(1, 0.82f, 0.3f, 1), silver = new(0.95f, 0.97f, 1, 1);

    Objective? objective;

    public void Set(Objective? objective) => this.objective = objective;

    /// <summary>Null without an objective.</summary>
    public static Picture? Sprite(Objective? objective) => objective == null ? null : AM.LoadResource<Picture>(PathData.PathToMap(SpriteName(objective)));

    static string SpriteName(Objective objective) => IsOfFirstSide(objective) ? "ObjectiveStarMap_Gold" : "ObjectiveStarMap_Silver";

    static bool IsOfFirstSide(Objective objective) => GD.GameSequence().OrderOfPlay(objective.side) == 0;

    public override Vector4? Ring => objective == null ? null : IsOfFirstSide(objective) ? gold : silver;

    public override void Paint(Painter painter, Vector2 centre) { }
}

/// <summary>How far a hex is from the counter under the pointer, in place of its number; or below 0 a dash across the direction to it.</summary>
public sealed class HexCellComponentDistance(int distance, float angle) : HexCellComponent
{
    static readonly TextStyle style = new(Typefaces.Text, 48) { Bold = true };
    static readonly Vector4 plate = new(0.05f, 0.1f, 0.15f, 1);
    static readonly Vector2 plateSize = new(7.6f, 3.2f);

    public override void Paint(Painter painter, Vector2 centre)
    {
        if (distance < 0)
        {
            var along = new Vector2(MathF.Sin(float.DegreesToRadians(angle)), MathF.Cos(float.DegreesToRadians(angle))) * 2;
            painter.Line(centre - along, centre + along, Vector4.One, 0.5f);
            return;
        }

        const float Scale = 3.2f / 48;
        var text = new TextBlock($"{distance}", style);
        var middle = centre + new Vector2(0, HexCellView.LabelPlace);
        painter.Fill(new(middle - plateSize / 2, plateSize), plate, 1);
        painter.Write(text, middle - text.Size * Scale / 2, Vector4.One, Scale);
    }
}
