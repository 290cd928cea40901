/*
 * Adds JSON headers to the GET and turns the answer into T. Both ways of sending end by reading
 * Data, which parses the text anew at each reading, so keep the value if it is needed twice.
 */
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo.WaterfallSource.ApiConnector.Networking;

/// <summary>A GET whose answer is a record.</summary>
public sealed class JsonApiGetRequest<T> : ApiGetRequest
{
    public JsonApiGetRequest(string baseUrl, Route route, Dictionary<string, string>? additionalHeaders = null)
        : base(baseUrl, route)
    {
        Headers["accept"] = "application/json";
        foreach (var (name, value) in additionalHeaders ?? [])
        {
            // Header names ignore case, so a caller's "Accept" replaces the default set above.
            Headers[name] = value;
        }
    }

    public IReadOnlyDictionary<string, string> RequestHeaders => Headers;

    /// <summary>The type's default unless the request has succeeded.</summary>
    public T? Data => HasSucceeded ? Json.DeserializeFromString<T>(Result.Text) : default;

    public new async Task<T?> SendAsync()
    {
        await base.SendAsync();
        return Data;
    }

    public void Send(Action<T?> callback)
    {
        _ = callback ?? throw new ArgumentNullException(null, "Cannot be null:" + nameof(callback));
        // Also called after a failure, then with the type's default.
        base.Send(_ => callback(Data));
    }
}
