namespace Zorvik.Engine;

/// <summary>
/// Small pictures and glyphs side by side on one large texture, or a few. What shares a texture is drawn in one call, so texts
/// between pictures cost nothing extra.
/// </summary>
/// <param name="arePainted">Whether the graphics card draws what lies on them, instead of getting it.</param>
sealed class Sheets(bool arePainted = false)
{
    /// <summary>Nearly all that a game shows fits on the first sheet: letters on one and signs on another take a call for each change
    /// between them, with 64 KB where software draws. What is painted, and the rest, seldom fill more than a small one.</summary>
    const int FirstSide = 2048, Side = 1024;

    /// <summary>A pixel of the smallest copy is made of a block of so many pixels across. Pictures keep to whole blocks.</summary>
    const int Block = 1 << Levels - 1;

    // Half-size copies mix neighbouring pixels. With this margin, a picture at a quarter of its size still shows itself alone.
    public const int Margin = 4;

    public const int Levels = 4;

    /// <summary>A point in the white field that every sheet has in its corner, for plain areas.</summary>
    public const float White = 4f / FirstSide;

    readonly List<Sheet> sheets = [];

    /// <summary>A place on a sheet with its margin, to give back when its content is no longer needed.</summary>
    public sealed record Slot(Pixels Pixels, int X, int Y, int Width, int Height);

    sealed class Sheet(int side, bool isPainted)
    {
        public readonly Pixels Pixels = new(side, side, Levels) { IsShared = true, IsTarget = isPainted };
        public readonly List<(int Top, int Height, int Used)> Shelves = [(0, Block, Block)];
        public readonly List<Slot> Free = [];
        public int Filled = Block;
    }

    /// <summary>Whether a picture is small enough to share a sheet.</summary>
    public static bool Takes(int width, int height) => width <= 512 && height <= 512 && width * height <= 256 * 256;

    /// <summary>How many clear pixels surround a glyph: enough to shrink it as far as it can be read.</summary>
    public static int GlyphMargin(int height) => 1 + height / 8;

    /// <summary>Any sheet, for what needs only <see cref="White"/>.</summary>
    public Pixels First => (sheets.Count > 0 ? sheets[0] : Open()).Pixels;

    /// <summary>Copies pixels to a free place. The margin around them repeats their edge, or stays empty for glyphs.</summary>
    public (Slot Slot, Patch Patch) Add(int width, int height, ReadOnlySpan<uint> pixels, bool isGlyph = false)
    {
        int margin = isGlyph ? GlyphMargin(height) : Margin;
        var slot = Find(width + 2 * margin, height + 2 * margin);
        Copy(slot, margin, width, height, pixels, isGlyph);
        return (slot, PatchOn(slot, margin, width, height));
    }

    /// <summary>A free place to paint on, with a margin that stays clear.</summary>
    public (Slot Slot, Patch Patch) Take(int width, int height)
    {
        var slot = Find(width + 2 * Margin, height + 2 * Margin);
        return (slot, PatchOn(slot, Margin, width, height));
    }

    public void Remove(Slot slot) => sheets.Find(s => s.Pixels == slot.Pixels)!.Free.Add(slot);

    static Patch PatchOn(Slot slot, int margin, int width, int height)
    {
        float left = slot.X + margin, top = slot.Y + margin, side = slot.Pixels.Width;
        return new(slot.Pixels, left / side, (top + height) / side, (left + width) / side, top / side);
    }

    Slot Find(int width, int height)
    {
        (width, height) = ((width + Block - 1) / Block * Block, (height + Block - 1) / Block * Block);
        foreach (var sheet in sheets)
            if (FindOn(sheet, width, height) is { } slot) return slot;
        return FindOn(Open(), width, height)!;
    }

    Sheet Open()
    {
        var sheet = new Sheet(sheets.Count == 0 && !arePainted ? FirstSide : Side, arePainted);
        sheets.Add(sheet);
        if (arePainted) return sheet;

        var corner = SparePixels.Take(Block * Block);
        corner.AsSpan().Fill(uint.MaxValue);
        sheet.Pixels.Add(new(0, 0, Block, Block, corner));
        return sheet;
    }

    static Slot? FindOn(Sheet sheet, int width, int height)
    {
        // The freed places come first, if not too much of them would be wasted.
        int free = sheet.Free.FindIndex(s => s.Width >= width && s.Height >= height && s.Width * s.Height <= width * height * 2);
        if (free >= 0)
        {
            var slot = sheet.Free[free];
            sheet.Free.RemoveAt(free);
            return slot;
        }

        for (int i = 0; i < sheet.Shelves.Count; i++)
        {
            var (top, shelfHeight, used) = sheet.Shelves[i];
            if (height > shelfHeight || height * 4 < shelfHeight * 3 || used + width > sheet.Pixels.Width) continue;

            sheet.Shelves[i] = (top, shelfHeight, used + width);
            return new(sheet.Pixels, used, top, width, height);
        }

        if (sheet.Filled + height > sheet.Pixels.Height) return null;

        sheet.Shelves.Add((sheet.Filled, height, width));
        sheet.Filled += height;
        return new(sheet.Pixels, 0, sheet.Filled - height, width, height);
    }

    static void Copy(Slot slot, int margin, int width, int height, ReadOnlySpan<uint> pixels, bool isGlyph)
    {
        var part = SparePixels.Take(slot.Width * slot.Height);
        for (int y = 0; y < slot.Height; y++)
        {
            var row = part.AsSpan(y * slot.Width, slot.Width);
            if (isGlyph && (y < margin || y >= margin + height))
            {
                row.Clear();
                continue;
            }

            var source = pixels.Slice(Math.Clamp(y - margin, 0, height - 1) * width, width);
            source.CopyTo(row[margin..]);
            row[..margin].Fill(isGlyph ? 0 : source[0]);
            row[(margin + width)..].Fill(isGlyph ? 0 : source[^1]);
        }

        slot.Pixels.Add(new(slot.X, slot.Y, slot.Width, slot.Height, part));
    }
}
