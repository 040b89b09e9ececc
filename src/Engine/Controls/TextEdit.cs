using System.Globalization;
using System.Text;

namespace Zorvik.Engine;

/// <summary>A text with a caret and a selection, and what keys and words from outside make of it.</summary>
sealed class TextEdit
{
    string text = "";

    /// <summary>Where the selection began; the caret is its other end.</summary>
    int anchor;

    /// <summary>The caret stands before the character with this number.</summary>
    public int Caret { get; private set; }

    public int Limit { get; set; }
    public bool IsMultiline { get; set; }

    public int From => Math.Min(anchor, Caret);
    public int To => Math.Max(anchor, Caret);
    public string Selected => text[From..To];

    public string Text
    {
        get => text;
        set
        {
            text = value;
            anchor = Caret = text.Length;
        }
    }

    /// <summary>What the field takes of a text: neither what can't be seen nor what goes beyond the limit.</summary>
    public string Allowed(string wanted) => Shortened(Cleaned(wanted), Limit > 0 ? Limit : int.MaxValue);

    /// <summary>Writes in place of the selection.</summary>
    public void Insert(string added)
    {
        int room = Limit > 0 ? Limit - (text.Length - Selected.Length) : int.MaxValue;
        added = Shortened(Cleaned(added), Math.Max(0, room));
        int end = From + added.Length;
        text = text[..From] + added + text[To..];
        anchor = Caret = end;
    }

    public void SelectAll() => (anchor, Caret) = (0, text.Length);

    public void SelectWord()
    {
        int start = Caret, end = Caret;
        while (start > 0 && IsWord(start - 1)) start--;
        while (end < text.Length && IsWord(end)) end++;
        (anchor, Caret) = (start, end);
    }

    public void Move(int index, bool select)
    {
        Caret = Math.Clamp(index, 0, text.Length);
        if (!select) anchor = Caret;
    }

    /// <summary>Moves the caret or deletes, as the key asks; with Control by words.</summary>
    public void Press(KeyStroke key)
    {
        bool selected = From != To;
        switch (key.Key)
        {
            case Key.Left: Move(selected && !key.Shift ? From : Before(key.Control), key.Shift); break;
            case Key.Right: Move(selected && !key.Shift ? To : After(key.Control), key.Shift); break;
            case Key.Home: Move(key.Control ? 0 : text.LastIndexOf('\n', Math.Max(0, Caret - 1), Caret) + 1, key.Shift); break;
            case Key.End: Move(text.IndexOf('\n', Caret) is var end && (end < 0 || key.Control) ? text.Length : end, key.Shift); break;
            case Key.Backspace:
                if (!selected) Move(Before(key.Control), select: true);
                Insert("");
                break;
            case Key.Delete:
                if (!selected) Move(After(key.Control), select: true);
                Insert("");
                break;
        }
    }

    int Before(bool word)
    {
        int index = Caret;
        if (!word) return index > 0 ? StringInfo.ParseCombiningCharacters(text[..index])[^1] : 0;

        while (index > 0 && !IsWord(index - 1)) index--;
        while (index > 0 && IsWord(index - 1)) index--;
        return index;
    }

    int After(bool word)
    {
        int index = Caret;
        if (!word) return index + StringInfo.GetNextTextElementLength(text, index);

        while (index < text.Length && IsWord(index)) index++;
        while (index < text.Length && !IsWord(index)) index++;
        return index;
    }

    /// <summary>Whether a letter, an accent or a digit stands there, or half a character.</summary>
    bool IsWord(int index) => char.GetUnicodeCategory(text[index]) is <= UnicodeCategory.OtherNumber or UnicodeCategory.Surrogate;

    string Cleaned(string words)
    {
        var clean = new StringBuilder(words.Length);
        foreach (char c in words.ReplaceLineEndings("\n"))
        {
            if (c == '\n' && IsMultiline || !TextBlock.IsUnseen(c)) clean.Append(c);
            else if (c is '\n' or '\t') clean.Append(' ');
        }

        return clean.ToString();
    }

    /// <summary>The beginning of a text, without half a character at its end.</summary>
    static string Shortened(string words, int length) =>
        words.Length <= length ? words : words[..(length > 0 && char.IsHighSurrogate(words[length - 1]) ? length - 1 : length)];
}
