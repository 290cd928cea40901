/*
 * Sends one GET and keeps its call, from which the status, progress and error are read. SendAsync
 * and Send both start it through Begin, which sets HasSucceeded from RequestSucceeded when the
 * call completes. Timeout and Headers must be set before that, since Begin reads them as it builds
 * the request. Once sent, a further sending starts nothing and logs a warning.
 */
using Engine.Net;
using Kestrum.CrossPromo.WaterfallSource.ApiConnector.Async;

namespace Kestrum.CrossPromo.WaterfallSource.ApiConnector.Networking;

/// <summary>One GET to a read route of the promotion server, without retries. Single use, main thread.</summary>
public class ApiGetRequest(string baseUrl, Route route)
{
    public const string LOGPrefix = "[ApiConnector]";

    /// <summary>
    /// Built once, in the constructor: the route's ToString fills in its placeholders, so a missing
    /// parameter throws here, and parameters changed later have no effect.
    /// </summary>
    private readonly string _url = $"{baseUrl}/{route}";
    private HttpCall? _call;

    public bool HasSucceeded { get; private set; }

    public bool IsSent => _call is not null;

    public bool IsDone => _call is { IsDone: true };

    public long ResponseCode => Result.Status;

    public float Progress => _call?.Progress ?? 0f;

    public string? Error => Result.Error;

    /// <summary>What went wrong with the body of a good answer.</summary>
    public string? DownloadHandlerError => Result is { Outcome: HttpOutcome.OtherError, Status: > 0 } ? Error : null;

    /// <summary>In seconds; 0 for none.</summary>
    public int Timeout
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            field = value;
        }
    }

    protected Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Before sending, this stands in as InProgress, so the properties that read it need no null
    /// check.
    /// </summary>
    protected HttpResult Result => _call?.Result ?? new(HttpOutcome.InProgress);

    public async Task SendAsync()
    {
        if (IsSent)
        {
            WarnOfSecondSending();
            return;
        }

        await Begin();
        if (HasSucceeded)
        {
            Log.InfoFormat("{0} Api get request succeeded with code {1}. Full Url: {2}.", LOGPrefix, ResponseCode, _url);
        }
    }

    /// <summary>A second sending is called back only if the first has ended.</summary>
    public void Send(Action<HttpCall> requestCallback)
    {
        _ = requestCallback ?? throw new ArgumentNullException(null, "Cannot be null:" + nameof(requestCallback));
        if (_call is null)
        {
            Begin().Completed += requestCallback;
            return;
        }

        WarnOfSecondSending();
        // While the first sending is still running, the second callback is dropped, not queued.
        if (_call.IsDone)
        {
            requestCallback(_call);
        }
    }

    /// <summary>Logs why not.</summary>
    public bool RequestSucceeded()
    {
        // The order of the two OtherError cases matters. OtherError with status 200 means the body
        // could not be processed; with status 0, DownloadHandlerError is null and the last case
        // reports a connection error.
        var complaint = Result.Outcome switch
        {
            HttpOutcome.Success => null,
            HttpOutcome.InProgress => "{0} Request has not finished yet.",
            HttpOutcome.StatusError => "{0} The request succeeded in communicating with the server, "
                + "but received an error defined by connection protocol. Error: {1}.",
            HttpOutcome.OtherError when DownloadHandlerError is not null => "{0} The request succeeded in communicating with the server, "
                + "but encountered an error while processing the data. Error: {1}.",
            _ => "{0} A connection error occured during a network call. Error: {1}",
        };
        if (complaint is not null)
        {
            Log.ErrorFormat(complaint, LOGPrefix, Error);
        }

        return complaint is null;
    }

    private static void WarnOfSecondSending() => Log.WarningFormat(
        "{0} Request has already been sent. To see if the request has been finished check {1} property.", LOGPrefix, nameof(IsDone));

    private HttpCall Begin()
    {
        _call = new HttpCall(HttpRequest.Get(_url, Timeout) with { Headers = Headers });
        // Attached before the call is sent or handed to a caller, so that HasSucceeded is settled
        // by the time the callers' own handlers and awaits go on.
        _call.Completed += _ => HasSucceeded = RequestSucceeded();
        return _call.Send();
    }
}
