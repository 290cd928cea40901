namespace Engine.Net;

/// <summary>The one way out of the process. All work, the first use's included, happens on workers. Any thread.</summary>
public static class Http
{
    /// <summary>Every failure is a result; only cancellation through the token throws.</summary>
    public static Task<HttpResult> SendAsync(HttpRequest request, CancellationToken token = default)
    {
        // Made here, so that the time limit counts from this frame.
        var exchange = new HttpExchange(request, Session.State<HostMap.Routes>(), token, BackgroundWork.Ending);
        return BackgroundWork.RunIo(exchange.RunAsync);
    }
}
