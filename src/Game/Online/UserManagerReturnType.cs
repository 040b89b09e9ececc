namespace Zorvik;

/// <summary>How an operation on accounts ended. Most names are those in which the server tells of it.</summary>
public enum UserManagerReturnType
{
    OK,
    UNAUTHENTICATED,
    WEAK_PASSWORD,
    INVALID_PASSWORD,
    EMAIL_EXISTS,
    EMAIL_NOT_FOUND,
    MISSING_EMAIL,
    INVALID_EMAIL,
    USER_DISABLED,
    USER_NOTFOUND,
    USER_NOTRECORDED,
    USERSEARCH_EMPTY,
    USERNAME_INVALID,
    USERNAME_EXISTS,
    EXPIRED_OOB_CODE,
    INVALID_OOB_CODE,
    OPERATION_NOT_ALLOWED,
    TOO_MANY_ATTEMPTS_TRY_LATER,
    INVALID_ID_TOKEN,
    CREDENTIAL_TOO_OLD_LOGIN_AGAIN,
    TOKEN_EXPIRED,
    FORBIDDEN,
    BADREQUEST,
    ERROR,
    SERVER_BUSY,
    SERVER_FULL,
}

// Each is called once for an operation, on the main loop.
public delegate void PostUserCallback(UserManagerReturnType returnType);
public delegate void GetUserCallback(User? user, UserManagerReturnType returnType);
public delegate void GetUsersCallback(List<User>? users, UserManagerReturnType returnType);
