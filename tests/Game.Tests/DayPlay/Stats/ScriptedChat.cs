/*
 * Gives tests a running play screen on which they can put their own bubbles and menus. Say and Ask
 * take a new conversation id, build the entries with it, add them as a database of their own and
 * start it at entry 2; Ask and AskAgain then open the menu. In a field list, spaces part the
 * fields and the first equals sign parts name from value, so a value can hold neither, and a field
 * without the sign throws.
 */
using Engine.Conversations;
using Engine.Testing;
using Game.DayPlay.Bubbles;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.DayPlay.Stats;

/// <summary>The real play screen in the middle of a day, with conversations that the test writes.</summary>
internal sealed class ScriptedChat : IDisposable
{
    public const int FirstAnswerId = 41;

    /// <summary>
    /// Raised before each use, so the first conversation is 901. Tests rely on that number in the
    /// record of paid answers.
    /// </summary>
    private int _conversationId = 900;

    public ScriptedChat(int day = 3)
    {
        Play = Playthrough.InDay(day);
        Game.Wait(2);
        // The day's own conversation has started by now and would otherwise run on among the
        // test's lines.
        Dialogue.StopAll();
    }

    public Playthrough Play { get; }

    public GameHarness Game => Play.Game;

    public static TextDialogueUIElement LastBubble => ScriptRegistry.Current.textGameController.textDialogueUIElements[^1];

    public static int Value(string stat) => Counters.Of(stat).currentValue;

    public static void Give(string stat, int value) => Counters.Of(stat).UpdateUIElementDirect(value);

    /// <summary>Fields are written "CASH=-20 phone=".</summary>
    public static FieldList Fields(string text, string fields) =>
    [
        new(DialogueEntry.DialogueTextField, text),
        .. fields
        .Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(field => field.Split('='))
        .Select(pair => new Field(pair[0], pair[1])),
    ];

    public TextDialogueUIElement Say(string speaker, string text, string fields = "")
    {
        // Must come first, since Entry and Start both read the id.
        _conversationId++;
        Start(Entry(2, speaker, text, fields));
        return LastBubble;
    }

    /// <summary>Opens a menu of a priced answer and a free one, and waits until it takes taps. Returns the conversation's title.</summary>
    public string Ask(string fieldsOfFirstAnswer)
    {
        _conversationId++;
        Start(Entry(2, "Narrator", "Well?", ""), Answer(FirstAnswerId, "Pay", fieldsOfFirstAnswer), Answer(FirstAnswerId + 1, "Walk", ""));
        OpenMenu();
        return Dialogue.LastConversationTitle;
    }

    public void AskAgain()
    {
        // Restarts the same conversation under its old id, so anything remembered about its
        // answers still applies.
        Dialogue.Start(Dialogue.LastConversationTitle, entryId: 2);
        OpenMenu();
    }

    public void Dispose() => Play.Dispose();

    private void OpenMenu()
    {
        Dialogue.Continue();
        // The menu takes a moment before it accepts taps.
        Game.Wait(1);
    }

    private DialogueEntry Answer(int id, string text, string fields) => Entry(id, Actor.You, text, $"ENTRY-BG=actor {fields}");

    private DialogueEntry Entry(int id, string speaker, string text, string fields) => new()
    {
        Id = id,
        ConversationId = _conversationId,
        ActorId = Dialogue.Master.GetActor(speaker)?.Id ?? throw new ArgumentException($"The cast has no {speaker}."),
        Fields = Fields(text, fields),
    };

    private void Start(DialogueEntry line, params DialogueEntry[] answers)
    {
        // The links make the answers responses to the line; without any, as in Say, the line is a
        // plain bubble.
        line.Links.AddRange(answers.Select(answer => new Link(_conversationId, line.Id, _conversationId, answer.Id)));
        var conversation = new Conversation { Id = _conversationId, Title = $"TEST{_conversationId}", Entries = [line, .. answers] };
        Dialogue.AddDatabase(new DialogueDatabase { Conversations = [conversation] });
        Dialogue.Start(conversation.Title, entryId: line.Id);
    }
}
