namespace Game.Accounts.Sdks;

public enum CredentialState
{
    Revoked,
    Authorized,
    NotFound,
    Transferred,
}

/// <summary>Who signed in with a provider. <paramref name="Credential"/> is what the account service takes as proof.</summary>
public sealed record ProviderUser(string UserId, string Credential)
{
    public string? Email { get; init; }

    public string? GivenName { get; init; }

    public string? FamilyName { get; init; }

    public string? DisplayName { get; init; }

    public string? ImageUrl { get; init; }

    public override string ToString() => UserId;
}

/// <summary>A user, an error, or neither: the player has cancelled.</summary>
public sealed record ProviderAnswer(ProviderUser? User = null, string? Error = null)
{
    internal static ProviderAnswer Silence { get; } = new(Error: "The sign-in service does not answer.");
}

public sealed record CredentialAnswer(CredentialState State, string? Error = null);

public static class GoogleSignIn
{
    public const string ClassName = "com.google.signin.GoogleSignIn";

    /// <summary>Asks for the mail address, an id token and a server auth code, and not for a game sign-in.</summary>
    public static void Configure(string webClientId) => SdkCall.Send(ClassName, "configure", webClientId);

    public static Task<ProviderAnswer> SignInAsync(bool silently) =>
        SdkCall.Ask(ClassName, silently ? "signInSilently" : "signIn", ProviderAnswer.Silence).OrWhenLate(ProviderAnswer.Silence);

    public static void SignOut() => SdkCall.Send(ClassName, "signOut");
}

public static class AppleSignIn
{
    public const string ClassName = "com.apple.auth.AppleAuth";

    private static readonly CredentialAnswer Unknown = new(CredentialState.NotFound, ProviderAnswer.Silence.Error);

    public static bool IsCurrentPlatformSupported => SdkCall.Fact<bool>(ClassName, "isSupported");

    /// <summary>Asks for the mail address and the full name.</summary>
    public static Task<ProviderAnswer> SignInAsync() =>
        SdkCall.Ask(ClassName, "signIn", ProviderAnswer.Silence).OrWhenLate(ProviderAnswer.Silence);

    public static Task<CredentialAnswer> GetCredentialStateAsync(string userId) =>
        SdkCall.Ask(ClassName, "getCredentialState", Unknown, userId).OrWhenLate(Unknown);
}

/// <summary>The platform's store for credentials, which lie neither in the preferences nor in the cloud save.</summary>
public static class SecureStore
{
    public const string ClassName = "android.security.KeyStore";

    public static string? Get(string name) => SdkCall.Fact<string>(ClassName, "read", name);

    /// <summary>None deletes it.</summary>
    public static void Set(string name, string? secret) => SdkCall.Send(ClassName, "write", name, secret);
}
