using System.Numerics;
using Zorvik.Engine;
using static Zorvik.Constants;

namespace Zorvik;

// What is printed on the counter of a ship, first on its front, then on its back. An enemy ship has the values of the one for which the
// player takes her.

/// <summary>Her guns against aircraft, heavy and light.</summary>
public sealed class MapPieceComponentAA : MapPieceComponentText
{
    protected override void Set(Ship ship) =>
        PrintValue(ship, static seen => seen.IsSubmarine() ? null : $"{seen.LongRangeAA()}-{seen.ShortRangeAA()}");
}

/// <summary>Two letters for her kind, white once she has bombarded a coast.</summary>
public sealed class MapPieceComponentClass : MapPieceComponentText
{
    protected override Vector4 Edge => CounterInk.Dark;

    protected override void Set(Ship ship)
    {
        var seen = DisplayedShip(ship);
        SetText(seen?.Class() ?? "");
        SetColor(FriendlyDisplay == true && ship.hasBombarded ? Colors.White : Colors.Black);
        Show(!backSide && seen != null);
    }
}

/// <summary>How many air units she carries. The plate tells aircraft carriers from ships with seaplanes.</summary>
public sealed class MapPieceComponentHangar : MapPieceComponentText
{
    Color plate;

    public Color Plate => plate;

    protected override void Set(Ship ship)
    {
        PrintValue(ship, static seen => seen is Carrier || seen.MayOperateSeaPlanesAtSea(!GD.IsFriendlyDisplay(seen)) ? $"{seen.HangarCapacity()}" : null);
        if (!isVisible) return;

        var carrier = DisplayedShip(ship) as Carrier;
        Print(ref plate, carrier != null ? ImageUtil.mediumBlueColor : Colors.Orange);
        SetColor(carrier == null ? Colors.Black : carrier.armoredFlightDeck ? Colors.Yellow : Colors.White);
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Plate(area, plate.ToVector(), CounterInk.Line(unit, 0.7f), 2.5f * unit);
        painter.Letters(Text, area, area.Height * 0.68f, Ink);
    }
}

/// <summary>Her guns against ships, white while they are aimed by instruments.</summary>
public sealed class MapPieceComponentHC_SC : MapPieceComponentText
{
    protected override Vector4 Edge => CounterInk.Dark;

    protected override void Set(Ship ship)
    {
        PrintValue(ship, static seen => seen.IsSurfaceShip() ? $"{seen.SurfaceFactors()}" : null);
        if (isVisible) SetColor(DisplayedShip(ship)!.HasAnOperationalFireControl() ? Colors.White : Colors.Black);
    }
}

/// <summary>The troops and goods aboard.</summary>
public sealed class MapPieceComponentLoadedCargo : MapPieceComponentText
{
    protected override void Set(Ship ship) =>
        PrintValue(ship, FriendlyDisplay == true ? static seen => seen._CargoLoaded != 0 ? $"{seen._CargoLoaded}" : null : static _ => null);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Plate(area, new(0.42f, 0.31f, 0.2f, 1), CounterInk.Line(unit, 0.7f), 1);
        painter.Letters(Text, area, area.Height * 0.68f, CounterInk.Light);
    }
}

/// <summary>How fast she is, where that is out of the ordinary: orange for slow, green for fast, and only half a bar for a little.</summary>
public sealed class MapPieceComponentSpeed : MapPieceComponent
{
    const int Ordinary = 3;

    Color colour;
    bool hasMask;

    public Color Colour => colour;

    public bool HasMask => hasMask;

    protected override bool IsShownAtFirst => false;

    protected override void Set(Ship ship)
    {
        var seen = DisplayedShip(ship);
        int speed = seen == null ? Ordinary : SpeedOf(seen);
        bool isShown = !backSide && speed != Ordinary && !seen!.IsObservedAsSunk();
        Show(isShown);
        if (!isShown) return;

        Print(ref colour, speed switch { <= 1 => Colors.Orange, 2 => Colors.White, _ => Colors.Green });
        Print(ref hasMask, speed is 1 or 4);
    }

    internal static int SpeedOf(Ship seen) => seen is Submarine ? seen.MaxSpeed() : seen.Speed(true);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Fill(area, CounterInk.Dark);
        area = area.Inset(0, CounterInk.Line(unit, 0.7f), CounterInk.Line(unit, 0.7f), CounterInk.Line(unit, 0.7f));
        if (hasMask) area = new(area.X, area.Centre.Y, area.Width, area.Top - area.Centre.Y);
        painter.Fill(area, colour.ToVector());
    }
}

public sealed class MapPieceComponentAirSearchRadar : MapPieceComponentSign
{
    protected override void Set(Ship ship) => Mark(ship, static seen => seen.HasAnOperationalAirRadar() && !seen.HasAnOperationalSurfaceRadar());
}

public sealed class MapPieceComponentAirSurfaceSearchRadar : MapPieceComponentSign
{
    protected override void Set(Ship ship) => Mark(ship, static seen => seen.HasAnOperationalAirRadar() && seen.HasAnOperationalSurfaceRadar());
}

/// <summary>A submarine that can't leave the coast.</summary>
public sealed class MapPieceComponentCoastal : MapPieceComponentSign
{
    protected override void Set(Ship ship) => Show(!backSide && FriendlyDisplay == true && ship is Submarine { coastal: true } && !ship.IsObservedAsSunk());
}

/// <summary>She looks after seaplanes.</summary>
public sealed class MapPieceComponentSeaPlanes : MapPieceComponentSign
{
    protected override void Set(Ship ship) => Mark(ship, static seen => seen.MayTenderSeaPlanes(!GD.IsFriendlyDisplay(seen)));
}

/// <summary>Aircraft stand on her deck, where bombs and fire reach them. Of an enemy, only those who fight her see it.</summary>
public sealed class MapPieceComponentPlanesOnDeck : MapPieceComponentSign
{
    protected override void Set(Ship ship) => Show(DisplayedShip(ship) is Carrier seen && seen.PlanesOnDeck()
        && (GD.IsFriendlyDisplay(ship) || GD.hud?.CurrentWindow() is BattleViewController));
}

/// <summary>A carrier that can't launch or land aircraft now.</summary>
public sealed class MapPieceComponentNoAirOp : MapPieceComponentSign
{
    protected override void Set(Ship ship) =>
        Show(!backSide && FriendlyDisplay == true && ship is Carrier && !ship.IsOperative(false) && !ship.IsObservedAsSunk());

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Plate(area, new(0.7f, 0.16f, 0.15f, 1), CounterInk.Line(unit, 1), area.Width / 2);
        painter.Sign(nameof(MapPieceComponentNoAirOp), area.Inset(area.Width * 0.18f), CounterInk.Light);
    }
}

/// <summary>She burns.</summary>
public sealed class MapPieceComponentMajorFire : MapPieceComponentSign
{
    protected override void Set(Ship ship) =>
        Show(DisplayedShip(ship) is { } seen && !seen.IsObservedAsSunk() && seen.IsBurning(FriendlyDisplay == false));

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        const string Flame = nameof(MapPieceComponentMajorFire);
        painter.Sign(Flame, area.Inset(-CounterInk.Line(unit, 2.5f)), CounterInk.Dark);
        painter.Fill(new(area.X + area.Width * 0.32f, area.Y + area.Height * 0.06f, area.Width * 0.36f, area.Height * 0.4f), new(1, 0.85f, 0.4f, 1), area.Width * 0.18f);
        painter.Sign(Flame, area, new(1, 0.52f, 0.1f, 1));
    }
}

/// <summary>The player takes her for sunk.</summary>
public sealed class MapPieceComponentSunk : MapPieceComponent
{
    protected override bool IsShownAtFirst => false;

    protected override void Set(Ship ship) => Show(ship.IsObservedAsSunk());

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Fill(area, CounterInk.Dark);
        painter.Letters(L.Str("Ship_Sunk").ToUpperInvariant(), area.Inset(3 * unit, 0, 3 * unit, 0), area.Height * 0.55f, CounterInk.Light);
    }
}

// The back

public sealed class MapPieceComponentFlag : MapPieceComponent
{
    string picture = "";

    /// <summary>The name of the flag.</summary>
    public string Picture => picture;

    protected override void Set(Ship ship)
    {
        Show(backSide);
        Print(ref picture, DisplayedShip(ship) is { } seen ? Side.FlagImageName(seen.nationType) : Side.FlagImageName(ship.side));
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Fill(area, CounterInk.Dark);
        painter.Draw(AM.LoadEmblem(picture),
            area.Inset(CounterInk.Line(unit, 0.8f)));
    }
}

/// <summary>Her best speed, in hexes.</summary>
public sealed class MapPieceComponentMaxSpeed : MapPieceComponentText
{
    public override Rect Printed => place;

    protected override void Set(Ship ship) => PrintValue(ship, static seen => $"{seen.MaxSpeed()}", isOnBack: true);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        // An arrow up to a limit.
        float height = area.Height * 0.8f, left = area.X, middle = area.Centre.Y;
        painter.Polygon([new(left, middle - height / 2), new(left + height * 0.75f, middle), new(left, middle + height / 2)], CounterInk.Blue);
        painter.Fill(new Rect(left + height * 0.85f, middle - height / 2, height * 0.2f, height).Sharp, CounterInk.Blue);
        base.Paint(painter, area, unit);
    }
}

/// <summary>Her torpedoes, in salvoes.</summary>
public sealed class MapPieceComponentTorpedo : MapPieceComponentText
{
    public override Rect Printed => place;

    protected override void Set(Ship ship)
    {
        bool isOwn = FriendlyDisplay == true;
        PrintValue(ship, seen => seen.TorpedoAmmo() < 1 ? null : $"{(isOwn ? Math.Max(0, seen.TorpedoAmmoLeft()) : seen.TorpedoAmmo())}", isOnBack: true);
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Sign("AirUnitPayload_Torpedo", new(area.X, area.Centre.Y - 7 * unit, 14 * unit, 14 * unit), CounterInk.Blue);
        base.Paint(painter, area, unit);
    }
}

/// <summary>Her depth charges, in attacks.</summary>
public sealed class MapPieceComponentDepthCharge : MapPieceComponentText
{
    public override Rect Printed => place;

    protected override void Set(Ship ship)
    {
        bool isOwn = FriendlyDisplay == true;
        PrintValue(ship, seen => seen.HasDepthCharges() ? $"{(isOwn ? seen.RemainingDepthCharges() : seen.InitialDepthCharges())}" : null, isOnBack: true);
    }

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        // A drum.
        float line = CounterInk.Line(unit, 2), width = 9 * unit;
        var drum = new Rect(area.X, area.Y, width, area.Height).Sharp;
        painter.Fill(drum.Inset(line / 2, 0, line / 2, 0), CounterInk.Blue);
        painter.Fill(drum with { Height = line }, CounterInk.Blue);
        painter.Fill(drum with { Y = drum.Top - line, Height = line }, CounterInk.Blue);
        base.Paint(painter, area, unit);
    }
}

/// <summary>How many air units her deck launches in a phase.</summary>
public sealed class MapPieceComponentDeckLength : MapPieceComponentText
{
    public override Rect Printed => place;

    protected override void Set(Ship ship) => PrintValue(ship, static seen => seen is Carrier carrier ? $"{carrier.DeckLength()}" : null, isOnBack: true);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        // A ruler.
        float line = CounterInk.Line(unit, 1);
        var ruler = new Rect(area.X, area.Centre.Y - 3 * unit, 13 * unit, 6 * unit).Sharp;
        painter.Frame(ruler, CounterInk.Blue, line);
        for (int mark = 1; mark < 4; mark++) painter.Fill(new Rect(ruler.X + ruler.Width * mark / 4 - line / 2, ruler.Centre.Y, line, ruler.Height / 2).Sharp, CounterInk.Blue);
        base.Paint(painter, area, unit);
    }
}

/// <summary>When she was sunk in the war.</summary>
public sealed class MapPieceComponentSunkDate : MapPieceComponentText
{
    protected override void Set(Ship ship)
    {
        SetText(DisplayedShip(ship)?.DisplayedSunkDate() ?? "");
        Show(backSide && Text != "");
    }
}
