using Engine.Content;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;

namespace Simulation.Content;

/// <summary>The days' dialogue files, and the catalogue with its bundles.</summary>
internal sealed class ContentRoutes : IBackendRoutes
{
    private const string Folder = "/marvane/Addressables";

    /// <summary>There is one for players and one for testing.</summary>
    private const string AnyContentHost = "GET https://content*.marvane.invalid" + Folder;

    public void MapOnto(LocalBackend backend)
    {
        ContentSystem.RemoteUrl = "https://content.marvane.invalid" + Folder;
        backend.Map("dialogue", "GET https://story.marvane.invalid/story/*", backend.Folder.SendAsync);
        backend.Map("catalogue", AnyContentHost + "/*", context => SendAsync(backend.Folder, context));
        backend.Map("bundles", AnyContentHost + "/*.zip", context => SendAsync(backend.Folder, context));
    }

    // Every content version is the current build, unless it has a folder of its own.
    private static Task SendAsync(ServedFolder folder, HttpContext context)
    {
        var path = context.Request.Path.Value?[Folder.Length..] ?? "";
        return folder.SendAsync(context, folder.Find("content" + path) is null ? "content/" + Path.GetFileName(path) : "content" + path);
    }
}
