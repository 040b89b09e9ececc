using System.Numerics;
using StbImageSharp;

namespace Zorvik.Engine;

/// <summary>
/// An image to draw. Its size is known at once, also without a window. Its pixels are decoded beside the main loop and given
/// back with <see cref="Dispose"/>.
/// </summary>
public sealed class Picture : IDisposable
{
    /// <summary>The widest and highest picture that is taken from outside.</summary>
    const int MostDownloadedPixels = 4096;

    readonly bool waits, hasOneSize;
    readonly Action<Painter>? paint;
    Func<uint[]?>? decode;
    bool isDamaged;
    object? paintings;
    Task<uint[][]?>? decoding;
    Sheets? sheets;
    Sheets.Slot? slot;
    Patch? patch;

    Picture(int width, int height, Func<uint[]?> decode, bool waits)
    {
        Width = width;
        Height = height;
        Filled = new(Vector2.Zero, Size);
        this.decode = decode;
        this.waits = waits;
        if (DecodesAhead) decoding = Task.Run(Decode);
    }

    Picture(int width, int height, Action<Painter> paint, bool hasOneSize)
    {
        this.hasOneSize = hasOneSize;
        Width = width;
        Height = height;
        Filled = new(Vector2.Zero, Size);
        this.paint = paint;
    }

    public int Width { get; }
    public int Height { get; }
    public Vector2 Size => new(Width, Height);

    /// <summary>Where there is something to see, in its pixels from the bottom left. The rest is neither kept nor drawn.</summary>
    internal Rect Filled { get; private set; }

    /// <summary>How much room it takes on the graphics card, with its smaller copies; in bytes. Less than thought before it is decoded.</summary>
    public long Memory => (long)(Filled.Width * Filled.Height) * 4 * 4 / 3;

    /// <summary>Whether its pixels are decoded. Asking starts that if nothing has yet.</summary>
    public bool IsReady => AreUnseen || paint != null || patch != null || (decoding ??= Task.Run(Decode)).IsCompleted;

    public bool IsReleased { get; private set; }

    /// <summary>Set while there is a window: a picture is decoded as soon as it is loaded. Without one, nobody may ever draw it.</summary>
    internal static bool DecodesAhead { get; set; }

    /// <summary>Set where nobody will look at what is drawn. Pictures from files then count as ready, are never decoded and show nothing.</summary>
    public static bool AreUnseen { get; set; }

    /// <summary>The picture in a PNG, JPEG, BMP or TGA file; null when it is missing or unreadable.</summary>
    /// <param name="waits">Whether the first drawing waits for the pixels. Else it shows nothing until they are there and, so that
    /// many at once don't hold up a frame, until it is their turn.</param>
    /// <param name="coverage">A file of the same size that says in shades of grey how opaque the picture is.</param>
    public static Picture? Load(string path, bool waits = true, string? coverage = null)
    {
        try
        {
            if (coverage != null && !File.Exists(coverage)) return null;

            using var file = new PictureFile(path);
            return ImageInfo.FromStream(file) is { Width: > 0, Height: > 0 } info
                ? new(info.Width, info.Height, () => Read(path, coverage), waits)
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>The picture in a file that was downloaded; null when it is damaged, or too large to be shown.</summary>
    public static Picture? Load(byte[] file)
    {
        try
        {
            using var header = new PictureBytes(file);
            if (ImageInfo.FromStream(header) is not { Width: > 0 and <= MostDownloadedPixels, Height: > 0 and <= MostDownloadedPixels }) return null;

            using var image = Decode(new PictureBytes(file), ColorComponents.RedGreenBlueAlpha);
            var pixels = Premultiplied(image.Bytes, image.Width, image.Height);
            return new(image.Width, image.Height, () => pixels, waits: true);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>A picture from its pixels: four bytes each for red, green, blue and alpha (not premultiplied), rows from the top.</summary>
    public static Picture FromPixels(int width, int height, byte[] rgba) => FromPixels(width, height, () => rgba);

    /// <summary>A picture whose pixels are computed beside the main loop.</summary>
    public static Picture FromPixels(int width, int height, Func<byte[]> rgba, bool waits = true) =>
        new(width, height, () => Premultiplied(rgba(), width, height), waits);

    /// <summary>A picture that is itself drawn, once, before it is first shown. Its bottom left corner is the painter's origin.</summary>
    /// <param name="hasOneSize">Whether it is never shown smaller. The copies for that take long to make for a whole window.</param>
    public static Picture Painted(int width, int height, Action<Painter> paint, bool hasOneSize = false) => new(width, height, paint, hasOneSize);

    /// <summary>Has a painted picture drawn anew before it is next shown.</summary>
    public void Repaint() => paintings = null;

    /// <summary>Gives the memory back. Drawing the picture from now on shows nothing.</summary>
    public void Dispose()
    {
        if (IsReleased) return;

        IsReleased = true;
        if (slot != null) sheets!.Remove(slot);
        if (patch is { Pixels: { IsShared: false } own }) own.Release();
        patch = null;
        if (decoding is { IsCompletedSuccessfully: true, Result: { } copies }) Array.ForEach(copies, SparePixels.Give);
        decoding = null;
    }

    /// <summary>Where the pixels are, or null while there is nothing to show.</summary>
    internal Patch? Find(Painter painter)
    {
        if (paint != null) return FindPainted(painter, paint);
        if (patch != null || IsReleased || isDamaged || AreUnseen) return patch;

        decoding ??= Task.Run(Decode);
        if (!waits && !(decoding.IsCompleted && (decoding.Result == null || painter.Admits(Width * Height))))
        {
            painter.Postpone();
            return null;
        }

        var copies = decoding.Result;
        decoding = null;
        if (copies == null)
        {
            isDamaged = true;
        }
        else if (Sheets.Takes(Width, Height))
        {
            (slot, patch) = (sheets = painter.Sheets).Add(Width, Height, copies[0]);
            SparePixels.Give(copies[0]);
        }
        else
        {
            patch = Whole(new((int)Filled.Width, (int)Filled.Height, copies.Length) { Copies = copies });
        }

        return patch;
    }

    /// <summary>The whole picture, of which the texture has only what is filled: around that, it repeats its clear edge.</summary>
    Patch Whole(Pixels filled) => Patch.Whole(filled).Part(
        -Filled.X / Filled.Width, -Filled.Y / Filled.Height, (Width - Filled.X) / Filled.Width, (Height - Filled.Y) / Filled.Height);

    /// <summary>The same for a painted picture. Small ones share a texture.</summary>
    Patch? FindPainted(Painter painter, Action<Painter> paint)
    {
        if (IsReleased) return null;

        if (patch == null && Sheets.Takes(Width, Height)) (slot, patch) = (sheets = painter.PaintedSheets).Take(Width, Height);

        // A sheet can't be read while another picture is painted on it. This frame may still show the old place, so that isn't given back.
        if (patch == null || patch is { Pixels: { IsShared: true } sheet } && sheet == painter.Target)
        {
            paintings = null;
            patch = Patch.Whole(new(Width, Height, hasOneSize ? 1 : Pixels.AllLevels(Width, Height)) { IsTarget = true });
        }

        if (paintings != painter.Paintings)
        {
            paintings = painter.Paintings;
            painter.Paint(patch.Value, paint);
        }

        return patch;
    }

    uint[][]? Decode()
    {
        if (DecodeWhole() is not { } pixels) return null;

        if (Sheets.Takes(Width, Height)) return [pixels];

        Filled = FindFilled(pixels);
        return Pixels.CopiesOf((int)Filled.Width, (int)Filled.Height, Crop(pixels));
    }

    Rect FindFilled(uint[] pixels)
    {
        // The smaller copies spread what they show. In whole blocks, each of their pixels has all that it is made of.
        const int Margin = 16, Block = 16;
        int left = Width, right = 0, top = Height, bottom = 0;
        for (int row = 0; row < Height; row++)
        {
            var line = pixels.AsSpan(row * Width, Width);
            int first = line.IndexOfAnyExcept(0u);
            if (first < 0) continue;

            (left, right) = (Math.Min(left, first), Math.Max(right, line.LastIndexOfAnyExcept(0u) + 1));
            (top, bottom) = (Math.Min(top, row), row + 1);
        }

        // A picture without anything in it is as good as its first block.
        if (left > right) (left, right, top, bottom) = (0, 0, 0, 0);
        (left, top) = (Math.Max(0, left - Margin) / Block * Block, Math.Max(0, top - Margin) / Block * Block);
        (right, bottom) = (Outwards(right, Width), Outwards(bottom, Height));
        return new(left, Height - bottom, right - left, bottom - top);

        static int Outwards(int edge, int end) => Math.Min(end, (edge + Margin + Block - 1) / Block * Block);
    }

    /// <summary>Leaves only what is filled.</summary>
    uint[] Crop(uint[] pixels)
    {
        if (Filled.Size == Size) return pixels;

        int width = (int)Filled.Width, height = (int)Filled.Height, top = Height - (int)Filled.Top;
        var filled = SparePixels.Take(width * height);
        for (int row = 0; row < height; row++)
            pixels.AsSpan((top + row) * Width + (int)Filled.X, width).CopyTo(filled.AsSpan(row * width));
        SparePixels.Give(pixels);
        return filled;
    }

    uint[]? DecodeWhole()
    {
        // Whatever it was made from needn't stay in memory.
        var decodeOnce = Interlocked.Exchange(ref decode, null);
        if (IsReleased) return null;

        try
        {
            return decodeOnce?.Invoke();
        }
        catch (Exception e)
        {
            EngineLog.Write(e);
            return null;
        }
    }

    static uint[] Read(string path, string? coverage)
    {
        using var image = Decode(new PictureFile(path), ColorComponents.RedGreenBlueAlpha);
        if (coverage == null) return Premultiplied(image.Bytes, image.Width, image.Height);

        using var shades = Decode(new PictureFile(coverage), ColorComponents.Grey);
        if (shades.Width != image.Width || shades.Height != image.Height) throw new InvalidDataException($"{coverage} has another size than its picture.");

        return Premultiplied(image.Bytes, image.Width, image.Height, shades.Bytes);
    }

    static DecodedImage Decode(Stream file, ColorComponents colours)
    {
        using (file) return DecodedImage.Read(file, colours);
    }

    /// <param name="coverage">How opaque each pixel is, in place of its own alpha.</param>
    static uint[] Premultiplied(ReadOnlySpan<byte> rgba, int width, int height, ReadOnlySpan<byte> coverage = default)
    {
        if (rgba.Length != width * height * 4)
            throw new ArgumentException($"{width} × {height} pixels take {width * height * 4} bytes, not {rgba.Length}.");

        var pixels = SparePixels.Take(width * height);
        for (int i = 0; i < width * height; i++)
        {
            uint alpha = coverage.IsEmpty ? rgba[i * 4 + 3] : coverage[i];
            pixels[i] = alpha << 24 | Part(rgba[i * 4 + 2]) << 16 | Part(rgba[i * 4 + 1]) << 8 | Part(rgba[i * 4]);

            uint Part(uint colour) => (colour * alpha + 127) / 255;
        }

        return pixels;
    }
}
