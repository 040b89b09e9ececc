using System.Security.Cryptography;
using System.Text;

namespace Zorvik;

public static class SHA1HashingStringExtensions
{
    /// <summary>SHA-1 digest in lower-case hexadecimal. Characters outside ASCII count as question marks.</summary>
    public static string? GetSHA1Hash(this string? data) =>
        data == null ? null : Convert.ToHexStringLower(SHA1.HashData(Encoding.ASCII.GetBytes(data)));
}

/// <summary>
/// Encrypts a text under a pass phrase into Base64: a salt, an initialisation vector, then the text in AES-CBC.
/// </summary>
public static class StringEncryption
{
    const int Keysize = 128;
    const int DerivationIterations = 10000;
    const int EntropyBytes = 16;

    public static string Encrypt(string plainText, string passPhrase)
    {
        byte[] salt = Generate128BitsOfRandomEntropy();
        byte[] iv = Generate128BitsOfRandomEntropy();
        using var aes = Aes.Create();
        aes.Key = DeriveKey(passPhrase, salt);
        return Convert.ToBase64String([.. salt, .. iv, .. aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), iv)]);
    }

    /// <summary>Throws on a damaged text, and nearly always on a wrong pass phrase.</summary>
    public static string Decrypt(string cipherText, string passPhrase)
    {
        byte[] bytes = Convert.FromBase64String(cipherText);
        if (bytes.Length < 2 * EntropyBytes) throw new CryptographicException("The encrypted text is too short.");

        using var aes = Aes.Create();
        aes.Key = DeriveKey(passPhrase, bytes[..EntropyBytes]);
        return Encoding.UTF8.GetString(
            aes.DecryptCbc(bytes.AsSpan(2 * EntropyBytes), bytes.AsSpan(EntropyBytes, EntropyBytes)));
    }

    public static byte[] Generate128BitsOfRandomEntropy() => RandomNumberGenerator.GetBytes(EntropyBytes);

    static byte[] DeriveKey(string passPhrase, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(passPhrase, salt, DerivationIterations, HashAlgorithmName.SHA1, Keysize / 8);
}
