using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>The pictures of a folder with their names, to be looked at side by side before they are kept.</summary>
static class Sheet
{
    const int Width = 1920, Gap = 8, TextHeight = 18;

    /// <param name="cell">How wide each picture is shown.</param>
    public static void Paint(string folder, string output, int cell, string[] names)
    {
        string[] files = [.. Directory.GetFiles(folder).Where(IsWanted).Order(StringComparer.Ordinal)];
        int columns = Width / (cell + Gap), rows = (files.Length + columns - 1) / columns;
        int height = files.Length == 0 ? 1 : (int)files.Max(Height) + Gap + TextHeight;

        using var sheet = new SKBitmap(Width, Math.Max(1, rows * height));
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.Default, 11);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        canvas.Clear(SKColor.Parse("#7f9fb3"));
        for (int i = 0; i < files.Length; i++)
        {
            float x = Gap + i % columns * (cell + Gap), y = Gap + i / columns * height;
            using var picture = SKImage.FromEncodedData(files[i]);
            canvas.DrawImage(picture, new SKRect(x, y, x + cell, y + Height(files[i])), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.DrawText(Path.GetFileNameWithoutExtension(files[i]), x, y + height - Gap - 4, font, ink);
        }
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(output);
        png.SaveTo(file);

        bool IsWanted(string file) =>
            Path.GetExtension(file) is ".png" or ".jpg" && (names.Length == 0 || names.Any(Path.GetFileName(file).StartsWith));

        float Height(string file)
        {
            using var codec = SKCodec.Create(file);
            return (float)cell * codec.Info.Height / codec.Info.Width;
        }
    }
}
