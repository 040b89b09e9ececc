using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>A window on the board that is painted pixel by pixel; pixel (0, 0) is its north-western corner.</summary>
readonly record struct Frame(float West, float North, float PixelsPerUnit, int Width, int Height)
{
    public float East => West + Width / PixelsPerUnit;
    public float South => North - Height / PixelsPerUnit;

    /// <summary>Board units, with y counting downward as Skia's rectangles want it: Top is the south.</summary>
    public SKRect Bounds => new(West, South, East, North);

    public static Frame Around(float[] westSouthEastNorth, float pixelsPerUnit) => new(
        westSouthEastNorth[0], westSouthEastNorth[3], pixelsPerUnit,
        (int)MathF.Ceiling((westSouthEastNorth[2] - westSouthEastNorth[0]) * pixelsPerUnit),
        (int)MathF.Ceiling((westSouthEastNorth[3] - westSouthEastNorth[1]) * pixelsPerUnit));

    public Vector2 ToBoard(float column, float row) =>
        new(West + (column + 0.5f) / PixelsPerUnit, North - (row + 0.5f) / PixelsPerUnit);

    public Vector2 ToPixel(Vector2 board) =>
        new((board.X - West) * PixelsPerUnit, (North - board.Y) * PixelsPerUnit);

    /// <summary>Turns board units into pixels of this frame.</summary>
    public SKMatrix Matrix => new(PixelsPerUnit, 0, -West * PixelsPerUnit, 0, -PixelsPerUnit, North * PixelsPerUnit, 0, 0, 1);
}
