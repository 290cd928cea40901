/*
 * Checks how spoken lines are written to the player's preferences, read back and cleared.
 * SaveConversationData stores the conversation, the current entry and a numbered record for each
 * remembered line; LoadConversationData fills dialogueHistory from them, and StartSavedDialogue
 * then resumes the chat, so loading comes first. Records can also be written by hand here, to see
 * what the loader does with bad ones.
 */
using Engine.Conversations;
using Game.Base.Saves;
using Game.DayPlay.Chat;

namespace Game.Tests.DayPlay.Chat;

public sealed class HistoryTests : ChatTest
{
    private static SaveGameManager Saves => SaveGameManager.Current;

    [Fact]
    public void Each_spoken_line_is_saved_once_in_the_stored_form()
    {
        var title =
            Talk(Say("Rent.", "DAY=5", "HP=-1", "POWER=2", "CASH=-3", "DIAMOND=4", "REPUTATION=5"), new Line(Stage, "A step"), Say("Bye."));
        Continue(2);
        // Speaks entry 1 a second time. The history must still count two: "Rent." once and "Bye.",
        // without the stage line.
        Dialogue.Start(title, entryId: 1);
        Saves.SaveConversationData();

        Assert.Equal(title, RuravPlayerPrefs.GetString("CurrentConversationID"));
        Assert.Equal(1, RuravPlayerPrefs.GetInt("CurrentDialogueEntry"));
        Assert.Equal(2, RuravPlayerPrefs.GetInt("DialogueHistoryCount"));
        Assert.Equal(
            """{"entryId":1,"conversationId":9001,"actorId":4,"actorName":"Wren","dialogueText":"Rent.","backgroundType":"actor","day":5,"hp":-1,"power":2,"cash":-3,"diamond":4,"reputation":5,"isSpeechBubble":true}""",
            RuravPlayerPrefs.GetString("DialogueHistoryEntry_0"));

        Game.Wait(0.5);
        Assert.True(Game.Shows("Saved"));
        Game.Wait(1);
        Assert.False(Game.Shows("Saved"));
    }

    [Fact]
    public void A_resumed_chat_shows_its_badges_and_charges_nothing_again()
    {
        Talk(Say("Rent.", "CASH=-30", "DAY=5"), new Line(Narrator, "You find a coin.", "CASH=7"), Say("Bye.", "CASH=-5"), Say("Really."));
        Continue(2);
        Saves.SaveConversationData();
        // Read when -30, +7 and -5 have all been charged. The resumed chat stands on entry 3
        // again, so a second charge of its -5 would show.
        var cash = Stat("CASH");
        Dialogue.StopAll();

        Saves.LoadConversationData();
        Saves.StartSavedDialogue();
        Game.Wait(2);

        // As many bubbles as records: the resumed line is in the history already and must not get
        // a second one.
        Assert.Equal((3, cash, Saves.dialogueHistory.Count), (CurrentEntry, Stat("CASH"), Bubbles));
        Assert.All(["Rent.", "-30", "DAY 5", "You find a coin."], text => Assert.True(Game.Shows(text), text));
    }

    [Fact]
    public void Empty_and_damaged_records_are_left_out_and_cleared_with_the_rest()
    {
        // One empty, one that is not valid JSON, and one with only a text, which is enough to be
        // shown.
        string[] records = ["", "{broken", """{"dialogueText":"Hi"}"""];
        RuravPlayerPrefs.SetInt("DialogueHistoryCount", records.Length);
        for (var i = 0; i < records.Length; i++)
        {
            RuravPlayerPrefs.SetString($"DialogueHistoryEntry_{i}", records[i]);
        }

        Saves.LoadConversationData();
        Chat.RecreateDialogueHistory(Saves.dialogueHistory);
        Saves.StartSavedDialogue();
        // The constructor cleared the saved conversation, so there is history to show but nothing
        // to resume.
        Assert.Equal((1, 1), (Bubbles, Logged("No saved conversation ID found.")));

        Saves.ClearSavedConversationData();
        // Record 2 must go although only one record survived loading, so clearing cannot go by the
        // number of loaded lines.
        Assert.False(RuravPlayerPrefs.HasKey("DialogueHistoryEntry_2") || RuravPlayerPrefs.HasKey("DialogueHistoryCount"));
    }
}
