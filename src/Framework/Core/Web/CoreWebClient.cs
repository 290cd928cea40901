using Engine.Net;

namespace Kestrum.Web;

/// <summary>The framework's hold on one request at a time: it sends, cancels, and remembers the last answer.</summary>
/// <param name="timeout">The milliseconds of silence after which a download fails.</param>
internal sealed class CoreWebClient(int timeout = CoreWebClient.DefaultTimeout)
{
    public const int DefaultTimeout = 60000;

    private const int NoStatus = 400;

    private CancellationTokenSource? _running;

    /// <summary>How the last request ended; none while it runs, and when it was cancelled.</summary>
    public HttpResult? Response { get; private set; }

    /// <summary>400 without a whole answer: a connection that breaks behind a status of 200 has failed all the same.</summary>
    public int StatusCode => Response is { Outcome: HttpOutcome.Success or HttpOutcome.StatusError } answer ? answer.Status : NoStatus;

    /// <summary>Calls back on a worker.</summary>
    public void Send(HttpRequest request, Action finished)
    {
        Response = null;
        _running = new CancellationTokenSource();
        Http.SendAsync(request, _running.Token).ContinueWith(
            sent =>
            {
                Response = sent.IsCompletedSuccessfully ? sent.GetAwaiter().GetResult() : null;
                finished();
            },
            CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously, // While the request still counts as background work, which tests wait for.
            TaskScheduler.Default).Forget();
    }

    public void DownloadFile(string url, string path, Action<ByteProgress> progress, Action finished) =>
        Send(new HttpRequest(url) { ToFile = path, SilenceLimit = timeout / 1000.0, Progress = progress }, finished);

    /// <summary>Ends the running request, and none that is sent later.</summary>
    public void Cancel() => _running?.Cancel();
}
