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

    /// <summary>What is about as high stands side by side.</summary>
    sealed class Shelf(int top, int height)
    {
        public readonly int Top = top;
        public int Height = height, Used, Slots;

        public bool IsEmpty => Slots == 0;

        public bool Suits(int height) => height <= Height && height * 4 >= Height * 3;
    }

    sealed class Sheet(int side, bool isPainted)
    {
        public readonly Pixels Pixels = new(side, side, Levels) { IsShared = true, IsTarget = isPainted };

        /// <summary>From the top. Where nothing is yet, or no longer, is one empty shelf.</summary>
        public readonly List<Shelf> Shelves = [new(0, side)];
        public readonly List<Slot> Free = [];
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

    public void Remove(Slot slot)
    {
        slot.Pixels.Forget(slot.X, slot.Y);
        var sheet = sheets.Find(s => s.Pixels == slot.Pixels)!;
        int i = sheet.Shelves.FindIndex(shelf => shelf.Top == slot.Y);
        var shelf = sheet.Shelves[i];
        sheet.Free.Add(slot);
        if (--shelf.Slots > 0) return;

        sheet.Free.RemoveAll(free => free.Y == shelf.Top);
        shelf.Used = 0;
        if (i + 1 < sheet.Shelves.Count && sheet.Shelves[i + 1].IsEmpty) Join(i);
        if (i > 0 && sheet.Shelves[i - 1].IsEmpty) Join(i - 1);

        void Join(int upper)
        {
            sheet.Shelves[upper].Height += sheet.Shelves[upper + 1].Height;
            sheet.Shelves.RemoveAt(upper + 1);
        }
    }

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

        var corner = FindOn(sheet, Block, Block)!;
        var white = SparePixels.Take(Block * Block);
        white.AsSpan().Fill(uint.MaxValue);
        sheet.Pixels.Add(new(corner.X, corner.Y, Block, Block, white));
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
            sheet.Shelves.Find(shelf => shelf.Top == slot.Y)!.Slots++;
            return slot;
        }

        if (sheet.Shelves.Find(shelf => !shelf.IsEmpty && shelf.Suits(height) && shelf.Used + width <= sheet.Pixels.Width) is { } begun) return PutOn(begun);

        int i = sheet.Shelves.FindIndex(shelf => shelf.IsEmpty && shelf.Height >= height);
        if (i < 0) return null;

        var empty = sheet.Shelves[i];
        if (empty.Height > height) sheet.Shelves.Insert(i + 1, new(empty.Top + height, empty.Height - height));
        empty.Height = height;
        return PutOn(empty);

        Slot PutOn(Shelf shelf)
        {
            shelf.Slots++;
            shelf.Used += width;
            return new(sheet.Pixels, shelf.Used - width, shelf.Top, width, height);
        }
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
