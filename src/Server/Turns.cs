using System.Text.Json;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http.Features;

namespace Zorvik.Server;

/// <summary>
/// Whose request is worked on next. Everybody stands in a line of his own, so that a crowd of requests only holds up
/// whoever sends it. Nobody is worked for while he still speaks or listens: his connection may be slow.
/// </summary>
public sealed class Turns(Accounts accounts, ServerSettings settings) : IDisposable
{
    /// <summary>In bytes, from somebody who hasn't signed in.</summary>
    const int LongestBodyOfStrangers = 16 << 10;

    const int WorkedOnPerPlayer = 2, LeastWorkedOn = 4;

    /// <summary>The game gives up before.</summary>
    static readonly TimeSpan longestTransfer = TimeSpan.FromMinutes(5);

    readonly PartitionedRateLimiter<string> transfers = Lines(settings.Limits.TransfersPerPlayer, settings.Limits), lines = Lines(WorkedOnPerPlayer, settings.Limits);
    readonly ConcurrencyLimiter desks = new(new()
    {
        PermitLimit = Math.Max(LeastWorkedOn, Environment.ProcessorCount),
        QueueLimit = settings.Limits.WaitingRequests,
    });

    /// <summary>In bytes. A character may take two, with the marks that keep quotes apart.</summary>
    long LongestBody => 2L * settings.Limits.CharactersPerGame;

    static PartitionedRateLimiter<string> Lines(int atOnce, Limits limits) => PartitionedRateLimiter.Create<string, string>(who =>
        RateLimitPartition.GetConcurrencyLimiter(who, _ => new() { PermitLimit = atOnce, QueueLimit = limits.WaitingRequestsPerPlayer }));

    public delegate IResult Answer(HttpContext context, JsonElement body);

    /// <summary>Answers somebody who has signed in.</summary>
    /// <param name="token">How he proves it.</param>
    public RequestDelegate ToPlayer(Func<HttpRequest, string?> token, Answer answer) => async context =>
    {
        string player = accounts.LineOf(token(context.Request)) ?? throw Refusal.Unknown();

        // Until the answer is out, memory holds both texts. What goes up doesn't wait for what comes down.
        using var transfer = Admitted(await transfers.AcquireAsync($"{player} {context.Request.Method}", 1, context.RequestAborted));
        var body = await Read(context, LongestBody);
        await Work(player, context, () => answer(context, Json(body)));
    };

    /// <summary>Answers anybody: most want to sign in, or to renew the proof that they have.</summary>
    public RequestDelegate ToAnybody(Func<HttpContext, ReadOnlyMemory<byte>, IResult> answer, Func<JsonElement, string?>? token = null) => async context =>
    {
        var body = await Read(context, LongestBodyOfStrangers);
        await Work(accounts.LineOf(token?.Invoke(Json(body))) ?? Visitor.Of(context).Address, context, () => answer(context, body));
    };

    async Task Work(string who, HttpContext context, Func<IResult> work)
    {
        IResult result;
        using (Admitted(await lines.AcquireAsync(who, 1, context.RequestAborted)))
        using (Admitted(await desks.AcquireAsync(1, context.RequestAborted)))
            result = work();
        await result.ExecuteAsync(context);
    }

    static RateLimitLease Admitted(RateLimitLease lease) => lease.IsAcquired ? lease : throw Refusal.Busy();

    static async Task<ReadOnlyMemory<byte>> Read(HttpContext context, long longest)
    {
        context.Features.Get<IHttpMaxRequestBodySizeFeature>()?.MaxRequestBodySize = longest;
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        patience.CancelAfter(longestTransfer);
        var body = new MemoryStream();
        try
        {
            await context.Request.Body.CopyToAsync(body, patience.Token);
        }
        catch (OperationCanceledException)
        {
            throw new Refusal(408, "The request takes too long.");
        }
        catch (IOException e) when (e is not BadHttpRequestException)
        {
            throw new Refusal(400, "The request has no end.");
        }
        return body.GetBuffer().AsMemory(0, (int)body.Length);
    }

    public static JsonElement Json(ReadOnlyMemory<byte> body) => body.IsEmpty ? default : JsonElement.Parse(body.Span);

    public void Dispose()
    {
        transfers.Dispose();
        lines.Dispose();
        desks.Dispose();
    }
}
