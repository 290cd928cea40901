/*
 * Checks the messages and fallbacks that help authors find gaps in their content: links of a
 * question with their prices, a count of voiced lines, packaged text written to the log, and
 * portraits missing for a day. The tests call the game's methods directly in an empty scene and
 * read the harness's log, where errors are counted apart from plain lines.
 */
using Engine.Conversations;
using Engine.Objects;
using Engine.Testing;
using Game.DayPlay.Choices;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Kestrum.Advertisements.AlMax;
using Simulation;

namespace Game.Tests.DayPlay.Import;

/// <summary>What tells authors why a line is silent, or that a price or a portrait is missing.</summary>
public sealed class AuthorAidTests
{
    [Fact]
    public void The_ways_on_from_a_question_are_listed_and_priced()
    {
        using var game = Start();
        var pay = Line(2, "Pay");
        // The second link leads to entry 77, which is in no conversation here; the walk over the
        // links must get past it.
        DialogueEntry question = new() { Id = 1, ConversationId = 900, Links = [new(900, 1, 900, 2), new(900, 1, 900, 77)] };
        Dialogue.AddDatabase(new() { Conversations = [new() { Id = 900, Title = "TEST", Entries = [question, pay] }] });

        new SceneObject("Prices") { ActiveSelf = false }.Add<DiamondChoiceLoader>().GetNodeLinks(question, 15);

        // GetNodeLinks stores the price it is given in the linked entry, which is why 15 is read
        // back from the master database and not from a return value.
        Assert.Equal(15, Dialogue.Master.GetEntry(question.Links[0])?.Fields.Whole("DIAMOND"));
        Assert.Single(game.Log, line => line.Text == "Links to Node ID: 2 | Text: 'Pay'");
    }

    [Fact]
    public void Voiced_lines_are_counted()
    {
        using var game = Start();
        // Three entries give a count of 2, because entry 0, without text, is left out even though
        // it has an Audio command. Of the others, Hello has a sequence and Bye has none.
        DialogueEntry[] lines = [Line(0, "", "Audio(start)"), Line(1, "Hello", "AudioWait(hello)"), Line(2, "Bye")];

        LevelManager.VoiceOverDebug_DumpSequences(new() { Conversations = [new() { Title = "TEST", Entries = [.. lines] }] }, "TEST");
        Assert.Single(game.Log, line => line.Text == "[VoiceOver] RESULT: 2 lines, 1 WITH audio sequence, 1 without.");
        Assert.Single(game.Log, line => line.Text == "[VoiceOver] conv 'TEST' entry 1  Sequence=\"AudioWait(hello)\"");
        Assert.Empty(game.Errors);

        LevelManager.VoiceOverDebug_DumpSequences(new(), "TEST");
        Assert.Equal(["[VoiceOver] db has NO conversations"], game.Errors.Select(line => line.Text));
    }

    /// <summary>
    /// An empty name is logged without an error, an unknown one is logged by name with an error,
    /// and an existing resource is logged by its content, which starts with a bracket.
    /// </summary>
    [Theory]
    [InlineData("", "RC List - Empty", 0)]
    [InlineData("no such text", "RC List jsonContent - Empty no such text", 1)]
    [InlineData(AlMaxAdapterVersionInfo.ResourcePath, "RC List - [", 0)]
    public void A_packaged_text_can_be_read_in_the_log(string file, string logged, int errors)
    {
        using var game = Start();

        LevelManager.AssignDataFromJson(file);

        Assert.StartsWith(logged, game.Log[^1].Text, StringComparison.Ordinal);
        Assert.Equal(errors, game.Errors.Count);
    }

    /// <summary>
    /// The table lists days 20 to 30 before 1 to 10, so the lookup cannot lean on its order. Day 15
    /// falls in the gap and gets the range that ended last before it, 1 to 10; day 120 gets 20 to
    /// 30. Both report one error.
    /// </summary>
    [Theory]
    [InlineData(3, 1, 0)]
    [InlineData(15, 1, 1)]
    [InlineData(120, 20, 1)]
    public void A_day_without_portraits_keeps_the_earlier_ones_and_the_gap_is_reported(int day, int firstDay, int errors)
    {
        using var game = Start();
        PlayerActorImages_SO table = new()
        {
            playerActorImages = [new() { minLevel = 20, maxLevel = 30 }, new() { minLevel = 1, maxLevel = 10 }],
        };

        Assert.Equal(firstDay, table.GetActorImages(day)?.minLevel);
        Assert.Equal(errors, game.Errors.Count);
    }

    private static DialogueEntry Line(int id, string text, string sequence = "") => new()
    {
        Id = id,
        ConversationId = 900,
        Fields = [new(DialogueEntry.DialogueTextField, text), new(DialogueEntry.SequenceField, sequence)],
    };

    private static GameHarness Start() => GameHarness.StartScene("<scene/>", WholeGame.Setup);
}
