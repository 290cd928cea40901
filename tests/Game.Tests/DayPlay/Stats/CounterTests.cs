/*
 * Checks the stat counters on the play screen: their bounds, shown text, fades, and how they load
 * and save. A test opens a Playthrough at home, gets a counter through Counters.Of, changes it and
 * compares currentValue with the dialogue variable, the stored preference or the text on screen.
 * Where start-up itself is checked, the saved or remote values go in through arrange, so that they
 * are there before the gems are loaded. Fades, shakes and fills take game time, so those tests let
 * it pass before they look.
 */
using Engine.Conversations;
using Engine.Objects;
using Engine.Runtime;
using Engine.Storage;
using Engine.Ui;
using Engine.Ui.Painting;
using Game.Accounts;
using Game.Base.Saves;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;
using Simulation.Backend;

namespace Game.Tests.DayPlay.Stats;

public sealed class CounterTests
{
    /// <summary>
    /// HP has no plain lower bound: a result below 1 becomes 5, so 8 - 10 and 10 - 10 both give 5,
    /// while 12 - 10 stays at 2. The DIAMOND rows go past the int range and must stop at its ends
    /// instead of wrapping. The text 2147483.8K is what single precision yields, as the float
    /// nearest to 2147483.648 is 2147483.75.
    /// </summary>
    [Fact]
    public void Adding_keeps_a_stat_in_its_bounds_and_shows_it()
    {
        using var play = Playthrough.AtHome(3);
        (string Stat, int From, int Add, int To, string Shown)[] cases =
        [
            ("HP", 8, -10, 5, "5"), ("HP", 10, -10, 5, "5"), ("HP", 12, -10, 2, "2"), ("HP", 95, 10, 100, "100"),
            ("POWER", 5, -10, 0, "0"), ("CASH", 990, 9, 999, "999"), ("CASH", 990, 10, 1000, "1.0K"), ("CASH", 0, 12345, 12345, "12.3K"),
            ("DIAMOND", 7, int.MaxValue, int.MaxValue, "2147483.8K"), ("DIAMOND", 7, int.MinValue, 0, "0"),
        ];
        Assert.All(cases, row =>
        {
            var counter = Counters.Of(row.Stat);
            counter.UpdateUIElementDirect(row.From);
            counter.UpdateUIElement(row.Add);
            Assert.Equal((row.To, row.To, row.Shown), (counter.currentValue, Dialogue.Variables.GetInt(row.Stat), counter.valueText.Text));
        });
    }

    [Fact]
    public void Only_a_loss_by_adding_is_reported_as_gems_spent()
    {
        using var play = Playthrough.AtHome(3);
        var gems = Counters.Of(StatId.Gems);

        // The balance runs 10, 14, 16, 13: UpdateUIElementDirect_2 adds the size of its argument,
        // so -4 raises it by 4. Only the last call lowers it by adding, hence 3 in both spending
        // counts.
        gems.UpdateUIElementDirect(10);
        gems.UpdateUIElementDirect_2(-4);
        gems.UpdateUIElement(2);
        gems.UpdateUIElement(-3);

        Assert.Equal(13, Preferences.GetInt("PlayerDiamond"));
        Assert.Equal((3, 3), (Preferences.GetInt("mvn_ua.count.diamonds_spent"), Preferences.GetInt("spentgems")));
    }

    /// <summary>
    /// Spaces around the number are accepted and so is 0, while a negative number, 1001 or a word
    /// falls back to 20 gems and logs a warning.
    /// </summary>
    [Theory]
    [InlineData(" 33 ", 33, false)]
    [InlineData("0", 0, false)]
    [InlineData("1001", 20, true)]
    [InlineData("-1", 20, true)]
    [InlineData("plenty", 20, true)]
    public void A_new_player_gets_the_remote_gems_if_they_make_sense(string remote, int gems, bool warns)
    {
        using var play = Playthrough.AtHome(3, arrange: () => Session.Find<LocalBackend>()?.RemoteValues.Set("default_gems", remote));

        // The default of -1 tells a missing key from a stored 0, which the second row expects.
        Assert.Equal((gems, gems), (ScriptedChat.Value(StatId.Gems), Preferences.GetInt("PlayerDiamond", -1)));
        Assert.Equal(warns, play.Logged("is not a whole number") > 0);
    }

    [Fact]
    public void The_old_gem_key_wins_at_launch_if_larger_but_never_when_a_restore_brings_it()
    {
        static void SaveBoth()
        {
            PlayerPrefsTracked.SetInt("DIAMOND", 30);
            PlayerPrefsTracked.SetInt("PlayerDiamond", 12);
        }

        using var play = Playthrough.AtHome(3, arrange: SaveBoth);
        Assert.Equal((30, false), (ScriptedChat.Value(StatId.Gems), Preferences.HasKey("DIAMOND")));

        // The launch has removed the old key, so both are written again. LoadData then keeps the
        // 12 although 30 is larger, and still deletes the old key.
        SaveBoth();
        Counters.Of(StatId.Gems).LoadData();
        Assert.Equal((12, false), (ScriptedChat.Value(StatId.Gems), Preferences.HasKey("DIAMOND")));
    }

    [Fact]
    public void A_counter_shown_while_it_fades_out_comes_back_with_its_gains()
    {
        using var play = Playthrough.AtHome(3);
        var power = Counters.Of(StatId.Power);
        power.UpdateUIElementDirect_2(7);
        play.Game.Wait(1);

        power.Hide();
        // Show has to arrive while the fade is still running; the later wait would reveal a
        // fade-out that wins in the end. 37 is the starting 30 plus 7.
        play.Game.Wait(0.2);
        power.Show();
        play.Game.Wait(1);

        Assert.Equal((37, 1f), (power.currentValue, power.canvasGroup.Opacity));
    }

    [Fact]
    public void Losses_in_quick_succession_leave_the_number_white_and_in_its_place()
    {
        using var play = Playthrough.AtHome(3);
        var cash = Counters.Of(StatId.Cash);
        play.Game.Wait(1);
        var place = cash.valueText.Rect.ScreenRect;

        for (var loss = 0; loss < 5; loss++)
        {
            // Each shake starts four frames after the last, so a shake that took the current
            // offset or tint as its resting state would leave the number displaced or coloured.
            cash.ShakeFx();
            play.Game.Step(4);
        }

        play.Game.Wait(2);
        Assert.Equal(0, (place.Centre - cash.valueText.Rect.ScreenRect.Centre).Length(), 0.01);
        Assert.Equal(Engine.Numerics.Colour.White, cash.valueText.Colour);
    }

    [Theory]
    [InlineData(Rurav.Marvane, 22, true)]
    [InlineData(Rurav.Marvane, 23, false)]
    [InlineData(Rurav.DadOravuz, 1, false)]
    public void Cash_shows_only_in_the_main_story_and_until_its_bills_are_over(Rurav story, int day, bool shows)
    {
        using var play = Playthrough.AtHome(1, story);
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);

        // The day is changed after launch, so the counters must be asked to decide again. 300 is
        // the starting cash, searched for as text on the screen.
        ScriptRegistry.Current.textGameController.ShowVariableUIElements();
        play.Game.Wait(1);

        Assert.Equal(shows, play.Game.Shows("300"));
    }

    [Fact]
    public void A_story_without_cash_closes_the_gap_in_the_bar()
    {
        using var play = Playthrough.AtHome(3);
        Counters.Of(StatId.Cash).Hide();
        play.Game.Wait(1);

        Assert.Equal(0f, Counters.Of(StatId.Cash).Owner.Require<UiRect>().Size.X);
    }

    [Theory]
    [InlineData("restore", 0.1)]
    [InlineData("compare", 1.6)]
    [InlineData("nothing", 8)]
    public void A_counter_that_waits_for_the_cloud_shows_its_number_when_that_has_settled(string news, double seconds)
    {
        using var play = Playthrough.AtHome(3);
        var original = Counters.Of(StatId.Power);
        // Set before cloning, so that the clone has both settings from its first frame.
        original.hideUntilServerSync = true;
        original.syncPlaceholder = "…";
        var counter = Things.Clone(original, original.Placement.Parent);
        play.Game.Step(2);

        switch (news)
        {
            case "restore": PlayFabRestoreManager.Instance.NotifyRestoreComplete(); break;
            case "compare": PlayFabRestoreManager.Instance.NotifyCompareComplete(new()); break;
        }

        // Looks 0.3 seconds before the settling time and 0.1 after it: for 1.6 that is at 1.3 and
        // 1.7. For 0.1 the first wait is cut to 0, as the difference is negative.
        play.Game.Wait(Math.Max(0, seconds - 0.3));
        Assert.Equal("…", counter.valueText.Text);
        play.Game.Wait(0.4);
        Assert.Equal("30", counter.valueText.Text);
    }

    [Fact]
    public void A_counter_with_a_most_fills_its_bar()
    {
        using var play = Playthrough.AtHome(3);
        var power = Counters.Of(StatId.Power);
        power.maxValue = 50;
        power.progressImage = power.canvasGroup.Owner.Require<Picture>();

        power.UpdateUIElementDirect(20);
        play.Game.Wait(0.6);

        Assert.Equal(("20/50", 0.4f), (power.valueText.Text, power.progressImage.FillAmount));
    }
}
