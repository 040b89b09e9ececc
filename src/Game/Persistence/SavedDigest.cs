using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace Zorvik;

/// <summary>
/// Tells whether a saved text is still as it was written. The root element bears the digest of all that follows it. What
/// may change in a file, such as the player's name for a game, stands before it.
/// </summary>
public static partial class SavedDigest
{
    const string Begin = "digest=\"", Unknown = "00000000", End = "\" ";

    /// <summary>Leaves room for the digest of all that is appended from now on. Tells where that begins.</summary>
    public static int Reserve(StringBuilder xml) => xml.Append(Begin).Append(Unknown).Append(End).Length;

    /// <summary>The text is complete. Its digest takes the reserved room, as inserting would cost the text its memory.</summary>
    public static void Enter(StringBuilder xml, int start)
    {
        uint digest = 0;
        int before = start;
        foreach (var chunk in xml.GetChunks())
        {
            int skipped = Math.Min(before, chunk.Length);
            digest = Add(digest, chunk.Span[skipped..]);
            before -= skipped;
        }

        int place = start - End.Length - Unknown.Length;
        foreach (char digit in digest.ToString("x8")) xml[place++] = digit;
    }

    /// <summary>True also for a text of an older program, which bears none.</summary>
    public static bool IsWhole(string text)
    {
        var digest = Digest().Match(text);
        return !digest.Success || digest.Groups["value"].Value == Add(0, text.AsSpan(digest.Length)).ToString("x8");
    }

    /// <summary>False for a text of an older program.</summary>
    public static bool IsIn(string text) => Digest().IsMatch(text);

    /// <summary>The text for somebody who is about to change it.</summary>
    public static string Remove(string text) => Digest().Replace(text, "${before}");

    // It needn't prove who has written the text, only that the disk has kept it. So it may be quick, as a game is saved after every phase.
    static uint Add(uint digest, ReadOnlySpan<char> text)
    {
        var fours = MemoryMarshal.Cast<char, ulong>(text);
        foreach (ulong four in fours) digest = BitOperations.Crc32C(digest, four);
        foreach (char rest in text[(4 * fours.Length)..]) digest = BitOperations.Crc32C(digest, (ushort)rest);
        return digest;
    }

    [GeneratedRegex("""\A(?<before>(?:<\?[^>]*>)?\s*<\w+ (?>[^">]*"[^"]*"\s*)*?)digest="(?<value>[^"]*)" ?""")]
    private static partial Regex Digest();
}
