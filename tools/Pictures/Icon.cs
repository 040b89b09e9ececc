using System.Buffers.Binary;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>What stands for the program in its window's frame, in the task bar and among files, as each system wants it.</summary>
static class Icon
{
    const int Side = 64;

    /// <param name="folder">That of the program, <c>src/Desktop</c>.</param>
    public static void Paint(string folder)
    {
        string packages = Directory.CreateDirectory(Path.Combine(folder, "Packages")).FullName;
        PaintBitmap(Path.Combine(folder, "Icon.bmp"));
        PaintForWindows(Path.Combine(folder, "Icon.ico"));
        PaintForMac(Path.Combine(packages, "Quorvane.icns"));
        File.WriteAllBytes(Path.Combine(packages, "Quorvane.png"), Png(256));
    }

    /// <summary>A bitmap of Windows: the library beneath the window reads no other icon.</summary>
    static void PaintBitmap(string file)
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

    static void PaintForWindows(string file)
    {
        const int Header = 6, Entry = 16;
        int[] sides = [256, 64, 48, 32, 16];
        byte[][] pictures = [.. sides.Select(Png)];
        using var writer = new BinaryWriter(File.Create(file));
        foreach (short word in (short[])[0, 1, (short)sides.Length]) writer.Write(word);
        for (int i = 0, offset = Header + Entry * sides.Length; i < sides.Length; offset += pictures[i++].Length)
        {
            foreach (byte side in (byte[])[(byte)sides[i], (byte)sides[i], 0, 0]) writer.Write(side); // 256 is written as 0.
            foreach (short word in (short[])[1, 32]) writer.Write(word);
            foreach (int number in (int[])[pictures[i].Length, offset]) writer.Write(number);
        }
        foreach (byte[] picture in pictures) writer.Write(picture);
    }

    static void PaintForMac(string file)
    {
        (string Name, int Side)[] kinds = [("icp4", 16), ("icp5", 32), ("ic07", 128), ("ic08", 256), ("ic09", 512)];
        var pictures = kinds.Select(kind => (kind.Name, Png: Png(kind.Side))).ToList();
        using var writer = new BinaryWriter(File.Create(file));
        void Write(string name, int length)
        {
            Span<byte> number = stackalloc byte[4];
            BinaryPrimitives.WriteInt32BigEndian(number, length + 8);
            writer.Write([.. name.Select(letter => (byte)letter), .. number]);
        }
        Write("icns", pictures.Sum(picture => picture.Png.Length + 8));
        foreach (var (name, png) in pictures)
        {
            Write(name, png.Length);
            writer.Write(png);
        }
    }

    static byte[] Png(int side)
    {
        using var drawn = Sign.Paint(Output.Text("Icon.svg"), side);
        using var packed = drawn.Encode(SKEncodedImageFormat.Png, 100);
        return packed.ToArray();
    }
}
