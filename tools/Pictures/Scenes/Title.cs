using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Brass letters between two lines, with a compass star: a transparent picture.</summary>
static class Title
{
    public static SKData Draw(string text, string fontFile)
    {
        const int Wide = 1200, High = 300;
        using var picture = new SKBitmap(Wide, High);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        using var face = SKTypeface.FromFile(fontFile) ?? throw new FileNotFoundException($"There is no font {fontFile}.");
        using var font = new SKFont(face, 148) { Edging = SKFontEdging.Antialias, Subpixel = true };
        const float Gap = 22;
        float wide = text.Sum(letter => font.MeasureText(letter.ToString()) + Gap) - Gap, left = (Wide - wide) / 2;
        using var letters = new SKPath();
        float x = left;
        foreach (char letter in text)
        {
            using var outline = font.GetTextPath(letter.ToString(), new SKPoint(x, 196));
            letters.AddPath(outline);
            x += font.MeasureText(letter.ToString()) + Gap;
        }
        SKPath ornament = new();
        float middle = Wide / 2f;
        foreach (float y in new[] { 52f, 236f })
        {
            // The line is open in the middle, for the star above and a lozenge below.
            ornament.AddRect(new SKRect(left, y, middle - 44, y + 3));
            ornament.AddRect(new SKRect(middle + 44, y, left + wide, y + 3));
        }
        for (int point = 0; point < 16; point++)
        {
            var (s, c) = MathF.SinCos(point * MathF.Tau / 16);
            float reach = point % 4 == 0 ? 32 : point % 2 == 0 ? 19 : 6.5f;
            if (point == 0) ornament.MoveTo(middle + s * reach, 53.5f - c * reach); else ornament.LineTo(middle + s * reach, 53.5f - c * reach);
        }
        ornament.Close();
        ornament.AddPoly([new(middle - 16, 237.5f), new(middle, 229), new(middle + 16, 237.5f), new(middle, 246)]);
        letters.AddPath(ornament);

        using var shade = new SKPaint { Color = SKColor.Parse("#0c151d").WithAlpha(170), IsAntialias = true,
            ImageFilter = SKImageFilter.CreateBlur(7, 7) };
        canvas.Save();
        canvas.Translate(0, 4);
        canvas.DrawPath(letters, shade);
        canvas.Restore();
        using var brass = new SKPaint { IsAntialias = true };
        brass.Shader = SKShader.CreateLinearGradient(new(0, 40), new(0, 250),
            [SKColor.Parse("#f3dca4"), SKColor.Parse("#d9ac5c"), SKColor.Parse("#b98a42"), SKColor.Parse("#dcb469")],
            [0, 0.45f, 0.72f, 1], SKShaderTileMode.Clamp);
        canvas.DrawPath(letters, brass);
        return picture.Encode(SKEncodedImageFormat.Png, 100);
    }
}
