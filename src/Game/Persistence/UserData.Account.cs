using System.Security.Cryptography;
using System.Text;

namespace Zorvik;

// The account for online play. Its proofs stay out of the file with the settings, which players pass on when they ask for help.
partial class UserData
{
    /// <summary>The address of the server that the player has named; empty for the one that comes with the game.</summary>
    public string server = "";

    public User user = new();

    /// <summary>Tells the server that the player has signed in from here before. It opens nothing.</summary>
    public string Device
    {
        get => field != "" ? field : field = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        private set;
    } = "";

    public string? TokenId { get; private set; }

    /// <summary>Opens the account again without its password.</summary>
    public string? RefreshToken { get; private set; }

    /// <summary>What the system offers to seal a secret with, beside a file that only its owner can read.</summary>
    public static Func<byte[], byte[]> Seal { get; set; } = secret => secret;

    public static Func<byte[], byte[]> Unseal { get; set; } = secret => secret;

    public void SetTokenId(string? token) => TokenId = token;

    public void SetRefreshToken(string? token)
    {
        if (token == RefreshToken) return;

        RefreshToken = token;
        if (!isLoaded) return;
        try
        {
            if (token.IsNullOrEmpty()) File.Delete(FileManager.PathForRefreshToken());
            else FileManager.Write(FileManager.PathForRefreshToken(), Seal(Encoding.UTF8.GetBytes(token)), isSecret: true);
        }
        catch (Exception e) when (FileManager.IsRefusal(e) || e is CryptographicException)
        {
            LogUtil.LogMessage("The sign-in isn't kept, the player has to repeat it at the next start: " + e.Message);
        }
    }

    void ReadRefreshToken()
    {
        // An older version kept it among the settings.
        var (older, path) = (RefreshToken, FileManager.PathForRefreshToken());
        RefreshToken = null;
        try
        {
            if (File.Exists(path)) RefreshToken = Encoding.UTF8.GetString(Unseal(File.ReadAllBytes(path)));
        }
        catch (Exception e) when (FileManager.IsRefusal(e) || e is CryptographicException)
        {
            LogUtil.LogMessage("The sign-in can't be read, the player has to repeat it: " + e.Message);
        }
        if (RefreshToken == null) SetRefreshToken(older);
    }

    /// <summary>The player plays on this server from now on. What another one knows of him means nothing to it.</summary>
    public void SetServer(string address)
    {
        if (address == server) return;

        server = address;
        SetTokenId(null);
        SetRefreshToken(null);
        ForgetPlayer();
        Save();
    }

    /// <summary>Somebody has signed in. Another person than last time finds nothing of the one before.</summary>
    public void SignIn(string address)
    {
        if (!address.Equals(user.email, StringComparison.OrdinalIgnoreCase)) ForgetPlayer();
        user.email = address;
    }

    /// <summary>Nobody is known here any more, nor what he played online.</summary>
    public void ForgetPlayer()
    {
        // A new one: the header of a game may still hold the old one.
        user = new User();
        onlineGameIDs = [];
        newOnlineGameIDs = [];
        if (lastGameID_2P != null) SetLastGame();
        GameManager.ClearMyTurnGames();
    }

    public void ResetOnlineUser()
    {
        userName = "";
        SetTokenId(null);
        SetRefreshToken(null);
        Save();
    }
}
