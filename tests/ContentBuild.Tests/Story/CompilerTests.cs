/*
 * Tests the compiler that turns a day's script into a screenplay, and the story step around it.
 * Most tests take the sound script in Day, replace a piece of it and look for one fault by line
 * and message. The others compare line ids between two versions, check the project's own
 * recordings, or build a day, load it in a game and compare the packaged form with the served one.
 * The contract supplies the cast, sections and hooks that the scripts may use.
 */
using ContentBuild.Frame;
using ContentBuild.Story;
using Engine.Conversations;
using Engine.Documents;
using Engine.Loading;
using Engine.Testing;
using Game.DayPlay.Import;

namespace ContentBuild.Tests.Story;

public sealed class CompilerTests
{
    private const string Contract = """
        { "main": "Main", "start": { "CASH": 300 }, "cast": { "Player": 1, "You": 2, "Narrator": 3, "Wren": 4 },
          "portraits": { "Wren": ["portraits/young", "portraits/old"] }, "seasons": { "S1": 1, "S3": 3 },
          "targets": { "scene": { "type": "Till", "object": "SceneEvents", "methods": { "Pay": "int" } } },
          "days": { "DAY01": { "id": 1, "handler": "Handler", "start": 50, "entries": [50, 60], "waits": true, "clips": ["intro"],
                               "hooks": { "Ride": { "takes": "flag" }, "Leave": { "to": 60 } } } } }
        """;

    // A sound day. Line 9 is where the cases put their text.
    private static readonly string Day = $"""
        # Title
        == 50
        Morning. [DAY 1]
            @lua Variable["DAY"] = 1
        * Yes
        * No [PAID_BY_CASH 5]
        Wren: Listen. [voice]
        A hat. [IMG hat]
        HERE
        {string.Concat(Enumerable.Repeat("Well?\n* This\n* That\nOne.\nTwo.\nThree.\nFour.\nFive.\n", 5))}
        == 60
        Evening.
        END
        """;

    public static TheoryData<string, int, string> Lengths => new()
    {
        { new string('a', 191), 9, "191 characters; split the line" },
        { $"Ask.\n* {new string('a', 43)}\n* No", 10, "the button is too long" },
        { string.Concat(Enumerable.Repeat("More.\n", 64)), 1, "111 entries; a day has 45 to 110" },
    };

    [Theory]
    [InlineData("  Two blanks.", 9, "indent by four spaces")]
    [InlineData("\tA tab.", 9, "indent by four spaces")]
    [InlineData("    Stray.", 9, "nothing above this line can own it")]
    [InlineData("Mr. Nobody: Hello.", 9, "who is Mr. Nobody?")]
    [InlineData("Player: Hello.", 9, "actor Player never speaks")]
    [InlineData("Hello, <NAME>.", 9, "unknown <token>")]
    [InlineData("Hello. [voice]", 9, "hero and narrator are not recorded")]
    [InlineData("Hello. [HP 0]", 9, "cannot read the note 'HP 0'")]
    [InlineData("Hello. [HP 99999999999]", 9, "cannot read the note 'HP 99999999999'")]
    [InlineData("Hello. [PAID_BY_CASH 5]", 9, "cannot read the note 'PAID_BY_CASH 5'")]
    [InlineData("Hello. [set two words]", 9, "cannot read the note 'set two words'")]
    [InlineData("[IMG hat]", 9, "a picture needs a caption")]
    [InlineData("You: Maybe. [if brave]", 9, "a line with a condition must not be the hero's")]
    [InlineData("Maybe. [if 1 +]", 9, "this is not Lua")]
    [InlineData("Maybe. [if brave]\n* Yes\n* No", 10, "a menu needs a plain line right above it")]
    [InlineData("Ask.\n* Yes [HP 1\n* No", 10, "write an answer as")]
    [InlineData("Ask.\n* Only", 9, "a menu has two to four answers")]
    [InlineData("Ask.\n* Pay [PAID_BY_RVS]\n* Know [if brave]", 9, "one answer must be free for everybody")]
    [InlineData("Ask.\n* Yes [if a]\n* No [if not a]", 9, "every way on has a condition")]
    [InlineData("Ask.\n* Hello, <BABY>\n* No", 10, "a button shows only <DOGNAME>")]
    [InlineData("Ask.\n* Yes\n    == inner\n* No", 11, "a section cannot be indented")]
    [InlineData("== 50\nAgain.", 10, "two sections are called 50")]
    [InlineData("== 0\nRoot.", 10, "the number 0 belongs")]
    [InlineData("== maybe\nMaybe. [if brave]", 10, "a section must begin with a plain line")]
    [InlineData("== 7\nOne.\n== 07\nTwo.", 12, "two lines got one id")]
    [InlineData("-> nowhere", 9, "no section is called nowhere")]
    [InlineData("@day Leave\nSkipped.", 10, "nobody can reach this line")]
    [InlineData("Ask.\n* Stay\n    -> loop\n* Go\n    -> on\n== loop\nRound.\n-> loop\n== on", 10, "the day cannot end from here")]
    [InlineData("@clip intro", 9, "indent this under the line it belongs to")]
    [InlineData("    @clip outro", 9, "this day has no clip 'outro'")]
    [InlineData("    @day Fly", 9, "unknown stage direction '@day Fly'")]
    [InlineData("    @day Ride", 9, "Ride takes flag")]
    [InlineData("    @day Ride yes", 9, "Ride takes flag")]
    [InlineData("    @scene Pay lots", 9, "Pay takes int")]
    [InlineData("    @lua if then", 8, "this is not Lua")]
    [MemberData(nameof(Lengths))]
    public void A_faulty_line_is_reported_where_it_stands(string text, int line, string message) =>
        AssertFault(Day.Replace("HERE", text), line, message);

    [Theory]
    [InlineData("# Title", "", 1, "the chapter title (# ...) is missing")]
    [InlineData("== 50", "== 51", 1, "section 50 is missing")]
    [InlineData("== 60", "", 1, "section 60 is missing")]
    [InlineData("[DAY 1]", "[DAY 2]", 3, "the first line needs [DAY 1]")]
    [InlineData("Variable[\"DAY\"]", "Variable[\"Day\"]", 3, "the first line must set")]
    [InlineData("* Yes\n", "Wait.\n* Yes\n", 3, "begin with a question")]
    [InlineData("[voice]", "", 1, "no voice line")]
    [InlineData("[IMG hat]", "", 1, "no picture message")]
    [InlineData("* This\n* That", "This.\nThat.", 1, "1 menus; a day has 4 to 7")]
    [InlineData("END", "", 52, "the text stops here; write END or a jump")]
    public void What_a_day_lacks_is_reported(string part, string replacement, int line, string message) =>
        AssertFault(Day.Replace(part, replacement), line, message);

    [Fact]
    public void A_line_keeps_its_id_when_others_are_added_or_its_notes_change()
    {
        // A lookup and not a dictionary, because texts such as "One." occur five times.
        var before = Compile(Day).Play!.Beats.ToLookup(beat => beat.Text, beat => beat.Id);
        // One line gets a note, and a new line pushes everything below it down. Neither the notes
        // nor the position may enter into an id, or saved references such as the names of
        // recordings would lose their line.
        var after = Compile(Day.Replace("HERE", "HERE [HP 2]\nNew.")).Play!.Beats.ToLookup(beat => beat.Text, beat => beat.Id);

        Assert.All(before, ids => Assert.Equal(ids, after[ids.Key]));
        // Equal texts still need different ids.
        Assert.Equal(5, before["One."].Distinct().Count());
    }

    [Fact]
    public void Every_recording_belongs_to_a_line_and_so_ids_have_not_drifted()
    {
        var recordings = Directory.GetFiles(Path.Combine(ProjectFolders.Content, "vo"), "*.ogg", SearchOption.AllDirectories);

        Assert.NotEmpty(recordings);
        Assert.All(recordings, file =>
        {
            // A recording vo/a/b/c.ogg gives the key a/b/c, and the part before the last slash
            // picks the day's file. A recording directly in vo has no such part and would make
            // this throw.
            var key = Path.GetRelativePath(Path.Combine(ProjectFolders.Content, "vo"), file)[..^".ogg".Length].Replace('\\', '/');
            // The quotes around the name keep a shorter id from matching the beginning of a longer
            // one.
            Assert.Contains($"\"VO/{key}\"", Scripts.DayFiles[key[..key.LastIndexOf('/')]], StringComparison.Ordinal);
        });
    }

    [Fact]
    public void The_build_packages_and_serves_a_day_once_and_misses_a_picture_that_goes_away()
    {
        using var folder = new TemporaryFolder();
        var options = new BuildOptions(Path.Combine(folder.Path, "content"), Path.Combine(folder.Path, "out"));
        (string Path, string Text)[] sources =
            [("story/contract.json", Contract), ("story/Main/day01.chat", Day), ("gameChatImages/hat.jpg", ""), ("portraits/young.png", ""), ("portraits/old.png", "")];
        foreach (var (path, text) in sources)
        {
            var file = new FileInfo(Path.Combine(options.ContentFolder, path));
            file.Directory?.Create();
            File.WriteAllText(file.FullName, text);
        }

        // The pictures are empty files, so the step has to be content with their being there.
        Assert.Empty(Builder.Run(options, [new StoryStep()]).Problems);
        using (var game = GameHarness.Start(
            new() { DataFolder = options.DataFolder, Assemblies = [typeof(DialogueHelper).Assembly], RunsStartStages = false }))
        {
            var day = Assets.Require<DialogueDatabase>("story/Main/DAY01").Clone();
            // The values are copied out before the import, which changes the day in place. The
            // comparison below would otherwise hold the day against itself.
            var packaged = day.Conversations[0].Entries.ConvertAll(entry => (entry.Id, entry.ActorId, entry.DialogueText));
            DialogueHelper.ExecuteImport(day, File.ReadAllText(Path.Combine(options.ServerFolder, "story/Main/DAY01.json")));
            // The starting cash and the actors come from this shared database, so it must be added
            // before they are asked for.
            Dialogue.AddDatabase(Assets.Require<DialogueDatabase>("story/common"));

            Assert.Equal(packaged, day.Conversations[0].Entries.ConvertAll(entry => (entry.Id, entry.ActorId, entry.DialogueText)));
            Assert.Equal((300, 2), (Dialogue.Variables.GetInt("CASH"), Dialogue.Master.GetActor("Wren")?.PortraitNumber("S3")));
            Assert.Empty(game.Errors);
        }

        File.Delete(Path.Combine(options.ContentFolder, "gameChatImages/hat.jpg"));
        var again = Builder.Run(options, [new StoryStep()]);

        // The script hasn't changed, so no job may run, and still the missing picture must be
        // noticed. The check for it can't depend on compiling the day again.
        Assert.Empty(again.JobsRun);
        Assert.Equal([new Problem("content/story/Main/day01.chat", 8, "there is no picture gameChatImages/hat")], again.Problems);
    }

    /// <summary>
    /// Ride has the attribute but takes nothing where the contract wants a flag. Leave takes
    /// nothing, as it should, but lacks the attribute. Pay on Till satisfies the contract and goes
    /// unmentioned.
    /// </summary>
    [Fact]
    public void A_hook_that_the_game_would_refuse_is_reported() => Assert.Equal(
        ["Handler has no public [ContentHook] method Ride that takes flag", "Handler has no public [ContentHook] method Leave that takes none"],
        HookCheck.Faults(StoryContract.Parse(Contract), [typeof(Handler), typeof(Till)]));

    private static (Screenplay? Play, List<ScriptFault> Faults) Compile(string text) =>
        new StoryCompiler(StoryContract.Parse(Contract)).Compile("DAY01", text);

    /// <summary>
    /// One fault with this line and these words is enough; others may come with it, since a changed
    /// day often breaks more than one rule.
    /// </summary>
    private static void AssertFault(string text, int line, string message) =>
        Assert.Contains(Compile(text).Faults, fault => fault.Line == line && fault.Message.Contains(message, StringComparison.Ordinal));

    private sealed class Till
    {
        [ContentHook]
        public void Pay(int amount) => _ = amount;
    }

    /// <summary>
    /// Bears the name that the contract gives as the day's handler, and both of its methods are
    /// wrong on purpose for the hook test.
    /// </summary>
    private sealed class Handler
    {
        [ContentHook]
        public void Ride() { }

        public void Leave() { }
    }
}
