using System.Buffers.Binary;
using NVorbis;

namespace Zorvik.Engine;

/// <summary>A recording in an Ogg Vorbis file, for a <see cref="SoundSource"/>. It is read while it plays.</summary>
public sealed class Sound
{
    const int HeadLength = 44, LongestPage = 65_307;

    readonly string path;

    Sound(string path, int channels, int rate, long samples)
    {
        this.path = path;
        Channels = channels;
        Rate = rate;
        Length = (float)samples / rate;
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>The name of its file, without its ending.</summary>
    public string Name => Path.GetFileNameWithoutExtension(path);

    internal int Channels { get; }
    internal int Rate { get; }

    /// <summary>The recording in a file; null when it is missing or unreadable. Only its first and last page are looked at: a frame
    /// can't wait for the rest.</summary>
    public static Sound? Load(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            Span<byte> head = stackalloc byte[HeadLength];
            if (file.ReadAtLeast(head, HeadLength, throwOnEndOfStream: false) < HeadLength) return null;
            if (!head.StartsWith("OggS"u8) || !head[28..].StartsWith("\x01vorbis"u8)) return null;

            int channels = head[39], rate = BinaryPrimitives.ReadInt32LittleEndian(head[40..]);
            byte[] tail = new byte[Math.Min(file.Length, LongestPage)];
            file.Position = file.Length - tail.Length;
            file.ReadExactly(tail);
            int last = tail.AsSpan().LastIndexOf("OggS"u8);
            if (channels is not (1 or 2) || rate is < 8000 or > 48_000 || last < 0 || last + 14 > tail.Length) return null;

            // A page tells how many samples have been played at its end.
            return new(path, channels, rate, BinaryPrimitives.ReadInt64LittleEndian(tail.AsSpan(last + 6)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    internal VorbisReader Open() => new(path);
}
