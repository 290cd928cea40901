/*
 * Fills the overlay's panel for the frame-time graph: show and hide buttons, opacity, the four
 * edges, a frame cap and a marker button. The controls act directly on FpsCounterService and its
 * displayer, so that service has to be running before FillContent. The edge sliders use the
 * GraphPlace keys, which the service reads again whenever it shows the graph.
 */
using Engine.Hosting;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>Shows, places and marks the frame-time graph.</summary>
public sealed class FpsCounterFoldout : ITesterGUIFoldout
{
    private SliderElement? frameRateSlider;

    public string Name => "FPS Counter";

    public void FillContent(IElementFactory factory)
    {
        var counter = Core.GetService<FpsCounterService>() ?? throw new InvalidOperationException("The frame-rate counter is not running.");
        AddSwitch(factory, counter);

        var opacity = factory.GetSlider("Opacity", "fpsOpacity", 0.8f, value => counter.displayer.Opacity = value);
        opacity.Low = 0.2f;
        factory.Add(opacity);

        AddPositioning(factory.AddSubFactory("Positioning"), counter.displayer);
        frameRateSlider = factory.AddFrameRateSlider(SetFrameRate);
        factory.AddButton("Place marker", () => counter.PlaceFPSMarker());
    }

    public void SetFrameRate(int framesASecond)
    {
        Screen.FrameCap = framesASecond;
        // The slider is null until FillContent has run, but the cap is set all the same. The
        // slider is set quietly because this method is also its callback.
        frameRateSlider?.SetQuietly(framesASecond);
    }

    private static void AddSwitch(IElementFactory factory, FpsCounterService counter)
    {
        var show = factory.AddButton("Show Fps Counter", counter.Show);
        var hide = factory.AddButton("Hide Fps Counter", counter.Hide);
        // Keeps just one of the two buttons enabled.
        void Offer(bool hiding)
        {
            show.Enabled = !hiding;
            hide.Enabled = hiding;
        }

        show.Clicked += () => Offer(hiding: true);
        hide.Clicked += () => Offer(hiding: false);
        Offer(hiding: false);
    }

    private static void AddPositioning(IElementFactory section, FpsGraphDisplayer graph)
    {
        SliderElement AddEdge(string label, string key, float usual, Action<float> move)
        {
            var slider = section.GetSlider(label, key, usual, move);
            section.Add(slider);
            // Puts the graph's edge where the slider starts, without waiting for the user to move
            // it.
            move(slider.Value);
            return slider;
        }

        var xStart = AddEdge("X Start", GraphPlace.XStartKey, GraphPlace.Top.XStart, share => graph.XStart = share);
        var xEnd = AddEdge("X End", GraphPlace.XEndKey, GraphPlace.Top.XEnd, share => graph.XEnd = share);
        var yStart = AddEdge("Y Start", GraphPlace.YStartKey, GraphPlace.Top.YStart, share => graph.YStart = share);
        var yEnd = AddEdge("Y End", GraphPlace.YEndKey, GraphPlace.Top.YEnd, share => graph.YEnd = share);
        // The edges move one after another, so start and end may be the wrong way round for a
        // moment. From top to bottom, YStart is already 0.86 while YEnd is still 0.12; the graph
        // sorts each pair when it recalculates its rectangle.
        void MoveTo(GraphPlace place)
        {
            xStart.Value = place.XStart;
            xEnd.Value = place.XEnd;
            yStart.Value = place.YStart;
            yEnd.Value = place.YEnd;

            // A slider that stands there already moves nothing. But a graph that was never placed is shown at the bottom while its
            // sliders say "top".
            graph.SetRect(Engine.Numerics.Rect.Between(new(place.XStart, place.YStart), new(place.XEnd, place.YEnd)), normalized: true);
        }

        section.AddButton("Position on top", () => MoveTo(GraphPlace.Top));
        section.AddButton("Position on Bottom", () => MoveTo(GraphPlace.Bottom));
    }
}
