/*
 * Turns the JSON text of one SDK answer into a result record. The constructor parses it once into
 * a map; each conversion then builds the shared part with Common and adds its own fields from the
 * same map. Fields that are missing or of another type become null or a default instead of
 * failing.
 */
using System.Buffers.Text;
using System.Text.Json;
using Kestrum.Sdks;
using SkiaSharp;

namespace Kestrum.Facebook;

/// <summary>The JSON with which the SDK ends a request, read into the result records. One that can't be read is an error.</summary>
internal sealed class SdkAnswer
{
    private readonly string? _raw;
    private readonly Dictionary<string, object?> _fields;

    public SdkAnswer(string? json)
    {
        _raw = json;
        try
        {
            _fields = PlainJson.ToMap(json);
        }
        catch (JsonException failure)
        {
            // The parser's message takes the place of the SDK's own error, so callers see it in
            // Error, while RawResult still holds the unreadable text.
            _fields = new() { ["error"] = failure.Message };
        }
    }

    /// <summary>
    /// An expiry that is missing or unreadable becomes the default DateTime, 0001-01-01.
    /// RoundtripKind keeps a time ending in Z as UTC.
    /// </summary>
    public LoginResult ToLoginResult(bool isLoggedIn) => Common<LoginResult>() with
    {
        IsLoggedIn = isLoggedIn,
        AuthenticationTokenString = Text("auth_token"),
        UserId = Text("user_id"),
        AccessTokenString = Text("access_token"),
        ExpirationTime =
            DateTime.TryParse(Text("expires"), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var end) ? end : default,
        Permissions = Texts("permissions"),
    };

    /// <summary>
    /// Base64.IsValid is asked first because FromBase64String throws on malformed text; such a
    /// picture becomes null.
    /// </summary>
    public GraphApiResult ToGraphApiResult() => Common<GraphApiResult>() with
    {
        ResultList = _fields.GetValueOrDefault("data") as List<object?>,
        Texture =
            Text("picture") is { } picture && Base64.IsValid(picture) ? SKImage.FromEncodedData(Convert.FromBase64String(picture)) : null,
    };

    public ShareResult ToShareResult() => Common<ShareResult>() with { PostId = Text("post_id") };

    public InviteResult ToInviteResult() => Common<InviteResult>() with { RequestId = Text("request"), Recipients = Texts("to") };

    private T Common<T>() where T : Result, new() => new()
    {
        Error = Text("error"),
        Cancelled = _fields.GetValueOrDefault("cancelled") is true,
        ResultDictionary = _fields,
        RawResult = _raw,
    };

    private string? Text(string key) => _fields.GetValueOrDefault(key) as string;

    /// <summary>
    /// Drops entries that aren't text: ["a", 1, null] gives just "a".
    /// </summary>
    private List<string>? Texts(string key) => (_fields.GetValueOrDefault(key) as List<object?>)?.OfType<string>().ToList();
}
