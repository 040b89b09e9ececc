using System.Text;
using System.Xml;

namespace Zorvik;

// A friend's program may be older. What it doesn't know it would show as a bare key, or forget, so that his opponent's program would tell it each hour
// again. But an event that is for neither side it keeps, unseen and with all of its message: so such news travel in there.
partial class LogEvent
{
    const string Envelope = "sle";

    /// <summary>Marks an entry that no older program has handed back.</summary>
    const string IsSealed = "isSealed";

    /// <summary>The elements and keys that the first programs don't know.</summary>
    static readonly HashSet<string> later =
    [
        "hule", "rfle", "shle", "wfle",
        "Tip_NoRoom", "Tip_NoRoom_Some", "Tip_NoRoom_Strike", "Tip_NoRunway", "Tip_NoRunway_Strike", "Tip_PatrolEnds", Advice.BackInUse,
        Constants.ScenarioEvent_Bismarck_HarbourOpen, Constants.ScenarioEvent_Rabaul_TF39Leaves, TFRetreatLogEvent.TurnsAway,
        AirStrikeIsBackLogEvent.Reinforcement, AirStrikeIsBackLogEvent.DarkDeck, AirStrikeIsBackLogEvent.DarkField,
    ];

    /// <summary>The key of what has happened, for kinds that can tell several things.</summary>
    protected virtual string? Key => null;

    bool IsLater => later.Contains(ElementName) || Key is { } key && later.Contains(key);

    void WriteSealed(StringBuilder xml) => xml.Append($"<{Envelope} ")
        .Attribute("side", SideType.None)
        .Attribute("message", XmlExtensions.Written(WriteElement))
        .Attribute("day", day)
        .Attribute("hour", hour)
        .Flag(IsSealed, true)
        .Append("/>\n");

    /// <summary>The element that travels in another one; null for one that tells its own news.</summary>
    internal static XmlNode? ElementIn(XmlNode element) =>
        element.Name == Envelope && element.Text("message") is ['<', ..] sealedElement ? XMLParser.RootOf(new StringReader(sealedElement)) : null;

    /// <summary>Whoever has played with an older program couldn't read the entry, and has gone on.</summary>
    internal void LeaveUnlessSealed(XmlNode envelope)
    {
        var player = GD.SidePlayedByHumanPlayerOnThisDevice();
        if (!envelope.Flag(IsSealed)) LeaveNotice(GD.IsMultiPlayerGame() ? Side.Opposite(player) : player);
    }
}
