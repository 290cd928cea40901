using Engine.Hosting;
using SkiaSharp;

namespace Engine.Testing;

public sealed partial class GameHarness
{
    /// <summary>Nothing that was drawn lately calls for the full rate.</summary>
    public bool IsResting => Tempo.Current.IsResting;

    /// <summary>
    /// Draws what has changed since the last drawing, as a player's frame does, and then everything. Gives the box around the pixels
    /// in which the two differ; it is empty when nothing was forgotten.
    /// </summary>
    public SKRectI LeftStale()
    {
        // Where an area ends inside a blur or a gradient, its pixels are rounded a little differently; and whoever breathes by less than
        // the eye can see is not drawn anew, which shows in single pixels of an edge.
        const int Rounding = 20;
        var device = GraphicsDevice.Current ?? Loop.DrawStill();

        // In a frame without time, no entrance is paced.
        FrameLoop.RunFrame(0, draw: false);
        FrameLoop.DrawAgain();
        using var changed = device.ReadPicture();
        device.ForgetPicture();
        FrameLoop.DrawAgain();
        using var whole = device.ReadPicture();

        var stale = SKRectI.Empty;
        var left = changed.GetPixelSpan();
        var right = whole.GetPixelSpan();
        for (var at = 0; (at += left[at..].CommonPrefixLength(right[at..])) < left.Length; at++)
        {
            if (Math.Abs(left[at] - right[at]) > Rounding)
            {
                var pixel = SKRectI.Create(at / 4 % whole.Width, at / 4 / whole.Width, 1, 1);
                stale = stale.IsEmpty ? pixel : SKRectI.Union(stale, pixel);
            }
        }

        return stale;
    }
}
