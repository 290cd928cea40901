/*
 * Opens the chat in a running playthrough and plays the server it talks to. The constructor starts
 * the game at home, maps the chat route and then taps the chat open. Each posted request is parsed
 * into Requests and answered with whatever Answer holds at that moment. A test calls Send, waits
 * with AwaitTurn and then reads Bubbles, MessagesLeft or Requests.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Serialisation;
using Engine.Storage;
using Engine.Testing;
using Engine.Text;
using Game.Companion;
using Game.Companion.Panel;
using Game.Tests.Support;
using Microsoft.AspNetCore.Http;
using Rig.Backend;

namespace Game.Tests.Companion;

/// <summary>A player on day 7 with the chat open, and a backend that answers what the test tells it to.</summary>
internal sealed class OpenChat : IDisposable
{
    public OpenChat(Action? arrange = null, int day = 7)
    {
        Play = Playthrough.AtHome(day, arrange: arrange);
        Game.Backend.Map("chat", "POST https://chat.marvane.invalid/aumi/chat", async context =>
        {
            using var reader = new StreamReader(context.Request.Body);
            Requests.Add(Json.Read<Request>(await reader.ReadToEndAsync()) ?? throw new FormatException("An empty request."));
            // Answer is read when the request comes in, so a test can change it between two
            // messages.
            await context.Response.WriteAsync(Answer);
        });
        Open();
    }

    public static AumiChatManager Manager => AumiChatManager.Instance.Alive() ?? throw new HarnessException("There is no manager.");

    public static AumiChatPanel Panel => Manager.GetAumiChatPanel.Alive() ?? throw new HarnessException("There is no panel.");

    /// <summary>
    /// Minus one tells a count that was never stored from a count of zero.
    /// </summary>
    public static int MessagesLeft => Preferences.GetInt(ChatKeys.MessageCount, -1);

    public static string[] Bubbles =>
        [.. Panel.Owner.AllInChildren<RichLabel>().Where(it => it.Placement.Parent?.Name == "Bubble").Select(it => it.ShownText)];

    public Playthrough Play { get; }

    public GameHarness Game => Play.Game;

    public string Answer { get; set; } = """{"reply":"Go on."}""";

    public List<Request> Requests { get; } = [];

    public void Open() => Play.Tap("OpenChat");

    public void Send(string message)
    {
        Play.Tap("InputRow/Input");
        Game.Type(message);
        Game.Key(Key.Enter);
    }

    /// <summary>
    /// A turn is over when the input field can be used again, which is awaited for at most 40
    /// seconds.
    /// </summary>
    public void AwaitTurn() => Game.StepUntil(() => Panel.pInput.Interactable, seconds: 40);

    public void Dispose() => Play.Dispose();

    internal sealed record Turn(string Role, string Text);

    internal sealed record Request(string Message, int Chapter, string RuravSoFar, Turn[] History);
}
