using System.Numerics;
using System.Security.Cryptography;
using SkiaSharp;
using Zorvik.Engine;

namespace Zorvik.Hands;

/// <summary>What is recorded of a film: pictures of the screen without the pointer, and all that the pointer does.</summary>
sealed class FilmReel
{
    const int Quality = 88;

    /// <summary>Flames never come to rest.</summary>
    const int MostLooks = 6;

    static readonly TimeSpan untilAllHasCome = TimeSpan.FromSeconds(1);

    readonly GameOnScreen game;
    readonly string? folder;
    readonly List<FilmMoment> moments = [];

    /// <summary>Their files, by what they show.</summary>
    readonly Dictionary<string, string> pictures = [];

    string shown = "";

    /// <param name="folder">What lies there is another film, and goes. Null rehearses, without pictures.</param>
    public FilmReel(GameOnScreen game, string? folder)
    {
        (this.game, this.folder) = (game, folder);
        if (folder == null) return;

        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
    }

    /// <summary>The name of the picture that is seen after so many seconds.</summary>
    public string PictureAt(float seconds) => moments.FindLast(moment => moment.Picture != null && moment.At <= seconds)!.Picture!;

    public void Add(FilmMoment moment)
    {
        moment = moment with { At = MathF.Round(moment.At, 2), Pointer = moment.Pointer is { } place ? Vector2.Round(place) : null };
        if (moments.LastOrDefault() != moment) moments.Add(moment);
    }

    /// <summary>Waits until the screen has come to rest, and takes a picture of it if it shows anything new.</summary>
    public void Look(float now)
    {
        if (folder == null)
        {
            game.Host.Run(untilAllHasCome);
            return;
        }

        byte[] seen = [], before;
        for (int look = 0; ; look++)
        {
            (before, seen) = (seen, Seen());
            bool isThere = game.Hud.CurrentWindow() is { HidesChart: true } || GD.mapView!.IsSettled;
            if (isThere && (look >= MostLooks || seen.AsSpan().SequenceEqual(before))) break;

            Wait();
        }
        string content = Convert.ToHexString(SHA256.HashData(seen));
        if (!pictures.TryGetValue(content, out string? name)) pictures[content] = name = Keep(seen);
        Show(now, name);
    }

    /// <summary>Shows a picture from now on, which may lie elsewhere.</summary>
    public void Show(float now, string picture)
    {
        if (shown != picture) Add(new(now) { Picture = picture });
        shown = picture;
    }

    string Keep(byte[] seen)
    {
        string name = $"{pictures.Count + 1:00}.jpg";
        using var picture = SKBitmap.Decode(seen);
        using var jpeg = picture.PeekPixels()!.Encode(new SKJpegEncoderOptions(Quality, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore))!;
        File.WriteAllBytes(Path.Combine(folder!, name), jpeg.ToArray());
        return name;
    }

    /// <summary>The chart gets ready while it is painted. In a frame that isn't, it may let go of what it has loaded, and never be ready.</summary>
    void Wait()
    {
        for (int frame = 0; frame < untilAllHasCome.TotalSeconds * 60; frame++)
        {
            game.Host.Run();
            game.Host.Paint();
        }
    }

    byte[] Seen()
    {
        string file = Path.Combine(folder!, "seen.png");
        game.Host.SavePicture(file);
        byte[] seen = File.ReadAllBytes(file);
        File.Delete(file);
        return seen;
    }

    /// <summary>Cuts out what is being dragged: on black and on white, each point tells how much of the ground it lets through.</summary>
    public string CutOut(Node dragged)
    {
        if (folder == null) return "";

        var ground = new Node("Ground", dragged) { Index = 0 }.Fill(-20, -20, -20, -20).Add(new Backdrop { Edge = Vector4.Zero, Radius = 0 });
        var area = ground.Node.Bounds.Sharp;
        using SKBitmap onBlack = On(Vector4.Zero with { W = 1 }), onWhite = On(Vector4.One);
        ground.Node.Destroy();

        using var cut = new SKBitmap((int)area.Width, (int)area.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        int left = (int)area.X, top = (int)(game.Host.Size.Y - area.Top);
        for (int y = 0; y < cut.Height; y++)
        for (int x = 0; x < cut.Width; x++)
        {
            SKColor dark = onBlack.GetPixel(left + x, top + y), light = onWhite.GetPixel(left + x, top + y);
            int alpha = 255 - Math.Clamp(light.Green - dark.Green, 0, 255);
            cut.SetPixel(x, y, new(Own(dark.Red), Own(dark.Green), Own(dark.Blue), (byte)alpha));

            byte Own(byte colour) => (byte)(alpha == 0 ? 0 : Math.Min(255, colour * 255 / alpha));
        }

        string name = $"dragged{moments.Count(moment => !string.IsNullOrEmpty(moment.Drag)) + 1}.png";
        using var png = cut.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(folder, name), png.ToArray());
        return name;

        SKBitmap On(Vector4 colour)
        {
            ground.Colour = colour;
            return SKBitmap.Decode(Seen());
        }
    }

    public void Finish()
    {
        FilmMoment.Write(folder!, moments);
        Console.WriteLine($"{folder}: {pictures.Count} pictures, {Directory.GetFiles(folder!).Sum(static file => new FileInfo(file).Length) / 1e6:0.0} MB");
    }
}
