using Kestrum.Firebase;
using Kestrum.Web;

namespace Kestrum.WebConfigurator;

public sealed class TimeDiffPayload
{
    public DateTime modificationTimeStamp;
}

/// <summary>Tells the web configurator when a diff was written as soon as it is in force, so that it can see how long that took.</summary>
public sealed class DiffDownloadDurationTestHandler
{
    public const string FirebaseRemoteConfigParameterSendTimeDiff = "SEND_TIME_DIFF";
    public const string TimeDiffEndpoint = "test/upload-time-diff";

    private const string ModificationTimeStampHeader = "ModificationTimeStamp";

    /// <summary>Held, because patches reach a record only while somebody has it.</summary>
    private RemoteDiffConfigNode? _diffInfo;
    private WebRequest? _diffRequest;

    /// <summary>Only if the remote switch is on.</summary>
    public void TrySendDiffDownloadReport(WebRequest request) => Core.GetService<IFirebaseRemoteConfigService>()?.FetchRemoteConfig(
        values =>
        {
            if (values.Switch(FirebaseRemoteConfigParameterSendTimeDiff) == true)
            {
                SendDiffDownloadReport(request);
            }
        },
        null);

    /// <param name="request">The request for a diff. The report follows when a patch next changes what the diff says about itself.</param>
    public void SendDiffDownloadReport(WebRequest request)
    {
        _diffInfo?.UpdatedExternally -= Report;
        _diffRequest = request;
        _diffInfo = RemoteDiffConfigNode.Current;
        _diffInfo.UpdatedExternally += Report;
    }

    // The server writes the month first, whatever the device's culture.
    private static DateTime? Parse(string? stamp) =>
        stamp?.Split(' ', 2) is [var day, var hour]
        && DateOnly.TryParseExact(day, "M/d/yyyy", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
        && TimeOnly.TryParse(hour, CultureInfo.InvariantCulture, out var time)
            ? date.ToDateTime(time)
            : null;

    private static void OnExecuted(WebRequest request)
    {
        if (request.Response is null)
        {
            Log.Error("TIME DIFF Failed to get response from server");
        }
        else if (!request.Response.success)
        {
            Log.ErrorFormat("TIME DIFF Failure during fetching config from {0}.\nError: {1}", request.Url, request.Response.message);
        }
    }

    private void Report()
    {
        if (Parse(_diffRequest?.GetResponseHeader(ModificationTimeStampHeader)) is not { } written)
        {
            return;
        }

        _diffRequest = null;
        var payload = JsonPayload.CreatePostFromObject(new TimeDiffPayload { modificationTimeStamp = written });
        Log.Info("Payload " + payload.Payload);
        var diff = Uri.EscapeDataString(_diffInfo?.diffUuid ?? "");
        var url = $"{WebConfiguratorConfigNode.Current.Requests.requestUrl}{TimeDiffEndpoint}/{diff}";
        new WebRequest(url, payload) { DispatchEventsInMainThread = true }.Send(OnExecuted);
    }
}
