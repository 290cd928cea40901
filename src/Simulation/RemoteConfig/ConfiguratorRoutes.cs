/*
 * Answers the configurator's web calls inside the local backend. MapOnto ties both get-diff routes
 * to one handler, which reads the body, takes the player's seed, tester mode and current diff from
 * it, and sends back the diff that Configurator picks. The cancel and upload routes only note the
 * request in the journal. Reading always goes through ReadAsync, so a refused request is in the
 * journal too.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Plugins;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;

namespace Simulation.RemoteConfig;

/// <summary>The web configurator. All its routes have one name, so one fault fells them all. The journal shows what it is told.</summary>
internal sealed class ConfiguratorRoutes : IBackendRoutes
{
    private const string Name = "configurator";
    private const string Api = "https://configurator.marvane.invalid/api/v1/";

    public void MapOnto(LocalBackend backend)
    {
        // A new Configurator is made for each request, so nothing kept in the object itself
        // carries over to the next call.
        RequestDelegate diff = context => SendDiffAsync(new Configurator(backend), context);
        backend.Map(Name, $"POST {Api}runtime/get-diff", diff);
        backend.Map(Name, $"POST {Api}runtime/get-diff-by-name", diff);
        backend.Map(Name, $"GET {Api}runtime/cancel-diff-distribution/*/*", NoteAsync);
        backend.Map(Name, $"POST {Api}test/upload-config-diff/*", NoteAsync);
        backend.Map(Name, $"POST {Api}test/upload-time-diff/*", NoteAsync);
    }

    private static async Task NoteAsync(HttpContext context) => await ReadAsync(context);

    private static async Task<string> ReadAsync(HttpContext context)
    {
        using var reader = new StreamReader(context.Request.Body);
        var body = await reader.ReadToEndAsync(context.RequestAborted);
        Journal.Write($"The configurator gets {context.Request.Path} {body}".TrimEnd());
        return body;
    }

    private static async Task SendDiffAsync(Configurator configurator, HttpContext context)
    {
        // Null here means that the body could not be used, and the caller gets a 400 without a
        // diff.
        if (Understand(await ReadAsync(context)) is not var (seed, isTester, currentDiff))
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        var diff = configurator.DiffFor(seed, isTester, currentDiff);
        Journal.Write($"The configurator hands out {diff["diffInfo"]?["diffUuid"]}");
        // Headers must be set before the first byte of the body is written. The invariant culture
        // keeps "/" and ":" as they are, whatever the machine's region.
        context.Response.Headers["ModificationTimeStamp"] = FormattableString.Invariant($"{configurator.PlanChanged:MM/dd/yyyy HH:mm:ss}");
        var body = Encoding.UTF8.GetBytes(diff.ToJsonString());
        context.Response.ContentType = "application/json";
        // The length counts bytes, not characters, so the text is encoded first.
        context.Response.ContentLength = body.Length;
        await context.Response.Body.WriteAsync(body, context.RequestAborted);
    }

    private static (double Seed, bool IsTester, string? CurrentDiff)? Understand(string body)
    {
        try
        {
            var request = JsonNode.Parse(body);
            // Only playerSeed is required. The tester mode must be the string "true": a bare JSON
            // true fails the cast, and the catch below then refuses the whole request.
            return request?["playerSeed"] is { } seed
                ? ((double)seed, (string?)request["parameters"]?["tester-mode"] == "true",
                    (string?)request["experimentInfo"]?["experimentDiffUuid"])
                : null;
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or FormatException)
        {
            return null;
        }
    }
}
