using System.Globalization;
using System.Xml;

namespace Zorvik;

/// <summary>An announcement as its feed tells it.</summary>
public readonly record struct RssItem(string title, string guid, string link, DateTimeOffset pubDate, string description, string image);

/// <summary>Reads a feed of announcements. What is no feed has none.</summary>
public sealed class SteamRssReader
{
    public const string DateFormat = "ddd, dd MMM yyyy HH:mm:ss zzz";

    public List<RssItem> Items { get; } = [];

    /// <exception cref="FormatException">An announcement has a date that nobody can read.</exception>
    public SteamRssReader(string feed)
    {
        var document = new XmlDocument { XmlResolver = null };
        try
        {
            // No entities: a few lines of them can fill the memory.
            using var reader = XmlReader.Create(new StringReader(feed), new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
            document.Load(reader);
        }
        catch (XmlException)
        {
            return;
        }

        var channel = Last(Last(document, "rss"), "channel");
        if (channel == null) return;
        foreach (XmlNode item in channel.ChildNodes)
            if (item.Name == "item") Items.Add(Read(item));
    }

    static XmlNode? Last(XmlNode? parent, string name) => parent?.ChildNodes.Cast<XmlNode>().LastOrDefault(child => child.Name == name);

    static RssItem Read(XmlNode item) => new(
        Text(item, "title"), Text(item, "guid"), Text(item, "link"), DateOf(Text(item, "pubDate")), Text(item, "description"),
        item["enclosure"]?.GetAttribute("url") ?? "");

    static string Text(XmlNode item, string name) => item[name]?.InnerText ?? "";

    static DateTimeOffset DateOf(string text) =>
        text == "" ? DateTimeOffset.MinValue : DateTimeOffset.ParseExact(text, DateFormat, CultureInfo.InvariantCulture);
}
