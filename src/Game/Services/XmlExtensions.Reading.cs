using System.Xml;

namespace Zorvik;

// What an element leaves out, or tells in a way that nobody understands, reads as 0, false, empty or the default. Old
// games have longer names.
partial class XmlExtensions
{
    // But a war that lacks a unit goes on as another one. So the readers of units throw for a unit that they don't know,
    // and for one that they meet twice: it has taken the place of another.

    public static XmlException Unknown(this XmlNode element) => new($"Nobody knows {Told(element)}.");

    public static XmlException Twice(this XmlNode element) => new($"{Told(element)} is there twice.");

    static string Told(XmlNode element) => $"{element.ParentNode?.Name} {element.Name} {element.Text("n", "name")}{element.Text("cn", "className")}";

    /// <summary>The elements below one that holds at most one of each kind.</summary>
    public static IEnumerable<XmlNode> SingleChildren(this XmlNode element)
    {
        var met = new HashSet<string>();
        foreach (XmlNode child in element.ChildNodes) yield return met.Add(child.Name) ? child : throw child.Twice();
    }

    public static string Text(this XmlNode element, string name, string? olderName = null)
    {
        string text = element.GetAttributeByItemName(name);
        return text == "" && olderName != null ? element.GetAttributeByItemName(olderName) : text;
    }

    /// <summary>A flag is up whatever its text says.</summary>
    public static bool Flag(this XmlNode element, string name, string? olderName = null) => element.Text(name, olderName) != "";

    public static int Number(this XmlNode element, string name, string? olderName = null)
    {
        int number = Number(element.GetAttributeByItemName(name));
        return number < 1 && olderName != null && element.GetAttributeByItemName(olderName) is not "" and var older
            ? Number(older) : number;
    }

    /// <summary>More than a war counts of anything. A damaged number may be larger, but its sums must not overflow.</summary>
    const int LargestNumber = 1_000_000;

    static int Number(string text) => Math.Clamp(text.ToInt(), -LargestNumber, LargestNumber);

    /// <summary>The member of exactly that name. Numbers are none, though other texts may give them.</summary>
    public static T Member<T>(this XmlNode element, string name, T defaultValue = default) where T : struct, Enum =>
        MemberNamed(element.GetAttributeByItemName(name), defaultValue);

    public static T MemberNamed<T>(string text, T defaultValue = default) where T : struct, Enum =>
        Members<T>.byName.TryGetValue(text, out var member) ? member : defaultValue;

    static class Members<T> where T : struct, Enum
    {
        public static readonly Dictionary<string, T> byName =
            Enum.GetNames<T>().Zip(Enum.GetValues<T>()).ToDictionary(member => member.First, member => member.Second);
    }

    /// <summary>The items of a list, without empty ones.</summary>
    public static string[] Items(this XmlNode element, string name) =>
        element.GetAttributeByItemName(name).Split(Constants.Separator, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The entries of a map, in their order. What isn't one is passed over.</summary>
    public static IEnumerable<(string key, string value)> Entries(this XmlNode element, string name) =>
        from item in element.Items(name)
        let parts = item.Split(Constants.Separator2)
        where parts.Length > 1
        select (parts[0], parts[1]);

    /// <summary>Sets the number of each side that the element names.</summary>
    public static void ReadNumbers(this XmlNode element, string name, Dictionary<SideType, int> numbers)
    {
        foreach (var (key, value) in element.Entries(name))
        {
            var side = MemberNamed(key, SideType.None);
            if (side != SideType.None) numbers[side] = Number(value);
        }
    }
}
