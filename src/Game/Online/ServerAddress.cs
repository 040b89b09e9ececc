namespace Zorvik;

/// <summary>
/// The address of a server as its owner passes it on, such as <c>https://home.example:7443#5A…</c>: what follows the sign
/// is the SHA-256 of the server's certificate, which nobody else vouches for.
/// </summary>
public sealed record ServerAddress(string Address, string Certificate)
{
    const int DigitsOfDigest = 64;

    /// <summary>Null for a text that is no address, or one over which passwords could be read.</summary>
    public static ServerAddress? Read(string text)
    {
        var parts = text.Trim().Split('#');
        string address = parts[0].Contains("://") ? parts[0] : "https://" + parts[0];
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !Web.IsSafe(uri) || uri.Query != "") return null;

        string certificate = parts.Length > 1 ? parts[1] : "";
        bool isDigest = certificate.Length == DigitsOfDigest && certificate.All(char.IsAsciiHexDigit);
        return parts.Length <= 2 && (isDigest || certificate == "") ? new(uri.AbsoluteUri.TrimEnd('/'), certificate) : null;
    }
}
