/*
 * Checks how a cross-promotion answer in JSON becomes ads. ProcessQueueResponse parses it and
 * hands the usable entries to the ad unit's controller, for which a Collector stands in here and
 * keeps them for inspection. Other tests cover how files are grouped into creatives and which
 * store an app is taken from. The last one feeds in thousands of damaged answers and follows each
 * through queueing and showing while watching memory.
 */
using System.Text;
using Engine.Hosting;
using Kestrum.Assets;
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.WaterfallSource;
using Kestrum.Serialization.Json;
using Rig.Backend;

namespace Game.Tests.CrossPromo;

public sealed class AnswerTests
{
    private const long Megabyte = 1 << 20;
    /// <summary>
    /// Store and Video are bare JSON members without braces, so that a test can join them into an
    /// item or leave one out.
    /// </summary>
    private const string Store = """ "clickTargets":{"googlePlay":{"bundleId":"app"}} """;
    private const string Video = """ "assets":[{"url":"v","adUnitFormat":"hdEmbeddedFormat"}] """;

    /// <summary>A file is a format, a colon and a name; an "s" or "m" at the name's end makes a split or More Games page.</summary>
    [Theory]
    [InlineData(AdUnit.Banner, false, "sdBannerFormat:a hdBannerFormat:b hdBannerFormat:c", "host+b host+c")]
    [InlineData(AdUnit.InteractiveIcon, false, "smallInteractiveIconsFormat:a bigInteractiveIconsFormat:b", "host+b")]
    [InlineData(AdUnit.Interstitial, false, "html:a html:b html:cm video:x video:y", "a+x b+y cm+")]
    [InlineData(AdUnit.Interstitial, true, "html:a htmlL:b video:x", "b+x")]
    [InlineData(AdUnit.Interstitial, false, "html:as htmlL:b video:x videoL:y", "as+x as+")]
    [InlineData(AdUnit.Rewarded, false, "html:am", "")]
    public void An_items_files_make_up_the_units_creatives(AdUnit unit, bool isLandscape, string files, string creatives)
    {
        // Names of up to six letters are shorthand: "htmlL" for Interstitial becomes
        // "htmlInterstitialFormatLandscape". Longer ones are complete format names and pass
        // unchanged.
        var assets = files.Split(' ').Select(file => file.Split(':')).Select(QueueAsset? (file) => new QueueAsset
        {
            url = file[1],
            adUnitFormat = file[0].Length > 6
                ? file[0]
                : $"{file[0].Replace("L", "")}{unit}Format{(file[0][^1] == 'L' ? "Landscape" : "")}",
            isSplitScreen = file[1][^1] == 's',
            isMoreGames = file[1][^1] == 'm',
        });

        var contents = CreativeFormats.ContentsOf([.. assets], unit, "host", isLandscape);

        // Each creative is written as its asset values joined by "+", so "cm+" is a More Games
        // page whose second value is empty.
        Assert.Equal(creatives, string.Join(' ', contents.Select(one => string.Join('+', one.RemoteAssets.Values))));
    }

    [Fact]
    public void A_file_is_found_by_its_format_in_any_case()
    {
        var file = new QueueAsset { adUnitFormat = "hdBannerFormat" };

        // The list also holds a null and an asset without a format, and the search has to step
        // over both.
        Assert.Same(file, CrossPromoWaterfallSourceUtils.GetFromAssets([null, new(), file], "HDBannerFormat"));
    }

    [Theory]
    [InlineData("null", "Queue returned missing element")]
    [InlineData($"{{{Store}}}", "does not contain assets")]
    [InlineData($$"""{{{Store}},"assets":[{"url":"v","adUnitFormat":"other"}]}""", "does not have video content")]
    [InlineData($$"""{{{Store}},"assets":[{"url":"","adUnitFormat":"hdEmbeddedFormat"}]}""", "has malformed data")]
    [InlineData($"{{{Video}}}", "missing a click target")]
    [InlineData($$$"""{{{{Video}}},{{{Store}}},"analytics":{"onClick":[]}}""", "Malformed ad metadata")]
    public void An_item_that_cannot_be_shown_is_skipped_alone(string item, string line)
    {
        using var run = new PromoRun();
        var (source, unit) = Source(run);

        // The faulty item comes first and a complete one follows, so the single entry below proves
        // that the rest of the queue is still read.
        source.ProcessQueueResponse(
            "q", $$"""{"waterfallId":"c1","queues":[{"adUnit":"embedded","queue":[{{item}},{{{Video}},{{Store}}}]}]}""");

        var entry = Assert.Single(unit.Entries);
        Assert.Equal(
            ("app", "q", "c1", "ostrel_crosspromo", "com.android.vending"),
            (entry.internalId, entry.targetPlacement, entry.campaignId, entry.utmSource, entry.vendorBundleId));
        // One occurrence means that the complete item did not cause the message too.
        Assert.Equal(1, run.Logged(line));
    }

    [Theory]
    [InlineData(EmulatedStore.GooglePlay, "android web", "com.android.vending", "google")]
    [InlineData(EmulatedStore.AmazonApps, "android amazon web", "com.amazon.venezia", "amazon")]
    [InlineData(EmulatedStore.SamsungGalaxy, "android samsung web", "com.sec.android.app.samsungapps", "google")]
    public void An_app_comes_from_the_devices_store_or_else_from_the_default_one(EmulatedStore store, string asked, string vendor, string app)
    {
        const string stores = """ "clickTargets":{"googlePlay":{"bundleId":"google"},"amazonStore":{"bundleId":"amazon"}} """;
        using var run = new PromoRun();
        AppInfo.IsDebugBuild = true;
        var node = CrossPromoWaterfallSourceConfigNode.Live!;
        node.emulateTargetStore = true;
        node.emulatedTargetStore = store;
        var (source, unit) = Source(run);

        // The item names a Google and an Amazon target but none for Samsung, so the Samsung case
        // has to fall back to "google".
        source.ProcessQueueResponse("q", $$"""{"queues":[{"adUnit":"embedded","queue":[{{{Video}},{{stores}}}]}]}""");

        Assert.Equal(app, Assert.Single(unit.Entries).bundleId);
        Assert.Equal(asked, string.Join(' ', CrossPromoWaterfallSourceUtils.GetSupportedClickTargets()));
        Assert.Equal(vendor, CrossPromoWaterfallSourceUtils.GetVendorBundleId());
    }

    [Fact]
    public void Three_thousand_damaged_answers_are_refused_or_give_ads_that_can_be_used()
    {
        using var run = new PromoRun();
        var (source, unit) = Source(run);
        var whole = File.ReadAllText(run.Game.Backend.Folder.Find("promo/answers/queues/offline.json")!);
        // The fixed seed gives the same damage on each run, so a failing round can be repeated.
        var dice = new Random(14);
        var (refused, shown, heldAtFirst, costliest) = (0, 0, 0L, 0L);

        for (var round = 0; round < 3000; round++)
        {
            // The first 300 rounds let caches and buffers fill, so that the later comparison shows
            // growth and not start-up cost.
            if (round == 300)
            {
                heldAtFirst = Held();
            }

            // The collector appends, so without this the entries of earlier rounds would be
            // counted again, even after a refused answer.
            unit.Entries.Clear();
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                // Invalid JSON may be refused with this one exception type; any other exception
                // ends the test as a failure.
                source.ProcessQueueResponse("offline", Damage(whole, dice));
            }
            catch (InvalidJsonFormatException)
            {
                refused++;
            }

            // FetchAtOnce reports success before it returns, so the assets are ready without
            // stepping the game.
            var queue = new AdQueue("offline", _ => true, new AssetsDownloadManager(FetchAtOnce, _ => true));
            unit.Entries.ForEach(entry => queue.Add(AdData.FromWaterfallEntry(entry)));
            queue.StartDownloadingAssets(queue.Size);
            foreach (var _ in unit.Entries)
            {
                var ad = queue.GetNextReadyQueueElement(false, true);
                // Adds up click events and not ads, so an ad without any adds nothing; building
                // the events also reads the damaged data.
                shown += ad is null ? 0 : new TrackingEvents(ad).Clicks.Count;
                queue.Advance();
            }

            costliest = Math.Max(costliest, GC.GetAllocatedBytesForCurrentThread() - allocated);
        }

        // Guards against a run that proves little: if nearly all answers were refused, or nearly
        // none, the damage would not be testing both outcomes.
        Assert.True(refused > 100 && shown > 3000, $"{refused} were refused, and {shown} ads shown.");
        Assert.InRange(costliest, 0, 16 * Megabyte);
        // Compares what is held now with the level at round 300. Shrinking does no harm, so the
        // lower bound is wide, while growth may reach 4 MB.
        Assert.InRange(Held() - heldAtFirst, -100 * Megabyte, 4 * Megabyte);

        long Held()
        {
            // The log grows with each round and would otherwise be measured as memory held by the
            // ads.
            run.Game.ForgetLog();
            return GC.GetTotalMemory(forceFullCollection: true);
        }

        static void FetchAtOnce(string url, Action<IAssetFileDownloadRequest> succeeded, Action<IAssetFileDownloadRequest> failed) =>
            new AssetFileDownloadRequest(url, AssetsUtility.GetTemporaryBasePath(url), 1, 0).Finish(isSuccessful: true, succeeded);
    }

    private static string Damage(string whole, Random dice)
    {
        string[] values = ["null", "[]", "{}", "[null]", "\"\"", "-1e999", "true", "\"../../x\"", "[[[[", "\"\\ud800\""];
        var text = new StringBuilder(whole);
        // Staying 200 characters short of the end keeps the removal of up to 199 characters inside
        // the text, which must itself be longer than 200.
        var at = dice.Next(whole.Length - 200);
        // Finds where the next value after the chosen spot begins, just past a key's closing
        // quote, colon and space; if no key follows, the spot itself is used.
        var colon = whole.IndexOf("\": ", at, StringComparison.Ordinal) is > 0 and var found ? found + 3 : at;
        // In turn: cut off the tail, remove a stretch, swap one character, insert up to 1999
        // opening signs to force deep nesting, or replace a value. The last keeps the old value
        // under a new key: "url": "v" can become "url": null, "other": "v".
        return (dice.Next(5) switch
        {
            0 => text.Remove(at, text.Length - at),
            1 => text.Remove(at, dice.Next(1, 200)),
            2 => text.Remove(at, 1).Insert(at, (char)dice.Next(0, 0x300)),
            3 => text.Insert(at, new string("[{\""[dice.Next(3)], dice.Next(1, 2000))),
            _ => text.Insert(colon, $"{values[dice.Next(values.Length)]}, \"other\": "),
        }).ToString();
    }

    /// <summary>
    /// Whatever ad unit the source asks for, it gets the same collector, so all the entries end up
    /// in one list.
    /// </summary>
    private static (CrossPromoWaterfallSource, Collector) Source(PromoRun run)
    {
        var unit = new Collector();
        var source = new CrossPromoWaterfallSource();
        source.Initialize(_ => unit);
        return (source, unit);
    }

    private sealed class Collector : AdUnitControllerBase
    {
        public List<WaterfallEntry> Entries { get; } = [];

        public override AdUnit SupportedAdUnit => AdUnit.EmbeddedSquare;

        public override void SetWaterfallsData(List<WaterfallEntry> entries) => Entries.AddRange(entries);
    }
}
