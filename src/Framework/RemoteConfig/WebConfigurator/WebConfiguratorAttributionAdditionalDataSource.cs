using Kestrum.Attribution;
using Kestrum.Config;

namespace Kestrum.WebConfigurator;

/// <summary>Tells attribution the player's variant, and holds its start until the diff is there or its patience ends.</summary>
public sealed class WebConfiguratorAttributionAdditionalDataSource : IAttributionAdditionalDataSourceWithTimeout
{
    private const string Name = nameof(WebConfiguratorAttributionAdditionalDataSource);

    public bool Enabled =>
        Core.Config.GetConfigNode<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey)?.remoteConfigHandlerTypeName is { } handler
        && (handler.EndsWith(nameof(WebConfiguratorAndFirebaseRemoteConfigHandler), StringComparison.Ordinal)
            || handler.EndsWith(nameof(WebConfiguratorRemoteConfigHandler), StringComparison.Ordinal));

    public void Initialize()
    {
    }

    public Task<List<KeyValuePair<string, string>>?> GetAdditionalDataAsync()
    {
        var data = new TaskCompletionSource<List<KeyValuePair<string, string>>?>();
        var service = Core.GetService<WebConfiguratorService>();
        if (service is null)
        {
            Log.WarningFormat("{0} Web Configurator service not found ", Name);
            data.SetResult([]);
        }
        else if (service.HasAppliedConfigDiff)
        {
            Log.InfoFormat("{0} config diff applied at start", Name);
            data.SetResult(Data());
        }
        else
        {
            Log.InfoFormat("{0} waiting for config diff applied state", Name);
            service.ConfigDiffApplied += OnApplied;
        }

        return data.Task;

        void OnApplied()
        {
            service.ConfigDiffApplied -= OnApplied;
            data.SetResult(Data());
        }
    }

    public List<KeyValuePair<string, string>> GetAdditionalDataAfterTimeout()
    {
        Core.GetService<WebConfiguratorService>()?.ScheduleNextExperimentDiffCancellation();
        return Data();
    }

    private static List<KeyValuePair<string, string>> Data()
    {
        if (Core.Config.GetConfigNode<RemoteDiffConfigNode>(RemoteDiffConfigNode.ConfigKey) is not { } info)
        {
            Log.ErrorFormat("{0} failed to load config node when setting additional data - this should never happen", Name);
            return [];
        }

        if (string.IsNullOrEmpty(info.experimentDiffShortId))
        {
            Log.InfoFormat("{0} di value is null or empty", Name);
            return [];
        }

        Log.InfoFormat("{0} setting di to '{1}'", Name, info.experimentDiffShortId);
        return [new("di", info.experimentDiffShortId)];
    }
}
