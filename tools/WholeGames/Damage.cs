using System.Text;
using System.Text.RegularExpressions;
using System.Xml;

namespace Zorvik.WholeGames;

/// <summary>What disks, lines and careless programs do to a saved game.</summary>
/// <param name="LeavesGap">What is gone may leave a sound game behind, and only the digest tells of it.</param>
public sealed partial record Damage(string Name, Func<byte[], Random, byte[]> Do, bool LeavesGap = false)
{
    const int Sector = 512;

    public static readonly Damage[] Kinds =
    [
        new("a bit flipped", (game, dice) => Changed(game, dice, 1, (old, _) => (byte)(old ^ 1 << dice.Next(8)))),
        new("a byte changed", (game, dice) => Changed(game, dice, 1, (_, _) => (byte)dice.Next(' ', 127))),
        new("eight bytes changed", (game, dice) => Changed(game, dice, 8, (_, _) => (byte)dice.Next(' ', 127))),
        new("the end missing", (game, dice) => game[..dice.Next(game.Length)]),
        new("a sector of zeros", (game, dice) => Changed(game, dice, Sector, (_, _) => 0)),
        new("a sector from elsewhere", ASectorFromElsewhere, LeavesGap: true),
        new("a letter of a name changed", (game, dice) => Replaced(game, dice, Names(), (name, place) => name.Remove(place, 1).Insert(place, ((char)dice.Next('A', 'z')).ToString()))),
        new("a digit changed", (game, dice) => Replaced(game, dice, Numbers(), (number, place) => number.Remove(place, 1).Insert(place, dice.Next(10).ToString()))),
        new("a number out of all bounds", (game, dice) => Replaced(game, dice, Numbers(), (_, _) => dice.GetItems(["2147483647", "-2147483648", "99999999999999999999", "1000000"], 1)[0])),
        new("two lines swapped", (game, dice) => Lines(game, dice, (lines, one, other) => (lines[one], lines[other]) = (lines[other], lines[one])), LeavesGap: true),
        new("a line repeated", (game, dice) => Lines(game, dice, (lines, one, _) => lines.Insert(one, lines[one]))),
        new("a line in the place of another", (game, dice) => Lines(game, dice, (lines, one, other) => lines[one] = lines[other]), LeavesGap: true),
        new("a line missing", (game, dice) => Lines(game, dice, (lines, one, _) => lines.RemoveAt(one)), LeavesGap: true),
        new("an element repeated", (game, dice) => Elements(game, dice, (one, _) => one.ParentNode!.InsertAfter(one.Clone(), one))),
        new("an element elsewhere", (game, dice) => Elements(game, dice, (one, other) => other.ParentNode!.InsertAfter(one, other)), LeavesGap: true),
        new("an element missing", (game, dice) => Elements(game, dice, (one, _) => one.ParentNode!.RemoveChild(one)), LeavesGap: true),
    ];

    public override string ToString() => Name;

    static byte[] Changed(byte[] game, Random dice, int count, Func<byte, int, byte> change)
    {
        byte[] changed = [.. game];
        int start = dice.Next(game.Length - count + 1);
        for (int place = start; place < start + count; place++) changed[place] = change(game[place], place);
        return changed;
    }

    static byte[] ASectorFromElsewhere(byte[] game, Random dice)
    {
        byte[] changed = [.. game];
        int sectors = game.Length / Sector;
        Array.Copy(game, dice.Next(sectors) * Sector, changed, dice.Next(sectors) * Sector, Sector);
        return changed;
    }

    static byte[] Replaced(byte[] game, Random dice, Regex what, Func<string, int, string> change)
    {
        string text = Encoding.UTF8.GetString(game);
        var found = what.Matches(text);
        var one = found[dice.Next(found.Count)];
        return Encoding.UTF8.GetBytes(text.Remove(one.Index, one.Length).Insert(one.Index, change(one.Value, dice.Next(one.Length))));
    }

    static byte[] Lines(byte[] game, Random dice, Action<List<string>, int, int> change)
    {
        var lines = Encoding.UTF8.GetString(game).Split('\n').ToList();
        change(lines, dice.Next(lines.Count), dice.Next(lines.Count));
        return Encoding.UTF8.GetBytes(string.Join('\n', lines));
    }

    static byte[] Elements(byte[] game, Random dice, Action<XmlNode, XmlNode> change)
    {
        var root = XMLParser.RootOf(new StringReader(Encoding.UTF8.GetString(game)));
        var elements = root.GetElementsByTagName("*").Cast<XmlNode>().ToList();
        var (one, other) = (elements[dice.Next(elements.Count)], elements[dice.Next(elements.Count)]);
        for (var above = other; above != null; above = above.ParentNode)
            if (above == one) return game;

        change(one, other);
        return Encoding.UTF8.GetBytes(root.OuterXml);
    }

    [GeneratedRegex("(?<=\")[0-9]+(?=\")")]
    private static partial Regex Numbers();

    [GeneratedRegex("(?<= (?:n|cn|name|type|side|title)=\")[^\"]+(?=\")")]
    private static partial Regex Names();
}
