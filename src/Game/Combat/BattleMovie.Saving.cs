using System.Text;
using System.Xml;

namespace Zorvik;

// Movies are most of a long game's text, and few are watched again. Each is written once, and read when it is watched.
partial class BattleMovie
{
    string? savedText;

    public string ToXML() => savedText ??= XmlExtensions.Written(WriteXML);

    void WriteXML(StringBuilder xml)
    {
        string name = GetType().Name;
        xml.Append('<').Append(name).Append("  ").Attribute(nameof(battleNumber), battleNumber).Append(">\n");
        foreach (var (step, battle) in _BattleSteps) battle.WriteXML(xml, step);
        xml.Append("</").Append(name).Append(">\n");
    }

    /// <summary>Takes the movies out of the text of a saved game.</summary>
    public static List<BattleMovie> TakeFrom(ref string game)
    {
        const string LongestBegin = "<Surface", EndOfName = "BattleMovie ";

        var movies = new List<BattleMovie>();
        var rest = new StringBuilder();
        int taken = 0;
        for (int name = game.IndexOf(EndOfName, StringComparison.Ordinal); name >= 0; name = game.IndexOf(EndOfName, name + 1, StringComparison.Ordinal))
        {
            int start = game.LastIndexOf('<', name, Math.Min(name, LongestBegin.Length) + 1);
            if (start < taken || Build(game[(start + 1)..(name + EndOfName.Length - 1)]) is not { } movie) continue;

            string endTag = $"</{movie.GetType().Name}>";
            int end = game.IndexOf(endTag, name, StringComparison.Ordinal);
            if (end < 0) break;

            rest.Append(game, taken, start - taken);
            taken = end + endTag.Length;
            movie.Take(game[start..taken]);
            movies.Add(movie);
            name = taken - 1;
        }
        game = rest.Append(game, taken, game.Length - taken).ToString();
        return movies;
    }

    static BattleMovie? Build(string kind) => kind switch
    {
        nameof(A2GBattleMovie) => new A2GBattleMovie(),
        nameof(A2SBattleMovie) => new A2SBattleMovie(),
        nameof(SurfaceBattleMovie) => new SurfaceBattleMovie(),
        _ => null,
    };

    /// <summary>Throws for a damaged text: the game is refused now, not when the movie is watched.</summary>
    void Take(string text)
    {
        using var reader = XMLParser.ReaderOf(new StringReader(text));
        reader.MoveToContent();
        battleNumber = reader.GetAttribute(nameof(battleNumber)).ToInt();
        while (reader.Read()) { }
        savedText = text + "\n";
    }

    Dictionary<string, Battle> ReadSteps()
    {
        if (savedText == null) return [];

        // Building the bases of a record may take rolls, but not from the game that goes on.
        using var dice = DiceUtil.OtherDice(0);
        try
        {
            return Steps(XMLParser.RootOf(new StringReader(savedText)));
        }
        catch (XmlException e)
        {
            LogUtil.LogMessage($"Battle {battleNumber} can't be watched: {e.Message}");
            return [];
        }
    }

    Dictionary<string, Battle> Steps(XmlNode element)
    {
        var steps = new Dictionary<string, Battle>();
        foreach (XmlNode child in element.ChildNodes)
        {
            if (!child.Flag("step") || NewBattle(child.Name) is not { } battle) continue;

            battle.ReadXML(child);
            steps[child.Text("step")] = battle;
        }
        return steps;
    }
}
