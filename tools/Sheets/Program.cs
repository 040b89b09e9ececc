/*
 * Prints one of five sheets to standard output, chosen by the first argument. An unknown sheet, or
 * arguments that fail a case's condition, falls through to the usage text on standard error and
 * exit code 1.
 */
using Zorvik.Sheets;

// The game's units on paper, for readers who know them better than C#.
string sheet = args.FirstOrDefault() ?? "";
string month = args.ElementAtOrDefault(1) ?? "194201";
// Only aircraft and bases test this: 194213 sends them to the usage text, while a scenario's title
// may fail here without harm.
bool isMonth = DateOnly.TryParseExact(month, "yyyyMM", out _);
switch (sheet)
{
    case "ships": ShipSheet.Print(Console.Out); break;
    case "names": NameSheet.Print(Console.Out); break;
    case "aircraft" when isMonth: AircraftSheet.Print(month, Console.Out); break;
    case "bases" when isMonth: BaseSheet.Print(month, new GameChoice(args.Skip(2)), Console.Out); break;
    case "scenario" when args.Length > 1: ScenarioSheet.Print(new GameChoice(args.Skip(1)), Console.Out); break;
    default:
        Console.Error.WriteLine("""
            Say which sheet:
              ships
              names
              aircraft 194201
              bases 194201 [title]
              scenario Midway
            Bases and scenarios take the computer's side (Japanese, US, Both, or None for two players), options and a seed, too.
            """);
        return 1;
}
return 0;
