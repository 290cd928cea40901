/*
 * Serves an altered copy of a packaged day from the local backend and checks whether the game
 * takes it, refuses it or helps the player out of it. AtHomeWith reads the real file, lets Change
 * alter it according to the name of the case, and maps the result to the same path while the
 * playthrough is being arranged. Change puts ServerWords into one line whatever the case, so the
 * tests can tell from the loaded Day whether the server's file or the packaged one is in use.
 */
using Engine.Conversations;
using Engine.Runtime;
using Engine.Serialisation;
using Game.Base.Saves;
using Game.DayPlay.Import;
using Game.Tests.Support;
using Microsoft.AspNetCore.Http;
using Rig.Playing;
using Simulation.Backend;

namespace Game.Tests.Days;

/// <summary>The server has a well-formed file for the side story's first day, which is not what was packaged.</summary>
public sealed class ChangedDayTests
{
    private const string FilePath = "story/DadOravuz/DAY01.json";
    private const string ServerWords = "Fresh from the server.";

    [Theory]
    [InlineData("no entries")]
    [InlineData("another title")]
    [InlineData("another id")]
    [InlineData("no ending")]
    [InlineData("a dead end")]
    [InlineData("a circle")]
    public void A_file_without_a_road_to_the_end_is_refused_whole(string change)
    {
        using var play = AtHomeWith(change);

        Assert.Equal(1, play.Logged("[JSON Importer] Error"));
        // In the "no ending" and "no entries" cases the served file has no DayEnd() left, so this
        // entry can only come from the packaged day.
        Assert.Contains(Day.Entries, entry => entry.Script == "DayEnd()");
        Assert.DoesNotContain(Day.Entries, entry => entry.DialogueText == ServerWords);
    }

    [Theory]
    [InlineData("a condition that never holds", "does not come to its end")]
    [InlineData("a circle whose way out never opens", "does not come to its end")]
    [InlineData("the button withheld", "keeps the continue button")]
    [InlineData("the scene's entry dropped", "going on with the packaged text")]
    public void A_day_that_only_seems_to_end_still_reaches_its_card(string change, string rescue)
    {
        using var play = AtHomeWith(change);
        Assert.Contains(Day.Entries, entry => entry.DialogueText == ServerWords);

        play.Player.PlayToCard();
        // Each case has its own message, which must be logged exactly once; going on to the next
        // day then shows that the card reached this way is a working one.
        Assert.Equal(1, play.Logged(rescue));
        play.Player.GoToNextDay();
    }

    [Fact]
    public void An_entry_that_nobody_can_reach_does_no_harm()
    {
        using var play = AtHomeWith("a stray entry");

        Assert.Contains(Day.Entries, entry => entry.DialogueText == ServerWords);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void New_words_alone_are_taken_and_the_day_is_not_watched()
    {
        using var play = AtHomeWith("words");
        play.Player.PlayUntil(() => play.Game.Shows(ServerWords));
        // The conversation is cut off by hand and nothing replaces it. If the day were watched,
        // the 25 seconds would bring a rescue to the card; here the player must be left where he
        // is.
        Dialogue.StopAll();
        play.Game.Wait(25);

        Assert.False(Player.IsAtCard);
        Assert.Empty(play.Game.Errors);
    }

    private static Conversation Day =>
        Dialogue.Master.GetConversation("DAY01") ?? throw new InvalidOperationException("The day is not loaded.");

    private static Playthrough AtHomeWith(string change) => Playthrough.AtHome(1, Rurav.DadOravuz, () =>
    {
        var backend = Session.Find<LocalBackend>() ?? throw new InvalidOperationException("No backend runs.");
        // If the backend's folder has no such file, the bare path is read instead, which throws
        // when that is missing too.
        var file = Json.Read<ExportedDatabase>(File.ReadAllText(backend.Folder.Find(FilePath) ?? FilePath));
        Change(file?.conversations?[0] ?? throw new InvalidDataException(FilePath), change);
        // Written out once, before the mapping, so each request gets the same text.
        var json = Json.Write(file);
        backend.Map("changed", "/" + FilePath, context => context.Response.WriteAsync(json));
    });

    private static void Change(ExportedConversation day, string change)
    {
        var entries = (day.dialogueEntries ?? []).OfType<ExportedDialogueEntry>().ToList();
        // The third line that is not spoken by "You" and has more than 20 characters. ElementAt
        // throws if the day has fewer than three of them.
        var line = entries.Where(entry => entry.actorName != "You" && entry.dialogueText is { Length: > 20 }).ElementAt(2);
        var ending = entries.Single(entry => entry.userScript == "DayEnd()");
        // The entry that the chosen line leads to first. Single makes the setup fail loudly when
        // the packaged day no longer has exactly one such entry, so no case runs on a wrong
        // assumption.
        var next = entries.Single(entry => entry.id == line.outgoingLinks?[0]?.destinationDialogueID);
        // Leads back to the line itself. As the only link it closes a circle; beside a link whose
        // target has a false condition it makes a circle with an exit that is there but never
        // opens.
        var back = new ExportedLink { destinationConversationID = day.id, destinationDialogueID = line.id };
        line.dialogueText = ServerWords;
        switch (change)
        {
            case "no entries": day.dialogueEntries = []; break;
            case "another title": day.title = "DAY99"; break;
            case "another id": day.id++; break;
            case "no ending": ending.userScript = ""; break;
            case "a dead end": line.outgoingLinks = []; break;
            case "a stray entry": day.dialogueEntries = [.. entries, new() { id = 424242, dialogueText = "Cut." }]; break;
            case "a circle": line.outgoingLinks = [back]; break;
            // Other links are dropped, so the false condition on the next entry shuts the only
            // road. The links still lead to the end on paper, which is why the file is taken.
            case "a condition that never holds": (line.outgoingLinks, next.conditionsString) = ([line.outgoingLinks?[0]], "false"); break;
            case "a circle whose way out never opens": (line.outgoingLinks, next.conditionsString) =
                ([line.outgoingLinks?[0], back], "false"); break;
            case "the button withheld": line.onExecuteCalls = [Hook("CutScene_showEllipsis")]; break;
            // What is left is one line that runs DayEnd() itself and links nowhere: it has an
            // ending, but the entries that the packaged day had besides are gone.
            case "the scene's entry dropped": (day.dialogueEntries, line.userScript, line.outgoingLinks) = ([line], "DayEnd()", []); break;
        }
    }

    private static ExportedPersistentCall Hook(string method) =>
        new() { targetType = "SceneEvents_SO", targetName = "SceneEvents", methodName = method, argumentMode = "1" };
}
