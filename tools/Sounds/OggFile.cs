using System.ComponentModel;
using System.Diagnostics;

namespace Zorvik.Sounds;

/// <summary>Ogg Vorbis, written by <c>oggenc</c> of the Vorbis tools.</summary>
static class OggFile
{
    public const int Rate = 44_100;

    /// <param name="samples">Two bytes for the left side and two for the right, low ones first.</param>
    /// <param name="quality">-1 to 10.</param>
    public static void Write(string path, byte[] samples, string quality, params string[] tags)
    {
        // With a fixed serial number the same sound gives the same bytes.
        string[] arguments = ["-Q", "--raw", "-B", "16", "-C", "2", "-R", $"{Rate}", "-q", quality, "-s", "1", .. tags, "-o", path, "-"];
        using var encoder = Start(new("oggenc", arguments) { RedirectStandardInput = true });
        using (var input = encoder.StandardInput.BaseStream) input.Write(samples);
        encoder.WaitForExit();
        if (encoder.ExitCode != 0) throw new IOException($"oggenc could not write {path}.");
    }

    /// <returns>Samples as for <see cref="Write"/>.</returns>
    public static byte[] Read(string path)
    {
        using var decoder = Start(new("oggdec", ["-Q", "--raw", "-o", "-", path]) { RedirectStandardOutput = true });
        using var samples = new MemoryStream();
        decoder.StandardOutput.BaseStream.CopyTo(samples);
        decoder.WaitForExit();
        if (decoder.ExitCode != 0) throw new IOException($"oggdec could not read {path}.");
        return samples.ToArray();
    }

    static Process Start(ProcessStartInfo command)
    {
        try
        {
            return Process.Start(command)!;
        }
        catch (Win32Exception)
        {
            throw new IOException($"{command.FileName} is missing. Debian has it in the package vorbis-tools.");
        }
    }
}
