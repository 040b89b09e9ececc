using System.Numerics;
using System.Text.Json;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// A picture of a whole theatre. It lies in tiles of several sharpnesses, each twice as sharp as the one before and only where
/// there is more to see. What is drawn first is the coarsest; sharper tiles take its place as they arrive.
/// </summary>
sealed class TheatrePicture : IDisposable
{
    /// <summary>A tile may be enlarged by a third before a sharper one is worth its memory.</summary>
    const float EnoughSharpness = 0.75f;

    readonly record struct Spot(int Level, int Column, int Row);

    // As the list beside the pictures has them. The tiles are named "column-row", from the north-western one.
    sealed record Entry(float[] Rectangle, string Colour, Level[] Levels, string? Coverage = null);

    sealed record Level(float PixelsPerUnit, int[] TileSize, string[] Tiles);

    static readonly JsonSerializerOptions json =
        new(JsonSerializerDefaults.Web) { RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true };

    readonly Level[] levels;
    readonly Dictionary<Spot, MapTile> tiles = [];

    TheatrePicture(string folder, Entry entry, TileMemory memory)
    {
        if (entry is not { Rectangle: [var west, var south, var east, var north], Levels.Length: > 0 })
            throw new FormatException($"{folder} has no rectangle or no levels.");

        Area = new(west, south, east - west, north - south);
        levels = entry.Levels;
        for (int level = 0; level < levels.Length; level++)
        {
            if (levels[level].TileSize.Length != 2) throw new FormatException($"{folder} has tiles without a width and a height.");

            foreach (string name in levels[level].Tiles)
            {
                if (name.Split('-') is not [var column, var row]) throw new FormatException($"{folder} lists a tile {name}.");

                string file = PathUtil.Combine(folder, $"{levels[level].PixelsPerUnit}", name + ".");
                tiles[new(level, int.Parse(column), int.Parse(row))] =
                    new(memory, level, file + entry.Colour, entry.Coverage == null ? null : file + entry.Coverage);
            }
        }
    }

    /// <summary>What it covers of the board, with the centre of the south-western corner hex as (0, 0).</summary>
    public Rect Area { get; }

    /// <summary>Whether all that <see cref="Prepare"/> asked for is there.</summary>
    public bool IsReady => tiles.Values.All(tile => !tile.IsKept || tile.IsSettled);

    /// <summary>The picture of that name in a bundle; null, with a line in the log, when it is missing or its list is damaged.</summary>
    public static TheatrePicture? Open(string bundle, string name, TileMemory memory)
    {
        try
        {
            using var file = File.OpenRead(PathUtil.Combine(bundle, "pictures.json"));
            var pictures = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, Entry>>>(file, json)?.GetValueOrDefault("pictures");
            if (pictures?.GetValueOrDefault(name) is { } entry) return new(PathUtil.Combine(bundle, name), entry, memory);

            LogUtil.LogMessage($"{name} isn't among the pictures of {bundle}: the map is shown without it.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or FormatException)
        {
            LogUtil.LogMessage($"{name} not opened, the map is shown without it: {e.Message}");
        }

        return null;
    }

    /// <summary>Loads the coarsest tiles, so that no later view finds nothing.</summary>
    public void Prepare()
    {
        foreach (var (spot, tile) in tiles)
            if (spot.Level == 0) tile.Keep();
    }

    /// <param name="sight">Who looks, in the board's measures.</param>
    /// <param name="place">Where a rectangle of the board lies for the painter.</param>
    public void Draw(Painter painter, in MapSight sight, Func<Rect, Rect> place, Vector4 tint)
    {
        foreach (var (spot, tile) in tiles)
            if (spot.Level == 0 && Covered(spot).Overlaps(sight.Visible)) Draw(painter, sight, place, tint, spot, tile);
    }

    void Draw(Painter painter, in MapSight sight, Func<Rect, Rect> place, Vector4 tint, Spot spot, MapTile tile)
    {
        var area = Covered(spot);
        bool isSharp = spot.Level == levels.Length - 1
            || levels[spot.Level].PixelsPerUnit >= EnoughSharpness * sight.PixelsPerUnit(area);
        bool isThere = tile.Show();
        if (isSharp)
        {
            if (isThere) painter.Draw(tile.Picture, place(area), tint, PixelsOf(spot, tile.Picture!));
            return;
        }

        for (int quarter = 0; quarter < 4; quarter++)
        {
            int east = quarter & 1, south = quarter >> 1;
            var part = new Rect(area.X + east * area.Width / 2, area.Y + (1 - south) * area.Height / 2, area.Width / 2, area.Height / 2);
            if (!part.Overlaps(sight.Visible)) continue;

            var sharper = new Spot(spot.Level + 1, 2 * spot.Column + east, 2 * spot.Row + south);
            if (tiles.TryGetValue(sharper, out var next) && next.Show())
                Draw(painter, sight, place, tint, sharper, next);
            else if (isThere)
                painter.Draw(tile.Picture, place(part), tint, PixelsOf(spot, tile.Picture!, 2, east, south));
        }
    }

    public void Dispose()
    {
        foreach (var tile in tiles.Values) tile.Dispose();
    }

    /// <summary>Where a tile, or a part of it, is in its picture, which may end before it.</summary>
    /// <param name="parts">Into how many a side is divided.</param>
    Rect PixelsOf(Spot spot, Picture picture, int parts = 1, int east = 0, int south = 0)
    {
        float width = levels[spot.Level].TileSize[0] / (float)parts, height = levels[spot.Level].TileSize[1] / (float)parts;
        return new(east * width, picture.Height - (south + 1) * height, width, height);
    }

    Rect Covered(Spot spot)
    {
        var level = levels[spot.Level];
        float width = level.TileSize[0] / level.PixelsPerUnit, height = level.TileSize[1] / level.PixelsPerUnit;
        return new(Area.X + spot.Column * width, Area.Top - (spot.Row + 1) * height, width, height);
    }
}
