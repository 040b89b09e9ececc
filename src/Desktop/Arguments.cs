using System.Globalization;

namespace Zorvik;

/// <summary>What the program was started with. An unknown or incomplete argument is a mistake that ends it at once.</summary>
public sealed class Arguments
{
    /// <summary>What players may want. Builders find the others in the README.</summary>
    public const string Help =
        """
        Quorvane needs no arguments. These are there for players:

          --server ADDRESS   plays online over this server
          --data FOLDER      keeps settings and saved games there
          --language FR      speaks EN, FR, SP, IT, RU, CN or JP from now on
          --size 1600x900    opens a window of that size
        """;

    /// <summary>As many pixels as graphics cards draw side by side.</summary>
    const int LongestSide = 16384;

    /// <summary>Where the folder with settings, saved games and logs lies; null for the user's application data.</summary>
    public string? DataFolder { get; private set; }

    /// <summary>The server for online play, as its owner passes its address on; null for the one of last time.</summary>
    public string? Server { get; private set; }

    /// <summary>The language that the player chooses, by its code; null for that of last time.</summary>
    public string? Language { get; private set; }

    /// <summary>The PNG file to draw a picture into before the program ends; null to play.</summary>
    public string? Screenshot { get; private set; }

    /// <summary>How many frames to let pass up to that picture.</summary>
    public int Frames { get; private set; } = 1;

    /// <summary>The size that the window opens with, in pixels.</summary>
    public (int Width, int Height) Size { get; private set; } = (1600, 900);

    /// <summary>Whether to show every control in every state instead of the game.</summary>
    public bool Gallery { get; private set; }

    /// <summary>What the player looks at when no menu asks first.</summary>
    public TheatreView Theatre { get; private set; } = new(MapType.Midway);

    /// <summary>The game to open; null for none.</summary>
    public OpenedGame? Game { get; private set; }

    /// <summary>Whether the player finds the menu first.</summary>
    public bool ShowsMenu => !Gallery && Game == null && !isTheatreNamed;

    /// <summary>What to open in that game, or over the menu; null for nothing.</summary>
    public ScreenTemplate? Window { get; private set; }

    /// <summary>Whether the window opens as the settings say, and they keep its size. Who names a size, or only wants a picture, changes none by that.</summary>
    public bool FollowsSettings => !isSizeNamed && Screenshot == null;

    bool isTheatreNamed, isSizeNamed;

    /// <exception cref="FormatException">Something in there is no argument of the program; the message is for its user.</exception>
    public static Arguments Read(IReadOnlyList<string> words)
    {
        var arguments = new Arguments();
        var (scenario, player, until) = (default(Scenario), SideType.US, default(string));
        string? ofGame = null;
        for (int i = 0; i < words.Count; i++)
        {
            string name = words[i];
            switch (name)
            {
                case "--data": arguments.DataFolder = Path.GetFullPath(Next("a folder")); break;
                case "--server": arguments.Server = ServerOf(Next("the address of a server")); break;
                case "--language": arguments.Language = LanguageCodes.CodeOf(OneOf([.. LanguageCodes.All], "language", Next("a language such as FR"))); break;
                case "--screenshot": arguments.Screenshot = Path.GetFullPath(Next("a PNG file")); break;
                case "--frames": arguments.Frames = Number(Next("a number of frames")); break;
                case "--size": arguments.Size = SizeOf(Next("a size such as 1600x900")); break;
                case "--gallery": arguments.Gallery = true; break;
                case "--map": arguments.Theatre = arguments.Theatre with { Map = OneOf(theatres, "theatre", Next("a theatre")) }; break;
                case "--at": arguments.Theatre = arguments.Theatre with { Hex = Number(Next("the number of a hex")) }; break;
                case "--height": arguments.Theatre = arguments.Theatre with { Height = HeightOf(Next("a height")) }; break;
                case "--night": arguments.Theatre = arguments.Theatre with { IsNight = true }; break;
                case "--seed": arguments.Theatre = arguments.Theatre with { Seed = Number(Next("a number")) }; break;
                case "--scenario": scenario = OneOf(Scenario.ListOfScenariosAvailabaleToThePlayer(), "scenario", Next("a scenario")); break;
                case "--side": (ofGame, player) = (name, OneOf([SideType.Japanese, SideType.US], "side", Next("a side"))); break;
                case "--until": (ofGame, until) = (name, Next("a day and an hour such as 2-0840")); break;
                case "--open": arguments.Window = OneOf(ScreenTemplate.Windows, "window", Next("the class of a window")); break;
                default: throw new FormatException($"Unknown argument: {name}\n\n{Help}");
            }

            string Next(string wanted) =>
                ++i < words.Count && words[i] != "" ? words[i] : throw new FormatException($"{name} needs {wanted}.");

            int Number(string word) => int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number > 0
                ? number
                : throw new FormatException($"{name} needs a number above 0, not {word}.");

            (int, int) SizeOf(string word) =>
                word.Split('x') is [var width, var height] && (Number(width), Number(height)) is (<= LongestSide, <= LongestSide) and var size
                ? size
                : throw new FormatException($"{name} needs a size such as 1600x900, not {word}.");
        }

        arguments.isTheatreNamed = words.Any(word => word is "--map" or "--at" or "--height" or "--night");
        arguments.isSizeNamed = words.Contains("--size");
        if (scenario != null)
        {
            arguments.Game = new(scenario.title, player, arguments.Theatre.Seed, until);
            arguments.Game.CheckHour();
            arguments.Theatre = arguments.Theatre with { Map = scenario.map };
        }
        else if (ofGame != null) throw new FormatException($"{ofGame} needs a game: say which with --scenario.");

        CheckHex(arguments.Theatre);
        return arguments;
    }

    static MapType[] theatres => [.. Enum.GetValues<MapType>().Where(type => type != MapType.Undefined)];

    static string ServerOf(string word) => ServerAddress.Read(word) != null
        ? word
        : throw new FormatException($"--server needs an address such as https://home.example:7443#..., not {word}. Copy all of it, with the part after the #. Passwords go over https only.");

    // Not Enum.Parse, which would also take a number.
    static T OneOf<T>(IReadOnlyList<T> all, string kind, string word)
    {
        var names = all.Select(NameOf).ToList();
        int index = names.FindIndex(name => name.Equals(word, StringComparison.OrdinalIgnoreCase));
        return index >= 0 ? all[index] : throw new FormatException($"There is no {kind} {word}, only {string.Join(", ", names)}.");
    }

    static string NameOf<T>(T thing) => thing switch
    {
        Scenario scenario => scenario.title.ToString(),
        ScreenTemplate template => template.Class.Name,
        LanguageType language => LanguageCodes.CodeOf(language),
        _ => thing!.ToString()!,
    };

    static float HeightOf(string word)
    {
        float lowest = MapCameraProfil.Desktop.zoomPerspMin, highest = MapCameraProfil.Desktop.zoomPerspMax;
        return float.TryParse(word, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float height) && height >= lowest && height <= highest
            ? height
            : throw new FormatException($"The camera flies between {lowest} and {highest}, not at {word}.");
    }

    static void CheckHex(TheatreView theatre)
    {
        if (theatre.Hex is not { } hex) return;

        var board = HexGrid.BuildMap(theatre.Map)!;
        if (board.HexWithNumber(hex) != null) return;

        int first = board.hexOffset, last = board.HexNumberFromRelativeRowRelativeColumn(board.numberOfHexesInHeight - 1, board.numberOfHexesInWidth - 1);
        throw new FormatException(
            $"{theatre.Map} has no hex {hex}: its rows are {first / 100} to {last / 100}, and the last two digits {first % 100} to {last % 100}.");
    }
}
