using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Zorvik.Server;

namespace Zorvik.WholeGames;

/// <summary>The real server at the end of a bad line: one request of three is lost, half of these after it was carried out.</summary>
static class UnreliableServer
{
    public const string Argument = "--serve-for-parent";

    const int LostOf = 3;

    /// <summary>Serves until it is ended, and tells its address first.</summary>
    public static void Serve()
    {
        var settings = ServerSettings.Open(Console.In.ReadLine()!, "localhost", int.Parse(Console.In.ReadLine()!));
        var server = GameServer.Build(settings);
        server.Use(Lose);
        server.StartAsync().Wait();
        Console.Out.WriteLine(settings.AddressForPlayers);
        server.WaitForShutdownAsync().Wait();
    }

    static async Task Lose(HttpContext context, RequestDelegate next)
    {
        if (Random.Shared.Next(LostOf) > 0)
        {
            await next(context);
            return;
        }

        bool isCarriedOut = Random.Shared.Next(2) == 0;
        if (isCarriedOut)
        {
            context.Response.Body = new MemoryStream();
            await next(context);
        }
        context.Abort();
    }
}
