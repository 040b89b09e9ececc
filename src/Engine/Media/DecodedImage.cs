using System.Runtime.InteropServices;
using StbImageSharp;

namespace Zorvik.Engine;

/// <summary>The bytes of an image as its decoder leaves them: row by row from the top. They lie outside of the managed memory. There,
/// the many tiles of a flight over a map would pile up until the next collection.</summary>
sealed unsafe class DecodedImage : IDisposable
{
    byte* bytes;

    DecodedImage(byte* bytes, int width, int height, int colours)
    {
        this.bytes = bytes;
        Width = width;
        Height = height;
        Colours = colours;
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>How many bytes a pixel has.</summary>
    public int Colours { get; }

    public ReadOnlySpan<byte> Bytes => new(bytes, bytes == null ? 0 : Width * Height * Colours);

    /// <exception cref="InvalidDataException">It is damaged, or no image at all.</exception>
    public static DecodedImage Read(Stream file, ColorComponents colours)
    {
        int width, height, original;
        byte* bytes = StbImage.stbi__load_and_postprocess_8bit(new(file), &width, &height, &original, (int)colours);
        return bytes == null ? throw new InvalidDataException(StbImage.stbi__g_failure_reason) : new(bytes, width, height, (int)colours);
    }

    public void Dispose()
    {
        Marshal.FreeHGlobal((nint)bytes);
        bytes = null;
    }
}
