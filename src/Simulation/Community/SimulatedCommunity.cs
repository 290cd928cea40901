/*
 * Plays the community SDK inside the program: the game calls in, and results go back to its
 * listeners through Answer. Opening the panel or refreshing entitlements asks the game for a
 * token, if a user is connected. The game replies with ProvideToken, which reads the entitlements
 * from the token, shows them in an open panel, reports the changed profile and then completes the
 * waiting refreshes. Initialize must come before Open. The count of unseen notifications is kept
 * in the phone's memory.
 */
using System.Buffers.Text;
using System.Text;
using Engine.Plugins;
using Engine.Serialisation;
using Game.Community;
using Kestrum.Privacy;
using Simulation.Analytics;
using Simulation.Plugins;
using Simulation.Privacy;

namespace Simulation.Community;

/// <summary>
/// The community's SDK. It asks for a token only when its panel opens or the entitlements are refreshed, and records the game's events
/// only with consent to play statistics. Next result of a refresh: "fail".
/// </summary>
[PluginClass(OctopusSdk.ClassName)]
public sealed class SimulatedCommunity : Plugin
{
    private const string MemoryName = "community";
    private const string NotificationMark = "is_octopus_notification";

    private readonly Memory _memory = Phone.Memory.Read<Memory>(MemoryName) ?? new();
    private PluginListener? _game;
    private CommunityPanel? _panel;
    private bool _isInitialized;
    private string? _userId;
    /// <summary>
    /// Refreshes that wait for a token. Several can wait at once, since each adds its callback
    /// here; the next ProvideToken answers them together and empties the field.
    /// </summary>
    private Action? _onToken;

    internal Recorder Recorder { get; } = new("Community");

    public void SetListener(PluginListener listener) => _game = listener;

    public void Initialize([Secret] string apiKey, string mode, string? host, int port) => _isInitialized = true;

    public void OverrideDefaultLocale(string language)
    {
    }

    public void TrackAccessToCommunity(bool hasAccess)
    {
    }

    public void ConnectUser([Secret] string userId, PluginListener listener) => SetUser(userId, listener);

    public void DisconnectUser(PluginListener listener) => SetUser(null, listener);

    public void RegisterNotificationsToken([Secret] string token)
    {
    }

    [Quiet]
    public void Track(string name, Dictionary<string, string?> properties)
    {
        // Consent is looked up at each event, so a change of mind counts from the next one. IsOpen
        // has to be set before Take.
        Recorder.IsOpen = ConsentRecord.Current.Allows(ConsentServiceIds.Analytics);
        Recorder.Take($"the game's {name}");
    }

    [Quiet]
    public bool IsOctopusNotification(Dictionary<string, string> payload) => payload.ContainsKey(NotificationMark);

    public void UpdateNotSeenNotificationsCount() => Answer(() => _game?.Invoke("onNotSeenCount", _memory.Unseen));

    /// <param name="notification">The payload of the one that was tapped.</param>
    public void Open(Dictionary<string, string>? notification)
    {
        if (!_isInitialized)
        {
            throw new InvalidOperationException("The SDK has no API key.");
        }

        // A second call while the panel is up starts no new session and leaves the unseen count
        // alone.
        if (_panel is not null)
        {
            return;
        }

        // Clearing the field on closing is what lets the next Open build a new panel.
        _panel = new CommunityPanel(Raise, onClosed: () =>
        {
            _panel = null;
            Raise(OctopusEventKind.SessionStopped);
        });
        Raise(OctopusEventKind.SessionStarted);
        Raise(notification is null ? OctopusEventKind.ScreenDisplayed : OctopusEventKind.NotificationClicked);
        // Opening counts as having seen everything: with 3 unseen this adds -3, stores 0 and tells
        // the game.
        Notify(-_memory.Unseen);
        AskForToken();
    }

    public void RefreshEntitlements(PluginListener listener)
    {
        // The switch is read before the user id, so "fail" gives "ServerError" even when nobody is
        // connected.
        var error = Switches.TakeNextResult() == "fail" ? "ServerError" : _userId is null ? "UserNotConnected" : null;
        if (error is null)
        {
            // Has to be added before the token is asked for, or a prompt ProvideToken would find
            // nobody waiting.
            _onToken += () => listener.Invoke("onResult", (object?)null);
            AskForToken();
        }
        else
        {
            Answer(() => listener.Invoke("onResult", error));
        }
    }

    /// <summary>The game's answer to <c>onTokenNeeded</c>. Only a server could check its signature, and there is none.</summary>
    public void ProvideToken([Secret] string token)
    {
        // The claims are the second of the token's parts between dots, as Base64Url of UTF-8 JSON:
        // of "a.b.c" only "b" is decoded.
        var claims = Json.Read<Claims>(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(token.Split('.')[1])));
        string[] entitlements = [.. claims?.Entitlements?.Where(name => name is not "") ?? []];
        _panel?.ShowEntitlements(entitlements);
        // Joins the callbacks into one delegate, so the game hears of the new profile before any
        // refresh reports success. The joined delegate keeps its callbacks when the field is
        // cleared below.
        Answer((() => _game?.Invoke("onProfileChanged", (object)entitlements)) + _onToken);
        _onToken = null;
    }

    internal static void LaunchNextByNotification() =>
        SimulatedActivity.LaunchNextWith(new() { [NotificationMark] = "true", ["link_path"] = "post/1" });

    /// <summary>Changes the number of unseen notifications.</summary>
    internal void Notify(int more)
    {
        _memory.Unseen += more;
        Phone.Memory.Write(MemoryName, _memory);
        UpdateNotSeenNotificationsCount();
    }

    private void SetUser(string? userId, PluginListener listener)
    {
        _userId = userId;
        Answer(() => listener.Invoke("onResult", (object?)null));
    }

    private void AskForToken()
    {
        // Without a user no token is requested, so a panel opened then gets no groups from this
        // call.
        if (_userId is not null)
        {
            Answer(() => _game?.Invoke("onTokenNeeded"));
        }
    }

    private void Raise(OctopusEventKind kind) => Answer(() => _game?.Invoke("onEvent", kind), AnswerThread.Worker);

    private sealed record Claims(string[]? Entitlements);

    private sealed class Memory
    {
        /// <summary>The panel's posts are new to a new member.</summary>
        public int Unseen { get; set; } = CommunityPanel.Posts;
    }
}
