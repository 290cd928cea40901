namespace Engine.Net;

/// <summary>A request in the form that routines yield: <c>yield return call.Send();</c>. Single use, main thread.</summary>
public sealed class HttpCall(HttpRequest request) : IWaitable, IDisposable
{
    private readonly CancellationTokenSource _abort = new();
    private bool _isSent;
    private volatile float _progress;

    /// <summary>Raised once, however the call ended.</summary>
    public event Action<HttpCall>? Completed;

    public HttpRequest Request => request;

    public HttpResult Result { get; private set; } = new(HttpOutcome.InProgress);

    public bool IsDone => Result.Outcome != HttpOutcome.InProgress;

    /// <summary>0 to 1; stays 0 until the end when the server doesn't tell the size.</summary>
    public float Progress => Result.IsSuccess ? 1f : _progress;

    public HttpCall Send()
    {
        if (_isSent)
        {
            throw new InvalidOperationException("A call can be sent only once.");
        }

        _isSent = true;
        RunAsync().Forget();
        return this;
    }

    /// <summary>A running call ends in <see cref="HttpOutcome.OtherError"/>.</summary>
    public void Abort() => _abort.Cancel();

    public void Dispose() => Abort();

    private async Task RunAsync()
    {
        try
        {
            Result = await Http.SendAsync(request with { Progress = Note }, _abort.Token);
        }
        catch (OperationCanceledException)
        {
            Result = new HttpResult(HttpOutcome.OtherError) { Error = "The request was aborted." };
        }

        Completed?.Invoke(this);
    }

    private void Note(ByteProgress progress)
    {
        _progress = progress.Fraction;
        request.Progress?.Invoke(progress);
    }
}
