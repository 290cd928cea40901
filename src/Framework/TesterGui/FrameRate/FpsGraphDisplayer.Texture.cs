using Engine.Numerics;
using Engine.Rendering;

namespace Kestrum.TesterGui;

// One column for each frame, the oldest at the left; rows count from the bottom. Nothing is made until the graph is first shown.
public sealed partial class FpsGraphDisplayer
{
    // The frame times at the top and at the bottom of the graph.
    private const float maxFrameTime = 0.1f;
    private const float minFrameTime = 1f / 90f;

    private const int StripeCount = 16;

    private Colour[] mPixelsBg = [];
    private Colour[] mPixels = [];
    private Colour plotColor;
    private Colour markerColor;
    private double lastRefresh = double.NegativeInfinity;

    public Texture texture => field == null ? field = new Texture(Width, Height) : field;

    private int Width => buffer.Length;

    private int Height => Math.Max(1, settings.textureHeight);

    private float timeToPixelRatio => Height / maxFrameTime;

    /// <summary>Paints the background once, for every redraw to start from.</summary>
    public void PrepareTexture()
    {
        mPixelsBg = new Colour[Width * Height];
        mPixels = new Colour[mPixelsBg.Length];
        plotColor = Faded(settings.plotColor);
        markerColor = Faded(settings.markerColor);

        Array.Fill(mPixelsBg, Faded(settings.bgColor));
        for (var x = 0; x < Width; x += Math.Max(1, Width / StripeCount))
        {
            PaintColumn(mPixelsBg, x, Height, Faded(settings.bgColorAlt));
        }

        PaintColumn(mPixelsBg, Math.Max(0, Width - 2), Height, Colour.FromBytes(128, 128, 128, 128));
        foreach (var row in (ReadOnlySpan<int>)[Height * 3 / 10, Height * 6 / 10])
        {
            mPixelsBg.AsSpan(row * Width, Width).Fill(Faded(settings.guidesColor));
        }
    }

    /// <summary>Does nothing when the last redraw was too short a time ago.</summary>
    public void RedrawTexture()
    {
        if (!GameClock.HasReached(ClockKind.Real, lastRefresh + settings.textureRefreshInterval))
        {
            return;
        }

        if (mPixels.Length == 0)
        {
            PrepareTexture();
        }

        WriteStatistics();
        mPixelsBg.CopyTo(mPixels, 0);
        for (var x = 0; x < Width; x++)
        {
            var isMarker = buffer[x] == FrameTimeBuffer.specialMarkerValue;
            PaintColumn(mPixels, x, isMarker ? Height - 1 : BarHeight(buffer[x]), isMarker ? markerColor : plotColor);
        }

        texture.Fill(mPixels);
        lastRefresh = GameClock.RealNow;
    }

    private int BarHeight(float seconds) => (int)MathF.Min(MathF.Ceiling((seconds - minFrameTime) * timeToPixelRatio) + 3f, Height);

    private Colour Faded(Colour colour) => colour.WithAlpha(MathF.Floor(MathF.Round(colour.A * 255f) * Opacity) / 255f);

    private void PaintColumn(Colour[] pixels, int x, int rows, Colour colour)
    {
        for (var y = 0; y < rows; y++)
        {
            pixels[(y * Width) + x] = colour;
        }
    }
}
