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
        if (DidLogguedBefore()) _ = UserManager.SignOut(UD.shared.RefreshToken!);
        UD.shared.SetTokenId(null);
        UD.shared.SetRefreshToken(null);
        GE.GetOrCreate<UserGameEvent>().Logout();
    }

    public static void SignUpByEmail(string email, string password, User user, GetUserCallback callback) =>
        Report(SignUp(email, password, user), result => callback(result.user, result.type));

    static async Task<(User? user, UserManagerReturnType type)> SignUp(string email, string password, User user)
    {
        var account = await UserManager.SignUpByEmail(email, password, user);
        if (account.type != OK) return account;

        var (namesakes, type) = await UserManager.GetCloudUsersByName(user.name, exactMatch: true);
        if (type == OK)
        {
            LogUtil.LogMessage("USERNAME_EXISTS");
            UD.GetOnlineUser().occurence = User.FreeOccurence(namesakes!);
            UD.Save();
        }
        else if (type != USER_NOTFOUND)
        {
            LogUtil.LogMessage("Could not check for double nickname");
        }
        return await UserManager.PostNewCloudUser(UD.GetOnlineUser());
    }

    public static void LoginByEmail(string email, string password, PostUserCallback callback) => Report(Login(email, password), type => callback(type));

    static async Task<UserManagerReturnType> Login(string email, string password)
    {
        var type = await UserManager.LoginByEmail(email, password);
        if (type != OK) return type;
        return UD.GetOnlineUser().cloudID == "" ? await Register() : await RefreshProfile();
    }

    /// <summary>Sees to it that the player who has signed in has a document, and so an identifier.</summary>
    internal static async Task<UserManagerReturnType> Register()
    {
        var (user, type) = await PostNewOrGet(UD.GetOnlineUser());
        if (type is not (OK or EMAIL_EXISTS)) return USER_NOTRECORDED;

        UD.shared.user = user!;
        UD.Save();
        return OK;
    }

    static async Task<UserManagerReturnType> RefreshProfile()
    {
        var (user, type) = await UserManager.GetCloudUserByEmail(UD.GetOnlineUser().email);
        if (type == OK)
        {
            UD.shared.user = user!;
            UD.Save();
        }
        else
        {
            LogUtil.LogMessage("Could not download user profile");
        }
        return type;
    }

    public static void RefreshAuthenticationToken(PostUserCallback callback, bool refreshProfile) => Report(Refresh(refreshProfile), type => callback(type));

    /// <summary>Renews the proof that all requests carry. Whoever asks goes on in any case: the old one may still be good.</summary>
    internal static async Task<UserManagerReturnType> Refresh(bool refreshProfile = false)
    {
        if (!DidLogguedBefore()) return UNAUTHENTICATED;

        string token = UD.shared.RefreshToken!;
        var type = await UserManager.RefreshAuthenticationToken(token);
        if (type != OK)
        {
            LogUtil.LogMessage("error while refreshing auth token");

            // Only a server that knows the player may send him away, never a bad line.
            bool isRefused = type is not (ERROR or BADREQUEST or FORBIDDEN or UNAUTHENTICATED or TOO_MANY_ATTEMPTS_TRY_LATER or SERVER_BUSY);
            if (isRefused && UD.shared.RefreshToken == token) LogOut();
            return type;
        }
        return refreshProfile || UD.GetOnlineUser().cloudID == "" ? await RefreshProfile() : OK;
    }

    public static void SendPasswordReset(string email, PostUserCallback callback) => Report(UserManager.SendPasswordReset(email), type => callback(type));

    public static void ChangePassword(string password, PostUserCallback callback) =>
        Refreshed(() => UserManager.ChangePassword(UD.shared.TokenId ?? "", password), type => callback(type));

    public static void ChangeEmail(string email, PostUserCallback callback) =>
        Refreshed(() => UserManager.ChangeEmail(UD.shared.TokenId ?? "", email), type => callback(type));

    public static void DeleteAccount(PostUserCallback callback) => Refreshed(DeleteAccount, type => callback(type));

    static async Task<UserManagerReturnType> DeleteAccount()
    {
        string cloudID = UD.GetOnlineUser().cloudID;
        var games = await GM.DeleteAllGamesOf(cloudID);
        LogUtil.LogMessage("delete all the games involving this player " + (games == GameManagerReturnType.OK ? "OK" : ":" + games));

        // The document first: without an account nobody may delete it.
        await UserManager.DeleteCloudUser(cloudID);
        var type = await UserManager.DeleteAccount(UD.shared.TokenId ?? "");
        if (type != OK) return type;

        UD.shared.ForgetPlayer();
        UD.Save();
        LogOut();
        return OK;
    }

    public static void GetCloudUser(string cloudID, GetUserCallback callback) =>
        Report(UserManager.GetCloudUser(cloudID), result => callback(result.user, result.type));

    public static void GetCloudUserByEmail(string email, GetUserCallback callback) =>
        Report(UserManager.GetCloudUserByEmail(email), result => callback(result.user, result.type));

    public static void GetCloudUsersByName(string name, GetUsersCallback callback) =>
        Refreshed(() => UserManager.GetCloudUsersByName(name, exactMatch: true), result => callback(result.users, result.type));

    /// <summary>Finds the players whose names begin so.</summary>
    public static void SearchCloudUsersByName(string searchString, GetUsersCallback callback) =>
        Refreshed(() => UserManager.GetCloudUsersByName(searchString, exactMatch: false), result => callback(result.users, result.type));

    public static void UpdateCloudUser(User user, PostUserCallback callback) =>
        Refreshed(() => UserManager.UpdateCloudUser(user), type => callback(type));

    /// <summary>Reports EMAIL_EXISTS, which is no failure, for a player who has a document.</summary>
    public static void PostNewOrGetCloudUser(User user, GetUserCallback callback) =>
        Report(PostNewOrGet(user), result => callback(result.user, result.type));

    static async Task<(User? user, UserManagerReturnType type)> PostNewOrGet(User user)
    {
        if (user.email == "") return (user, MISSING_EMAIL);

        var found = await UserManager.GetCloudUserByEmail(user.email);
        return found.type switch
        {
            OK => (found.user, EMAIL_EXISTS),
            USER_NOTFOUND => await UserManager.PostNewCloudUser(user),
            _ => found,
        };
    }

    public static string ErrorMessage(UserManagerReturnType type) => UserManager.ErrorMessage(type);

    static void Refreshed<T>(Func<Task<T>> operation, Action<T> callback) => Report(AfterRefresh(operation), callback);

    static async Task<T> AfterRefresh<T>(Func<Task<T>> operation)
    {
        await Refresh();
        return await operation();
    }

    /// <summary>Reports in a later frame, also what is known at once.</summary>
    internal static async void Report<T>(Task<T> operation, Action<T> callback)
    {
        await Task.Yield();
        callback(await operation);
    }
}
