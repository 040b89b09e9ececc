using System.Text.Json;
using BenchmarkDotNet.Attributes;
using Zorvik.Server;

namespace Zorvik.Benchmarks;

/// <summary>
/// What a player asks for most on the server of his friends, who are 200. He plays 20 games, and 20 wait for an opponent.
/// Each answer may take 5 ms, however many games the others have.
/// </summary>
[MemoryDiagnoser]
public class ServerBenchmarks
{
    const int Players = 200, OwnGames = 20, WaitingGames = 20;

    readonly string folder = Directory.CreateTempSubdirectory("QuorvaneServer").FullName;
    Store store = null!;
    Documents documents = null!;
    string token = "", me = "";

    [Params(200, 2000)]
    public int Games { get; set; }

    [GlobalSetup]
    public void Open()
    {
        var settings = ServerSettings.Open(folder);
        store = new Store(Path.Combine(folder, "server.db"));
        documents = new Documents(store, settings);
        using var mails = new Mails(store, settings);
        var account = new { email = "raizo@home.example", password = "tora tora" };
        object tokens = new Accounts(store, mails, settings).Answer("signUp", JsonSerializer.SerializeToElement(account), new Visitor("home", ""));
        token = JsonSerializer.SerializeToElement(tokens).GetProperty("idToken").GetString()!;
        me = documents.Create(token, "users", Json("""{"fields":{"name":{"stringValue":"Raizo"}}}""")).Id;
        store.Do(transaction =>
        {
            for (int i = 0; i < Players; i++) transaction.Create("users", Player(i), new() { ["name"] = Document.Text($"Raizo {i}"), ["email"] = Document.Text($"{i}@home.example") });
            for (int i = 0; i < Games; i++)
            {
                bool isWaiting = i < WaitingGames;
                string creator = i < OwnGames + WaitingGames && !isWaiting ? me : Player(i % Players), opponent = isWaiting ? "" : Player((i + 1) % Players);
                transaction.Create("games", $"Game{i}", new()
                {
                    ["status"] = Document.Text(isWaiting ? "New" : "Ongoing"),
                    ["lastUpdated"] = $"{{\"integerValue\":\"{i}\"}}",
                    ["players"] = Document.Text($"<Players><Player side=\"US\"><User cloudID=\"{creator}\"/></Player><Player side=\"Japanese\"><User cloudID=\"{opponent}\"/></Player></Players>"),
                    ["playerIds"] = JsonSerializer.Serialize(new { arrayValue = new { values = new[] { new { stringValue = creator }, new { stringValue = opponent } } } }),
                    ["zdata"] = Document.Text(new string('x', 100_000)),
                });
            }
        });
    }

    static string Player(int number) => $"Player{number}";

    static JsonElement Json(string text) => JsonElement.Parse(text);

    [GlobalCleanup]
    public void Close()
    {
        store.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public int SearchByName() => Ask(
        """
        {"structuredQuery":{"from":[{"collectionId":"users"}],"where":{"compositeFilter":{"op":"AND","filters":[
        {"fieldFilter":{"field":{"fieldPath":"name"},"op":"GREATER_THAN_OR_EQUAL","value":{"stringValue":"Rai"}}},
        {"fieldFilter":{"field":{"fieldPath":"name"},"op":"LESS_THAN","value":{"stringValue":"Rai\uF8FF"}}}]}},
        "orderBy":[{"field":{"fieldPath":"name"}}]}}
        """);

    [Benchmark]
    public int ListWaitingGames() => Ask(
        """
        {"structuredQuery":{"from":[{"collectionId":"games"}],
        "where":{"fieldFilter":{"field":{"fieldPath":"status"},"op":"EQUAL","value":{"stringValue":"New"}}},
        "orderBy":[{"field":{"fieldPath":"lastUpdated"},"direction":"DESCENDING"}]}}
        """);

    [Benchmark]
    public int ListOwnGames() => Ask(
        $$$"""
        {"structuredQuery":{"from":[{"collectionId":"games"}],"select":{"fields":[{"fieldPath":"players"},{"fieldPath":"day"}]},
        "where":{"fieldFilter":{"field":{"fieldPath":"playerIds"},"op":"ARRAY_CONTAINS","value":{"stringValue":"{{{me}}}"} }} }}
        """);

    int Ask(string query) => documents.Query(token, Json(query)) is { Count: > 0 } found ? found.Count : throw new InvalidOperationException("Nothing is found.");
}
