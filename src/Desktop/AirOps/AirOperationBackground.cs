using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Where the aircraft stand: the carrier from the side, or the runway of the base.</summary>
public sealed class AirOperationBackground : AirOperationWidget, IDraw
{
    /// <summary>Heights above the lower edge, in design units.</summary>
    const float Sea = 150, Horizon = 300, Sky = 620;

    /// <summary>Ships that only carry seaplanes have no deck to stand on. They are seen whole, farther out: so high and so wide.</summary>
    const float Offing = 340, OffingWidth = 760;

    static readonly Vector4 foam = new(0.75f, 0.85f, 0.9f, 0.5f), deep = new(0.05f, 0.11f, 0.16f, 1), water = new(0.1f, 0.23f, 0.31f, 1),
        haze = new(0.25f, 0.41f, 0.5f, 1), ship = new(0.82f, 0.88f, 0.94f, 1);

    Scenery field = null!;
    Picture? flightDeck, distantShip;

    /// <summary>How high what stands on deck stands, in design units.</summary>
    public float DeckHeight { get; init; }

    protected override void Furnish() =>
        // Of the scene, the lower two thirds are meant to be seen.
        field = new Node("Field", Node) { Active = false }.Fill(top: -400).Add(new Scenery(PathData.MiscellaneousSpriteBundleName) { Title = "Image_CMN_Airbase_Background2" });

    protected override void UpdateView(AirBase airBase)
    {
        field.Show(airBase is FixedAirBase);
        var next = SelectedCarrier is { } chosen ? UnitPictures.WithFlightDeck(chosen) : null;

        // Each fills 5 MB on the graphics card, and nothing else shows them.
        if (flightDeck != next) flightDeck?.Dispose();
        flightDeck = next;
        distantShip = SelectedCarrier is { } other && flightDeck == null ? UnitPictures.Of(other, OffingWidth) : null;
    }

    public void Draw(Painter painter)
    {
        var area = Node.Rect;
        float unit = Scene.Scale, sea = area.Y + (distantShip == null ? Sea : Offing) * unit, horizon = sea + (Horizon - Sea) * unit;
        var room = Scene.Theme.Room;
        painter.Fill(area, room);
        painter.Gradient(area with { Height = sea - area.Y }, deep, water);
        painter.Gradient(area with { Y = sea, Height = horizon - sea }, distantShip == null ? water : haze, haze);
        painter.Gradient(area with { Y = horizon, Height = (Sky - Horizon) * unit }, haze, room);
        if (flightDeck != null)
        {
            float height = (DeckHeight - Sea) * unit / 0.42f;
            painter.Draw(flightDeck, new Rect(area.X, sea - 0.03f * height, area.Width, height).Sharp, ship);
            painter.Fill(new Rect(area.X, sea, area.Width, MathF.Max(1, unit)).Sharp, foam);
        }
        else if (distantShip != null)
        {
            float width = OffingWidth * unit;
            painter.Draw(distantShip, new Rect(area.Centre.X - width / 4, sea - 0.07f * width / 4, width, width / 4).Sharp, ship);
        }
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
