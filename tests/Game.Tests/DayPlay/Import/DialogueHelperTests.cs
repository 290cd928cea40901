/*
 * Checks the import of a downloaded day into a packaged one: what is replaced or kept, how damaged
 * input ends, and which calls named in the content may run. The constructor mounts a small
 * packaged day and registers a clone of it; Fetch serves a chosen reply through the real download
 * path, while some tests hand the text straight to ExecuteImport. Results are read from the clone,
 * the log and DoorBell, a component that records the calls reaching it.
 */
using System.Net;
using Engine.Conversations;
using Engine.Documents;
using Engine.Loading;
using Engine.Net;
using Engine.Numerics;
using Engine.Objects;
using Engine.Testing;
using Game.DayPlay.Import;

namespace Game.Tests.DayPlay.Import;

public sealed class DialogueHelperTests : IDisposable
{
    /// <summary>
    /// The host has to match the name that Fetch enters in HostMap.
    /// </summary>
    private const string Url = "https://story.invalid/DAY01.json";
    private const string ImportError = "[JSON Importer] Error importing dialogue database: ";

    /// <summary>
    /// Entry 5 carries both a text and a scene event that rings the door, so a test can tell
    /// whether the two survive a failed import.
    /// </summary>
    private const string PackagedDay = """
        { "actors": [{ "id": 4, "name": "Wren" }],
          "conversations": [{ "id": 1, "title": "DAY01", "actorName": "Wren", "conversantName": "Wren", "dialogueEntries": [
            { "id": 5, "actorName": "Wren", "conversantName": "Wren", "dialogueText": "Packaged", "sceneEventGuid": "packaged" }] }],
          "sceneEvents": [{ "guid": "packaged", "onExecuteCalls": [{ "methodName": "Ring", "targetType": "DoorBell", "targetName": "Door" }] }] }
        """;

    /// <summary>
    /// The test's own assembly is listed too, because imported calls name DoorBell by its type.
    /// </summary>
    private readonly GameHarness _game = GameHarness.Start(new()
    {
        Assemblies = [typeof(DialogueHelper).Assembly, typeof(DoorBell).Assembly],
        RunsStartStages = false,
    });

    private readonly DialogueDatabase _day;

    public DialogueHelperTests()
    {
        Assets.Mount(AssetSource.FromTexts(("story/DAY01.dialogue", PackagedDay)));
        _day = Assets.Require<DialogueDatabase>("story/DAY01").Clone();
        Dialogue.AddDatabase(_day);
    }

    /// <summary>
    /// Rows hold the status, the body and the start of the expected error. A 500 fails even with a
    /// valid body. Cutting six characters removes the four closing brackets and the end of the
    /// entry, so that text stops right after the id's colon. A text of 4001 characters, 4097
    /// entries and 5000 nested brackets under an unknown key must be refused as well.
    /// </summary>
    public static TheoryData<int, string, string> Damaged => new()
    {
        { 404, "Gone", $"URL not found (404): {Url}" },
        { 500, Day(""), "Failed to fetch JSON: " },
        { 200, "", "Downloaded data is empty" },
        { 200, "\uFEFF", "JSON content is empty after encoding" },
        { 200, "null", "Error Failed to deserialize JSON. Check file structure. OK" },
        { 200, """{"conversations":null}""", "Error Failed to deserialize JSON. Check file structure. OK" },
        { 200, "<html>", ImportError },
        { 200, Day("""{"id":5}""")[..^6], ImportError },
        { 200, Day("""{"id":"five"}"""), ImportError },
        { 200, Day("""{"id":5},null"""), ImportError },
        { 200, Day("""{"id":5},{"id":6,"outgoingLinks":[null]}"""), ImportError },
        { 200, Day("""{"id":5,"customFields":[null]}"""), ImportError },
        { 200, Day($$"""{"id":5,"dialogueText":"{{new string('x', 4001)}}"}"""), ImportError },
        { 200, Day(string.Join(',', Enumerable.Repeat("{}", 4097))), ImportError },
        { 200, $$"""{"other":{{new string('[', 5000)}}""", ImportError },
    };

    /// <summary>
    /// Looked up on each use, so it stays right even if an import puts another object in the list.
    /// </summary>
    private Conversation Conversation => _day.Conversations[0];

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Damaged), DisableDiscoveryEnumeration = true)]
    public void After_a_failed_download_or_a_damaged_file_the_day_plays_as_packaged(int status, string body, string error)
    {
        // The door must exist before the conversation starts, as its Ring shows that the packaged
        // event still hangs on entry 5.
        var bell = new SceneObject("Door").Add<DoorBell>();

        Fetch(status, body);
        Dialogue.Start("DAY01", entryId: 5);

        Assert.StartsWith(error, Assert.Single(_game.Errors).Text, StringComparison.Ordinal);
        Assert.Equal("Packaged", Dialogue.CurrentState?.Line.Text);
        Assert.Equal(["Ring"], bell.Calls);
    }

    [Fact]
    public void An_endless_download_is_broken_off()
    {
        // 20 shifted left by 20 is 20,971,520 characters. The reported code is 0 although the
        // server answers 200.
        Fetch(200, new string(' ', 20 << 20));

        Assert.Equal("Failed to fetch JSON: The file is too long | ResponseCode: 0", Assert.Single(_game.Errors).Text);
    }

    [Fact]
    public void A_downloaded_conversation_replaces_the_entries_and_keeps_the_other_fields()
    {
        Conversation.Fields.Set("Kept", "yes");

        // Covers the lenient reading of entries: an upper-case ID, an unknown key, missing names
        // and positions, and a custom Menu Text that wins over menuText. Of the field types, 4 and
        // Number are understood, while number in lower case and 9 fall back to text. DAY and Day
        // stay two fields.
        Fetch(200, Day($$"""
            { "ID": 7, "actorName": "Bea", "dialogueText": "{{new string('a', 41)}}", "menuText": "Old", "sceneEventGuid": "g", "unknown": 1,
              "customFields": [{ "title": "Menu Text", "value": "New", "type": "4" }, { "title": "HP", "value": "-5", "type": "number" },
                               { "title": "DAY", "value": "2", "type": "Number" }, { "title": "Day", "value": "1", "type": "9" }],
              "outgoingLinks": [{ "destinationConversationID": 1, "destinationDialogueID": 8, "isConnector": true }] },
            { "id": 8, "actorName": "Bea", "conversantName": "Wren", "canvasX": 3, "canvasHeight": 4 }
            """));

        // The download has no entry 0, so the import adds the START entry itself.
        Assert.Equal([0, 7, 8], Conversation.Entries.Select(entry => entry.Id));
        Assert.Equal(("Fresh", "yes"), (Conversation.Description, Conversation.Fields.Text("Kept")));
        // Wren keeps id 4 and new actors count on from there. Missing names share one actor called
        // Actor, with id 5, and Bea gets 6.
        Assert.Equal(["4 Wren", "5 Actor", "6 Bea"], _day.Actors.Select(actor => $"{actor.Id} {actor.DisplayName}"));
        // Given values stay and the rest is filled in: entry 8 keeps x 3 and height 4 but gets
        // width 160. The default y is 140 for the first downloaded entry and 160 for the second.
        Assert.Equal(
            [new(160, 30, 160, 30), new(140, 140, 160, 30), new Rect(3, 160, 160, 4)],
            Conversation.Entries.Select(entry => entry.CanvasRect));
        Assert.True(Conversation.Entries[0] is { IsRoot: true, Title: "START", DialogueText: "START" });
        var line = Conversation.Entries[1];
        // The text of 41 characters gives a title cut to 40. The link names no origin, so both
        // origin ids are 0.
        Assert.Equal((40, 6, 5, new Link(0, 0, 1, 8, true)), (line.Title.Length, line.ActorId, line.ConversantId, line.Links.Single()));
        Assert.Equal(
            [
                new("Menu Text", "New", FieldType.Localization), new("Sequence", ""), new("HP", "-5"),
                new("DAY", "2", FieldType.Number), new("Day", "1"), new Field("EventGuid", "g"),
            ],
            line.Fields.Skip(1));
        Assert.Equal(
            ["RC database :1", "Success, Successfully imported 1 conversations into DAY01(Clone)., OK"],
            _game.Log.TakeLast(2).Select(logged => logged.Text));
        // The mounted asset still has its packaged entry, which shows that the import touched the
        // clone alone.
        Assert.Equal([0, 5], Assets.Require<DialogueDatabase>("story/DAY01").Conversations[0].Entries.Select(entry => entry.Id));
    }

    /// <summary>
    /// An import is not undone as a whole. Conversation 2 is in before the null entry in 3 stops
    /// the work, so 4 is not reached, and neither are the scene events, which come after the
    /// conversations.
    /// </summary>
    [Fact]
    public void A_damaged_conversation_ends_the_import_and_those_before_it_stay()
    {
        DialogueHelper.ExecuteImport(_day, """
            { "conversations": [{ "id": 2 }, { "id": 3, "dialogueEntries": [{ "id": 1 }, null] }, { "id": 4 }], "sceneEvents": [{ "guid": "g" }] }
            """);

        Assert.Equal([1, 2], _day.Conversations.Select(conversation => conversation.Id));
        Assert.Null(Finder.First<SceneEventHolder>());
        Assert.True(_game.Log[^1].IsError);
    }

    [Fact]
    public void The_first_scene_event_of_a_key_stays()
    {
        // The empty call binds nothing, and the null breaks off the list, so Lost is not reached.
        // First stays bound, and the event still counts as restored.
        DialogueHelper.ExecuteImport(
            _day,
            """{ "sceneEvents": [{ "guid": "a", "onExecuteCalls": [{ "methodName": "First" }, {}, null, { "methodName": "Lost" }] }] }""");
        // Key a is taken and the empty key is skipped, so b is the one entry restored here. That
        // makes two log lines that say 1.
        DialogueHelper.ExecuteImport(
            _day,
            """{ "sceneEvents": [{ "guid": "a", "onExecuteCalls": [{ "methodName": "Second" }] }, { "guid": "" }, { "guid": "b" }] }""");

        var events = Finder.All<SceneEventHolder>().Single().Events;
        Assert.Equal(["a", "b"], events.Keys);
        Assert.Equal("First", events["a"].Bound.Single().Method);
        Assert.Equal(2, _game.Log.Count(line => line.Text == "[DialogueHelper] Restored 1 scene event entries with persistent call data."));
        Assert.Single(_game.Log, line =>
            line.Text.StartsWith("[DialogueHelper] Failed to restore persistent calls: ", StringComparison.Ordinal));
    }

    /// <summary>
    /// The mode picks the argument, and with it the overload of Take: 2 the object, 3 the whole
    /// number, 4 the fraction, 5 the text, 6 the flag. An unreadable mode calls without an
    /// argument, and a type's namespace need not match. Rows with null must be refused: a method
    /// without ContentHook, a pattern, a property setter, a type that offers no hook, or an unknown
    /// type.
    /// </summary>
    [Theory]
    [InlineData("DoorBell", "Ring", "letters", "Ring")]
    [InlineData("Elsewhere.DoorBell", "Ring", "1", "Ring")]
    [InlineData("DoorBell", "Take", "2", "Bell")]
    [InlineData("DoorBell", "Take", "3", "3")]
    [InlineData("DoorBell", "Take", "4", "number 0.5")]
    [InlineData("DoorBell", "Take", "5", "text ")]
    [InlineData("DoorBell", "Take", "6", "flag True")]
    [InlineData("DoorBell", "Unlock", "1", null)]
    [InlineData("DoorBell", "Rin*", "1", null)]
    [InlineData("DoorBell", "set_On", "6", null)]
    [InlineData("SceneObject", "SetActive", "6", null)]
    [InlineData("", "SetActive", "6", null)]
    [InlineData("HandlerOfTomorrow", "Ring", "1", null)]
    public void A_call_finds_its_target_when_it_runs_and_reaches_only_hooks(string type, string method, string mode, string? expected)
    {
        _ = new SceneObject("Bell") { ActiveSelf = false };
        DialogueHelper.ExecuteImport(_day, Day($$"""
            { "id": 5, "onExecuteCalls": [
              { "methodName": "{{method}}", "targetType": "{{type}}", "targetName": "Door", "argumentMode": "{{mode}}",
                "argumentInt": 3, "argumentFloat": 0.5, "argumentBool": true, "argumentObjectName": "Bell" },
              { "methodName": "Take", "targetType": "DoorBell", "targetName": "Door", "argumentMode": "3", "argumentInt": 9 }] }
            """));
        // Created after the import and inactive, so the target must be looked up when the call
        // runs, and inactive objects must be found too.
        var bell = new SceneObject("Door") { ActiveSelf = false }.Add<DoorBell>();
        // The imported flag is true, so a setter or SetActive that got through would turn
        // something on, and the check below would see it.
        bell.On = false;

        Dialogue.Start("DAY01", entryId: 5);

        // The second call, with 9, arrives in both cases: a refused call must not stop those after
        // it.
        Assert.Equal(expected is null ? ["9"] : [expected, "9"], bell.Calls);
        Assert.False(bell.On || bell.Owner.ActiveSelf);
        Assert.Equal(expected is null, _game.Log[^1].Kind == Engine.Runtime.LogKind.Warning);
        Assert.True(Dialogue.WaitsForContinue);
    }

    /// <summary>
    /// Id and title are those of the packaged conversation, which makes the import replace it
    /// instead of adding another.
    /// </summary>
    private static string Day(string entries) =>
        $$"""{"conversations":[{"id":1,"title":"DAY01","description":"Fresh","dialogueEntries":[{{entries}}]}]}""";

    /// <summary>
    /// Returns after the import has run to its end, so callers can check results at once.
    /// </summary>
    private void Fetch(int status, string body)
    {
        HostMap.Add("story.invalid", new Server(status, body));
        _game.Finish(DialogueHelper.FetchAndImportFromUrl(_day, Url));
    }

    private sealed class Server(int status, string body) : IHttpDestination
    {
        public Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
            Task.FromResult(new HttpResponseMessage((HttpStatusCode)status) { Content = new StringContent(body) });
    }

    /// <summary>
    /// Overloads of Take record their argument in different forms, so the list shows which one was
    /// chosen. The fraction is written with the invariant culture to keep its decimal point on any
    /// machine.
    /// </summary>
    private sealed class DoorBell : Component
    {
        public List<string> Calls { get; } = [];

        [ContentHook]
        public void Ring() => Calls.Add("Ring");

        [ContentHook]
        public void Take(SceneObject thing) => Calls.Add(thing.Name);

        [ContentHook]
        public void Take(int whole) => Calls.Add($"{whole}");

        [ContentHook]
        public void Take(float number) => Calls.Add(FormattableString.Invariant($"number {number}"));

        [ContentHook]
        public void Take(string text) => Calls.Add($"text {text}");

        [ContentHook]
        public void Take(bool flag) => Calls.Add($"flag {flag}");

        /// <summary>
        /// Without ContentHook this method is out of reach for imported calls, as the Unlock row
        /// expects.
        /// </summary>
        public void Unlock() => Calls.Add("Unlock");
    }
}
