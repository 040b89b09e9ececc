using System.Runtime.Versioning;
using System.Security.Cryptography;

namespace Zorvik;

/// <summary>Where the system seals secrets for its user, the account of the player is kept so.</summary>
static class AccountSeal
{
    public static void Use()
    {
        if (OperatingSystem.IsWindows()) UseThatOfWindows();
    }

    [SupportedOSPlatform("windows")]
    static void UseThatOfWindows()
    {
        UserData.Seal = secret => ProtectedData.Protect(secret, null, DataProtectionScope.CurrentUser);
        UserData.Unseal = secret => ProtectedData.Unprotect(secret, null, DataProtectionScope.CurrentUser);
    }
}
