/*
 * Collects what the mediation SDK must know before it starts, then starts it and tells the
 * callers. The first Join passes the settings on and asks for consent, attribution and media
 * source; each answer sets a flag and calls LaunchIfAllIsKnown, and the last one launches. Answers
 * may come at once, so the whole path can run inside that first Join. The SDK reports back through
 * OnSdkInitialized, which runs the callbacks still held. The state lives in one session object
 * that outlasts a restart of the core.
 */
using Engine.Plugins;
using Kestrum.Attribution;
using Kestrum.Privacy;

namespace Kestrum.Advertisements.AlMax;

/// <summary>Starts the mediation SDK, once a run, when consent, attribution and the install's media source are known.</summary>
public static class AlmaxInitializer
{
    /// <summary>None for an install that no campaign brought.</summary>
    public static string? MediaSource => Session.State<Start>().MediaSource;

    /// <param name="completed">That of the first caller runs twice: when the start is requested, and when the SDK is up.</param>
    public static void EnsureInitialization(Action? completed) => Session.State<Start>().Join(completed);

    private sealed class Start
    {
        private const string AudienceNetworkSettings = "com.facebook.ads.AdSettings";

        private bool _consentKnown;
        private bool _attributionKnown;
        private bool _mediaSourceDetected;
        /// <summary>
        /// True as soon as the start is requested, not when the SDK is up. It survives
        /// ForgetServices, so a restarted core can't start the SDK again.
        /// </summary>
        private bool _initializationComplete;
        /// <summary>
        /// Stays true after the launch too, until the core is deinitialized; it keeps later callers
        /// from running Begin again.
        /// </summary>
        private bool _initializaitonInProgress;
        private Action? _firstCallback;
        private Action? _deferredInitializationCallback;

        public Start() => Core.Deinitialized += ForgetServices;

        public string? MediaSource { get; private set; }

        private static IAttributionService? Attribution => Core.GetService<IAttributionService>();

        private static IConsentService? Consents => Core.GetService<IConsentService>();

        public void Join(Action? completed)
        {
            if (_initializationComplete)
            {
                completed?.Invoke();
            }
            else if (_initializaitonInProgress)
            {
                _deferredInitializationCallback += completed;
            }
            else
            {
                // Stored before Begin, which may get all its answers at once and invoke this
                // callback before it returns.
                _firstCallback = completed;
            }

            // After a restart of the core this is reached with the SDK already launched: the
            // caller has been answered above, and Begin only passes the settings, consent and user
            // id of the new services.
            if (!_initializaitonInProgress)
            {
                Begin();
            }
        }

        public void OnSdkInitialized()
        {
            if (AlmaxConfigNode.Current.showMediationDebugOnStart)
            {
                AlMaxSdk.ShowMediationDebugger();
            }

            Log.Info("[AlmaxInitializer] SDK Initialized");
            // Joined and cleared before they run, so a repeated report from the SDK would find
            // nothing to run again. The first caller's callback comes last.
            var waiting = _deferredInitializationCallback + _firstCallback;
            DropCallbacks();
            EngineLog.GuardEach(waiting);
        }

        private static void PassAudienceNetworkConsent()
        {
            // Goes by the network's own consent status, not by the answer given to OnConsent.
            if (Consents?.GetConsentStatus(ConsentServiceIds.AudienceNetwork) == ConsentStatus.Granted)
            {
                PluginHost.CallStatic(AudienceNetworkSettings, "setDataProcessingOptions", Array.Empty<string>(), 0, 0);
            }
        }

        private void Begin()
        {
            var config = AlmaxConfigNode.Current;
            AlMaxSdk.SetSdkKey(config.appLovinId);
            AlMaxSdk.SetVerboseLogging(config.enableMediationLogs);
            if (!config.enableMediationLogs)
            {
                AlMaxSdk.SetExtraParameter("disable_all_logs", "true");
            }

            Log.Info("[AlmaxInitializer] Initializing the SDK");
            // Set before the three waits: if they are answered at once, the first callback runs
            // inside them, and a Join from there would otherwise begin a second time.
            _initializaitonInProgress = true;
            // With no consent service, no attribution service and segmentation off, the three
            // calls set one flag each, and the third launches the SDK.
            AwaitConsent();
            AwaitAttribution();
            AwaitMediaSource(config.enableSegmentationByMediaSource);
        }

        private void AwaitConsent()
        {
            if (Consents is { } consents)
            {
                new AdConsentGate(consents, OnConsent).Open();
            }
            else
            {
                // Without a consent service the start goes on as if consent was refused.
                OnConsent(granted: false);
            }
        }

        private void AwaitAttribution()
        {
            if (Attribution is { IsAttributionProviderStarted: false } attribution)
            {
                attribution.AttributionProviderStarted += OnAttribution;
            }
            else
            {
                OnAttribution();
            }
        }

        private void AwaitMediaSource(bool isWanted)
        {
            // Waits only while the outcome is open. A known outcome is used directly, and with
            // segmentation off null is passed, which leaves MediaSource alone.
            if (isWanted && Attribution is { ConversionDataStatus: ConversionStatus.Unspecified } attribution)
            {
                attribution.ConversionDataReceived += OnConversionData;
                attribution.ConversionDataFailed += OnConversionFailed;
            }
            else
            {
                OnConversionData(isWanted ? Attribution?.ConversionData : null);
            }
        }

        private void OnConsent(bool granted)
        {
            _consentKnown = true;
            if (granted)
            {
                // The SDK may turn to its networks as soon as it hears of the consent.
                PassAudienceNetworkConsent();
            }

            AlMaxSdk.SetHasUserConsent(granted);
            AlMaxSdk.SetDoNotSell(!granted);
            // Reached after a refusal too, as the network may have a consent of its own.
            PassAudienceNetworkConsent();
            LaunchIfAllIsKnown();
        }

        private void OnAttribution()
        {
            _attributionKnown = true;
            if (Attribution is { } attribution)
            {
                AlMaxSdk.SetUserId(attribution.UniqueDeviceId);
            }

            LaunchIfAllIsKnown();
        }

        /// <summary>
        /// A failure doesn't hold up the start; it goes on with whatever data the service has.
        /// </summary>
        private void OnConversionFailed(string error) => OnConversionData(Attribution?.ConversionData);

        private void OnConversionData(Dictionary<string, object?>? data)
        {
            // Either event settles the question, so both handlers go. Removing one that was not
            // added does nothing.
            Attribution?.ConversionDataReceived -= OnConversionData;
            Attribution?.ConversionDataFailed -= OnConversionFailed;
            // Null data, or another status, leaves MediaSource as it was. It is set ahead of the
            // launch because callbacks run from there may read it.
            if (data?.GetValueOrDefault("af_status") is "Non-organic")
            {
                MediaSource = data.GetValueOrDefault("media_source")?.ToString();
            }

            _mediaSourceDetected = true;
            LaunchIfAllIsKnown();
        }

        private void LaunchIfAllIsKnown()
        {
            if (_consentKnown && _attributionKnown && _mediaSourceDetected && !_initializationComplete)
            {
                AlMaxSdk.InitializeSdk(this);
                // Set before the callback, so that a Join made inside it is answered at once
                // instead of being queued.
                _initializationComplete = true;
                _firstCallback?.Invoke();
            }
        }

        /// <summary>A core that starts again has new services and providers, and the next caller turns to those.</summary>
        private void ForgetServices()
        {
            // The answers belong to the old services and are asked for again; MediaSource and the
            // launch flag are kept.
            _initializaitonInProgress = false;
            _consentKnown = false;
            _attributionKnown = false;
            _mediaSourceDetected = false;
            DropCallbacks();
        }

        private void DropCallbacks()
        {
            _firstCallback = null;
            _deferredInitializationCallback = null;
        }
    }
}
