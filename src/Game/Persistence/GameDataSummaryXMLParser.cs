using System.Xml;

namespace Zorvik;

/// <summary>Reads the first elements of a saved game, which tell all that a list shows.</summary>
public class GameDataSummaryXMLParser
{
    public SavedGameSummary summary = new();

    public void Parse(XmlReader reader)
    {
        reader.MoveToContent();
        if (reader.Name == "GameData")
        {
            summary.appVersion = reader.GetAttribute("version");
            summary.nickName = reader.GetAttribute("nickName") ?? "";
        }

        reader.Read();
        var document = new XmlDocument();
        // The board and the units follow, in a text of up to two million characters.
        while (summary.gameSequence == null && reader.NodeType != XmlNodeType.EndElement && document.ReadNode(reader) is { } element) Read(element);
    }

    void Read(XmlNode element)
    {
        switch (element.Name)
        {
            case "GameHeader":
                var header = new GameHeaderXMLParser();
                header.Parse(element);
                summary.gameHeader = header.gameHeader;
                break;
            case "Scenario":
                var scenario = new ScenarioXMLParser();
                scenario.Parse(element);
                summary.scenario = scenario.scenario;
                break;
            case "GameSequence":
                var clock = new GameSequenceXMLParser();
                clock.Parse(element);
                clock.gameSequence?.SetScenario(summary.GetScenario());
                summary.gameSequence = clock.gameSequence;
                break;
        }
    }
}
