/*
 * Plays one evening across two stories, with a restart in between, and requires that nothing is
 * complained about along the way. Pick switches stories through the real screens and taps twice
 * where a hurried player would, so a switch that ran twice would show up in the days, the counters
 * or the log.
 */
using Game.Base.Saves;
using Game.Content.Stories;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Home;
using Game.Tests.Support;
using Rig.Playing;
using Rig.Stories;

namespace Game.Tests.Days;

public sealed class QuietEveningTests
{
    private const int Tokens = 3;

    private static RuravSelection Stories => ScriptRegistry.Current.ruravSelection;

    [Fact]
    public void An_evening_in_both_stories_with_every_pick_tapped_twice_warns_of_nothing()
    {
        using var play = Playthrough.AtHome(8, arrange: () => PlayerPrefsTracked.SetInt(StatId.SkipTokens, Tokens));
        play.Player.PlayToCard();
        play.Player.GoToNextDay();

        Pick(play, Rurav.DadOravuz);
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        play.Player.PlayToChoice();
        play.AssertQuiet();
        play.Game.Restart(kill: false);
        play.Player.ReachHome();
        Pick(play, Rurav.Marvane);

        // The main story went from day 8 to 9 and the side story from 1 to 2, each moved on once.
        Assert.Equal((9, 2), (LevelManager.Current.CurrentDay(), Rurav.DadOravuz.SavedDay()));
        play.AssertQuiet();
    }

    private static void Pick(Playthrough play, Rurav story)
    {
        play.AwaitTappable("StoriesButton");
        play.Game.TapTwice("StoriesButton");
        HubCommands.PressCard(play.Game, story);
        play.AwaitTappable("ContinueStory");
        // The story screen has its own counters, which must agree with the home screen's gems and
        // the stored tokens.
        Assert.Equal(ScriptRegistry.Current.diamondCurrencyDisplayer.currentValue, Stories.gemElement.currentValue);
        Assert.Equal((Tokens, Tokens), (Stories.bingPassElement.currentValue, PlayerPrefsTracked.GetInt(StatId.SkipTokens, 0)));
        play.Game.TapTwice("ContinueStory");
        play.Player.WaitUntil(() => Stories.selectedRurav == story && !Stories.IsSwitchingRurav && Player.IsHome);
    }
}
