/*
 * Runs the advertising layer against simulated ad SDKs and checks what players, revenue reports
 * and the SDKs themselves get to see. AdsRun starts a game from JSON fragments that select and
 * configure the ad providers, and Switch decides what a simulated SDK call answers. Watch shows an
 * ad and returns its result, while Rewarded, Interstitial and Banner are driven directly where a
 * test needs the moments in between. Many checks count lines of the journal, which keeps growing
 * during a run, so the order of reads matters.
 */
using Engine.Runtime;
using Kestrum;
using Kestrum.Advertisements;
using Kestrum.Advertisements.AlMax;
using Kestrum.Advertisements.AppOpen;
using Kestrum.Advertisements.CrossPromoProvider;
using Kestrum.Advertisements.Dummy;
using Kestrum.Advertisements.Metica;
using Kestrum.BusinessLogic;
using static Game.Tests.Ads.AdsRun;

namespace Game.Tests.Ads;

public sealed class AdapterTests
{
    /// <summary>
    /// The spaces inside the raw string keep the fragment's own quotes apart from the delimiters.
    /// </summary>
    private const string AppOpenAds =
        """ "AppOpenAdsConfigNode":{"configuration":{"showAutomaticallyOnColdLaunch":true,"showAutomaticallyOnWarmLaunch":true}} """;

    /// <summary>
    /// The node text alone chooses the SDK, and both must give the same results, so code above the
    /// adapters needn't know which one is running.
    /// </summary>
    [Theory]
    [InlineData("", "AlMax")]
    [InlineData(SecondSdk, "Metica")]
    public void Each_sdk_reports_how_a_video_ended_and_what_it_earned(string nodes, string sdk)
    {
        using var run = new AdsRun(nodes, () => Switch($"{sdk}.loadRewarded").NextResult = "0.25");
        // A video closed early was shown but earns no reward, and a failed one counts as neither.
        // The null order stands for an undisturbed showing.
        var outcomes = new[] { null, "click", "close-early", "fail" }.Select(order =>
        {
            Switch($"{sdk}.showRewarded").NextResult = order;
            var result = run.Watch(Rewarded);
            return (result.WasSuccess, result.WasRewarded, result.WasClicked);
        }).ToList();

        Assert.Equal([(true, true, false), (true, true, true), (true, false, false), (false, false, false)], outcomes);
        Assert.StartsWith(sdk, Assert.Single(Rewarded.Providers).GetType().Name, StringComparison.Ordinal);
        var first = run.Impressions[0];
        // Three impressions for four videos: the one that failed to show must not be counted or
        // bring revenue.
        Assert.Equal((3, 0.25, "test", "rv"), (run.Impressions.Count, first.Revenue, first.Placement, first.AdUnitId));
        // A fifth video has to work, which shows that the failure before it did not leave the
        // provider stuck.
        Assert.True(run.Watch(Rewarded).WasRewarded);
        Assert.Equal(0, Journalled("\"simulated\"") + Journalled("setSdkKey(\"default\""));
        Assert.Empty(run.Game.Errors);
    }

    [Theory]
    [InlineData("", "AlMax")]
    [InlineData(SecondSdk, "Metica")]
    public void A_banner_makes_way_for_a_video_and_comes_back_after_every_kind_of_leaving(string nodes, string sdk)
    {
        using var run = new AdsRun(nodes);
        // The delay keeps the video open for a second, long enough to look at the screen while the
        // banner should be away.
        Switch($"{sdk}.showRewarded").Delay = 1;
        // Hiding a banner that was never shown must not prevent the later Show from working.
        Banner.Hide();
        run.Game.StepUntil(() => Rewarded.IsReady);
        Banner.Show();
        AssertBanner(isUp: true);
        Rewarded.Show();
        AssertBanner(isUp: false);
        run.Game.Wait(1);
        AssertBanner(isUp: true);

        foreach (var leave in new Action[] { Banner.Hide, Banner.Destroy })
        {
            leave();
            // A minute gives refreshes and retries time to run; none of them may bring back a
            // banner that the game has put away.
            run.Game.Wait(60);
            AssertBanner(isUp: false);
            Banner.Show();
            AssertBanner(isUp: true);
        }

        Assert.Empty(run.Game.Errors);

        void AssertBanner(bool isUp)
        {
            // Banner changes take a few steps to reach the screen. The 0.3 seconds are short
            // enough to look while the one-second video is still open.
            run.Game.Wait(0.3);
            Assert.Equal(isUp, run.Game.Shows("Ad"));
        }
    }

    [Theory]
    [InlineData("", "AlMax")]
    [InlineData(SecondSdk, "Metica")]
    public void A_banner_without_fill_comes_when_there_is_some(string nodes, string sdk)
    {
        using var run = new AdsRun(nodes, () => Switch($"{sdk}.createBanner").NextResult = "sold-out");
        Banner.Show();
        run.Game.Wait(60);
        Assert.False(run.Game.Shows("Ad"));

        Switch($"{sdk}.createBanner").NextResult = "fill";
        // There is no second Show: the request made earlier must still stand and be met by a later
        // load.
        run.Game.StepUntil(() => run.Game.Shows("Ad"), seconds: 100);
    }

    [Theory]
    [InlineData("", "AlMax", "refuse", "false")]
    [InlineData("", "AlMax", null, "true")]
    [InlineData(SecondSdk, "Metica", "refuse", "false")]
    public void An_sdk_starts_only_when_consent_is_settled_and_hears_the_answer(string nodes, string sdk, string? answer, string heard)
    {
        using var run = new AdsRun(nodes, () =>
        {
            // The phone's stored state is removed so that an earlier consent answer can't stand in
            // for the one that this test orders.
            Directory.Delete(Path.Combine(Session.Current.Options.ProfileFolder!, "phone"), recursive: true);
            Switch("CoreUsercentrics.showFirstLayerIfNeeded").NextResult = answer;
            Switch("CoreUsercentrics.showFirstLayerIfNeeded").Delay = 8;
        });
        // The consent form answers after eight seconds. At seven, the SDK may have been neither
        // started nor asked for an ad.
        run.Game.Wait(7);
        Assert.Equal(0, Journalled($"{sdk}.initialize") + Journalled($"{sdk}.load"));

        Assert.True(run.Watch(Rewarded).WasRewarded);
        Assert.Equal(1, Journalled($"{sdk}.initialize"));
        // The first count takes in the calls with either answer, the second just those with the
        // expected one. They match only if the SDK was never told the opposite.
        Assert.Equal(Journalled($"{sdk}.setHasUserConsent"), Journalled($"{sdk}.setHasUserConsent({heard})"));
    }

    [Fact]
    public void The_audience_network_hears_of_a_consent_before_the_sdk_and_again_after_it()
    {
        string[] calls = ["AdSettings.setDataProcessingOptions", "AlMax.setHasUserConsent", "AlMax.setDoNotSell"];
        using var run = new AdsRun();
        run.Watch(Rewarded);

        // Each journal line is turned into the name of the call it contains, or null, and OfType
        // drops the nulls. What is left is the order of these three calls alone.
        var made = run.Game.Journal.Select(line => Array.Find(calls, line.Contains)).OfType<string>();

        // The expected order is all three calls and then the first once more.
        Assert.Equal([.. calls, calls[0]], made.Take(4));
    }

    [Fact]
    public void Revenue_adds_up_across_a_restart_and_each_threshold_is_reported_once()
    {
        // Each video earns 0.06, so the sums are 0.06, 0.12, 0.18 and 0.24. The second passes 0.1
        // and the fourth passes 0.2, but only if the 0.12 is kept across the restart.
        using var run = new AdsRun(arrange: SellCheaply);
        Assert.Equal(["", "0_1"], new[] { Earn(), Earn() });

        run.Game.Restart();
        Assert.Equal(["", "0_2"], new[] { Earn(), Earn() });

        static void SellCheaply() => Switch("AlMax.loadRewarded").NextResult = "0.06";

        string Earn()
        {
            // The current video must be loaded before the price is set again, so that the new
            // setting goes to the load that follows it.
            run.Game.StepUntil(() => Rewarded.CurrentProvider is { IsReady: true });
            var before = run.Game.Journal.Count;
            SellCheaply();
            run.Watch(Rewarded);
            var lines = string.Join('\n', run.Game.Journal.Skip(before));
            // The closing quote belongs to the search text, so a threshold whose name merely
            // begins with the same digits is not taken for this one.
            return string.Concat(new[] { "0_1", "0_2" }.Where(sum => lines.Contains($"ad_revenue_over_{sum}\"", StringComparison.Ordinal)));
        }
    }

    [Fact]
    public void An_interstitial_that_is_not_there_fails_instead_of_hanging()
    {
        using var run = new AdsRun(arrange: () => Switch("AlMax.loadInterstitial").IsSilent = true);
        run.Game.Wait(1);

        // The provider is called directly because its load never answers, so waiting for a ready
        // ad would not end. The failure must be there at once, without another step.
        Interstitial.Providers[0].Show("test");

        Assert.Equal(AdState.ShowFailed, Interstitial.Providers[0].State);
    }

    [Theory]
    [InlineData(true, "test", "special")]
    [InlineData(true, "other", "rv")]
    [InlineData(false, "test", "rv")]
    public void A_segment_serves_the_installs_of_its_media_source(bool isOn, string source, string expected)
    {
        var node = new AlmaxConfigNode { videoId = "rv", bannerId = "bn", enableSegmentationByMediaSource = isOn };
        // The segment names only a video unit. An empty id falls back to the general one, so the
        // banner stays "bn" even where the source matches.
        node.segments = [new("test", "", "special", "", "")];

        Assert.Equal((expected, "bn"), (node.AdUnitIdOf(AlMaxFormat.Rewarded, source), node.AdUnitIdOf(AlMaxFormat.Banner, source)));
    }

    [Fact]
    public void An_install_that_a_campaign_brought_gets_the_ad_units_of_its_source()
    {
        // The same rule as above, but in a running game: the unit is read from the reported
        // impression, so the install's source has to be known before the video is loaded.
        using var run = new AdsRun("""
            "AlmaxConfigNode":{"startMediationOnInitialization":false,"enableSegmentationByMediaSource":true,
                "segments":[{"mediaSource":"test","videoId":"special"}]}
            """);

        run.Watch(Rewarded);

        Assert.Equal("special", run.Impressions[0].AdUnitId);
    }

    [Fact]
    public void The_second_sdk_retries_by_itself_and_names_the_players_group()
    {
        using var run = new AdsRun(SecondSdk, () => Switch("Metica.loadRewarded").NextResult = "sold-out");
        // The third retry is announced after 2 + 4 = 6 seconds and the fourth would come only at
        // 14, so nine seconds catch exactly three.
        run.Game.Wait(9);

        Assert.Equal(["2s.", "4s.", "8s."], run.Logged("[Metica:Rewarded] No fill Retrying load in ").Select(line => line.Split(' ')[^1]));
        Assert.Equal(MeticaUserGroup.Trial, Core.GetService<IMeticaService>()?.UserGroup);
    }

    [Fact]
    public void The_second_sdk_without_its_key_fails_each_prepare_and_never_starts()
    {
        // The key is a single space, which has to count as missing just as an empty one does.
        using var run = new AdsRun(SecondSdk + ""","MeticaConfigNode":{"apiKey":" "}""");
        run.Game.Wait(2);

        Assert.NotEmpty(run.Logged("[Metica] Initialization failed: Metica API Key is missing."));
        Assert.Equal((false, 0), (Rewarded.IsReady, Journalled("Metica.initialize")));
    }

    [Fact]
    public void The_second_sdk_can_be_reset_and_starts_again_with_the_next_prepare()
    {
        using var run = new AdsRun(SecondSdk);
        List<MeticaUserGroup?> groups = [];
        run.Watch(Rewarded);
        // The handler is added after the first video, so the group from the first start isn't in
        // the list. The single entry expected below comes from the restart, and the reset adds
        // none.
        Core.GetService<IMeticaService>()?.UserGroupChanged += groups.Add;

        MeticaInitializer.Reset();

        Assert.True(run.Watch(Rewarded).WasRewarded);
        Assert.Equal(2, Journalled("Metica.initialize"));
        Assert.Equal([MeticaUserGroup.Trial], groups);
    }

    [Theory]
    [InlineData("")]
    [InlineData(SecondSdk)]
    public void Ads_come_again_after_the_core_was_restarted(string nodes)
    {
        using var run = new AdsRun(nodes);
        run.Watch(Rewarded);

        // Initialize is passed as a callback so that it runs only when the shutdown has finished.
        Core.Deinitialize(() => Core.Initialize());
        run.Game.StepUntil(() => Core.IsInitialized);

        Assert.True(run.Watch(Rewarded).WasRewarded);
        Assert.Empty(run.Game.Errors);
    }

    [Fact]
    public void Banners_that_leave_with_the_focus_come_back_with_it()
    {
        using var run = new AdsRun(""" "AdvertisementsConfigNode":{"destroyBannersOnFocusLost":true} """);
        Banner.Show();
        run.Game.StepUntil(() => run.Game.Shows("Ad"));

        run.Game.Pause();
        // The pause needs one step to take effect before the state is read. Nobody calls Show
        // after the resume, so the banner has to return by itself.
        run.Game.Step();
        Assert.Equal(AdState.Hidden, Banner.State);
        run.Game.Resume();

        run.Game.StepUntil(() => Banner.State == AdState.Showing);
    }

    [Fact]
    public void A_banner_of_the_publishers_own_comes_again_after_it_was_dropped()
    {
        // Mediation has no banner to sell, so the publisher's own one takes the place after the
        // mediated attempts.
        using var run = new AdsRun(arrange: () => Switch("AlMax.createBanner").NextResult = "sold-out", withHouseAds: true);
        Banner.Show();
        run.Game.StepUntil(() => Banner.State == AdState.Showing, seconds: 100);
        Assert.IsType<CrossPromoBannerProvider>(Banner.CurrentProvider);

        Banner.Destroy();
        // Destroy resets the state at once, and the next Show must start the whole search again
        // instead of relying on the banner that was dropped.
        Assert.Equal(AdState.Default, Banner.State);
        Banner.Show();

        run.Game.StepUntil(() => Banner.State == AdState.Showing, seconds: 100);
    }

    [Fact]
    public void An_emulated_ad_ends_as_a_tester_wants_it()
    {
        using var run = new AdsRun();
        var provider = new DummyMediationInterstitialProvider();
        provider.Initialize();

        provider.SetFailPrepare(true);
        // The waits fit the emulator's delays: a failed prepare is over within 0.6 seconds and a
        // good one within 2.1.
        Assert.Equal(AdState.PrepareFailed, After(provider.Prepare, 0.6));
        provider.SetFailPrepare(false);
        Assert.Equal(AdState.Ready, After(provider.Prepare, 2.1));

        provider.SetShowWillFail(true);
        // Tuple members are evaluated from left to right, so After has shown the ad and waited
        // before CurrentResult is read.
        Assert.Equal((AdState.Finished, false), (After(provider.Show, 0.3), provider.CurrentResult?.WasSuccess));
        provider.SetShowWillSucceed(true);
        // The result already says success while the ad is still on screen. It closes by itself in
        // the 4.1 seconds that follow and then needs a new prepare.
        Assert.Equal((AdState.Showing, true), (After(provider.Show, 0.3), provider.CurrentResult?.WasSuccess));
        run.Game.Wait(4.1);
        Assert.Equal((AdState.Finished, false), (provider.State, provider.IsReady));

        // The shorter prepare time has to apply to the very next request: 0.2 seconds would be too
        // little for the default one above.
        provider.SetConfiguration(new() { prepareTimeSeconds = 0.1f, expectedRevenue = 0.5 });
        Assert.Equal((AdState.Ready, 0.5), (After(provider.Prepare, 0.2), provider.ExpectedRevenue));
        provider.Reset();
        Assert.Equal((AdState.Default, false), (provider.State, provider.IsReady));

        AdState After(Action<string> request, double seconds)
        {
            request("test");
            run.Game.Wait(seconds);
            return provider.State;
        }
    }

    [Fact]
    public void Emulated_videos_follow_the_pattern_and_the_payers_while_game_time_stands()
    {
        using var run = new AdsRun(Emulated);
        // With game time standing still, the emulated ads still have to count down and close, or
        // the run would hang at the first video.
        GameClock.Scale = 0f;
        Assert.Equal("mmcm", Served(4));

        // The ad that was chosen before the purchase is still shown.
        run.Game.Wait(5);
        Core.GetService<IBusinessLogicService>()?.TrackCustomPurchase(2, "USD", "test");
        // Mediation is written as m and cross promotion as c. The purchase moves the cross
        // promotion from the third place to the second, and just one comes in five videos.
        Assert.Equal("mcmmm", Served(5));
        Assert.Empty(run.Game.Errors);

        string Served(int count) => string.Concat(Enumerable.Range(0, count).Select(_ =>
            run.Watch(Rewarded).ProviderType == typeof(DummyCrossPromoRewardedProvider) ? 'c' : 'm'));
    }

    [Fact]
    public void A_click_on_an_emulated_ad_counts_also_at_half_its_size()
    {
        using var run = new AdsRun(Emulated + ""","AdvertisementsDummyConfigNode":{"runFullscreenAdsHalfScale":true}""");
        IRewardedAdResult? result = null;
        run.Game.StepUntil(() => Rewarded.IsReady);
        // Show is used with a callback instead of Watch, because the tap has to happen while the
        // ad is still open.
        Rewarded.Show(ended => result = ended, "test");
        run.Game.StepUntil(() => run.Game.Shows("Mediation Rewarded"));

        // The smaller canvas must still receive the tap and pass it on, since the click is
        // reported only with the final result.
        run.Game.Tap("Canvas Dummy Ad IRewardedAdResult/View");
        run.Game.StepUntil(() => result is not null);

        Assert.Equal((true, true), (result?.WasSuccess, result?.WasClicked));
    }

    [Fact]
    public void An_impression_that_mediation_lost_is_reported_when_the_other_ad_was_seen()
    {
        using var run = new AdsRun(
            Emulated + ""","AdvertisementsDummyConfigNode":{"interstitialConfiguration":{"mediation":{"hasAds":false}}}""");

        // Mediation has nothing to show, so the cross promotion steps in, and the lost opportunity
        // is then reported once.
        Assert.Equal(typeof(DummyCrossPromoInterstitialProvider), run.Watch(Interstitial).ProviderType);
        run.Game.Wait(1);
        Assert.Equal(1, Journalled("logEvent(\"cp_pre_fill"));
    }

    [Fact]
    public void App_open_ads_keep_their_distance_from_each_other_and_from_other_ads()
    {
        using var run = new AdsRun(AppOpenAds, remote: """ "app_open_ads_enable_switch":true, """);

        run.Game.Wait(10);
        // The ad of the cold launch is the first. Returning right after it adds none, and neither
        // does returning just after an interstitial 20 seconds later; another 20 seconds on, the
        // second may come.
        Assert.Equal(1, Journalled("showAppOpen"));
        Assert.Equal(1, ShownAfterReturn());
        run.Game.Wait(20);
        run.Watch(Interstitial);
        Assert.Equal(1, ShownAfterReturn());
        run.Game.Wait(20);
        Assert.Equal(2, ShownAfterReturn());

        // Losing and regaining focus plays a return to the game. The count is a running total, so
        // an unchanged number means that no ad was shown.
        int ShownAfterReturn()
        {
            GameHost.ReportFocus(false);
            GameHost.ReportFocus(true);
            run.Game.Wait(1);
            return Journalled("showAppOpen");
        }
    }

    [Fact]
    public void App_open_ads_begin_whole_days_after_the_first_launch_and_can_be_switched_off_for_a_while()
    {
        using var run = new AdsRun(
            """ "AppOpenAdsConfigNode":{"configuration":{"showAutomaticallyOnColdLaunch":true,"coolDownPeriodInDays":1}} """,
            remote: """ "app_open_ads_enable_switch":true, """);
        run.Game.Wait(10);
        // The launches happen in the order of the tuple: none on the first day, none 23 hours
        // later, and one after two more hours, when a whole day of 24 hours has passed.
        Assert.Equal((0, 0, 1), (Journalled("showAppOpen"), ShownInLaunch(hoursLater: 23), ShownInLaunch(hoursLater: 2)));

        run.Game.Wait(20);
        // The service is fetched after the last restart, so that it belongs to the core that is
        // now running.
        var service = Core.GetService<IAppOpenAdsService>()!;
        service.SetPlacement("lobby");
        // The total stays at 1 while ads are disabled and rises to 2 once they are allowed. The 20
        // seconds before keep the distance rule from blocking that second ad.
        Assert.Equal((1, 2, "lobby"), (ShownWhile(isDisabled: true), ShownWhile(isDisabled: false), service.Controller?.Placement));

        int ShownInLaunch(int hoursLater)
        {
            run.Game.Restart(afterSeconds: hoursLater * 3600);
            run.Game.Wait(10);
            return Journalled("showAppOpen");
        }

        int ShownWhile(bool isDisabled)
        {
            service.DisableAds(isDisabled);
            service.ShowAdIfConditionsAreMet();
            run.Game.Wait(1);
            return Journalled("showAppOpen");
        }
    }

    [Fact]
    public void As_shipped_there_is_no_app_open_ad()
    {
        // No node and no remote value is given, so the defaults decide: neither the launch nor a
        // return may show an ad, and the service reports itself as switched off remotely.
        using var run = new AdsRun();
        run.Game.Wait(10);
        GameHost.ReportFocus(false);
        GameHost.ReportFocus(true);
        run.Game.Wait(10);

        Assert.Equal((0, true), (Journalled("showAppOpen"), Core.GetService<IAppOpenAdsService>()?.AdsRemotelyDisabled));
    }
}
