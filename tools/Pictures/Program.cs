using System.Globalization;
using Zorvik.Pictures;

// Paints all pictures that the game loads from assets/, but for the theatres and their marks. The same text gives the same bytes.
//
//   dotnet run -c Release --project tools/Pictures -- silhouettes ASSETS [NAME …]     ships, aircraft and strikes
//   dotnet run -c Release --project tools/Pictures -- signs ASSETS [NAME …]           signs, flags and medals
//   dotnet run -c Release --project tools/Pictures -- scenes ASSETS [NAME …]          what lies behind screens, and the title
//   dotnet run -c Release --project tools/Pictures -- icon FOLDER                     the program's own, in src/Desktop
//   dotnet run -c Release --project tools/Pictures -- sheet FOLDER FILE WIDTH [NAME …]
//
// ASSETS is the project's folder assets, or another one to try something out. NAME is the beginning of a name: only those are
// painted. "sheet" lays the pictures of a folder out on one, each so many pixels wide. Each repainting makes the repository
// heavier by all that has changed, so look at a sheet first.

try
{
    Run(args);
    return 0;
}
catch (Exception mistake) when ((mistake as AggregateException)?.InnerException is var inner && (inner ?? mistake) is FormatException or IOException)
{
    Console.Error.WriteLine((mistake.InnerException ?? mistake).Message);
    return 2;
}

static void Run(string[] args)
{
    switch (args)
    {
        case ["silhouettes", var assets, .. var names]: SilhouetteSet.Paint(assets, names); break;
        case ["signs", var assets, .. var names]: SignSet.Paint(assets, names); break;
        case ["scenes", var assets, .. var names]: SceneSet.Paint(assets, names); break;
        case ["icon", var folder]: Icon.Paint(folder); break;
        case ["sheet", var folder, var file, var width, .. var names]: Sheet.Paint(folder, file, int.Parse(width, CultureInfo.InvariantCulture), names); break;
        default: throw new FormatException("Say silhouettes, signs or scenes with the folder ASSETS and perhaps NAMES, icon FOLDER, or sheet FOLDER FILE WIDTH.");
    }
}
