using System.Text.Json;
using static Zorvik.CloudUtil;
using static Zorvik.UserManagerReturnType;

namespace Zorvik;

/// <summary>The requests about accounts and their documents. None throws: each tells how it ended.</summary>
public static class UserManager
{
    /// <summary>Stands behind every character that a name may hold.</summary>
    const string LastCharacter = "\uF8FF";

    public static string CloudCollectionName() => "/users";

    public static string CloudDataBaseURL() => FireStoreDatabaseURL() + CloudCollectionName();

    static string Key => "?key=" + FireBaseProjectWebAPIKey();

    static string DocumentURL(string cloudID) => $"{CloudDataBaseURL()}/{Uri.EscapeDataString(cloudID)}{Key}";

    // Accounts

    public static async Task<(User? user, UserManagerReturnType type)> SignUpByEmail(string email, string password, User user)
    {
        var type = await Try("Error during SignUp by email", async () =>
        {
            var answer = await Account("signUp", $"\"email\": \"{Escape(email)}\", \"password\": \"{Escape(password)}\", \"returnSecureToken\": true", DeviceHeader());
            LogUtil.LogMessage("SignUp by email OK = ");
            UD.shared.SignIn(email);
            UD.shared.user = new User { email = email, name = user.name };
            KeepTokens(answer);
        });
        return (type == OK ? UD.GetOnlineUser() : user, type);
    }

    public static Task<UserManagerReturnType> LoginByEmail(string email, string password) => Try("Error during login", async () =>
    {
        var answer = await Account("signInWithPassword", $"\"email\": \"{Escape(email)}\", \"password\": \"{Escape(password)}\", \"returnSecureToken\": true", DeviceHeader());

        // Typed with other capitals, it would find no document, and the player would lose his name.
        UD.shared.SignIn(answer.TryGetProperty("email", out var address) ? address.GetString() ?? email : email);
        KeepTokens(answer);
        LogUtil.LogMessage("Login OK");
    });

    /// <summary>The refresh token opens the account no more, wherever it has been copied to. A server may not know this request.</summary>
    public static Task<UserManagerReturnType> SignOut(string refreshToken) => Try("Error during sign-out", async () =>
    {
        await Account("signOut", $"\"refreshToken\": \"{Escape(refreshToken)}\"");
        LogUtil.LogMessage("Sign-out OK");
    });

    public static Task<UserManagerReturnType> RefreshAuthenticationToken(string refreshToken) => Try("Error during token refresh", async () =>
    {
        var answer = await Request("POST", $"{TokenURL()}/v1/token{Key}", $"{{ \"grant_type\": \"refresh_token\", \"refresh_token\": \"{Escape(refreshToken)}\" }}", DeviceHeader());

        // The player may have signed out meanwhile.
        if (UD.shared.RefreshToken == refreshToken)
            KeepTokens(answer, FireStoreResponseJSON_IDToken_Refresh, FireStoreResponseJSON_RefreshToken_Refresh);
    });

    public static Task<UserManagerReturnType> SendPasswordReset(string email) => Try("Error during Sent password reset", async () =>
    {
        await Account("sendOobCode", $"\"requestType\": \"PASSWORD_RESET\", \"email\": \"{Escape(email)}\", \"returnSecureToken\": true",
            new(DeviceHeader()) { ["X-Firebase-Locale"] = UD.GetLanguage() });
        LogUtil.LogMessage("Sent password reset OK");
    });

    public static Task<UserManagerReturnType> ChangePassword(string idToken, string newPassword) => Try("Error during changePassword", async () =>
    {
        var answer = await Account("update", $"\"idToken\": \"{Escape(idToken)}\", \"password\": \"{Escape(newPassword)}\", \"returnSecureToken\": true");
        LogUtil.LogMessage("ChangePassword OK");
        KeepTokens(answer);
    });

    public static async Task<UserManagerReturnType> ChangeEmail(string idToken, string newEmail)
    {
        var type = await Try("Error during changeEmail", async () =>
        {
            var answer = await Account("update", $"\"idToken\": \"{Escape(idToken)}\", \"email\": \"{Escape(newEmail)}\", \"returnSecureToken\": true");
            LogUtil.LogMessage("ChangeEmail OK");
            UD.GetOnlineUser().email = newEmail;
            KeepTokens(answer);
        });
        return type == OK ? await UpdateCloudUser(UD.GetOnlineUser()) : type;
    }

    public static Task<UserManagerReturnType> DeleteAccount(string idToken) => Try("Error during accoutn deletion", async () =>
    {
        await Account("delete", $"\"idToken\": \"{Escape(idToken)}\"");
        LogUtil.LogMessage("Account deleted OK");
    });

    static Task<JsonElement> Account(string operation, string fields, Dictionary<string, string>? headers = null) =>
        Request("POST", $"{IdentityURL()}/v1/accounts:{operation}{Key}", $"{{ {fields} }}", headers);

    static void KeepTokens(JsonElement answer, string idToken = FireStoreResponseJSON_IDToken, string refreshToken = FireStoreResponseJSON_RefreshToken)
    {
        UD.shared.SetTokenId(answer.GetProperty(idToken).GetString());
        UD.shared.SetRefreshToken(answer.GetProperty(refreshToken).GetString());
        UD.Save();
    }

    // Documents

    public static Task<(User? user, UserManagerReturnType type)> GetCloudUser(string cloudID) => Try<User>("Error when reading user", async () =>
        UserIn(await Request("GET", DocumentURL(cloudID), headers: FirestoreAuthHeader())));

    public static async Task<(User? user, UserManagerReturnType type)> GetCloudUserByEmail(string email)
    {
        var (users, type) = await Query("Error when reading user by name ",
            $"\"where\": {{ {Filter("email", "EQUAL", email)} }}");
        return type != OK ? (null, type) : users!.Count > 0 ? (users[0], OK) : (new User(), USER_NOTFOUND);
    }

    /// <param name="exactMatch">False also finds the names that only begin so.</param>
    public static async Task<(List<User>? users, UserManagerReturnType type)> GetCloudUsersByName(string name, bool exactMatch)
    {
        string filters = $"{{ {Filter("name", exactMatch ? "EQUAL" : "GREATER_THAN_OR_EQUAL", name)} }}, {{ {Filter("name", "LESS_THAN", name + LastCharacter)} }}";
        var (users, type) = await Query("Error when reading user by name ",
            $"\"where\": {{ \"compositeFilter\": {{ \"op\": \"AND\", \"filters\": [{filters}] }} }}, "
            + "\"orderBy\": [{ \"field\": { \"fieldPath\": \"name\" }, \"direction\": \"ASCENDING\" }, { \"field\": { \"fieldPath\": \"occurence\" }, \"direction\": \"ASCENDING\" }]");
        return (users, type == OK && users!.Count == 0 ? exactMatch ? USER_NOTFOUND : USERSEARCH_EMPTY : type);
    }

    public static Task<UserManagerReturnType> UpdateCloudUser(User user) => Try("Error when updating user in the users collection", async () =>
    {
        await Request("PATCH", $"{DocumentURL(user.cloudID)}&{user.REST_PATCH_FullQueryParameters()}", user.REST_PostPayLoad(withHeaders: true), FirestoreAuthHeader());
        LogUtil.LogMessage("The user was successfully updated to the database");
    });

    /// <summary>Makes the document of the player who has signed in.</summary>
    public static async Task<(User? user, UserManagerReturnType type)> PostNewCloudUser(User user)
    {
        if (user.name == "") user.name = "DUMMY";
        var type = await Try("Error when recording new user in the users collection", async () =>
        {
            var answer = await Request("POST", CloudDataBaseURL() + Key, user.REST_PostPayLoad(withHeaders: true), FirestoreAuthHeader());

            // What the server has counts: it may know the player already, if an earlier answer was lost.
            UD.shared.user = UserIn(answer);
            LogUtil.LogMessage("The user was successfully uploaded to the database");
        });
        UD.Save();
        return (UD.GetOnlineUser(), type == OK ? OK : USER_NOTRECORDED);
    }

    public static async Task<UserManagerReturnType> DeleteCloudUser(string cloudID)
    {
        var type = await Try("Error when deleting user in the users collection", async () =>
        {
            await Request("DELETE", DocumentURL(cloudID), headers: FirestoreAuthHeader());
            LogUtil.LogMessage("The user was successfully removed from database");
        });
        return type == OK ? OK : USER_NOTFOUND;
    }

    static string Filter(string field, string op, string value) =>
        $"\"fieldFilter\": {{ \"field\": {{ \"fieldPath\": \"{field}\" }}, \"op\": \"{op}\", \"value\": {{ \"stringValue\": \"{Escape(value)}\" }} }}";

    static Task<(List<User>? users, UserManagerReturnType type)> Query(string failureText, string conditions) => Try<List<User>>(failureText, async () =>
    {
        var answer = await Request("POST", FireStoreQueryURL(),
            $"{{ \"structuredQuery\": {{ \"from\": [{{ \"collectionId\": \"users\", \"allDescendants\": false }}], {conditions} }} }}", FirestoreAuthHeader());
        return [.. answer.EnumerateArray().Where(entry => entry.TryGetProperty(FireStoreResponseJSON_Document, out _)).Select(UserIn)];
    });

    static User UserIn(JsonElement answer)
    {
        var document = answer.TryGetProperty(FireStoreResponseJSON_Document, out var found) ? found : answer;
        var user = User.FromJSON(document.GetProperty(FireStoreResponseJSON_Fields));
        user.cloudID = GetDocumentID(answer) ?? throw new JsonException("The document has no name.");
        return user;
    }

    // Failures

    static async Task<UserManagerReturnType> Try(string failureText, Func<Task> request) => (await Try<object>(failureText, async () =>
    {
        await request();
        return null!;
    })).type;

    static Task<(T? result, UserManagerReturnType type)> Try<T>(string failureText, Func<Task<T>> request) where T : class =>
        CloudUtil.Try(failureText, request, ErrorTypeFromException);

    public static UserManagerReturnType ErrorTypeFromException(Exception? failure)
    {
        if (failure is not RequestFailure { Status: > 0 } refusal) return ERROR;

        LogUtil.LogMessage("request exception message = " + refusal.Message);
        return refusal.Status switch
        {
            403 => FORBIDDEN,
            401 => UNAUTHENTICATED,
            400 when ParseReturnType(refusal.Message) == ERROR => BADREQUEST,
            _ => ParseReturnType(refusal.Message),
        };
    }

    public static UserManagerReturnType ParseReturnType(string message) => TypeNamedIn(message, ERROR);

    public static string ErrorMessage(UserManagerReturnType type) =>
        CloudUtil.ErrorMessage(type is TOKEN_EXPIRED or INVALID_ID_TOKEN ? CREDENTIAL_TOO_OLD_LOGIN_AGAIN : type, isUnknown: type is ERROR or USER_NOTRECORDED);
}
