using System.Collections.Concurrent;
using Engine.Hosting;

namespace Engine.Net;

/// <summary>Whoever answers for a host name. Called on a worker; the body is read from the response afterwards.</summary>
public interface IHttpDestination
{
    Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token);
}

/// <summary>
/// Sends chosen host names, http or https, somewhere else inside the process. All others go to the network, if the run
/// <see cref="GameSetup.ReachesNetwork"/>. Any thread.
/// </summary>
public static class HostMap
{
    /// <summary>The name may begin with "*." to take in every name below it.</summary>
    public static void Add(string host, IHttpDestination destination) => Session.State<Routes>().Hosts[host] = destination;

    /// <summary>Real sockets, for a destination that passes requests on. They follow no redirects.</summary>
    public static IHttpDestination Network => Session.State<Routes>();

    internal sealed class Routes : IHttpDestination, IDisposable
    {
        private readonly Lazy<HttpMessageInvoker> _direct = new(() => Open(useProxy: false));
        private readonly Lazy<HttpMessageInvoker> _outward = new(() => Open(useProxy: true));

        public ConcurrentDictionary<string, IHttpDestination> Hosts { get; } = new(StringComparer.OrdinalIgnoreCase);

        public IHttpDestination For(Uri address)
        {
            var found = Hosts.GetValueOrDefault(address.Host);
            for (var rest = address.Host; found is null && rest.Split('.', 2) is [_, var parent]; rest = parent)
            {
                found = Hosts.GetValueOrDefault("*." + parent);
            }

            return found ?? this;
        }

        public Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
            SocketsFor(request.RequestUri).SendAsync(request, token);

        public void Dispose()
        {
            foreach (var sockets in new[] { _direct, _outward }.Where(sockets => sockets.IsValueCreated))
            {
                sockets.Value.Dispose();
            }
        }

        private HttpMessageInvoker SocketsFor(Uri? address)
        {
            if (address is { IsLoopback: true })
            {
                return _direct.Value;
            }

            return Session.Find<GameSetup>() is { ReachesNetwork: true }
                ? _outward.Value
                : throw new HttpRequestException(
                    HttpRequestError.ConnectionError, $"This run stays on loopback, so {address?.Host} is out of reach.");
        }

        private static HttpMessageInvoker Open(bool useProxy) =>
            new(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false, UseProxy = useProxy, MaxResponseDrainSize = 0 });
    }
}
