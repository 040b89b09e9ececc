using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>A picture that can be painted: the folder below the assets that it belongs to, its file, and how.</summary>
sealed record Work(string Folder, string Name, Func<SKData> Paint);

/// <summary>The texts beside the program, and the pictures that it makes of them.</summary>
static class Output
{
    public static string Text(params string[] path) => Path.Combine([AppContext.BaseDirectory, .. path]);

    /// <summary>Paints all, or those whose names begin so.</summary>
    public static void Write(string assets, IReadOnlyCollection<Work> works, string[] names)
    {
        if (names.FirstOrDefault(name => !works.Any(work => work.Name.StartsWith(name))) is { } unknown)
            throw new FormatException($"No picture begins with \"{unknown}\".");

        Parallel.ForEach(works.Where(work => names.Length == 0 || names.Any(work.Name.StartsWith)), work =>
        {
            string folder = Path.Combine(assets, work.Folder);
            Directory.CreateDirectory(folder);
            using var picture = work.Paint();
            using var file = File.Create(Path.Combine(folder, work.Name));
            picture.SaveTo(file);
        });
    }

    public static SKData Png(SKPixmap pixels) => pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 9))!;
}
