using Zorvik.Server;

namespace Zorvik.Tests;

/// <summary>Somebody has an account, and writes his requests himself.</summary>
public class HostileRequestTests
{
    OpenServer server = null!;

    [SetUp]
    public void Open() => server = new OpenServer();

    [TearDown]
    public void Close() => server.Dispose();

    /// <summary>Once it lay on the server, whoever listed the games ended it, after each restart again.</summary>
    [Test]
    public void ABottomlessGameEndsNothing()
    {
        server.Sit("Isoroku");
        string player = UD.GetOnlineUser().cloudID;
        string bottomless = string.Concat(Enumerable.Repeat("<a>", 100_000)) + string.Concat(Enumerable.Repeat("</a>", 100_000));
        string players = $"<Players><Player side='US'><User cloudID='{player}'/>{bottomless}</Player><Player side='Japanese'><User/></Player></Players>";
        var fields = new Dictionary<string, string>
        {
            ["status"] = Document.Text("New"),
            ["players"] = $"{{\"stringValue\":\"{players}\"}}",
            ["playerIds"] = $$$"""{"arrayValue":{"values":[{"stringValue":"{{{player}}}"},{"stringValue":""}]}}""",
        };
        string game = $"{{\"fields\":{{{string.Join(',', fields.Select(field => $"\"{field.Key}\":{field.Value}"))}}}}}";
        Assert.That(server.Send("POST", "games", game), Is.EqualTo(403));

        using (var store = new Store(Path.Combine(server.Folder, "server.db"))) store.Do(transaction => transaction.Create("games", "Bottomless", fields));
        server.Sit("Chester");
        var header = server.OpenGame(ScenarioTitle.Midway);
        var waiting = server.Ask<List<OnlineGame>>(report => GM.GetNewCloudGames((_, games) => report(games!)));
        Assert.That(waiting.Select(game => game.header.gameName), Is.EqualTo(new[] { header.gameName }));
    }
}
