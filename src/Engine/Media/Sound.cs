using NVorbis;

namespace Zorvik.Engine;

/// <summary>A recording in an Ogg Vorbis file, for a <see cref="SoundSource"/>. It is read while it plays.</summary>
public sealed class Sound
{
    readonly string path;

    Sound(string path, float length)
    {
        this.path = path;
        Length = length;
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>The name of its file, without its ending.</summary>
    public string Name => Path.GetFileNameWithoutExtension(path);

    /// <summary>The recording in a file; null when it is missing or unreadable.</summary>
    public static Sound? Load(string path)
    {
        try
        {
            using var reader = new VorbisReader(path);
            return reader.Channels is 1 or 2 ? new(path, (float)reader.TotalTime.TotalSeconds) : null;
        }
        catch (Exception)
        {
            return null; // A damaged file can lead its decoder anywhere.
        }
    }

    internal VorbisReader Open() => new(path);
}
