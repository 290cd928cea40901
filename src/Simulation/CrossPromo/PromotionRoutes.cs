/*
 * Answers the promotion endpoints on the local backend with files from its served folder, where a
 * queue request picks its file by the name in its JSON body.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;

namespace Simulation.CrossPromo;

/// <summary>The publisher's promotion server and its file host. Each answer is a file in promo/answers, as it goes over the wire.</summary>
internal sealed class PromotionRoutes : IBackendRoutes
{
    private const string Api = "POST https://promo.kestrum.invalid/api/runtime/";
    private const string Answers = "promo/answers/";

    public void MapOnto(LocalBackend backend)
    {
        backend.Map("promo", Api + "queue", context => SendQueueAsync(backend.Folder, context));
        backend.Map("promo", Api + "MoreGamesQueue", context => backend.Folder.SendAsync(context, Answers + "more-games.json"));
        backend.Map("promo-files", "GET https://cdn.kestrum.invalid/promo/*", backend.Folder.SendAsync);
    }

    private static async Task SendQueueAsync(ServedFolder folder, HttpContext context)
    {
        // A body of {"queueName":"main"} leads to promo/answers/queues/main.json. Without a name
        // the path ends in queues/.json, and a body that isn't JSON throws here.
        var query = await JsonNode.ParseAsync(context.Request.Body, cancellationToken: context.RequestAborted);
        var file = $"{Answers}queues/{query?["queueName"]}.json";
        if (folder.Find(file) is null)
        {
            // A queue without a file gets an empty success, so the caller sees no content rather
            // than an error.
            context.Response.StatusCode = StatusCodes.Status204NoContent;
            return;
        }

        await folder.SendAsync(context, file);
    }
}
