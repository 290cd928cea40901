/*
 * Tests the ads that the plug-in shows: banners, interstitials, rewarded ads and the page of more
 * games. UnitRun fills the queues, and Take returns an ad whose events go to Heard in the order
 * they come. The plug-in is then either called for real through Show, with switches that make it
 * fail or throw, or its events are imitated by calling a controller's static HandleAdEvent. Queue
 * and Take must come first, so that an event finds an ad.
 */
using Engine.Plugins;
using Kestrum.CrossPromo;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Pages;

public sealed class WebViewAdTests : IDisposable
{
    private const string MoreGamesPage = "http://cdn.kestrum.invalid/promo/more-games.html";

    private readonly UnitRun _run = new();

    [Fact]
    public void A_banner_is_no_film_counts_once_and_can_be_shown_again()
    {
        // The video is queued first but can't be a banner, so the picture behind it has to be
        // taken.
        _run.Queue(AdUnit.Banner, "loftling/square.mp4", "plumtide/banner.png");
        var banner = _run.Take<Banner>();
        banner.Show();
        _run.Game.Wait(0.2);
        banner.Hide();
        banner.Show();

        Assert.Equal(["plumtide"], _run.Impressions);
        Assert.Equal(["Shown", "Hidden", "Shown"], _run.Heard);
        // The plug-in is set up once, although the banner was shown twice.
        Assert.Equal((1, 1), (_run.Calls("Initialize"), _run.Calls("SetAdEventListener")));
    }

    [Fact]
    public void A_banner_stays_off_a_fullscreen_ad_and_goes_when_its_show_fails()
    {
        _run.Queue(AdUnit.Banner, "plumtide/banner.png");
        _run.Queue(AdUnit.Interstitial, "loftling/film.mp4");
        var banner = _run.Take<Banner>();
        // Fetched from the service and not with Take, so its events stay out of Heard.
        var cover = _run.Service.GetAd<Interstitial>();
        InterstitialController.HandleAdEvent(cover?.Identifier, "shown", "false");
        banner.Show();
        // While the cover is shown the banner fails without reaching the plug-in, and it survives
        // to be tried again.
        Assert.Equal((0, false), (_run.Calls("ShowBanner"), banner.IsDestroyed));

        InterstitialController.HandleAdEvent(cover?.Identifier, "hidden", "");
        // This time the plug-in itself fails, and that does cost the banner: it is unloaded and
        // destroyed.
        PluginHost.FindSwitches("WebViewBanner").NextResult = "fail";
        banner.Show();
        _run.Game.Wait(0.2);

        Assert.Equal(["ShowFailed", "ShowFailed"], _run.Heard);
        Assert.Equal((1, true), (_run.Calls("UnloadBanner"), banner.IsDestroyed));
    }

    /// <summary>
    /// Both event names mean the same. The reward is granted for "true" whatever its case and outer
    /// spaces. Everything else, missing data included, counts as no reward.
    /// </summary>
    [Theory]
    [InlineData("hidden", " TRUE ", true)]
    [InlineData("OnAdHidden", "true", true)]
    [InlineData("hidden", "1", false)]
    [InlineData("hidden", null, false)]
    public void The_reward_is_known_when_the_ad_is_hidden_a_frame_later(string eventId, string? data, bool isGranted)
    {
        _run.Queue(AdUnit.Rewarded, "plumtide/film.mp4");
        var ad = _run.Take<Rewarded>();
        ad.HiddenWithResult += result => _run.Heard.Add($"{result}");
        RewardedController.HandleAdEvent(ad.Identifier, eventId, data);
        // The event is only noted at first and takes effect in a later frame, so nothing may be
        // heard yet.
        Assert.Empty(_run.Heard);

        _run.Game.Step(2);
        // The result comes before Hidden, so a host that listens to Hidden already knows the
        // reward.
        Assert.Equal([$"{isGranted}", "Hidden"], _run.Heard);
        Assert.Equal((isGranted, true), (ad.GrantReward, ad.IsDestroyed));
    }

    [Fact]
    public void A_page_that_cannot_be_shown_does_not_block_its_queue()
    {
        _run.Queue(AdUnit.Rewarded, "plumtide/film.mp4", "loftling/film.mp4");
        PluginHost.FindSwitches("WebViewRewarded").NextResult = "fail";

        _run.Take<Rewarded>().Show();

        Assert.Empty(_run.Impressions);
        // The failed ad has left the queue, so the next one can be taken at once.
        Assert.Equal("loftling", _run.Take<Rewarded>().DisplayedAdInfo.PromotedAppId);
    }

    [Fact]
    public void A_plug_in_that_throws_fails_the_show()
    {
        _run.Queue(AdUnit.Interstitial, "plumtide/film.mp4");
        // Unlike a failed result this makes the call itself throw. The host must still hear
        // ShowFailed, and the exception goes to the error list.
        PluginHost.FindSwitches("WebViewInterstitial").Refuse = true;
        _run.Take<Interstitial>().Show();

        Assert.Equal(["ShowFailed"], _run.Heard);
        Assert.Contains("Exception during show", Assert.Single(_run.Game.Errors).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_split_page_tracks_game_by_game_and_unreadable_data_does_nothing()
    {
        const string Half = """{"links":["https://track.kestrum.invalid/impression?app=half"],"platformId":"half"}""";
        _run.Queue(AdUnit.Interstitial, "plumtide/film.mp4");
        var ad = _run.Take<Interstitial>();
        // The null between the two halves has to be skipped without losing the second, and equal
        // halves count twice.
        InterstitialController.HandleAdEvent(ad.Identifier, "impression", $$"""{"data":[{{Half}},null,{{Half}}]}""");
        // Cut-off JSON must neither throw nor count, so the click that follows is the first one
        // heard.
        InterstitialController.HandleAdEvent(ad.Identifier, "impression", "{");
        InterstitialController.HandleAdEvent(ad.Identifier, "click", "[1");
        Assert.Equal(["half", "half"], _run.Impressions);

        InterstitialController.HandleAdEvent(ad.Identifier, "click", Half);
        _run.Game.Wait(1);
        Assert.Equal(["Clicked"], _run.Heard);
        Assert.Equal(["half"], ad.DisplayedAdInfo.AlreadyClickedSplit);
    }

    [Fact]
    public void A_tap_on_a_rewarded_ad_opens_its_game()
    {
        // The click data of a rewarded ad is a bare word and no JSON, so the ad's own game is
        // opened.
        _run.Queue(AdUnit.Rewarded, "plumtide/film.mp4");
        var ad = _run.Take<Rewarded>();

        RewardedController.HandleAdEvent(ad.Identifier, "click", "click");
        _run.Game.Wait(1);

        Assert.Equal((1, true), (_run.Calls("Open"), ad.DisplayedAdInfo.AlreadyClicked));
        Assert.Equal(["Clicked"], _run.Heard);
    }

    [Fact]
    public void A_tap_on_the_page_of_more_games_opens_the_game_and_an_unknown_one_is_reported()
    {
        // The keys are the ids that the page sends as platformId when a game is tapped.
        var games = new Dictionary<string, IAdInfo>
        {
            ["a"] = new DisplayedAdInfo
            {
                bundleId = "a",
                vendorBundleId = "com.android.vending",
                clickTrackingUrls = ["https://track.kestrum.invalid/click?app=a"],
            },
        };
        ((IMoreGamesController)_run.Service.GetAdUnitController(AdUnit.MoreGames)).SetMoreGamesData(MoreGamesPage, games);
        // The ad itself isn't needed, but taking it connects its events to Heard. The events below
        // carry an empty identifier.
        _run.Take<MoreGames>();

        MoreGamesController.HandleAdEvent("", "click", """{"type":"click","platformId":"a"}""");
        _run.Game.Wait(1);
        Assert.Equal((1, true), (_run.Calls("OpenDeeplinkWithIntent"), games["a"].AlreadyClicked));

        MoreGamesController.HandleAdEvent("", "click", """{"type":"click","platformId":"b"}""");
        Assert.Contains("Could not find click target for b", Assert.Single(_run.Game.Errors).Text, StringComparison.Ordinal);
        // The unknown game opens nothing, yet its tap is still heard as a click.
        Assert.Equal(["Clicked", "Clicked"], _run.Heard);
    }

    [Fact]
    public void More_games_gives_up_after_five_seconds_and_then_shows_once_with_each_game_counted_once()
    {
        var record = new DisplayedAdInfo { impressionTrackingUrls = ["https://track.kestrum.invalid/impression?app=a"] };
        var controller = (IMoreGamesController)_run.Service.GetAdUnitController(AdUnit.MoreGames);
        controller.SetMoreGamesData(MoreGamesPage, new() { ["a"] = record });
        // Seven seconds is longer than the ad waits, so it has to give up by itself: silent at 4.8
        // seconds, failed by 5.2.
        _run.Game.Backend.Set(LocalBackend.AllRoutes, Fault.Slow(7));
        var page = _run.Take<MoreGames>();
        page.Show();
        _run.Game.Wait(4.8);
        Assert.Empty(_run.Heard);

        _run.Game.Wait(0.4);
        _run.Game.Backend.Set(LocalBackend.AllRoutes, Fault.None);
        page.Show();
        // The second call comes while the first is under way and must not open the page again.
        page.Show();
        _run.Game.Wait(3);
        // The same id twice in one event is counted once.
        MoreGamesController.HandleAdEvent("", "impression", """{"platformIds":["a","a"]}""");

        Assert.Equal(["ShowFailed", "Shown", "Hidden"], _run.Heard);
        Assert.Equal(["a"], _run.Impressions);
        Assert.Equal(1, _run.Calls("ShowMoreGames"));
        // The page that was shown is used up, and the service offers another object.
        Assert.NotSame(page, _run.Service.GetAd<MoreGames>());
    }

    public void Dispose() => _run.Dispose();
}
