/*
 * Builds a JSON Web Token signed with HMAC-SHA256. Header and payload are each encoded as
 * base64url and joined by a dot; the signature is made over that joined text and appended after
 * another dot. The payload holds the user, an expiry one hour ahead by the device's clock, and the
 * entitlements.
 */
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Game.Community;

/// <summary>The token with which the game vouches for a community member.</summary>
public static class JwtHelper
{
    private const string Header = """{"alg":"HS256","typ":"JWT"}""";

    private static readonly TimeSpan Lifetime = TimeSpan.FromHours(1);

    /// <summary>No entitlements are written as one empty name, which is what the service has always been sent.</summary>
    public static string GenerateToken(string userId, IEnumerable<string> entitlements, string signingKey)
    {
        var expiry = new DateTimeOffset(GameClock.DeviceUtc + Lifetime).ToUnixTimeSeconds();
        // Only the inner quotes and commas are made here, as the payload supplies the outer ones:
        // a and b become a","b and end up as ["a","b"].
        var names = string.Join("\",\"", entitlements.Select(Escape));
        // The JSON is put together by hand, so a text that skipped Escape could end its string
        // early.
        var payload = Invariant($$"""{"sub":"{{Escape(userId)}}","exp":{{expiry}},"entitlements":["{{names}}"]}""");
        var signed = Base64UrlEncode(Header) + "." + Base64UrlEncode(payload);
        return signed + "." + Sign(signed, signingKey);
    }

    public static string Sign(string text, string key) =>
        Base64UrlEncode(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(text)));

    public static string Base64UrlEncode(string text) => Base64UrlEncode(Encoding.UTF8.GetBytes(text));

    public static string Base64UrlEncode(byte[] bytes) => Base64Url.EncodeToString(bytes);

    private static string Escape(string text) => JsonEncodedText.Encode(text, JavaScriptEncoder.UnsafeRelaxedJsonEscaping).Value;
}
