/*
 * Posts JSON to the server, either with retries or in a single attempt. SendJsonPostAsync builds
 * one request and sends it on each turn of a RetrySchedule; after each answer it updates Offline,
 * logs through LogAttempt, and then returns, gives up or goes round again.
 * SendJsonPostAsyncNoRetries sends once and does its own logging. Null from the retrying method
 * can mean failure, cancellation or a successful answer without content, and only the log tells
 * them apart.
 */
using Engine.Net;
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo;

// Queries to the promotion server. Each gives the answer's text, or none; the route replaces the path of the server's address.
public sealed partial class NetworkHandler
{
    /// <summary>With <paramref name="returnEarly"/> it gives up as soon as the server can't be reached.</summary>
    public async Task<string?> SendJsonPostAsync(
        string serverUrl, string apiRoute, object payload, string logPrefix, bool returnEarly = false)
    {
        var body = Json.SerializeToString(payload);
        var request = Post(serverUrl, apiRoute, body);
        Log.InfoFormat("{0} Sent at {1}, payload -> {2}.", logPrefix, serverUrl, body);
        // The lambda reads the field whenever it is called, so CancelRequests also reaches a send
        // that is already running.
        var schedule = new RetrySchedule(logPrefix, () => _stopDownload);
        while (await schedule.NextAsync())
        {
            if (schedule.Attempt > 1)
            {
                Log.InfoFormat("{0} Querying {1} on retry attempt {2}.", logPrefix, request.Url, schedule.Attempt);
            }

            var result = await Http.SendAsync(request);
            // Must be set before the checks below, which use it to tell an unreachable server from
            // one that answered with an error.
            Offline = !HasReachedServer(result);
            LogAttempt(result, body, logPrefix, schedule);
            if (result.IsSuccess)
            {
                // Status 204 carries no content, so it gives null rather than a text to parse.
                return result.Status == 204 ? null : result.Text;
            }

            // Integer division picks out the 4xx range: 404 / 100 is 4 and ends the send, while
            // 503 / 100 is 5 and is retried. When the server was not reached, the status is
            // ignored and returnEarly decides.
            if (result.Outcome == HttpOutcome.OtherError || (Offline ? returnEarly : result.Status / 100 == 4))
            {
                return null;
            }

            // Only 5xx answers are noted as server failures; an unreachable server is retried
            // without that.
            if (!Offline && result.Status >= 500)
            {
                schedule.NoteServerFailure();
            }
        }

        // The loop also ends when the schedule has no more attempts, which gives null as well but
        // no message here.
        if (schedule.WasCancelled)
        {
            Log.InfoFormat("{0} The request has been cancelled.", logPrefix);
        }

        return null;
    }

    /// <summary>Leaves <see cref="Offline"/> alone.</summary>
    public async Task<string?> SendJsonPostAsyncNoRetries(string serverUrl, string apiRoute, object payload, string logPrefix)
    {
        var result = await Http.SendAsync(Post(serverUrl, apiRoute, Json.SerializeToString(payload)));
        // The first match wins, so the case from 400 on covers just 400 to 499, and the default
        // takes what remains below 400.
        switch (result)
        {
            case { IsSuccess: true }:
                return result.Text;
            case { Outcome: HttpOutcome.ConnectionError or HttpOutcome.TimedOut }:
                LogSilence(result, logPrefix);
                break;
            case { Status: >= 500 }:
                Log.WarningFormat("{0} Request failed due to server error {1} Status code {2}", logPrefix, result.Text, result.Status);
                break;
            case { Status: >= 400 }:
                Log.ErrorFormat("{0} Request failed due to request error {1} Status code {2}", logPrefix, result.Text, result.Status);
                break;
            default:
                Log.ErrorFormat("{0} Request failed due to unknown error {1} Status code {2}", logPrefix, result.Text, result.Status);
                break;
        }

        return null;
    }

    /// <summary>
    /// Setting Path replaces the whole path but keeps host, port and query: a server path of /old
    /// with the route v1/ads becomes /v1/ads. A malformed server address throws here, before
    /// anything is sent.
    /// </summary>
    private static HttpRequest Post(string serverUrl, string apiRoute, string body) =>
        HttpRequest.Post(new UriBuilder(serverUrl) { Path = apiRoute }.Uri.AbsoluteUri, body, timeLimit: TimeLimitSeconds);

    private static void LogAttempt(HttpResult result, string body, string logPrefix, RetrySchedule schedule)
    {
        // The order matters: the OtherError cases stand before those that go by status alone, or
        // an unreadable answer with status 204 would be logged as a success.
        switch (result)
        {
            case { Outcome: HttpOutcome.ConnectionError or HttpOutcome.TimedOut }:
                Log.InfoFormat(result.Outcome == HttpOutcome.TimedOut ? TimedOut : NoConnection, logPrefix);
                break;
            case { Outcome: HttpOutcome.OtherError, Status: >= 200 and < 300 }:
                Log.ErrorFormat("{0} Exception occured while parsing response content: {1}.", logPrefix, result.Cause);
                break;
            case { Outcome: HttpOutcome.OtherError }:
                Log.WarningFormat("{0} Unknown error: {1}.", logPrefix, result.Cause);
                break;
            case { Status: 204 }:
                Log.InfoFormat("{0} Queue request was successful, but no content has been received.", logPrefix);
                break;
            case { IsSuccess: true }:
                Log.Info(() => $"{logPrefix} JSON RESPONSE {result.Text}");
                break;
            case { Status: >= 500 }:
                Log.ErrorFormat(
                    "{0} Request failed with status code {1}. This failure is eligible for retry attempts. "
                    + "Request sent:{2}. Response received:{3}. Waiting {4} seconds to retry.",
                    logPrefix, result.Status, body, result.Text, schedule.Delay);
                break;
            case { Status: >= 400 }:
                Log.ErrorFormat(
                    "{0} Request failed with status code {1}. No retry attempts will be made. Request sent:{2}. Response received:{3}",
                    logPrefix, result.Status, body, result.Text);
                break;
            default:
                Log.WarningFormat(
                    "{0} Could not fetch data from server on attempt {1}. Http return code: {2}. Waiting {3} seconds to retry.",
                    logPrefix, schedule.Attempt, result.Status, schedule.Delay);
                break;
        }
    }
}
