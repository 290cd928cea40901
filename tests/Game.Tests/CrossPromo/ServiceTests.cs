/*
 * Tests the promotion service in three settings: Playthrough plays the whole game, AdsRun shows
 * ads through mediation, and PromoRun starts the framework without a scene. What has to hold from
 * the very start, such as faults, delays or a spy route, is set in an arrange callback that runs
 * before the framework starts. Prepared then asks for the queues and waits a second, after which
 * the tests look at ads, requests and journal lines.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Engine.Plugins;
using Engine.Runtime;
using Game.Tests.Ads;
using Game.Tests.Support;
using Kestrum.Advertisements;
using Kestrum.Advertisements.CrossPromoProvider;
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.AdvertisementsProvider;
using Rig.Backend;
using Simulation.Backend;
using Simulation.Plugins;
using static Game.Tests.CrossPromo.PromoRun;

namespace Game.Tests.CrossPromo;

public sealed class ServiceTests
{
    [Fact]
    public void Nothing_is_asked_for_before_the_home_screen_and_then_every_unit_has_an_ad()
    {
        using var play = Playthrough.Booting(day: 4);
        var wasQuiet = true;
        play.Player.WaitUntil(() =>
        {
            var isHome = global::Game.Shell.ScriptRegistry.Instance?.homeScreenManager is { homeScreenOpen: true };
            // The step on which the home screen opens isn't judged, as requests may begin then.
            // Once false, the value stays false through the &=, even if later steps are quiet.
            wasQuiet &= isHome || !play.Game.Backend.Requests.Any(IsPromotion);
            return isHome;
        });
        play.Game.Wait(2);

        Assert.True(wasQuiet);
        Assert.All(Enum.GetValues<AdUnit>(), unit => Assert.True(Service.IsAdAvailable(unit), $"{unit}"));
        play.AssertQuiet();
    }

    [Fact]
    public void A_newcomer_who_dawdles_in_the_set_up_loads_nothing_meanwhile_and_still_gets_the_servers_patterns()
    {
        using var play = Playthrough.Fresh();
        play.Player.WaitUntil(() => play.Game.Shows("Choose your hero"));
        play.Game.Wait(100);
        Assert.DoesNotContain(play.Game.Backend.Requests, IsPromotion);

        play.Tap("Confirm");
        play.Tap("StartDayOne");
        play.Player.PlayUntil(() => play.Game.Backend.Requests.Any(IsPromotion));
        play.Game.StepUntil(() => AdsRun.Rewarded.IsReady && AdsRun.Interstitial.IsReady, seconds: 10);

        Assert.Equal(0, play.Logged("null selector data"));
        play.AssertQuiet();
    }

    [Fact]
    public void An_ad_that_was_prepared_and_then_replaced_is_forgotten()
    {
        using var run = new PromoRun().Prepared();
        var provider = new CrossPromoBannerProvider();
        var replaced = PrepareTwice();

        GC.Collect();

        Assert.False(replaced.IsAlive);
        Assert.Equal(AdState.Ready, provider.State);

        // Must not be inlined: the first banner could otherwise sit in the caller's frame, where a
        // local can keep it alive through GC.Collect.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference PrepareTwice()
        {
            provider.Prepare("home");
            // CurrentAd isn't public, so it is read by reflection. If it is renamed, first becomes
            // null and IsType fails, so the test can't pass by mistake.
            var first = provider.GetType().GetProperty("CurrentAd", BindingFlags.Instance | BindingFlags.NonPublic)?.GetValue(provider);
            provider.Prepare("home");
            return new(Assert.IsType<Banner>(first));
        }
    }

    [Fact]
    public void The_servers_pattern_gives_every_third_video_to_a_house_ad_which_pays_and_says_why_it_was_chosen()
    {
        using var run = new AdsRun(withHouseAds: true);

        var results = Enumerable.Range(0, 4).Select(_ => run.Watch(AdsRun.Rewarded)).ToList();

        // Here c stands for a house ad and m for mediation, so mmcm puts the house ad at the third
        // of four videos.
        var served = results.Select(result => result.ProviderType!.IsAssignableTo(typeof(ICrossPromoProvider)) ? 'c' : 'm');
        Assert.Equal("mmcm", string.Concat(served));
        Assert.All(results, result => Assert.True(result.WasRewarded));
        // The one house ad is alone in reporting an impression here, and its link carries the
        // reason in af_sub3.
        Assert.Contains("&af_sub3=", Assert.Single(run.Game.Journal, line => line.Contains("got /impression", StringComparison.Ordinal)));
        Assert.Empty(run.Game.Errors);
    }

    [Fact]
    public void A_house_ad_steps_in_for_mediation_and_pays_nothing_when_it_is_closed_early()
    {
        using var run = new AdsRun(withHouseAds: true, arrange: () =>
        {
            // Mediation has nothing to offer, which leaves the video to the house ad; that one is
            // then closed before its end.
            AdsRun.Switch("AlMax.loadRewarded").NextResult = "sold-out";
            AdsRun.Switch("WebViewRewarded").NextResult = "close-early";
        });

        var early = run.Watch(AdsRun.Rewarded);

        Assert.Equal((true, false), (early.WasSuccess, early.WasRewarded));
        Assert.True(run.Watch(AdsRun.Rewarded).WasRewarded);
    }

    [Fact]
    public void The_page_of_more_games_is_also_a_unit_of_mediation()
    {
        using var run = new AdsRun(withHouseAds: true);
        var unit = AdsRun.Service.GetCrossPromoMoreGamesController()!;
        unit.Prepare(_ => { }, "test");

        var result = run.Watch(unit);

        Assert.Equal((true, typeof(CrossPromoMoreGamesProvider)), (result.WasSuccess, result.ProviderType));
        Assert.Empty(run.Game.Errors);
    }

    [Fact]
    public void The_banner_provider_does_not_claim_a_banner_that_it_has_not_got()
    {
        using var run = new PromoRun();
        var provider = new CrossPromoBannerProvider();

        // Nothing was prepared, so there is no banner to show, and the provider has to report
        // failure.
        provider.Show("home");

        Assert.Equal((AdState.ShowFailed, false), (provider.State, provider.CurrentResult.WasSuccess));
    }

    [Theory]
    [InlineData(LocalBackend.AllRoutes)]
    [InlineData("promo promo-files tracking")]
    public void A_second_start_without_the_servers_has_its_ads_from_the_cache_also_after_a_garbled_answer(string silentRoutes)
    {
        using var run = new PromoRun().Prepared();
        // The first run filled the cache. This second start gets a broken answer, which must not
        // replace the good copy that the third start, without servers, relies on.
        run.Restart(() => Session.Find<LocalBackend>()!.Set("promo", Fault.BrokenBody));
        run.Prepared();

        // The faults are set before the start, through Session, so that not even the first request
        // gets an answer.
        run.Restart(kill: true, arrange: () =>
            Array.ForEach(silentRoutes.Split(' '), route => Session.Find<LocalBackend>()!.Set(route, Fault.Offline)));
        run.Prepared();

        Assert.True(Service.IsAppOffline);
        foreach (var unit in Enum.GetValues<AdUnit>().Except([AdUnit.MoreGames]))
        {
            Assert.True(Service.IsAdAvailable(unit, "homescreen"), $"{unit}");
            Assert.Equal("offline", Service.GetAd(unit, "homescreen")?.DisplayedAdInfo.PlacementIdentifier);
        }
    }

    [Fact]
    public void Only_the_offline_queue_is_asked_for_until_the_consent_is_answered_and_all_again_after_twelve_hours()
    {
        List<string> asked = [];
        using var run = new PromoRun(() =>
        {
            // The identifier takes 2 seconds and Prepared waits only 1, so at the first check the
            // queues that need it can't have been asked for.
            PluginHost.FindSwitches("GoogleAdvertisingId").Delay = 2;
            Session.Find<LocalBackend>()!.Map("spy", "/api/runtime/queue", async context =>
            {
                var query = await JsonNode.ParseAsync(context.Request.Body);
                lock (asked)
                {
                    // An entry is the queue's name, with +id added if the request carried a real
                    // identifier: default+id as against plain offline.
                    asked.Add($"{query!["queueName"]}{((string?)query["gaid"] == CrossPromoService.NoAdvertisingId ? "" : "+id")}");
                }

                context.Response.StatusCode = 204;
            });
        }).Prepared();
        Assert.Equal(["offline"], asked);

        run.Game.Wait(5);
        Assert.Equal(["default+id", "links+id", "offline", "split+id"], asked.Order());

        asked.Clear();
        run.Game.Pause();
        run.Game.Resume(afterSeconds: 12 * 3600);
        run.Game.Wait(1);
        // This time the offline queue is asked for with the identifier too, since it is already
        // known.
        Assert.Equal(["default+id", "links+id", "offline+id", "split+id"], asked.Order());
    }

    [Fact]
    public void An_installed_games_ads_stop_unless_the_server_insists()
    {
        using var run = new PromoRun().Prepared();
        Assert.Equal(Plumtide, NextApp("default"));

        PluginHost.Simulated<SimulatedPackageManager>().SetInstalled(Plumtide, true);
        NextApp("default");
        run.Game.Wait(1);

        // The default queue moves on to another game, while links still gives the installed one,
        // because there the server insists.
        Assert.Equal(("com.kestrum.dunewhirl", Plumtide), (NextApp("default"), NextApp("links")));
        Assert.False(new LocalAdFilter().CanShowAd(new() { bundleId = Plumtide }));

        Service.AdFilter!.AddToFilter(new AdFilterArgs { bundleId = "kept-out", numericId = "1" });
        // Bundle and number match the added entry, so the extra name makes no difference.
        Assert.False(Service.CanShowAd(new AdFilterArgs { bundleId = "kept-out", numericId = "1", name = "by any name" }));

        static string? NextApp(string placement) => Service.GetAd(AdUnit.Interstitial, placement)?.DisplayedAdInfo.PromotedAppId;
    }

    private static bool IsPromotion(string request) =>
        request.Contains("/api/runtime/", StringComparison.Ordinal) || request.Contains("/promo/", StringComparison.Ordinal);
}
