using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Where the aircraft stand: the carrier from the side, or the runway of the base.</summary>
public sealed class AirOperationBackground : AirOperationWidget, IDraw
{
    /// <summary>Heights above the lower edge, in design units.</summary>
    const float Sea = 150, Horizon = 300, Sky = 620;

    static readonly Vector4 foam = new(0.75f, 0.85f, 0.9f, 0.5f), deep = new(0.05f, 0.11f, 0.16f, 1), water = new(0.1f, 0.23f, 0.31f, 1),
        haze = new(0.25f, 0.41f, 0.5f, 1), ship = new(0.82f, 0.88f, 0.94f, 1);

    Scenery field = null!;
    Picture? carrier;

    /// <summary>How high what stands on deck stands, in design units.</summary>
    public float DeckHeight { get; init; }

    protected override void Furnish() =>
        // Of the scene, the lower two thirds are meant to be seen.
        field = new Node("Field", Node) { Active = false }.Fill(top: -400).Add(new Scenery(PathData.MiscellaneousSpriteBundleName) { Title = "Image_CMN_Airbase_Background2" });

    protected override void UpdateView(AirBase airBase)
    {
        field.Show(airBase is FixedAirBase);
        carrier = SelectedCarrier is { } chosen ? UnitPictures.WithFlightDeck(chosen) ?? UnitPictures.Of(chosen, Node.Rect.Width) : null;
    }

    public void Draw(Painter painter)
    {
        var area = Node.Rect;
        float unit = Scene.Scale, sea = area.Y + Sea * unit, horizon = area.Y + Horizon * unit, sky = area.Y + Sky * unit;
        var room = Scene.Theme.Room;
        painter.Fill(area, room);
        painter.Gradient(area with { Height = sea - area.Y }, deep, water);
        painter.Gradient(area with { Y = sea, Height = horizon - sea }, water, haze);
        painter.Gradient(area with { Y = horizon, Height = sky - horizon }, haze, room);
        if (carrier == null) return;

        float height = (DeckHeight - Sea) * unit / 0.42f;
        painter.Draw(carrier, new Rect(area.X, sea - 0.03f * height, area.Width, height).Sharp, ship);
        painter.Fill(new Rect(area.X, sea, area.Width, MathF.Max(1, unit)).Sharp, foam);
    }
}

/// <summary>At night, all that lies behind the boxes is dark.</summary>
sealed class NightShade : Component, IDraw
{
    public void Draw(Painter painter)
    {
        if (GD.shared.HasMap && GD.GameSequence().IsNight()) painter.Fill(Node.Rect, Scene.Theme.Room with { W = 0.6f });
    }
}
