/*
 * Runs the community SDK for the game: identity, connection, signed tokens, entitlements and event
 * tracking. Init has to come first; it stores the remote record, adds the helper components and
 * subscribes to the game's events. From then on a day's start disconnects the member, a day's end
 * connects him, and a login does both in turn. _connectedUser records whom the module last asked
 * to connect, and the home screen compares it with the stored id.
 */
using Engine.Plugins;
using Game.Accounts;
using Game.Analytics;
using Game.Base.Saves;
using Game.Cutscenes;
using Game.DayPlay.DayEnd;
using Game.Shell.Home;

namespace Game.Community;

/// <summary>
/// Ties the game to its community. The boot starts it with the remote record; the member is connected between the days and
/// disconnected during them.
/// </summary>
public sealed partial class OctopusModule : Component
{
    private const string UserIdKey = "OctopusUserId";

    /// <summary>None while disconnected.</summary>
    private string? _connectedUser;

    public static OctopusModule? instance => Singleton.Of<OctopusModule>();

    /// <summary>
    /// Starts as an empty record with its switches off, so reading it before Init is possible.
    /// </summary>
    public Octopus.RemoteConfigData rcData { get; private set; } = new();

    public OctopusSdk Sdk { get; } = new();

    /// <summary>Made on first use. It travels with the cloud save, so a restore brings the same member back.</summary>
    public static string GetUserId()
    {
        // A missing and an empty id are treated alike: either way a new one is made and saved
        // before it is returned.
        if (Preferences.GetString(UserIdKey) is not { Length: > 0 } id)
        {
            id = Guid.NewGuid().ToString("N");
            PlayerPrefsTracked.SetString(UserIdKey, id);
            PlayerPrefsTracked.Save();
            EngineLog.Info("[UserId] New userId created: " + id);
        }

        return id;
    }

    public void Init(Octopus.RemoteConfigData record)
    {
        // The record and the singleton are set before anything below can lead to code that reads
        // them.
        rcData = record;
        Singleton.Set(this);
        // The tracker finds this module through their common owner.
        Owner.Add<OctopusEventTracker>();
        Owner.Add<OctopusPushManager>();
        InitializationManager.OnMainSceneLoad += OnMainSceneLoad;
        GAAnalyticsController.OnEventCall += CallEvent;
        // Without a key, neither the SDK's start nor the language hook takes place.
        if (record.api_key is { Length: > 0 } key)
        {
            Sdk.Initialize(key);
            ApplyGameLanguage().Forget();
            Locales.SelectedChanged += ApplyOctopusLanguage;
        }

        Sdk.ProfileChanged += names => EngineLog.Info($"[Entitlements] OnProfileChanged → [{string.Join(", ", names)}]");
        Sdk.NotSeenCountChanged += OnBadgeCount;
        Sdk.TrackAccessToCommunity(record.is_ab_test);
        ConnectCurrentUser();
        EngineLog.Info("[Octopus] Module initialized");
        DayCompleteHandler.OnDayComplete += OnDayComplete;
        CutSceneEventHandler.OnDayStart += OnDayStart;
        LoginHandler.OnLoginSuccess += ChangeUser;
    }

    public void ConnectCurrentUser()
    {
        _connectedUser = GetUserId();
        // The SDK gets the method and not a finished token, so that it can ask for a new one, with
        // the entitlements of that moment.
        Sdk.ConnectUserAsync(_connectedUser, GetToken).Forget();
    }

    public void ChangeUser() => ChangeUserAsync().Forget();

    /// <summary>A fresh one at every call.</summary>
    public async Task<string> GetToken()
    {
        var userId = GetUserId();
        // Read together with the id before the frame's wait, so the token describes one moment
        // even if the account changes meanwhile.
        var entitlements = GetEntitlements();
        await Frames.Next(LifeToken);
        return JwtHelper.GenerateToken(userId, entitlements, rcData.ulyrlrjdz_dbnqpn ?? "");
    }

    public List<string> GetEntitlements()
    {
        var names = Entitlements.Earned(rcData.stories);
        EngineLog.Info($"[Entitlements] → [{string.Join(", ", names)}]");
        return names;
    }

    public void RefreshEntitlements() => RefreshEntitlementsAsync().Forget();

    /// <summary>Tracks one of the game's analytics events in the community.</summary>
    public void CallEvent(string eventName, EventParameters parameters)
    {
        // Null stays null. Other values are written in the invariant culture, so 1.5 doesn't
        // become "1,5" on some devices.
        var texts = parameters.ToDictionary(pair => pair.Key, pair => pair.Value is null ? null : Invariant($"{pair.Value}"));
        EngineLog.Info($"[Octopus] CallEvent: {eventName} -> {{{string.Join(", ", texts.Select(pair => $"{pair.Key}={pair.Value}"))}}}");
        Sdk.Track(eventName, texts);
    }

    /// <summary>Opens the community's screen; false, with a warning, when the SDK can't.</summary>
    internal bool OpenAt(Dictionary<string, string>? notification)
    {
        try
        {
            Sdk.Open(notification);
            return true;
        }
        catch (PluginException failure)
        {
            EngineLog.Warning("[Octopus] The community did not open: " + failure.Message);
            return false;
        }
    }

    protected override void OnDestroyed()
    {
        // The sources of these events can outlive the module. Removing a handler that was never
        // added does nothing, so this also holds when Init never ran or had no key.
        InitializationManager.OnMainSceneLoad -= OnMainSceneLoad;
        GAAnalyticsController.OnEventCall -= CallEvent;
        Locales.SelectedChanged -= ApplyOctopusLanguage;
        Sdk.NotSeenCountChanged -= OnBadgeCount;
        DayCompleteHandler.OnDayComplete -= OnDayComplete;
        CutSceneEventHandler.OnDayStart -= OnDayStart;
        LoginHandler.OnLoginSuccess -= ChangeUser;
    }

    private async Task ChangeUserAsync()
    {
        // The old member has to be gone before the new one is connected, and ConnectCurrentUser
        // reads the id only after both waits, when the login's data decides it.
        await DisconnectAsync();
        await Frames.Next(LifeToken);
        ConnectCurrentUser();
    }

    private Task DisconnectAsync()
    {
        // Cleared before the SDK has finished, so a home screen shown meanwhile already sees that
        // a connection is needed.
        _connectedUser = null;
        return Sdk.DisconnectUserAsync();
    }

    private async Task RefreshEntitlementsAsync()
    {
        // The SDK reports failure as a returned value here: null means success.
        if (await Sdk.RefreshEntitlementsAsync() is { } error)
        {
            EngineLog.Error("[Octopus] Refresh error: " + error);
        }
        else
        {
            EngineLog.Info("[Octopus] Entitlements refreshed");
        }
    }

    private void OnDayStart()
    {
        // There may be no button yet, or it may have gone with its scene; the disconnect happens
        // regardless.
        octopusButton.Alive()?.SetActive(false);
        DisconnectAsync().Forget();
    }

    private void OnDayComplete()
    {
        // Connecting hands over GetToken again, so progress made during the day can count towards
        // the entitlements.
        ConnectCurrentUser();
        octopusButton.Alive()?.SetActive(true);
    }
}
