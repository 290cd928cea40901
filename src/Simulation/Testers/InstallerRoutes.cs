/*
 * Answers the installer's version report with one status for each module in it. AnswerAsync reads
 * the report and the optional status file, and StatusOf joins the two for a single module.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;

namespace Simulation.Testers;

/// <summary>The publisher's installer backend. A module that installer/module-status.json does not list is current and sound.</summary>
internal sealed class InstallerRoutes : IBackendRoutes
{
    public void MapOnto(LocalBackend backend) => backend.Map(
        "installer", "POST https://installer.kestrum.invalid/api/v2/modules/version-report", context => AnswerAsync(backend, context));

    private static async Task AnswerAsync(LocalBackend backend, HttpContext context)
    {
        var report = await JsonNode.ParseAsync(context.Request.Body, cancellationToken: context.RequestAborted);
        // A report without entries gives an empty list, and null elements are dropped by OfType,
        // so StatusOf always gets a real node.
        var modules = (report?["entries"]?.AsArray() ?? []).OfType<JsonNode>();
        // The file is looked up and read on each request, so an edit counts from the next report
        // on.
        var file = backend.Folder.Find("installer/module-status.json");
        var known = file is null ? null : JsonNode.Parse(await File.ReadAllTextAsync(file));
        var entries = new JsonArray([.. modules.Select(module => StatusOf(module, known))]);

        context.Response.ContentType = "application/json";
        await context.Response.WriteAsync(new JsonObject { ["entries"] = entries }.ToJsonString(), context.RequestAborted);
    }

    private static JsonNode StatusOf(JsonNode module, JsonNode? known)
    {
        var id = (string?)module["moduleId"] ?? "";
        // A JSON node can have only one parent, so the listed status is cloned before it goes into
        // the answer. The lines below then overwrite its id, version and stream with what the
        // module reported.
        var status = known?[id]?.DeepClone() ?? new JsonObject { ["status"] = 0, ["newerPublicVersionsCount"] = 0 };
        status["moduleId"] = id;
        status["currentVersion"] = (string?)module["version"];
        status["currentStream"] = (string?)module["stream"];
        return status;
    }
}
