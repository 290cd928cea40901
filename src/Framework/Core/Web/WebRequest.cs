using System.IO.Compression;
using Engine.Net;

namespace Kestrum.Web;

/// <param name="success">False for a status of 400 and above too.</param>
/// <param name="code">0 when the server didn't answer.</param>
/// <param name="message">Why it failed.</param>
/// <param name="Text">The body, also of a failure; none without an answer.</param>
public sealed record WebResponse(bool success, int code, string? message, string? Text);

/// <summary>One HTTP request whose answer is a text.</summary>
public sealed class WebRequest : WebOperation
{
    private readonly Dictionary<string, string> _customHeaders = new(StringComparer.OrdinalIgnoreCase);
    private HttpResult? _result;

    public WebRequest(string url, IWebRequestPayload? payload = null)
    {
        (Url, Payload) = (url, payload ?? new UrlEncodedPayload());
        (Method, ContentType) = (Payload.DefaultMethod, Payload.ContentType);
        DispatchEventsInMainThread = DispatchEventsToMainThreadByDefault;
    }

    public event Action? Succeeded;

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

    /// <summary>Any header may be set here, those with a property of their own included.</summary>
    public void SetRequestHeader(string name, string value) => _customHeaders[name] = value;

    public string? GetResponseHeader(string name) => _result?.Header(name);

    /// <param name="callback">Called last, behind the events, and where they are.</param>
    public void Send(Action<WebRequest>? callback = null)
    {
        Sent = true;
        var headers = new Dictionary<string, string>(_customHeaders, _customHeaders.Comparer);
        if (!string.IsNullOrEmpty(Authorization))
        {
            headers["Authorization"] = Authorization;
        }

        if (AutomaticDecompression)
        {
            headers["Accept-Encoding"] = "gzip, deflate";
        }

        var request = new HttpRequest(FullUrl)
        {
            Method = Method,
            Headers = headers,
            Body = Payload.BinaryData,
            ContentType = ContentType,
            TimeLimit = Timeout / 1000.0,
        };
        Start(request, result => FinalizeRequest(result, callback));
    }

    /// <summary>A running request ends as a failure.</summary>
    public void Abort() => Cancel();

    private void FinalizeRequest(HttpResult? result, Action<WebRequest>? callback)
    {
        _result = result;
        try
        {
            Response = result is null
                ? new(success: false, 0, "The request was aborted.", null)
                : new(result.IsSuccess, result.Status, result.Error, result.Status == 0 ? null : TextOf(result));
        }
        catch (InvalidDataException failure)
        {
            Log.ErrorFormat("Unhandled exception with request ({0})\n{1}", failure.GetType(), failure.Message);
            Response = new(success: false, result?.Status ?? 0, failure.Message, null);
        }

        RaiseOutcome(Response.success, Succeeded);
        Dispatch(callback is null ? null : () => callback(this));
    }

    private string TextOf(HttpResult result)
    {
        var body = new MemoryStream(result.Body);
        using var reader = new StreamReader((AutomaticDecompression ? result.Header("Content-Encoding") : null) switch
        {
            "gzip" => new GZipStream(body, CompressionMode.Decompress),
            "deflate" => new ZLibStream(body, CompressionMode.Decompress),
            _ => (Stream)body,
        });
        return reader.ReadToEnd();
    }
}
