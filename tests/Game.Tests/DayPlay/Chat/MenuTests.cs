/*
 * Plays short scripted conversations and checks the answer menu: what a pick costs, when a tap may
 * pick, and what an open menu survives. A test starts a conversation with Talk, brings up the menu
 * with Continue or a tap, then drives the game by waiting and tapping. Results are read from state
 * shared by the whole game, such as the dialogue, the stats and the static currency values, so the
 * order of waits and taps matters.
 */
using Engine.Conversations;
using Engine.Inputs;
using Engine.Runtime;
using Game.Analytics;
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.Localisation;
using Game.Shell;

namespace Game.Tests.DayPlay.Chat;

public sealed class MenuTests : ChatTest
{
    [Theory]
    [InlineData(1, "free", 0, 3)]
    [InlineData(2, "diamond", 5, 6)]
    [InlineData(3, "power", 2, 3)]
    [InlineData(4, "rvs", 0, 3)]
    public void A_pick_is_charged_once_and_reported_with_its_price(int pick, string currency, int price, int keys)
    {
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 6);
        // Adding both stats serves the four rows at once, since a pick changes at most one of
        // them: the diamond row lowers the sum by 5, the power row by 2, the others by 0.
        var before = Stat("DIAMOND") + Stat("POWER");

        // Off and on again, the screen must still hear the pick, and only once.
        Chat.On = false;
        Chat.On = true;
        OpenMenu(
            Answer("Free"), Answer("Gems", "PAID_BY_DIAMOND=True", "DIAMOND=-5"),
            Answer("Power", "PAID_BY_POWER=true", "POWER=-2"), Answer("Video", "PAID_BY_RVS=true"));
        Game.Wait(ButtonRest);
        var place = CentreOf(Chat.responseDialogueRect.Buttons[pick - 1]);
        // Only the first of the three taps may count. A second charge would show in the sum, and a
        // second pick in the entry, the bubbles or the log count.
        for (var i = 0; i < 3; i++)
        {
            Game.TapAt(place);
        }

        Game.Wait(0.5);
        // The question is entry 1 and the answers follow it, so pick 3 lands on entry 4. The two
        // bubbles are the question and the chosen answer.
        Assert.Equal((1 + pick, 2), (CurrentEntry, Bubbles));
        Assert.Equal((currency, price), (TextGameUIController.currencyName, TextGameUIController.currencyAmount));
        Assert.Equal(before - price, Stat("DIAMOND") + Stat("POWER"));
        Assert.Equal(1, Logged($"Amount To Add = {keys}"));

        // The video answer counts as paid although its price is 0. Sending the event clears the
        // flag, so the flag has to be read first.
        Assert.Equal(pick > 1, TextGameUIController.isPaidChoice);
        App.Current.GetController<GAAnalyticsController>()?.ChoicesSelectedEvent_Firebase("marvane", 6, "1", "1", currency, price);
        Assert.False(TextGameUIController.isPaidChoice);
    }

    /// <summary>
    /// Taps 2.5 seconds apart still count as one run, while a rest of 3.1 seconds or a move of 40
    /// ends it. The last tap closes the menu, which shows that an answer does lie under the
    /// button's place.
    /// </summary>
    [Theory]
    [InlineData(0, 40, 0)]
    [InlineData(0.7, 0, 3.1)]
    [InlineData(2.5, 40, 0)]
    public void No_run_of_clicks_on_the_continue_button_picks_an_answer_but_a_move_or_a_rest_lets_one(double pace, int move, double rest)
    {
        Talk(Say("Well?"), Answer("One"), Answer("Two", "PAID_BY_CASH=true", "CASH=-20"));
        var place = CentreOf(Button);
        Game.TapAt(place);
        for (var opened = GameClock.RealNow; GameClock.RealNow < opened + 8;)
        {
            Game.Wait(pace);
            Game.TapAt(place);
        }

        Assert.True(Dialogue.IsMenuOpen);

        Game.Wait(rest);
        Game.TapAt(place + new Vector2(move, 0));
        Assert.False(Dialogue.IsMenuOpen);
    }

    [Fact]
    public void No_answer_can_be_taken_before_its_price_shows()
    {
        GameClock.Scale = 0.1f;
        OpenMenu(Answer("One", "PAID_BY_CASH=true", "CASH=-99999"), Answer("Two", "PAID_BY_CASH=true", "CASH=-99999"));
        Game.Wait(2);
        Game.TapAt(CentreOf(Chat.responseDialogueRect.Buttons[0]));
        Assert.True(Dialogue.IsMenuOpen);
    }

    [Fact]
    public void An_open_menu_outlasts_a_resize_a_pause_and_the_back_key()
    {
        var cash = Stat("CASH");
        OpenMenu(Answer("Keep it"), Answer("Pay the <DOGNAME> tax", "PAID_BY_CASH=true", "CASH=-20"));
        Game.Resize(1600, 900);
        Game.Pause();
        Game.Resume(afterSeconds: 60);
        for (var i = 0; i < 2; i++)
        {
            Game.Key(Key.Escape);
            Game.Wait(1);
        }

        Game.TapText("Pay the Biscuit tax");
        Assert.Equal((2, cash - 20), (Bubbles, Stat("CASH")));
    }

    [Fact]
    public void A_new_language_reaches_the_bubbles_and_the_priced_answers()
    {
        // The question takes 5 and the answer 20, hence 25 at the end. Redrawing the bubble in
        // German must not take the 5 again.
        var cash = Stat("CASH");
        Talk(
            Say("Rent.", "CASH=-5", "Dialogue Text de=Miete."),
            Answer("No"),
            Answer("Pay", "PAID_BY_CASH=true", "CASH=-20", "Menu Text de=Zahlen, <DOGNAME>"));
        Continue();
        Game.Wait(1);
        App.Current.GetController<LanguageManager>()!.SetLanguage("de");
        Game.Wait(2);

        Assert.True(Game.Shows("Miete."));
        Game.TapText("Zahlen, Biscuit");
        Assert.Equal(cash - 25, Stat("CASH"));
    }

    [Fact]
    public void A_menu_that_is_stopped_at_once_leaves_the_next_conversation_alone()
    {
        OpenMenu(Answer("One", "PAID_BY_CASH=true", "CASH=-20"), Answer("Two"));
        Talk(Chatter(2));
        Game.Wait(1);
        Game.Tap("Continue");
        Assert.Equal(2, CurrentEntry);
    }

    /// <summary>
    /// Returns as soon as the menu has been asked for, so callers wait first where the answers must
    /// be ready for a tap.
    /// </summary>
    private void OpenMenu(params Line[] answers)
    {
        Talk([Say("Well?"), .. answers, Say("So be it.")]);
        Continue();
    }
}
