using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>What stands for the program in its window's frame and in the task bar.</summary>
static class Icon
{
    const int Side = 64;

    /// <summary>As a bitmap of Windows: the library beneath the window reads no other icon.</summary>
    public static void Paint(string file)
    {
        using var picture = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        using (var drawn = Sign.Paint(Output.Text("Icon.svg"), Side)) drawn.ReadPixels(picture.Info, picture.GetPixels());

        const int FileHeader = 14, Header = 40;
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write("BM"u8);
        writer.Write(FileHeader + Header + picture.ByteCount);
        writer.Write(0);
        writer.Write(FileHeader + Header);

        writer.Write(Header);
        writer.Write(Side);
        writer.Write(-Side); // Rows from the top.
        writer.Write((short)1);
        writer.Write((short)(8 * picture.BytesPerPixel));
        writer.Write(new byte[Header - 16]);
        writer.Write(picture.GetPixelSpan());
    }
}
