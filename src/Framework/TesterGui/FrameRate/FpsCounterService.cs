/*
 * Adds each frame's duration to a ring of samples and draws that ring as a graph while IsVisible
 * is true. StartMeasurements hooks Sample and RedrawWhenVisible to the host's Update, and
 * BeginDrawing hooks the displayer to the GUI event. Measuring starts at once if the settings ask
 * for background capture, and otherwise when the overlay opens or the graph is shown. Hiding the
 * graph ends only the drawing.
 */
using Kestrum.Vantry;

namespace Kestrum.TesterGui;

/// <summary>Measures every frame and, on request, shows the last ones as a graph over the game, with or without the overlay.</summary>
[RequiredServices(typeof(TesterGUIService), typeof(IFramewrightHostService))]
public sealed class FpsCounterService : CoreService
{
    private FPSCounterSettings settings = new();
    private bool isMeasuring;

    /// <summary>
    /// Makes samples and displayer usable before Initialize, with default settings.
    /// </summary>
    public FpsCounterService() => CreateGraph();

    public FrameTimeBuffer samples { get; private set; }

    public FpsGraphDisplayer displayer { get; private set; }

    /// <summary>Counts only while frames are not captured in the background.</summary>
    public bool stopMeasuringWhenTesterGuiIsHidden { get; set; }

    public bool IsVisible
    {
        get;
        set
        {
            // Setting the same value twice must do nothing: a second BeginDrawing would subscribe
            // Draw again, and one EndDrawing would remove only one of the two.
            if (field == value)
            {
                return;
            }

            field = value;
            if (value)
            {
                BeginDrawing();
            }
            else
            {
                EndDrawing();
            }
        }
    }

    public Engine.Rendering.Texture texture => displayer.texture;

    public void Show() => SetVisbile(true);

    /// <summary>Measuring goes on.</summary>
    public void Hide() => SetVisbile(false);

    public void SetVisbile(bool isVisible) => IsVisible = isVisible;

    /// <summary>The graph shows a marker as a column; it has no room for the description.</summary>
    public void PlaceFPSMarker(string? description = null) => samples.Add(FrameTimeBuffer.specialMarkerValue);

    public void Reset() => samples.Clear();

    public float GetAverageOfLastFrameTimes(int frameCount) => samples.GetAverageOfLast(frameCount);

    public void StartMeasurements()
    {
        if (!isMeasuring && Core.GetService<IFramewrightHostService>() is { } host)
        {
            isMeasuring = true;
            // Sample is subscribed before the redraw, so a redraw already includes the newest
            // frame.
            host.Update += Sample;
            host.Update += RedrawWhenVisible;
        }
    }

    public void StopMeasurements()
    {
        if (isMeasuring && Core.GetService<IFramewrightHostService>() is { } host)
        {
            host.Update -= Sample;
            host.Update -= RedrawWhenVisible;
        }

        // Cleared even without a host, so that a later StartMeasurements can subscribe again.
        isMeasuring = false;
    }

    protected override void Initialize()
    {
        var overlay = Core.GetService<TesterGUIService>();
        settings = overlay?.ConfigNode.fpsCounterSettings ?? settings;
        // Replaces both objects, now that the configured length and rectangle are known. This has
        // to come before the graph is shown, because EndDrawing unsubscribes the current displayer
        // and not a replaced one.
        CreateGraph();
        if (settings.captureInTheBackground)
        {
            StartMeasurements();
        }
        else
        {
            overlay?.OnVisibilityChanged += FollowOverlay;
        }
    }

    // A graph that stayed would stand still, and no later service could hide it.
    protected override void Deinitialize()
    {
        Hide();
        StopMeasurements();
        // Removing a handler that was never added does nothing, so the capture mode need not be
        // checked here.
        Core.GetService<TesterGUIService>()?.OnVisibilityChanged -= FollowOverlay;
    }

    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(samples), nameof(displayer))]
    private void CreateGraph()
    {
        // At least one slot, because the ring divides by its length.
        samples = new FrameTimeBuffer(Math.Max(1, settings.sampleCount));
        displayer = new FpsGraphDisplayer(settings, samples);
    }

    private void BeginDrawing()
    {
        // The edges are read anew at each showing, so a rectangle set while the graph was hidden
        // is replaced here. The bottom place serves for keys without a stored value.
        displayer.XStart = new FloatParam(GraphPlace.XStartKey, GraphPlace.Bottom.XStart).Value;
        displayer.XEnd = new FloatParam(GraphPlace.XEndKey, GraphPlace.Bottom.XEnd).Value;
        displayer.YStart = new FloatParam(GraphPlace.YStartKey, GraphPlace.Bottom.YStart).Value;
        displayer.YEnd = new FloatParam(GraphPlace.YEndKey, GraphPlace.Bottom.YEnd).Value;
        TesterGUIDocumentHandler.Instance.onGUIEvent += displayer.Draw;
        StartMeasurements();
    }

    private void EndDrawing() => TesterGUIDocumentHandler.Instance.onGUIEvent -= displayer.Draw;

    private void FollowOverlay(bool isShown)
    {
        // Closing the overlay stops the measuring only if stopMeasuringWhenTesterGuiIsHidden is
        // set; otherwise it goes on after the first opening.
        if (isShown)
        {
            StartMeasurements();
        }
        else if (stopMeasuringWhenTesterGuiIsHidden)
        {
            StopMeasurements();
        }
    }

    private void Sample() => samples.Add(GameClock.RealDelta);

    private void RedrawWhenVisible()
    {
        if (IsVisible)
        {
            displayer.RedrawTexture();
        }
    }
}
