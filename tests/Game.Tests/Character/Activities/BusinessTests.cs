/*
 * Plays through the businesses that the player can buy: their prices and income, their row on the
 * screen, the lesson that introduces them and what is kept when the game is killed. Most tests
 * start at home on a chosen day with cash and a save put in place beforehand, then act through
 * taps, keys or the controller. They compare the live cash and daily income, and some restart the
 * game to see what was stored.
 */
using Engine.Inputs;
using Engine.Loading;
using Engine.Numerics;
using Engine.Objects;
using Engine.Testing;
using Game.Base.Saves;
using Game.Character.Businesses;
using Game.DayPlay.Stats;
using Game.Tests.Support;
using Rig.Playing;
using Simulation;

namespace Game.Tests.Character.Activities;

public sealed class BusinessTests
{
    /// <summary>
    /// One stand that runs at level 1, beside an unknown business and an empty entry that loading
    /// has to get over.
    /// </summary>
    private const string RunningStand =
        """{"businesses":[{"businessId":"jam_stand","isUnlocked":true,"level":1},{"businessId":"gone"},null]}""";

    private static BusinessController Businesses => BusinessController.instanse!; // The main scene has one.

    private static int Cash => Counters.Of(StatId.Cash).currentValue;

    /// <summary>
    /// Income grows by a tenth and price by a fifth per level, both from 100. At level 3 that is
    /// 133.1 and 172.8, which become 133 and 173, so amounts are rounded to the nearest whole.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 100)]
    [InlineData(3, 133, 173)]
    [InlineData(5, 161, 249)]
    public void Income_and_price_grow_with_the_level(int level, int income, int price)
    {
        var data = new BusinessData();
        var state = new BusinessState { level = level };

        Assert.Equal(income, LastingCash.Whole(BusinessController.ComputeIncome(data, state)));
        Assert.Equal(price, LastingCash.Whole(BusinessController.ComputeNextUpgradeCost(data, state)));
    }

    [Fact]
    public void A_row_greys_a_text_and_goes_without_its_upgrade()
    {
        using var game = GameHarness.StartScene("<scene/>", WholeGame.Setup);
        var row = Things.Clone(Assets.Require<SceneObject>("ui/businesses/row")).Require<BusinessUI>();

        row.SetTextColor(row.levelText, enabled: false);
        row.SetTextColor(row.nameText, enabled: true);
        row.ShowUpgradeButton(false);

        Assert.Equal((new Colour(0.5f, 0.5f, 0.5f), Colour.White), (row.levelText.Colour, row.nameText.Colour));
        Assert.False(row.upgradeButton.Owner.ActiveSelf);
    }

    /// <summary>
    /// The stand costs 100 and brings 40 a day. With 300, two clicks leave 200, so the second one
    /// buys nothing. With 99 nothing happens, and the van is refused on day 8 even with 5000.
    /// </summary>
    [Theory]
    [InlineData("jam_stand", 100, 0, 40)]
    [InlineData("jam_stand", 300, 200, 40)]
    [InlineData("jam_stand", 99, 99, 0)]
    [InlineData("jam_van", 5000, 5000, 0)]
    public void A_business_is_bought_once_if_its_day_and_the_cash_allow(string id, int cash, int left, int income)
    {
        // The save is unreadable on purpose: the player then owns nothing, but can still buy.
        using var play = AtHome(8, cash, save: "damaged {");
        play.Tap("Company/Press");

        Businesses.OnUnlockClicked(id);
        Businesses.OnUnlockClicked(id);

        // Compares the live counter with the stored cash, so that a purchase cannot show in one
        // and miss the other.
        Assert.Equal((left, left, income), (Cash, RuravPlayerPrefs.GetInt(StatId.Cash), (int)Businesses.GetTotalDailyIncome()));
    }

    [Fact]
    public void The_stand_of_the_lesson_stays_bought_and_paid_when_the_day_is_killed()
    {
        using var play = AtHome(6, cash: 250);
        OpenLesson(play);
        // With cash for the stand, Escape does not end the lesson, and the stand can still be
        // bought after it.
        play.Game.Key(Key.Escape);
        play.Tap("jam_stand/ForSale/Unlock");
        play.Game.Wait(2);

        // Killed before the day is over, so the stand and the payment must both have been stored
        // by now: 250 less 100 leaves 150.
        play.Game.Restart(kill: true);
        play.Player.ReachHome();
        Assert.Equal((150, 40), (Cash, (int)Businesses.GetTotalDailyIncome()));

        // The lesson comes again, with nothing to buy.
        OpenLesson(play);
        play.Tap("CloseBusiness");
        Assert.Equal(150, Cash);
    }

    [Fact]
    public void A_player_without_cash_gets_out_of_the_lesson()
    {
        using var play = AtHome(6, cash: 0);
        OpenLesson(play);

        // With no cash there is nothing to buy, so here Escape does end the lesson and marks it as
        // done. Playing on to the next choice shows that the day is not stuck.
        play.Game.Key(Key.Escape);

        Assert.Equal(1, PlayerPrefsTracked.GetInt(BusinessController.HAS_BUSINESS_FTUE));
        play.Player.PlayToChoice();
    }

    /// <summary>
    /// The stand brings 44 at level 1, so 10 becomes 54. After the kill the same day begins again,
    /// and paying twice would give 98.
    /// </summary>
    [Fact]
    public void A_days_takings_come_once_however_often_it_is_begun()
    {
        using var play = AtHome(8, cash: 10, RunningStand);
        for (var start = 0; start < 2; start++)
        {
            play.Player.BeginDay();
            play.Game.Wait(3);
            Assert.Equal(54, Cash);
            play.Game.Restart(kill: true);
        }
    }

    /// <summary>
    /// Coming home drops the unknown business from the save and adds the van, which was missing.
    /// The stand keeps its level, as the 44 shows.
    /// </summary>
    [Fact]
    public void The_home_screen_brings_the_save_up_to_date_and_keeps_what_runs()
    {
        using var play = AtHome(8, cash: 10, RunningStand);

        var save = PlayerPrefsTracked.GetString(BusinessController.SAVE_KEY);

        Assert.Equal((false, true), (save.Contains("gone"), save.Contains("jam_van")));
        Assert.Equal(44, (int)Businesses.GetTotalDailyIncome());
    }

    private static void OpenLesson(Playthrough play)
    {
        var accept = play.Game.Find("BusinessLesson/Dock/Accept");
        // The button may not take taps yet when the day begins, so the player plays on until it
        // does.
        play.Player.PlayUntil(() => Player.CanTap(accept));
        play.Tap("BusinessLesson/Dock/Accept");
        play.Game.Wait(1);
    }

    /// <summary>
    /// Cash and save are put in place in the arrange step, before the home screen loads them.
    /// Without a save the stored one is left as it is.
    /// </summary>
    private static Playthrough AtHome(int day, int cash, string? save = null) => Playthrough.AtHome(day, arrange: () =>
    {
        RuravPlayerPrefs.SetInt(StatId.Cash, cash);
        if (save is not null)
        {
            PlayerPrefsTracked.SetString(BusinessController.SAVE_KEY, save);
        }
    });
}
