/*
 * Covers the limit on rewarded videos: how its remote settings are parsed, and how a session of
 * five videos and six hours runs under honest and shifted device clocks. The clock tests move
 * GameClock.DeviceOffset and read the outcome from RVCountManager, whose time rests on
 * CooldownClock once that is trusted.
 */
using Engine.Runtime;
using Engine.Testing;
using Game.Base.Clock;
using Game.Economy.Ads;
using Game.Tests.Support;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Ads;

public sealed class VideoLimitTests
{
    /// <summary>
    /// Keys match in any case and numbers are picked out of text, so "about 7 or 8" gives 7. Halves
    /// go to the even number (2.5 to 2, 3.5 to 4), "-30" minutes become 30, and zero minutes fall
    /// back to 360.
    /// </summary>
    [Theory]
    [InlineData(" ", false, 0, 5, 360)]
    [InlineData("[1]", false, 0, 5, 360)]
    [InlineData("{broken", false, 0, 5, 360)]
    [InlineData("""{"CoolDownEnable":"1","rvcount":"about 7 or 8","rvcooldowntime":0}""", true, 0, 7, 360)]
    [InlineData("""{"cooldownenable":" TRUE ","gemsamount":null,"gemsmount":2.5,"rvcooldowntime":"-30"}""", true, 2, 5, 30)]
    [InlineData("""{"cooldownenable":"yes","gemsamount":-3,"rvcount":3.5}""", false, 0, 4, 360)]
    public void The_remote_value_is_read_leniently(string text, bool isOn, int gems, int count, int minutes)
    {
        using var game = GameHarness.StartScene("<scene/>");

        Assert.Equal(new(isOn, gems, count, minutes), RvCooldownConfig.Parse(text));
    }

    [Fact]
    public void The_sixth_video_waits_until_six_hours_after_the_first_whatever_the_device_clock_says()
    {
        using var play = Playthrough.AtHome(3);
        var paid = 0;
        for (var video = 0; video < 6; video++)
        {
            VXSDKAdsManager.instance.ShowRewardAd(() => paid++, "test");
            play.Game.Wait(2);
        }

        Assert.Equal(5, paid);
        Assert.True(play.Game.Shows("More in 05:59:"));

        GameClock.DeviceOffset = TimeSpan.FromDays(2);
        // Two days ahead on the device would be far past the six hours if the device clock
        // counted.
        Assert.False(RVCountManager.CanWatchRV);
        GameClock.DeviceOffset = TimeSpan.Zero;
        Assert.False(CanWatchAfter(play, hours: 5.9));
        // Adds to the wait before it: 5.9 and 0.2 hours make 6.1 since the first video.
        Assert.True(CanWatchAfter(play, hours: 0.2));
        Assert.Equal([1, 5, 5, 1, 1], new[] { "session_start", "shown", "completed", "session_limit_reached", "session_reset" }
            .Select(name => play.Game.Log.Count(line => line.Text.StartsWith("Firebase", StringComparison.Ordinal)
                && line.Text.Contains($"rv_{name}", StringComparison.Ordinal))));
    }

    [Fact]
    public void A_session_begun_without_the_trusted_clock_keeps_what_is_left_of_it_when_that_clock_comes()
    {
        using var play = Playthrough.AtHome(3);
        play.Game.Backend.Set(LocalBackend.AllRoutes, Fault.Offline);
        // Forgets the trusted time while the backend is offline, so the session has to begin on
        // the device clock, here two days slow.
        CooldownClock.ResetStatics();
        GameClock.DeviceOffset = TimeSpan.FromDays(-2);
        RVCountManager.RecordRVShown(out _, out _);
        GameClock.DeviceOffset += TimeSpan.FromHours(4);

        play.Game.Backend.ClearFaults();
        play.Game.StepUntil(() => RVCountManager.CanWatchRV && CooldownClock.IsTrusted, seconds: 60);

        // Four of the six hours have passed, so two are left, although the trusted clock differs
        // from the device by days.
        Assert.InRange(RVCountManager.SessionRemaining.TotalMinutes, 119, 120);
    }

    private static bool CanWatchAfter(Playthrough play, double hours)
    {
        play.Game.Restart(afterSeconds: hours * 3600);
        play.Player.ReachHome();
        play.Game.StepUntil(() => CooldownClock.IsTrusted);
        return RVCountManager.CanWatchRV;
    }
}
