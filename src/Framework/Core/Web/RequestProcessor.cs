/*
 * Sends a request through CoreWebClient and converts its result into a WebResponse for the finish
 * callback, which runs on a worker. ResponseOf sorts out aborted and broken requests first, then
 * has TextOf unpack and decode the body. Failures in unpacking end as a failed response, not as an
 * exception.
 */
using System.IO.Compression;
using Engine.Net;

namespace Kestrum.Web;

/// <summary>Runs a request on a worker, and turns however it ends into a <see cref="WebResponse"/>.</summary>
internal static class RequestProcessor
{
    public static void Queue(CoreWebClient client, HttpRequest request, bool decompress, Action<WebResponse> finish) =>
        client.Send(request, () => finish(ResponseOf(client.Response, decompress)));

    private static WebResponse ResponseOf(HttpResult? result, bool decompress)
    {
        if (result is null)
        {
            return WebResponse.Failure("The request was aborted.");
        }

        if (result is { Outcome: HttpOutcome.OtherError, Cause: { } cause })
        {
            return Unhandled(cause, result.Status);
        }

        try
        {
            // Status 0 means that no answer came, so the text is null; an error status still gets
            // its body read.
            return new(result.IsSuccess, result.Status, result.Error, result.Status == 0 ? null : TextOf(result, decompress));
        }
        catch (InvalidDataException failure)
        {
            return Unhandled(failure, result.Status);
        }
    }

    private static WebResponse Unhandled(Exception failure, int status)
    {
        Log.ErrorFormat("Unhandled exception with request ({0})\n{1}", failure.GetType(), failure.Message);
        // Failure sets the code to 0, so the status is put back for callers.
        return WebResponse.Failure(failure.Message) with { code = status };
    }

    private static string TextOf(HttpResult result, bool decompress)
    {
        var body = new MemoryStream(result.Body);
        // DeflateStream reads only raw data, hence the check for a zlib header: 0x78 0x9C passes,
        // as 0x78 ends in 8 and 0x789C is 31 × 996. Without decompress or a known encoding, the
        // bytes are read as they came.
        using var reader = new StreamReader((decompress ? result.Header("Content-Encoding")?.ToLowerInvariant() : null) switch
        {
            "gzip" => new GZipStream(body, CompressionMode.Decompress),
            "deflate" when HasZLibHeader(result.Body) => new ZLibStream(body, CompressionMode.Decompress),
            "deflate" => new DeflateStream(body, CompressionMode.Decompress),
            _ => (Stream)body,
        });
        return reader.ReadToEnd();
    }

    /// <summary>Servers send "deflate" with and without it: method 8, in two bytes that are a multiple of 31.</summary>
    private static bool HasZLibHeader(byte[] body) =>
        body is [var first, var second, ..] && (first & 0x0F) == 8 && ((first << 8) | second) % 31 == 0;
}
