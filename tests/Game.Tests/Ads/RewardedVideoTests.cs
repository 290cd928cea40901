/*
 * Drives rewarded videos and interstitials through VXSDKAdsManager while switches on the simulated
 * AlMax calls decide how loads and shows end. Ask requests a video and counts its callbacks in two
 * fields, which the tests compare with the journal, the watched count and the screen. Switches for
 * the first load belong in arrange, which is handed to AtHome, while later ones can be set once
 * the player is home.
 */
using Engine.Inputs;
using Engine.Runtime;
using Engine.Sound;
using Engine.Ui;
using Engine.Ui.Interaction;
using Game.Base.Panels;
using Game.Base.Sound;
using Game.Economy.Ads;
using Game.Shell.Restart;
using Game.Tests.Support;
using Rig.Playing;
using static Game.Tests.Ads.AdsRun;

namespace Game.Tests.Ads;

/// <summary>A video pays once or not at all, and the player is always back where they were.</summary>
public sealed class RewardedVideoTests
{
    private const string NoVideo = "No video right now";

    /// <summary>
    /// Raised only by the callbacks that Ask passes. The test framework makes a new instance for
    /// each case, so both start at zero.
    /// </summary>
    private int _paid;
    private int _failed;

    [Theory]
    [InlineData("watched", 1, 0, 1, false)]
    [InlineData("asked twice", 1, 0, 1, false)]
    [InlineData("close-early", 0, 0, 1, false)]
    [InlineData("fail", 0, 1, 0, true)]
    [InlineData("sold-out", 0, 0, 0, true)]
    [InlineData("silent", 0, 0, 0, true)]
    public void Whatever_happens_the_home_screen_is_back_and_the_next_video_pays(
        string mishap, int paid, int failed, int counted, bool isTold)
    {
        using var play = Playthrough.AtHome(3, arrange: () =>
        {
            // With house ads in the waterfall, another provider could step in for the one that is
            // made to fail.
            WithoutHouseAds();
            Switch("AlMax.loadRewarded").IsSilent = mishap == "silent";
            Switch("AlMax.loadRewarded").NextResult = mishap;
            Switch("AlMax.showRewarded").NextResult = mishap;
        });
        Ask();
        if (mishap == "asked twice")
        {
            // Comes with no wait after the first request, so both meet the same video, and only
            // one payment is expected.
            Ask();
        }

        play.Game.Wait(3);
        // Only "fail" runs the failure callback. With "sold-out" and "silent" neither callback
        // runs and the player just sees the message, while "close-early" still counts as watched
        // though it pays nothing.
        Assert.Equal((paid, failed, counted, isTold), (_paid, _failed, RVCountManager.WatchedCount, play.Game.Shows(NoVideo)));
        Assert.False(SoundManager.Instance?.musicSource.Mute);

        GenericPopUp.Instance?.ClosePopUp();
        Switch("AlMax.loadRewarded").IsSilent = false;
        Switch("AlMax.loadRewarded").NextResult = "fill";
        // Loading works again from here, but the next attempt may take a while, hence the long
        // limit.
        play.Game.StepUntil(() => Rewarded.IsReady && Player.IsHome, seconds: 60);
        Ask();
        play.Game.Wait(1);
        Assert.Equal((paid + 1, failed), (_paid, _failed));
        play.AssertQuiet();
    }

    [Theory]
    [InlineData(null)]
    [InlineData("close-early")]
    public void The_callbacks_of_a_video_that_is_over_never_run_later(string? ending)
    {
        using var play = Playthrough.AtHome(3, arrange: WithoutHouseAds);
        Switch("AlMax.showRewarded").NextResult = ending;
        Switch("AlMax.loadRewarded").NextResult = "no-fill";
        Ask();
        play.Game.Wait(10);
        var paid = _paid;

        // Goes straight to the controller without callbacks, so a rise in _paid or _failed could
        // only come from those of the first video. The count of two shows proves that the second
        // one really ran.
        Rewarded.Show("by a tester");
        play.Game.Wait(1);

        Assert.Equal((2, paid, 0), (Journalled("showRewarded"), _paid, _failed));
    }

    [Fact]
    public void Game_and_sound_stand_behind_a_video_which_waits_while_the_window_is_away()
    {
        using var play = Playthrough.AtHome(3, arrange: () => Switch("AlMax").WaitsForPlayer = true);
        play.Game.StepUntil(() => Rewarded.IsReady);
        Ask();
        play.Game.Wait(2);
        var gameTime = GameClock.Now;

        play.Game.Pause();
        play.Game.Resume(afterSeconds: 600);
        play.Game.Wait(1);
        // Ten minutes away must move neither the game clock nor the countdown: "Reward in" is
        // still on screen.
        Assert.Equal((gameTime, true, true), (GameClock.Now, Mixer.Paused, play.Game.Shows("Reward in")));

        // Escape before the reward is due must not close the video, or "Collect" would never
        // become tappable. The third press, after that, closes it and pays.
        play.Game.Key(Key.Escape);
        play.Game.Key(Key.Escape);
        play.AwaitTappable("Collect");
        play.Game.Key(Key.Escape);
        play.Game.Wait(1);
        Assert.Equal((1, false, true), (_paid, Mixer.Paused, Player.IsHome));
        Assert.True(GameClock.Now > gameTime);
        play.AssertQuiet();
    }

    [Fact]
    public void Closing_the_window_in_a_video_pays_nothing_and_the_next_start_is_as_usual()
    {
        using var play = Playthrough.AtHome(3, arrange: () => Switch("AlMax").WaitsForPlayer = true);
        play.Game.StepUntil(() => Rewarded.IsReady);
        Ask();
        play.Game.Wait(3);

        play.Game.Restart();
        play.Player.ReachHome();

        // The video counts as watched across the restart, yet neither callback runs.
        Assert.Equal((0, 0, 1), (_paid, _failed, RVCountManager.WatchedCount));
        play.AssertQuiet();
    }

    [Fact]
    public void After_the_main_scene_was_loaded_again_a_video_is_still_counted_once()
    {
        using var play = Playthrough.AtHome(6);
        GameRestart.Reload(GameRestart.MainScene);
        play.Game.Wait(1);
        play.Player.ReachHome();

        Ask();
        play.Game.Wait(1);

        // A listener left over from before the reload would count or log the same reward twice.
        Assert.Equal((1, 1, 1), (_paid, RVCountManager.WatchedCount, play.Logged("Reward granted")));
        Assert.True(play.Game.Shows("Ad"));
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData("Collect")]
    [InlineData("CloseAd")]
    public void The_second_half_of_a_double_tap_that_closes_a_video_does_not_reach_the_game(string button)
    {
        using var play = Playthrough.AtHome(6, arrange: () => Switch("AlMax").WaitsForPlayer = true);
        play.Game.StepUntil(() => Rewarded.IsReady);
        Ask();
        play.AwaitTappable("Collect");
        play.Game.Wait(1);
        // Measured while the button exists, because the second tap must land on the same spot
        // after the video has closed.
        var spot = play.Game.Find<UiRect>(button).ScreenRect.Centre;

        play.Game.TapAt(spot);
        play.Game.Wait(0.2);
        // Something of the ad still lies on top 0.2 seconds after the first tap and takes the
        // second one.
        Assert.Contains("FullscreenAd", Pointer.TopAt(spot)?.Path);
        play.Game.TapAt(spot);
        play.Game.Wait(0.5);

        Assert.Equal((1, true), (_paid, Player.IsHome));
        play.AssertQuiet();
    }

    [Fact]
    public void Each_video_that_loads_is_one_fill_for_analytics()
    {
        using var play = Playthrough.AtHome(3);
        // Setting up again on purpose: if this subscribed a second time, two loads would be
        // reported as four fills.
        VXSDKAdsManager.instance.InitializeVXSDK();
        VXSDKAdsManager.instance.InitAds();
        Ask();
        play.Game.Wait(5);

        Assert.Equal((2, 2), (Journalled("AlMaxRewarded.onAdLoaded"), Journalled("\"ad_fill\"")));
    }

    [Theory]
    [InlineData(4, -1, null, 0)]
    [InlineData(5, -1, null, 1)]
    [InlineData(5, -1, "fail", 1)]
    [InlineData(5, 58, null, 0)]
    [InlineData(5, 61, null, 1)]
    public void An_interstitial_spares_the_first_three_days_and_the_minute_after_a_reward(
        int day, int sinceReward, string? ending, int shown)
    {
        using var play = Playthrough.AtHome(day);
        var goneOn = 0;
        // A value of -1 means that no reward came before. Otherwise the seconds run from the
        // request, and 58 and 61 lie on either side of the minute.
        if (sinceReward >= 0)
        {
            Ask();
            play.Game.Wait(sinceReward);
        }

        Switch("AlMax.showInterstitial").NextResult = ending;
        VXSDKAdsManager.instance.ShowInterstitialAd("dayend", () => goneOn++);
        play.Game.Wait(1);

        // The continuation runs exactly once whether the ad was shown, held back or failed, so the
        // game can't get stuck behind it.
        Assert.Equal((shown, 1, false), (Journalled("showInterstitial"), goneOn, SoundManager.Instance?.musicSource.Mute));
    }

    private void Ask() => VXSDKAdsManager.instance.ShowRewardAd(() => _paid++, "Test", () => _failed++);
}
