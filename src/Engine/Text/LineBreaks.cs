namespace Zorvik.Engine;

/// <summary>Where a line of text may end.</summary>
static class LineBreaks
{
    // Small kana and closing marks cling to what stands before them, opening brackets to what follows.
    const string NeverFirst = "、。，．・：；？！）」』】〉》〕］｝”’ー々ゝゞヽヾぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥％℃,.:;?!)]}%";
    const string NeverLast = "（「『【〈《〔［｛“‘([{$¥￥";

    /// <summary>Whether the character belongs to Chinese or Japanese writing, which has no blanks between words.</summary>
    public static bool IsIdeograph(int character) => character
        is >= 0x2e80 and < 0xa000
        or >= 0xf900 and < 0xfb00
        or >= 0xfe30 and < 0xfe50
        or >= 0xff00 and < 0xffef
        or >= 0x20000 and < 0x40000;

    /// <summary>Whether a line may end after the first of two neighbours.</summary>
    public static bool Between(int first, int second)
    {
        if (second is ' ' or '\n') return false;
        if (first is ' ' or '\t') return true;
        if (Holds(NeverFirst, second) || Holds(NeverLast, first)) return false;
        if (IsIdeograph(first) || IsIdeograph(second)) return true;

        // "Task-force" may be parted after its hyphen, "-5" may not.
        return first is '-' or '–' or '—' && !char.IsDigit((char)second);
    }

    static bool Holds(string characters, int character) => character < 0x10000 && characters.Contains((char)character);
}
