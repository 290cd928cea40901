/*
 * Tests AdQueue and AssetsDownloadManager with downloads that the test ends by hand. Fetch puts an
 * entry into _started in place of a real transfer, and calling that entry with true or false
 * reports success or failure. The order of the keys is the order in which downloads began. QueueOf
 * builds a queue on the same manager, with a filter that rejects the ad named installed.
 */
using Kestrum.Assets;
using Kestrum.CrossPromo;

namespace Game.Tests.CrossPromo;

public sealed class QueueTests : IDisposable
{
    private readonly PromoRun _run = new();
    /// <summary>
    /// Add throws on a key that is already there, so a second download of the same address fails
    /// the test.
    /// </summary>
    private readonly OrderedDictionary<string, Action<bool>> _started = [];
    private readonly AssetsDownloadManager _downloads;

    public QueueTests() => _downloads = new(Fetch, isCached: url => url == "cached");

    [Fact]
    public void Ads_take_turns_and_each_comes_with_its_next_creative_but_never_one_for_an_installed_game()
    {
        var queue = QueueOf(Local("a1", "a2"), Local("installed"), Local("b1"));

        // The first ad alternates with b1 and moves to its other creative at each turn: a1, a2,
        // then a1 again. The last ad has only b1 to give.
        Assert.Equal("a1 b1 a2 b1 a1", Shown(queue, 5));
        Assert.Empty(_started);
    }

    [Fact]
    public void An_ad_whose_file_is_late_is_passed_over_and_comes_first_once_it_is_there()
    {
        var queue = QueueOf(Local("a"), Ad("late"), Local("c"), Local("d"));
        Assert.Equal("a c", Shown(queue, 2));

        _started["late"](true);

        Assert.Equal("late", queue.GetNextReadyQueueElement(false, true)?.remoteContentAssetUrl);
        // There is no Advance between the two calls: the late ad is handed out ahead of the order,
        // and the next call returns d, whose turn it was.
        Assert.Equal("d", queue.GetNextReadyQueueElement(false, true)?.remoteContentAssetUrl);
    }

    [Fact]
    public void A_prewarm_asks_for_the_first_ad_that_may_be_shown_and_a_page_without_video_is_not_available()
    {
        var page = new AdData { contents = [new(new() { RemoteUri = "page", LocalUri = "page" }, null)] };
        var queue = QueueOf(Ad("installed"), page, Ad("a"), Ad("b"));

        queue.StartDownloadingAssets(4);

        // The installed game is filtered out and the page has no video to fetch, so a is the first
        // candidate; b isn't started.
        Assert.Equal(["a"], _started.Keys);
        Assert.False(queue.IsNextAdAvailable(requireHostContent: false, requireAssetContent: true));
        Assert.Same(page, queue.GetNextReadyQueueElement(requireHostContent: true, requireAssetContent: false));
    }

    [Fact]
    public void Three_files_come_at_a_time_the_most_wanted_first_and_each_only_once()
    {
        AdData[] ads = [.. "a b c d e e".Split(' ').Select(url => Ad(url))];
        Array.ForEach(ads, Request);
        Assert.Equal(["a", "b", "c"], _started.Keys);
        Assert.Equal((false, true), (_downloads.IsQueued("c"), _downloads.IsQueued("d")));

        // The free place goes to e, which was asked for twice, and not to d, asked for once and
        // earlier. When e ends, d follows.
        _started["a"](false);
        _started["e"](true);
        AdData[] later = [Ad("a"), Ad("e")];
        Array.ForEach(later, Request);

        Assert.Equal(["a", "b", "c", "e", "d"], _started.Keys);
        // One finished download readies both ads that waited for e, and a later one at once. The
        // failed a is ready for neither of its ads.
        Assert.Equal([false, false, false, false, true, true, false, true], ads.Concat(later).Select(ad => ad.ContentAssetReady));
        Assert.StartsWith("[CP] Could not download asset a ", Assert.Single(_run.Game.Errors).Text, StringComparison.Ordinal);

        void Request(AdData ad) => _downloads.QueueAssetDownload(ad.remoteContentAssetUrl!, isContent: true, ad, priority: 2);
    }

    [Fact]
    public void A_cached_file_does_not_wait_behind_downloads()
    {
        foreach (var url in "a b c d cached".Split(' '))
        {
            _downloads.QueueAssetDownload(url, isContent: true, Ad(url), priority: 2);
        }

        Assert.Equal(["a", "b", "c", "cached"], _started.Keys);
    }

    public void Dispose() => _run.Dispose();

    private static AdData Ad(params string[] urls) =>
        new() { name = urls[0], contents = [.. urls.Select(url => new Kestrum.CrossPromo.Content(null, new() { RemoteUri = url }))] };

    private static AdData Local(params string[] urls)
    {
        var ad = Ad(urls);
        ad.contents.ForEach(content => content.VideoAsset!.LocalUri = "here");
        return ad;
    }

    private static string Shown(AdQueue queue, int count) => string.Join(' ', Enumerable.Range(0, count).Select(_ =>
    {
        var video = queue.GetNextReadyQueueElement(false, true)?.remoteContentAssetUrl;
        queue.Advance();
        return video;
    }));

    private void Fetch(string url, Action<IAssetFileDownloadRequest> succeeded, Action<IAssetFileDownloadRequest> failed) =>
        _started.Add(url, isGood => new AssetFileDownloadRequest(url, url, 1, 0).Finish(isGood, isGood ? succeeded : failed));

    private AdQueue QueueOf(params AdData[] ads)
    {
        var queue = new AdQueue("default", ad => ad.name != "installed", _downloads);
        Array.ForEach(ads, queue.Add);
        return queue;
    }
}
