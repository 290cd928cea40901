using Kestrum.Firebase;

namespace Kestrum.WebConfigurator;

/// <summary>Tells analytics which diff the player has, so that variants can be compared.</summary>
public sealed class AnalyticsHandler(AnalyticsWrapper? analyticsWrapper)
{
    public const string ExperimentUserPropertyName = "diffUuid";
    public const string GroupUserPropertyName = "groupDiffUuid";
    public const string GroupEventName = "groupDiff";

    public void SetUpConfigDiffAnalytics()
    {
        var info = RemoteDiffConfigNode.Current;
        if (analyticsWrapper is null)
        {
            Log.Warning("Analytics handler failed to retrieve Analytics Wrapper");
        }
        else if (string.IsNullOrEmpty(info.diffUuid))
        {
            Log.Warning("Could not set analytics. Diff Uuid in retrieved diff is null or empty. "
                + "Make sure config and schema are uploaded for current version of the application");
        }
        else if (string.IsNullOrEmpty(info.experimentUuid))
        {
            analyticsWrapper.SetUserProperty(GroupUserPropertyName, info.diffUuid);
            analyticsWrapper.SetUserProperty(ExperimentUserPropertyName, "");
            analyticsWrapper.TrackEvent(GroupEventName, new() { ["uuid"] = info.diffUuid });
        }
        else
        {
            analyticsWrapper.SetUserProperty(ExperimentUserPropertyName, info.diffUuid);
            analyticsWrapper.SetUserProperty(GroupUserPropertyName, "");
        }
    }
}

/// <summary>The analytics service, which may be absent, with a log line for every call.</summary>
public sealed class AnalyticsWrapper(IFirebaseService? firebaseService)
{
    public void SetUserProperty(string name, string? value)
    {
        firebaseService?.SetUserPropertyString(name, value);
        var outcome = firebaseService is null ? "failed to set (Firebase not installed)" : "setting";
        Log.InfoFormat("Analytics Wrapper {0} user property '{1}':'{2}'", outcome, name, value);
    }

    public void TrackEvent(string name, Dictionary<string, object?>? parameters)
    {
        firebaseService?.LogEvent(name, parameters ?? []);
        Log.Info(() =>
        {
            var outcome = firebaseService is null ? "failed to log event (Firebase not installed)" : "logged event";
            var count = parameters?.Count.ToString(CultureInfo.InvariantCulture) ?? "null";
            var lines = (parameters ?? []).Select(pair => $"'{pair.Key}':'{pair.Value}'");
            return $"Analytics Wrapper {outcome} '{name}' with '{count}' parameter(s)\n{string.Join('\n', lines)}";
        });
    }
}
