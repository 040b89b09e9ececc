using System.Numerics;

namespace Zorvik.TheatrePictures;

/// <summary>Finds the hexes where the chart would tell a player something else than the board's rules.</summary>
static class CoastCheck
{
    const float CellsPerUnit = 4;

    public static IEnumerable<string> Differences(Theatre theatre)
    {
        var geography = theatre.ReadGeography();
        var board = theatre.Board;
        var frame = Frame.Around(geography.Bounds, CellsPerUnit);
        // Islands apart are scenery: the board lets ships sail there.
        var land = Field.Cover(frame, geography.Land.Where(area => !area.Apart));
        var shoals = Field.Cover(frame, geography.Lagoons.Concat(geography.Banks));
        foreach (int hex in geography.Board.Hexes)
        {
            var centre = geography.Board.Centre(hex);
            bool isGround = board.IsGroundHex(hex), isCoastal = board.IsCoastalHex(hex), landAtCentre = land.Nearest(centre) >= 0.5f;
            if (isGround && !landAtCentre) yield return $"{hex}: ground, but no land at its centre";
            else if (!isGround && !isCoastal && landAtCentre) yield return $"{hex}: open sea, but land at its centre";

            if (!isCoastal) continue;

            var within = Within(centre).ToArray();
            bool hasShore = within.Any(at => land.Nearest(at) >= 0.5f) && within.Any(at => land.Nearest(at) < 0.5f);
            if (!hasShore && !within.Any(at => shoals.Nearest(at) >= 0.5f)) yield return $"{hex}: coast, but neither shore nor shoal";
        }
    }

    /// <summary>Points all over the hex, as close together as the cells.</summary>
    static IEnumerable<Vector2> Within(Vector2 centre)
    {
        const float step = 1 / CellsPerUnit, half = Board.HexWidth / 2;
        for (float y = -10; y <= 10; y += step)
            for (float x = -half; x <= half; x += step)
                if (MathF.Abs(y) + MathF.Abs(x) / half * 5 <= 10) yield return centre + new Vector2(x, y);
    }
}
