using Engine.Hosting;
using Engine.Storage;
using Kestrum.Firebase;
using Kestrum.Metadata;
using Kestrum.Privacy;

namespace Kestrum.WebConfigurator;

/// <summary>One download at a time, for all who ask meanwhile: it waits for the consent, then for the remote switch, then asks.</summary>
public sealed class ConfigDiffController
{
    public const string TesterModeParameterName = "tester-mode";
    public const string NewUserParameterName = "new-user";
    public const string NewUserParameterPrefKey = "webConfiguratorNewUser";

    internal const string LogName = "Web Configurator Remote Config Handler";

    private readonly IConsentService? _consentService;
    private readonly TesterModeController _testerModeController;
    private readonly ConfigDiffCache _configDiffCache;
    private readonly WebConfiguratorConfigNode _configNode;
    private readonly ConfigHandlerFirebaseFallback _firebaseFallback;
    private readonly bool _isNewUser = !Preferences.HasKey(NewUserParameterPrefKey);
    private Action<bool, string?>? _downloadCallback;

    public ConfigDiffController(
        IConsentService? consentService,
        IFirebaseRemoteConfigService? firebaseRemoteConfigService,
        TesterModeController testerModeController,
        ConfigDiffCache configDiffCache,
        WebConfiguratorConfigNode configNode)
    {
        _consentService = consentService;
        _testerModeController = testerModeController;
        _configDiffCache = configDiffCache;
        _configNode = configNode;
        _firebaseFallback = new ConfigHandlerFirebaseFallback(firebaseRemoteConfigService);
        ConfigDiffCancellationHandler = new ConfigDiffCancellationHandler(ConfigDiffDownload, configNode);
        if (_isNewUser)
        {
            Preferences.SetInt(NewUserParameterPrefKey, 1);
        }
    }

    public bool IsDownloading { get; private set; }

    /// <summary>How the last download ended.</summary>
    public bool IsDownloaded { get; private set; }

    public ConfigDiffDownload ConfigDiffDownload { get; } = new();

    public ConfigDiffCancellationHandler ConfigDiffCancellationHandler { get; }

    private bool WasConsentAsked => _consentService?.DidAskForConsent(ConsentType.Legal) == true;

    /// <param name="callback">Called once, with the diff, or with the reason for a failure if there is one to tell.</param>
    public void DownloadConfigDiff(Action<bool, string?>? callback)
    {
        _downloadCallback += callback;
        if (IsDownloading)
        {
            Log.Info(LogName + " config download already in progress");
            return;
        }

        IsDownloading = true;
        if (_configNode.waitForConsentBeforeDiffDownload && _consentService is not null && !WasConsentAsked)
        {
            Log.Info(LogName + " waiting for consent");
            _consentService.ConsentChanged += OnConsentChanged;
            _consentService.AskForConsentFailed += OnAskForConsentFailed;
            return;
        }

        AskRemoteSwitch();
    }

    private void OnConsentChanged(ConsentType type) => GoOnIf(type == ConsentType.Legal);

    /// <summary>A legal question that failed counts as asked, and no change follows it.</summary>
    private void OnAskForConsentFailed(string error) => GoOnIf(WasConsentAsked);

    private void GoOnIf(bool isSettled)
    {
        if (isSettled)
        {
            _consentService?.ConsentChanged -= OnConsentChanged;
            _consentService?.AskForConsentFailed -= OnAskForConsentFailed;
            AskRemoteSwitch();
        }
    }

    private void AskRemoteSwitch()
    {
        if (!_configNode.enableFirebaseFallback)
        {
            SendGetDiffRequest();
            return;
        }

        Log.Info(LogName + " waiting for firebase fallback");
        _firebaseFallback.Initialize(SendGetDiffRequest, () => End(success: false, null));
    }

    private void SendGetDiffRequest()
    {
        var requests = _configNode.Requests;
        if (string.IsNullOrEmpty(requests.requestUrl) || string.IsNullOrEmpty(requests.getDiffEndpoint))
        {
            Log.Error("Cannot download remote config. Remote Config Service url is not set up. Check config.");
            End(success: false, null);
            return;
        }

        var platform = _configNode.PlatformName;
        var version = _configNode.ApplicationVersionName;
        Log.InfoFormat(
            LogName + " sending get diff request to '{0}' for platform '{1}' and version '{2}'", requests.requestUrl, platform, version);
        if (_configNode.GetVersionConfigUuid(platform) is { Length: > 0 } uuid)
        {
            ConfigDiffDownload.SendGetDiffRequest(
                uuid, requests, WasConsentAsked, isEditor: false, Parameters(), OnConfigDiffDownloadFinished);
            return;
        }

        Log.Warning("Using less efficient request for downloading diff. "
            + "Make sure version config is correctly set up in 'ConfigServiceConfigNode' for current version and platform");
        ConfigDiffDownload.SendGetDiffRequest(
            requests,
            _configNode.panelApplicationId,
            platform,
            version,
            WasConsentAsked,
            isEditor: false,
            Parameters(),
            OnConfigDiffDownloadFinished);
    }

    private Dictionary<string, object> Parameters()
    {
        Dictionary<string, object> parameters = new()
        {
            [TesterModeParameterName] = _testerModeController.IsTesterModeEnabled ? "true" : "false",
        };
        if (WasConsentAsked)
        {
            parameters["os-version"] = AppInfo.OperatingSystem;
            parameters["culture"] = SystemLocaleProvider.CultureInfo.TwoLetterISOLanguageName.ToLowerInvariant();
            parameters["country"] = SystemLocaleProvider.RegionInfo.Name.ToLowerInvariant();
            parameters[NewUserParameterName] = _isNewUser;
        }

        return parameters;
    }

    private void OnConfigDiffDownloadFinished(bool success, string? content)
    {
        Log.InfoFormat(LogName + " get diff request result in success = '{0}'", success);
        if (success && ConfigDiffCancellationHandler.CancelDiffIfRequested(content))
        {
            Log.Info(LogName + " get diff request cancelled");
            content = _configDiffCache.GetCachedConfigDiff() ?? "";
        }

        End(success, content);
    }

    private void End(bool success, string? content)
    {
        var callback = _downloadCallback;
        _downloadCallback = null;
        IsDownloaded = success;
        IsDownloading = false;
        callback?.Invoke(success, content);
    }
}
