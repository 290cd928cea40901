using System.Collections.Frozen;
using Engine.Net;

namespace Kestrum.Web;

/// <param name="success">False for a status of 400 and above too.</param>
/// <param name="code">0 when the server didn't answer.</param>
/// <param name="message">Why it failed.</param>
/// <param name="cachedText">The body, also of a failure; none without an answer.</param>
public sealed record WebResponse(bool success, int code, string? message, string? cachedText)
{
    public string? Text => cachedText;

    internal static WebResponse Failure(string message) => new(success: false, 0, message, null);
}

/// <summary>One HTTP request whose answer is a text.</summary>
public sealed class WebRequest : WebOperation
{
    private readonly Dictionary<string, string> _customHeaders = new(StringComparer.OrdinalIgnoreCase);
    private readonly CoreWebClient _client = new();

    public WebRequest(string url, IWebRequestPayload? payload = null)
    {
        Url = url;
        Payload = payload ?? new UrlEncodedPayload();
        Method = Payload.DefaultMethod;
        ContentType = Payload.ContentType;
        DispatchEventsInMainThread = DispatchEventsToMainThreadByDefault;
    }

    public event Action? Succeeded;

    /// <summary>The headers that go through <see cref="HeaderProperties"/>.</summary>
    public static IReadOnlyList<string> RestrictedHeaders { get; } =
    [
        "Accept", "Connection", "Content-Length", "Content-Type", "Date", "Expect", "Host", "If-Modified-Since", "Keep-Alive",
        "Proxy-Connection", "Range", "Referer", "Transfer-Encoding", "User-Agent",
    ];

    /// <summary>By header name, in any case.</summary>
    public static IReadOnlyDictionary<string, HeaderProperty> HeaderProperties { get; } =
        RestrictedHeaders.ToFrozenDictionary(header => header, HeaderProperty.For, StringComparer.OrdinalIgnoreCase);

    public static bool DispatchEventsToMainThreadByDefault
    {
        get => Session.State<Defaults>().RequestsOnMainThread;
        set => Session.State<Defaults>().RequestsOnMainThread = value;
    }

    public string Url { get; set; }

    public string Method { get; set; }

    public string ContentType { get; set; }

    /// <summary>Milliseconds for the whole request.</summary>
    public int Timeout { get; set; } = 10000;

    public string? Authorization { get; set; }

    /// <summary>Accepts gzip and deflate.</summary>
    public bool AutomaticDecompression { get; set; }

    public IWebRequestPayload Payload { get; }

    public WebResponse? Response { get; private set; }

    public bool HasResponse => Response is not null;

    public bool Sent { get; private set; }

    public string FullUrl => Payload.AttachToUri ? Url + Payload.Payload : Url;

    /// <summary>A restricted header whose text doesn't fit its type fails the request when it is sent.</summary>
    public void SetRequestHeader(string name, string value) => _customHeaders[name] = value;

    public string? GetResponseHeader(string name) => _client.Response?.Header(name);

    /// <param name="callback">Called last, behind the events, and where they are.</param>
    public void Send(Action<WebRequest>? callback = null)
    {
        Sent = true;
        HttpRequest request;
        try
        {
            request = new HttpRequest(FullUrl)
            {
                Method = Method,
                Headers = ComposeHeaders(),
                Body = Payload.BinaryData,
                ContentType = ContentType,
                TimeLimit = Timeout / 1000.0,
            };
        }
        catch (FormatException failure)
        {
            FinalizeRequest(WebResponse.Failure(failure.Message), callback);
            return;
        }

        RequestProcessor.Queue(_client, request, AutomaticDecompression, response => FinalizeRequest(response, callback));
    }

    /// <summary>A running request ends as a failure.</summary>
    public void Abort() => _client.Cancel();

    private Dictionary<string, string> ComposeHeaders()
    {
        var headers = new Dictionary<string, string>(_customHeaders.Comparer);
        foreach (var (name, value) in _customHeaders)
        {
            if (HeaderProperties.TryGetValue(name, out var property))
            {
                property.Write(headers, value);
            }
            else
            {
                headers[name] = value;
            }
        }

        if (!string.IsNullOrEmpty(Authorization))
        {
            headers["Authorization"] = Authorization;
        }

        if (AutomaticDecompression)
        {
            headers["Accept-Encoding"] = "gzip, deflate";
        }

        return headers;
    }

    private void FinalizeRequest(WebResponse response, Action<WebRequest>? callback)
    {
        Response = response;
        RaiseOutcome(response.success, Succeeded);
        Dispatch(callback is null ? null : () => callback(this));
    }
}
