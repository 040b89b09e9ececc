namespace Zorvik.TheatrePictures;

/// <summary>The names under which the game asks for a theatre's pictures.</summary>
sealed record PictureNames(string Map)
{
    public string Water => Map + "_Flotte";
}

/// <param name="Name">The folder of its pictures, named like the board's map type.</param>
/// <param name="Data">Its file among the tool's data.</param>
sealed record Theatre(string Name, string Data, PictureNames Pictures)
{
    public static readonly Theatre[] All =
    [
        new("SwPacific", "south-west-pacific", new("Map_SWE_Pacific")),
        new("Midway", "midway", new("Map_Midway")),
        new("Marshall", "marshall-islands", new("Map_Marshalls")),
        new("Carolines", "marshall-and-caroline-islands", new("Map_Marshalls_Truk")),
        new("IndianOcean", "indian-ocean", new("Map_IndianOcean")),
    ];

    public HexGrid Board => HexGrid.BuildMap(Enum.Parse<MapType>(Name))!;

    /// <summary>The whole set, in place of whatever the folder held before.</summary>
    public void Paint(string folder)
    {
        var geography = ReadGeography();
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        var pictures = new TilePyramid(folder, geography.Clip);

        var relief = Relief.Read(DataFile("relief"));
        using (var water = new Seafloor(geography, relief).Paint())
            pictures.AddCut(Pictures.Water, water, Seafloor.PixelsPerUnit);
        var placer = new NamePlacer(geography, Board);
        var names = placer.PlaceAll();
        var painter = new MapPainter(geography, new Terrain(geography, relief), CompassRose.Place(geography, names));
        pictures.AddTiled(Pictures.Map, [1, 2, 4, 8, 16], painter.Paint);
        pictures.WriteList();
        NameList.Write(folder, names);

        foreach (string crossing in placer.Crossings())
            Console.WriteLine($"{Name}: names touch: {crossing}");
    }

    /// <summary>The list of names alone.</summary>
    public void PlaceNames(string folder) => NameList.Write(folder, new NamePlacer(ReadGeography(), Board).PlaceAll());

    public Geography ReadGeography() => Geography.Read(DataFile(Data));

    static string DataFile(string name) => Path.Combine(AppContext.BaseDirectory, "data", name + ".json");
}
