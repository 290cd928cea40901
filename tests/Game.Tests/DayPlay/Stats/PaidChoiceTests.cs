/*
 * Checks answers that cost power, gems or a video, and the offers that open when the player can't
 * pay. Most tests write a small conversation with ScriptedChat, set the balances with Give before
 * the answer is tapped, and then compare balances, open panels and Dialogue.IsMenuOpen, which
 * stays true as long as no answer has gone through. Others cover the daily record of paid gem
 * answers, the price table that DiamondChoiceLoader lays over dialogue entries, and the Lua
 * functions for prices.
 */
using Engine.Conversations;
using Engine.Inputs;
using Engine.Objects;
using Engine.Storage;
using Engine.Ui;
using Engine.Ui.Widgets;
using Game.Base.Back;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.DayPlay.Choices;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;
using static Game.Tests.DayPlay.Stats.ScriptedChat;

namespace Game.Tests.DayPlay.Stats;

public sealed class PaidChoiceTests
{
    /// <summary>
    /// A price is two fields: the PAID_BY flag marks the answer as paid, and the negative stat
    /// change holds the amount.
    /// </summary>
    private const string PowerAnswer = "PAID_BY_POWER=true POWER=-50";
    private const string GemAnswer = "PAID_BY_DIAMOND=true DIAMOND=-15";

    private static RewardedVideoPanel Panel => ScriptRegistry.Current.rewardedVideoPanel;

    /// <summary>
    /// The answer costs 50 and the player has 30, so 20 is missing. A refill must end on exactly
    /// 50, and by gems it costs one of the three, even after a double tap.
    /// </summary>
    [Theory]
    [InlineData("RefillByVideo", 3)]
    [InlineData("RefillByGem", 2)]
    public void A_refill_gives_exactly_what_is_missing_however_often_it_is_tapped(string offer, int gemsLeft)
    {
        using var chat = new ScriptedChat();
        Give(StatId.Power, 30);
        Give(StatId.Gems, 3);
        chat.Ask(PowerAnswer);

        chat.Game.Tap("Dressing");
        chat.Game.Wait(0.6);
        Assert.True(chat.Game.Shows("Not enough power") && chat.Game.Shows("+20 Free"));
        // The position is taken while the panel is open, so the second tap lands on the same spot
        // even if the first has already closed the panel.
        var button = chat.Game.Find<UiRect>(offer).ScreenRect.Centre;
        chat.Game.TapAt(button);
        chat.Game.TapAt(button);
        chat.Game.Wait(0.6);
        Assert.Equal((50, gemsLeft, true), (Value(StatId.Power), Value(StatId.Gems), Dialogue.IsMenuOpen));
        Assert.Equal(offer == "RefillByVideo", chat.Play.Journalled("notenoughPOWER") > 0);

        // The refill leaves the menu open and doesn't answer for the player; only this tap spends
        // the 50 and moves the conversation on.
        chat.Game.Tap("Dressing");
        Assert.Equal((0, false), (Value(StatId.Power), Dialogue.IsMenuOpen));
    }

    [Fact]
    public void Without_gems_the_refill_leads_to_the_gem_offer_and_the_back_key_leads_to_the_menu()
    {
        using var chat = new ScriptedChat();
        Give(StatId.Power, 30);
        Give(StatId.Gems, 0);
        chat.Ask(PowerAnswer);

        chat.Game.Tap("Dressing");
        chat.Game.Wait(0.6);
        chat.Game.Tap("RefillByGem");
        chat.Game.Wait(0.6);
        // The gem offer replaces the refill panel, and power stays at 30 because nothing was paid.
        Assert.Equal((false, true, 30), (Panel.rvPanel.isOpen, Panel.diamondIAPScreen.isOpen, Value(StatId.Power)));

        // The video brings 10 gems, and Escape closes only the offer. The free answer can then be
        // tapped, which shows that no panel covers the menu any more.
        chat.Game.Tap("GemsByVideo");
        chat.Game.Key(Key.Escape);
        chat.Game.Wait(0.6);
        chat.Game.Tap("Response 2");
        Assert.Equal((10, false, false), (Value(StatId.Gems), Panel.diamondIAPScreen.isOpen, Dialogue.IsMenuOpen));
    }

    [Fact]
    public void A_gem_answer_is_charged_once_a_day_and_then_needs_no_gems()
    {
        using var chat = new ScriptedChat();
        Give(StatId.Gems, 15);
        chat.Ask(GemAnswer);
        chat.Game.Tap("Dressing");
        // The record holds the story, the day, and the conversation and entry ids. 901 is the
        // first id that ScriptedChat gives out, and 41 is FirstAnswerId.
        Assert.Equal((0, "Marvane|3|901:41"), (Value(StatId.Gems), Preferences.GetString("DAY_GEM_CHARGED_CHOICES")));

        chat.AskAgain();
        chat.Game.Tap("Dressing");
        Assert.Equal((false, 1), (Dialogue.IsMenuOpen, chat.Play.Logged("15 gems already paid")));

        // The record counts for its own day only. On another day the same answer costs gems again,
        // and with a balance of 0 the menu stays and the gem offer opens.
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 31);
        chat.AskAgain();
        chat.Game.Tap("Dressing");
        chat.Game.Wait(0.6);
        Assert.True(Dialogue.IsMenuOpen && Panel.diamondIAPScreen.isOpen);
    }

    [Fact]
    public void A_gem_loss_after_a_free_answer_is_charged_and_not_recorded()
    {
        using var chat = new ScriptedChat();
        Give(StatId.Gems, 15);
        // Reports a gem answer whose charge never follows. The free answer must clear that state,
        // or the later loss of 2 would be taken for the price and recorded. 15 - 2 leaves 13.
        DayChargeLedger.OnChoiceSelected(new DialogueEntry { Id = 5 }, paidByDiamond: true);
        chat.Ask(GemAnswer);

        chat.Game.Tap("Response 2");
        chat.Say("Narrator", "A pickpocket.", "DIAMOND=-2");

        Assert.Equal((13, false), (Value(StatId.Gems), Preferences.HasKey("DAY_GEM_CHARGED_CHOICES")));
    }

    [Fact]
    public void A_video_that_ends_late_does_not_answer_the_next_menu()
    {
        using var chat = new ScriptedChat();
        chat.Ask("PAID_BY_RVS=true");

        // The next menu is asked for with no frame in between, so the video is still pending then.
        // Ask lets a second pass, and a late callback that answered whatever menu is open would
        // close this one.
        chat.Game.Find<Button>("Dressing").Click.Invoke();
        chat.Ask(GemAnswer);

        Assert.True(Dialogue.IsMenuOpen);
    }

    [Fact]
    public void An_answer_can_show_what_it_would_change()
    {
        using var chat = new ScriptedChat();
        chat.Ask("");
        var answer = chat.Game.Find<ResponseButton>("Response 1");

        answer.UpdateFields(Fields("", "CASH=-5 HP=0 POWER=2 love=3"));
        // A change of 0 gets no badge, nor does a field without a matching badge, such as love.
        // The order is that of parameterUIElements, not that of the fields.
        Assert.Equal([StatId.Power, StatId.Cash], ShownBadges());

        ScriptRegistry.Current.textGameController.ResetResponseButtons();
        Assert.Empty(ShownBadges());

        IEnumerable<string> ShownBadges() => answer.parameterUIElements.Where(badge => badge.Owner.ActiveInTree).Select(badge => badge.id);
    }

    [Fact]
    public void An_answer_keeps_its_height_when_its_price_appears()
    {
        using var chat = new ScriptedChat();
        var title = chat.Ask(PowerAnswer);
        Dialogue.Master.GetConversation(
            title)?.GetEntry(FirstAnswerId)?.Fields.Set("Menu Text", string.Concat(Enumerable.Repeat("Pay for it. ", 8)));
        // Started by hand because AskAgain waits a second, and the size is needed from the first
        // frame, before the price appears. The 96 characters make the text long enough to wrap, so
        // a narrower label would show up as another line.
        Dialogue.Start(title, entryId: 2);
        Dialogue.Continue();
        chat.Game.Step();
        var answer = chat.Game.Find<ResponseButton>("Response 1");
        var before = (answer.Owner.Require<UiRect>().Size, answer.rvDefaultTex.LineCount);

        chat.Game.Wait(1);

        Assert.Equal(before, (answer.Owner.Require<UiRect>().Size, answer.rvButtonTex.LineCount));
    }

    /// <summary>
    /// The bounds are shares of the authored size. Four letters fit unchanged, 200 stop at the
    /// floor of 0.4, and 24 must land between, clear of both ends. The short label takes the same
    /// size as the long one.
    /// </summary>
    [Theory]
    [InlineData(4, 1, 1)]
    [InlineData(24, 0.41, 0.9)]
    [InlineData(200, 0.4, 0.4)]
    public void Both_refill_labels_shrink_until_the_longer_fits(int letters, double least, double most)
    {
        using var chat = new ScriptedChat();
        var authored = Panel.reqText.Size;
        Panel.reqText.Text = new string('N', letters);
        Panel.reqTextByDiamond.Text = "+20";

        new ButtonLabelFitter().FitButtonLabels(
            (Panel.reqText, Panel.NotEnoughRVBtn), (Panel.reqTextByDiamond, Panel.NotEnoughRVBtnByDiamond));

        Assert.InRange(Panel.reqText.Size / authored, least - 0.001, most + 0.001);
        Assert.Equal(Panel.reqText.Size, Panel.reqTextByDiamond.Size);
    }

    [Fact]
    public void The_price_table_makes_an_answer_cost_gems()
    {
        using var chat = new ScriptedChat();
        Give(StatId.Gems, 20);
        var title = chat.Ask("");
        var loader = Finder.First<DiamondChoiceLoader>()!; // The main scene has one.
        // Only the first row can be applied: the second isn't marked as a diamond choice, and the
        // third names an entry that doesn't exist. That gives 1 of 3 patched, and 20 - 15 leaves 5
        // gems.
        DiamondChoiceEntry[] choices =
        [
            new() { entryId = FirstAnswerId, isDiamondChoice = true, diamondCost = 15 },
            new() { entryId = FirstAnswerId + 1, diamondCost = 3 },
            new() { entryId = 777, isDiamondChoice = true },
        ];
        loader.diamondDatabase = new() { conversations = [new() { conversationTitle = title, choices = [.. choices] }] };

        loader.LoadAndPatch();
        chat.AskAgain();
        chat.Game.Tap("Dressing");

        Assert.Equal(
            (5, 1, 1),
            (Value(StatId.Gems), chat.Play.Logged("Patched 1/3 diamond entries across 1"), chat.Play.Logged("Entry id 777 not found")));
    }

    [Fact]
    public void The_price_table_is_laid_over_the_text_that_the_server_sent()
    {
        using var play = Playthrough.AtHome(3);
        // A function rather than a variable, because creating the day may put other entry objects
        // into the master database; the check has to read the one that is there afterwards.
        DialogueEntry Entry() => Dialogue.Master.GetConversation("DAY03")!.GetEntry(162)!; // The day's handler names it.
        DiamondChoiceLoader.Instance?.diamondDatabase = new()
        {
            conversations = [new() { conversationTitle = "DAY03", choices = [new() { entryId = 162, isDiamondChoice = true, diamondCost = 15 }] }],
        };

        play.Game.Finish(LevelManager.Current.CreateDay());

        Assert.Equal((true, 15), (Entry().IsPaidBy(StatId.Gems), Entry().PriceIn(StatId.Gems)));
    }

    [Fact]
    public void An_offer_opens_again_after_its_panel_was_hidden_directly()
    {
        using var chat = new ScriptedChat();
        var offers = ScriptRegistry.Current.rewardedVideoPanel;
        (UIDialogueElement Panel, Action Open)[] screens =
            [(offers.diamondIAPScreen, offers.ShowDiamondIAP), (offers.rvPanel, () => offers.ShowRVPanel(StatId.Cash, 9999, 1))];

        // Going through the list twice opens each panel again after a direct Hide. The count must
        // return to 0 each time, or the back key would still be held by a panel that is gone.
        foreach (var (panel, open) in screens.Concat(screens))
        {
            open();
            chat.Game.Wait(1);
            Assert.True(panel.isOpen);

            panel.Hide();
            chat.Game.Wait(1);
            Assert.Equal(0, BackButtonManager.Instance?.OpenCount);
        }
    }

    [Fact]
    public void Scripts_check_and_take_the_price_of_the_running_conversations_entry()
    {
        using var chat = new ScriptedChat();
        Give(StatId.Gems, 10);
        chat.Ask("PAID_BY_DIAMOND=true DIAMOND=-11");
        // With 10 gems and a price of 11 the deduction takes nothing, rather than emptying the
        // balance. An id without an entry passes the check, as there is no price to hold against
        // it.
        Lua.Run("DeductDiamondCost(41)");
        Assert.Equal((false, true, 10), (Lua.IsTrue("CheckDiamondChoice(41)"), Lua.IsTrue("CheckDiamondChoice(999)"), Value(StatId.Gems)));

        // The fraction is dropped: 10.5 counts as 10, so 10 gems are enough and the deduction
        // leaves 0.
        chat.Ask("PAID_BY_DIAMOND=true DIAMOND=-10.5");
        Assert.True(Lua.IsTrue("CheckDiamondChoice(41.9)"));
        Lua.Run("DeductDiamondCost(41)");
        Assert.Equal(0, Value(StatId.Gems));
    }
}
