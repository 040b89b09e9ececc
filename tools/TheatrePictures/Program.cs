using Zorvik.TheatrePictures;

// Paints the theatre pictures and marks that the game loads from assets/.
//
//   dotnet run -c Release --project tools/TheatrePictures -- paint FOLDER [THEATRE …]
//   dotnet run -c Release --project tools/TheatrePictures -- names FOLDER [THEATRE …]
//   dotnet run -c Release --project tools/TheatrePictures -- marks FOLDER
//   dotnet run -c Release --project tools/TheatrePictures -- check [THEATRE …]
//   dotnet run -c Release --project tools/TheatrePictures -- preview FOLDER THEATRE HEX HEIGHT day|night FILE
//
// FOLDER is assets/Theatres for a finished set and assets/Resources/Sprites for the marks; try-outs belong into scratch/,
// which git ignores. "check" lists the hexes whose coasts differ from the board's, and fails if there are any.
// The same input gives the same bytes.
//
// Each theatre's folder holds pictures.json, which lists its pictures by the names that the game asks for:
//
//   { "pictures": {
//       "Map_Midway": {
//         "rectangle": [west, south, east, north],
//         "colour": "jpg", "coverage": "png",
//         "levels": [
//           { "pixelsPerUnit": 2, "tileSize": [512, 512], "tiles": ["0-1", "2-1"] },
//           { "pixelsPerUnit": 4, … } ] } } }
//
// - The rectangle is in board units: x east, y north, (0, 0) at the centre of the south-western corner hex.
// - Levels go from coarse to fine, each twice as fine as the one before. A tile "column-row" lies in the file
//   NAME/PIXELSPERUNIT/COLUMN-ROW.jpg. Column 0, row 0 is the north-western one; columns count eastward, rows southward.
//   A tile covers tileSize / pixelsPerUnit units, so it may reach beyond the rectangle in the east and south.
// - Tile c-r of one level holds 2c-2r, 2c+1-2r, 2c-2r+1 and 2c+1-2r+1 of the next. Where one of these is missing there
//   is no more to see: show that quarter of the coarser tile, and nothing where the coarsest level has no tile.
// - Take the first level that has at least as many pixels a unit as the screen; letters need it.
// - With "coverage", a grey picture of the same size beside each tile tells its opacity: white covers, black is clear.
//   The colours are not premultiplied. Without it the tile's own transparency counts (png), or it is opaque (jpg).
// - The last tiles of the water end with the rectangle.
//
// names.json beside it says where names stand on the chart, and how. The game writes them in the player's language.
//
// Marks are square. CloudCover, RainCover and StormCover lie over the whole board, from its origin. Clouds repeat after 140
// units, rain and storms after 70; each picture shows 20 more.

return args switch
{
    ["paint", var folder, .. var names] => Paint(folder, names),
    ["names", var folder, .. var names] => Name(folder, names),
    ["marks", var folder] => Mark(folder),
    ["check", .. var names] => Check(names),
    ["preview", var folder, var name, var hex, var height, var time, var file] =>
        Show(folder, Find(name), int.Parse(hex), float.Parse(height), time == "night", file),
    _ => Usage(),
};

static int Paint(string folder, string[] names)
{
    foreach (var theatre in Chosen(names))
        theatre.Paint(Path.Combine(folder, theatre.Name));
    return 0;
}

static int Name(string folder, string[] names)
{
    foreach (var theatre in Chosen(names))
        theatre.PlaceNames(Path.Combine(folder, theatre.Name));
    return 0;
}

static int Mark(string folder)
{
    Marks.Paint(folder);
    return 0;
}

static int Check(string[] names)
{
    int count = 0;
    foreach (var theatre in Chosen(names))
        foreach (string difference in CoastCheck.Differences(theatre))
        {
            Console.WriteLine($"{theatre.Name} {difference}");
            count++;
        }
    Console.WriteLine($"{count} hexes differ from the board.");
    return count == 0 ? 0 : 1;
}

static int Show(string folder, Theatre theatre, int hex, float height, bool night, string file)
{
    var geography = theatre.ReadGeography();
    new Preview(Path.Combine(folder, theatre.Name), geography, new NamePlacer(geography, theatre.Board).PlaceAll()).Draw(theatre.Pictures, geography.Board.Centre(hex), height, night, file);
    return 0;
}

static IEnumerable<Theatre> Chosen(string[] names) => names.Length == 0 ? Theatre.All : names.Select(Find);

static Theatre Find(string name) =>
    Theatre.All.FirstOrDefault(theatre => theatre.Name == name)
    ?? throw new ArgumentException($"There is no theatre \"{name}\", only {string.Join(", ", Theatre.All.Select(theatre => theatre.Name))}.");

static int Usage()
{
    Console.Error.WriteLine("paint FOLDER [THEATRE …] | names FOLDER [THEATRE …] | marks FOLDER | check [THEATRE …] | preview FOLDER THEATRE HEX HEIGHT day|night FILE");
    return 2;
}
