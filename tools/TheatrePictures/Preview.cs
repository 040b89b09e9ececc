/*
 * Renders one JPEG by reading back the tiles listed in pictures.json and laying water, map, names
 * and the hex grid over one another, in that order. Draw turns the camera height into a Frame,
 * which the later steps share to get from board units to pixels. DrawPicture chooses the level of
 * detail and starts DrawTile on the coarsest tiles; that descends to finer ones and calls Load
 * only for what it draws itself. The painted pictures must be there before a Preview is
 * constructed, since the index is read then.
 */
using System.Numerics;
using System.Text.Json;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>Puts a theatre's finished pictures together as the game does, seen straight from above.</summary>
sealed class Preview(string folder, Geography geography, IReadOnlyList<PlacedName> placed)
{
    const int Width = 1920, Height = 1080;

    /// <summary>
    /// Web defaults match the camelCase keys of the JSON to the properties of Picture. Without the
    /// index the constructor fails, not Draw.
    /// </summary>
    readonly Dictionary<string, Picture> pictures = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, Picture>>>(
        File.ReadAllBytes(Path.Combine(folder, "pictures.json")), new JsonSerializerOptions(JsonSerializerDefaults.Web))!["pictures"];

    /// <param name="cameraHeight">50 to 200 board units, with a field of view of 60° from top to bottom.</param>
    public void Draw(PictureNames names, Vector2 centre, float cameraHeight, bool night, string file)
    {
        // Half the visible height is cameraHeight times tan 30°, and the picture's height spans
        // twice that. At height 100 this is 1080 / 115.5, about 9.35 pixels a unit.
        float pixelsPerUnit = Height / (2 * cameraHeight * MathF.Tan(MathF.PI / 6));
        var frame = new Frame(centre.X - Width / 2f / pixelsPerUnit, centre.Y + Height / 2f / pixelsPerUnit, pixelsPerUnit, Width, Height);
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);

        // The rows give red, green, blue and alpha. Day drops red and keeps the rest; night leaves
        // 0.075 of red and 0.6 of green and blue.
        using var tint = SKColorFilter.CreateColorMatrix(night
            ? [0.075f, 0, 0, 0, 0, 0, 0.6f, 0, 0, 0, 0, 0, 0.6f, 0, 0, 0, 0, 0, 1, 0]
            : [0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0]);
        DrawPicture(canvas, frame, names.Water, tint);
        DrawPicture(canvas, frame, names.Map, null);
        var written = placed.Where(name => cameraHeight > 80 || !name.IsLargePrint);
        if (new NamePainter(written, night).Paint(frame) is { } tile) canvas.DrawBitmap(tile.Colour, 0, 0);
        DrawHexes(canvas, frame);

        using var data = bitmap.Encode(SKEncodedImageFormat.Jpeg, 92);
        File.WriteAllBytes(file, data.ToArray());
    }

    void DrawPicture(SKCanvas canvas, Frame frame, string name, SKColorFilter? tint)
    {
        if (!pictures.TryGetValue(name, out var picture)) return;

        // A level may fall short of the screen by a fifth: at 9.35 pixels a unit the limit is
        // 7.48, so 8 is taken rather than 16. If none reaches the limit, the last and finest
        // serves.
        int wanted = Array.FindIndex(picture.Levels, level => level.PixelsPerUnit >= 0.8f * frame.PixelsPerUnit);
        if (wanted < 0) wanted = picture.Levels.Length - 1;
        using var paint = new SKPaint { ColorFilter = tint };
        foreach (string tile in picture.Levels[0].Tiles)
        {
            int[] at = [.. tile.Split('-').Select(int.Parse)];
            DrawTile(canvas, frame, name, picture, 0, wanted, at[0], at[1], paint);
        }
    }

    /// <summary>A finer tile where there is one, else that quarter of this one.</summary>
    void DrawTile(SKCanvas canvas, Frame frame, string name, Picture picture, int level, int wanted, int column, int row, SKPaint paint)
    {
        var bounds = TileBounds(picture, level, column, row);
        if (!bounds.IntersectsWith(frame.Bounds)) return;

        // Quarters go west to east, then north to south: tile 1-0 yields 2-0, 3-0, 2-1 and 3-1.
        // Those with a finer tile are drawn by recursion; the others are collected for this tile
        // to fill.
        var quarters = new List<(int Column, int Row)>();
        if (level < wanted)
            for (int i = 0; i < 4; i++)
            {
                var quarter = (2 * column + i % 2, 2 * row + i / 2);
                if (picture.Levels[level + 1].Tiles.Contains($"{quarter.Item1}-{quarter.Item2}"))
                    DrawTile(canvas, frame, name, picture, level + 1, wanted, quarter.Item1, quarter.Item2, paint);
                else
                    quarters.Add(quarter);
            }
        // Finer tiles cover the whole area, so this one need not be decoded.
        if (level < wanted && quarters.Count == 0) return;

        using var image = Load(name, picture, level, column, row);
        canvas.Save();
        // Without this clip the coarse tile would paint over the finer ones drawn just before.
        if (level < wanted)
        {
            using var clip = new SKPath();
            foreach (var quarter in quarters)
                clip.AddRect(ToScreen(frame, TileBounds(picture, level + 1, quarter.Column, quarter.Row)));
            canvas.ClipPath(clip);
        }
        canvas.DrawImage(image, ToScreen(frame, bounds), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None), paint);
        canvas.Restore();
    }

    /// <summary>
    /// Top holds the southern and Bottom the northern edge, because y grows northward; so the
    /// height stays positive, as IntersectsWith needs. With 512 pixels at 2 a unit, row 1 reaches
    /// from 256 to 512 units south of the rectangle's northern edge.
    /// </summary>
    static SKRect TileBounds(Picture picture, int level, int column, int row)
    {
        var (scale, size) = (picture.Levels[level].PixelsPerUnit, picture.Levels[level].TileSize);
        float west = picture.Rectangle[0] + column * size[0] / scale, north = picture.Rectangle[3] - row * size[1] / scale;
        return new(west, north - size[1] / scale, west + size[0] / scale, north);
    }

    static SKRect ToScreen(Frame frame, SKRect board)
    {
        var corner = frame.ToPixel(new(board.Left, board.Bottom));
        return SKRect.Create(corner.X, corner.Y, board.Width * frame.PixelsPerUnit, board.Height * frame.PixelsPerUnit);
    }

    SKImage Load(string name, Picture picture, int level, int column, int row)
    {
        string file = Path.Combine(folder, name, $"{picture.Levels[level].PixelsPerUnit}", $"{column}-{row}.");
        // Unpremultiplied, so that the opacity can be replaced below without rescaling the
        // colours.
        using var colour = SKBitmap.Decode(file + picture.Colour, new SKImageInfo(picture.Levels[level].TileSize[0], picture.Levels[level].TileSize[1], SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (picture.Coverage != null)
        {
            using var coverage = SKBitmap.Decode(file + picture.Coverage);
            var pixels = colour.GetPixelSpan();
            var alphas = coverage.GetPixelSpan();
            unsafe
            {
                // The first byte of a coverage pixel becomes the alpha of the colour pixel at the
                // same index, so both pictures must have the same size.
                fixed (byte* target = pixels)
                    for (int i = 0; i < pixels.Length / 4; i++)
                        target[4 * i + 3] = alphas[i * coverage.BytesPerPixel];
            }
        }
        return SKImage.FromBitmap(colour);
    }

    void DrawHexes(SKCanvas canvas, Frame frame)
    {
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.2f, Color = SKColors.White.WithAlpha(90) };
        using var number = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(200) };
        using var counter = new SKPaint { IsAntialias = true, Color = new SKColor(235, 235, 225, 200) };
        using var font = new SKFont(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "NotoSans-Regular.ttf")), 1.9f * frame.PixelsPerUnit);
        var bases = geography.Places.Where(place => place.Hex > 0).Select(place => place.Hex).ToHashSet();
        foreach (int hex in geography.Board.Hexes)
        {
            var centre = geography.Board.Centre(hex);
            using var outline = new SKPath();
            // The angles start at north and go clockwise in steps of 60°, so one corner lies 10
            // units straight above the centre.
            outline.AddPoly([.. Enumerable.Range(0, 6).Select(i => Screen(centre + 10 * new Vector2(MathF.Sin(i * MathF.PI / 3), MathF.Cos(i * MathF.PI / 3))))]);
            canvas.DrawPath(outline, line);
            var label = Screen(centre + new Vector2(0, 6.5f));
            canvas.DrawText($"{hex}", label.X, label.Y, SKTextAlign.Center, font, number);
            if (bases.Contains(hex))
                canvas.DrawRect(SKRect.Create(Screen(centre + new Vector2(-5, 5)), new SKSize(10 * frame.PixelsPerUnit, 10 * frame.PixelsPerUnit)), counter);
        }

        SKPoint Screen(Vector2 board)
        {
            var pixel = frame.ToPixel(board);
            return new(pixel.X, pixel.Y);
        }
    }
}
