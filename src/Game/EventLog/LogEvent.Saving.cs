using System.Text;
using System.Xml;
using static Zorvik.XmlExtensions;

namespace Zorvik;

// The saved element: what the entry itself tells as attributes, the units that it shows as children.
partial class LogEvent
{
    // Some entries show bases that fight on. Written once, they stay as they were; and they are most of a save.
    string? savedUnits;

    /// <summary>The name of its element.</summary>
    public virtual string ElementName => GetType().Name;

    public void WriteXML(StringBuilder xml)
    {
        if (IsLater) WriteSealed(xml);
        else WriteElement(xml);
    }

    void WriteElement(StringBuilder xml)
    {
        xml.Append('<').Append(ElementName).Append(' ');
        WriteHeader(xml);
        WriteDetails(xml);
        xml.Append(">\n")
            .Append(savedUnits ??= Written(WriteUnits))
            .Append("</").Append(ElementName).Append(">\n");
    }

    void WriteHeader(StringBuilder xml)
    {
        xml.Attribute("side", side)
            .Text("message", _Message)
            .Attribute("day", day)
            .Attribute("hour", hour)
            .Flag("isMajor", isMajor);

        // What the player has yet to read ends fast advance.
        var player = GD.SidePlayedByHumanPlayerOnThisDevice();
        if (GD.IsMultiPlayerGame()) xml.Attribute("readBySide", readBySide);
        else xml.Flag("unread", ShouldBeReadBySide(player) && !HasBeenDisplayedToSide(player));
        if (leftBySide != SideType.None) xml.Attribute("leftBySide", leftBySide);
    }

    protected virtual void WriteDetails(StringBuilder xml) { }

    protected virtual void WriteUnits(StringBuilder xml) { }

    /// <summary>Takes over what an element tells. Its text is written anew at the next save.</summary>
    public void ReadXML(XmlNode element)
    {
        side = element.Member("side", SideType.None);
        SetMessage(element.Text("message"));
        day = element.Number("day");
        hour = element.Text("hour");
        if (hour == GameSequence.EndOfDay) (day, hour) = (day + 1, GameSequence.Midnight); // as older games have it
        isMajor = element.Flag("isMajor");
        if (GD.IsMultiPlayerGame()) readBySide = element.Member("readBySide", SideType.None);
        else if (!element.Flag("unread")) ThisHasJustBeenReadByThisSide(GD.SidePlayedByHumanPlayerOnThisDevice());

        leftBySide = element.Member("leftBySide", SideType.None);

        ReadDetails(element);
        try
        {
            foreach (XmlNode unit in element.ChildNodes) ReadUnit(unit);
        }
        catch (XmlException e)
        {
            LogUtil.LogMessage($"An entry of day {day}, {hour} is shown without its units: {e.Message}");
        }
    }

    protected virtual void ReadDetails(XmlNode element) { }

    protected virtual void ReadUnit(XmlNode element) { }

    // The units of an entry are shown as they were, so reading them leaves the game's own alone.

    /// <summary>The ships are named to the side that may know them, or to everybody with <paramref name="listShips"/>.</summary>
    protected void Write(StringBuilder xml, Force? force, bool listShips = false) =>
        force?.WriteXML(xml, forLog: true, listShips || side.Includes(force.side));

    protected static void Write(StringBuilder xml, FixedAirBase? airBase) => airBase?.WriteXML(xml, forLog: true);

    /// <summary>Null for another element.</summary>
    protected static Force? ReadForce(XmlNode element)
    {
        var reader = new ForceXMLParser { isDummy = true };
        return reader.Parse(element) ? reader.force : null;
    }

    /// <summary>Null for another element.</summary>
    protected static FixedAirBase? ReadBase(XmlNode element) => FixedAirBaseXMLParser.ReadCopy(element);

    /// <summary>Null for another element.</summary>
    protected static AirUnit? ReadAirUnit(XmlNode element)
    {
        var reader = new AirUnitXMLParser();
        return reader.Parse(element) ? reader.airUnit : null;
    }

    // Two units of a kind are told apart by their order, so a missing first one leaves a mark.
    const string OnlySecond = "onlySecond";

    protected static void MarkMissingFirst(StringBuilder xml, GameEntity? first, GameEntity? second) =>
        xml.Flag(OnlySecond, first == null && second != null);

    protected static void ReadPair<T>(XmlNode element, T? unit, ref T? first, ref T? second) where T : class
    {
        if (unit == null) return;
        if (first == null && !element.ParentNode!.Flag(OnlySecond)) first = unit;
        else second = unit;
    }
}
