using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>Which scenes there are, and where the game looks for them.</summary>
static class SceneSet
{
    const string Title = "Main_Menu_Title";

    /// <summary>In bytes. Noisy pictures need a lower quality to stay light.</summary>
    const int Heaviest = 245_000;

    public static void Paint(string assets, string[] names)
    {
        var library = new Library(Output.Text("Silhouettes"));
        var scenes = Script.Read(Output.Text("Scenes", "scenes.txt"), [.. Scene.Words, .. library.Ships.Keys, .. library.Planes.Keys]);
        // Names in small letters are moods that several scenes share.
        var works = scenes.Values.Where(scene => char.IsUpper(scene.Name[0])).Select(scene => new Work(Folder(scene.Name), scene.Name + ".jpg", () =>
        {
            using var painter = new Scene(scene, library, 1600, 900);
            return Encode(painter.Paint().Bitmap);
        }));
        string font = Path.Combine(assets, "fonts", "NotoSerif-Bold.ttf");
        Output.Write(assets, [.. works, new Work(Folder(Title), Title + ".png", () => Pictures.Title.Draw("QUORVANE", font))], names);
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
