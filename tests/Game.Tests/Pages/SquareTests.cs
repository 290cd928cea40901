/*
 * Tests the embedded square video ad: what follows at a video's end or after taps, who counts the
 * impression, and how broken or missing ads are passed over. Take queues the files and returns the
 * first ad with its events recorded, and Show puts it on a new render target with the scene's Host
 * object. Both go through UnitRun, whose Impressions and Heard give the results.
 */
using Engine.Rendering;
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.Samples;

namespace Game.Tests.Pages;

public sealed class SquareTests : IDisposable
{
    private readonly UnitRun _run = new("""<object name="Host"/>""");

    /// <summary>
    /// Going on to the next video raises Shown again with no Hidden between. Looping adds neither
    /// an impression nor an event, and without either the ad hides. The last row shows that Shown
    /// doesn't depend on the impression.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, "plumtide loftling", "Shown Shown")]
    [InlineData(true, false, true, "plumtide", "Shown")]
    [InlineData(true, false, false, "plumtide", "Shown Hidden")]
    [InlineData(false, false, true, "", "Shown")]
    public void At_a_videos_end_it_goes_on_loops_or_hides(bool impresses, bool goesOn, bool loops, string impressions, string heard)
    {
        var square = Take("plumtide/square.mp4", "loftling/square.mp4");
        square.AutoExecuteImpression = impresses;
        square.AutoDisplayNextCreation = goesOn;
        square.LoopCreationInManualMode = loops;
        Show(square);
        // Long enough for the first video to end, but the expected values allow no third Shown or
        // Hidden.
        _run.Game.Wait(7);

        Assert.Equal((impressions, heard), (string.Join(' ', _run.Impressions), string.Join(' ', _run.Heard)));
    }

    [Fact]
    public void The_next_video_comes_with_the_second_tap()
    {
        var square = Take("plumtide/square.mp4", "loftling/square.mp4");
        Show(square);
        square.Click();
        _run.Game.Wait(1);
        // The first tap leaves the video as it is, even a second later.
        Assert.Equal("plumtide", square.DisplayedAdInfo.PromotedAppId);

        square.Click();
        _run.Game.Wait(1);
        Assert.Equal("loftling", square.DisplayedAdInfo.PromotedAppId);
    }

    [Fact]
    public void A_host_can_count_the_square_itself_and_tell_the_server_more()
    {
        var square = Take("plumtide/square.mp4");
        // Set before Show, which would otherwise count the impression by itself.
        square.AutoExecuteImpression = false;
        square.AddTrackingParam("af_sub", "corner");
        Show(square);
        Assert.Empty(_run.Impressions);

        square.Impress();
        Assert.Equal(["plumtide"], _run.Impressions);
        Assert.Contains(_run.Game.Journal, line => line.Contains("af_sub=corner", StringComparison.Ordinal));

        // Destroying an ad that is shown must also tell the host that it is hidden.
        square.Destroy();
        Assert.Equal(["Shown", "Hidden"], _run.Heard);
    }

    [Fact]
    public void A_video_that_cannot_be_played_gives_way_to_the_next()
    {
        Show(Take("broken/icon.gif", "loftling/square.mp4"));
        _run.Game.Wait(4);

        // The broken one is counted too, so its impression doesn't wait for a playable video.
        Assert.Equal(["broken", "loftling"], _run.Impressions);
    }

    [Fact]
    public void A_host_that_got_no_ad_looks_again()
    {
        var host = _run.Game.Find("Host").Add<VantryNativeAdVideoPlayer>();
        // The queue is still empty here. ShowAd isn't called again, so the host must find the ad
        // by itself during the waits inside Queue.
        host.ShowAd();
        _run.Queue(AdUnit.EmbeddedSquare, "plumtide/square.mp4");

        Assert.NotNull(host.CurrentAd);
    }

    public void Dispose() => _run.Dispose();

    private EmbeddedSquare Take(params string[] files)
    {
        _run.Queue(AdUnit.EmbeddedSquare, files);
        return _run.Take<EmbeddedSquare>();
    }

    private void Show(EmbeddedSquare square) => square.Show(new RenderTarget(), _run.Game.Find("Host"), _ => { });
}
