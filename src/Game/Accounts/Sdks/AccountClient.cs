namespace Game.Accounts.Sdks;

public enum LoginProvider
{
    Google,
    Facebook,
    Apple,

    /// <summary>A guest, known by the device.</summary>
    CustomId,
}

public enum PlayFabErrorCode
{
    ConnectionError,
    InternalServerError,
    ServiceUnavailable,
    DownstreamServiceUnavailable,
    APIClientRequestRateLimitExceeded,
    NotAuthenticated,
    InvalidTitleId,
    InvalidCredential,
    LinkedAccountAlreadyClaimed,
}

/// <summary>An <paramref name="HttpCode"/> of 0 says that no server answered.</summary>
public sealed record PlayFabError(PlayFabErrorCode Error, int HttpCode, string ErrorMessage)
{
    /// <summary>The same request may succeed later.</summary>
    public bool IsTransient => HttpCode is 0 or >= 500 || Error <= PlayFabErrorCode.APIClientRequestRateLimitExceeded;

    public override string ToString() => Invariant($"{Error} ({HttpCode}): {ErrorMessage}");
}

/// <summary>An error, or what the request asked for.</summary>
public sealed record AccountAnswer(PlayFabError? Error = null)
{
    public string PlayFabId { get; init; } = "";

    public bool NewlyCreated { get; init; }

    /// <summary>The user data: key to typed text.</summary>
    public Dictionary<string, string>? Data { get; init; }

    public override string ToString() => Error?.ToString() ?? "Success";
}

/// <summary>The client of the player-account service. Every request ends within the time limit, on the main thread.</summary>
public static class AccountClient
{
    public const string ClassName = "com.playfab.PlayFabClient";

    private static readonly AccountAnswer Unreachable =
        new(new PlayFabError(PlayFabErrorCode.ConnectionError, 0, "The account service does not answer."));

    public static bool IsClientLoggedIn => SdkCall.Fact<bool>(ClassName, "isClientLoggedIn");

    public static void SetTitleId(string id) => SdkCall.Send(ClassName, "setTitleId", id);

    /// <summary>Creates the account if there is none.</summary>
    public static async Task<AccountAnswer> LoginAsync(LoginProvider provider, string credential)
    {
        var answer = await Ask("login", provider, credential);
        AccountBackend.IsSignedIn |= answer.Error is null;
        return answer;
    }

    /// <summary>Never takes the provider's member away from another account.</summary>
    public static Task<AccountAnswer> LinkAsync(LoginProvider provider, string credential) => Ask("link", provider, credential);

    public static Task<AccountAnswer> GetUserDataAsync() => Ask("getUserData");

    public static void ForgetAllCredentials()
    {
        SdkCall.Send(ClassName, "forgetAllCredentials");
        AccountBackend.IsSignedIn = false;
    }

    private static Task<AccountAnswer> Ask(string method, params object?[] args) =>
        SdkCall.Ask(ClassName, method, Unreachable, args).OrWhenLate(Unreachable);
}
