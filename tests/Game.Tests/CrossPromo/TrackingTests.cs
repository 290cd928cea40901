/*
 * Tests how tracking links are filled, sent and followed, and how the network handler retries.
 * Info builds an ad whose click and impression links are the same list of paths on the simulated
 * tracking server, where the path picks the behaviour, such as /gone or /loop. The click tests run
 * a click to its end, then check the requests that reached the server and the single store call in
 * the journal. The last tests drive NetworkHandler directly on an /api route and read its static
 * Offline state.
 */
using Engine.Plugins;
using Engine.Runtime;
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.Android;
using Rig.Backend;
using Simulation.Backend;
using static Game.Tests.CrossPromo.PromoRun;

namespace Game.Tests.CrossPromo;

public sealed class TrackingTests
{
    private const string Host = "https://track.kestrum.invalid";
    /// <summary>
    /// Expected when no link leads to a store: the address is built from the bundleId and utmSource
    /// that Info sets.
    /// </summary>
    private const string ById = "Open(\"com.android.vending\", \"https://play.stores.invalid/store/apps/details?id=app&utm_source=utm\")";

    /// <summary>
    /// Macros are filled in the query but not in the path: x/{CAMPAIGN_ID} stays as it is and gets
    /// a question mark before the parameters. A macro's value goes in as it stands, c 1, while
    /// af_ad_id is escaped to a%201.
    /// </summary>
    [Theory]
    [InlineData("x?c={CAMPAIGN_ID}&s={SOURCE_APP_ID}", "x?c=c 1&s=com.kestrum.marvane&af_ad_id=a%201&af_ad=new")]
    [InlineData("x/{CAMPAIGN_ID}", "x/{CAMPAIGN_ID}?&af_ad_id=a%201&af_ad=new")]
    [InlineData("x?n={CREATIVE_NAME}&g={GAID}", "x?n=&g=00000000-0000-0000-0000-000000000000&af_ad_id=a%201&af_ad=new")]
    public void A_link_gets_its_macros_and_the_ads_parameters(string link, string sent)
    {
        using var run = new PromoRun();
        var video = new Asset { AssetInfo = new() { assetId = "a 1", originalName = "v.mp4" } };
        var ad = new AdData { campaignId = "c 1", contents = [new(null, video)], clickUrlsRaw = ["", link] };
        var info = DisplayedAdInfo.FromAdData(ad, "default");

        // Added after FromAdData, yet the parameter must show up, and just once, in what Clicks
        // returns.
        info.TrackingEvents!.AddParameter("af_ad", "new");

        Assert.Equal([sent], info.Clicks);
        Assert.Equal(" 13 ", TrackingEventsAndroid.Sanitize("AndroidOS 13 / API-33"));
    }

    [Fact]
    public void The_log_shows_all_of_a_shown_ad_on_one_line()
    {
        var line = $"{Info("/a /b") with { Deeplink = "deep" }}";

        Assert.StartsWith("placementIdentifier: (null), creationId: (null), ", line, StringComparison.Ordinal);
        Assert.Contains($"clickTrackingUrls [ {Host}/a, {Host}/b], ", line, StringComparison.Ordinal);
        Assert.Contains("DirectClickLink: (null), Deeplink: deep, promotedMediaType: ", line, StringComparison.Ordinal);
    }

    [Fact]
    public void Once_the_consent_is_withdrawn_no_link_carries_the_identifier_not_even_that_of_an_ad_taken_before()
    {
        using var run = new PromoRun().Prepared();
        var info = Service.GetAd(AdUnit.Interstitial)!.DisplayedAdInfo;
        Report();
        Assert.Contains($"gaid={Journal.Hidden}", run.Tracked[^1], StringComparison.Ordinal);

        PluginHost.FindSwitches("CoreUsercentrics").NextResult = "refuse";
        run.Game.Finish(Consents.OpenConsentManagementAsync());
        // Reports the same info object as before, so the identifier can't be fixed in the ad when
        // it is taken; it has to be decided at sending.
        Report();

        Assert.Contains($"gaid={CrossPromoService.NoAdvertisingId}", run.Tracked[^1], StringComparison.Ordinal);
        Assert.Empty(run.Game.Errors);

        void Report()
        {
            Service.ExecuteImpression(AdUnit.Interstitial, info, advanceQueue: false);
            run.Game.Wait(1);
        }
    }

    [Fact]
    public void An_identifier_that_arrives_after_the_withdrawal_is_not_kept()
    {
        using var run = new PromoRun().Prepared();
        PluginHost.FindSwitches("GoogleAdvertisingId").Delay = 3;
        // Not awaited yet: the lookup takes 3 seconds and the refusal comes while it is under way,
        // so its result must be thrown away.
        var late = Service.GetAdvertisingId();

        PluginHost.FindSwitches("CoreUsercentrics").NextResult = "refuse";
        run.Game.Finish(Consents.OpenConsentManagementAsync());

        Assert.Equal(CrossPromoService.NoAdvertisingId, run.Game.Finish(late));
    }

    /// <summary>
    /// Each case gives the links, the requests they cause, part of the store call and the number of
    /// warnings. A /click costs two requests, and of two such chains the first decides the store
    /// page. The chain of /loop is cut after 11 requests, the first and ten redirects, with a
    /// warning.
    /// </summary>
    [Theory]
    [InlineData("/click?app=far", 2, "id=far&utm_source=tracked\", false, \"com.kestrum.marvane\")", 0)]
    [InlineData("/click?app=first /click?app=second", 4, "details?id=first", 0)]
    [InlineData("/counted", 1, ById, 0)]
    [InlineData("/temporary", 1, ById, 1)]
    [InlineData("/gone /broken", 2, ById, 2)]
    [InlineData("/dead-end", 1, ById, 0)]
    [InlineData("/loop", 11, ById, 1)]
    public void A_click_follows_its_chains_and_ends_in_the_store_whatever_they_do(string links, int requests, string opened, int warnings)
    {
        using var run = new PromoRun();

        Assert.True(run.Game.Finish(Service.ExecuteClickAsync(AdUnit.Banner, Info(links))));

        Assert.Equal((requests, warnings), (run.Tracked.Count, run.Logged("Click tracking failed")));
        Assert.Contains(opened, Assert.Single(run.Game.Journal, IsStoreCall), StringComparison.Ordinal);
    }

    /// <summary>
    /// The order of preference shows in what each case sets: deep link before direct link, direct
    /// link before storeUrl, and storeUrl before opening the installed app. An ad clicked before
    /// sends no tracking at all.
    /// </summary>
    [Theory]
    [InlineData("deep link", "kestrum://open/deep", 2)]
    [InlineData("direct", "id=direct", 2)]
    [InlineData("clicked before", "id=url", 0)]
    [InlineData("installed", "OpenAppDirectly(\"app\")", 0)]
    [InlineData("unknown store", "id=web", 2)]
    public void A_click_opens_the_most_exact_thing_known(string kind, string opened, int requests)
    {
        const string page = "https://play.stores.invalid/store/apps/details?id=";
        using var run = new PromoRun();
        var info = kind switch
        {
            "deep link" => Info("/click") with { Deeplink = "kestrum://open/deep", DirectClickLink = page + "direct" },
            "direct" => Info("/click") with { DirectClickLink = page + "direct", storeUrl = page + "url" },
            "clicked before" => Info("/click") with { alreadyClicked = true, storeUrl = page + "url", isInstalled = true },
            "installed" => Info("/click") with { alreadyClicked = true, isInstalled = true },
            _ => Info("/counted") with { vendorBundleId = "other", webUrl = page + "web" },
        };

        Assert.True(run.Game.Finish(Service.ExecuteClickAsync(AdUnit.Banner, info)));

        Assert.Contains(opened, Assert.Single(run.Game.Journal, IsStoreCall), StringComparison.Ordinal);
        Assert.Equal(requests, run.Tracked.Count);
    }

    [Fact]
    public void Fifteen_clicks_that_did_not_get_out_follow_the_next_that_does()
    {
        using var run = new PromoRun();
        run.Game.Backend.Set("tracking", Fault.Offline);
        // Sixteen links fail but only 15 are kept, so n=16 is missing afterwards. The click that
        // gets through comes first, then the kept ones from n=1 to n=15.
        var links = string.Join(' ', Enumerable.Range(1, 16).Select(number => $"/counted?n={number}"));
        Assert.True(run.Game.Finish(Service.ExecuteClickAsync(AdUnit.Banner, Info(links))));

        run.Game.Backend.ClearFaults();
        run.Game.Finish(Service.ExecuteClickAsync(AdUnit.Banner, Info("/counted")));
        run.Game.Wait(2);

        Assert.Equal(["/counted", .. links.Split(' ')[..15]], run.Tracked);
    }

    /// <summary>Whatever gets no link out is tried once more, by the patient sender.</summary>
    [Theory]
    [InlineData("/gone /impression /broken", 3)]
    [InlineData("/gone", 2)]
    [InlineData("/broken", 2)]
    [InlineData("/flaky", 3)]
    [InlineData(":malformed /gone", 2)]
    [InlineData("/late", 2)]
    public void An_impression_is_sent_until_a_link_is_out_or_hopeless(string links, int requests)
    {
        // With one of several links delivered nothing is repeated: three links, three requests. A
        // single failing /gone makes two. The malformed link has a word where the port belongs and
        // never reaches the server, so the two requests of that case are both /gone.
        using var run = new PromoRun();

        Service.ExecuteImpression(AdUnit.Banner, Info(links), advanceQueue: false);
        run.Game.Wait(25);

        Assert.Equal(requests, run.Tracked.Count);
    }

    [Fact]
    public void A_query_is_repeated_ever_more_slowly_and_after_a_cool_off_until_the_server_is_back()
    {
        using var run = new PromoRun();
        run.Game.Backend.Map("api", "/api", context => context.Response.Body.WriteAsync("hello"u8.ToArray()).AsTask());
        run.Game.Backend.Set("api", Fault.Offline);
        var start = GameClock.RealNow;
        List<double> attempts = [];

        // The path /api starts with a slash and so replaces the whole path of the base address;
        // the backend sees /api and not /replaced/api.
        var answer = new NetworkHandler().SendJsonPostAsync("https://any.invalid/replaced", "/api", new SelectorData(), "[Test]");
        run.Game.StepUntil(seconds: 70, condition: () =>
        {
            if (run.Game.Backend.Requests.Count(request => request == "POST /api") > attempts.Count)
            {
                attempts.Add(Math.Floor((GameClock.RealNow - start) * 2) / 2);
            }

            return attempts.Count == 7;
        });
        // The gaps double, 0.5, 1, 2, 4 and 8 seconds, which makes six tries. The seventh comes 46
        // seconds later, after the cool-off, and opens a new cycle.
        Assert.Equal([0, 0.5, 1.5, 3.5, 7.5, 15.5, 61.5], attempts);
        Assert.True(NetworkHandler.Offline);

        run.Game.Backend.ClearFaults();
        Assert.Equal("hello", run.Game.Finish(answer));
        Assert.False(NetworkHandler.Offline);
    }

    [Fact]
    public void An_answer_too_long_to_read_gives_nothing_but_shows_a_connection()
    {
        using var run = new PromoRun();
        run.Game.Backend.Map("api", "/api", context =>
        {
            // The shift gives 68,157,440 bytes, or 65 MiB, more than the handler will read.
            context.Response.ContentLength = 65 << 20;
            return context.Response.Body.WriteAsync(new byte[1]).AsTask();
        });
        // Offline is static and has to be true first, or the false below would prove nothing.
        run.Game.Backend.Set("api", Fault.Offline);
        Assert.Null(Query());
        Assert.True(NetworkHandler.Offline);

        run.Game.Backend.ClearFaults();
        Assert.Null(Query());
        Assert.False(NetworkHandler.Offline);
        // A GET only reports whether it got through, so the length that spoils the POST doesn't
        // matter.
        Assert.True(run.Game.Finish(new NetworkHandler().SendGetAsync("https://any.invalid/api", "[Test]")));

        string? Query() =>
            run.Game.Finish(new NetworkHandler().SendJsonPostAsync("https://any.invalid", "/api", "", "[Test]", returnEarly: true));
    }

    [Theory]
    [InlineData("none", "hello")]
    [InlineData("503", null)]
    [InlineData("404", null)]
    [InlineData("offline", null)]
    public void A_plain_query_is_sent_once_and_a_cancelled_one_begins_no_new_cycle(string fault, string? answer)
    {
        using var run = new PromoRun();
        run.Game.Backend.Map("api", "/api", context => context.Response.Body.WriteAsync("hello"u8.ToArray()).AsTask());
        run.Game.Backend.Set("api", Fault.Parse(fault));
        var handler = new NetworkHandler();

        Assert.Equal(answer, run.Game.Finish(handler.SendJsonPostAsyncNoRetries("https://any.invalid", "/api", "", "[Test]")));
        Assert.Single(run.Game.Backend.Requests, request => request == "POST /api");

        handler.CancelRequests();
        Assert.Null(run.Game.Finish(handler.SendJsonPostAsync("https://any.invalid", "/api", "", "[Test]")));
        // The count is still one, so the cancelled handler returned null without sending.
        Assert.Single(run.Game.Backend.Requests, request => request == "POST /api");
    }

    private static bool IsStoreCall(string line) => line.StartsWith("Store.Open", StringComparison.Ordinal);

    private static DisplayedAdInfo Info(string paths)
    {
        List<string> links = [.. paths.Split(' ').Select(path => Host + path)];
        return new()
        {
            bundleId = "app",
            vendorBundleId = "com.android.vending",
            utmSource = "utm",
            clickTrackingUrls = links,
            impressionTrackingUrls = links,
        };
    }
}
