using System.Text;
using Engine.Serialisation;
using Engine.Storage;
using Microsoft.AspNetCore.Http;

namespace Simulation.Backend;

/// <summary>The files that the backend may hand out. No path leads out of their folder.</summary>
public sealed class ServedFolder(string? folder)
{
    /// <summary>Where a file lies on disk, if it is one of these.</summary>
    public string? Find(string path) =>
        folder is not null && Files.IsPlainRelativePath(path)
            && new FileInfo(Path.Combine(folder, path)) is { Exists: true, LinkTarget: null } file
            ? file.FullName
            : null;

    /// <summary>Answers with the file that the request's path names, or with 404.</summary>
    public Task SendAsync(HttpContext context) => SendAsync(context, context.Request.Path.Value?.TrimStart('/') ?? "");

    /// <summary>Answers with the file, or with 404.</summary>
    public async Task SendAsync(HttpContext context, string path)
    {
        if (Find(path) is not { } found)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        await using var file = File.OpenRead(found);
        context.Response.ContentType = TypeOf(path);
        context.Response.ContentLength = file.Length;
        if (!HttpMethods.IsHead(context.Request.Method))
        {
            await file.CopyToAsync(context.Response.Body, context.RequestAborted);
        }
    }

    // Without a character set: callers take a file's extension from the exact text.
    private static string TypeOf(string path) => Path.GetExtension(path) switch
    {
        ".json" => "application/json",
        ".zip" => "application/zip",
        ".txt" or ".hash" => "text/plain",
        ".html" => "text/html",
        ".png" => "image/png",
        ".gif" => "image/gif",
        ".jpg" or ".jpeg" => "image/jpeg",
        ".mp3" => "audio/mpeg",
        ".mp4" => "video/mp4",
        _ => "application/octet-stream",
    };
}

/// <summary>For routes.</summary>
public static class Answers
{
    public static Task SendJsonAsync(this HttpContext context, object value)
    {
        var bytes = Encoding.UTF8.GetBytes(Json.Write(value));
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = bytes.Length;
        return context.Response.Body.WriteAsync(bytes, context.RequestAborted).AsTask();
    }
}
