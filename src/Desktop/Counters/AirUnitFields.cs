using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// What is printed on the counter of an air unit. An enemy unit answers as far as the player knows it.

/// <summary>How well it fights aircraft; in brackets for those that were not built for it.</summary>
public sealed class MapPieceComponentA2A : MapPieceComponentText
{
    protected override void Set(AirUnit airUnit)
    {
        int value = airUnit.A2a();
        bool isMakeshift = airUnit.targetPayLoad == PayLoadType.AirUnitPayload_CAP && airUnit is not Fighter;
        SetText(isMakeshift ? $"({value})" : $"{value}");
        Show(!backSide && IsFit(airUnit) && value >= 1);
    }

    /// <summary>Whether the unit is fit to attack anything.</summary>
    internal static bool IsFit(AirUnit unit) => unit.isOperative && !unit.isOutOfA2AAmmunition;

    /// <summary>Whether it attacks ships and bases on its mission, or does other work.</summary>
    internal static bool MayBomb(AirUnit unit) =>
        unit.missionType is not (AirOpMissionType.CAPBox or AirOpMissionType.SearchBox or AirOpMissionType.SearchBox2 or AirOpMissionType.ASWBox);
}

/// <summary>How well it hits bases; in brackets for fighters that only fire their guns.</summary>
public sealed class MapPieceComponentA2G : MapPieceComponentText
{
    protected override void Set(AirUnit airUnit)
    {
        int value = airUnit.A2g();
        SetText(airUnit is Fighter fighter && fighter.MayOnlyStrafe() ? $"({value})" : $"{value}");
        Show(!backSide && value >= 1 && MapPieceComponentA2A.IsFit(airUnit) && MapPieceComponentA2A.MayBomb(airUnit)
            && airUnit.targetPayLoad != PayLoadType.AirUnitPayload_Scout);
    }
}

/// <summary>What stands in the place of the attack on ships.</summary>
public enum A2SSearchRadiusComponent_InfoType
{
    A2S,
    SearchRadius,
    None,
}

/// <summary>How well it hits ships, or how far a scout sees now, with an "s" for a good one.</summary>
public sealed class MapPieceComponentA2SSearchRadius : MapPieceComponentText
{
    /// <summary>The colour of the ground is too pale to be read on the card.</summary>
    static readonly Vector4 darkGround = new(0.23f, 0.38f, 0.22f, 1);

    protected override Vector4 Ink => Colour == ImageUtil.groundColor ? darkGround : base.Ink;

    /// <param name="unit">The unit.</param>
    /// <param name="friendlyDisplay">False for what the player knows of an enemy.</param>
    public static A2SSearchRadiusComponent_InfoType InfoType(AirUnit? unit, bool? friendlyDisplay)
    {
        if (unit == null) return A2SSearchRadiusComponent_InfoType.None;
        if (friendlyDisplay != false) return InfoType(unit);

        using (unit.AsSeenByEnemy()) return InfoType(unit);
    }

    internal static A2SSearchRadiusComponent_InfoType InfoType(AirUnit unit)
    {
        if (MapPieceComponentA2A.IsFit(unit) && MapPieceComponentA2A.MayBomb(unit) && unit.A2s() >= 1) return A2SSearchRadiusComponent_InfoType.A2S;

        bool searches = unit.isOperative && unit.missionType is AirOpMissionType.SearchBox or AirOpMissionType.SearchBox2;
        return searches ? A2SSearchRadiusComponent_InfoType.SearchRadius : A2SSearchRadiusComponent_InfoType.None;
    }

    protected override void Set(AirUnit airUnit)
    {
        var type = InfoType(airUnit);
        if (type == A2SSearchRadiusComponent_InfoType.SearchRadius)
        {
            int radius = airUnit.CurrentSearchRadius();
            SetText((radius == 0 ? "" : $"{radius}") + (airUnit.IsGoodScout() ? "s" : ""));
            SetColor(ImageUtil.groundColor);
        }
        else
        {
            SetText(type == A2SSearchRadiusComponent_InfoType.A2S ? $"{airUnit.A2s()}" : "");
            SetColor(Colors.Black);
        }

        Show(!backSide && Text != "");
    }
}

/// <summary>On which leg of its flight a scout is.</summary>
public abstract class SearchLegSign : MapPieceComponentSign
{
    protected abstract SearchLegType Leg { get; }

    protected override void Set(AirUnit airUnit) => Show(
        MapPieceComponentA2SSearchRadius.InfoType(airUnit) == A2SSearchRadiusComponent_InfoType.SearchRadius
        && airUnit.SearchLeg(SearchBox.FindSearchBox(airUnit)) == Leg);
}

public sealed class MapPieceComponentSearchLegUp : SearchLegSign
{
    protected override SearchLegType Leg => SearchLegType.InitialLeg;
}

public sealed class MapPieceComponentSearchLegTurn : SearchLegSign
{
    protected override SearchLegType Leg => SearchLegType.CrossLeg;
}

public sealed class MapPieceComponentSearchLegDown : SearchLegSign
{
    protected override SearchLegType Leg => SearchLegType.ReturnLeg;
}

/// <summary>How many hexes it can still fly; of an enemy, how many it could at the start.</summary>
public sealed class MapPieceComponentEndurance : MapPieceComponentText
{
    protected override void Set(AirUnit airUnit)
    {
        int endurance = FriendlyDisplay == false ? airUnit.MissionEndurance() : airUnit.RemainingEndurance();
        SetText($"{endurance}");
        SetColor(endurance <= 0 ? Colors.Red : airUnit.canOperateOnCV || airUnit is StrategicBomber ? Colors.White : Colors.Black);
        Show(!airUnit.isDestroyed);
    }

    // Red is hard to read on the blue of carrier aircraft.
    internal override void Paint(Painter painter, Rect area, float unit) =>
        painter.Letters(Text, area, area.Height, Ink, Align, edge: Colour == Colors.Red ? CounterInk.Light : CounterInk.Clear);
}

/// <summary>The plate behind that number, in the colour of what it operates from.</summary>
public sealed class MapPieceComponentPlaneType : MapPieceComponent
{
    Color colour;

    public Color Colour => colour;

    protected override void Set(AirUnit airUnit)
    {
        Print(ref colour, airUnit.canOperateOnCV ? ImageUtil.mediumBlueColor
            : airUnit.canOperateOnCA ? Colors.Orange
            : airUnit.isSeaPlane ? Colors.White
            : airUnit is StrategicBomber ? ImageUtil.airUnitStratBomberColor
            : ImageUtil.transparentColor);
        Show(!airUnit.isDestroyed);
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        if (colour.A == 0) return;

        // It fills the corner of the card, so that only the corner towards its middle is round.
        float line = CounterInk.Line(unit, 0.8f), radius = 4 * unit;
        Fill(area, CounterInk.Dark);
        Fill(area.Inset(line, 0, 0, line), colour.ToVector());

        void Fill(Rect plate, Vector4 ink)
        {
            painter.Fill(plate, ink, radius);
            painter.Fill(plate with { Height = plate.Height / 2 }, ink);
            painter.Fill(plate with { X = plate.Centre.X, Width = plate.Width / 2 }, ink);
        }
    }
}

/// <summary>How much it withstands.</summary>
public sealed class MapPieceComponentRuggedness : MapPieceComponentText
{
    protected override void Set(AirUnit airUnit)
    {
        int value = airUnit.DamageControl();
        SetText($"{value}");
        Show(value >= 1 && MapPieceComponentA2A.IsFit(airUnit) && airUnit.targetPayLoad != PayLoadType.AirUnitPayload_Transfer);
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        // A shield.
        float line = CounterInk.Line(unit, 1.2f);
        Shield(area, CounterInk.Dark);
        Shield(area.Inset(line, line * 1.3f, line, line), CounterInk.Light);
        painter.Letters(Text, area.Inset(0, area.Height * 0.14f, 0, 0), area.Height * 0.54f, CounterInk.Dark);

        void Shield(Rect shape, Vector4 ink)
        {
            float shoulder = shape.Y + shape.Height * 0.32f;
            painter.Polygon([new(shape.Centre.X, shape.Y), new(shape.Right, shoulder), new(shape.Right, shape.Top), new(shape.X, shape.Top), new(shape.X, shoulder)], ink);
        }
    }
}

/// <summary>A band across the top that tells in what state it is, in place of its values.</summary>
public sealed class MapPieceComponentStatus : MapPieceComponentText
{
    Color band;

    public Color Band => band;

    protected override void Set(AirUnit airUnit)
    {
        (string key, Color colour) = airUnit.isDestroyed ? ("AirUnit_Destroyed", ImageUtil.airUnitDestroyedStatusColor)
            : airUnit.isDamaged ? ("AirUnit_Damaged", ImageUtil.airUnitDamagedStatusColor)
            : airUnit.isAborted ? ("AirUnit_Aborted", ImageUtil.airUnitAbortedStatusColor)
            : airUnit.isConfused ? ("AirUnit_Confused", ImageUtil.airUnitConfusedStatusColor)
            : ("", ImageUtil.transparentColor);
        SetText(key == "" ? "" : L.Str(key));
        Print(ref band, colour);
        Show(key != "");
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Fill(area, band.ToVector() with { W = 1 });
        painter.Fill(area with { Height = CounterInk.Line(unit, 0.8f) }, CounterInk.Dark with { W = 0.7f });
        painter.Letters(Text, area.Inset(3 * unit, 0, 3 * unit, 0), area.Height * 0.52f, CounterInk.Dark);
    }
}

/// <summary>It will fly its mission again after landing.</summary>
public sealed class MapPieceComponentRepeat : MapPieceComponentSign
{
    protected override void Set(AirUnit airUnit) => Show(FriendlyDisplay == true && airUnit.repeatMission);
}

/// <summary>The aircraft from above, as it flies in battles.</summary>
public sealed class MapPieceComponentBattleStamp : MapPieceComponent
{
    CounterPicture picture;

    public string Picture => picture.Name;

    protected override void Set(AirUnit airUnit)
    {
        Show(!airUnit.isDummy);
        Print(ref picture, new(CounterPicture.Kinds.AirUnit, airUnit.ImgNameFull_TopView(), airUnit.className));
    }

    internal override void Paint(Painter painter, Rect area, float unit) => painter.Draw(picture.Find(area.Width), area);
}

/// <summary>How many units a stack holds.</summary>
public sealed class MapPieceComponentUnitCount : MapPieceComponentText
{
    /// <summary>Whether the player knows only that there are some.</summary>
    public bool unknownCount;

    protected override bool IsShownAtFirst => false;

    protected override void Set(AirUnitGroup airUnitGroup)
    {
        SetText(unknownCount ? "?" : $"x{airUnitGroup.count}");
        Show(unknownCount || airUnitGroup.count > 1);
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        float line = CounterInk.Line(unit, 1.2f);
        painter.Fill(area, Face.Scene.Theme.AccentLit, 5 * unit);
        painter.Fill(area.Inset(line), CounterInk.Dark, MathF.Max(1, 5 * unit - line));
        painter.Letters(Text, area.Inset(2 * unit, 0, 2 * unit, 0), area.Height * 0.5f, CounterInk.Light);
    }
}
