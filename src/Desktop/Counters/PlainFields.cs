using Zorvik.Engine;

namespace Zorvik;

/// <summary>The colour of the counter.</summary>
public sealed class MapPieceComponentBackground : MapPieceComponent
{
    Color colour;

    public override void Set(GameEntity? entity, bool? friendlyDisplay = null, bool backSide = false)
    {
        if (entity != null) Print(ref colour, entity.side == SideType.Japanese ? ImageUtil.bgLvl3JapeneseColor : ImageUtil.usTFColor);
    }

    protected override void Set(LandingBox landingBox) => Print(ref colour, ImageUtil.usTFColor);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Fill(area, colour.ToVector(), 5 * unit);
        painter.Frame(area, Face.Scene.Theme.Edge, MathF.Max(1, MathF.Round(1.6f * unit)), 5 * unit);
    }
}

/// <summary>The name of its unit.</summary>
public sealed class MapPieceComponentName : MapPieceComponentText
{
    public override void Set(GameEntity? entity, bool? friendlyDisplay = null, bool backSide = false)
    {
        if (entity is AirUnitGroup group) SetText(group.First() is { } first ? $"{group.count} {first.name}" : "");
        else if (entity != null) SetText(entity.name ?? "");
    }
}
