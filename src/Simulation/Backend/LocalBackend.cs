using System.Collections.Concurrent;
using Engine.Net;
using Engine.Runtime;
using Microsoft.AspNetCore.Http;

namespace Simulation.Backend;

/// <summary>
/// Stands in for every server that the game talks to: all names that end in ".invalid" lead here. Its web server comes up
/// on a worker with the first request, which waits for it. Any thread.
/// </summary>
public sealed class LocalBackend : IDisposable
{
    /// <summary>In place of a route's name: all of them.</summary>
    public const string AllRoutes = "all";

    private const int RequestsKept = 500;

    private readonly TimeProvider _clock = GameClock.Provider;
    private readonly ConcurrentQueue<string> _requests = new();
    private readonly FaultBoard _faults = new();
    private readonly LoopbackServer _server;
    private readonly RouteTable _routes = new();

    private LocalBackend(string? folder)
    {
        Folder = new ServedFolder(folder);
        RemoteValues = new RemoteValues(folder, Session.Current.Options.ProfileFolder);
        _server = new LoopbackServer(BackgroundWork.Adopt<HttpContext>(AnswerAsync).Invoke);
    }

    public ServedFolder Folder { get; }

    public RemoteValues RemoteValues { get; }

    /// <summary>What the servers keep about this profile's player, also while the game is closed.</summary>
    public Shelf Data { get; } = new("server");

    /// <summary>The server's time: the device's at the start, and from then on its own.</summary>
    public DateTimeOffset Now => GameClock.SteadyUtc;

    /// <summary>The latest requests, failed ones too, each like "GET /story/DAY01.json".</summary>
    public IReadOnlyList<string> Requests => [.. _requests];

    public IEnumerable<string> RouteNames => _routes.Names;

    /// <summary>The faults that are set, each like "bundles: 404 for day02".</summary>
    public IReadOnlyList<string> Faults => _faults.Describe();

    /// <summary>Switches the backend on for the running session, which makes the device count as online.</summary>
    /// <param name="folder">What it serves: the content build's server folder.</param>
    public static LocalBackend Start(string? folder)
    {
        var network = HostMap.Network;
        var backend = Session.Provide(new LocalBackend(folder));
        backend.MapFeatures();
        HostMap.Add("*.invalid", new FaultyLine(backend._server, network, backend._faults, backend.NoteRequest, backend._clock));
        Reachability.IsOnline = true;
        return backend;
    }

    /// <summary>
    /// Adds a route, which answers on a worker. Of the features' routes the most exact one that fits a request holds; a route that is
    /// added while the game runs holds over all before it.
    /// </summary>
    /// <param name="name">What faults are set on.</param>
    /// <param name="address">
    /// Like "POST https://chat.marvane.invalid/messages/*". Without a method or a host it fits any; "*" stands for anything.
    /// </param>
    /// <param name="answer">Writes the response.</param>
    public void Map(string name, string address, RequestDelegate answer) => _routes.Add(Route.Parse(name, address, answer));

    /// <summary>Sets a fault, or takes it away with <see cref="Fault.None"/>. Requests on their way feel it too.</summary>
    /// <param name="route">A route's name, or <see cref="AllRoutes"/>: offline there also switches reachability.</param>
    /// <param name="fault">What goes wrong.</param>
    /// <param name="only">Narrows it to a bundle's name, a file's name with or without extension, or a whole path.</param>
    public void Set(string route, Fault fault, string? only = null)
    {
        if (route != AllRoutes && !_routes.Names.Contains(route))
        {
            var names = string.Join(", ", _routes.Names.Prepend(AllRoutes));
            throw new ArgumentException($"The backend has no route \"{route}\"; it has {names}.");
        }

        _faults.Set(route, only, fault);
        Reachability.IsOnline = !_faults.IsOffline;
    }

    public void ClearFaults()
    {
        _faults.Clear();
        Reachability.IsOnline = true;
    }

    public void Dispose() => _server.Dispose();

    internal Task<int> PortAsync() => _server.PortAsync();

    /// <summary>Lets the first request come to a server and a client that have their code ready.</summary>
    internal void WarmUp() => Task.Run(_server.WarmUpAsync).Forget();

    private void MapFeatures()
    {
        foreach (var type in TypeRegistry.Naming<IBackendRoutes>(typeof(LocalBackend).Assembly))
        {
            (Activator.CreateInstance(type) as IBackendRoutes)?.MapOnto(this);
        }

        _routes.SortByExactness();
    }

    private string NoteRequest(string method, string host, string path)
    {
        _requests.Enqueue($"{method} {path}");
        if (_requests.Count > RequestsKept)
        {
            _requests.TryDequeue(out _);
        }

        return _routes.Find(method, host, path).Name;
    }

    private async Task AnswerAsync(HttpContext context)
    {
        context.Response.Headers.Date = Now.ToString("R");
        try
        {
            await _routes.Find(context.Request.Method, context.Request.Host.Host, context.Request.Path.Value ?? "/").Answer(context);
        }
        catch (Exception failure) when (!context.RequestAborted.IsCancellationRequested)
        {
            EngineLog.Error($"The local backend can't answer {context.Request.Path}: {failure.Message}");
            throw;
        }
    }
}
