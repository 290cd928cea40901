/*
 * Gives a LocalBackend its first routes: files, a ping, the time, remote values, story dialogue
 * and built content. File routes go through ServedFolder, which answers 404 for what it lacks;
 * time and remote values are read at each request and sent as JSON.
 */
using Microsoft.AspNetCore.Http;

namespace Simulation.Backend;

/// <summary>What the backend answers from the start.</summary>
internal static class StandardRoutes
{
    public const string ContentUrl = "https://content.marvane.invalid" + ContentPath;

    private const string ContentPath = "/marvane/Addressables";

    public static void MapOnto(LocalBackend backend)
    {
        RequestDelegate file = context => backend.Folder.SendAsync(context, context.Request.Path.Value?.TrimStart('/') ?? "");
        backend.Map("files", "*", file);
        backend.Map("ping", "/", _ => Task.CompletedTask);
        backend.Map("time", "/Client/GetTime", context => context.SendJsonAsync(new { Time = backend.Now.UtcDateTime }));
        backend.Map("remote", "/remote-values", context => context.SendJsonAsync(backend.RemoteValues.All()));
        backend.Map("dialogue", "/story/*", file);
        backend.Map("catalogue", ContentPath + "/*", context => SendContentAsync(backend.Folder, context));
        backend.Map("bundles", ContentPath + "/*.zip", context => SendContentAsync(backend.Folder, context));
    }

    // Every content version is the current build, unless it has a folder of its own.
    private static Task SendContentAsync(ServedFolder folder, HttpContext context)
    {
        // The slice relies on the route having matched the prefix. "/marvane/Addressables/7/a.zip"
        // leaves "/7/a.zip": "content/7/a.zip" is served if it exists, else "content/a.zip", with
        // the version's folder dropped.
        var path = context.Request.Path.Value?[ContentPath.Length..] ?? "";
        return folder.SendAsync(context, folder.Find("content" + path) is null ? "content/" + Path.GetFileName(path) : "content" + path);
    }
}
