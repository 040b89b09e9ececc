using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

static class Pixels
{
    /// <summary>Writes an opaque colour (0 to 255). The chance decides between two neighbouring steps: no bands.</summary>
    public static void Write(nint pixel, Vector3 colour, float chance)
    {
        var stepped = Vector3.Clamp(colour + new Vector3(chance), Vector3.Zero, new(255));
        uint value = (uint)stepped.X | (uint)stepped.Y << 8 | (uint)stepped.Z << 16 | 0xFF000000;
        unsafe { Unsafe.Write((void*)pixel, value); }
    }

    /// <summary>Writes a JPEG of that quality, or a PNG without one; the file gets its ending here.</summary>
    /// <param name="isSoft">Whether the PNG has wide veils, in which fewer colours would show as bands.</param>
    public static void Save(SKBitmap bitmap, string file, int? jpegQuality, bool isSoft = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (jpegQuality == null && !isSoft) Posterise(bitmap);
        using var pixels = bitmap.PeekPixels();
        using var data = jpegQuality is int quality
            ? pixels.Encode(new SKJpegEncoderOptions(quality, SKJpegEncoderDownsample.Downsample420, SKJpegEncoderAlphaOption.Ignore))
            : pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 9));
        File.WriteAllBytes(file + (jpegQuality == null ? ".png" : ".jpg"), data!.ToArray());
    }

    /// <summary>Leaves 32 steps of each channel: nobody sees it in letters and edges, and PNG stores half as much.</summary>
    static void Posterise(SKBitmap bitmap)
    {
        unsafe
        {
            foreach (ref byte channel in new Span<byte>((void*)bitmap.GetPixels(), bitmap.ByteCount))
                channel = (byte)((channel * 31 + 127) / 255 * 255 / 31);
        }
    }

    public static Vector3 Gradient((float At, Vector3 Colour)[] steps, float at)
    {
        if (at <= steps[0].At) return steps[0].Colour;

        for (int i = 1; i < steps.Length; i++)
            if (at < steps[i].At)
                return Vector3.Lerp(steps[i - 1].Colour, steps[i].Colour, (at - steps[i - 1].At) / (steps[i].At - steps[i - 1].At));
        return steps[^1].Colour;
    }
}
