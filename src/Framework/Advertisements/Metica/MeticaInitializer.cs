/*
 * Brings the SDK up once and lets any number of callers wait for the same attempt. The first
 * caller starts it: the settings are checked, consent is obtained and applied, and then the bridge
 * is told to initialize. Callers that arrive meanwhile are queued, and the outcome goes to all of
 * them together. Success is remembered and answers later callers at once, while failure clears the
 * state so that the next call begins anew. The state lives in Session.
 */
using static Kestrum.Advertisements.Metica.MeticaConfigNode;

namespace Kestrum.Advertisements.Metica;

/// <summary>Starts the SDK at the first prepare, once consent is settled. The next prepare tries a failed start again.</summary>
public static class MeticaInitializer
{
    public const string MediationName = "AlMAX";

    public static bool IsInitialized => Session.State<Start>().IsInitialized;

    /// <param name="completed">Gets whether the SDK is up, and else why not.</param>
    public static void EnsureInitialized(Action<bool, string?> completed) => Session.State<Start>().Join(completed);

    /// <summary>Back to how a run begins, with the default environment and bridge.</summary>
    public static void Reset()
    {
        Session.State<Start>().Clear();
        // Must come before the environment's Reset, which would replace the resolver that finds
        // this service.
        MeticaEnvironment.GetMeticaService()?.ResetState();
        MeticaEnvironment.Reset();
        MeticaSdkBridge.Reset();
    }

    private sealed class Start
    {
        private bool _initializationInProgress;
        private bool _sdkInitializationStarted;
        private Action<bool, string?>? _deferredCallbacks;

        // A core that starts again has a new consent service to follow.
        public Start() => Core.Deinitialized += Clear;

        public bool IsInitialized { get; private set; }

        private static IMeticaSdkBridge Bridge => MeticaSdkBridge.Current;

        public void Join(Action<bool, string?> completed)
        {
            if (IsInitialized)
            {
                completed(true, null);
                return;
            }

            // Queued before the attempt starts, because a missing setting makes it fail within
            // this very call, and the caller must still get its answer.
            _deferredCallbacks += completed;
            if (!_initializationInProgress)
            {
                _initializationInProgress = true;
                Attempt(Begin);
            }
        }

        public void Clear()
        {
            IsInitialized = false;
            _initializationInProgress = false;
            _sdkInitializationStarted = false;
            _deferredCallbacks = null;
        }

        /// <summary>
        /// The test id wins when its switch is on and it isn't blank; otherwise the attribution
        /// service's device id is used. A failure here gives null and a warning, so a missing id
        /// doesn't stop the start.
        /// </summary>
        private static string? UserIdOf(MeticaConfigNode config)
        {
            try
            {
                return config.useTestUserIdOverride && !string.IsNullOrWhiteSpace(config.testUserId)
                    ? config.testUserId
                    : MeticaEnvironment.GetAttributionService()?.UniqueDeviceId;
            }
            catch (Exception failure)
            {
                Log.Warning($"[Metica] Failed to read attribution user id: {failure.Message}");
                return null;
            }
        }

        private void Begin()
        {
            var (config, error) = Read();
            // The first problem found is the one reported. With an API key present but a blank app
            // id, the error is "Metica App Id is missing." and the SDK key isn't looked at.
            error ??= Missing(config?.apiKey, "API Key") ?? Missing(config?.appId, "App Id")
                ?? Missing(config?.appLovinSdkKey, "AppLovin SDK Key");
            if (config is null || error is not null)
            {
                Fail(error);
                return;
            }

            Bridge.SetLogEnabled(config.enableSdkLogs);
            if (MeticaEnvironment.GetConsentService() is { } consent)
            {
                // The gate's callback has its own Attempt because it may run after Begin has
                // returned, where the outer one no longer catches anything.
                new AdConsentGate(consent, granted => Attempt(() => ApplyConsent(granted, config)), "[Metica]").Open();
                return;
            }

            Log.Warning("[Metica] Consent service unavailable. Applying limited consent settings.");
            ApplyConsent(granted: false, config);
        }

        private void ApplyConsent(bool granted, MeticaConfigNode config)
        {
            // Both settings go in before Initialize, so the SDK starts with them known. Without
            // consent they are false for user consent and true for do-not-sell.
            Bridge.SetHasUserConsent(granted);
            Bridge.SetDoNotSell(!granted);
            // Lets a repeated consent answer update the two settings above without starting the
            // SDK a second time, whether the first start is still running or already done.
            if (_initializationInProgress && !_sdkInitializationStarted)
            {
                _sdkInitializationStarted = true;
                Log.Info($"[Metica] Initializing SDK for app id {config.appId}.");
                Bridge.Initialize(new(config.apiKey, config.appId, UserIdOf(config)), new("MAX", config.appLovinSdkKey), OnInitialized);
            }
        }

        private void OnInitialized(MeticaInitResponse? response)
        {
            // Taken out first because Clear drops the queue. IsInitialized is set after Clear,
            // which resets it, and before the callbacks, so that one asking again is answered at
            // once.
            var waiting = _deferredCallbacks;
            Clear();
            IsInitialized = true;
            MeticaEnvironment.GetMeticaService()?.UpdateUserGroup(response?.SmartFloors?.UserGroup);
            Log.Info($"[Metica] SDK initialized. userId={response?.UserId ?? "null"}.");
            waiting?.Invoke(true, null);
        }

        private void Attempt(Action step)
        {
            try
            {
                step();
            }
            catch (Exception failure)
            {
                Fail("Metica initialization threw an exception: " + failure.Message);
            }
        }

        private void Fail(string? error)
        {
            Log.Error($"[Metica] Initialization failed: {error}");
            var waiting = _deferredCallbacks;
            // Cleared before the callbacks run, so a callback that calls EnsureInitialized again
            // starts a new attempt instead of joining the failed one.
            Clear();
            waiting?.Invoke(false, error);
        }
    }
}
