namespace Zorvik.Pictures;

/// <summary>Which signs there are, how large, and where the game looks for them.</summary>
static class SignSet
{
    const int SignWidth = 96, FlagWidth = 288, EmblemWidth = 256;

    public static void Paint(string assets, string[] names)
    {
        var files = Directory.GetFiles(Output.Text("Signs"), "*.svg", SearchOption.AllDirectories);
        Output.Write(assets, [.. files.Select(Draw)], names);
    }

    static Work Draw(string file)
    {
        string name = Path.GetFileNameWithoutExtension(file);
        var (folder, width) = Place(Path.GetFileName(Path.GetDirectoryName(file)!), name);
        return new(folder, name + ".png", () =>
        {
            using var sign = Sign.Paint(file, width);
            using var pixels = sign.PeekPixels();
            return Output.Png(pixels);
        });
    }

    static (string Folder, int Width) Place(string kind, string name) => kind switch
    {
        "flags" => ("miscellaneoussprites", FlagWidth),
        "victory" when !name.StartsWith("VictoryCommandType_") => ("miscellaneoussprites", EmblemWidth),
        "events" => ("Resources/Event", SignWidth),
        "bases" => ("Resources/Sprites/LandAirBases", SignWidth),
        _ => ("Resources/UI", SignWidth),
    };
}
