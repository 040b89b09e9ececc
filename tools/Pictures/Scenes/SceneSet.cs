using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Which scenes there are, and where the game looks for them.</summary>
static class SceneSet
{
    const string Title = "Main_Menu_Title";

    /// <summary>In bytes. Noisy pictures need a lower quality to stay light.</summary>
    const int Heaviest = 245_000;

    public static int Paint(string assets, string[] names)
    {
        var library = new Library(Output.Text("Silhouettes"));
        // Names in small letters are moods that several scenes share.
        var wanted = Script.Read(Output.Text("Scenes", "scenes.txt")).Values.Where(scene => char.IsUpper(scene.Name[0]) && IsWanted(scene.Name));
        Parallel.ForEach(wanted, scene =>
        {
            using var painter = new Scene(scene, library, 1600, 900);
            using var jpeg = Encode(painter.Paint().Bitmap);
            Output.Write(Path.Combine(assets, Folder(scene.Name)), scene.Name + ".jpg", jpeg);
        });
        if (IsWanted(Title))
            Pictures.Title.Draw("QUORVANE", Path.Combine(assets, "fonts", "NotoSerif-Bold.ttf"), Path.Combine(assets, Folder(Title), Title + ".png"));
        return 0;

        bool IsWanted(string name) => names.Length == 0 || names.Any(name.StartsWith);
    }

    static SKData Encode(SKBitmap picture)
    {
        for (int quality = 88; ; quality -= 4)
        {
            var jpeg = picture.Encode(SKEncodedImageFormat.Jpeg, quality);
            if (jpeg.Size <= Heaviest || quality <= 60) return jpeg;

            jpeg.Dispose();
        }
    }

    static string Folder(string name) =>
        name.StartsWith("Scen") ? "history"
        : name.StartsWith("Image_") || name.Contains("_Background_") || name.StartsWith("Background_") ? "miscellaneoussprites"
        : "backgrounds";
}
