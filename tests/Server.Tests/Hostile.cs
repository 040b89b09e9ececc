using System.Net;
using System.Text;

namespace Zorvik.Tests;

/// <summary>Somebody who writes his requests himself, and sends as many at once as he likes.</summary>
sealed class Hostile(string server, string token) : IDisposable
{
    readonly HttpClient client = new(new SocketsHttpHandler { SslOptions = new() { RemoteCertificateValidationCallback = (_, _, _, _) => true } })
    {
        BaseAddress = new Uri(server.Split('#')[0]),
        Timeout = TimeSpan.FromMinutes(1),
    };

    const string Documents = "/v1/projects/quorvane/databases/(default)/documents";

    /// <param name="conditions">Such as a filter, with a comma before it.</param>
    public Task<HttpStatusCode> Query(string collection, string conditions = "", CancellationToken end = default) =>
        Send("POST", ":runQuery", $"{{\"structuredQuery\":{{\"from\":[{{\"collectionId\":\"{collection}\"}}]{conditions}}}}}", end);

    /// <param name="path">Below the documents.</param>
    public Task<HttpStatusCode> Send(string method, string path, string body = "", CancellationToken end = default) =>
        Send(method, path, new StringContent(body, Encoding.UTF8, "application/json"), end);

    /// <summary>One letter after the other. The last one never comes.</summary>
    public Task<HttpStatusCode> SendSlowly(string method, string path, CancellationToken end) => Send(method, path, new SlowContent(end), end);

    async Task<HttpStatusCode> Send(string method, string path, HttpContent body, CancellationToken end)
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), Documents + path) { Content = method is "GET" ? null : body };
        request.Headers.TryAddWithoutValidation("Authorization", "Bearer " + token);
        using var answer = await client.SendAsync(request, end).ConfigureAwait(false);
        return answer.StatusCode;
    }

    public void Dispose() => client.Dispose();

    sealed class SlowContent(CancellationToken end) : HttpContent
    {
        const int Promised = 1_000_000;

        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            while (true)
            {
                await stream.WriteAsync(new byte[1000], end).ConfigureAwait(false);
                await stream.FlushAsync(end).ConfigureAwait(false);
                await Task.Delay(TimeSpan.FromSeconds(1), end).ConfigureAwait(false);
            }
        }

        protected override bool TryComputeLength(out long length)
        {
            length = Promised;
            return true;
        }
    }
}
