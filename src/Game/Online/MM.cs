namespace Zorvik;

/// <summary>The mail service, which tells an opponent that it is their turn.</summary>
public static class MM
{
    public static void SendGameDataToOpponentByEmail(string? opponentEmail, string? message) =>
        throw new NotImplementedException();
}
