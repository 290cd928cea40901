/*
 * Plays single story days from home to the day's card and on into the next day, through a player
 * seeded with the day number, so that a case that fails can be repeated with the same seed. The
 * day must not advance before the card is left.
 */
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.Tests.Support;

namespace Game.Tests.Days;

public sealed class WholeDayTests
{
    public static TheoryData<Rurav, int> Days
    {
        get
        {
            var days = new TheoryData<Rurav, int> { { Rurav.DadOravuz, 1 }, { Rurav.DadOravuz, 2 }, { Rurav.Vozaz_Ezovi, 1 } };
            Enumerable.Range(1, 11).ToList().ForEach(day => days.Add(Rurav.Marvane, day));
            return days;
        }
    }

    [Theory]
    [MemberData(nameof(Days))]
    public void A_player_who_picks_at_random_reaches_the_card_and_the_next_day(Rurav story, int day)
    {
        using var play = Playthrough.AtHome(day, story, seed: day);

        play.Player.PlayToCard();
        Assert.Equal(day, LevelManager.Current.CurrentDay());
        play.Player.GoToNextDay();

        Assert.Equal(day + 1, LevelManager.Current.CurrentDay());
        play.AssertQuiet();
    }
}
