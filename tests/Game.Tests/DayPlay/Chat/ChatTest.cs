/*
 * Gives chat tests a running game with a quiet, empty chat, and the means to script a conversation
 * in it. The constructor lets day 3 begin and then clears away its timelines, dialogue, bubbles
 * and saved history. Talk turns a list of lines into linked dialogue entries, registers them as a
 * new conversation and starts it; Continue and the harness then move it on. Dispose ends the
 * playthrough and fails the test if the game has logged errors.
 */
using Engine.Conversations;
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Timelines;
using Engine.Ui;
using Game.DayPlay.Chat;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.DayPlay.Chat;

/// <summary>The real game in the middle of a day, whose conversation a test replaces with one of its own.</summary>
public abstract class ChatTest : IDisposable
{
    /// <summary>
    /// Actor ids that end up in DialogueEntry.ActorId. A Stage line gets neither a bubble nor a
    /// history record.
    /// </summary>
    protected const int Stage = 1;
    protected const int Hero = 2;
    protected const int Narrator = 3;
    protected const int Wren = 4;

    /// <summary>The fill and the punch of the continue button, and a frame or two.</summary>
    protected const double ButtonRest = 0.75;

    private readonly Playthrough _play = Playthrough.InDay(3);
    private int _conversations;

    /// <summary>
    /// The timelines are stopped before the dialogue, so that they cannot set off new lines or dots
    /// while the chat is being cleared.
    /// </summary>
    protected ChatTest()
    {
        Game.Wait(10);
        Finder.All<TimelineDirector>().ForEach(director => director.Stop());
        Dialogue.StopAll();
        Chat.ClearDialogueElements();
        SaveGameManager.Current.ClearSavedConversationData();
        Button.ToggleShowElipsis(false);
        Game.Step();
    }

    protected static TextGameUIController Chat => ScriptRegistry.Current.textGameController;

    protected static AdvanceButton Button => Chat.advanceButton;

    protected static int Bubbles => Chat.textDialogueUIElements.Count;

    /// <summary>
    /// -1 when no conversation is running, which matches no entry of Talk, as those count from 1.
    /// </summary>
    protected static int CurrentEntry => Dialogue.CurrentState?.Line.Entry.Id ?? -1;

    protected GameHarness Game => _play.Game;

    public void Dispose()
    {
        // Fetched while the game still exists, but asserted last, so the playthrough is released
        // even when the test fails here.
        var errors = Game.Errors;
        _play.Dispose();
        GC.SuppressFinalize(this);
        Assert.Empty(errors);
    }

    protected static int Stat(string id) => Chat.GetVariableUIElement(id)!.GetCurrentValue();

    /// <summary>Fields are written "CASH=-5".</summary>
    protected static Line Say(string text, params string[] fields) => new(Wren, text, ["ENTRY-BG=actor", .. fields]);

    protected static Line Answer(string text, params string[] fields) =>
        new(Hero, text, ["ENTRY-BG=actor", $"Menu Text={text}", .. fields]);

    protected static Line[] Chatter(int count) => [.. Enumerable.Range(1, count).Select(number => Say($"Line {number}"))];

    protected static Vector2 CentreOf(Component item) => item.Owner.Require<UiRect>().ScreenRect.Centre;

    /// <summary>The entries count from 1. Answers in a row make a menu, and meet again at the line after them.</summary>
    protected string Talk(params Line[] lines)
    {
        // The first conversation is 9001 with the title TEST1, the second 9002 with TEST2; entry
        // ids start over at 1 in each.
        var id = 9000 + ++_conversations;
        var entries = lines.Select((line, index) => line.ToEntry(id, index + 1)).ToList();
        for (var i = 0; i < entries.Count; i++)
        {
            // An answer skips the answers beside it; other lines skip nothing. With Well?, One,
            // Two, Good: entry 1 links to 2 and 3, entries 2 and 3 both link to 4, and 4 links
            // nowhere, which ends the conversation.
            var after = entries.Skip(i + 1).SkipWhile(next => IsAnswer(entries[i]) && IsAnswer(next)).ToList();
            var ways = after.Count > 0 && IsAnswer(after[0]) ? after.TakeWhile(IsAnswer) : after.Take(1);
            entries[i].Links.AddRange(ways.Select(way => new Link(id, i + 1, id, way.Id)));
        }

        var title = $"TEST{_conversations}";
        Dialogue.AddDatabase(new DialogueDatabase { Conversations = [new Conversation { Id = id, Title = title, Entries = entries }] });
        Dialogue.Start(title, entryId: 1);
        return title;
    }

    protected void Continue(int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            // Goes past the button, so no ButtonRest is needed between lines.
            Chat.AdvanceConversation();
            Game.Step();
        }
    }

    protected int Logged(string text) => _play.Logged(text);

    protected double SecondsUntil(Func<bool> condition)
    {
        var start = GameClock.RealNow;
        Game.StepUntil(condition);
        return GameClock.RealNow - start;
    }

    private static bool IsAnswer(DialogueEntry entry) => entry.MenuText.Length > 0;

    protected sealed record Line(int Actor, string Text, params string[] Fields)
    {
        /// <summary>
        /// Splits at the first "=" only, so a value may hold more of them. A field without one
        /// would throw at pair[1].
        /// </summary>
        public DialogueEntry ToEntry(int conversationId, int id) => new()
        {
            Id = id,
            ConversationId = conversationId,
            ActorId = Actor,
            Fields = [new(DialogueEntry.DialogueTextField, Text), .. Fields.Select(field =>
                field.Split('=', 2)).Select(pair => new Field(pair[0], pair[1]))],
        };
    }
}
