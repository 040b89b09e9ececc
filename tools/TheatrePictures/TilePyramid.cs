using System.Collections.Concurrent;
using System.Text.Json;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>One picture in the list that lies beside a theatre's pictures. Program.cs describes the list.</summary>
sealed record Picture(float[] Rectangle, string Colour, string? Coverage, Level[] Levels);

sealed record Level(float PixelsPerUnit, int[] TileSize, string[] Tiles);

/// <summary>What a painter hands over for one tile.</summary>
/// <param name="Coverage">How much of the tile below shows through, grey; null for pictures that need none.</param>
sealed record Tile(SKBitmap Colour, SKBitmap? Coverage = null) : IDisposable
{
    public void Dispose()
    {
        Colour.Dispose();
        Coverage?.Dispose();
    }
}

/// <summary>Paints a theatre's pictures tile by tile into a folder and lists them.</summary>
sealed class TilePyramid(string folder, float[] clip)
{
    public const int TileSize = 512;

    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = System.Text.Json.Serialization.JsonIgnoreCondition.WhenWritingNull,
    };

    readonly SortedDictionary<string, Picture> pictures = new(StringComparer.Ordinal);

    /// <summary>A picture without transparency, cut into tiles at two levels. The last tiles end with the picture.</summary>
    public void AddCut(string name, SKBitmap colour, float pixelsPerUnit)
    {
        using var half = colour.Resize(new SKSizeI((colour.Width + 1) / 2, (colour.Height + 1) / 2), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        pictures[name] = new(clip, "jpg", null, [Cut(half, pixelsPerUnit / 2), Cut(colour, pixelsPerUnit)]);

        Level Cut(SKBitmap whole, float pixelsPerUnit)
        {
            var tiles = new List<string>();
            for (int top = 0; top < whole.Height; top += TileSize)
                for (int left = 0; left < whole.Width; left += TileSize)
                {
                    using var part = new SKBitmap();
                    whole.ExtractSubset(part, SKRectI.Create(left, top, Math.Min(TileSize, whole.Width - left), Math.Min(TileSize, whole.Height - top)));
                    string tile = $"{left / TileSize}-{top / TileSize}";
                    Pixels.Save(part, Path.Combine(folder, name, $"{pixelsPerUnit}", tile), JpegQuality(pixelsPerUnit));
                    tiles.Add(tile);
                }
            return new(pixelsPerUnit, [TileSize, TileSize], [.. tiles]);
        }
    }

    /// <summary>
    /// A picture in tiles. Each level is twice as fine as the one before; a tile is asked for only when the coarser
    /// one that holds it exists. A painter answers null where it has nothing to add.
    /// </summary>
    public void AddTiled(string name, float[] levels, Func<Frame, Tile?> paint)
    {
        var painted = new List<Level>();
        string? colour = null, coverage = null;
        foreach (float pixelsPerUnit in levels)
        {
            var tiles = new ConcurrentBag<(int Column, int Row)>();
            Parallel.ForEach(Candidates(pixelsPerUnit, painted.LastOrDefault()), at =>
            {
                float span = TileSize / pixelsPerUnit;
                using var tile = paint(new(clip[0] + at.Column * span, clip[3] - at.Row * span, pixelsPerUnit, TileSize, TileSize));
                if (tile == null) return;

                tiles.Add(at);
                string file = Path.Combine(folder, name, $"{pixelsPerUnit}", $"{at.Column}-{at.Row}");
                Pixels.Save(tile.Colour, file, tile.Coverage == null ? null : JpegQuality(pixelsPerUnit));
                if (tile.Coverage != null) Pixels.Save(tile.Coverage, file, null);
                colour = tile.Coverage == null ? "png" : "jpg";
                coverage = tile.Coverage == null ? null : "png";
            });
            painted.Add(new(pixelsPerUnit, [TileSize, TileSize],
                [.. tiles.OrderBy(at => at.Row).ThenBy(at => at.Column).Select(at => $"{at.Column}-{at.Row}")]));
        }
        if (colour != null) pictures[name] = new(clip, colour, coverage, [.. painted]);
    }

    public void WriteList()
    {
        // One level a line, so that a change of the set can be read.
        string text = JsonSerializer.Serialize(new { pictures }, json).Replace("{\"pixelsPerUnit\"", "\n{\"pixelsPerUnit\"");
        File.WriteAllText(Path.Combine(folder, "pictures.json"), text + "\n");
    }

    IEnumerable<(int Column, int Row)> Candidates(float pixelsPerUnit, Level? coarser)
    {
        if (coarser is { } parent)
            return from tile in parent.Tiles
                   let at = tile.Split('-')
                   from corner in new[] { (0, 0), (1, 0), (0, 1), (1, 1) }
                   select (2 * int.Parse(at[0]) + corner.Item1, 2 * int.Parse(at[1]) + corner.Item2);

        float span = TileSize / pixelsPerUnit;
        return from row in Enumerable.Range(0, (int)MathF.Ceiling((clip[3] - clip[1]) / span))
               from column in Enumerable.Range(0, (int)MathF.Ceiling((clip[2] - clip[0]) / span))
               select (column, row);
    }

    static int JpegQuality(float pixelsPerUnit) => pixelsPerUnit switch { <= 2 => 92, <= 8 => 82, _ => 72 };
}
