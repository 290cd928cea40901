using Engine.Hosting;
using Engine.Numerics;
using Kestrum;
using Kestrum.TesterGui;
using SkiaSharp;

namespace Game.Tests.Testers;

public sealed class FrameRateTests : PanelTest
{
    [Theory]
    [InlineData(100, 1, 0)]
    [InlineData(240, 1, 240)]
    [InlineData(300, 61, 300)]
    public void The_ring_is_read_from_its_oldest_frame(int frames, float first, float last)
    {
        var ring = new FrameTimeBuffer(240);
        Enumerable.Range(1, frames).ToList().ForEach(number => ring.Add(number));

        Assert.Equal((first, last, last), (ring[0], ring[239], ring[-1]));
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
        Assert.Equal([3, 39, 40, 6, 0], Enumerable.Range(0, 5).Select(Solid));
        Assert.Equal(SKColors.Lime, picture.GetPixel(0, picture.Height - 1));
        Assert.Equal(["Low: 500ms/2 FPS High: 12ms/90 FPS", "Current average  60 FPS last time 17ms "], graph.Statistics);
    }

    [Fact]
    public void Measuring_allocates_nothing_and_goes_on_while_the_graph_is_hidden()
    {
        var (overlay, counter) = (Core.GetService<ITesterGUIService>()!, Core.GetService<FpsCounterService>()!);
        overlay.ShowFPSCounter();
        overlay.SetFPSPosition(new Rect(0.8f, 0.6f, -0.6f, -0.2f));
        Game.Wait(1);
        Assert.True(Vector2.Distance(new Vector2(0.2f, 0.4f) * Screen.Size, counter.displayer.currentRect.Min) < 0.01f);

        overlay.HideFPSCounter();
        counter.Reset();
        Game.Step(10);

        Assert.Equal(10, counter.samples.Count);
        Assert.Equal(0, Game.AllocatedPerFrame());
    }
}
