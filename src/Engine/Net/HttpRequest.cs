using System.Text;

namespace Engine.Net;

/// <summary>What to send. Times are real seconds on the session's clock; 0 means no limit.</summary>
public sealed record HttpRequest(string Url)
{
    public string Method { get; init; } = "GET";

    public Dictionary<string, string> Headers { get; init; } = [];

    public byte[]? Body { get; init; }

    public string? ContentType { get; init; }

    /// <summary>For the whole request, with its redirects and its body.</summary>
    public double TimeLimit { get; init; }

    /// <summary>For each wait for the next bytes: lets a slow download live and ends a stalled one.</summary>
    public double SilenceLimit { get; init; }

    /// <summary>When off, a redirect is the answer, with its raw "Location" header.</summary>
    public bool FollowRedirects { get; init; } = true;

    /// <summary>Where a successful body goes instead of memory. The file appears whole or not at all.</summary>
    public string? ToFile { get; init; }

    /// <summary>Called on a worker when the answer begins and each time more of it has come.</summary>
    public Action<ByteProgress>? Progress { get; init; }

    public static HttpRequest Get(string url, double timeLimit = 0) => new(url) { TimeLimit = timeLimit };

    public static HttpRequest Head(string url, double timeLimit = 0) => new(url) { Method = "HEAD", TimeLimit = timeLimit };

    public static HttpRequest Post(string url, string body, string contentType = "application/json", double timeLimit = 0) =>
        new(url) { Method = "POST", Body = Encoding.UTF8.GetBytes(body), ContentType = contentType, TimeLimit = timeLimit };
}

/// <summary>How far a download is. A total of 0 means that there is nothing to fetch, or that nobody knows how much.</summary>
public readonly record struct ByteProgress(long Downloaded, long Total)
{
    public float Fraction => Total > 0 ? Math.Min(1f, (float)Downloaded / Total) : 0f;
}
