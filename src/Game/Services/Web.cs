using System.Net.Http.Headers;
using System.Text;

namespace Zorvik;

/// <summary>What came back from the web. Status 0 means that nobody answered.</summary>
public sealed record WebAnswer(int Status, byte[] Body)
{
    public bool IsOk => Status is >= 200 and < 300;

    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>Requests to servers. A failure is an answer, too: nothing here throws.</summary>
public static class Web
{
    /// <summary>In seconds. A long text on a slow line needs more.</summary>
    const int Patience = 20, PatienceForLongTexts = 240;

    /// <summary>In characters.</summary>
    const int LongText = 20_000;

    /// <summary>More than any answer that the game asks for. In bytes.</summary>
    const int LongestAnswer = 64 << 20;

    static readonly HttpClient client = new() { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LongestAnswer };

    public static async Task<WebAnswer> Send(string method, string uri, string body = "", Dictionary<string, string>? headers = null)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(body.Length > LongText ? PatienceForLongTexts : Patience));
        try
        {
            return await Task.Run(() => Exchange(method, uri, body, headers ?? [], patience.Token));
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException or UriFormatException
            or InvalidOperationException or NotSupportedException or FormatException or ArgumentException)
        {
            LogUtil.LogMessage($"No answer from {Address(uri)}: {e.Message}");
            return new WebAnswer(0, []);
        }
    }

    static async Task<WebAnswer> Exchange(string method, string uri, string body, Dictionary<string, string> headers, CancellationToken patience)
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), uri);
        if (body != "") request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        foreach (var (name, value) in headers)
        {
            if (!name.Equals("content-type", StringComparison.OrdinalIgnoreCase)) request.Headers.TryAddWithoutValidation(name, value);
            else if (request.Content != null) request.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
        }
        using var answer = await client.SendAsync(request, patience);
        return new WebAnswer((int)answer.StatusCode, await answer.Content.ReadAsByteArrayAsync(patience));
    }

    /// <summary>The address as a log may show it: what follows the question mark can hold a key.</summary>
    static string Address(string uri) => uri.Split('?')[0];
}
