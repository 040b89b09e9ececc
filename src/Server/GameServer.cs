using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using BadHttpRequestException = Microsoft.AspNetCore.Http.BadHttpRequestException;

namespace Zorvik.Server;

/// <summary>What the server answers to which request.</summary>
public static class GameServer
{
    /// <summary>Twice what a game fills. In bytes.</summary>
    const int LongestBody = 4 << 20;

    const string AllDocuments = "/v1/projects/{project}/databases/{database}/documents";

    public static WebApplication Build(ServerSettings settings)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.SetMinimumLevel(LogLevel.Warning);
        builder.WebHost.UseKestrelHttpsConfiguration();
        builder.WebHost.ConfigureKestrel(options =>
        {
            options.AddServerHeader = false;
            options.Limits.MaxRequestBodySize = LongestBody;
            options.ListenAnyIP(settings.Port, listen =>
            {
                listen.Protocols = HttpProtocols.Http1;
                listen.UseHttps(settings.Certificate);
            });
        });
        builder.Services.AddSingleton(settings);
        builder.Services.AddSingleton(_ => new Store(Path.Combine(settings.Folder, "server.db")));
        builder.Services.AddSingleton<Mails>();
        builder.Services.AddHostedService(services => services.GetRequiredService<Mails>());
        builder.Services.AddSingleton<Accounts>();
        builder.Services.AddSingleton<Documents>();

        var server = builder.Build();
        server.Use(AnswerRefusals);
        MapAccounts(server, server.Services.GetRequiredService<Accounts>());
        MapDocuments(server, server.Services.GetRequiredService<Documents>());
        MapNews(server, settings);
        MapMails(server, server.Services.GetRequiredService<Mails>());
        return server;
    }

    static async Task AnswerRefusals(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (Exception e) when (e is Refusal or JsonException or BadHttpRequestException)
        {
            var refusal = e as Refusal ?? new Refusal((e as BadHttpRequestException)?.StatusCode ?? 400, "The request can't be read.");
            context.Response.StatusCode = refusal.Code;
            await context.Response.WriteAsJsonAsync(refusal.Answer);
        }
    }

    static void MapAccounts(WebApplication server, Accounts accounts)
    {
        server.MapPost("/v1/accounts:{operation}", async (string operation, HttpRequest request) => Results.Json(accounts.Answer(operation, await Body(request))));
        server.MapPost("/v1/token", async (HttpRequest request) => Results.Json(accounts.Renew(await Body(request))));
        server.MapGet("/reset", (string? code) => ResetPage.Show(code ?? ""));
        server.MapPost("/reset", async (HttpRequest request) =>
        {
            var form = await request.ReadFormAsync();
            return ResetPage.Choose(accounts, form["code"].ToString(), form["password"].ToString());
        });
    }

    static void MapDocuments(WebApplication server, Documents documents)
    {
        server.MapPost(AllDocuments + ":runQuery", async (HttpRequest request) =>
        {
            string path = PathOf(request);
            var found = documents.Query(Token(request), await Body(request));
            return Json($"[{string.Join(',', found.Select(document => $"{{\"document\":{document.ToJson(path)}}}"))}]");
        });
        server.MapPost(AllDocuments + "/{collection}", async (string collection, HttpRequest request) =>
            Json(documents.Create(Token(request), collection, await Body(request)).ToJson(PathOf(request))));
        server.MapGet(AllDocuments + "/{collection}/{id}", (string collection, string id, HttpRequest request) =>
            Json(documents.Get(Token(request), collection, id).ToJson(PathOf(request))));
        server.MapPatch(AllDocuments + "/{collection}/{id}", async (string collection, string id, HttpRequest request) =>
        {
            var names = request.Query["updateMask.fieldPaths"].OfType<string>().ToList();
            string? time = request.Query["currentDocument.updateTime"].FirstOrDefault();
            return Json(documents.Update(Token(request), collection, id, await Body(request), names, time).ToJson(PathOf(request)));
        });
        server.MapDelete(AllDocuments + "/{collection}/{id}", (string collection, string id, HttpRequest request) =>
        {
            documents.Delete(Token(request), collection, id);
            return Json("{}");
        });
    }

    /// <summary>The owner may write these two files, for all players to see.</summary>
    static void MapNews(WebApplication server, ServerSettings settings)
    {
        foreach (string name in (string[])["versions.json", "messages.json"])
        {
            server.MapGet("/{instance}/" + name, async () =>
            {
                string path = Path.Combine(settings.Folder, name);
                return Json(File.Exists(path) ? await File.ReadAllTextAsync(path) : "{}");
            });
        }
    }

    static void MapMails(WebApplication server, Mails mails)
    {
        server.MapPost("/v3/smtp/email", async (HttpRequest request) =>
            Results.Json(new { messageId = mails.Accept(request.Headers["api-key"], await Body(request)) }, statusCode: 201));
        server.MapDelete("/v3/smtp/email/{id}", (string id, HttpRequest request) =>
        {
            mails.Withdraw(request.Headers["api-key"], id);
            return Results.NoContent();
        });
    }

    static IResult Json(string text) => Results.Text(text, "application/json", Encoding.UTF8);

    static string? Token(HttpRequest request) => request.Headers.Authorization.ToString() is var header && header.StartsWith("Bearer ") ? header["Bearer ".Length..] : null;

    /// <summary>What stands before the collection, as the names of documents repeat it.</summary>
    static string PathOf(HttpRequest request) => $"projects/{request.RouteValues["project"]}/databases/(default)/documents";

    static async Task<JsonElement> Body(HttpRequest request)
    {
        using var body = await JsonDocument.ParseAsync(request.Body);
        return body.RootElement.Clone();
    }
}
