/*
 * Walks the SDK through its start. InitializeSdk hooks up the listener and hands over the
 * settings; StartAttributionProvider then either waits for the consents, to be called again by
 * OnConsentChanged, or asks for the additional data, whose callback runs Start. The listener and
 * the starting and started flags sit in SdkState, which a later instance finds again, while the
 * remaining fields belong to one instance. Initialize has to come first, since it supplies the
 * config, the callbacks and the services.
 */
using Engine.Plugins;
using Kestrum.Firebase;
using Kestrum.Metadata;
using Kestrum.Privacy;
using Kestrum.Sdks;

namespace Kestrum.Attribution;

/// <summary>
/// Takes the SDK from initialised, through waiting for consent and collecting extra data, to started. It is never stopped.
/// </summary>
internal sealed class AppsFlyerSdkLifecycleController(OptionalSdk sdk)
{
    private AppsFlyerConfigNode _node = new();
    private AppsFlyerAdditionalDataController? _additionalData;
    private Callbacks? _callbacks;
    private IApplicationMetadataService? _metadata;
    private IConsentService? _consent;
    private IFirebaseMessagingService? _messaging;
    /// <summary>
    /// Kept per instance, unlike SdkState, so a new instance attaches its own handlers to the kept
    /// listener and calls initSDK again.
    /// </summary>
    private bool _isInitialized;
    /// <summary>
    /// Set when the sharing filter has been sent, so that the consent event and Start, which both
    /// check the age, send it once between them.
    /// </summary>
    private bool _isSharingForbidden;

    /// <summary>Counts the stops of the service, each of which cancels a start that is under way.</summary>
    private int _generation;

    public static AppsFlyerListener? Listener => Run.Listener.Alive();

    public static bool IsAttributionProviderStarted => Run.IsStarted;

    public static bool IsStartingOrStarted => Run.IsStarted || Run.IsStarting;

    private static SdkState Run => Session.State<SdkState>();

    public void Initialize(AppsFlyerConfigNode node, AppsFlyerAdditionalDataController additionalData, Callbacks callbacks)
    {
        _node = node;
        _additionalData = additionalData;
        _callbacks = callbacks;
        _metadata = Core.GetService<IApplicationMetadataService>();
        _consent = Core.GetService<IConsentService>();
        _messaging = Core.GetService<IFirebaseMessagingService>();
    }

    /// <summary>False when it had been done before.</summary>
    public bool InitializeSdk(string? customerUserId)
    {
        if (_isInitialized)
        {
            ModuleLog.Info(this, "AppsFlyer SDK is already initialized.");
            return false;
        }

        _isInitialized = true;
        // A listener left by an earlier instance is used again. That instance's Deinitialize took
        // its handlers off, so an answer is not handled twice.
        var listener = Listener ?? CreateListener();
        // Attached before initSDK receives the listener, so that an answer that comes at once
        // finds its handlers.
        listener.ConversionDataSuccess += _callbacks?.ConversionDataReceived;
        listener.ConversionDataFail += _callbacks?.ConversionDataFailed;
        listener.DeepLinkReceived += _callbacks?.DeepLinkReceived;

        sdk.Call("initSDK", _node.devKey, _metadata?.StoreApplicationIdentifier, PluginHost.Listener(nameof(AppsFlyerListener), listener));
        if (string.IsNullOrEmpty(customerUserId))
        {
            ModuleLog.Info(this, "Customer User ID is not available. AppsFlyer will continue without Customer User ID.");
        }
        else
        {
            sdk.Call("setCustomerUserId", customerUserId);
        }

        sdk.Call("subscribeForDeepLink");
        sdk.Call("setIsDebug", _node.debugMode);
        sdk.Call("enableTCFDataCollection", true);
        return true;
    }

    public void StartAttributionProvider()
    {
        // Looks at the state that outlasts the instance: after a restart of the services a started
        // SDK is not started a second time.
        if (IsStartingOrStarted)
        {
            ModuleLog.Info(this, Run.IsStarted ? "already started" : "start already in progress");
        }
        else if (!_isInitialized)
        {
            ModuleLog.Info(this, "AppsFlyer SDK is not initialized yet. Waiting for Customer User ID source.");
        }
        else if (!WasConsentAsked())
        {
            ModuleLog.Info(this, "Waiting for consent");

            // Once, however often the start is asked for.
            _consent?.ConsentChanged -= OnConsentChanged;
            _consent?.ConsentChanged += OnConsentChanged;
            _additionalData?.CreateDataSources();
        }
        else
        {
            ModuleLog.Info(this);
            // The number is copied now and compared when the data arrives. If it is 0 here and
            // Deinitialize raises it to 1 during the wait, Start sees 0 against 1 and gives up.
            var generation = _generation;
            // Set before the data is asked for, so that another request during the wait ends in
            // the first branch.
            Run.IsStarting = true;
            _additionalData?.GetAdditionalData(data => Start(data, generation));
        }
    }

    /// <summary>
    /// Handlers come off while the fields still hold the callbacks and services, because removal
    /// needs the same delegates and objects as attachment. Clearing the fields has to stay last.
    /// IsStarted is left alone, as the SDK itself goes on running.
    /// </summary>
    public void Deinitialize()
    {
        Listener?.ConversionDataSuccess -= _callbacks?.ConversionDataReceived;
        Listener?.ConversionDataFail -= _callbacks?.ConversionDataFailed;
        Listener?.DeepLinkReceived -= _callbacks?.DeepLinkReceived;
        _consent?.ConsentChanged -= OnConsentChanged;
        _generation++;
        Run.IsStarting = false;
        _messaging?.TokenReceived -= SetUninstallToken;
        _callbacks = null;
        _metadata = null;
        _consent = null;
        _messaging = null;
    }

    private static AppsFlyerListener CreateListener()
    {
        var holder = new SceneObject(nameof(AppsFlyerListener));
        Scenes.KeepAcrossScenes(holder);
        return Run.Listener = holder.Add<AppsFlyerListener>();
    }

    /// <summary>Asked, not granted: the SDK reads the answers from the consent platform itself.</summary>
    private bool WasConsentAsked()
    {
        // Comparing with true makes a missing consent service count as not asked, so the start
        // keeps waiting.
        if (_consent?.DidAskForConsent(ConsentType.Legal | ConsentType.AdvertisingIdentifier) != true)
        {
            return false;
        }

        var status = _consent.StatusOf(ConsentType.AdvertisingIdentifier);
        if (status == ConsentStatus.Unavailable)
        {
            ModuleLog.Warning(this, "Advertising ID Consent Status is Unavailable. "
                + "Check Consent Service configuration as AppsFlyer requires Advertising Id consent to work properly.");
        }

        // Unknown holds the start back. Unavailable gets through after the warning above, and a
        // denial gets through as well.
        return status != ConsentStatus.Unknown;
    }

    private void OnConsentChanged(ConsentType type)
    {
        ModuleLog.Info(this, type.ToString());
        // Handled before the start below, so that a denial reaches the SDK ahead of a start that
        // this same change sets off.
        if (type == ConsentType.AgeCompliance)
        {
            ProtectChild();
        }

        if (WasConsentAsked())
        {
            // Taken off before the start. The age is read once more in Start, which covers an
            // answer given after this point.
            _consent?.ConsentChanged -= OnConsentChanged;
            StartAttributionProvider();
        }
    }

    private void ProtectChild()
    {
        if (!_isSharingForbidden && _consent?.StatusOf(ConsentType.AgeCompliance) == ConsentStatus.Denied)
        {
            _isSharingForbidden = true;
            ModuleLog.Info(this, "Age compliance denied, disable data sharing");
            sdk.Call("setSharingFilterForPartners", new List<string> { "all" });
        }
    }

    private void Start(Dictionary<string, string> additionalData, int generation)
    {
        if (generation != _generation)
        {
            ModuleLog.Info(this, "AppsFlyer start was cancelled.", nameof(StartAttributionProvider));
            return;
        }

        try
        {
            // The age may have been known before anything here listened.
            ProtectChild();
            // The extra data and the invite template have to be with the SDK before startSDK,
            // which is why both callbacks run ahead of it.
            _callbacks?.SetAdditionalData(additionalData);
            _callbacks?.SetInviteAttribution();
            sdk.Call("startSDK");
            // Set before ProviderStarted, so that whoever hears of the start already reads it as
            // started.
            Run.IsStarted = true;
            SetUpUninstallToken();
            _callbacks?.ProviderStarted();
        }
        finally
        {
            // A callback above may have led to Deinitialize, and a newer start may then own the
            // flag, so only the current generation clears it. The finally also clears it after an
            // exception; if that came before IsStarted was set, a new start can be tried.
            if (generation == _generation)
            {
                Run.IsStarting = false;
            }
        }
    }

    private void SetUpUninstallToken()
    {
        // With no token yet, or an empty one, the event supplies it. The handler stays attached
        // until Deinitialize, so later tokens are passed on too.
        if (_messaging?.PushToken is { Length: > 0 } token)
        {
            SetUninstallToken(token);
        }
        else
        {
            _messaging?.TokenReceived += SetUninstallToken;
        }
    }

    private void SetUninstallToken(string token) => sdk.Call("updateServerUninstallToken", token);

    /// <summary>
    /// The controller's way back to the service and the data controller. One record is kept so that
    /// Deinitialize can remove exactly the delegates that InitializeSdk added.
    /// </summary>
    internal sealed record Callbacks(
        Action<string> ConversionDataReceived,
        Action<string> ConversionDataFailed,
        Action<EventArgs> DeepLinkReceived,
        Action<Dictionary<string, string>> SetAdditionalData,
        Action SetInviteAttribution,
        Action ProviderStarted);

    /// <summary>Belongs to the SDK, so it outlasts a restart of the services.</summary>
    private sealed class SdkState
    {
        public AppsFlyerListener? Listener { get; set; }

        public bool IsStarting { get; set; }

        public bool IsStarted { get; set; }
    }
}
