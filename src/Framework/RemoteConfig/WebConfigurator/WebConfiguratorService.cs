using Kestrum.Attribution;
using Kestrum.Config;
using Kestrum.Firebase;
using Kestrum.Privacy;
using Kestrum.Web;

namespace Kestrum.WebConfigurator;

/// <summary>Downloads, keeps and applies the web configurator's diff. It does nothing by itself: a handler or a tester asks.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(IFirebaseService), typeof(IFirebaseRemoteConfigService), typeof(IConsentService))]
public sealed class WebConfiguratorService : CoreService
{
    private readonly TesterModeController _testerModeController = new();
    private readonly AnalyticsHandler _analyticsHandler = new(new AnalyticsWrapper(Core.GetService<IFirebaseService>()));
    private readonly ConfigDiffCache _configDiffCache = new();
    private readonly ConfigDiffController _configDiffController;

    public WebConfiguratorService() => _configDiffController = new ConfigDiffController(
        Core.GetService<IConsentService>(),
        Core.GetService<IFirebaseRemoteConfigService>(),
        _testerModeController,
        _configDiffCache,
        WebConfiguratorConfigNode.Current);

    /// <summary>The running handler applies whatever is downloaded, by whomever.</summary>
    public event Action<string>? ConfigDiffDownloaded;

    public event Action? ConfigDiffApplied;

    /// <summary>A request for a diff is about to go out.</summary>
    public event Action<WebRequest>? Sending
    {
        add => _configDiffController.ConfigDiffDownload.Sending += value;
        remove => _configDiffController.ConfigDiffDownload.Sending -= value;
    }

    /// <summary>The live record of the diff in force.</summary>
    public RemoteDiffConfigNode? RemoteDiffConfigNode { get; private set; }

    public bool IsDownloadingConfigDiff => _configDiffController.IsDownloading;

    public bool HasDownloadedConfigDiff => _configDiffController.IsDownloaded;

    public bool HasAppliedConfigDiff { get; private set; }

    public bool TesterMode
    {
        get => _testerModeController.IsTesterModeEnabled;
        set => _testerModeController.IsTesterModeEnabled = value;
    }

    public void DownloadConfigDiff(Action<bool, string?>? callback)
    {
        // Callers who share a download hear of it once.
        Action<bool, string?>? keep = IsDownloadingConfigDiff ? null : Keep;
        _configDiffController.DownloadConfigDiff(keep + callback);
    }

    public void DownloadAndApplyConfigDiff(Action<bool>? callback) => DownloadConfigDiff((success, diff) =>
    {
        if (success)
        {
            ApplyConfigDiff(diff);
        }

        callback?.Invoke(success);
    });

    /// <summary>Asks again if the handler's download has failed. The handler applies what comes.</summary>
    public void RepeatFailedDownload()
    {
        if (!HasAppliedConfigDiff || HasDownloadedConfigDiff || IsDownloadingConfigDiff)
        {
            return;
        }

        // Attribution has been told the variant that stood in, so it is too late for a new experiment.
        if (Core.GetService<IAttributionService>() is { IsAttributionProviderStarted: true })
        {
            ScheduleNextExperimentDiffCancellation();
        }

        DownloadConfigDiff(null);
    }

    /// <summary>Without a diff the configuration stays as it is, and is reported all the same.</summary>
    public void ApplyConfigDiff(string? diff)
    {
        if (!string.IsNullOrEmpty(diff))
        {
            ConfigTools.ApplyPatch(diff, permanent: true);
        }

        SetUpConfigAnalytics();
        HasAppliedConfigDiff = true;
        ConfigDiffApplied?.Invoke();
    }

    public string? GetLastDownloadedConfigDiff() => _configDiffCache.GetCachedConfigDiff();

    public void SetUpConfigAnalytics() => _analyticsHandler.SetUpConfigDiffAnalytics();

    public void ScheduleNextExperimentDiffCancellation() =>
        _configDiffController.ConfigDiffCancellationHandler.CancelNextExperimentDiff = true;

    protected override void Initialize() => RemoteDiffConfigNode = RemoteDiffConfigNode.Current;

    protected override void Deinitialize()
    {
    }

    private void Keep(bool success, string? diff)
    {
        if (success)
        {
            _configDiffCache.SaveConfigDiffCache(diff ?? "");
            ConfigDiffDownloaded?.Invoke(diff ?? "");
        }
    }
}
