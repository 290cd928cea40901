namespace Engine.Net;

/// <summary>The one way out of the process. All work, the first use's included, happens on workers. Any thread.</summary>
public static class Http
{
    /// <summary>Every failure is a result; only cancellation through the token throws.</summary>
    public static Task<HttpResult> SendAsync(HttpRequest request, CancellationToken token = default) =>
        Session.State<Traffic>().Send(request, token);

    /// <summary>Ends what is still on its way when the session does.</summary>
    private sealed class Traffic : IDisposable
    {
        private readonly HostMap.Routes _routes = Session.State<HostMap.Routes>();
        private readonly CancellationTokenSource _ending = new();
        private readonly List<Task> _running = [];

        public Task<HttpResult> Send(HttpRequest request, CancellationToken token)
        {
            // Made here, so that the time limit counts from this frame.
            var exchange = new HttpExchange(request, _routes, token, _ending.Token);
            using var starting = BackgroundWork.Begin();
            var work = Task.Run(exchange.RunAsync, CancellationToken.None);
            lock (_running)
            {
                _running.RemoveAll(static task => task.IsCompleted);
                _running.Add(work);
            }

            return BackgroundWork.Track(work);
        }

        public void Dispose()
        {
            _ending.Cancel();
            lock (_running)
            {
                Task.WaitAny([Task.WhenAll(_running)], TimeSpan.FromSeconds(2));
            }
        }
    }
}
