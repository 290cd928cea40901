/*
 * Starts the social network's SDK through the plug-in host once the advertising identifier's
 * consent allows it, and passes consents on to it. Initialize subscribes to the consent service
 * and tries at once; while the status is Unknown, the attempt is put off until ConsentChanged
 * brings another. The SDK answers through InitListener, and OnInitComplete then sets the consents,
 * activates the app and sends the queued events before it raises SdkInitialized. _isInitStarted
 * guards the time between the call and that answer; afterwards IsSdkInitialized does.
 */
using Engine.Plugins;
using Kestrum.FilteredLogger;
using Kestrum.Privacy;
using Kestrum.Sdks;

namespace Kestrum.Facebook;

/// <summary>
/// Initialises the SDK once it is known whether the advertising identifier may be used, and keeps it told of the consents.
/// </summary>
[InitializeAfterServices(typeof(IConsentService), typeof(IAdvertisingIdService))]
public sealed partial class FacebookService : CoreService, IFacebookService
{
    public const string JavaClass = "com.kestrum.social.FB";
    public const string UsercentricsServiceId = ConsentServiceIds.SocialNetwork;

    public const string FacebookNotInitializedMessage =
        "Facebook is not Initialized, check if method is not invoked too fast and if configuration is correct.";

    private readonly OptionalSdk _sdk = new(JavaClass, "the social network");
    private FacebookConfigNode _node = new();
    private IConsentService? _consent;

    /// <summary>Stays set after a failure, so there is one attempt a run.</summary>
    private bool _isInitStarted;

    public event Action? SdkInitialized;

    public event Action? ViewWillShow;

    public event Action? ViewClosed;

    public bool IsSdkInitialized => _sdk.Call<bool>("isInitialized");

    public bool IsLoggedIn => _sdk.Call<bool>("isLoggedIn");

    /// <summary>
    /// Without a consent service the status is Unavailable, not Unknown, so a missing service
    /// brings a warning but doesn't hold the start back.
    /// </summary>
    private ConsentStatus AdvertisingIdStatus => _consent?.StatusOf(ConsentType.AdvertisingIdentifier) ?? ConsentStatus.Unavailable;

    /// <summary>
    /// Looks at neither the consent nor initializeAutomatically; InitializeIfAllowed does that
    /// before it calls here. A direct caller starts the SDK whatever they say.
    /// </summary>
    public void InitializeSdk()
    {
        if (_isInitStarted || IsSdkInitialized)
        {
            return;
        }

        // Set before the call, so a second request is turned away while the answer is pending.
        // Neither catch clears it.
        _isInitStarted = true;
        try
        {
            const bool FrictionlessRequests = true;
            const string? NoAuthResponse = null;
            PluginHost.CallStatic(
                JavaClass, "init", _node.appId, _node.clientToken, _node.cookie, Log.CanDisplayLog(Severity.Info),
                _node.status, _node.xfbml, FrictionlessRequests, NoAuthResponse, "en_US",
                PluginHost.Listener("InitListener", new InitListener(this)));
            // The condition becomes true once OnInitComplete has cleared the flag.
            _sdk.Expect("the social network", () => !_isInitStarted);
        }
        catch (PluginException failure) when (failure.InnerException is ArgumentException or NotSupportedException)
        {
            ModuleLog.Error(this, $"FB.Init failed: {failure.InnerException.Message}");
        }
        catch (PluginException failure)
        {
            ModuleLog.Error(this, $"Unexpected FB.Init error: {failure.Message}");
        }
    }

    protected override void Initialize()
    {
        _node = Core.Config.GetConfigNode<FacebookConfigNode>(FacebookConfigNode.ConfigKey) ?? new();
        _consent = Core.GetService<IConsentService>();
        _consent?.AskForConsentFailed += ConsentFailed;
        _consent?.ConsentChanged += ConsentChanged;
        InitializeIfAllowed();
    }

    protected override void Deinitialize()
    {
        _consent?.AskForConsentFailed -= ConsentFailed;
        _consent?.ConsentChanged -= ConsentChanged;
    }

    private void InitializeIfAllowed()
    {
        if (!_node.initializeAutomatically || AdvertisingIdStatus == ConsentStatus.Unknown)
        {
            return;
        }

        // Unavailable only warns and goes on to the start, whereas Unknown has already returned
        // above.
        if (AdvertisingIdStatus == ConsentStatus.Unavailable)
        {
            ModuleLog.Warning(this, "Advertising ID Consent Status Unavailable. "
                + "Check Consent Service configuration, Facebook required Advertising Id consent for proper working");
        }

        InitializeSdk();
    }

    private void ConsentFailed(string error) => ModuleLog.Info(this, error);

    private void ConsentChanged(ConsentType type)
    {
        // Before the start, an advertising answer may release the held-back attempt. A legal one
        // that comes that early needs no step here, since OnInitComplete reads the status itself.
        if (type == ConsentType.AdvertisingIdentifier && !IsSdkInitialized)
        {
            InitializeIfAllowed();
        }
        else if (type == ConsentType.Legal && IsSdkInitialized)
        {
            SetLegalConsent();
        }
    }

    private void OnInitComplete()
    {
        ModuleLog.Info(this);
        _isInitStarted = false;
        // Both consents are set before activateApp and the queued events, so that those go out
        // under the player's choices.
        SetLegalConsent();
        SetAdvertisingIdConsent();
        _sdk.Call("activateApp");
        SendQueuedEvents();
        EngineLog.GuardEach(SdkInitialized);
    }

    private void OnHideVantry(bool isHidden)
    {
        ModuleLog.Info(this, $"isVantryHidden={isHidden}");
        // It is the game that is hidden: true means a screen of the SDK is coming up and raises
        // ViewWillShow, false raises ViewClosed.
        EngineLog.GuardEach(isHidden ? ViewWillShow : ViewClosed);
    }

    private void SetLegalConsent()
    {
        var status = _consent?.GetConsentStatus(UsercentricsServiceId) ?? ConsentStatus.Unknown;
        ModuleLog.Info(this, status.ToString());
        if (status == ConsentStatus.Granted)
        {
            _sdk.Call("setDataProcessingOptions", new List<string>());
        }

        // Anything but Granted, such as Denied or the Unknown of a missing service, switches
        // automatic logging off.
        _sdk.Call("setAutoLogAppEventsEnabled", status == ConsentStatus.Granted);
    }

    private void SetAdvertisingIdConsent()
    {
        var status = AdvertisingIdStatus;
        ModuleLog.Info(this, status.ToString());
        // Only a definite answer is passed on; for Unknown or Unavailable the SDK keeps the
        // setting it has.
        if (status is ConsentStatus.Granted or ConsentStatus.Denied)
        {
            _sdk.Call("setAdvertiserTrackingEnabled", status == ConsentStatus.Granted);
        }
    }

    private sealed class InitListener(FacebookService service)
    {
        public void OnInitComplete() => service.OnInitComplete();

        public void OnHideVantry(bool isHidden) => service.OnHideVantry(isHidden);
    }
}
