using System.Text;
using Kestrum.Serialization.Json;

namespace Kestrum.Web;

/// <summary>What a <see cref="WebRequest"/> carries: a text in its address, or bytes as its body.</summary>
public interface IWebRequestPayload
{
    string Payload { get; }

    string ContentType { get; }

    string DefaultMethod { get; }

    bool AttachToUri { get; }

    byte[]? BinaryData { get; }
}

public sealed class UrlEncodedPayload(string payload = "") : IWebRequestPayload
{
    public string Payload => payload;

    public string ContentType => "application/x-www-form-urlencoded";

    public string DefaultMethod => "GET";

    public bool AttachToUri => true;

    public byte[]? BinaryData => null;

    /// <summary>A query such as "?a=x%20y&amp;b=1". Values are escaped, keys are not.</summary>
    public static UrlEncodedPayload CreateFromDictionary(IReadOnlyDictionary<string, string>? parameters) =>
        new(string.Concat(
            parameters?.Select((pair, index) => $"{(index == 0 ? '?' : '&')}{pair.Key}={Uri.EscapeDataString(pair.Value)}") ?? []));
}

public sealed class JsonPayload(string payload) : IWebRequestPayload
{
    internal const string MediaType = "application/json";

    public string Payload => payload;

    public string ContentType => MediaType;

    public string DefaultMethod => "POST";

    public bool AttachToUri => false;

    public byte[] BinaryData => Encoding.UTF8.GetBytes(payload);

    public static JsonPayload CreatePostFromObject(object? value) => new(Json.SerializeToString(value));
}

/// <summary>A record as the body of a request made with the standard library.</summary>
public sealed class JsonHttpContent(object? value, Encoding? encoding = null)
    : StringContent(Json.SerializeToString(value), encoding ?? Encoding.UTF8, JsonPayload.MediaType);
