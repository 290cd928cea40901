using System.Collections.Concurrent;
using System.IO.Enumeration;
using Engine.Content;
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
    private Route[] _routes = [];

    private LocalBackend(string? folder)
    {
        Folder = new ServedFolder(folder);
        RemoteValues = new RemoteValues(folder, Session.Current.Options.ProfileFolder);
        _server = new LoopbackServer(AnswerAsync);
    }

    public ServedFolder Folder { get; }

    public RemoteValues RemoteValues { get; }

    /// <summary>The server's time: the device's at the start, and from then on its own.</summary>
    public DateTimeOffset Now => GameClock.SteadyUtc;

    /// <summary>The latest requests, failed ones too, each like "GET /story/DAY01.json".</summary>
    public IReadOnlyList<string> Requests => [.. _requests];

    /// <summary>Switches the backend on for the running session, which makes the device count as online.</summary>
    /// <param name="folder">What it serves: the content build's server folder.</param>
    public static LocalBackend Start(string? folder)
    {
        var network = HostMap.Network;
        var backend = Session.Provide(new LocalBackend(folder));
        StandardRoutes.MapOnto(backend);
        HostMap.Add("*.invalid", new FaultyLine(backend._server, network, backend._faults, backend.NoteRequest, backend._clock));
        ContentSystem.RemoteUrl = StandardRoutes.ContentUrl;
        Reachability.IsOnline = true;
        return backend;
    }

    /// <summary>Adds a route, for any host and method. The latest that fits answers, on a worker.</summary>
    /// <param name="name">What faults are set on.</param>
    /// <param name="path">"*" stands for anything, slashes included.</param>
    /// <param name="answer">Writes the response.</param>
    public void Map(string name, string path, RequestDelegate answer) => _routes = [new Route(name, path, answer), .. _routes];

    /// <summary>Sets a fault, or takes it away with <see cref="Fault.None"/>. Requests on their way feel it too.</summary>
    /// <param name="route">A route's name, or <see cref="AllRoutes"/>: offline there also switches reachability.</param>
    /// <param name="fault">What goes wrong.</param>
    /// <param name="only">Narrows it to a bundle's name, a file's name with or without extension, or a whole path.</param>
    public void Set(string route, Fault fault, string? only = null)
    {
        if (route != AllRoutes && !Array.Exists(_routes, known => known.Name == route))
        {
            var names = string.Join(", ", _routes.Select(known => known.Name).Reverse().Distinct().Prepend(AllRoutes));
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

    private Route RouteOf(string path) =>
        _routes.First(route => FileSystemName.MatchesSimpleExpression(route.Path, path, ignoreCase: false));

    private string NoteRequest(string method, string path)
    {
        _requests.Enqueue($"{method} {path}");
        if (_requests.Count > RequestsKept)
        {
            _requests.TryDequeue(out _);
        }

        return RouteOf(path).Name;
    }

    private async Task AnswerAsync(HttpContext context)
    {
        context.Response.Headers.Date = Now.ToString("R");
        try
        {
            await RouteOf(context.Request.Path.Value ?? "/").Answer(context);
        }
        catch (Exception failure) when (!context.RequestAborted.IsCancellationRequested)
        {
            EngineLog.Error($"The local backend can't answer {context.Request.Path}: {failure.Message}");
            throw;
        }
    }

    private sealed record Route(string Name, string Path, RequestDelegate Answer);
}
