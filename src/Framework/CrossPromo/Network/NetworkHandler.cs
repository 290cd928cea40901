using System.Collections;
using Engine.Net;

namespace Kestrum.CrossPromo;

/// <summary>The patient sender of cross-promotion: one is made for each use, and retries by a <see cref="RetrySchedule"/>.</summary>
public sealed partial class NetworkHandler
{
    internal const double TimeLimitSeconds = 100;

    private const string NoConnection = "{0} No connection to the server.";
    private const string TimedOut = "{0} The request has timed out.";
    private const double ResendPauseSeconds = 0.5;

    private readonly CachedRequests _cachedRequests = new();
    private bool _stopDownload;

    /// <summary>How the last retrying send fared: true when it reached nobody, false once any server has answered.</summary>
    public static bool Offline
    {
        get => Session.State<Connectivity>().IsOffline;
        private set => Session.State<Connectivity>().IsOffline = value;
    }

    public static bool IsNetworkNotReachable => !Reachability.IsOnline;

    /// <summary>
    /// What ads go by: whoever asks whether there is one and whoever then takes it must agree, or the promised ad isn't there.
    /// </summary>
    internal static bool IsOffline => Offline || IsNetworkNotReachable;

    /// <summary>A running send stops when its next cycle would begin.</summary>
    public void CancelRequests() => _stopDownload = true;

    /// <summary>Whether the address counts as delivered, which it does at status 500 too.</summary>
    /// <exception cref="HttpRequestException">It failed for a reason that no retry mends, such as a malformed address.</exception>
    public async Task<bool> SendGetAsync(string url, string logPrefix)
    {
        var schedule = new RetrySchedule(logPrefix, () => _stopDownload);
        while (await schedule.NextAsync())
        {
            var result = await Http.SendAsync(HttpRequest.Get(url, TimeLimitSeconds));
            if (result is { Outcome: HttpOutcome.OtherError, Status: 0 })
            {
                throw new HttpRequestException(result.Error, result.Cause);
            }

            Offline = !HasReachedServer(result);
            if (Offline)
            {
                _cachedRequests.AddRequest(url);
                LogSilence(result, logPrefix);
                continue;
            }

            Core.FramewrightHost?.StartCoroutine(CachedRequestsConsumerRoutine());
            if (result.Status <= 500)
            {
                return result.Status is < 400 or 500;
            }

            schedule.NoteServerFailure();
        }

        return false;
    }

    /// <summary>Sends one stored address again. Its answer starts this routine anew, and so the store drains.</summary>
    public IEnumerator CachedRequestsConsumerRoutine()
    {
        if (_cachedRequests.ConsumeRequest() is { } url)
        {
            yield return SendGetAsync(url, "[Cached]");
            yield return Wait.RealSeconds(ResendPauseSeconds);
        }
    }

    /// <summary>An answer that can't be read, being too long, shows a connection all the same.</summary>
    private static bool HasReachedServer(HttpResult result) =>
        result.WasAnswered() || result is { Outcome: HttpOutcome.OtherError, Status: > 0 };

    private static void LogSilence(HttpResult result, string logPrefix)
    {
        if (result.Outcome == HttpOutcome.TimedOut)
        {
            Log.WarningFormat(TimedOut, logPrefix);
        }
        else
        {
            Log.InfoFormat(NoConnection, logPrefix);
        }
    }

    private sealed class Connectivity
    {
        public volatile bool IsOffline;
    }
}

internal static class HttpResultExtensions
{
    /// <summary>A whole answer came, whatever its status.</summary>
    public static bool WasAnswered(this HttpResult result) => result.Outcome is HttpOutcome.Success or HttpOutcome.StatusError;
}
