/*
 * Checks how frame times are stored, drawn and averaged for the overlay's frame rate display. The
 * first two tests work on a FrameTimeBuffer alone, with the graph drawn from it into a bitmap
 * whose pixels are counted. The others use the running framework that PanelTest starts, where
 * stepping the game is what adds samples, so they reset the counter or create one before counting.
 */
using Engine.Hosting;
using Engine.Numerics;
using Kestrum;
using Kestrum.TesterGui;
using SkiaSharp;

namespace Game.Tests.Testers;

public sealed class FrameRateTests : PanelTest
{
    /// <summary>
    /// The ring holds 240 frames. After 300 the first 60 are overwritten, so index 0 gives 61;
    /// after only 100, index 239 is still an unfilled 0.
    /// </summary>
    [Theory]
    [InlineData(100, 1, 0)]
    [InlineData(240, 1, 240)]
    [InlineData(300, 61, 300)]
    public void The_ring_is_read_from_its_oldest_frame(int frames, float first, float last)
    {
        var ring = new FrameTimeBuffer(240);
        Enumerable.Range(1, frames).ToList().ForEach(number => ring.Add(number));

        // Index -1 wraps round to the newest end, the same slot as 239.
        Assert.Equal((first, last, last), (ring[0], ring[239], ring[-1]));
        // With 100 frames the minimum is 1 and not 0, so unfilled slots are left out of the range.
        Assert.Equal((first, frames), ring.GetMinMaxFromRange());
    }

    [Fact]
    public void Bars_grow_with_the_frame_time_and_a_marker_leaves_the_top_row()
    {
        var ring = new FrameTimeBuffer(240);
        Array.ForEach([1f / 90f, FrameTimeBuffer.specialMarkerValue, 0.5f, 1f / 60f], ring.Add);
        var graph = new FpsGraphDisplayer(new FPSCounterSettings { opacity = 1f }, ring);

        graph.RedrawTexture();

        using var picture = SKBitmap.FromImage(graph.texture.Image);
        int Solid(int x) => Enumerable.Range(0, picture.Height).Count(y => picture.GetPixel(x, y).Alpha == 255);
        // One column per sample: 1/90 s, the marker, 0.5 s, 1/60 s, then an unfilled one. The
        // marker stays a pixel short of the longest bar, which tells the two apart.
        Assert.Equal([3, 39, 40, 6, 0], Enumerable.Range(0, 5).Select(Solid));
        Assert.Equal(SKColors.Lime, picture.GetPixel(0, picture.Height - 1));
        // Milliseconds are rounded up: 11.1 reads 12 and 16.7 reads 17.
        Assert.Equal(["Low: 500ms/2 FPS High: 12ms/90 FPS", "Current average  60 FPS last time 17ms "], graph.Statistics);
    }

    [Fact]
    public void Measuring_allocates_nothing_and_goes_on_while_the_graph_is_hidden()
    {
        var (overlay, counter) = (Core.GetService<ITesterGUIService>()!, Core.GetService<FpsCounterService>()!);
        overlay.ShowFPSCounter();
        overlay.SetFPSPosition(new Rect(0.8f, 0.6f, -0.6f, -0.2f));
        Game.Wait(1);
        // The rectangle was given with a negative size, so its lower corner is 0.8 - 0.6 = 0.2
        // across and 0.6 - 0.2 = 0.4 up.
        Assert.True(Vector2.Distance(new Vector2(0.2f, 0.4f) * Screen.Size, counter.displayer.currentRect.Min) < 0.01f);

        overlay.HideFPSCounter();
        counter.Reset();
        Game.Step(10);

        Assert.Equal(10, counter.samples.Count);
        Assert.Equal(0, Game.AllocatedPerFrame());
    }

    [Fact]
    public void A_marker_is_no_frame_of_the_latest_ones_but_counts_in_the_mean_of_all()
    {
        var counter = Core.GetService<FpsCounterService>()!;
        counter.Reset();
        Array.ForEach([0.01f, 0.02f, 0.03f], counter.samples.Add);

        Core.GetService<ITesterGUIService>()!.PlaceFPSMarker("here");

        // The mean of 0.02 and 0.03: the marker was added last, yet it is passed over.
        Assert.Equal(0.025f, counter.GetAverageOfLastFrameTimes(2), 0.0001f);
        // Here the marker is a fourth entry that adds nothing to the sum: 0.06 / 4 = 0.015.
        Assert.Equal(0.015f, counter.samples.GetAverageFrameTimeInBuffer(), 0.0001f);
    }

    [Fact]
    public void Without_capture_in_the_background_frames_are_measured_from_the_overlays_opening_on()
    {
        var overlay = Core.GetService<TesterGUIService>()!;
        overlay.ConfigNode.fpsCounterSettings.captureInTheBackground = false;
        var counter = new FpsCounterService { stopMeasuringWhenTesterGuiIsHidden = true };
        ((ICoreServiceBase)counter).Initialize();
        Game.Step(2);
        Assert.Empty(counter.samples);

        overlay.OnVisibilityChanged!(true);
        Game.Step(3);
        overlay.OnVisibilityChanged!(false);
        Game.Step(2);

        // Only the three frames between opening and closing count, not the two before or the two
        // after.
        Assert.Equal(3, counter.samples.Count);
    }
}
