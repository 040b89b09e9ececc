using System.Globalization;
using System.Numerics;
using System.Text;

namespace Zorvik.Engine;

/// <summary>
/// Texts may hold the tags <c>&lt;b&gt;</c>, <c>&lt;i&gt;</c>, <c>&lt;color=…&gt;</c>, <c>&lt;size=…&gt;</c> and
/// <c>&lt;link="…"&gt;</c>, each with its closing tag. What is no such tag, or has no partner, is shown as written.
/// </summary>
public static class RichText
{
    /// <summary>Invisible; makes the character after it an ordinary one.</summary>
    const char Literal = '\u001b';

    static readonly Dictionary<string, uint> colours = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = 0x000000, ["blue"] = 0x0000ff, ["brown"] = 0xa52a2a, ["cyan"] = 0x00ffff,
        ["darkblue"] = 0x0000a0, ["green"] = 0x008000, ["grey"] = 0x808080, ["lightblue"] = 0xadd8e6,
        ["lime"] = 0x00ff00, ["magenta"] = 0xff00ff, ["maroon"] = 0x800000, ["navy"] = 0x000080,
        ["olive"] = 0x808000, ["orange"] = 0xffa500, ["purple"] = 0x800080, ["red"] = 0xff0000,
        ["silver"] = 0xc0c0c0, ["teal"] = 0x008080, ["white"] = 0xffffff, ["yellow"] = 0xffff00,
    };

    /// <summary>The text as it must be written into a rich text so that none of it acts as a tag.</summary>
    public static string Escape(string text) =>
        text.Replace(Literal.ToString(), "").Replace("<", $"{Literal}<");

    /// <summary>A colour from a name, or from six or eight hexadecimal digits with or without "#".</summary>
    public static bool TryColour(string text, out Vector4 colour)
    {
        text = text.Trim('"');
        if (colours.TryGetValue(text, out uint rgb))
        {
            colour = FromRgba(rgb << 8 | 0xff);
            return true;
        }

        text = text.TrimStart('#');
        if (text.Length == 6) text += "ff";
        bool valid = uint.TryParse(text, NumberStyles.AllowHexSpecifier, null, out uint rgba) && text.Length == 8;
        colour = valid ? FromRgba(rgba) : default;
        return valid;
    }

    static Vector4 FromRgba(uint rgba) =>
        new Vector4(rgba >> 24, rgba >> 16 & 0xff, rgba >> 8 & 0xff, rgba & 0xff) / 255;

    /// <summary>How a stretch of text looks. <see cref="Size"/> is in the units of the text's own size; 0 keeps that.</summary>
    internal readonly record struct Look(bool Bold, bool Italic, Vector4? Colour, float Size, string? Link);

    /// <summary>The shown characters, and for each of them its look.</summary>
    internal static string Parse(string text, Look start, out Look[] looks)
    {
        var tags = FindTags(text);
        var shown = new StringBuilder(text.Length);
        var shownLooks = new List<Look>(text.Length);
        var open = new List<Tag>();
        var look = start;

        int next = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (next < tags.Count && tags[next].Start == i)
            {
                var tag = tags[next++];
                if (tag.Closes) open.RemoveAt(open.FindLastIndex(o => o.Name == tag.Name));
                else open.Add(tag);
                look = open.Aggregate(start, (current, o) => o.Apply(current));
                i = tag.End;
                continue;
            }

            if (text[i] == Literal) continue;
            shown.Append(text[i]);
            shownLooks.Add(look);
        }

        looks = [.. shownLooks];
        return shown.ToString();
    }

    sealed record Tag(int Start, int End, string Name, bool Closes, string Value)
    {
        public bool HasPartner { get; set; }

        public Look Apply(Look look) => Name switch
        {
            "b" => look with { Bold = true },
            "i" => look with { Italic = true },
            "color" => look with { Colour = TryColour(Value, out var colour) ? colour : look.Colour },
            "size" => look with { Size = SizeOf(Value) },
            _ => look with { Link = Value.Trim('"') },
        };

        public bool IsKnown => Name switch
        {
            "b" or "i" => Value == "",
            "color" => Closes || TryColour(Value, out _),
            "size" => Closes || SizeOf(Value) > 0,
            "link" => Closes || Value != "",
            _ => false,
        };

        static float SizeOf(string value) =>
            float.TryParse(value.Trim('"'), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float size) ? size : 0;
    }

    static List<Tag> FindTags(string text)
    {
        var tags = new List<Tag>();
        for (int start = text.IndexOf('<'); start >= 0; start = text.IndexOf('<', start + 1))
        {
            if (start > 0 && text[start - 1] == Literal) continue;
            if (ReadTag(text, start) is not { IsKnown: true } tag) continue;

            if (tag.Closes)
            {
                var opening = tags.FindLast(t => !t.Closes && !t.HasPartner && t.Name == tag.Name);
                if (opening == null) continue;
                opening.HasPartner = tag.HasPartner = true;
            }

            tags.Add(tag);
            start = tag.End;
        }

        tags.RemoveAll(tag => !tag.HasPartner);
        return tags;
    }

    static Tag? ReadTag(string text, int start)
    {
        int end = text.IndexOf('>', start);
        if (end < 0) return null;

        string inner = text[(start + 1)..end];
        bool closes = inner.StartsWith('/');
        if (closes) return new(start, end, inner[1..].ToLowerInvariant(), true, "");

        int equals = inner.IndexOf('=');
        return equals < 0
            ? new(start, end, inner.ToLowerInvariant(), false, "")
            : new(start, end, inner[..equals].ToLowerInvariant(), false, inner[(equals + 1)..]);
    }
}
