/*
 * Follows bills from being sent to being paid, cleared or loaded from a saved record. Tests send a
 * bill with GenerateBill and pay it either through the screen or with PayBill, which takes a
 * position in the list of open bills and not the kind of bill. Cash and saved records are arranged
 * before the game starts, so that the screen meets them when it loads.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Runtime;
using Game.Base.Saves;
using Game.DayPlay.Stats;
using Game.Economy.Bills;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.Economy;

public sealed class BillTests
{
    private const int Gas = 0;
    private const int Blanket = 1;

    private static DuesScreen Bills => Finder.First<DuesScreen>() ?? throw new InvalidOperationException("There is no bills screen.");

    [Theory]
    [InlineData(41, true, true)]
    [InlineData(40, true, false)]
    [InlineData(0, false, false)]
    public void The_first_visit_asks_for_a_payment_only_if_one_can_be_made(int cash, bool marked, bool payable)
    {
        // The gas bill costs 40, and a payment has to leave some cash over. With 41 the screen
        // ignores Escape, the clock stands still and paying leaves 1; with exactly 40 the mark
        // shows, but Escape closes the screen and PayBill changes nothing.
        using var play = Playthrough.AtHome(6, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, cash));
        Bills.GenerateBill(Gas);
        Assert.Equal(marked, Bills.WarningMark.ActiveSelf);
        play.Tap("Dues/Press");

        play.Game.Key(Key.Escape);
        Assert.Equal((payable, payable ? 0f : 1f), (Bills.screenObject.ActiveSelf, GameClock.Scale));
        Bills.PayBill(0);
        Assert.Equal(payable ? 1 : cash, RuravPlayerPrefs.GetInt(StatId.Cash));
    }

    [Fact]
    public void A_bill_is_paid_once_whatever_is_tapped_killed_or_replayed()
    {
        using var play = Playthrough.AtHome(7);
        // The blanket is sent twice but may be listed only once, or a second blanket would still
        // be open beside the gas bill at the end.
        Array.ForEach([Blanket, Blanket, Gas], Bills.GenerateBill);
        play.Tap("Dues/Press");
        play.Game.Wait(1);
        var pay = Finder.All<DuesBillUI>()[0].payButton.Rect.ScreenRect.Centre;
        play.Game.TapAt(pay);
        play.Game.Wait(0.1);
        // This tap lands on the same spot 0.1 seconds after the first, while that payment is still
        // under way. It may neither pay the blanket again nor pay the gas bill, so the total stays
        // at 60.
        play.Game.TapAt(pay);
        play.Game.Wait(1.1);
        Assert.True(play.Game.Shows("60 / 240"));

        play.Game.Restart(kill: true);
        play.Player.ReachHome();
        Bills.GenerateBill(Blanket);

        Assert.Equal("Gas", Assert.Single(Bills.duesBills).name);
        Assert.Equal((240, 60f), (Counters.Of(StatId.Cash).currentValue, Bills.totalHospitalPaid));
    }

    [Fact]
    public void A_story_that_goes_back_sends_its_bills_again()
    {
        using var play = Playthrough.AtHome(7);
        Bills.GenerateBill(Blanket);
        Bills.PayBill(0);
        Assert.Empty(Bills.duesBills);

        // Going back a day also forgets that the blanket was paid; without the jump, a paid bill
        // is not sent again.
        play.Player.JumpToDay(6);
        Bills.GenerateBill(Blanket);

        Assert.Single(Bills.duesBills);
    }

    [Fact]
    public void A_player_who_never_paid_is_left_alone_once_the_story_has_no_more_bills()
    {
        using var play = Playthrough.AtHome(6);
        Bills.GenerateBill(Gas);
        Bills.ClearAllBills();
        ScriptRegistry.Current.initializationManager.ShowHomeScreen();

        Assert.All(ScriptRegistry.Current.homeScreenManager.homeScreenButtons, feature => Assert.True(feature.button.Interactable));
    }

    [Theory]
    [InlineData("{\"bills\":[{\"na", 0)]
    [InlineData("[]", 0)]
    [InlineData("""{"bills":null}""", 0)]
    [InlineData("""{"bills":[null,{"name":"Refund","amount":-900},{"name":"Tea","amount":2,"billImage":{"instanceID":7}}]}""", 1)]
    public void A_damaged_record_loses_only_what_cannot_be_read(string saved, int left)
    {
        // The cases are a text that breaks off, a list in place of an object, a missing list, and
        // a list with a null entry and a negative amount. Only the tea in the last one can be
        // kept.
        using var play = Playthrough.AtHome(7, arrange: () => PlayerPrefsTracked.SetString(DuesScreen.DUESBILL_KEY, saved));
        play.Tap("Dues/Press");
        play.Game.Wait(0.5);

        Assert.Equal(left, Finder.All<DuesBillUI>().Count);
        Assert.Empty(play.Game.Errors);
    }
}
