using System.IO.Enumeration;
using Microsoft.AspNetCore.Http;

namespace Simulation.Backend;

/// <summary>One kind of request and who answers it. A route for GET answers HEAD too.</summary>
internal sealed record Route(string Name, string? Method, string Host, string Path, RequestDelegate Answer)
{
    private const string Anything = "*";

    /// <summary>The path counts before the host, and the host before the method.</summary>
    public (int, int, bool) Exactness => (Path.Count(letter => letter != '*'), Host.Count(letter => letter != '*'), Method is not null);

    public static Route Parse(string name, string address, RequestDelegate answer)
    {
        var (method, place) = address.Split(' ', 2) is [var first, var rest] ? (first, rest) : (null, address);
        if (place.Split("://", 2) is not [_, var hostAndPath])
        {
            return new Route(name, method, Anything, place, answer);
        }

        var parts = hostAndPath.Split('/', 2);
        return new Route(name, method, parts[0], "/" + parts.ElementAtOrDefault(1), answer);
    }

    public bool Fits(string method, string host, string path) =>
        (Method is null || Method == method || (HttpMethods.IsGet(Method) && HttpMethods.IsHead(method)))
        && FileSystemName.MatchesSimpleExpression(Host, host, ignoreCase: true)
        && FileSystemName.MatchesSimpleExpression(Path, path, ignoreCase: false);
}

/// <summary>The routes in the order in which they are tried. Changed on one thread, read on any.</summary>
internal sealed class RouteTable
{
    private volatile Route[] _routes = [];

    public IEnumerable<string> Names => _routes.Select(route => route.Name).Distinct().Order(StringComparer.Ordinal);

    public void Add(Route route) => _routes = [route, .. _routes];

    /// <summary>So that it does not matter in which order features were found.</summary>
    public void SortByExactness() => _routes = [.. _routes.OrderByDescending(route => route.Exactness)];

    public Route Find(string method, string host, string path) => _routes.First(route => route.Fits(method, host, path));
}
