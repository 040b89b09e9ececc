/*
 * Draws the map's marks as grey shapes in board units and gives them back as a field of weights.
 * Shapes are drawn from the lightest weight to the heaviest, so where they overlap the last one
 * counts and weights don't add up. The steps share one paint: Set gives it weight and style, which
 * hold for what is drawn until the next Set.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>What else stands on the map: how much a name would hide or be hidden, from 0 for open water to 1.</summary>
static class Clutter
{
    const float CellsPerUnit = 4;
    /// <summary>
    /// These stand in the order in which Draw uses them; a changed weight may need its step moved.
    /// </summary>
    const float Arrow = 0.008f, CoastMark = 0.03f, Weather = 0.06f, Shore = 0.08f, ClosedSide = 0.16f, Star = 0.2f, Full = 1;

    /// <summary>Where the game puts its marks, as seen from a hex's centre.</summary>
    static readonly SKRect number = Around(0, 7.1f, 4, 1.9f), star = Around(-9.1f, 6.3f, 2.8f, 2.8f), coastMark = Around(7.4f, -2.5f, 1, 1);
    static readonly SKRect arrow = Around(0, -5.6f, 2, 2.5f), weather = Around(7.5f, 2.7f, 1, 2.4f);

    /// <summary>Counters cover most of their hex.</summary>
    public static readonly SKRect Counter = Around(0, 0, 7, 7);

    public static Field Draw(Geography geography, HexGrid board) => Field.Draw(Frame.Around(geography.Clip, CellsPerUnit), canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 1.8f };

        // What weighs more comes later and covers the rest.
        Set(Arrow);
        foreach (int hex in geography.Board.Hexes.Where(board.HexIsAtSea)) Mark(hex, arrow);

        Set(CoastMark);
        foreach (int hex in board.GetCoastalHexes()) Mark(hex, coastMark);

        // A storm may come to any hex.
        Set(Weather);
        foreach (int hex in geography.Board.Hexes) Mark(hex, weather);

        Set(Shore, SKPaintStyle.Stroke);
        // The stroke lies astride the outline, 0.9 units to each side.
        foreach (var area in geography.Land.Concat(geography.Lagoons)) canvas.DrawPath(area.Path, paint);
        foreach (var reef in geography.Reefs)
        {
            using var line = Paths.Open(reef.Line);
            canvas.DrawPath(line, paint);
        }

        Set(ClosedSide, SKPaintStyle.Stroke);
        // This width stays set, but the later steps fill their shapes and don't use it.
        paint.StrokeWidth = 2.8f;
        foreach (var side in board.GetProhibitedHexSides() ?? [])
            if (side.visibleOnMap) DrawSide(geography.Board.Centre(side.hexNumber1), geography.Board.Centre(side.hexNumber2));

        Set(Star);
        foreach (var objective in board.GetObjectives() ?? []) Mark(objective.transportHexNumber, star);

        Set(Full);
        foreach (var town in geography.Places.Where(place => place.IsTown)) canvas.DrawCircle(town.X, town.Y, 1, paint);
        foreach (int hex in geography.Board.Hexes) Mark(hex, number);
        // Places without a hex have 0 or less here and get no counter.
        foreach (int hex in geography.Places.Select(place => place.Hex).Where(hex => hex > 0)) Mark(hex, Counter);

        void Set(float weight, SKPaintStyle style = SKPaintStyle.Fill)
        {
            // The fraction is cut off: 0.008 becomes 2 and 0.06 becomes 15. A weight below 1/255
            // would end as 0, like open water.
            byte grey = (byte)(255 * weight);
            paint.Color = new(grey, grey, grey);
            paint.Style = style;
        }

        void Mark(int hex, SKRect mark)
        {
            var centre = geography.Board.Centre(hex);
            // SKRect is a struct, so this moves the method's own copy and the shared mark stays
            // relative to the centre.
            mark.Offset(centre.X, centre.Y);
            canvas.DrawRect(mark, paint);
        }

        void DrawSide(Vector2 centre, Vector2 neighbour)
        {
            // For centres one HexWidth apart, across is 5 long. Turned by a right angle it gives
            // along, so the line is 10 long and centred on the shared side.
            Vector2 middle = (centre + neighbour) / 2, across = (neighbour - centre) / Board.HexWidth * 5, along = new(across.Y, -across.X);
            canvas.DrawLine(middle.X - along.X, middle.Y - along.Y, middle.X + along.X, middle.Y + along.Y, paint);
        }
    });

    static SKRect Around(float x, float y, float halfWidth, float halfHeight) => new(x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight);
}
