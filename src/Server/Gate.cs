using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;

namespace Zorvik.Server;

/// <summary>
/// Lets callers in a few at a time. It takes time to agree on keys for a safe connection, and if the server did so with
/// a whole crowd at once, it would be ready for all of them too late.
/// </summary>
sealed class Gate
{
    const int AtOnce = 64, AtOncePerAddress = 16;

    /// <summary>Open connections. Each takes 50 KB.</summary>
    const int MostPerAddress = 4000;

    /// <summary>Nobody holds up the others longer. He may still go on.</summary>
    static readonly TimeSpan longestStay = TimeSpan.FromSeconds(0.25);

    /// <summary>Longer than the game waits for an answer.</summary>
    static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(30);

    readonly PartitionedRateLimiter<string> connections = Lines(MostPerAddress, waiting: 0), lines = Lines(AtOncePerAddress, MostPerAddress);
    readonly ConcurrencyLimiter gate = new(InLine(AtOnce, int.MaxValue));

    static PartitionedRateLimiter<string> Lines(int atOnce, int waiting) => PartitionedRateLimiter.Create<string, string>(address =>
        RateLimitPartition.GetConcurrencyLimiter(address, _ => InLine(atOnce, waiting)));

    // Whoever has waited longest is about to give up.
    static ConcurrencyLimiterOptions InLine(int atOnce, int waiting) =>
        new() { PermitLimit = atOnce, QueueLimit = waiting, QueueProcessingOrder = QueueProcessingOrder.NewestFirst };

    public async Task Enter(ConnectionContext connection, ConnectionDelegate next)
    {
        string address = Visitor.PlaceOf((connection.RemoteEndPoint as IPEndPoint)?.Address);
        using var allowed = connections.AttemptAcquire(address);
        if (!allowed.IsAcquired) return;

        using var stay = new CancellationTokenSource();
        try
        {
            await WaitOutside(connection);
            stay.Token.Register((await lines.AcquireAsync(address, 1, connection.ConnectionClosed)).Dispose);
            stay.Token.Register((await gate.AcquireAsync(1, connection.ConnectionClosed)).Dispose);
            stay.CancelAfter(longestStay);
            connection.Items[this] = stay;
            await next(connection);
        }
        catch (Exception e) when (e is OperationCanceledException or IOException && !connection.Items.ContainsKey(this))
        {
            // He has gone again, or never said a word. That is nothing to fill a log with.
        }
        finally
        {
            stay.Cancel();
        }
    }

    /// <summary>The keys are agreed on.</summary>
    public void Leave(ConnectionContext connection) => ((CancellationTokenSource)connection.Items[this]!).Cancel();

    /// <summary>Until the caller says something.</summary>
    static async Task WaitOutside(ConnectionContext connection)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(connection.ConnectionClosed);
        patience.CancelAfter(longestSilence);
        var words = await connection.Transport.Input.ReadAsync(patience.Token);
        connection.Transport.Input.AdvanceTo(words.Buffer.Start);
    }
}
