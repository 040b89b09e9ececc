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

    /// <summary>Leaves 32 steps of each channel: nobody sees it in letters and edges, and PNG stores half as much.</summary>
    public static void Posterise(SKBitmap bitmap)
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
