/*
 * Maps the companion's routes and turns requests into her answers. Chat, greeting and speech pass
 * through Taking, which reads the JSON body and writes the JSON result. For a chat, Replier
 * chooses from the loaded Mind, the choice is remembered in the backend's data, and PerformAsync
 * adds expression, gestures, moves and voice. Greetings share that last step but are not
 * remembered. The manifest and the model are plain files from the served folder.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Serialisation;
using Game.Companion;
using Game.Companion.Wire;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;

namespace Simulation.Companion;

/// <summary>The companion's backend: her replies and greetings with their voices, the chips, speech to text, and her model.</summary>
public sealed class CompanionRoutes : IBackendRoutes
{
    public const string Address = "https://chat.marvane.invalid/aumi";

    /// <summary>Where the content build leaves the model and its manifest, under the served folder.</summary>
    public const string ModelPath = "aumi/model.glb", ManifestPath = "aumi/avatar-manifest.json";

    /// <summary>Between conversations she remembers so many of her own lines, and nothing of the player's.</summary>
    private const int RepliesRemembered = 200;

    private const string Memory = "companion-replies";

    public void MapOnto(LocalBackend backend)
    {
        var mind = new WakefulMind(() => Mind.Load(backend.Folder.Find));
        AumiChatManager.ChatClosed += mind.Rest;
        // The mind is fetched inside the handler, not once at mapping, so each request works with
        // what WakefulMind holds at that moment.
        var chat = Taking<AumiChatRequest>((request, _) => ChatAsync(backend, mind.Value, request));
        // With no mind the greeting is looked for in an empty book; the chips below likewise
        // become an empty list.
        var greet = Taking<GreetingRequest>((request, _) => GreetAsync(backend, mind.Value?.Book ?? new(), request));
        backend.Map("chat", $"POST {Address}/chat", chat);
        backend.Map("chat-greeting", $"POST {Address}/greeting", greet);
        backend.Map("chat-speech", $"POST {Address}/stt", Taking<Speech>(TranscribeAsync));
        backend.Map("chat-chips", $"GET {Address}/chips", context => context.SendJsonAsync(new AumiChipList([.. mind.Value?.Book.Chips ?? []])));
        backend.Map("chat-manifest", $"GET {Address}/avatar-manifest", context => backend.Folder.SendAsync(context, ManifestPath));
        backend.Map("chat-model", $"GET {Address}/model", context => backend.Folder.SendAsync(context, ModelPath));
    }

    /// <summary>A route that takes JSON and gives JSON; 400 for a body that it can't read.</summary>
    private static RequestDelegate Taking<T>(Func<T, CancellationToken, Task<object>> answer) where T : class => async context =>
    {
        try
        {
            using var body = new StreamReader(context.Request.Body);
            // A body that reads as null is turned into the same exception as malformed JSON, so
            // both end in 400.
            var request = Json.Read<T>(await body.ReadToEndAsync(context.RequestAborted)) ?? throw new JsonException("The body is empty.");
            // The answer is complete before anything is sent, so a failure while making it can
            // still set the status. That covers bad Base64 in a speech request, which throws
            // FormatException.
            await context.SendJsonAsync(await answer(request, context.RequestAborted));
        }
        catch (Exception failure) when (failure is JsonException or FormatException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
    };

    private static async Task<object> ChatAsync(LocalBackend backend, Mind? mind, AumiChatRequest request)
    {
        var heardBefore = backend.Data.Read<List<string>>(Memory) ?? [];
        if (mind is null || new Replier(mind, request, heardBefore).Choose() is not { } answer)
        {
            // Reported in the JSON with an ordinary status, not as an HTTP error.
            return new AumiChatResponse { Error = "no reply fits" };
        }

        // Removing before appending moves a repeated reply to the end instead of listing it twice:
        // [a, b, c] with "a" said again becomes [b, c, a]. The list thus runs from oldest to
        // newest, and TakeLast drops the oldest beyond the limit.
        heardBefore.Remove(answer.Reply.Id);
        backend.Data.Write(Memory, heardBefore.Append(answer.Reply.Id).TakeLast(RepliesRemembered).ToList());
        return await PerformAsync(backend, mind.Book, answer);
    }

    private static async Task<object> GreetAsync(LocalBackend backend, ReplyBook book, GreetingRequest request)
    {
        if (Greeting.For(request, book) is not { } greeting)
        {
            return new AumiChatResponse();
        }

        // Wrapped as an Answer so that PerformAsync can serve both routes; the greeting's own
        // fields are filled in afterwards.
        var response = await PerformAsync(backend, book, new Answer(new(), greeting.Reply, greeting.Reply.Text));
        response.GreetBand = greeting.Band;
        response.GreetIdx = greeting.Index;
        response.GreetKeep = greeting.Keep;
        return response;
    }

    private static async Task<AumiChatResponse> PerformAsync(LocalBackend backend, ReplyBook book, Answer answer)
    {
        var reply = answer.Reply;
        // A single gesture goes into Gesture and two or more into Gestures, so at most one of the
        // two is filled; with no gesture both are empty.
        return new()
        {
            Reply = answer.Text,
            Expression = reply.Expression,
            Gesture = reply.Gestures is [var only] ? only : "",
            Gestures = reply.Gestures.Count > 1 ? [.. reply.Gestures] : [],
            Moves = book.Moves.GetValueOrDefault(reply.Move),
            AudioB64 = await VoiceAsync(backend, answer.Spoken),
        };
    }

    /// <summary>The recordings have no headers, so one after the other is one recording. She is silent when the reply itself has none.</summary>
    private static async Task<string> VoiceAsync(LocalBackend backend, IReadOnlyList<Reply> spoken)
    {
        var voices = spoken.Select(reply => backend.Folder.Find(reply.VoicePath)).ToList();
        // One missing recording silences the whole answer, so she never speaks only part of the
        // text.
        if (voices.Contains(null))
        {
            return "";
        }

        using var voice = new MemoryStream();
        foreach (var path in voices.OfType<string>())
        {
            voice.Write(await File.ReadAllBytesAsync(path));
        }

        return Convert.ToBase64String(voice.ToArray());
    }

    /// <summary>
    /// Missing audio counts as an empty recording, while text that isn't Base64 throws and becomes
    /// a 400 in Taking.
    /// </summary>
    private static async Task<object> TranscribeAsync(Speech speech, CancellationToken cancel) =>
        new SttResponse(await new Recogniser().TranscribeAsync(Convert.FromBase64String(speech.Audio ?? ""), speech.Language, cancel));

    private sealed class Speech
    {
        [JsonPropertyName("audio_b64")]
        public string? Audio { get; set; }

        public string? Language { get; set; }
    }
}
