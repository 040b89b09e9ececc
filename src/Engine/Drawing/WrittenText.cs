using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A text that is written on the window, and what of it can be seen. Places are in pixels of the window.</summary>
public sealed class WrittenText
{
    /// <summary>Neighbouring letters may touch by so much.</summary>
    const float Touch = 1;

    readonly List<Rect> seen;

    internal WrittenText(Component by, TextBlock text, IEnumerable<Rect> letters, Rect clip)
    {
        (By, Text, Lines, IsShortened, Clip) = (by, text.Shown, text.Lines, text.IsShortened, clip);
        seen = [.. letters];
        if (seen.Count > 0) Area = Around(seen);
        seen.RemoveAll(letter => !clip.Contains(letter.Centre));
    }

    public Component By { get; }

    /// <summary>Without its tags.</summary>
    public string Text { get; }

    /// <summary>What stands on each line, with the blank or the end of a paragraph behind it.</summary>
    public IReadOnlyList<string> Lines { get; }

    /// <summary>Whether a part is missing, in whose place stands an ellipsis.</summary>
    public bool IsShortened { get; }

    /// <summary>What all of its letters take, seen or not.</summary>
    public Rect Area { get; }

    /// <summary>Outside of this, nothing of it is seen.</summary>
    public Rect Clip { get; }

    /// <summary>Whether any of it is.</summary>
    public bool IsSeen => seen.Count > 0;

    /// <summary>Whether seen letters of both lie over each other.</summary>
    public bool Meets(WrittenText other) =>
        Area.Overlaps(other.Area) && seen.Exists(letter => other.seen.Exists(letter.Inset(Touch).Overlaps));

    /// <summary>Something lies in front from now on.</summary>
    internal void Cover(Rect area)
    {
        if (area.Overlaps(Area)) seen.RemoveAll(letter => area.Contains(letter.Centre));
    }

    static Rect Around(List<Rect> letters)
    {
        float left = letters.Min(letter => letter.X), bottom = letters.Min(letter => letter.Y);
        return new(left, bottom, letters.Max(letter => letter.Right) - left, letters.Max(letter => letter.Top) - bottom);
    }
}

/// <summary>Notes what is written on the window while it is drawn, and what comes to lie over it.</summary>
sealed class Reader
{
    /// <summary>Less than that is a shade, or comes and goes.</summary>
    const float LeastOpacity = 0.85f;

    public List<WrittenText> Texts { get; } = [];

    /// <summary>Whose drawing it is.</summary>
    public Component? By { get; set; }

    public void Write(TextBlock text, IEnumerable<Rect> letters, Rect clip, float opacity)
    {
        if (opacity >= LeastOpacity) Texts.Add(new(By!, text, letters, clip));
    }

    public void Cover(Rect area, float opacity)
    {
        if (opacity < LeastOpacity) return;

        foreach (var text in Texts) text.Cover(area);
    }
}
