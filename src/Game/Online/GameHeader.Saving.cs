using System.Text;
using System.Xml;

namespace Zorvik;

// The header and its players as saved games and the documents of online games hold them.

partial class GameHeader
{
    public void WriteXML(StringBuilder xml)
    {
        UpdatePlayerCacheOnThisDevice();
        xml.Append("<GameHeader ")
            .Attribute("gameName", gameName)
            .Attribute("scenarioTitle", scenarioTitle)
            .Attribute("activeSide", activeSide)
            .Attribute("status", status)
            .Attribute("gameType", gameType)
            .Attribute("lastUpdated", lastUpdated);
        if (lastReminder > 0) xml.Attribute("lastReminder", lastReminder);
        xml.Append(">\n").Append(PlayersXML()).Append("</GameHeader>\n");
    }

    public string PlayersXML()
    {
        var xml = new StringBuilder("<Players>");
        foreach (var player in players) player.WriteXML(xml);
        return xml.Append("</Players>\n").ToString();
    }

    /// <summary>The account may have another name since the game began.</summary>
    public void UpdatePlayerCacheOnThisDevice()
    {
        if (PlayerOnThisDevice() is { } player) player.user = UD.ThisPlayer(gameType).user;
    }
}

partial class Player
{
    public void WriteXML(StringBuilder xml)
    {
        xml.Append("<Player ").Attribute("side", side);
        if (archived) xml.Attribute("archived", true);
        if (isPlacing) xml.Attribute("placing", true);
        xml.Append('>');
        user.WriteXML(xml);
        xml.Append("</Player>\n");
    }
}

partial class User
{
    public void WriteXML(StringBuilder xml) => xml.Append("<User ")
        .Attribute("email", email)
        .Attribute("name", name)
        .Text("cloudID", cloudID)
        .Number("occurence", occurence)
        .Append("/>\n");
}

public class GameHeaderXMLParser : XMLParser
{
    public GameHeader? gameHeader;

    public override bool Parse(XmlNode element)
    {
        if (!element.Name.Contains("GameHeader")) return false;

        gameHeader = new GameHeader
        {
            gameName = element.Text("gameName"),
            scenarioTitle = ScenarioXMLParser.TitleOf(element.Text("scenarioTitle")),
            activeSide = element.Member("activeSide", SideType.None),
            status = element.Member("status", GameStatusType.New),
            gameType = element.Member("gameType", GameType.PBEM),
            lastUpdated = Seconds("lastUpdated"),
            lastReminder = Seconds("lastReminder"),
        };
        var readers = new PlayersXMLParser();
        readers.Parse(element);
        gameHeader.players = readers.players;
        return true;

        long Seconds(string name) => long.TryParse(element.Text(name), out long seconds) ? seconds : 0;
    }
}

/// <summary>Reads the players below an element. Older games list them without an element of their own.</summary>
public class PlayersXMLParser : XMLParser
{
    public List<Player> players = [];

    public override bool Parse(XmlNode element)
    {
        players = [];
        foreach (XmlNode child in element.ChildNodes)
        {
            if (child.Name != "Players") Add(child);
            else foreach (XmlNode player in child.ChildNodes) Add(player);
        }
        return true;
    }

    void Add(XmlNode element)
    {
        var reader = new PlayerXMLParser();
        if (reader.Parse(element)) players.Add(reader.player!);
    }
}

public class PlayerXMLParser : XMLParser
{
    public Player? player;

    public override bool Parse(XmlNode element)
    {
        if (element.Name != "Player") return false;

        // Older games tell the account in the player's own attributes.
        var account = new UserXMLParser();
        if (element["User"] is not { } user || !account.Parse(user)) account.Read(element);
        player = new Player
        {
            side = element.Member("side", SideType.None),
            archived = element.Flag("archived"),
            isPlacing = element.Flag("placing"),
            user = account.user!,
        };
        return true;
    }
}

public class UserXMLParser : XMLParser
{
    public User? user;

    public override bool Parse(XmlNode element)
    {
        if (element.Name != "User") return false;

        Read(element);
        user!.cloudID = element.Text("cloudID");
        user.occurence = element.Number("occurence");
        return true;
    }

    /// <summary>Takes what any element tells of an account.</summary>
    public void Read(XmlNode element) => user = new User { email = element.Text("email"), name = element.Text("name") };
}
