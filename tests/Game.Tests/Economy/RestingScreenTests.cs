/*
 * Guards memory use: screens left open must not allocate per frame, and a page that has not been
 * opened must keep its files when unused ones are released. Each measurement comes after a wait,
 * so that the work of opening a screen is not counted as rest.
 */
using Engine.Inputs;
using Engine.Loading;
using Engine.Storage;
using Game.Economy.Ads;
using Game.Tests.Support;

namespace Game.Tests.Economy;

public sealed class RestingScreenTests
{
    [Fact]
    public void No_screen_allocates_at_rest_not_even_with_a_video_counted_on_its_button()
    {
        using var play = Playthrough.AtHome(8);
        var game = play.Game;
        // A video that has been counted gives the buttons a state to keep up to date, which is the
        // harder case for a screen at rest.
        RVCountManager.RecordRVShown(out _, out _);
        game.Wait(6);

        foreach (var button in new[] { "StoreButton", "Dues/Press", "RewardsButton", "Closet/Press", "Meals/Press" })
        {
            play.Tap(button);
            game.Wait(3);
            Assert.Equal((button, 0), (button, game.AllocatedPerFrame()));
            game.Key(Key.Escape);
            game.Wait(1);
        }
    }

    [Fact]
    public void Nor_do_the_countdowns_of_a_wait_and_of_its_video_button()
    {
        using var play = Playthrough.Booting(8, arrange: () => Preferences.DeleteKey("premium_timer_served_day"));
        play.Tap("DownloadButton");
        play.AwaitTappable("WaitByGems");
        // Uses up the videos that may be watched, so that the video button has a countdown of its
        // own.
        while (RVCountManager.CanWatchRV)
        {
            RVCountManager.RecordRVShown(out _, out _);
        }

        play.Game.Wait(8);
        // The result of this first round is dropped on purpose: whatever is allocated once only
        // falls here, and the next 130 frames are the ones that count.
        play.Game.AllocatedPerFrame(frames: 70, draw: true);

        Assert.Equal(0, play.Game.AllocatedPerFrame(frames: 130, draw: true));
    }

    [Fact]
    public void The_files_of_an_unopened_page_outlast_the_release_between_two_days()
    {
        using var play = Playthrough.AtHome(8);
        play.Game.Wait(6);

        play.Game.Finish(Packaged.ReleaseUnused());
        GC.Collect();

        Assert.Contains(Assets.Loaded, asset => asset.Address == "ui/rewards/wheel");
    }
}
