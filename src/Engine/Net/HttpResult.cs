using System.Collections.ObjectModel;
using System.Text;

namespace Engine.Net;

public enum HttpOutcome
{
    InProgress,
    Success,

    /// <summary>The server can't be reached, or the connection broke.</summary>
    ConnectionError,

    TimedOut,

    /// <summary>The server answered with a status outside 200 to 299, other than a redirect that the caller asked to see.</summary>
    StatusError,

    /// <summary>Anything else: a malformed address, too many redirects, a full disk, an aborted call.</summary>
    OtherError,
}

/// <summary>How a request ended. Status, headers and body are there whenever the server answered, failure or not.</summary>
public sealed record HttpResult(HttpOutcome Outcome)
{
    public bool IsSuccess => Outcome == HttpOutcome.Success;

    /// <summary>0 without an answer.</summary>
    public int Status { get; init; }

    /// <summary>Names are matched ignoring case.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = ReadOnlyDictionary<string, string>.Empty;

    public byte[] Body { get; init; } = [];

    /// <summary>The body as UTF-8.</summary>
    public string Text => Encoding.UTF8.GetString(Body).TrimStart('\uFEFF');

    /// <summary>A sentence for the log; none after success.</summary>
    public string? Error { get; init; }

    public Exception? Cause { get; init; }

    public string? Header(string name) => Headers.GetValueOrDefault(name);
}
