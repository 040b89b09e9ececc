using Zorvik.Sheets;

// The game's units on paper, for readers who know them better than C#.
switch (args.FirstOrDefault())
{
    case "ships": ShipSheet.Print(Console.Out); break;
    case "aircraft": AircraftSheet.Print(args.ElementAtOrDefault(1) ?? "194201", Console.Out); break;
    default: Console.Error.WriteLine("Say which sheet: ships, or aircraft and a month such as 194201"); return 1;
}
return 0;
