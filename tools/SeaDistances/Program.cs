using Zorvik.SeaDistances;

// Run it from the root of the repository after a change to a coast, to land or to a closed side.
File.WriteAllText("src/Game/Board/SeaDistances.txt", SeaDistanceTable.ToText(SeaDistanceTable.ComputeAll()));
