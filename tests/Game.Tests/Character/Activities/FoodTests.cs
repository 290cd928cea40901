/*
 * Checks what meals do to health and cash, which buttons and marks they leave usable, and how the
 * food lesson on day 2 differs from ordinary shopping. Tests set the saved health and cash in the
 * arrange step, act through taps on the menu and compare the live counters. The saved values and
 * the live ones are separate, and the lesson is expected to move only the latter.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Ui;
using Game.Base.Saves;
using Game.Character.Food;
using Game.DayPlay.Stats;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Character.Activities;

public sealed class FoodTests
{
    private static (int Hp, int Cash) Stats => (Counters.Of(StatId.Hp).currentValue, Counters.Of(StatId.Cash).currentValue);

    /// <summary>
    /// A burger costs 30 and adds 40 health, which stops at 100: 95 + 40 gives 100, and 40 cash
    /// leaves 10.
    /// </summary>
    [Theory]
    [InlineData(40, 30, 80, 0)]
    [InlineData(95, 40, 100, 10)]
    public void A_meal_at_home_outlasts_a_kill_and_greys_what_the_rest_does_not_buy(int hp, int cash, int hpAfter, int cashAfter)
    {
        using var play = AtHome(8, hp, cash);
        play.Tap("Meals/Press");

        play.Tap("Burger/Buy");
        play.Game.Wait(2);
        // Neither the 0 nor the 10 cash that is left pays for noodles.
        Assert.False(Player.CanTap(play.Game.Find("Noodles/Buy")));
        play.Game.Restart(kill: true);
        play.Player.ReachHome();

        Assert.Equal((hpAfter, cashAfter), Stats);
    }

    [Fact]
    public void A_double_click_on_the_toast_at_hand_does_not_buy_another()
    {
        using var play = AtHome(8, hp: 40, cash: 110);
        play.Tap("Meals/Press");
        play.Game.StepUntil(() => Player.CanTap(play.Game.Find("Toast/Eat")));
        // Taken once before the first tap, so that both taps land on the same point even if the
        // buttons there change.
        var finger = play.Game.Find("Toast/Eat").Require<UiRect>().ScreenRect.Centre;

        play.Game.TapAt(finger);
        play.Game.TapAt(finger);
        // The toast at hand adds 10 health and costs nothing. The second tap must not count as a
        // purchase, which would give 60 and 100 as the tap on Buy does below.
        Assert.Equal((50, 110), Stats);

        play.Tap("Toast/Buy");
        Assert.Equal((60, 100), Stats);
    }

    [Fact]
    public void A_meal_puts_out_the_marks_of_what_the_rest_does_not_buy()
    {
        using var play = AtHome(8, hp: 40, cash: 110);
        Assert.NotNull(Finder.FindActive("BusinessMark"));
        play.Tap("Meals/Press");

        play.Tap("Burger/Buy");
        play.Game.Key(Key.Escape);
        play.Game.Wait(1);

        // The burger leaves 80 of 110 cash, enough to keep the food mark lit but not the business
        // mark.
        Assert.NotNull(Finder.FindActive("FoodMark"));
        Assert.Null(Finder.FindActive("BusinessMark"));
    }

    [Fact]
    public void The_lesson_lets_a_player_without_cash_go_on_and_leaves_the_days_starting_values_alone()
    {
        using var play = AtHome(2, hp: 90, cash: 0);
        // With no toast at hand and no cash, the player could not go on unless the lesson provided
        // one.
        Finder.First<HungerHandler>()!.foods[0].foodCount = 0; // The main scene has one.
        var settings = play.Game.Find("settings_button");

        play.Player.PlayUntil(() => Stats.Hp == 50);
        play.Player.PlayToChoice();

        // The lesson brings health to 50 and its toast adds 10 without a charge, while the saved
        // starting value stays 90.
        Assert.Equal((60, 0), Stats);
        Assert.Equal(90, RuravPlayerPrefs.GetInt(StatId.Hp));
        Assert.True(Player.CanTap(settings));
    }

    [Fact]
    public void Each_lesson_serves_one_toast_and_nothing_else()
    {
        using var play = AtHome(2, hp: 90, cash: 100);
        var menu = Finder.First<HungerHandler>()!; // The main scene has one.
        var accept = play.Game.Find("FoodLesson/Dock/Accept");
        play.Player.PlayUntil(() => Player.CanTap(accept));
        for (var lesson = 0; lesson < 2; lesson++)
        {
            play.Game.StepUntil(() => Player.CanTap(accept));
            play.Tap("FoodLesson/Dock/Accept");
            play.Game.Wait(1);
            Assert.False(Player.CanTap(play.Game.Find("Burger/Buy")));

            play.Tap("Toast/Eat");
            // Building the buttons again must not open the shop during the lesson.
            menu.InitializeFoodButtons();
            Assert.False(Player.CanTap(play.Game.Find("Toast/Buy")));

            // As a replay of the day does.
            play.Tap("CloseFood");
            menu.ShowFtue();
        }
    }

    private static Playthrough AtHome(int day, int hp, int cash) => Playthrough.AtHome(day, arrange: () =>
    {
        RuravPlayerPrefs.SetInt(StatId.Hp, hp);
        RuravPlayerPrefs.SetInt(StatId.Cash, cash);
    });
}
