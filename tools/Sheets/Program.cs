using Zorvik.Sheets;

// The game's units on paper, for readers who know them better than C#.
string month = args.ElementAtOrDefault(1) ?? "194201";
switch (args.FirstOrDefault())
{
    case "ships": ShipSheet.Print(Console.Out); break;
    case "aircraft" when DateOnly.TryParseExact(month, "yyyyMM", out _): AircraftSheet.Print(month, Console.Out); break;
    default: Console.Error.WriteLine("Say which sheet: ships, or aircraft and a month such as 194201"); return 1;
}
return 0;
