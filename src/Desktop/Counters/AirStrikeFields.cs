using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// What is printed on the counter of an air strike, or of aircraft that wait to land.

/// <summary>Where the strike is heading.</summary>
public sealed class MapPieceComponentOrientation : MapPieceComponent
{
    float angle;

    /// <summary>In degrees, clockwise from the north.</summary>
    public float Angle => angle;

    protected override void Set(AirStrike airStrike)
    {
        var (from, to) = CourseOf(airStrike);
        Print(ref angle, from > 0 ? GD.map.InclinaisonAngle(from, to) : 0);
    }

    protected override void Set(LandingBox landingBox) => Print(ref angle, 0);

    (int From, int To) CourseOf(AirStrike strike)
    {
        // An enemy's destination would give away carriers that nobody has found.
        bool hasArrived = strike.hexNumber == strike.TargetHexNumber() && !strike.isReturning && !strike.isFeinting;
        if (hasArrived || FriendlyDisplay != true) return (strike.previousHexNumber, strike.hexNumber);

        return (strike.hexNumber, strike.isReturning ? WayHome(strike) : WayOut(strike));
    }

    static int WayHome(AirStrike strike)
    {
        if (strike.returnWaypointAirBase is { } stop && !strike.hasReachedReturnWayPoint) return stop.hexNumber;
        return strike.returnAirBase?.hexNumber ?? 0;
    }

    static int WayOut(AirStrike strike)
    {
        if (strike.waypointAirBase is { } stop && !strike.hasReachedWayPoint) return stop.hexNumber;
        return strike.isFeinting ? strike.feintTargetHex : strike.TargetHexNumber();
    }

    internal override void Paint(Painter painter, Rect area, float unit) { }
}

/// <summary>A word below aircraft that fly alone on their hex: what the player's own do there, or that they are the enemy's.</summary>
public sealed class MapPieceComponentErrand : MapPieceComponent
{
    const float Width = 0.84f, Height = 0.26f;

    /// <summary>Over the lower edge of the disc.</summary>
    public static readonly Rect Below = new((1 - Width) / 2, -0.14f, Width, Height);

    string word = "";
    bool isEnemy;

    protected override bool IsShownAtFirst => false;

    protected override void Set(AirStrike airStrike)
    {
        Print(ref isEnemy, FriendlyDisplay != true);
        Print(ref word, L.Str(isEnemy ? "Map_Sign_Enemy" : Errand(airStrike)).ToUpperInvariant());
    }

    protected override void Set(LandingBox landingBox) => Print(ref word, "");

    static string Errand(AirStrike strike) =>
        strike.isTransferMission ? "AirUnitPayload_Transfer" : strike.isReturning ? "Map_Sign_Home" : strike.isLongRangeCAPMission ? "AirUnitPayload_CAP" : "Map_Sign_Strike";

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        if (word == "") return;

        painter.Plate(area, isEnemy ? Face.Scene.Theme.Alarm : CounterInk.Dark, CounterInk.Line(unit, 1.6f), 5 * unit);
        painter.Letters(word, area.Inset(4 * unit, 0, 4 * unit, 0), 15 * unit, isEnemy ? CounterInk.Dark : CounterInk.Light);
    }
}

/// <summary>Something will go wrong unless the player gives other orders.</summary>
public sealed class MapPieceComponentWarning : MapPieceComponentSign
{
    protected override void Set(AirStrike airStrike) =>
        Show(airStrike.side == GD.SidePlayedByHumanPlayerOnThisDevice() && airStrike.WarningsWhenLaunchingFromStrikeBox().Count > 0);

    protected override void Set(LandingBox landingBox) =>
        Show(landingBox.airBase?.side == GD.SidePlayedByHumanPlayerOnThisDevice() && landingBox.Warnings().Count > 0);

    internal override void Paint(Painter painter, Rect area, float unit)
    {
        painter.Sign("MapPieceComponentWarning", area.Inset(-CounterInk.Line(unit, 2)), CounterInk.Dark);
        painter.Fill(new(area.Centre.X - area.Width / 8, area.Y + area.Height / 8, area.Width / 4, area.Height * 0.55f), CounterInk.Dark);
        painter.Sign("MapPieceComponentWarning", area, new(1, 0.78f, 0.23f, 1));
    }
}
