/*
 * Checks when banners appear, that they leave the home screen usable, and that an hour of them
 * leaks nothing. Three tests start a Playthrough at home and read the screen; the last one uses
 * AdsRun, which has no scene, so that counts of objects and listeners depend on the ads alone.
 */
using Engine.Objects;
using Engine.Ui.Widgets;
using Game.Base.Saves;
using Game.Economy.Ads;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;
using static Game.Tests.Ads.AdsRun;

namespace Game.Tests.Ads;

public sealed class BannerTests
{
    [Theory]
    [InlineData(5, false, false)]
    [InlineData(6, false, true)]
    [InlineData(2, true, true)]
    public void Banners_begin_after_day_five_or_the_main_storys_end(int day, bool isCompleted, bool hasBanner)
    {
        using var play = Playthrough.AtHome(day);
        PlayerPrefsTracked.SetInt(SaveKey.RuravCompleted, isCompleted ? 1 : 0);
        // The flag is written after home was reached, so the banner has to be decided anew here.
        VXSDKAdsManager.instance.RefreshBanner();
        play.Game.Wait(1);

        Assert.Equal((hasBanner, hasBanner), (play.Game.Shows("Ad"), ScriptRegistry.Current.BannerAdsUi.ActiveSelf));
    }

    [Theory]
    [InlineData(506, 1080)]
    [InlineData(1600, 900)]
    public void Neither_the_banner_nor_the_dock_that_it_lifts_covers_a_button_of_the_home_screen(int width, int height)
    {
        using var play = Playthrough.AtHome(7, arrange: () => RuravPlayerPrefs.SetInt(SaveKey.MaxUnlockedDay, 51));
        play.Game.Resize(width, height);
        play.Game.Wait(3);

        var buttons = play.Game.Find("HomeScreen").AllInChildren<Button>().ConvertAll(button => button.Owner);

        Assert.True(play.Game.Shows("Ad"));
        // Proves that the list holds the real buttons; an empty list would pass the next check for
        // nothing.
        Assert.Contains(buttons, button => button.Name == "RewardsButton");
        Assert.Empty(buttons.Where(button => !Player.CanTap(button)).Select(button => button.Path));
    }

    [Fact]
    public void A_banner_that_loads_after_the_day_has_begun_stays_away()
    {
        using var play = Playthrough.AtHome(6, arrange: () => Switch("AlMax.createBanner").Delay = 8);

        play.Player.BeginDay();
        // Longer than the 8 seconds by which the banner is late, so it has loaded by the time of
        // the check.
        play.Game.Wait(60);

        Assert.Equal((false, 0), (play.Game.Shows("Ad"), Journalled("showBanner")));
    }

    [Fact]
    public void An_hour_of_banners_leaves_nothing_behind_and_allocates_nothing_between_refreshes()
    {
        using var run = new AdsRun();
        Banner.Show();
        run.Game.Wait(130);
        var objects = Finder.Objects(inactive: true).Count();
        var listeners = Banner.Providers[0].StateChanged?.GetInvocationList().Length;

        run.Game.Wait(3600);
        var seen = run.Impressions.Count;
        // The frames measured start 5 seconds after a fresh impression, clear of the next refresh:
        // about 150 impressions in some 3,730 seconds is one in 25.
        run.Game.StepUntil(() => run.Impressions.Count > seen);
        run.Game.Wait(5);

        Assert.InRange(run.Impressions.Count, 145, 152);
        Assert.Equal(objects, Finder.Objects(inactive: true).Count());
        Assert.Equal(listeners, Banner.Providers[0].StateChanged?.GetInvocationList().Length);
        Assert.Equal(0, run.Game.AllocatedPerFrame());
    }
}
