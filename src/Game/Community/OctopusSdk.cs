/*
 * Wraps the community's plug-in class: methods here become static calls by name, and the plug-in
 * answers through one Listener that raises this object's events. Calls made through SdkCall and
 * those made directly through PluginHost differ in how a refusal shows, as the members' own notes
 * say. Sign-in goes both ways: ConnectUserAsync stores a token provider and starts the connection,
 * and when the plug-in asks for a token, the Listener has ProvideTokenAsync fetch one and send it.
 */
using Engine.Plugins;
using Game.Accounts.Sdks;

namespace Game.Community;

/// <summary>
/// The values count from 0 in this order: Unknown is 0, SessionStarted 1 and ProfileModified 21. A
/// kind inserted in the middle renumbers those below it.
/// </summary>
public enum OctopusEventKind
{
    Unknown,
    SessionStarted,
    SessionStopped,
    PostCreated,
    CommentCreated,
    ReplyCreated,
    ContentDeleted,
    ReactionModified,
    PollVoted,
    ContentReported,
    ProfileReported,
    GroupFollowingChanged,
    GamificationPointsGained,
    GamificationPointsRemoved,
    ScreenDisplayed,
    NotificationClicked,
    PostClicked,
    TranslationButtonClicked,
    CommentButtonClicked,
    ReplyButtonClicked,
    SeeRepliesButtonClicked,
    ProfileModified,
}

/// <summary>The community's SDK. A refusal is silent, except where a member says that it throws.</summary>
public sealed class OctopusSdk
{
    public const string ClassName = "com.octopuscommunity.OctopusSDK";

    private const int Port = 443;
    private const string Refused = "Refused";

    private Func<Task<string>>? _tokenProvider;

    /// <summary>
    /// The listener is set at construction, so it is in place before this object can be used to
    /// initialize or connect. An event without subscribers is dropped.
    /// </summary>
    public OctopusSdk() => SdkCall.Send(ClassName, "setListener", PluginHost.Listener("OctopusListener", new Listener(this)));

    /// <summary>With the profile's entitlements.</summary>
    public event Action<string[]>? ProfileChanged;

    public event Action<int>? NotSeenCountChanged;

    /// <summary>On any thread.</summary>
    public event Action<OctopusEventKind>? EventRaised;

    /// <summary>With single sign-on, the default server, and no part of the profile managed by the game.</summary>
    public void Initialize(string apiKey) => SdkCall.Send(ClassName, "initialize", apiKey, "SSO", null, Port);

    /// <exception cref="PluginException">It was refused.</exception>
    public void OverrideDefaultLocale(string language) => PluginHost.CallStatic(ClassName, "overrideDefaultLocale", language);

    /// <exception cref="PluginException">It was refused.</exception>
    public void UpdateNotSeenNotificationsCount() => PluginHost.CallStatic(ClassName, "updateNotSeenNotificationsCount");

    /// <exception cref="PluginException">It was refused.</exception>
    public void Open(Dictionary<string, string>? notification) => PluginHost.CallStatic(ClassName, "open", notification);

    public void TrackAccessToCommunity(bool hasAccess) => SdkCall.Send(ClassName, "trackAccessToCommunity", hasAccess);

    public void Track(string name, Dictionary<string, string?> properties) => SdkCall.Send(ClassName, "track", name, properties);

    public void RegisterNotificationsToken(string token) => SdkCall.Send(ClassName, "registerNotificationsToken", token);

    public bool IsOctopusNotification(Dictionary<string, string> payload) =>
        SdkCall.Fact<bool>(ClassName, "isOctopusNotification", payload);

    /// <summary>
    /// The provider is stored before the call, because the plug-in may ask for a token while it
    /// connects. A later call replaces it, and token requests from then on use the new one.
    /// </summary>
    public Task ConnectUserAsync(string userId, Func<Task<string>> tokenProvider)
    {
        _tokenProvider = tokenProvider;
        return SdkCall.Ask<string?>(ClassName, "connectUser", Refused, userId);
    }

    public Task DisconnectUserAsync() => SdkCall.Ask<string?>(ClassName, "disconnectUser", Refused);

    /// <summary>The kind of error, or none.</summary>
    public Task<string?> RefreshEntitlementsAsync() => SdkCall.Ask<string?>(ClassName, "refreshEntitlements", Refused);

    private async Task ProvideTokenAsync()
    {
        // Read at the moment of the request. Before the first ConnectUserAsync there is no
        // provider, and nothing is sent.
        if (_tokenProvider is { } provider)
        {
            // The provider is awaited before Send is called, so if it fails no token goes out.
            SdkCall.Send(ClassName, "provideToken", await provider());
        }
    }

    /// <summary>
    /// Nothing in C# here calls these methods; the plug-in reaches them through the object given to
    /// PluginHost.Listener. They run on the thread of that call, so subscribers must not assume the
    /// main thread.
    /// </summary>
    private sealed class Listener(OctopusSdk sdk)
    {
        public void OnProfileChanged(string[] entitlements) => sdk.ProfileChanged?.Invoke(entitlements);

        public void OnNotSeenCount(int count) => sdk.NotSeenCountChanged?.Invoke(count);

        public void OnEvent(OctopusEventKind kind) => sdk.EventRaised?.Invoke(kind);

        public void OnTokenNeeded() => sdk.ProvideTokenAsync().Forget();
    }
}
