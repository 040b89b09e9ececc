using System.Globalization;

namespace Zorvik;

/// <summary>What the program was started with. An unknown or incomplete argument is a mistake that ends it at once.</summary>
public sealed class Arguments
{
    /// <summary>Where the folder with settings, saved games and logs lies; null for the user's application data.</summary>
    public string? DataFolder { get; private set; }

    /// <summary>The PNG file to draw a picture into before the program ends; null to play.</summary>
    public string? Screenshot { get; private set; }

    /// <summary>How many frames to let pass up to that picture.</summary>
    public int Frames { get; private set; } = 1;

    /// <summary>The size that the window opens with, in pixels.</summary>
    public (int Width, int Height) Size { get; private set; } = (1600, 900);

    /// <summary>Whether to show every control in every state instead of the game.</summary>
    public bool Gallery { get; private set; }

    /// <exception cref="FormatException">Something in there is no argument of the program; the message is for its user.</exception>
    public static Arguments Read(IReadOnlyList<string> words)
    {
        var arguments = new Arguments();
        for (int i = 0; i < words.Count; i++)
        {
            string name = words[i];
            switch (name)
            {
                case "--data": arguments.DataFolder = Path.GetFullPath(Next("a folder")); break;
                case "--screenshot": arguments.Screenshot = Path.GetFullPath(Next("a PNG file")); break;
                case "--frames": arguments.Frames = Number(Next("a number of frames")); break;
                case "--size": arguments.Size = SizeOf(Next("a size such as 1600x900")); break;
                case "--gallery": arguments.Gallery = true; break;
                default: throw new FormatException($"Unknown argument: {name}");
            }

            string Next(string wanted) =>
                ++i < words.Count && words[i] != "" ? words[i] : throw new FormatException($"{name} needs {wanted}.");

            int Number(string word) => int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number > 0
                ? number
                : throw new FormatException($"{name} needs a number above 0, not {word}.");

            (int, int) SizeOf(string word) => word.Split('x') is [var width, var height]
                ? (Number(width), Number(height))
                : throw new FormatException($"{name} needs a size such as 1600x900, not {word}.");
        }

        return arguments;
    }
}
