using System.Text;

namespace Zorvik;

/// <summary>Turns the markup of translated texts, which is kept short for translators, into rich text.</summary>
public static class TextParserUtil
{
    public enum TextColorType
    {
        black,
        blue,
        brown,
        cyan,
        darkblue,
        green,
        grey,
        lightblue,
        lime,
        magenta,
        maroon,
        navy,
        olive,
        orange,
        purple,
        red,
        silver,
        teal,
        white,
        yellow,
    }

    static readonly string[] colorNames =
    [
        "red", "blue", "cyan", "grey", "lime", "navy", "teal", "brown", "green", "black", "olive", "white", "maroon",
        "orange", "purple", "silver", "yellow", "magenta", "darkblue", "lightblue",
    ];

    static readonly Dictionary<string, string> richTextByMarkup = specialChars;

    /// <summary>The rich text of each markup, in the order in which they are replaced.</summary>
    public static Dictionary<string, string> specialChars
    {
        get
        {
            var map = new Dictionary<string, string>
            {
                ["§"] = "\n",
                ["{n}"] = "\n",
                ["{b}"] = "<b>",
                ["{/b}"] = "</b>",
                ["{i}"] = "<i>",
                ["{/i}"] = "</i>",
            };
            foreach (string color in colorNames) map["{" + color + "}"] = $"<color={color}>";
            foreach (string color in colorNames) map["{/" + color + "}"] = "</color>";
            return map;
        }
    }

    public static string Parse(string str)
    {
        // Nearly all texts are plain, and every refresh of a screen asks for them again.
        if (str.IsNullOrEmpty() || str.AsSpan().IndexOfAny('{', '§') < 0) return str;

        foreach (var (markup, richText) in richTextByMarkup) str = str.Replace(markup, richText);
        return str;
    }

    public static string ToColor(string text, TextColorType color) => $"<color={color}>{text}</color>";

    /// <summary>A change as players read it: +3, 0 or -2.</summary>
    public static string IntToDeltaString(int i) => i > 0 ? $"+{i}" : $"{i}";

    /// <summary>Escapes the accented letters and signs of a path as the package reader of phones expects them.</summary>
    public static string EscapeFilePath(string path)
    {
        var escaped = new StringBuilder(path.Length + 16);
        foreach (char c in path.Replace('\\', '/'))
        {
            int code = EscapeCode(c);
            if (code == 0) escaped.Append(c);
            else escaped.Append('%').Append(code.ToString("X2"));
        }
        return Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(escaped.ToString()));
    }

    // The code in the Windows-1252 code page; 0 for a character that stays as it is.
    static int EscapeCode(char c) => c switch
    {
        'Ž' => 0x8E,
        'ž' => 0x9E,
        'Ÿ' => 0x9F,
        >= '¡' and <= 'ª' or >= 'À' and <= 'Ö' or >= 'Ù' and <= 'ö' or >= 'ù' and <= 'ÿ' => c,
        '#' or '<' or '>' or '{' or '}' or '|' or '^' or '~' or '[' or ']' or '`' or ';' or '?' or '@' or '=' or '&' or '$' => c,
        _ => 0,
    };
}
