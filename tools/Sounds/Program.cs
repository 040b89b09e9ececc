using NVorbis;
using Zorvik.Sounds;

// Makes the sound effects that the game loads from assets/sounds. The same recipe gives the same bytes.
//
//   dotnet run -c Release --project tools/Sounds -- make FOLDER [NAME …]     all, or those whose names begin so
//   dotnet run -c Release --project tools/Sounds -- list FOLDER              measures the files as the game reads them, also through
//                                                                            small loudspeakers, which give little below 250 Hz
//
// It needs Debian's package vorbis-tools. Only who makes sounds needs it.

try
{
    switch (args)
    {
        case ["make", var folder, .. var names]: Make(folder, names); return 0;
        case ["list", var folder]: List(folder); return 0;
        default: throw new FormatException("Say make FOLDER [NAME …] or list FOLDER.");
    }
}
catch (Exception mistake) when (mistake is FormatException or IOException)
{
    Console.Error.WriteLine(mistake.Message);
    return 2;
}

static void Make(string folder, string[] names)
{
    if (names.FirstOrDefault(name => !Effects.All.Any(effect => effect.Name.StartsWith(name))) is { } unknown)
        throw new FormatException($"No sound begins with \"{unknown}\".");

    Directory.CreateDirectory(folder);
    Effects.All.Where(effect => names.Length == 0 || names.Any(effect.Name.StartsWith)).AsParallel()
        .Select(effect => (effect.Name, Samples: effect.Record())).ToList()
        .ForEach(sound => OggFile.Write(Path.Combine(folder, sound.Name + ".ogg"), sound.Samples, "3"));
}

static void List(string folder)
{
    Console.WriteLine("name                             seconds   LUFS  small  peak dB     kB");
    foreach (string path in Directory.GetFiles(folder, "*.ogg").Order())
    {
        using var reader = new VorbisReader(path);
        float[] samples = new float[reader.TotalSamples * reader.Channels];
        reader.ReadSamples(samples, 0, samples.Length);
        var sides = samples.Chunk(2).ToArray();
        var left = new Sound([.. sides.Select(side => side[0])]);
        var right = new Sound([.. sides.Select(side => side[1])]);
        Console.WriteLine($"{Path.GetFileNameWithoutExtension(path),-32} {left.Seconds,7:0.00} {Loudness.Loudest(left, right),6:0.0} "
            + $"{Loudness.Loudest(Small(left), Small(right)),6:0.0} "
            + $"{20 * Math.Log10(samples.Max(Math.Abs)),8:0.0} {new FileInfo(path).Length / 1000.0,6:0}");
    }
}

static Sound Small(Sound sound) => sound.High(250).High(250);
