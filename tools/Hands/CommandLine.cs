using System.Globalization;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>What the program is asked to play.</summary>
sealed class CommandLine
{
    public const string Help =
        """
        Plays whole games on the real screens, by pointer and keys alone.

          --scenario Midway,Wake   these scenarios, or all of them
          --side US                the side that the hand plays; else both by turns
          --hand looking           the hand; else the playing and the restless one by turns
          --games 20 --seed 1      so many games of each, with the seeds from 1 on
          --processes 4            so many are played side by side

          --presses 100000         each hand goes on from game to game until then; the restless one, if none is named

          --press 4711             plays one game only up to this press
          --screenshot x.png       and takes a picture there

          --window --hours 3       plays all of them in a real window, one after the other
          --online                 two hands play Midway, or the scenarios named, against each other over a server

          --films                  records the films of the rule book anew
          --films drafts           records them into another folder

          --tour FOLDER            takes pictures of all windows instead
          --tour FOLDER --language FR              in another language

          --pictures               takes the pictures of the README anew

          --texts FR               reads the texts of a language, and tells what is wrong with them
          --proofs FOLDER --language FR            takes pictures of all windows and rule pages in that language
          --proofs FOLDER --language FR AirOp Log  only of those with one of these words in their names
        """;

    static readonly string[] names = ["--scenario", "--side", "--hand", "--games", "--seed", "--processes", "--presses", "--press", "--hours", "--screenshot", "--tour", "--language"];

    static readonly string[] flags = ["--window", "--online"];

    readonly Dictionary<string, string> given = [];

    public CommandLine(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i += 2)
        {
            if (flags.Contains(arguments[i]))
            {
                given[arguments[i]] = "";
                i--; // No value follows.
                continue;
            }
            if (!names.Contains(arguments[i])) throw new BadArgumentException($"There is no argument {arguments[i]}.\n\n{Help}");
            if (i + 1 == arguments.Length) throw new BadArgumentException($"{arguments[i]} needs a value.");

            given[arguments[i]] = arguments[i + 1];
        }

        Tour = given.GetValueOrDefault("--tour");
        if (given.TryGetValue("--language", out string? language)) Language = LanguageCodes.CodeOf(Proofs.LanguageNamed(language));
        var titles = Values("--scenario", [.. WholeGames.Arguments.AllScenarios.Select(title => $"{title}")]).Select(Enum.Parse<ScenarioTitle>).ToList();
        if (Tour != null && !given.ContainsKey("--scenario")) titles = [.. Hands.Tour.Titles];
        var sides = Values("--side", [nameof(SideType.US), nameof(SideType.Japanese)]).Select(Enum.Parse<SideType>).ToList();
        List<string> hands = given.ContainsKey("--hand") ? Values("--hand", [.. HandGame.Known]) : given.ContainsKey("--presses") ? ["restless"] : given.ContainsKey("--window") ? ["playing"] : ["playing", "restless"];
        var seeds = Enumerable.Range(Number("--seed", 1), Number("--games", 1));
        Games = [.. seeds.SelectMany(seed => titles.Select((title, i) => new HandGame(title, sides[(seed + i) % sides.Count], seed, hands[(seed + i / sides.Count) % hands.Count])))];
        Processes = Number("--processes", Environment.ProcessorCount);
        LastPress = Number("--press", Number("--presses", 0));
        Evening = given.ContainsKey("--window") ? TimeSpan.FromHours(Hours()) : null;
        IsOnline = given.ContainsKey("--online");
        if (IsOnline && !given.ContainsKey("--scenario")) Games.RemoveAll(game => game.Title != ScenarioTitle.Midway);
        Picture = given.GetValueOrDefault("--screenshot");
    }

    public List<HandGame> Games { get; }
    public int Processes { get; }

    /// <summary>How long an evening in a window takes; null without a window.</summary>
    public TimeSpan? Evening { get; }

    /// <summary>Whether two hands play against each other.</summary>
    public bool IsOnline { get; }

    /// <summary>Where each hand stops, maybe some games later; 0 for the end of its game.</summary>
    public int LastPress { get; }

    public string? Picture { get; }

    /// <summary>The code of the language in which the tour reads.</summary>
    public string Language { get; } = L.Language_EN;

    /// <summary>Where the pictures of all windows go; null for no tour.</summary>
    public string? Tour { get; }

    /// <summary>Those that are named, or all.</summary>
    List<string> Values(string name, List<string> known)
    {
        if (!given.TryGetValue(name, out string? text) || text == "all") return known;

        List<string> values = [.. text.Split(',')];
        return values.Find(value => !known.Contains(value)) is { } unknown
            ? throw new BadArgumentException($"There is no {name[2..]} {unknown}, only {string.Join(", ", known)}.")
            : values;
    }

    double Hours()
    {
        if (!given.TryGetValue("--hours", out string? text)) return 3;
        return double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double hours) && hours > 0 ? hours
            : throw new BadArgumentException($"--hours needs a number such as 3 or 0.5, not {text}.");
    }

    int Number(string name, int otherwise)
    {
        if (!given.TryGetValue(name, out string? text)) return otherwise;
        return int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number > 0 ? number
            : throw new BadArgumentException($"{name} needs a number from 1 on, not {text}.");
    }
}
