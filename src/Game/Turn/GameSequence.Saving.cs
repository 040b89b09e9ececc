using System.Text;
using System.Xml;
using static Zorvik.XmlExtensions;

namespace Zorvik;

partial class GameSequence
{
    // The game was saved after a segment had ended: the next one, whose number it bears, has yet to begin.
    bool isAtBegin;

    public string ToXML() => Written(WriteXML);

    public void WriteXML(StringBuilder xml)
    {
        xml.Append("<GameSequence ")
            .Attribute(nameof(day), day)
            .Attribute(nameof(turn), turn)
            .Attribute(nameof(segmentNumber), segmentNumber)
            .Numbers(nameof(skipActionPhases), skipActionPhases)
            .Numbers(nameof(nbMovableForcesThisPhase), nbMovableForcesThisPhase)
            .Numbers(nameof(nbMovedForcesThisPhase), nbMovedForcesThisPhase)
            .Flag(nameof(isAtBegin), isAtBegin || scheduledSegmentsCount > 0 && !isResumed)
            .Flag(nameof(isPlayerActing), isPlayerActing)
            .Attribute(nameof(crews), crews);

        // The opponent could choose the dice of a game that comes from him.
        if (!GD.IsMultiPlayerGame()) xml.Text("dice", DiceUtil.State);
        xml.Append(" />\n");
    }

    public void ReadXML(XmlNode element)
    {
        day = element.Number(nameof(day));
        turn = element.Number(nameof(turn));
        segmentNumber = element.Number(nameof(segmentNumber));
        crews = element.Number(nameof(crews));
        element.ReadNumbers(nameof(skipActionPhases), skipActionPhases);
        element.ReadNumbers(nameof(nbMovableForcesThisPhase), nbMovableForcesThisPhase);
        element.ReadNumbers(nameof(nbMovedForcesThisPhase), nbMovedForcesThisPhase);
        isAtBegin = element.Flag(nameof(isAtBegin));
        isPlayerActing = element.Flag(nameof(isPlayerActing));
    }

    /// <summary>Whether play can go on from here.</summary>
    public bool IsWithinScenario() =>
        day >= 1 && day <= _Scenario!.numberOfDays + 1
        && turn >= 1 && turn <= TurnsPerDay
        && (segments.ContainsKey(segmentNumber) || segments.ContainsKey(NextSegment()));
}

public class GameSequenceXMLParser : XMLParser
{
    public GameSequence? gameSequence;

    public override bool Parse(XmlNode element)
    {
        if (element.Name != "GameSequence") return false;

        gameSequence = new GameSequence(GD.scenario);
        gameSequence.ReadXML(element);
        return true;
    }
}
