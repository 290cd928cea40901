using Kestrum.Serialization.Json;

namespace Kestrum.WebConfigurator;

/// <summary>
/// Turns down a new experiment that comes after attribution has started without it: the player would be counted in no variant.
/// </summary>
public sealed class ConfigDiffCancellationHandler(ConfigDiffDownload configDiffDownload, WebConfiguratorConfigNode configNode)
{
    /// <summary>Counts for the next diff only, whether that is turned down or not.</summary>
    public bool CancelNextExperimentDiff { get; set; }

    public bool CancelDiffIfRequested(string? diff)
    {
        if (!CancelNextExperimentDiff)
        {
            return false;
        }

        CancelNextExperimentDiff = false;
        if (ConfigDiff.Read(diff)?.GetPropertyTree(RemoteDiffConfigNode.ConfigKey) is not { } section)
        {
            Log.Info("Diff info property not found in diff");
            return false;
        }

        if (Json.DeserializeFromPropertyTree<RemoteDiffConfigNode>(section) is not { experimentUuid: { Length: > 0 } experiment } info)
        {
            Log.Info("Experiment UUID not found in diff");
            return false;
        }

        if (experiment == RemoteDiffConfigNode.Current.experimentUuid)
        {
            Log.Info("Experiment diff was downloaded previously. Will not cancel application");
            return false;
        }

        configDiffDownload.SendCancelDiffDistributionRequest(
            experiment,
            info.diffUuid ?? "",
            configNode.Requests,
            () => Log.InfoFormat("Diff distribution canceled for experiment '{0}' diff '{1}'", experiment, info.diffUuid));
        return true;
    }
}
