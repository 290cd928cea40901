/*
 * Sends the chat's requests to the backend and reads its JSON answers. Chat, Greeting, GetChips
 * and Stt each build a request, wait for the call to end and hand the result to a callback; Chat
 * reports failure through a second callback, the others pass null. Greetings also rely on stored
 * preferences: RecordGreeting saves what was shown, and the next Greeting sends it back through
 * GreetSeenJson.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Net;

namespace Game.Companion.Wire;

public sealed record SttResponse([property: JsonPropertyName("text")] string? Text);

/// <summary>Talks to the chat backend. Each request is a routine that ends when its callback has run; nothing is retried.</summary>
public static class AumiBackendClient
{
    public const string GreetedKey = "aumi_greeted";

    /// <summary>Followed by the band's number.</summary>
    public const string GreetSeenKey = "aumi_greet_seen_b";

    public const int GreetBands = 8;

    private const string UserAgent = "Mozilla/5.0 (MVN-RivirChat Vantry)";

    /// <summary>The selected language without its region or script: "pt" for "pt-BR".</summary>
    public static string LanguageCode
    {
        get
        {
            var code = Locales.Selected?.Code;
            if (string.IsNullOrEmpty(code))
            {
                return Locales.English;
            }

            // IndexOf gives -1 for a code without a dash, such as "ru", which is then returned
            // whole.
            var dash = code.IndexOf('-', StringComparison.Ordinal);
            return dash > 0 ? code[..dash] : code;
        }
    }

    /// <summary>Exactly one callback runs. A reply whose <see cref="AumiChatResponse.Error"/> is set is the caller's to judge.</summary>
    public static IEnumerator Chat(AumiChatRequest request, Action<AumiChatResponse>? onDone, Action<string>? onError)
    {
        // These are set before Json.Write turns the request into text below; a later change would
        // not be sent.
        request.Language = LanguageCode;
        request.TimeOfDay = AumiGameBridge.TimeOfDay();
        request.RuravSoFar = AumiGameBridge.GetRuravSoFar();
        request.LocalTime = GameClock.DeviceLocal.ToString("HH:mm", CultureInfo.InvariantCulture);
        using var call = Post("/aumi/chat", Json.Write(request), timeLimit: 30);
        yield return call.Send();

        if (!call.Result.IsSuccess)
        {
            onError?.Invoke(string.IsNullOrEmpty(call.Result.Error) ? "network error" : call.Result.Error);
        }
        else if (SafeParse(call.Result.Text) is { Reply: not "" } response)
        {
            onDone?.Invoke(response);
        }
        else
        {
            // Reached by a body that does not parse and by one whose reply is missing, null or
            // empty, since the setter of Reply turns null into an empty string. This holds even
            // when the response carries an Error.
            onError?.Invoke("bad response");
        }
    }

    public static IEnumerator Greeting(string playerId, int chapter, Action<AumiChatResponse?> onDone)
    {
        // Written as text because formatting a bool would give "True", which is not valid JSON.
        var returning = Preferences.GetInt(GreetedKey) == 1 ? "true" : "false";
        // Json.Write supplies the quotes and escapes of the player's id, so none are added around
        // it.
        var who = Invariant($"\"playerId\":{Json.Write(playerId)},\"chapter\":{chapter},\"returning\":{returning}");
        var body = $"{{{who},\"language\":\"{LanguageCode}\",\"greetSeen\":{GreetSeenJson()}}}";
        using var call = Post("/aumi/greeting", body, timeLimit: 20);
        yield return call.Send();
        onDone(Read<AumiChatResponse>(call.Result));
    }

    public static IEnumerator GetChips(Action<AumiChip[]?> onDone)
    {
        using var call = Call(HttpRequest.Get($"{AumiChatConfig.WorkerUrl}/aumi/chips?lang={LanguageCode}", timeLimit: 15));
        yield return call.Send();
        // OfType drops null entries from the list. A failed request gives null, but an empty list
        // gives an empty array.
        onDone(Read<AumiChipList>(call.Result)?.Chips?.OfType<AumiChip>().ToArray());
    }

    /// <summary>Speech to text; none when the request fails.</summary>
    public static IEnumerator Stt(byte[] wav, Action<string?> onDone)
    {
        // Base64 has no character that JSON must escape, so the audio can go between the quotes as
        // it is.
        var speech = $"{{\"audio_b64\":\"{Convert.ToBase64String(wav)}\",\"mime\":\"audio/wav\",\"language\":\"{LanguageCode}\"}}";
        using var call = Post("/aumi/stt", speech, timeLimit: 45);
        yield return call.Send();
        onDone(Read<SttResponse>(call.Result)?.Text);
    }

    /// <summary>Remembers a greeting that was shown, so that the backend can choose another next time.</summary>
    public static void RecordGreeting(AumiChatResponse? response)
    {
        // GreetBand is -1 when the backend sends none; such a response changes nothing here, not
        // even the greeted flag.
        if (response is not { GreetBand: >= 0 })
        {
            return;
        }

        if (response.GreetIdx >= 0)
        {
            var key = Invariant($"{GreetSeenKey}{response.GreetBand}");
            var seen = Preferences.GetString(key).Split(',', StringSplitOptions.RemoveEmptyEntries);
            // The newest index goes last and the oldest drop out: with "3,5" stored, index 7 and a
            // GreetKeep of 2, "5,7" remains. A GreetKeep of 0 still keeps the newest one.
            var kept = seen.Append(Invariant($"{response.GreetIdx}")).TakeLast(Math.Max(1, response.GreetKeep));
            Preferences.SetString(key, string.Join(',', kept));
        }

        // Set even when the greeting has no index, so the next request says that the player is
        // returning.
        Preferences.SetInt(GreetedKey, 1);
        Preferences.Flush();
    }

    /// <summary>The greetings that were shown, by band: <c>{"0":[3,5],"2":[1]}</c>.</summary>
    public static string GreetSeenJson()
    {
        // A stored value such as "3,5" already reads as the inside of a JSON array, so it only
        // needs brackets. Bands with nothing stored are left out, and if none has anything the
        // result is "{}".
        var bands =
            from band in Enumerable.Range(0, GreetBands)
            let seen = Preferences.GetString(Invariant($"{GreetSeenKey}{band}"))
            where seen is not ""
            select Invariant($"\"{band}\":[{seen}]");
        return $"{{{string.Join(',', bands)}}}";
    }

    public static AumiChatResponse? SafeParse(string? text) => Parse<AumiChatResponse>(text);

    /// <summary>None for a request that failed and for a body that does not parse.</summary>
    internal static T? Read<T>(HttpResult result) where T : class => result.IsSuccess ? Parse<T>(result.Text) : null;

    private static T? Parse<T>(string? text) where T : class
    {
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static HttpCall Post(string path, string body, double timeLimit) =>
        Call(HttpRequest.Post(AumiChatConfig.WorkerUrl + path, body, timeLimit: timeLimit));

    private static HttpCall Call(HttpRequest request) => new(request with { Headers = new() { ["User-Agent"] = UserAgent } });
}
