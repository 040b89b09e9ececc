using Zorvik.Pictures;

// Paints all pictures that the game loads from assets/, but for the theatres and their marks.
//
//   dotnet run -c Release --project tools/Pictures -- silhouettes ASSETS [NAME …]
//   dotnet run -c Release --project tools/Pictures -- signs ASSETS [NAME …]
//   dotnet run -c Release --project tools/Pictures -- scenes ASSETS [NAME …]
//
// With names, only what begins so. "sheet" and a file in place of ASSETS lay the same pictures out to be looked at.
// The same text gives the same bytes.

return args switch
{
    ["silhouettes", var assets, .. var names] => SilhouetteSet.Paint(assets, names),
    ["signs", var assets, .. var names] => SignSet.Paint(assets, names),
    ["scenes", var assets, .. var names] => SceneSet.Paint(assets, names),
    ["sheet", var folder, var file, var width, .. var names] => Sheet.Paint(folder, file, int.Parse(width), names),
    _ => 2,
};
