using System.Net;
using System.Security.Cryptography;
using System.Text;
using Engine.Runtime;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Simulation.Backend;

/// <summary>
/// The bare web server on a free loopback port: a host with its services and configuration would only cost time and memory.
/// Any process can reach the port, so only requests that carry this run's random token are answered.
/// </summary>
internal sealed class LoopbackServer : IHttpApplication<HttpContext>, IDisposable
{
    private const string TokenHeader = "X-Run-Token";

    // Not made by the main thread: the first random number loads the system's cryptography.
    private readonly Lazy<string> _token = new(() => RandomNumberGenerator.GetHexString(64));
    private readonly RequestDelegate _answer;
    private readonly Lazy<Task<(IServer Server, int Port)>> _running;

    public LoopbackServer(RequestDelegate answer) => (_answer, _running) = (answer, new(() => Task.Run(StartAsync)));

    /// <summary>Starts the server if need be.</summary>
    public async Task<int> PortAsync() => (await _running.Value).Port;

    /// <summary>A request that is refused, for want of the token.</summary>
    public async Task WarmUpAsync()
    {
        using var client = new HttpClient();
        using var refusal = await client.GetAsync(new Uri($"http://127.0.0.1:{await PortAsync()}"));
    }

    public void Admit(HttpRequestMessage request) => request.Headers.Add(TokenHeader, _token.Value);

    public HttpContext CreateContext(IFeatureCollection contextFeatures) => new DefaultHttpContext(contextFeatures);

    public Task ProcessRequestAsync(HttpContext context)
    {
        var shown = Encoding.UTF8.GetBytes(context.Request.Headers[TokenHeader].ToString());
        if (!CryptographicOperations.FixedTimeEquals(shown, Encoding.UTF8.GetBytes(_token.Value)))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        }

        // No route can hand it on.
        context.Request.Headers.Remove(TokenHeader);
        return _answer(context);
    }

    public void DisposeContext(HttpContext context, Exception? exception)
    {
    }

    public void Dispose()
    {
        if (_running.IsValueCreated)
        {
            Task.Run(async () => (await _running.Value).Server.Dispose()).Forget();
        }
    }

    private async Task<(IServer, int)> StartAsync()
    {
        ListenOptions? listening = null;
        var options = new KestrelServerOptions { AddServerHeader = false };

        // A reader that a fault holds up is slow on purpose.
        options.Limits.MinResponseDataRate = null;
        options.Listen(IPAddress.Loopback, 0, listen => listening = listen);
        var transport =
            new SocketTransportFactory(Options.Create(new SocketTransportOptions { IOQueueCount = 0 }), NullLoggerFactory.Instance);
        var server = new KestrelServer(Options.Create(options), transport, NullLoggerFactory.Instance);
        await server.StartAsync(this, CancellationToken.None);
        return (server, listening?.IPEndPoint?.Port ?? throw new InvalidOperationException("The local backend got no port."));
    }
}
