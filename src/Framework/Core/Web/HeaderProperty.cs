namespace Kestrum.Web;

/// <summary>A header whose value has a type, and is not sent as the text that it was given as.</summary>
/// <param name="Name">The header's name without its hyphens.</param>
/// <param name="Write">Puts a text into a request's headers; throws <see cref="FormatException"/> when it is not of that type.</param>
public sealed record HeaderProperty(string Name, Action<IDictionary<string, string>, string> Write)
{
    internal static HeaderProperty For(string header) => new(header.Replace("-", "", StringComparison.Ordinal), header switch
    {
        "Date" or "If-Modified-Since" => (headers, text) => headers[header] = HttpDate(text),
        "Keep-Alive" => (headers, text) => headers["Connection"] = bool.Parse(text) ? "keep-alive" : "close",
        "Content-Length" => (_, text) => CheckLength(text),
        _ => (headers, text) => headers[header] = text,
    });

    private static string HttpDate(string text) =>
        DateTimeOffset.Parse(
            text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal).ToString("R", CultureInfo.InvariantCulture);

    // The length that is sent is always the body's.
    private static void CheckLength(string text)
    {
        if (!long.TryParse(text, CultureInfo.InvariantCulture, out _))
        {
            throw new FormatException($"\"{text}\" is not a content length.");
        }
    }
}
