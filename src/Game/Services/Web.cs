using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Zorvik;

/// <summary>What came back from the web. Status 0 means that nobody answered.</summary>
/// <param name="ComeBackAfter">A busy server asks for it.</param>
/// <param name="IsStranger">Somebody is there, but his certificate isn't the one that the server is known by.</param>
public sealed record WebAnswer(int Status, byte[] Body, TimeSpan? ComeBackAfter = null, bool IsStranger = false)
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

    static readonly ConcurrentDictionary<string, string> trustedCertificates = new();

    static readonly HttpRequestOptionsKey<bool> stranger = new("stranger");

    // Whoever is sent on to another server must not take passwords or tokens along.
    static readonly HttpClient reader = Client(followsRedirects: true), client = Client(followsRedirects: false);

    static HttpClient Client(bool followsRedirects) => new(new HttpClientHandler
    {
        AllowAutoRedirect = followsRedirects,
        AutomaticDecompression = DecompressionMethods.All,
        ServerCertificateCustomValidationCallback = IsTrusted,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>From now on, this server is known by that certificate and no other. Empty trusts whom the system trusts.</summary>
    /// <param name="certificate">Its SHA-256, in hexadecimal digits.</param>
    public static void Trust(Uri server, string certificate) => trustedCertificates[server.Authority] = certificate;

    static bool IsTrusted(HttpRequestMessage request, X509Certificate2? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        bool isTrusted = trustedCertificates.GetValueOrDefault(request.RequestUri!.Authority, "") is not "" and var trusted
            ? trusted.Equals(certificate?.GetCertHashString(HashAlgorithmName.SHA256), StringComparison.OrdinalIgnoreCase)
            : errors == SslPolicyErrors.None;
        request.Options.Set(stranger, !isTrusted);
        return isTrusted;
    }

    /// <summary>Whether nobody on the way can read along.</summary>
    public static bool IsSafe(Uri uri) => uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback;

    public static async Task<WebAnswer> Send(string method, string uri, string body = "", Dictionary<string, string>? headers = null)
    {
        try
        {
            var address = new Uri(uri);
            if (!IsSafe(address)) throw new NotSupportedException("Others could read along.");
            return await Task.Run(() => Exchange(method, address, body, headers ?? []));
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException or UriFormatException
            or InvalidOperationException or NotSupportedException or FormatException or ArgumentException)
        {
            LogUtil.LogMessage($"No answer from {Address(uri)}: {e.Message}");
            return new WebAnswer(0, []);
        }
    }

    static async Task<WebAnswer> Exchange(string method, Uri uri, string body, Dictionary<string, string> headers)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(body.Length > LongText ? PatienceForLongTexts : Patience));
        using var request = new HttpRequestMessage(new HttpMethod(method), uri);
        if (body != "") request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        foreach (var (name, value) in headers)
        {
            if (!name.Equals("content-type", StringComparison.OrdinalIgnoreCase)) request.Headers.TryAddWithoutValidation(name, value);
            else if (request.Content != null) request.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
        }
        try
        {
            return await Exchange(request, body == "" && headers.Count == 0 ? reader : client, patience);
        }
        catch (HttpRequestException e) when (request.Options.TryGetValue(stranger, out bool isStranger) && isStranger)
        {
            LogUtil.LogMessage($"{uri.Authority} has another certificate: {e.Message}");
            return new WebAnswer(0, [], IsStranger: true);
        }
    }

    static async Task<WebAnswer> Exchange(HttpRequestMessage request, HttpClient sender, CancellationTokenSource patience)
    {
        using var answer = await sender.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        patience.CancelAfter(TimeSpan.FromSeconds(PatienceForLongTexts));
        await answer.Content.LoadIntoBufferAsync(LongestAnswer, patience.Token);
        var pause = answer.StatusCode == HttpStatusCode.ServiceUnavailable ? answer.Headers.RetryAfter?.Delta : null;
        return new WebAnswer((int)answer.StatusCode, await answer.Content.ReadAsByteArrayAsync(patience.Token), pause);
    }

    /// <summary>The address as a log may show it: what follows the question mark can hold a key.</summary>
    public static string Address(string uri) => uri.Split('?')[0];
}
