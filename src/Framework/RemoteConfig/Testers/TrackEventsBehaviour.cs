namespace Kestrum.WebConfigurator;

/// <summary>
/// A tool that downloads the diff again and tells analytics of its experiment once more. It applies the web configurator's diff
/// alone, so the game, which merges two, doesn't make one.
/// </summary>
public sealed class TrackEventsBehaviour
{
    private const double DelaySeconds = 0.1;

    private readonly AnalyticsWrapper _analyticsWrapper;
    private RemoteDiffConfigNode? _diffInfo;

    public TrackEventsBehaviour(AnalyticsWrapper analyticsWrapper)
    {
        _analyticsWrapper = analyticsWrapper;
        Log.Info(nameof(TrackEventsBehaviour));
        if (Core.IsInitialized)
        {
            TrackEvent();
        }

        Core.InitializationSucceeded += TrackEvent;
    }

    private void TrackEvent()
    {
        Log.Info("AnalyticsBehaviour TrackEvent");
        _diffInfo = RemoteDiffConfigNode.Current;
        if (!string.IsNullOrEmpty(_diffInfo.diffUuid))
        {
            ReportSoon();
        }

        _diffInfo.UpdatedExternally += ReportSoon;
        new WebConfiguratorRemoteConfigHandler().Initialize(null);
    }

    private void ReportSoon()
    {
        _diffInfo?.UpdatedExternally -= ReportSoon;
        ReportAsync().Forget();
    }

    private async Task ReportAsync()
    {
        await Frames.Delay(DelaySeconds, ClockKind.Real);
        if (RemoteDiffConfigNode.Current is { experimentUuid.Length: > 0 } info)
        {
            _analyticsWrapper.SetUserProperty(AnalyticsHandler.ExperimentUserPropertyName, info.diffUuid);
            Log.Info("AnalyticsBehaviour SetUserProperty diffUuid: " + info.diffUuid);
        }
    }
}
