namespace Zorvik;

/// <summary>The mail service, which tells an opponent that it is their turn.</summary>
public static class MM
{
    /// <summary>An opponent without an address hears nothing.</summary>
    public static void SendGameDataToOpponentByEmail(string? opponentEmail, string? message)
    {
        if (!string.IsNullOrEmpty(opponentEmail)) throw new NotImplementedException();
    }
}
