/*
 * Plays the player-account service on accounts kept in the cloud folder. Login, Link and
 * GetUserData pass through Serve, which either picks a refusal or runs the request's work through
 * ReplyFromCloud; the last two go by way of ServeAccount, which also demands a login. The field
 * _accountId is the session: Login sets it and ForgetAllCredentials clears it, while the stored
 * accounts stay. SetTitleId has to come before the requests, or they are refused.
 */
using Engine.Net;
using Engine.Plugins;
using Game.Accounts.Sdks;

namespace Simulation.Accounts;

/// <summary>
/// The player-account service, with its accounts in the <see cref="CloudFolder"/>. Each provider has one member, so any credential
/// that is not empty is theirs. Next results: "fail" for a server in trouble, "reject" for a request that will never do.
/// </summary>
[PluginClass(AccountClient.ClassName)]
public sealed class SimulatedAccountService : AccountPlugin
{
    private static readonly AccountAnswer Unavailable = Error(PlayFabErrorCode.ServiceUnavailable, 503, "The service is unavailable.");

    private string _titleId = "";
    private volatile string? _accountId;

    [Quiet]
    public bool IsClientLoggedIn => _accountId is not null;

    public void SetTitleId(string id) => _titleId = id;

    public void ForgetAllCredentials() => _accountId = null;

    public void Login(LoginProvider provider, [Secret] string credential, PluginListener listener) => Serve(listener, credential, () =>
    {
        var accounts = Cloud.Read<PlayerAccounts>();
        var member = MemberOf(provider, credential);
        // TryAdd keeps a known member's id and drops the new one. A first Google login stores an
        // id and reports NewlyCreated; a second finds the same id and does not.
        var isNew = accounts.AccountOfMember.TryAdd(member, PlayerAccounts.NewId());
        Cloud.Write(accounts);
        // Set only after the write, so a write that throws leaves the session as it was.
        _accountId = accounts.AccountOfMember[member];
        return new AccountAnswer { PlayFabId = _accountId, NewlyCreated = isNew };
    });

    public void Link(LoginProvider provider, [Secret] string credential, PluginListener listener) =>
        ServeAccount(listener, credential, (accounts, id) =>
        {
            var member = MemberOf(provider, credential);
            // A member who already has an account keeps it. If Facebook belongs to A while B is
            // signed in, the comparison below fails and B gets the error; linking one's own member
            // again succeeds.
            accounts.AccountOfMember.TryAdd(member, id);
            Cloud.Write(accounts);
            return accounts.AccountOfMember[member] == id
                ? new AccountAnswer()
                : Error(PlayFabErrorCode.LinkedAccountAlreadyClaimed, 400, "That member belongs to another account.");
        });

    /// <summary>
    /// A null credential passes Serve's check, which refuses only an empty one. An account without
    /// a legacy save gets null Data.
    /// </summary>
    public void GetUserData(PluginListener listener) =>
        ServeAccount(listener, credential: null, (accounts, id) => new AccountAnswer { Data = accounts.UserData.GetValueOrDefault(id) });

    private static AccountAnswer Error(PlayFabErrorCode code, int status, string message) => new(new PlayFabError(code, status, message));

    /// <summary>
    /// Guests are told apart by credential, as in "Guest abc"; another provider's key is its bare
    /// name, such as "Google", under which CloudStates files the legacy account.
    /// </summary>
    private static string MemberOf(LoginProvider provider, string credential) =>
        provider == LoginProvider.CustomId ? "Guest " + credential : provider.ToString();

    /// <summary>
    /// The session is read when the work runs, not when the request is made.
    /// </summary>
    private void ServeAccount(PluginListener listener, string? credential, Func<PlayerAccounts, string, AccountAnswer> work) =>
        Serve(listener, credential, () => _accountId is { } id
            ? work(Cloud.Read<PlayerAccounts>(), id)
            : Error(PlayFabErrorCode.NotAuthenticated, 401, "Nobody is signed in."));

    private void Serve(PluginListener listener, string? credential, Func<AccountAnswer> work)
    {
        var next = Switches.TakeNextResult();
        // The first match wins: offline and without a title id, the answer is ConnectionError. The
        // refusal is settled at the call, before the reply is queued.
        var refusal = next == Fail ? Unavailable
            : !Reachability.IsOnline ? Error(PlayFabErrorCode.ConnectionError, 0, "There is no connection.")
            : _titleId is "" ? Error(PlayFabErrorCode.InvalidTitleId, 400, "No title id is set.")
            : next == "reject" || credential is "" ? Error(PlayFabErrorCode.InvalidCredential, 400, "The credential is not valid.")
            : null;
        ReplyFromCloud(listener, () => refusal ?? work(), Unavailable);
    }
}

/// <summary>What the account service keeps.</summary>
internal sealed class PlayerAccounts
{
    public Dictionary<string, string> AccountOfMember { get; set; } = [];

    /// <summary>The legacy save of each account that has one.</summary>
    public Dictionary<string, Dictionary<string, string>> UserData { get; set; } = [];

    /// <summary>
    /// The first 8 of the GUID's 16 bytes, as 16 hex digits.
    /// </summary>
    public static string NewId() => Convert.ToHexString(Guid.NewGuid().ToByteArray(), 0, 8);
}
