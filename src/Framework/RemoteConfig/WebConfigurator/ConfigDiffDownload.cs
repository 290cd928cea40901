using Engine.Storage;
using Kestrum.Web;

namespace Kestrum.WebConfigurator;

/// <summary>The web configurator's requests. Callbacks come on the main thread, with the diff or with the reason for a failure.</summary>
public sealed class ConfigDiffDownload
{
    public const string PlayerSeedPrefName = "playerSeed";

    /// <summary>A request for a diff is about to go out.</summary>
    public event Action<WebRequest>? Sending;

    private static float PlayerSeed
    {
        get
        {
            if (!Preferences.HasKey(PlayerSeedPrefName))
            {
                Preferences.SetFloat(PlayerSeedPrefName, Chance.Value);
            }

            return Preferences.GetFloat(PlayerSeedPrefName);
        }
    }

    public void SendGetDiffRequest(
        string versionConfigUuid,
        WebRequestConfiguration configuration,
        bool hasConsent,
        bool? isEditor,
        Dictionary<string, object> parameters,
        Action<bool, string?> callback)
    {
        var payload = new GetDiffByVersionConfigRequestPayload
        {
            versionConfigUuid = versionConfigUuid,
            hasConsent = hasConsent,
            isEditor = isEditor,
            parameters = parameters,
        };
        Send(configuration, configuration.getDiffEndpoint, payload, callback);
    }

    public void SendGetDiffRequest(
        WebRequestConfiguration configuration,
        string? applicationId,
        string platformName,
        string? versionName,
        bool hasConsent,
        bool? isEditor,
        Dictionary<string, object> parameters,
        Action<bool, string?> callback)
    {
        if (!GetDiffByVersionNameRequestPayload.PlatformNamesMappings.TryGetValue(platformName, out var platformId))
        {
            Log.ErrorFormat("Cannot download config diff. Platform '{0}' is not supported", platformName);
            callback(false, "Unsupported platform");
            return;
        }

        var payload = new GetDiffByVersionNameRequestPayload
        {
            applicationId = applicationId,
            platformId = platformId,
            version = versionName,
            hasConsent = hasConsent,
            isEditor = isEditor,
            parameters = parameters,
        };
        Send(configuration, configuration.getDiffByNameEndpoint, payload, callback);
    }

    /// <summary>Tells the server that a player whom it counted into an experiment takes no part. Calls back whatever the outcome.</summary>
    public void SendCancelDiffDistributionRequest(
        string experimentUuid, string diffUuid, WebRequestConfiguration configuration, Action? callback)
    {
        var ids = $"/{Uri.EscapeDataString(experimentUuid)}/{Uri.EscapeDataString(diffUuid)}";
        Request(configuration, configuration.cancelExperimentDiffDistributionEndpoint + ids, null).Send(request =>
        {
            if (request.Response is { success: false } failure)
            {
                Log.Error(
                    $"Failure during cancellation of diff distribution '{request.Url}'. "
                    + $"Error: '{failure.message}'\nResponse: '{failure.Text}'");
            }

            callback?.Invoke();
        });
    }

    internal static WebRequest Request(WebRequestConfiguration configuration, string? endpoint, IWebRequestPayload? payload) =>
        new(configuration.requestUrl + endpoint, payload)
        {
            Timeout = configuration.timeoutSeconds * 1000,
            DispatchEventsInMainThread = true,
        };

    private static void Finish(WebRequest request, Action<bool, string?> callback)
    {
        var response = request.Response;

        // A portal's page or half an answer must not take the place of the last good diff.
        if (response is { success: true } && ConfigDiff.IsReadable(response.Text ?? ""))
        {
            callback(true, response.Text);
            return;
        }

        var error = response is { success: true } ? "The answer is no JSON object" : response?.message;
        var message = $"Failure during fetching config from '{request.Url}'. Error: '{error}'\nResponse: '{response?.Text}'";
        Log.Error(message);
        callback(false, message);
    }

    private void Send(
        WebRequestConfiguration configuration, string? endpoint, GetDiffRequestPayload payload, Action<bool, string?> callback)
    {
        var inForce = RemoteDiffConfigNode.Current;
        payload.playerSeed = PlayerSeed;
        payload.experimentInfo = new ExperimentInfo { experimentUuid = inForce.experimentUuid, experimentDiffUuid = inForce.diffUuid };
        var request = Request(configuration, endpoint, JsonPayload.CreatePostFromObject(payload));
        Sending?.Invoke(request);
        request.Send(answered => Finish(answered, callback));
    }
}
