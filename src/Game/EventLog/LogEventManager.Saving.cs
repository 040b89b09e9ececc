using System.Text;
using System.Xml;
using static Zorvik.XmlExtensions;

namespace Zorvik;

partial class LogEventManager
{
    public void WriteXML(StringBuilder xml)
    {
        xml.Append("<Logs>");
        foreach (var logEvent in Get())
            if (logEvent.willBeSaved) logEvent.WriteXML(xml);

        WriteLosses(xml, observed: false);
        WriteLosses(xml, observed: true);
        xml.Append("</Logs>\n");
    }

    // What the log has yet to tell.
    void WriteLosses(StringBuilder xml, bool observed)
    {
        foreach (var ((cause, boundFor), units) in Losses(observed))
        {
            xml.Append("<Losses ").Attribute("cause", cause).Text("boundFor", boundFor).Flag("observed", observed).Append(">\n");
            units.WriteXML(xml, shortVersion: true);
            xml.Append("</Losses>\n");
        }
    }

    /// <summary>Adds what a saved log tells. Its entries keep their day and hour.</summary>
    public void ParseEventLog(XmlNode element)
    {
        if (element.Name != "Logs") return;

        var reader = new LogEventXMLParser();
        foreach (XmlNode child in element.ChildNodes)
        {
            if (reader.Parse(child)) Add(reader.logEvent, save: false);
            else if (child.Name == "Losses")
                AddLogAircraftLosses(child.Text("cause"), AirUnitXMLParser.ReadGroup(child), child.Flag("observed"), child.Text("boundFor"));
        }
    }

    // The messages that wait for the opponent travel beside the online game

    public string TempMessgesToXML()
    {
        var xml = new StringBuilder("<TempMessages>");
        foreach (var message in _TempMessages) message.WriteXML(xml);
        return xml.Append("</TempMessages>\n").ToString();
    }

    /// <summary>Messages that this device may not take into its log yet go on waiting.</summary>
    public void SetTempMessages(XmlNode element)
    {
        if (element.Name != "TempMessages") return;

        var reader = new LogEventXMLParser();
        foreach (XmlNode child in element.ChildNodes)
        {
            if (!reader.Parse(child) || reader.logEvent is not MessageLogEvent message || Knows(message)) continue;
            if (GD.ReadOnlyMode()) AddTempMessage(message, save: false);
            else Add(message, save: false);
        }
    }

    // The saved game may hold messages that still lie beside it.
    bool Knows(MessageLogEvent message) => Get().Exists(entry => entry is MessageLogEvent known && Key(known) == Key(message));

    static (SideType, int, string, string) Key(MessageLogEvent message) => (message.sendingSide, message.day, message.hour, message.Message());

    /// <summary>The messages of both, without those that both have.</summary>
    public static string JoinMessages(string? first, string second)
    {
        if (string.IsNullOrEmpty(first)) return second;
        try
        {
            var joined = new LogEventManager();
            foreach (string messages in (string[])[first, second])
            {
                var reader = new LogEventXMLParser();
                foreach (XmlNode child in XMLParser.RootOf(new StringReader(messages)).ChildNodes)
                    if (reader.Parse(child) && reader.logEvent is MessageLogEvent message && !joined.Knows(message)) joined._TempMessages.Add(message);
            }
            return joined.TempMessgesToXML();
        }
        catch (XmlException e)
        {
            LogUtil.LogMessage("The messages beside a game can't be read, new ones take their place: " + e.Message);
            return second;
        }
    }
}
