/*
 * Holds the defaults of the frame-rate graph: its sampling, texture, colours and place on the
 * screen.
 */
namespace Kestrum.TesterGui;

public sealed class FPSCounterSettings
{
    public bool captureInTheBackground = true;

    /// <summary>Also the graph's width in texture pixels.</summary>
    public int sampleCount = 240;

    public int textureHeight = 40;
    public Color32 plotColor = Color32.Of(0f, 1f, 0f, 1f);
    public Color32 guidesColor = Color32.Of(0.2f, 0.7f, 0.7f, 0.5f);
    public Color32 bgColor = Color32.Of(0.12f, 0.4f, 0.3f, 0.6f);
    public Color32 bgColorAlt = Color32.Of(0.4f, 0.5f, 0.5f, 0.6f);
    public Color32 markerColor = Color32.Of(0.9f, 0.2f, 0.2f, 1f);
    /// <summary>
    /// Shares, not pixels: 0.01 + 0.98 = 0.99 leaves the same margin of 0.01 on the right as on the
    /// left.
    /// </summary>
    public ConfigRect initialRectNormalized = new(0.01f, 0.01f, 0.98f, 0.2f);
    public int fontSize = 20;
    public float opacity = 0.6f;

    /// <summary>In seconds of real time.</summary>
    public float textureRefreshInterval = 0.1f;
}
