/*
 * Tests loading, drawing and playing of media, and the storing of settings, with good files as
 * well as damaged ones. Write puts test files into a temporary folder that lives as long as the
 * fixture, and Png builds small pictures in memory. Drawing tests hang a node into the scene of
 * the shared host, let a Painter draw it and examine the resulting vertices and textures. They
 * destroy the node afterwards, because the next drawing test counts everything in that same scene.
 * Sounds, films and particles are moved on by running the host or ticking its scene for a given
 * time.
 */
using System.IO.Compression;
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Pictures, sounds, clips and settings: what comes from files, and what happens when those are missing or damaged.</summary>
public class MediaTests
{
    /// <summary>
    /// Made once for the whole fixture, unlike a host made in a SetUp, so nodes that a test leaves
    /// behind stay visible to the later ones.
    /// </summary>
    readonly HeadlessHost host = new();
    string folder = "";

    [OneTimeSetUp]
    public void MakeFolder() => folder = Directory.CreateTempSubdirectory("Quorvane").FullName;

    [OneTimeTearDown]
    public void RemoveFolder() => Directory.Delete(folder, recursive: true);

    [Test]
    public void WhatIsMissingOrUnreadableIsNullWithoutAMessage()
    {
        var heard = new List<string>();
        void Hear(string text, string stack, LogKind kind) => heard.Add(text);
        EngineLog.Written += Hear;
        // Besides these files the loop tries a path that doesn't exist and the folder itself,
        // which can't be opened as a file.
        string rubbish = Write("rubbish", [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16]), empty = Write("empty", []);
        string cut = Write("cut.jpg", [0xff, 0xd8, 0xff, 0xe0, 0, 16, .. "JFIF"u8]);
        foreach (string path in (string[])[Path.Combine(folder, "missing"), folder, rubbish, empty, cut])
        {
            Assert.That(Picture.Load(path), Is.Null, path);
            Assert.That(Sound.Load(path), Is.Null, path);
            Assert.That(FontFace.Load(path), Is.Null, path);
        }

        // The event is static: a handler left on it would go on hearing what other tests log.
        EngineLog.Written -= Hear;
        Assert.That(heard, Is.Empty);
    }

    [TestCase(20, 10, ExpectedResult = "20 × 10")]
    [TestCase(4096, 1, ExpectedResult = "4096 × 1")]
    [TestCase(4097, 1, ExpectedResult = "nothing")]
    [TestCase(1, 4097, ExpectedResult = "nothing")]
    [TestCase(20, 10, 60, ExpectedResult = "nothing", Description = "its pixels are lost")]
    [TestCase(20, 10, 20, ExpectedResult = "nothing", Description = "half of its head, too")]
    [TestCase(20, 10, 0, ExpectedResult = "nothing")]
    public string ADownloadedPictureIsWholeAndNotTooLarge(int width, int height, int bytes = int.MaxValue)
    {
        byte[] file = Png(width, height);
        // Without a given length, int.MaxValue is cut down to the whole file. A length of 20 keeps
        // the 8 bytes of signature, 8 of length and name, and just the first 4 of the head, which
        // hold the width.
        return Picture.Load(file[..Math.Min(bytes, file.Length)]) is { } picture ? $"{picture.Width} × {picture.Height}" : "nothing";
    }

    /// <summary>A black picture.</summary>
    static byte[] Png(int width, int height)
    {
        using var pixels = new MemoryStream();
        // Each line has one filter byte before its pixels of one byte, so 20 × 10 takes 21 × 10 =
        // 210 bytes, all zero. Disposing of the packer writes out the rest, which must happen
        // before the bytes are taken below.
        using (var packed = new ZLibStream(pixels, CompressionLevel.Fastest, leaveOpen: true)) packed.Write(new byte[(1 + width) * height]);
        // Width, height and chunk lengths are written with their two low bytes, so they must stay
        // below 65536; 4097 becomes 16, 1. Plain black packs small enough for that.
        return
        [
            0x89, .. "PNG\r\n\u001a\n"u8,
            .. Chunk("IHDR"u8, [0, 0, (byte)(width >> 8), (byte)width, 0, 0, (byte)(height >> 8), (byte)height, 8, 0, 0, 0, 0]),
            .. Chunk("IDAT"u8, pixels.ToArray()), .. Chunk("IEND"u8, []),
        ];

        // The checksum at the end isn't read.
        static byte[] Chunk(ReadOnlySpan<byte> name, byte[] content) => [0, 0, (byte)(content.Length >> 8), (byte)content.Length, .. name, .. content, 0, 0, 0, 0];
    }

    [Test]
    public void ADamagedPictureShowsNothingAndTheLogSaysSoOnce()
    {
        // The head of a PNG file of 20 × 10 pixels; the pixels are lost.
        string path = Write("damaged.png",
        [
            0x89, .. "PNG\r\n\u001a\n"u8, 0, 0, 0, 13, .. "IHDR"u8, 0, 0, 0, 20, 0, 0, 0, 10, 8, 6, 0, 0, 0, 0, 0, 0, 0,
            0, 0, 0, 99, .. "IDAT"u8,
        ]);
        // Loading from a path reads the size from the head and succeeds; the loss of the pixels
        // comes out only when the picture is drawn.
        var picture = Picture.Load(path)!;
        Assert.That(picture.Size, Is.EqualTo(new Vector2(20, 10)));

        int heard = 0;
        void Hear(string text, string stack, LogKind kind) => heard++;
        EngineLog.Written += Hear;
        var node = new Node("Picture", host.Scene.Interface);
        node.Add(new PictureView { Picture = picture });
        var painter = new Painter();
        // Drawn three times, so that a message per frame would be counted as three. No vertices
        // means that no empty rectangle is left in its place either.
        for (int i = 0; i < 3; i++) Assert.That(painter.Draw(host.Scene, host.Size).VertexCount, Is.Zero);
        node.Destroy();
        EngineLog.Written -= Hear;
        Assert.That(heard, Is.EqualTo(1));
    }

    [Test]
    public void ManyPicturesThatDoNotWaitAreSentOverSeveralFrames()
    {
        const int Side = 1024;
        // The pixels come from a function, 1024 × 1024 × 4 bytes or 4 MiB for each picture.
        var pictures = Enumerable.Range(0, 10).Select(_ => Picture.FromPixels(Side, Side, () => [.. Enumerable.Repeat((byte)255, Side * Side * 4)], waits: false)).ToList();
        // Asks every 20 ms for up to 20 seconds. Starting before all are ready would make the
        // counts per frame depend on how fast they are made.
        Assert.That(() => pictures.All(picture => picture.IsReady), Is.True.After(20_000, 20));

        int there = 0;
        var node = new Node("Pictures", host.Scene.Interface);
        // Draw returns whether the picture could be drawn. Count tries all ten in each frame, so
        // those that were put off get another chance in the next.
        node.Add(new Drawing(painter => there = pictures.Count(picture => painter.Draw(picture, new(0, 0, 10, 10)))));
        var painter = new Painter();
        // Two more pictures arrive with each frame; the second 10 shows that the number then
        // stays.
        foreach (int expected in (int[])[2, 4, 6, 8, 10, 10])
        {
            Assert.That(painter.Draw(host.Scene, host.Size).VertexCount / 4, Is.EqualTo(expected));
            Assert.That(there, Is.EqualTo(expected));
        }

        // A disposed picture may still be asked for, but Draw then returns false.
        pictures[0].Dispose();
        painter.Draw(host.Scene, host.Size);
        Assert.That(there, Is.EqualTo(9));
        node.Destroy();
    }

    [Test]
    public void OnlyThePartOfALargePictureThatShowsSomethingIsDrawn()
    {
        const int Side = 400;
        var pixels = new byte[Side * Side * 4];
        // Makes one pixel opaque, in column 300 and row 100 from the top; the fourth of its bytes
        // is the alpha. As y grows upwards on the screen, its centre must appear at (300.5, 400 -
        // 100.5 = 299.5).
        pixels[(100 * Side + 300) * 4 + 3] = 255;
        var node = new Node("Picture", host.Scene.Interface);
        var picture = Picture.FromPixels(Side, Side, pixels);
        node.Add(new Drawing(painter =>
        {
            painter.Draw(picture, new(0, 0, Side, Side));
            // A negative width starting at the right edge mirrors the picture, which takes the
            // pixel to x = 400 - 300.5 = 99.5.
            painter.Draw(picture, new(Side, 0, -Side, Side));
        }));
        var list = new Painter().Draw(host.Scene, new(Side, Side));
        node.Destroy();

        var texture = list.Passes[^1].Batches[0].Texture;
        // The only pixel that isn't zero gives the place of the spot within the trimmed texture.
        int spot = texture.Copies![0].AsSpan(0, texture.Width * texture.Height).IndexOfAnyExcept(0u);
        Assert.That(texture.Width * texture.Height, Is.LessThan(64 * 64), "the rest isn't even kept");
        Assert.That(PlaceOfSpot(0), Is.EqualTo(new Vector2(300.5f, 299.5f)).Using<Vector2>(AreNear));
        Assert.That(PlaceOfSpot(4), Is.EqualTo(new Vector2(99.5f, 299.5f)).Using<Vector2>(AreNear), "in the mirror");

        // Works back from texture to screen. The two vertices are opposite corners of a rectangle,
        // and the spot's share of the way between their texture coordinates is also its share of
        // the way between their positions. Four vertices make a rectangle, so the mirrored one
        // begins at corner 4.
        Vector2 PlaceOfSpot(int corner)
        {
            Vertex low = list.VertexArray[corner], high = list.VertexArray[corner + 2];
            var seen = new Vector2((spot % texture.Width + 0.5f) / texture.Width, (spot / texture.Width + 0.5f) / texture.Height);
            var share = (seen - low.Texture) / (high.Texture - low.Texture);
            return new(float.Lerp(low.Position.X, high.Position.X, share.X), float.Lerp(low.Position.Y, high.Position.Y, share.Y));
        }

        static bool AreNear(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < 0.1f;
    }

    [Test]
    public void WithoutLoudspeakersASoundTakesItsTime()
    {
        var source = host.Scene.World.Add(new SoundSource());
        var sound = Sound.Load(Path.Combine(TestContext.CurrentContext.TestDirectory, "Files", "tone.ogg"))!;
        Assert.That(sound.Length, Is.EqualTo(1.25f).Within(0.01f));

        source.Play(sound);
        // After 1.1 seconds the sound of 1.25 is still going; after 1.3 it is over, though no
        // device has played it.
        host.Run(TimeSpan.FromSeconds(1.1));
        Assert.That(source.IsPlaying, Is.True);
        host.Run(TimeSpan.FromSeconds(0.2));
        Assert.That(source.IsPlaying, Is.False);

        source.Play(sound);
        source.Stop();
        // Stopping counts at once, without a frame.
        Assert.That(source.IsPlaying, Is.False);
    }

    [Test]
    public void AFilmPlaysToItsEndAndGoesToAnyMoment()
    {
        var node = new Node("Film", host.Scene.Interface);
        var film = node.Add(new Film { Length = 3 });
        int ended = 0;
        film.Ended += _ => ended++;

        film.Play();
        host.Run(TimeSpan.FromSeconds(2));
        Assert.That(film.Time, Is.EqualTo(2).Within(0.01));
        // Going back to 0.5 and running one second gives 1.5, well before the end at 3.
        film.Time = 0.5f;
        host.Run(TimeSpan.FromSeconds(1));
        Assert.That((film.IsPlaying, ended), Is.EqualTo((true, 0)));

        // At double speed one second leads from 1.5 to 3.5, which is held at the length of 3, and
        // the end is told once.
        film.Speed = 2;
        host.Run(TimeSpan.FromSeconds(1));
        Assert.That((film.IsPlaying, film.Time, ended), Is.EqualTo((false, 3f, 1)));
        // Playing a film that stands at its end begins it anew.
        film.Play();
        Assert.That(film.Time, Is.Zero);
        node.Destroy();
    }

    /// <summary>Each picture is told by its width.</summary>
    [TestCase("""[{"At":0,"Picture":"300.png"},{"At":4,"Picture":"400.png"},{"At":2,"Picture":"350.png"}]""", ExpectedResult = "300 350 400", Description = "back in time")]
    [TestCase("""[{"At":0,"Picture":"300.png"},{"At":2,"Picture":"missing.png"},{"At":4,"Picture":"400.png"}]""", ExpectedResult = "300 300 400")]
    [TestCase("""[{"At":2,"Picture":"300.png"},null,{"At":3}]""", ExpectedResult = " 300 300")]
    [TestCase("""[{"At":0,"Picture":"300.png"},""", ExpectedResult = "  ")]
    [TestCase("{}", ExpectedResult = "  ")]
    public string AFilmShowsWhatItCan(string list)
    {
        // The cases share these files and replace film.json. No missing.png is ever written, so
        // the entry that names it leaves the earlier picture on show, as does an entry without a
        // picture.
        foreach (int width in (int[])[300, 350, 400]) Write($"{width}.png", Png(width, 400));
        Write("film.json", System.Text.Encoding.UTF8.GetBytes(list));
        var node = new Node("Film", host.Scene.Interface) { Size = new(400) };
        var film = node.Add(new Film { Folder = folder, Length = 6 });
        var painter = new Painter();
        // Looks at seconds 1, 3 and 5, between the changes at 0, 2 and 4. A list that can't be
        // read gives three empty texts, which join to two spaces.
        string shown = string.Join(" ", new[] { 1, 3, 5 }.Select(time =>
        {
            film.Time = time;
            // Pictures may still be on their way after the first drawing, so it is repeated until
            // the painter waits for nothing; the drawing after that is the one examined.
            do painter.Draw(host.Scene, host.Size);
            while (painter.IsWaiting);
            // Two pictures shown at once would give a text like "300+350" and fail the test.
            return string.Join("+", painter.Draw(host.Scene, host.Size).Passes[^1].Batches.Select(batch => batch.Texture.Width));
        }));
        node.Destroy();
        return shown;
    }

    // Each lives for half a second at least, so none has vanished a fifth of a second after the first one set out.
    [TestCase(0.9f, ExpectedResult = 0)]
    [TestCase(1.2f, ExpectedResult = 3)]
    [TestCase(2.7f, ExpectedResult = 0)]
    public int ParticlesFly(float seconds)
    {
        var node = new Node("Splash", host.Scene.Interface);
        var splash = node.Add(new Particles { Count = 5, Duration = 0.5f, Life = 1, StartDelay = 1 });
        // Five in half a second means one every 0.1. The extra 0.05 keeps clear of those moments:
        // at 1.25, a quarter of a second after the delay, those of 0, 0.1 and 0.2 are flying.
        host.Run(TimeSpan.FromSeconds(seconds + 0.05));
        int flying = new Painter().Draw(host.Scene, host.Size).VertexCount / 4;
        // Delay, duration and life add up to 1 + 0.5 + 1 = 2.5 seconds, after which nothing can be
        // left.
        Assert.That(splash.IsOver, Is.EqualTo(seconds > 2.5f));
        node.Destroy();
        return flying;
    }

    /// <summary>Four a second set out from a node that begins to move after half a second.</summary>
    [TestCase(false, ExpectedResult = "400 400 400 400 400 400 400")]
    [TestCase(true, ExpectedResult = "300 300 300 325 350 375 400")]
    public string ParticlesStayWhereTheySetOut(bool onGround)
    {
        var ground = new Node("Sea", host.Scene.Interface).Fill();
        var torpedo = new Node("Torpedo", ground).Dock(default, default, new(300, 300));
        torpedo.Angle = 30;
        torpedo.Add(new Particles { Ground = onGround ? ground : null, Lasting = true, Duration = 1, Count = 4, Life = 4, Speed = 0 });
        // The steps end at 0.501, 1.002 and 1.503, just late enough for the seventh particle, due
        // at 1.5. On the ground, the one due at 0.75 sets out halfway through the move from 300 to
        // 350, hence 325; without a ground all go along to 400.
        for (int i = 0; i < 3; i++)
        {
            torpedo.Offset = new(300 + 50 * i, 300);
            host.Scene.Tick(0.501f);
        }

        var list = new Painter().Draw(host.Scene, host.Size);
        ground.Destroy();
        // The mean of four corners is the particle's centre, which the turn of the node doesn't
        // change.
        return string.Join(" ", list.VertexArray[..list.VertexCount].Chunk(4).Select(corners => MathF.Round(corners.Average(corner => corner.Position.X))));
    }

    [Test]
    public void SettingsOutliveTheProgram()
    {
        string path = Path.Combine(folder, "new", "settings.json");
        // Neither the file nor its folder exists yet, and Load must cope with both.
        var settings = Preferences.Load(path);
        settings.Set("name", "Spruance");
        settings.Set("volume", 0.5f);
        settings.Set("speed", 2);
        Assert.That(settings.Get("speed", 1f), Is.EqualTo(2), "a whole number is a number, too");
        settings.Set("gone", 1);
        settings.Remove("gone");

        // Nothing was called to save, so the values and the removal must have reached the file by
        // themselves.
        settings = Preferences.Load(path);
        Assert.That((settings.Get("name", ""), settings.Get("volume", 0f), settings.Has("gone")), Is.EqualTo(("Spruance", 0.5f, false)));
        // The stored text can't be read as a number, so the given default comes back instead of an
        // exception.
        Assert.That(settings.Get("name", 7), Is.EqualTo(7), "another kind of value");
    }

    [TestCase("{\"volume\": 0.5")]
    [TestCase("[]")]
    [TestCase("{\"volume\": 0.5, \"volume\": 0.7}")]
    [TestCase("")]
    public void BrokenSettingsAreKeptAside(string content)
    {
        string path = Write("broken.json", System.Text.Encoding.UTF8.GetBytes(content));
        var settings = Preferences.Load(path);

        // Nothing is taken from a broken file, not even from the one that names the volume twice.
        Assert.That(settings.Get("volume", 1f), Is.EqualTo(1));
        // The file is moved aside with its content unchanged. The cases use the same name, so a
        // later one must also replace the .broken file of an earlier one.
        Assert.That((File.Exists(path), File.ReadAllText(path + ".broken")), Is.EqualTo((false, content)));
    }

    /// <summary>
    /// Replaces a file of the same name and returns the full path, ready for loading.
    /// </summary>
    string Write(string name, byte[] content)
    {
        string path = Path.Combine(folder, name);
        File.WriteAllBytes(path, content);
        return path;
    }
}
