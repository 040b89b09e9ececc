using Zorvik.Sheets;

// The game's units on paper, for readers who know them better than C#.
switch (args.FirstOrDefault())
{
    case "ships": ShipSheet.Print(Console.Out); break;
    default: Console.Error.WriteLine("Say which sheet: ships"); return 1;
}
return 0;
