/*
 * Plays the story with no video to be had and checks that an answer, a replay and a wait each show
 * the message and let the player go on. WithoutProviders prepares the game, and DismissNoVideo
 * closes the message after each offer.
 */
using Engine.Conversations;
using Engine.Inputs;
using Game.Tests.Support;
using static Game.Tests.Ads.AdsRun;

namespace Game.Tests.Ads;

/// <summary>Wherever a video is offered, a player who can't get one has another way on.</summary>
public sealed class WayOnTests
{
    [Fact]
    public void Without_any_provider_a_video_answer_a_replay_and_a_wait_say_so_and_the_story_goes_on()
    {
        using var play = WithoutProviders(day: 6);

        play.Player.PlayUntil(() => Dialogue.IsMenuOpen && play.Game.Shows("Let him film you"));
        play.Game.Wait(2);
        play.Game.TapText("Let him film you");
        DismissNoVideo(play);
        play.Player.PlayToCard();
        play.Tap("Replay");
        DismissNoVideo(play);
        play.Player.GoToNextDay();
        play.Player.PlayToCard();
        play.Tap("NextDay");
        play.Tap("WaitByVideo");
        DismissNoVideo(play);
        play.Player.BeginDay();

        // Day 6 was played, day 7 followed, and the refused wait still led on to day 8.
        Assert.Equal("DAY08", Dialogue.LastConversationTitle);
        Assert.Empty(play.Game.Errors);
    }

    private static Playthrough WithoutProviders(int day)
    {
        var play = Playthrough.AtHome(day);
        const string noHouseAds = ""","CrossPromoWaterfallSourceConfigNode":{"queryForRewarded":false}""";
        Patch(play.Game, Emulated.Replace("true", "false", StringComparison.Ordinal) + noHouseAds);
        // Patch has only fetched the new configuration; this launch is the one that runs on it.
        play.Game.Restart();
        play.Player.ReachHome();
        // One provider is left, which also proves that the house ads are gone, and it has nothing
        // to show.
        Assert.False(Assert.Single(Rewarded.Providers).IsReady);
        return play;
    }

    private static void DismissNoVideo(Playthrough play)
    {
        play.Game.StepUntil(() => play.Game.Shows("No video right now"));
        play.Game.Key(Key.Escape);
        // The next tap would hit the message if it were still open.
        play.Game.StepUntil(() => !play.Game.Shows("No video right now"));
    }
}
