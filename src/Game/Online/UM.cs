using static Zorvik.UserManagerReturnType;

namespace Zorvik;

/// <summary>The player's account. Each operation returns at once and reports in a later frame.</summary>
public static class UM
{
    public static bool IsLogguedIn() => UD.shared.TokenId.IsNotNullOrEmpty();

    /// <summary>Whether the account can be opened again without its password.</summary>
    public static bool DidLogguedBefore() => UD.shared.RefreshToken.IsNotNullOrEmpty();

    /// <summary>Play by e-mail is switched off.</summary>
    public static bool MayPBEM() => UD.MayPBEM();

    public static void LogOut()
    {
        UD.shared.SetTokenId(null);
        UD.shared.SetRefreshToken(null);
        GE.GetOrCreate<UserGameEvent>().Logout();
    }

    public static void SignUpByEmail(string email, string password, User user, GetUserCallback callback) => Later(() => callback(user, ERROR));

    public static void LoginByEmail(string email, string password, PostUserCallback callback) => Later(() => callback(ERROR));

    public static void RefreshAuthenticationToken(PostUserCallback callback, bool refreshProfile) => Later(() => callback(ERROR));

    public static void SendPasswordReset(string email, PostUserCallback callback) => Later(() => callback(ERROR));

    public static void ChangePassword(string password, PostUserCallback callback) => Later(() => callback(ERROR));

    public static void ChangeEmail(string email, PostUserCallback callback) => Later(() => callback(ERROR));

    public static void DeleteAccount(PostUserCallback callback) => Later(() => callback(ERROR));

    public static void GetCloudUser(string cloudID, GetUserCallback callback) => Later(() => callback(null, ERROR));

    public static void GetCloudUserByEmail(string email, GetUserCallback callback) => Later(() => callback(null, ERROR));

    public static void GetCloudUsersByName(string name, GetUsersCallback callback) => Later(() => callback(null, ERROR));

    public static void SearchCloudUsersByName(string searchString, GetUsersCallback callback) => Later(() => callback(null, ERROR));

    public static void UpdateCloudUser(User user, PostUserCallback callback) => Later(() => callback(ERROR));

    public static void PostNewOrGetCloudUser(User user, GetUserCallback callback) => Later(() => callback(user, ERROR));

    public static string ErrorMessage(UserManagerReturnType type) => UserManager.ErrorMessage(type);

    // Without a server there is nobody to ask.
    internal static async void Later(Action report)
    {
        await Task.Yield();
        report();
    }
}

/// <summary>The requests about accounts.</summary>
public static class UserManager
{
    public static string ErrorMessage(UserManagerReturnType type) =>
        L.Str("CloudError_" + (type is TOKEN_EXPIRED or INVALID_ID_TOKEN ? CREDENTIAL_TOO_OLD_LOGIN_AGAIN : type));
}
