/*
 * Gives dialogue tests a started game, a database and one list, Heard, into which lines, menus,
 * picks, ends, Lua notes and hook calls are written as they happen. A test adds entries, starts
 * the conversation and compares Story with the expected sequence. Disposing the test ends its
 * game.
 */
using Engine.Conversations;
using Engine.Documents;
using Engine.Hosting;
using Engine.Objects;
using Engine.Testing;

namespace Engine.Tests.Conversations;

/// <summary>A session with one conversation, "Talk", that a test writes entry by entry, and a record of what a screen hears.</summary>
public abstract class DialogueTest : IDisposable
{
    protected const int Wren = 3;
    protected const int You = 2;

    protected DialogueTest(GameSetup? setup = null)
    {
        Game = GameHarness.Start(setup);
        Database =
            new() { Actors = [Actor.Named(You, "You"), Actor.Named(Wren, "Wren")], Conversations = [new() { Id = 7, Title = "Talk" }] };
        Dialogue.AddDatabase(Database);
        // The class implements no screen interface. Its private OnConversation methods are found
        // by name, so a renamed one would no longer be heard.
        Dialogue.AddScreen(this);
        Dialogue.ResponseSelected += response => Heard.Add($"picked {response.Destination.Id}");
        Lua.Register("Note", (string text) => Heard.Add(text));
        Hooks = new SceneObject("Hooks").Add<TestHooks>();
        // Tests append handlers with +=, and those run after Heard.Add, so a call is recorded even
        // when a later handler throws.
        Hooks.Called = Heard.Add;
    }

    protected GameHarness Game { get; }

    protected DialogueDatabase Database { get; }

    protected TestHooks Hooks { get; }

    protected List<string> Heard { get; } = [];

    protected string Story => string.Join(", ", Heard);

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// The target is looked up when the call is built, not when it runs, so a TestHooks must exist
    /// by then.
    /// </summary>
    protected static BoundCall Hook(string text) =>
        new(ThingRef.To(Finder.First<TestHooks>()), nameof(TestHooks.Call), ArgumentMode.Text, text);

    /// <summary>Entry 0 is the root; an entry of actor 0 is a group. The hero's entries get a button.</summary>
    protected DialogueEntry Add(int id, int actor, params int[] links)
    {
        // Links may name entries that are added later or not at all. Both ends lie in conversation
        // 7, so Add(1, Wren, 2) links 7:1 to 7:2.
        var entry = new DialogueEntry
        {
            Id = id,
            ConversationId = 7,
            ActorId = actor,
            IsRoot = id == 0,
            IsGroup = id != 0 && actor == 0,
            Links = [.. links.Select(next => new Link(7, id, 7, next))],
            Fields =
                [new(DialogueEntry.DialogueTextField, $"Line {id}"), new(DialogueEntry.MenuTextField, actor == You ? $"Answer {id}" : "")],
        };
        Database.Conversations[0].Entries.Add(entry);
        return entry;
    }

    private void OnConversationLine(DialogueLine line) => Heard.Add($"line {line.Entry.Id}");

    private void OnConversationResponseMenu(Response[] responses) =>
        Heard.Add($"menu {string.Join('/', responses.Select(response => response.Destination.Id))}");

    private void OnConversationEnd() => Heard.Add("end");
}

public sealed class TestHooks : Component
{
    [NotAuthored]
    public Action<string>? Called { get; set; }

    public void Call(string text) => Called?.Invoke(text);
}
