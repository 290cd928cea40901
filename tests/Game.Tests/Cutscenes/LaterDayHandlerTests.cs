/*
 * Checks what some later days save and what a replay does to it: the chosen vehicle, a paid bike,
 * the doctor's coat and the prisoner's body. The tests start at home on a given day, act through
 * its handler or by playing, and read the saved preferences, the counters and the active objects.
 */
using Engine.Conversations;
using Game.Base.Saves;
using Game.Character;
using Game.Cutscenes;
using Game.Cutscenes.Days.Bespoke;
using Game.Cutscenes.Days.Pattern;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Tests.Support;

namespace Game.Tests.Cutscenes;

public sealed class LaterDayHandlerTests
{
    private static CutSceneEventHandler Today => LevelManager.Current.Today;

    [Fact]
    public void The_vehicle_is_saved_by_name_and_an_unknown_one_by_its_digits()
    {
        using var play = Playthrough.AtHome(13);
        var day = Assert.IsType<Day12CutSceneEventHandler>(Today);

        // Index 0 and 1 have names; 7 has none and is stored as its digits.
        Assert.Equal(["SCOOTER", "BIKE", "7"], [Saved(0), Saved(1), Saved(7)]);

        string Saved(int index)
        {
            day.SaveSelectedVehicle(index);
            return PlayerPrefsTracked.GetString("SelectedVehical", "");
        }
    }

    [Fact]
    public void A_bike_that_was_bought_costs_nothing_when_the_day_is_played_again()
    {
        using var play = Playthrough.AtHome(13);
        var gems = Counters.Of(StatId.Gems);
        var before = gems.currentValue;

        BuyTheBike();
        Assert.Equal(before - 5, gems.currentValue);

        // OnRVComplete starts the day again with the purchase remembered. The second round must
        // leave the gems at before - 5 and log that the price was already paid.
        Today.OnRVComplete();
        BuyTheBike();
        Assert.Equal((before - 5, 1), (gems.currentValue, play.Logged("5 gems already paid")));

        void BuyTheBike()
        {
            // Plays to the vehicle menu, takes the second response and goes on to the next choice,
            // by which time the price has been taken.
            play.Player.PlayToChoice();
            play.Tap("Response 2");
            play.Player.PlayToChoice();
        }
    }

    [Fact]
    public void The_white_coat_is_put_on_in_the_course_of_day_29_and_off_again_by_its_replay()
    {
        using var play = Playthrough.AtHome(29);
        play.Player.PlayToCard();
        // The flag is 1 at the card. The replay must reset it to 0, show the first body and hide
        // the second, and begin again at entry 698.
        Assert.Equal(1, PlayerPrefsTracked.GetInt(DoctorDayHandler.IsDoctorKey, 0));

        Today.OnRVComplete();
        play.Game.Wait(1);

        var day = Assert.IsType<Day23CutSceneEventHandler>(Today);
        Assert.Equal(0, PlayerPrefsTracked.GetInt(DoctorDayHandler.IsDoctorKey, 0));
        Assert.Equal([true, false], day.maincharcter.Select(hero => hero.ActiveInTree));
        Assert.Equal(698, Dialogue.CurrentState?.Line.Entry.Id);
    }

    [Theory]
    [InlineData("CAUCASIAN", true, false)]
    [InlineData("AFRICAN", false, true)]
    [InlineData("", true, true)]
    public void A_prison_day_shows_the_stored_body_and_without_one_changes_nothing(string stored, bool white, bool black)
    {
        using var play = Playthrough.AtHome(33);
        var day = Assert.IsType<Day33CutSceneEventHandler>(Today);
        // Both bodies are switched on first, so a stored value has to hide one, and an empty value
        // visibly leaves both as they were.
        day.prisonerWhite.SetActive(true);
        day.prisonerBlack.SetActive(true);
        PlayerPrefsTracked.SetString(HeroKeys.SelectedCharacter, stored);

        day.GetMainCharcter();

        Assert.Equal((white, black), (day.prisonerWhite.ActiveSelf, day.prisonerBlack.ActiveSelf));
    }
}
